namespace server.game;

/// <summary>Who still learns, as the client reckons it too: up to the last level, and for some days more.</summary>
static class Newcomers
{
    static int last => DBC.userMaxLevel;

    public static bool contain(Player player) =>
        player.user.Level < last || Now.seconds - player.user.MaxLevelUtc < DBC.socialConstants.newbieDayAfterMaxLevel * timeutil.DAY_SECOND;

    /// <summary>Residents have been here for long.</summary>
    public static bool contain(Players players, long id) => players.open(id) is { } player ? contain(player) : players.about(id) is { } person && person.level < last;
}
