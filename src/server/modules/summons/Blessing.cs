using commdef;
using dbc;
using pb_summon;
using server.game;

namespace server.modules.summons;

/// <summary>Blessings let the player choose when one of the best has answered. There are some for light and dark, and some for the other schools.</summary>
static class Blessing
{
    public static bool isNightly(SCHOOL school) => school is SCHOOL.SCH_LIGHT or SCHOOL.SCH_DARK;

    /// <summary>Whether there was one for this call.</summary>
    public static bool use(Player player, ScrollTemplate scroll, MonsterTemplate called)
    {
        var state = player.get<S_INIT>();
        int left = isNightly(called.school) ? state.BlessingLightdark : state.Blessing3School;
        if (called.defaultStar < MonsterHelper.bestBornStar || scroll.isSpecial || scroll.poolId > 0 || left < 1) return false;
        player.set((isNightly(called.school) ? state.ToBuilder().SetBlessingLightdark(left - 1) : state.ToBuilder().SetBlessing3School(left - 1)).Build());
        return true;
    }
}
