using commdef;

/// <summary>A school or a role to filter relics by.</summary>
public sealed class RelicTypeRenderer : ChoiceItem
{
    [Part] Image icon;

    public override void refresh()
    {
        if (data is SCHOOL school) icon.sprite = Config.sprite.getSchoolSimpleIcon(school);
        else if (data is MONSTER_TAG tag) icon.sprite = Atlas.symbol?.get(DBC.montags[(int)tag].icon);
    }
}
