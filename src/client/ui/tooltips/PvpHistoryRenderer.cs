/*
 * Fills one row of the history list from its season. The kind of contest decides how the battles
 * are summed up and up to which rank the exact number is shown; refresh writes both battle labels
 * each time, so none keeps the text of an earlier season.
 */
using System.Globalization;
using runtime.common;
using runtime.gwar;
using runtime.rta;
using runtime.siege;

/// <summary>A season of a contest: tier, score, rank, and how the battles went.</summary>
public sealed class PvpHistoryRenderer : ListItem
{
    [Part] Text titleLabel, starLabel, scoreLabel, rankLabel, offenseLabel, defenseLabel;

    public override void refresh()
    {
        if (data is not PvpHistory season) return;
        var text = DBC.text;
        titleLabel.text = season.type switch
        {
            PVP_HISTORY_TYPE.CURRENT => text.pvp_history_current,
            PVP_HISTORY_TYPE.BEST => text.pvp_history_best,
            _ => text.pvp_history_prev,
        };
        UserHelper.setTier(starLabel, season.tier);
        // Contests without separate attack and defence figures leave the first text empty and put
        // their score in the second. A duel stores wins and totals, so 7 of 10 gives 7 won and 3
        // lost. A siege with places 2, 3 and 1 gives 6 battles, 2 won, and "(2/3/1)".
        var (exactRanks, offense, defense) = season switch
        {
            DuelHistory duel => (DBC.pctRankArena, strutil.format(text.pvp_history_offense, duel.offenseVictory, duel.offenseTotal - duel.offenseVictory),
                strutil.format(text.pvp_history_defense, duel.defenseVictory, duel.defenseTotal - duel.defenseVictory)),
            RTAHistory rta => (DBC.pctRankRta, "", score(rta.win, rta.lose, rta.draw)),
            WarHistory war => (DBC.pctRankGwar, "", score(war.win, war.lose, war.draw)),
            SiegeHistory siege => (DBC.pctRankSiege, strutil.format(text.n_total_n_win, siege.place1Count + siege.place2Count + siege.place3Count, siege.place1Count),
                $"({siege.place1Count}/{siege.place2Count}/{siege.place3Count})"),
            _ => (0, "", ""),
        };
        (offenseLabel.text, defenseLabel.text) = (offense, defense);
        scoreLabel.text = strutil.format(text.pvp_history_score, season.score);
        // Ranks beyond the limit appear as a percentage, with a decimal point whatever the culture
        // of the system.
        rankLabel.text = season.rank <= exactRanks ? strutil.format(text.pvp_history_rank, season.rank)
            : strutil.format(text.pvp_history_share, season.rankPct.ToString(CultureInfo.InvariantCulture) + strutil.percent);
    }

    static string score(int win, int lose, int draw) =>
        draw != 0 ? strutil.format(DBC.text.n_win_n_lose_n_draw, win, lose, draw) : strutil.format(DBC.text.n_win_n_lose, win, lose);
}
