namespace tour;

/// <summary>What waits for somebody who comes back: a siege of the guild that he has joined, and things that he had left at the fair.</summary>
static partial class Places
{
    const string hill = "mapBtn guildBtn list/1 ";

    public static readonly Place[] afterReturn =
    [
        new("old fair", "eventBtn eventList/4", static me => me.change(static () => Runtime.monster.bag.Count, "getBtn yesBtn")),
        new("siege", hill + "strikeObj attackBtn", fightThere),
        new("siege base", hill + "blueBaseBtn", static me => me.press("closeBtn")),
    ];
}
