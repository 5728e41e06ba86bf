using runtime.dungeon;

/// <summary>An option that makes a heroic floor harder. A touch explains it.</summary>
public sealed class HeroicSign : ListItem
{
    [Part] Image iconImage = null!;

    public override void refresh()
    {
        if (data is not DungeonHeroicOptionVO option) return;
        iconImage.sprite = Atlas.challenge?.get(option.template.icon);
        if (button != null) button.tooltip = new() { position = TOOLTIP_POSITION.BOTTOM, title = option.template.name, text = option.template.description };
    }
}
