using commdef;

namespace setting.battle;

/// <summary>Saved teams of the modes with a fixed number of them; element i is deck i + 1.</summary>
public sealed class DeckSetting : RoamingData
{
    public Deck[] arenaDecks = new Deck[DBC.clientConstants.deckPvpMaxCount], gwarDecks = new Deck[DBC.clientConstants.deckPvpMaxCount],
        siegeDecks = new Deck[DBC.clientConstants.deckPvpMaxCount], towerDecks = new Deck[DBC.clientConstants.deckMaxCount];

    protected override void afterLoad()
    {
        int pvp = DBC.clientConstants.deckPvpMaxCount;
        Array.Resize(ref arenaDecks, pvp);
        Array.Resize(ref towerDecks, DBC.clientConstants.deckMaxCount);
        Array.Resize(ref siegeDecks, pvp);
        Array.Resize(ref gwarDecks, pvp);
        fillEmpty();
    }

    public void fillEmpty()
    {
        fill(towerDecks, BATTLE_TYPE.BTL_TOWER, DBC.towerConstants.battleMonsterMax);
        fill(arenaDecks, BATTLE_TYPE.BTL_ARENA_CHALLENGE, DBC.arenaConstants.battleMonsterMax);
        fill(gwarDecks, BATTLE_TYPE.BTL_GUILDWAR, DBC.gwarConstants.battleMonsterMax);
        fill(siegeDecks, BATTLE_TYPE.BTL_SIEGE, DBC.siegeConstants.battleMonsterMax);
    }

    static void fill(Deck?[] decks, BATTLE_TYPE type, int slots)
    {
        for (int i = 0; i < decks.Length; i++) decks[i] ??= new(i + 1, type, 0, slots);
    }
}
