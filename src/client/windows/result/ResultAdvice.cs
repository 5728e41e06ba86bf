using runtime.battle;

/// <summary>Words for the way on. After a lost battle, or one that took long, they name the one thing that would help most.</summary>
static class ResultAdvice
{
    /// <summary>In turns of the player's side.</summary>
    const int longBattle = 14;

    public static string find(bool isWon)
    {
        string usual = isWon ? DBC.text.result_onward : DBC.text.result_advice;
        if (isWon && Runtime.battle.allyTurnCount < longBattle || Runtime.battle.usingMonsters is not { } all) return usual;
        var team = all.FindAll(static fighter => !fighter.isAid && !fighter.isBottle && !isFood(fighter.templateId));
        if (Runtime.monster.bag.Any(Feeding.isSpareMote) && team.FindAll(canGrow).MinBy(static fighter => (-promise(fighter), fighter.level)) is { } pupil) return about(DBC.text.result_feed, pupil);
        return Runtime.rune.bag.count > 0 && team.Find(isBare) is { } bare ? about(DBC.text.result_dress, bare) : usual;
    }

    static string about(string text, UsingMonster fighter) => strutil.param(text, DBC.monsters[fighter.templateId].name);
    static bool isFood(int template) => DBC.monsters[template].familyId == DBC.monsterConstants.rainbowmonFamily;
    static bool canGrow(UsingMonster fighter) => fighter.level < DBC.monsterStars[fighter.star].maxLevel;

    /// <summary>Whether its school is the right one for whoever waits there: 1, 0 or -1.</summary>
    static int promise(UsingMonster fighter) => Math.Sign(Runtime.battle.info.enemies.Select(DBC.monsters.GetValueOrDefault).OfType<dbc.MonsterTemplate>()
        .Sum(enemy => beats(DBC.monsters[fighter.templateId].school, enemy.school) - beats(enemy.school, DBC.monsters[fighter.templateId].school)));

    static int beats(commdef.SCHOOL attacker, commdef.SCHOOL target) => MonsterHelper.isAdventage(attacker, target) ? 1 : 0;

    static bool isBare(UsingMonster fighter) => Runtime.monster.getByTemplate(fighter.templateId) is { Count: > 0 } same && same.TrueForAll(static monster => !monster.hasRune);
}
