namespace tour;

/// <summary>Every place of the game, in the order of the tour.</summary>
static partial class Places
{
    public static IEnumerable<Place> all => [.. town, .. growing, .. battles, .. duels, .. guild, .. live, .. events, behind];

    /// <summary>Comes last, since the team is away as long as it lasts.</summary>
    static readonly Place behind = new("battles behind the screen", "mapBtn areas/0 actList/1/battleBtn", static me =>
    {
        me.choose();
        me.leave();
    });

    /// <summary>Windows that no walk can meet, and why.</summary>
    public static readonly Dictionary<WINDOW_ID, string> unseen = new()
    {
        [WINDOW_ID.RELICMNG] = "has no view: relics are worn where runes are",
        [WINDOW_ID.MOVIELIB] = "has no view: films are shown again where they belong",
    };
}
