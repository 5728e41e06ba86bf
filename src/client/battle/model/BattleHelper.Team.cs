using commdef;
using runtime.user;

/// <summary>The team that fights the current battle, as it is stored.</summary>
public static partial class BattleHelper
{
    /// <summary>Ids of the monsters, without empty places.</summary>
    public static List<int> getCurFormation() => Runtime.battle == null ? [] : [.. storedTeam().Where(static id => id > 0)];

    static IEnumerable<int> storedTeam()
    {
        var info = Runtime.battle.info;
        var scene = getScene(info.battleType);
        return scene switch
        {
            BATTLE_SCENE.DUNGEON => Setting.dungeon.getFormation(info.dungeonType).monsters,
            BATTLE_SCENE.RIFT => Setting.rift.getFormation(info.riftBossId).monsters,
            BATTLE_SCENE.RAID => [.. raidTeam(info.raidSchool, 1), .. raidTeam(info.raidSchool, 2)],
            BATTLE_SCENE.GUILDBOSS => Setting.gboss.getFormation(info.guildBossId).monsters,
            BATTLE_SCENE.ATTRGEON => Setting.attrgeon.getFormation(info.attrgeonSchool).monsters,
            BATTLE_SCENE.RELIGEON => Setting.religeon.getFormation(info.religeonId).monsters,
            _ => Setting.formation.getFormation(scene).monsters,
        };
    }

    static int[] raidTeam(SCHOOL school, int number) => Setting.raid.getFormation(school, number)?.monsters ?? [];

    public static (int energy, int count) parseFormation(IEnumerable<int> formation)
    {
        var monsters = formation.Where(static id => id != 0).Select(static id => Runtime.monster.get(id)).OfType<runtime.monster.Monster>().ToList();
        return (monsters.Sum(static monster => monster.energyCost), monsters.Count);
    }

    /// <summary>What the battle costs for each monster on average, in tenths.</summary>
    public static int getCurDecienergyCost()
    {
        if (Runtime.battle == null) return int.MaxValue;
        var (energy, count) = parseFormation(storedTeam());
        if (current is BATTLE_TYPE.BTL_SCENARIO or BATTLE_TYPE.BTL_TOWER) energy = (100 - savedPercent()) * energy / 100;
        return count == 0 ? 0 : energy * User.energyUnit / count;
    }

    /// <summary>What a battle costs for each monster of a team on average, in tenths.</summary>
    public static int getDecienergyCost(IEnumerable<int> formation, BATTLE_TYPE type)
    {
        var (energy, count) = parseFormation(formation);
        return count == 0 ? 0 : reduceCost(energy * User.energyUnit / count, type);
    }

    /// <summary>What techs and buffs leave of a price.</summary>
    public static int reduceCost(int cost, BATTLE_TYPE type)
    {
        if (type is BATTLE_TYPE.BTL_SCENARIO or BATTLE_TYPE.BTL_TOWER) cost = (100 - savedPercent()) * cost / 100;
        return (100 - Runtime.user.buffCenter.getEnergyReducePct(type)) * cost / 100;
    }

    static int savedPercent()
    {
        int tech = DBC.clientConstants.scenarioEnergyTechId;
        return Runtime.tech?.getTechLevel(Runtime.user.id, tech) is > 0 and var level ? DBC.techLevelGlory[DBC.gloryTeches[tech].effect][level].param : 0;
    }
}
