using runtime.monster;

/// <summary>The smallest picture of a monster that still tells its stars and level.</summary>
public sealed class MonslotTiny : ListItem
{
    [Part] MonsterFace face;

    public override void refresh()
    {
        face.shown = data is Monster;
        if (data is Monster monster) face.show(monster.display, monster.template, monster.star, 0, monster.level);
    }
}
