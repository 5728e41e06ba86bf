/*
 * Shows a monster with a sign for new ones and one corner sign. Selecting the cell counts as
 * having seen the monster and ends its being new.
 */
using runtime.monster;

/// <summary>A monster in the bag.</summary>
public sealed class MonsterCell : ListItem
{
    [Part] MonsterFace face;
    [Part] Image newIcon, cornerIcon;

    public override void refresh()
    {
        var monster = data as Monster;
        face.shown = newIcon.node.active = cornerIcon.node.active = monster != null;
        if (monster == null) return;
        face.show(monster);
        newIcon.node.active = monster.isNew;
        // isRep outranks the mark, so only one sign shows; with neither the sprite is null and the
        // next line hides the icon.
        cornerIcon.sprite = monster.isRep ? Config.sprite.signMonslotRep : monster.mark >= 1 ? Config.sprite.getMonsterMarkSmall(monster.mark) : null;
        cornerIcon.node.active = cornerIcon.sprite != null;
    }

    public override bool canSelect() => data is Monster { template: not null };

    protected override void updateSelect(bool value)
    {
        if (button != null) button.selected = value;
        if (!value || data is not Monster { isNew: true } monster) return;
        // Clears the flag on the monster too, or the next refresh would bring the sign back.
        monster.isNew = newIcon.node.active = false;
    }
}
