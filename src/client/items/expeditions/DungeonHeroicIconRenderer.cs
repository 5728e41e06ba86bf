using dbc;
using runtime.dungeon;

/// <summary>An option that made a stage harder, or a skill that made it easier. A touch explains it.</summary>
public sealed class DungeonHeroicIconRenderer : ListItem
{
    [Part] Image iconImage;

    public override void refresh()
    {
        if (data is DungeonHeroicOptionVO choice) show(choice.template);
        else if (data is DungeonHeroicOption option) show(option);
        else if (data is SkillTemplate skill) show(Atlas.getSkill(skill), skill.name, skill.description);
    }

    void show(DungeonHeroicOption option) => show(Atlas.symbol?.get(option.icon), option.name, option.description);

    void show(Sprite? icon, string title, string text)
    {
        iconImage.sprite = icon;
        if (button != null) button.tooltip = new() { position = TOOLTIP_POSITION.BOTTOM, title = title, text = text };
    }
}
