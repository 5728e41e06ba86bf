using dbc;

/// <summary>One of those who lead an attack, from head to foot.</summary>
public sealed class FestivalFoeRenderer : ListItem
{
    [Part] Image portrait;

    public override void refresh()
    {
        if (data is Enemy enemy && DBC.monsters.TryGetValue(enemy.template, out var template)) portrait.sprite = MonsterArt.body(template.display);
    }
}
