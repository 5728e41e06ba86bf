using static CURRENCY_TYPE;

/// <summary>The ways that lead out of the guild's house: to its wars, its sieges and its bosses.</summary>
public sealed class WindowLobbyguild : WaysWindow
{
    int siegeLevel, gbossLevel;

    protected override void onOpen()
    {
        currency.update();
        foreach (var way in showWays(DBC.clientConstants.guildJumpId))
            if (way.windowId == WINDOW_ID.GUILDBOSS) gbossLevel = way.openLevel;
            else if (way.windowId == WINDOW_ID.SIEGEMAP) siegeLevel = way.openLevel;
        int level = Runtime.user.level;
        CURRENCY_TYPE[] chances = [ENERGY_GWAR, .. level >= siegeLevel ? [ENERGY_SIEGE] : Array.Empty<CURRENCY_TYPE>(),
            .. level >= gbossLevel ? [ENERGY_GUILDBOSS] : Array.Empty<CURRENCY_TYPE>()];
        currency.setStyle(chances[0], chances.ElementAtOrDefault(1), chances.ElementAtOrDefault(2), NONE);
        currency.update();
    }
}
