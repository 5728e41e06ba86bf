/// <summary>A monster of the team, to be protected before the others.</summary>
public sealed class AllyFocusRenderer : ListItem
{
    [Part] MonsterFace face;

    public override void refresh()
    {
        var monster = data is int id ? Runtime.monster.get(id) : null;
        face.shown = monster != null;
        if (monster != null) face.show(monster);
    }

    protected override void updateSelect(bool value)
    {
        if (button != null) button.selected = value;
    }
}
