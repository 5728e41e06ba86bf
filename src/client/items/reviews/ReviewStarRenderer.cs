/// <summary>A star of a rating, filled as far as it is earned.</summary>
public sealed class ReviewStarRenderer : ListItem
{
    const float whole = 10;

    [Part] Image starIcon;

    public override void refresh()
    {
        if (data is int tenths) starIcon.fillAmount = tenths / whole;
    }
}
