using System.IO.Compression;
using commdef;
using protocol;
using server.game;
using server.net;
using server.store;

namespace server.modules.battles;

/// <summary>
/// Battles that can be seen again. They are kept as they were told, so they stay the same whatever becomes of tables and rules.
/// </summary>
sealed class Recordings(Store store)
{
    /// <param name="most">How many of this kind each owner keeps; the oldest goes when nobody has it any more.</param>
    /// <param name="owners">Players, or whoever else has a list of battles, under numbers that no player has.</param>
    /// <returns>Its number. 0 never is one.</returns>
    public long keep(BATTLE_TYPE kind, IEnumerable<Message> told, int most, params IEnumerable<long> owners)
    {
        long id = (long)store.value("INSERT INTO recording (kind, time, data) VALUES ($kind, $time, $data) RETURNING id",
            ("$kind", (int)kind), ("$time", Now.seconds), ("$data", pack(told)))!;
        foreach (long owner in owners.Distinct())
        {
            store.execute("INSERT INTO recording_owner VALUES ($owner, $id)", ("$owner", owner), ("$id", id));
            lose("""
                DELETE FROM recording_owner WHERE owner = $owner AND recording IN
                    (SELECT id FROM recording JOIN recording_owner ON recording = id WHERE owner = $owner AND kind = $kind ORDER BY id DESC LIMIT -1 OFFSET $most)
                RETURNING recording
                """, ("$owner", owner), ("$kind", (int)kind), ("$most", most));
        }
        return id;
    }

    /// <summary>This owner has no list any more.</summary>
    public void release(long owner) => lose("DELETE FROM recording_owner WHERE owner = $owner RETURNING recording", ("$owner", owner));

    /// <summary>What nobody else has is gone.</summary>
    void lose(string what, params ReadOnlySpan<(string name, object value)> values)
    {
        foreach (long id in store.list(static row => row.GetInt64(0), what, values))
            store.execute("DELETE FROM recording WHERE id = $id AND NOT EXISTS (SELECT 1 FROM recording_owner WHERE recording = $id)", ("$id", id));
    }

    /// <summary>Null if it is gone.</summary>
    public List<Message>? find(long id) => store.value("SELECT data FROM recording WHERE id = $id", ("$id", id)) is byte[] data ? unpack(data) : null;

    static byte[] pack(IEnumerable<Message> told)
    {
        var packed = new MemoryStream();
        using (var writer = new BrotliStream(packed, CompressionLevel.Fastest))
            foreach (var message in told) writer.Write(Wire.write(message));
        return packed.ToArray();
    }

    static List<Message> unpack(byte[] data)
    {
        var told = new List<Message>();
        using var reader = new BrotliStream(new MemoryStream(data), CompressionMode.Decompress);
        byte[] header = new byte[Framing.header];
        while (reader.ReadAtLeast(header, header.Length, throwOnEndOfStream: false) == header.Length)
        {
            var (length, opcode) = Framing.readHeader(header);
            byte[] payload = new byte[length];
            reader.ReadExactly(payload);
            told.Add(Wire.read(opcode, payload)!);
        }
        return told;
    }
}
