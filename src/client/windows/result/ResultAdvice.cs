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
        var pupil = team.FindAll(canGrow).MinBy(static fighter => (-promise(fighter), fighter.level));
        int levels = pupil == null ? 0 : levelsFor(pupil), runes = Runtime.rune.bag.dict.Values.Select(static rune => rune.slot).Distinct().Count();
        // A rune helps about as much as a level, and can still be powered up.
        if (runes > 0 && runes >= levels && team.FindAll(isBare).MaxBy(static fighter => (fighter.star, fighter.level)) is { } bare) return about(DBC.text.result_dress, bare);
        return pupil != null && levels > 0 ? about(DBC.text.result_feed, pupil) : usual;
    }

    /// <summary>How many levels all spare Glowmotes together would bring.</summary>
    static int levelsFor(UsingMonster pupil)
    {
        int goal = Feeding.upTo(pupil.level) + Runtime.monster.bag.Where(Feeding.isSpareMote).Sum(Feeding.worth), level = pupil.level;
        while (level < DBC.monsterStars[pupil.star].maxLevel && Feeding.upTo(level + 1) <= goal) level++;
        return level - pupil.level;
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
