/*
 * Shows a saved team as one list of monsters, or as two for a rift deck, and opens the deck window
 * to edit it.
 */
using commdef;
using runtime.monster;
using setting.battle;

/// <summary>A saved team, as far as the player still owns it. He can change it from here.</summary>
public sealed class DeckRenderer : ListItem
{
    [Part] Text idLabel;
    [Part] DataListVirtual monster1List, monster2List;
    [Part] Button editBtn, addBtn;

    protected override void onAwake()
    {
        editBtn.onClick = addBtn.onClick = openEdit;
        // A tap on a monster counts as a tap on the row itself.
        monster1List.onClick = monster2List.onClick = _ => button?.onClick?.Invoke();
        monster1List.registerDeco(["major"]);
        monster2List.registerDeco(["major"]);
    }

    public override void refresh()
    {
        if (data is not Deck deck) return;
        idLabel.text = strutil.prezero(deck.id, 2);
        (addBtn.node.active, editBtn.node.active) = (deck.empty, !deck.empty);
        // Empty places stay in as null, because the leader is found by his index and the rift
        // split counts places, not monsters.
        List<Monster?> team = [.. deck.monsters.Select(static id => id == 0 ? null : Runtime.monster.get(id))];
        var leader = team.ElementAtOrDefault(deck.leader);
        monster2List.node.active = deck.type == BATTLE_TYPE.BTL_RIFT;
        if (deck.type == BATTLE_TYPE.BTL_RIFT)
        {
            // Two lines have more places than the team has monsters.
            var (front, back) = (team.Take(DBC.riftConstants.lineMonsterMax).OfType<Monster>().ToList(),
                team.Skip(DBC.riftConstants.lineMonsterMax).OfType<Monster>().ToList<Monster?>());
            while (front.Count + back.Count < DBC.riftConstants.battleMonsterMax) back.Add(null);
            // The back line has been padded with nulls up to battleMonsterMax: if that were 6, a
            // front of 3 and a back of 2 would get one.
            monster2List.fill(back);
            team = [.. front];
        }
        monster1List.fill(team);
        foreach (var list in (DataListVirtual[])[monster1List, monster2List])
        {
            // The leader may stand in either line, so both lists get the mark; clearing first
            // takes it from the leader shown before.
            list.clearDecorate();
            if (leader != null) list.decorate(leader, "major", true);
        }
    }

    void openEdit()
    {
        if (!View.isOpen(WINDOW_ID.DECK)) View.open(WINDOW_ID.DECK, data);
    }
}
