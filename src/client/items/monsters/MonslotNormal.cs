using runtime.monster;

/// <summary>A monster in a small line-up. Kinds that the player has never had are dark.</summary>
public sealed class MonslotNormal : ListItem
{
    static readonly Color dark = new(0.5f, 0.5f, 0.5f);

    [Part] MonsterFace face;
    [Part] Box leaderSign;

    public override void refresh()
    {
        var monster = data as Monster;
        face.shown = monster != null;
        if (monster == null) return;
        face.show(monster.display, monster.template, monster.star, 0, monster.level);
        if (Runtime.monster != null) face.color = Runtime.monster.collection.Contains(monster.templateId) ? Color.white : dark;
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater == "major") leaderSign.active = value > 0;
    }
}
