using commdef;

namespace runtime.walkthrough;

/// <summary>How other players have cleared stages. There is one record for the whole run.</summary>
public sealed class Data
{
    /// <summary>By id, of all lists.</summary>
    public readonly Dictionary<long, WalkthroughRecord> records = [];
    /// <summary>By boss.</summary>
    public readonly Dictionary<int, WalkthroughList> riftPass = [], riftDamage = [], riftMf = [];
    public readonly Dictionary<(SCHOOL, DIFFICULTY), WalkthroughList> raidPass = [], raidFast = [], raidMf = [];
    /// <summary>By floor.</summary>
    public readonly Dictionary<int, WalkthroughList> towerNormal = [], towerHard = [];
    /// <summary>By battle.</summary>
    public readonly Dictionary<int, WalkthroughList> festival = [];

    public WalkthroughRecord? getRecord(long recordId) => records.GetValueOrDefault(recordId);
    public List<WalkthroughRecord> getRecords(WalkthroughList list) => [.. list.records.Select(getRecord).OfType<WalkthroughRecord>()];
    public WalkthroughList? getTowerRecord(int difficulty, int floor) => (difficulty != 0 ? towerHard : towerNormal).GetValueOrDefault(floor);
}

/// <summary>Ids of records as the server ranks them. For a while nobody needs to ask again.</summary>
public sealed class WalkthroughList
{
    public readonly Countdown queryCountdown = new(60);
    public readonly List<long> records = [];
}
