/// <summary>What a game costs, in the points of the fair.</summary>
static class FairPrice
{
    public static void show(Text label, int price)
    {
        label.text = strutil.grouped(price);
        label.color = colorOf(price);
    }

    /// <summary>Red for whoever has too few of them.</summary>
    public static Color colorOf(int price) => Runtime.loopevent?.getRemainPoint() < price ? Config.color.red : Config.color.white;
}
