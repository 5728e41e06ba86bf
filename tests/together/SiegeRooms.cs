namespace tests.together;

/// <summary>Where players are around a siege: before it, during it, and when it is decided. For each, see <see cref="Rooms"/>.</summary>
static class SiegeRooms
{
    static void openSiege()
    {
        View.open(WINDOW_ID.SIEGEMAP);
        View.open(WINDOW_ID.SIEGE);
    }

    static IEnumerable<runtime.siege.Keep> enemyKeeps => Runtime.siege!.warInfo!.keeps.Where(static keep => keep.getBlueAttackable());

    public static readonly Action[] plans =
    [
        static () => View.open(WINDOW_ID.LOBBY_GUILD),
        openSiege,
        static () => View.open(WINDOW_ID.SIEGEFORMS),
        static () => View.open(WINDOW_ID.SIEGEFORMS, Runtime.siege!.members.Values.First(static member => member.id != Runtime.user.id)),
        static () => View.open(WINDOW_ID.SIEGEPLACEMENT, Runtime.siege!.myFormation.list[0]),
        static () => View.open(WINDOW_ID.SIEGEKEEP, Runtime.siege!.presets.keeps[0]),
        static () => View.open(WINDOW_ID.SIEGEMODIFY, Runtime.siege!.presets.keeps[0]),
        static () => View.open(WINDOW_ID.SIEGEINFO),
        static () => View.open(WINDOW_ID.SIEGEBASE, SIEGE_CAMP.BLUE),
    ];

    public static readonly Action[] siege =
    [
        openSiege,
        static () => View.open(WINDOW_ID.SIEGEKEEP, enemyKeeps.First()),
        static () => View.open(WINDOW_ID.SIEGEKEEP, Runtime.siege!.warInfo!.keeps.First(static keep => keep.campId == Runtime.siege.warInfo.blueCampId)),
        static () => View.open(WINDOW_ID.SIEGE_RESERVE, enemyKeeps.First().slots[0]),
        static () => View.open(WINDOW_ID.CAMPINFO, Runtime.siege!.warInfo!.camps[1]),
        static () => View.open(WINDOW_ID.PRESIEGE, enemyKeeps.First().slots[0]),
        static () => View.open(WINDOW_ID.SIEGEINFO),
    ];

    public static readonly Action[] skirmishes =
    [
        openSiege,
        static () => View.open(WINDOW_ID.SIEGEBASE, SIEGE_CAMP.RED),
        static () => View.open(WINDOW_ID.SIEGEKEEP, enemyKeeps.First()),
    ];
}
