using commdef;

namespace setting.battle;

/// <summary>Saved teams against the bosses of rifts. There may be many bosses, so only teams with monsters are stored.</summary>
public sealed class DeckAbyssSetting : RoamingData
{
    List<Deck> _decks = [];
    public List<Deck> decks = [];

    public Deck getDeck(int bossId, int num) => _decks.getOrAdd(bossId, num, BATTLE_TYPE.BTL_RIFT, DBC.riftConstants.lineMonsterMax * 2);
    public Deck[] getDeck(int bossId) => [.. Enumerable.Range(1, DBC.clientConstants.deckDungeonMaxCount).Select(num => getDeck(bossId, num))];
    public bool hasDeck(int bossId, int num) => _decks.find(bossId, num) != null;

    protected override void afterLoad() => _decks = [.. decks.Where(static d => !d.empty).DistinctBy(static d => (d.param, d.id))];
    protected override void beforeSave() => decks = _decks.FindAll(static d => !d.empty);
}
