/// <summary>Best times and numbers of a player. What was never reached is a line.</summary>
static class RecordTexts
{
    public const string none = "---";

    public static void showTime(Text label, bool known, int clearMs)
    {
        label.text = known ? timeutil.M_S_MS(clearMs) : none;
        label.color = known ? Config.color.yellow : Config.color.white;
    }
}
