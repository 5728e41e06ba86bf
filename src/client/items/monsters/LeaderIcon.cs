using dbc;
using runtime.monster;

/// <summary>What a monster does for its team when it leads, and where that works.</summary>
[Templated]
public sealed class LeaderIcon : Component
{
    [Part] Image? iconImage, iconImage2;
    [Part] Text scopeLabel;

    public void setSkillEffect(LeaderEffect? effect) => setSkill(effect?.skill);

    public void setSkill(SkillLeader? skill)
    {
        scopeLabel.text = skill?.scopeText ?? "";
        scopeLabel.node.active = scopeLabel.text != "";
        if (skill != null) setIcon(Atlas.skill?.get(skill.icon));
        else foreach (var image in images) image.node.active = false;
    }

    public void setIcon(Sprite? sprite)
    {
        foreach (var image in images) (image.node.active, image.sprite) = (true, sprite);
    }

    /// <summary>It is grey where it does not work.</summary>
    public void setActive(bool value)
    {
        foreach (var image in images) image.material = value ? null : Config.graphic.uiGray;
    }

    IEnumerable<Image> images => new[] { iconImage, iconImage2 }.OfType<Image>();
}
