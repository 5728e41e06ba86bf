/*
 * Keeps the teams of all dungeon types in one flat list, which the helpers in DeckList search and
 * fill.
 */
using commdef;

namespace setting.battle;

/// <summary>Saved teams for dungeons, made when they are first asked for.</summary>
public sealed class DeckDungeonSetting : RoamingData
{
    public List<Deck> decks = [];

    public Deck getDeck(int type, int num) =>
        decks.getOrAdd(type, num, BATTLE_TYPE.BTL_DUNGEON, DBC.dungeonConstants.battleMonsterMax);
    public Deck[] getDecks(int type) => [.. Enumerable.Range(1, DBC.clientConstants.deckDungeonMaxCount).Select(num => getDeck(type, num))];
    public bool hasDeck(int param, int num) => decks.find(param, num) != null;
}

static class DeckList
{
    /// <summary>
    /// The battle type is not compared, so a list must hold teams of one kind only.
    /// </summary>
    public static Deck? find(this List<Deck> decks, int param, int num) => decks.Find(d => d.param == param && d.id == num);

    public static Deck getOrAdd(this List<Deck> decks, int param, int num, BATTLE_TYPE type, int slots)
    {
        var deck = decks.find(param, num);
        if (deck == null) decks.Add(deck = new(num, type, param, slots));
        // Fits a stored team to the current number of slots: new places hold 0, surplus ones are
        // cut off with their monsters.
        Array.Resize(ref deck.monsters, slots);
        return deck;
    }
}
