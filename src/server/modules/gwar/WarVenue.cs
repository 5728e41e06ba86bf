using commdef;
using pb_common;
using pb_kept;
using server.game;
using server.modules.battles;

namespace server.modules.gwar;

/// <summary>Two rounds with a team for each of them. No kind of monster comes twice.</summary>
abstract class WarVenue(BATTLE_TYPE kind, Random random) : Venue(kind, random)
{
    /// <param name="fault">How the answer calls wrong teams.</param>
    protected static Team[] teams(Player player, IEnumerable<FormationMonster> round1, IEnumerable<FormationMonster> round2, Enum fault)
    {
        Lineup[] lineups = [Formation.lineup(round1), Formation.lineup(round2)];
        check(player, lineups, fault);
        return [.. lineups.Select(lineup => Formation.team(player, lineup))];
    }

    protected static void check(Player player, Lineup[] lineups, Enum fault) =>
        Formation.check(player, lineups, DBC.gwarConstants.battleMonsterMax, fault, once: true, mayBorrow: false);

    protected static BATTLE_RESULT resultOf(Fight fight, int round) => fight.battle.results.ElementAtOrDefault(round) == 1 ? BATTLE_RESULT.BR_WIN : BATTLE_RESULT.BR_LOSE;
}
