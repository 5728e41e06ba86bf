/*
 * Draws a monster of a formation with its leader effect and a warning about runes. Null empties
 * the cell, while data of another type leaves it as it is.
 */
using runtime.monster;

/// <summary>A monster in a formation of the siege.</summary>
public sealed class MonslotSiege : ListItem
{
    [Part] MonsterFace face;
    [Part] LeaderIcon leaderIcon;
    [Part] Image noruneIcon;

    public override void refresh()
    {
        if (data != null && data is not Monster) return;
        var monster = data as Monster;
        face.shown = monster != null;
        // The pattern fails on null, so an empty place shows no warning.
        noruneIcon.node.active = monster is { fullyRuned: false };
        leaderIcon.setSkillEffect(monster?.leaderEffect);
        if (monster == null) return;
        face.show(monster);
        // The level gives way whenever noruneIcon is shown.
        face.levelShown = monster.fullyRuned;
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater == "major") leaderIcon.node.active = value > 0;
    }
}
