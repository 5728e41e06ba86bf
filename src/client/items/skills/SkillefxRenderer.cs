using commdef;

/// <summary>The picture of what a skill puts on somebody.</summary>
public sealed class SkillefxRenderer : ListItem
{
    [Part] Image icon;

    public override void refresh()
    {
        if (data is BUFF_TYPE buff) icon.sprite = Atlas.symbol?.get(DBC.buffs[buff].icon);
    }
}
