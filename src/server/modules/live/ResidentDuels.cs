using commdef;
using dbc;
using pb_rta;
using pb_rtawatch;
using protocol;
using server.game;
using server.modules.battles;

namespace server.modules.live;

/// <summary>
/// Residents duel each other too: three pairs every five minutes. Nothing of it is stored. Whoever wants to look lets them fight
/// before his eyes, and finds the same duel again among the replays.
/// </summary>
sealed class ResidentDuels(Players players, Ladder ladder, LiveVenue venue, LiveResults results)
{
    const int seconds = 300, pairs = 3, remembered = 288, shown = 20;
    /// <summary>Above all recordings, and below the numbers of cleared stages.</summary>
    const long numbers = 1_000_000_000_000, pairsInNumber = 10;

    readonly Dictionary<long, (LiveDuel duel, Replay replay)> known = [];

    static long period => Now.seconds / seconds;

    /// <summary>Who meets whom.</summary>
    static (long first, long second)[] draw(long period)
    {
        var chance = Residents.chance("live", period, DBC.residents.Values.First());
        Resident[] all = [.. DBC.residents.Values.Where(static resident => resident.daysAway == 0)];
        chance.Shuffle(all);
        // Those who are here anyway.
        long hour = period * seconds / timeutil.HOUR_SECOND;
        all = [.. all.OrderByDescending(resident => Residents.comes(resident, hour))];
        return [.. Enumerable.Range(0, pairs).Select(i => ((long)all[2 * i].id, (long)all[2 * i + 1].id))];
    }

    static int chanceOf(long number) => (int)(number * 7919 % int.MaxValue) + 1;

    /// <summary>Those that fight right now.</summary>
    public IEnumerable<(long first, long second)> now => draw(period);

    /// <summary>The rival of a resident who fights right now; 0 for all others.</summary>
    public long rivalOf(long id) => now.Select(pair => pair.first == id ? pair.second : pair.second == id ? pair.first : 0).FirstOrDefault(static rival => rival != 0);

    /// <summary>Null if he does not fight, or not with anybody who is free.</summary>
    public LiveDuel? show(long id)
    {
        long rival = rivalOf(id);
        if (rival == 0 || venue.of(rival) != null) return null;
        var (first, second) = now.First(pair => pair.first == id || pair.second == id);
        int index = Array.IndexOf([.. now], (first, second));
        return venue.begin(RTA_BATTLE_TYPE.RBT_RANKED, LiveSeason.theme, first, second, chanceOf(number(period, index)));
    }

    static long number(long period, int index) => numbers + period * pairsInNumber + index;

    /// <summary>The latest first.</summary>
    public IEnumerable<Replay> recent(long id = 0)
    {
        int left = shown;
        for (long past = period - 1; past > period - remembered && left > 0; past--)
            foreach (var (index, (first, second)) in draw(past).Index())
            {
                if (id != 0 && first != id && second != id) continue;
                left--;
                yield return find(past, index).replay;
            }
    }

    (LiveDuel duel, Replay replay) find(long period, int index)
    {
        long id = number(period, index);
        if (known.Count > 10 * remembered) known.Clear();
        if (known.TryGetValue(id, out var found)) return found;
        var (first, second) = draw(period)[index];
        var duel = new LiveDuel(players, venue, RTA_BATTLE_TYPE.RBT_RANKED, LiveSeason.theme, chanceOf(id), first, second);
        var fight = new Fight(venue, duel.rush(ladder));
        fight.playOut();
        Dictionary<long, int> scores = new() { [first] = ladder.scoreOf(first), [second] = ladder.scoreOf(second) };
        return known[id] = (duel, results.describe(duel, id, (period + 1) * seconds, LiveVenue.winnerOf(fight), scores, new Dictionary<long, int>()));
    }

    /// <summary>All that was to be seen of it. Null for another number.</summary>
    public List<Message>? replay(long id)
    {
        var (past, index) = Math.DivRem(id - numbers, pairsInNumber);
        return id < numbers || index >= pairs || past >= period || past <= period - remembered ? null : venue.repeat(find(past, (int)index).duel.met);
    }

    /// <summary>Who is free and next to this score; 0 if nobody is.</summary>
    public long near(int score, Func<long, bool> isFree) =>
        DBC.residents.Values.Where(resident => isFree(resident.id)).OrderBy(resident => Math.Abs(Residents.score(resident) - score))
            .Select(static resident => (long)resident.id).FirstOrDefault();

    /// <summary>They have fought as much as people of their level usually do.</summary>
    public SeasonProfile.Builder profile(long id)
    {
        var resident = Residents.find(id)!;
        int battles = 4 + resident.level;
        return SeasonProfile.CreateBuilder().SetBestTier(ladder.tierOf(id)).SetTotalBattle(battles)
            .SetCollectMonsterCount(Math.Min(DBC.collectableMonsterCount, resident.level)).SetPickMonsterCount(resident.monsters.Length)
            .SetTotalTurn(battles * 12).SetTotalInstructionMs(battles * 12 * (3000 + Residents.chance("thought", 0, resident).Next(9000)))
            .SetWinTotalBattle(battles / 2).SetWinTotalTurn(battles / 2 * (16 + Residents.chance("pace", 0, resident).Next(30)))
            .AddRangeMostUsedMonster(resident.monsters.Take(LiveModule.favourites).Select((kind, i) => SeasonProfileMonster.CreateBuilder().SetTemplate(kind)
                .SetMatch(Math.Max(1, battles - i * 3)).SetWin(Math.Max(0, battles - i * 3) / 2).Build()));
    }
}
