using commdef;
using runtime.rtawatch;

/// <summary>What rows of all lists say of a live duel.</summary>
static class DuelTexts
{
    public static string ago(long utc) => timeutil.time_ago(Runtime.time.utc - utc);
    public static string kind(RTA_BATTLE_TYPE type) => DBC.getDefname(DEFNAMES.RTA_TYPE_NAME, type);

    public static void show(RTAReplayCamp camp, Text name, Text tier)
    {
        name.text = camp.name;
        UserHelper.setTier(tier, camp.tier);
    }
}
