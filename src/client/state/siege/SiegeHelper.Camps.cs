/// <summary>How camps are shown: the player's own is always blue, the next red and the one before yellow.</summary>
public static partial class SiegeHelper
{
    /// <returns>The number of a <see cref="SIEGE_CAMP"/>.</returns>
    public static int getCampType(int myCampId, int dstCampId) =>
        dstCampId == myCampId ? 1 : dstCampId == (myCampId >= 3 ? 1 : myCampId + 1) ? 2 : 3;

    /// <summary>What the names of pictures begin with.</summary>
    public static string getColorByCamp(SIEGE_CAMP camp) => camp switch
    {
        SIEGE_CAMP.BLUE => "blue",
        SIEGE_CAMP.RED => "red",
        SIEGE_CAMP.YELLOW => "yellow",
        _ => ""
    };

    public static Color getRealColorByCamp(SIEGE_CAMP camp) => camp switch
    {
        SIEGE_CAMP.BLUE => Config.color.siegeBlue,
        SIEGE_CAMP.RED => Config.color.siegeRed,
        SIEGE_CAMP.YELLOW => Config.color.siegeYellow,
        _ => new(1, 1, 1, 1)
    };

    /// <summary>Where nobody is the player's own, camps have the colours of their numbers.</summary>
    public static string getColorByDefaultCamp(int campId) => getColorByCamp((SIEGE_CAMP)campId);
    public static Color getRealColorByDefaultCamp(int campId) => getRealColorByCamp((SIEGE_CAMP)campId);

    /// <summary>The picture of a keep, in the colour of who holds it.</summary>
    public static string getKeepIcon(runtime.siege.Keep keep) =>
        $"{getColorByCamp(Runtime.siege!.warInfo!.getCampType(keep.campId))}_{keep.template?.preset.display ?? "nat5"}{getStatusStr(keep)}";

    public static string getStatusStr(runtime.siege.Keep keep) => !keep.prepareTime.expired ? "_repair" : keep.isDamaged ? "_damage" : "_perfect";

    /// <summary>The letter in the names of keeps.</summary>
    public static string getSignByCamp(int campId) => campId switch { 1 => "A", 2 => "B", 3 => "C", _ => "#" };
}
