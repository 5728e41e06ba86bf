using pb_chat;
using server.game;
using server.store;

namespace server.modules.chat;

/// <summary>A line between two people. It is kept once, for both.</summary>
sealed record Whispered(long id, long sender, long receiver, long at, int size, WhisperMessage message)
{
    public long other(long than) => than == sender ? receiver : sender;
}

/// <summary>All conversations between two people, each with its last lines.</summary>
sealed class Whispers(Store store, Players players)
{
    const int linesKept = 20;

    readonly Dictionary<long, List<Whispered>> known = [];

    /// <summary>The oldest first, from and to everybody.</summary>
    public IReadOnlyList<Whispered> of(long id) => known.TryGetValue(id, out var lines) ? lines : known[id] = store.list(static row =>
    {
        byte[] data = (byte[])row["data"];
        return new Whispered(row.GetInt64(0), row.GetInt64(1), row.GetInt64(2), row.GetInt64(3), data.Length, WhisperMessage.ParseFrom(data));
    }, "SELECT id, sender, receiver, at, data FROM whisper WHERE sender = $id OR receiver = $id ORDER BY id", ("$id", id));

    /// <summary>Both hear it at once.</summary>
    public void add(long sender, long receiver, WhisperMessage.Builder line)
    {
        store.execute("INSERT INTO whisper (sender, receiver, at, data) VALUES ($sender, $receiver, $at, $data)",
            ("$sender", sender), ("$receiver", receiver), ("$at", Now.seconds), ("$data", line.SetTime(Now.seconds).Build().ToByteArray()));
        store.execute("""
            DELETE FROM whisper WHERE id IN
                (SELECT id FROM whisper WHERE sender = $a AND receiver = $b OR sender = $b AND receiver = $a ORDER BY id DESC LIMIT -1 OFFSET $most)
            """, ("$a", sender), ("$b", receiver), ("$most", linesKept));
        forget(sender, receiver);
        foreach (long id in (long[])[sender, receiver]) players.open(id)?.followAtOnce();
    }

    /// <summary>Whoever begins anew has said nothing.</summary>
    public void removeAll(long id)
    {
        long[] others = [.. of(id).Select(line => line.other(id))];
        store.execute("DELETE FROM whisper WHERE sender = $id OR receiver = $id", ("$id", id));
        forget([id, .. others]);
    }

    /// <summary>They are read again, now and if the change is not stored in the end.</summary>
    void forget(params long[] people)
    {
        drop();
        store.ifUndone(drop);

        void drop()
        {
            foreach (long id in people) known.Remove(id);
        }
    }
}
