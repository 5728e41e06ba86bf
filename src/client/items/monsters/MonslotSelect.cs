/*
 * Draws a Monster, a MonsterTemplate or the template of a MontemplateSelection, and hides the face
 * when data is null. refresh applies the current selection again through updateSelect, and a cell
 * without data can't be selected.
 */
using dbc;
using runtime.monster;

/// <summary>A monster, or a kind of monster, to be picked.</summary>
public sealed class MonslotSelect : ListItem
{
    [Part] MonsterFace face;
    [Part] Image checkIcon, markIcon;

    public override void refresh()
    {
        face.shown = data != null;
        var monster = data as Monster;
        if (monster != null) face.show(monster.template.display, monster.template, monster.star, monster.talentStar, monster.level);
        else if ((data as MonsterTemplate ?? (data as MontemplateSelection)?.template) is { } template) face.show(template);
        // Without a monster the comparison is false, so templates show no mark.
        markIcon.node.active = monster?.mark >= 1;
        if (monster?.mark >= 1) markIcon.sprite = Config.sprite.getMonsterMarkSmall(monster.mark);
        updateSelect(selected);
        // A monster's placement decides first, then the flag of the selection; a plain template
        // has neither and stays active.
        if (button != null) button.inactive = monster?.placementData?.isNotavailable ?? (data as MontemplateSelection)?.inactive ?? false;
    }

    public override bool canSelect() => data != null;

    protected override void updateSelect(bool value)
    {
        checkIcon.node.active = value;
        if (button != null) button.selected = value;
    }
}
