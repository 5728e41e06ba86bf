using dbc;
using server.game;
using server.store;

namespace server.modules.duels;

/// <summary>Who stands where in a contest: all players with a defence, and the residents.</summary>
/// <param name="scoreOf">Null for a player who does not take part.</param>
sealed class Standings(Players players, Store store, Func<Player, int?> scoreOf)
{
    /// <summary>Of players. It is found out once, and then told of each change.</summary>
    Dictionary<long, int>? scores;
    readonly Dictionary<Resident, int> residents = [];
    int knownDay;

    Dictionary<long, int> known =>
        scores ??= players.everybody().Select(player => (player.id, score: scoreOf(player))).Where(static one => one.score != null)
            .ToDictionary(static one => one.id, static one => one.score!.Value);

    Dictionary<Resident, int> neighbours
    {
        get
        {
            if (knownDay == Now.day) return residents;
            foreach (var resident in DBC.residents.Values) residents[resident] = Residents.score(resident);
            knownDay = Now.day;
            return residents;
        }
    }

    /// <summary>His score has changed, or he takes part from now on.</summary>
    public void update(Player player)
    {
        if (scoreOf(player) is not { } score || known.TryGetValue(player.id, out int before) && before == score) return;
        store.ifUndone(() => scores = null);
        known[player.id] = score;
    }

    public void remove(long id)
    {
        store.ifUndone(() => scores = null);
        known.Remove(id);
    }

    public int count => known.Count + neighbours.Count;

    public int rank(long id, int score) => 1 + known.Count(one => one.Key != id && one.Value > score) + neighbours.Values.Count(other => other > score);

    public IEnumerable<(long id, int score)> best(int most) => all.OrderByDescending(static one => one.score).ThenBy(static one => one.id).Take(most);

    /// <summary>Players come before residents, who are always there.</summary>
    public IEnumerable<long> nearest(long id, int score) =>
        known.Where(one => one.Key != id).OrderBy(one => Math.Abs(one.Value - score)).Select(static one => one.Key)
            .Concat(nearestResidents(score).Select(static resident => (long)resident.id));

    public IEnumerable<Resident> nearestResidents(int score) =>
        neighbours.OrderBy(one => Math.Abs(one.Value - score)).ThenBy(static one => one.Key.id).Select(static one => one.Key);

    IEnumerable<(long id, int score)> all => known.Select(static one => (one.Key, one.Value)).Concat(neighbours.Select(static one => ((long)one.Key.id, one.Value)));

    /// <summary>The highest tier whose score is reached, and whose rank, if it asks for one.</summary>
    public static ArenaTier tier(int score, int rank) =>
        DBC.arenaTiers.Values.Where(tier => tier.scoreLowerBound <= score && (tier.rankLowerBound == 0 || rank <= tier.rankLowerBound))
            .MaxBy(static tier => tier.scoreLowerBound) ?? lowest;

    public static ArenaTier lowest => DBC.arenaTiers.Values.MinBy(static tier => tier.scoreLowerBound)!;
}
