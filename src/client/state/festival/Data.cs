namespace runtime.festival;

/// <summary>All festivals that the server has announced. Those that are over stay until the next login.</summary>
public sealed class Data
{
    public readonly OrderedDictionary<int, FestivalVO> festivals = [];

    public bool hasFestival() => festivals.Count > 0;
    public bool hasReward() => festivals.Values.Any(static festival => festival.hasReward());
    public FestivalVO? getFestival(int id) => festivals.GetValueOrDefault(id);
    public int getKeyCount(int festivalId) => getFestival(festivalId)?.key ?? 0;
    public FestivalVO? getCurFestival() => festivals.Values.FirstOrDefault();

    public FestivalBattleVO? getBattle(int battleId) =>
        festivals.Values.Select(festival => festival.getBattle(battleId)).FirstOrDefault(static battle => battle != null);

    /// <summary>The hall that takes the place of the usual one; null for none.</summary>
    public string? getSeasonalHall() => begun.Select(static festival => festival.template.replaceHall).FirstOrDefault(static hall => !string.IsNullOrEmpty(hall));

    /// <summary>The scene that takes the place of the arena; 0 for none.</summary>
    public int getSeasonalArena() => begun.Select(static festival => festival.template.replaceArena).FirstOrDefault(static scene => scene > 0);

    /// <summary>One festival follows the other, so the town is only decorated for their first week.</summary>
    IEnumerable<FestivalVO> begun => festivals.Values.Where(static festival => Runtime.time.utc - festival.exactUTC < timeutil.WEEK_SECOND);
}
