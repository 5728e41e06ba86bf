using commdef;
using pb_kept;
using server.battle;
using server.game;
using server.modules.payment;
using server.modules.shop;
using static commdef.USERBUFF_TYPE;

namespace server.modules.battles;

/// <summary>What a battle costs and promises. Windows show the same numbers before it begins.</summary>
static class Terms
{
    const int hundred = 100;

    /// <summary>What the player's own monsters cost on average, in tenths of energy.</summary>
    public static int effort(Player player, Start start)
    {
        var own = Formation.own(player, start.LineupList).ToList();
        return own.Sum(monster => DBC.energyCosts[DBC.monsters[monster.Base.Template].defaultStar].cost
            + (player.all<pb_common.MonsterAI>().find(monster.Id) is { IsActive: true } ? DBC.monsterConstants.aiCostEnergy : 0)) * Player.energyUnit / Math.Max(1, own.Count);
    }

    /// <summary>The same without what techs and buffs save.</summary>
    public static int energy(Player player, Start start, BATTLE_TYPE kind)
    {
        int cost = effort(player, start);
        if (kind is BATTLE_TYPE.BTL_SCENARIO or BATTLE_TYPE.BTL_TOWER)
            cost = (hundred - Techs.bonus(player, TECH_TYPE.TECH_SCENARIO_TOWER_ENERGY_REDUCE)) * cost / hundred;
        int saved = player.bonus(buff => buff.type == UBT_ENEGY_REDUCE && buff.contains(kind)
            || buff.type == UBT_ENEGY_REDUCE_BY_BATTLE_TYPE && buff.param == (int)kind);
        return (hundred - Math.Min(hundred, saved)) * cost / hundred;
    }

    /// <summary>By how many percent more is found.</summary>
    /// <param name="school">That of the place.</param>
    public static int luck(Player player, Start start, IEnumerable<Fighter> team, SCHOOL school, BATTLE_TYPE kind)
    {
        int bonus = player.bonus(buff => bringsLuck(buff, school, kind)) + Techs.bonus(player, TECH_TYPE.TECH_TOTAL_MF) + MonthCards.luck(player);
        return Math.Max(0, team.Sum(static fighter => fighter.luck) + bonus + (start.UseLuckycharm ? DBC.constants.luckycharmMfAdditional : 0));
    }

    public static bool bringsLuck(dbc.UserbuffTemplate buff, SCHOOL school, BATTLE_TYPE kind) => buff.type switch
    {
        UBT_MF_BONUS => true,
        UBT_MF_BONUS_BY_SCHOOL or UBT_MF_BONUS_BY_SCHOOL_LIMIT_TIMES => buff.param == (int)school,
        UBT_MF_BONUS_BY_BATTLE_TYPE => buff.param == (int)kind,
        _ => false
    };
}
