using setting.battle;

/// <summary>A saved team, as far as the player still owns it.</summary>
public sealed class DeckRow : ListItem
{
    [Part] DataList team = null!;

    public override void refresh()
    {
        team.datas = (data as Deck)?.monsters.Select(static id => (object?)Runtime.monster.get(id)).ToList();
        team.refresh();
    }
}
