/*
 * Shows a monster and its mark, or nothing when data holds no monster. Selecting the cell clears
 * isNew on the monster, although no sign for it is drawn here.
 */
using runtime.monster;

/// <summary>A monster to choose for a battle against another player.</summary>
public sealed class MonsterCellrta : ListItem
{
    [Part] MonsterFace face;
    [Part] Image cornerIcon;

    public override void refresh()
    {
        var monster = data as Monster;
        face.shown = monster != null;
        // Set before the return, and false for null, so an emptied cell loses its mark.
        cornerIcon.node.active = monster?.mark >= 1;
        if (monster == null) return;
        face.show(monster);
        if (monster.mark >= 1) cornerIcon.sprite = Config.sprite.getMonsterMarkSmall(monster.mark);
    }

    public override bool canSelect() => data is Monster { template: not null };

    protected override void updateSelect(bool value)
    {
        if (button != null) button.selected = value;
        if (value && data is Monster monster) monster.isNew = false;
    }
}
