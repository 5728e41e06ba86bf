using runtime.quest;

/// <summary>A trophy in the cabinet. Those that others may see are lit.</summary>
public sealed class TrophyRenderer : ListItem
{
    [Part] Image iconImage, chosenLight, checkIcon;

    public override void refresh()
    {
        iconImage.node.active = data is TrophyVO;
        if (data is TrophyVO trophy) iconImage.sprite = Atlas.trophy?.get(trophy.template.icon);
    }

    public override bool canSelect() => data != null;

    protected override void updateSelect(bool value) => chosenLight.node.active = checkIcon.node.active = value;
}
