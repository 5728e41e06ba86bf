using commdef;

/// <summary>The words for where a battle was fought.</summary>
static class ResultPlace
{
    /// <summary>The kind of battle if it has no place of its own.</summary>
    public static string name()
    {
        var (battle, info, text) = (Runtime.battle, Runtime.battle.info, DBC.text);
        string below(string name) => strutil.aside(name, strutil.param(text.basement_n, info.floor));
        switch (info.battleType)
        {
            case BATTLE_TYPE.BTL_SCENARIO when DBC.scenarioFloors.TryGetValue(info.scenarioFloorId, out var stage):
                return stage.fullname;
            case BATTLE_TYPE.BTL_DUNGEON when DBC.dungeons.TryGetValue(info.dungeonType, out var dungeon):
                return info.floor < DBC.dungeonConstants.heroicFloor ? below(dungeon.name) : strutil.aside(dungeon.name, text.heroic_mode);
            case BATTLE_TYPE.BTL_ARENA_NPC or BATTLE_TYPE.BTL_ARENA_CHALLENGE:
                return text.arena;
            case BATTLE_TYPE.BTL_TOWER:
                return strutil.aside($"{text.tower} - {strutil.param(text.basement_n, info.floor)}", DBC.getDefname(DEFNAMES.TOWER_DIFFICULTY, info.towerDifficulty));
            case BATTLE_TYPE.BTL_RIFT:
                return DBC.monsters.GetValueOrDefault(info.riftBossId)?.name ?? "";
            case BATTLE_TYPE.BTL_RAID when DBC.raids.TryGetValue(info.raidSchool, out var raid):
                return strutil.aside(raid.name, DBC.getDefname(DEFNAMES.DIFFICULTY, info.raidDifficulty));
            case BATTLE_TYPE.BTL_TRAIN when DBC.trains.TryGetValue(info.trainId, out var training):
                return strutil.aside(training.name, DBC.getDefname(DEFNAMES.BATTLE_TYPE, info.battleType));
            case BATTLE_TYPE.BTL_GUILDBOSS:
                string boss = DBC.monsters.GetValueOrDefault(info.guildBossId)?.name ?? "";
                return battle.gbossResult?.isTest == true ? strutil.aside(boss, text.test_mode) : boss;
            case BATTLE_TYPE.BTL_AIARENA:
                return text.aiarena;
            case BATTLE_TYPE.BTL_ATTRGEON when DBC.attrgeons.TryGetValue(info.attrgeonSchool, out var attrgeon):
                return below(attrgeon.name);
            case BATTLE_TYPE.BTL_RELIGEON when DBC.religeons.TryGetValue(info.religeonId, out var religeon):
                return below(religeon.name);
            case BATTLE_TYPE.BTL_FESTIVAL when DBC.festivalBattles.TryGetValue(info.festivalBattleId, out var fair):
                return fair.fullname + (battle.results is [{ score: > 0 and var score }, ..] ? depth(fair.type, score) : "");
            default:
                return DBC.getDefname(DEFNAMES.BATTLE_TYPE, info.battleType);
        }
    }

    static string depth(FESTIVAL_BATTLE_TYPE type, int score) => type switch
    {
        FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL => " " + strutil.format(DBC.text.wave_n, score),
        FESTIVAL_BATTLE_TYPE.FBT_TAGTEAM => $" {score}/{Runtime.battle.stageMax}",
        _ => "",
    };
}
