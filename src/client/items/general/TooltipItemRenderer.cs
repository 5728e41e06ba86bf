using runtime.common;

/// <summary>A line of a tooltip: a picture, a name and what it means.</summary>
public sealed class TooltipItemRenderer : ListItem
{
    [Part] Image iconImage;
    [Part] Text titleLabel, extraLabel, descLabel;

    public override void refresh()
    {
        var item = (TooltipItemData)data!;
        (iconImage.sprite, iconImage.color) = (item.icon, item.iconColor);
        titleLabel.text = item.name;
        descLabel.text = item.description ?? "";
        extraLabel.text = item.extra ?? "";
    }
}
