using System.Text;
using commdef;
using dbc;

namespace server.game;

/// <summary>
/// People who live on every server. Nothing of them runs or is stored: whoever asks finds out again what they have done by now. The
/// same question has the same answer, today or after a restart.
/// </summary>
static class Residents
{
    const int leastScore = 1000, scoreForLevel = 26, mostStrides = 100, daysForStride = 5;
    const int hoursForVisit = 4;

    /// <summary>When the first of them moved in.</summary>
    public static readonly DateTime firstDay = new(2025, 3, 1);

    public static Resident? find(long id) => id > int.MaxValue ? null : DBC.residents.GetValueOrDefault((int)id);
    public static Resident? find(string name) => DBC.residents.Values.FirstOrDefault(resident => resident.name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Nothing about them changes within an hour, and many ask.</summary>
    static readonly Dictionary<Resident, Person> known = [];
    static long knownHour;

    public static Person about(Resident resident)
    {
        if (knownHour != Now.seconds / timeutil.HOUR_SECOND) known.Clear();
        knownHour = Now.seconds / timeutil.HOUR_SECOND;
        if (known.TryGetValue(resident, out var person)) return person;
        var (isHere, since) = visit(resident);
        return known[resident] = new(resident.id, resident.name, resident.level, tier(resident), resident.monsters[0], isHere, since);
    }

    /// <summary>They are here for whole hours, one in four. Who is away does nothing at all.</summary>
    static (bool isHere, long since) visit(Resident resident)
    {
        if (resident.daysAway > 0) return (false, Now.at(Now.today.AddDays(-resident.daysAway)));
        long first = Now.seconds / timeutil.HOUR_SECOND;
        bool isHere = comes(resident, first);
        while (comes(resident, first - 1) == isHere) first--;
        return (isHere, first * timeutil.HOUR_SECOND);
    }

    /// <param name="hour">Since the beginning of time.</param>
    public static bool comes(Resident resident, long hour) => chance("visit", hour, resident).Next(hoursForVisit) == 0;

    /// <summary>In the arena: by the level, and up and down by at most forty a day.</summary>
    public static int score(Resident resident)
    {
        var (period, days) = Math.DivRem(Now.day, daysForStride);
        int from = stride(period), to = stride(period + 1);
        return leastScore + scoreForLevel * resident.level + from + (to - from) * days / daysForStride;

        int stride(int period) => chance("score", period, resident).Next(-mostStrides, mostStrides + 1);
    }

    static TIER tier(Resident resident)
    {
        int score = Residents.score(resident);
        return DBC.arenaTiers.Values.Where(tier => tier.scoreLowerBound <= score).MaxBy(static tier => tier.scoreLowerBound)?.tier ?? TIER.TIER_NONE;
    }

    /// <summary>What somebody does by chance, the same whenever it is asked for.</summary>
    /// <param name="deed">What it is about.</param>
    /// <param name="period">The day, week or whatever the deed belongs to.</param>
    /// <param name="number">Which one, if there are several.</param>
    public static Random chance(string deed, long period, Resident resident, int number = 0) => new(seed(deed, period, resident, number));

    /// <summary>The same as a number, from which a battle can be fought again.</summary>
    public static int seed(string deed, long period, Resident resident, int number = 0)
    {
        // Hash codes of texts differ from start to start.
        uint hash = 2166136261;
        foreach (byte letter in Encoding.UTF8.GetBytes($"{deed} {period} {resident.id} {number}")) hash = (hash ^ letter) * 16777619;
        return (int)(hash & int.MaxValue);
    }

    /// <summary>The second at which they do something in a period. What lies in the past has happened.</summary>
    /// <param name="begin">Of the period, and how many seconds it lasts.</param>
    public static long moment(string deed, long begin, long length, Resident resident, int number = 0) => begin + chance(deed, begin, resident, number).NextInt64(length);
}
