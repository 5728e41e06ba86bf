using protocol;
using server.store;

namespace server.modules.gwar;

/// <summary>
/// All that has happened in wars, in its order. It only grows: how a war stands follows from it, so a restart, a jump of the clock and a
/// second client see the same war.
/// </summary>
sealed class Chronicle(Store store)
{
    /// <param name="player">Whose deed it is; 0 for nobody's.</param>
    public void add(long war, long at, long player, Message deed) =>
        store.execute("INSERT INTO deed (war, at, player, kind, data) VALUES ($war, $at, $player, $kind, $data)",
        ("$war", war), ("$at", at), ("$player", player), ("$kind", Kinds.of(deed.GetType())), ("$data", deed.ToByteArray()));

    public List<(long at, long player, T deed)> of<T>(long war) where T : Message, new() =>
        store.list(static row => (row.GetInt64(0), row.GetInt64(1), (T)new T().CreateBuilderForType().MergeFrom(row.GetFieldValue<byte[]>(2)).Build()),
            "SELECT at, player, data FROM deed WHERE war = $war AND kind = $kind ORDER BY id", ("$war", war), ("$kind", Kinds.of<T>()));

    /// <summary>Whatever has happened, kind by kind as it came.</summary>
    public List<(long at, long player, Message deed)> all(long war) =>
        store.list(static row => (row.GetInt64(0), row.GetInt64(1), Kinds.read(row.GetString(2), row.GetFieldValue<byte[]>(3))),
            "SELECT at, player, kind, data FROM deed WHERE war = $war ORDER BY id", ("$war", war));

    /// <summary>Nobody asks for it any more.</summary>
    public void forget(long war) => store.execute("DELETE FROM deed WHERE war = $war", ("$war", war));
}
