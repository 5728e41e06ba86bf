using commdef;
using pb_common;
using pb_rta;
using server.game;
using server.store;

namespace server.modules.live;

/// <summary>Who stands where in the live duels: all residents, and players who have fought one this season.</summary>
sealed class Ladder(Players players, Store store)
{
    const int secondsKnown = 60, shareOfAll = 10000;

    List<(long id, int score)> known = [];
    long knownUntil;

    /// <summary>The best first.</summary>
    public IReadOnlyList<(long id, int score)> all
    {
        get
        {
            if (Now.seconds < knownUntil) return known;
            knownUntil = Now.seconds + secondsKnown;
            var fighting = store.list(static row => (id: row.GetInt64(0), state: S_INIT.ParseFrom(row.GetFieldValue<byte[]>(1))),
                "SELECT player, data FROM record WHERE kind = $kind", ("$kind", Kinds.of<S_INIT>()))
                .Where(static one => one.state.Season.SeasonNum == LiveSeason.number && battles(one.state.HistoryCurrent) > 0)
                .Select(static one => (one.id, one.state.HistoryCurrent.Score));
            return known = [.. fighting.Concat(DBC.residents.Values.Select(static resident => ((long)resident.id, Residents.score(resident))))
                .OrderByDescending(static one => one.Item2).ThenBy(static one => one.Item1)];
        }
    }

    /// <summary>Somebody's score has changed.</summary>
    public void change() => knownUntil = 0;

    static int battles(History season) => season.BattleWin + season.BattleLose + season.BattleDraw;

    public int scoreOf(long id) => Residents.find(id) is { } resident ? Residents.score(resident) : players.open(id)?.get<S_INIT>().HistoryCurrent.Score ?? 0;

    /// <summary>0 for somebody who has not fought yet.</summary>
    public int rankOf(long id) => all.Index().FirstOrDefault(one => one.Item.id == id, (-1, default)).Index + 1;

    public TIER tierOf(long id) => tier(scoreOf(id), rankOf(id));

    static TIER tier(int score, int rank) => DBC.rtaTiers.Values.Where(row => row.scoreLowerBound <= score
        && (row.rankLowerBound == 0 || rank > 0 && rank <= row.rankLowerBound))
        .MaxBy(static row => row.scoreLowerBound)?.tier ?? TIER.TIER_NONE;

    /// <summary>A season as it looks among those of the others.</summary>
    public History place(long id, History season)
    {
        int rank = rankOf(id);
        return season.ToBuilder().SetRank(rank).SetRankRate10000(rank * shareOfAll / Math.Max(1, all.Count)).SetTier(tier(season.Score, rank)).Build();
    }

    public DuelPlayer describe(long id) =>
        DuelPlayer.CreateBuilder().SetUserId(id).SetName(players.about(id)?.name ?? "").SetTier(tierOf(id)).SetScore(scoreOf(id)).Build();
}
