using runtime.common;

/// <summary>A name, what is to be said about it, and a remark.</summary>
public sealed class TitleTooltip : BaseTooltip
{
    [Part] Text nameLabel;
    [Part] TextField descLabel, desc2Label;

    public override void setData(TooltipData data)
    {
        nameLabel.text = data.title ?? "";
        descLabel.text = strutil.format(data.text);
        desc2Label.node.active = !string.IsNullOrEmpty(data.subtext);
        desc2Label.text = strutil.format(data.subtext);
        base.setData(data);
    }
}
