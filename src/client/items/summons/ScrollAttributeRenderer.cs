using commdef;

/// <summary>A school that the player may ask for.</summary>
public sealed class ScrollAttributeRenderer : ChoiceItem
{
    [Part] Image grayImage, iconImage;

    public SCHOOL school;

    public override void refresh()
    {
        if (data is not SCHOOL one) return;
        school = one;
        grayImage.sprite = iconImage.sprite = Config.sprite.getSchoolIcon(school);
    }
}
