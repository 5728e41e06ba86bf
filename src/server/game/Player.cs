using protocol;
using server.modules.battles;
using server.store;

namespace server.game;

/// <summary>One player while he is in the game. Features keep what they know of him in the records of the protocol itself.</summary>
sealed partial class Player(Store store, long id, string name, long created)
{
    readonly Dictionary<Type, IRecords> kinds = [];
    readonly List<Change> changes = [];
    readonly List<Message> news = [], sequel = [], heard = [];

    public long id { get; } = id;
    public string name { get; set; } = name;

    /// <summary>When he came, and how long he has played; in seconds.</summary>
    public long created { get; } = created;
    public long played { get; set; }

    /// <summary>He has begun anew as somebody else.</summary>
    public bool isDeleted { get; set; }

    /// <summary>The battle that he is in, as far as this server has it in mind.</summary>
    public Fight? fight { get; set; }

    /// <summary>When the battle ends that goes on behind the screen; 0 while there is none.</summary>
    public long unseenUntil { get; set; }

    /// <summary>Where he hears what others say.</summary>
    public int channel { get; set; }

    public Records<T> all<T>() where T : Message, new()
    {
        if (!kinds.TryGetValue(typeof(T), out var records)) kinds[typeof(T)] = records = new Records<T>(this, store);
        return (Records<T>)records;
    }

    /// <summary>The only record of its kind; empty until it is set.</summary>
    public T get<T>() where T : Message, new() => all<T>().find(0) ?? (T)new T().DefaultInstanceForType;
    public void set<T>(T record) where T : Message, new() => all<T>().put(0, record);

    /// <summary>No two records of a player ever had the same number, so that a sold rune can come back.</summary>
    public int newId() => Convert.ToInt32(store.value("UPDATE player SET last_record = last_record + 1 WHERE id = $id RETURNING last_record", ("$id", id)));

    /// <summary>Goes to the client after what has changed, and before the answer.</summary>
    public void tell(Message message) => news.Add(message);

    /// <summary>Goes to the client after the answer.</summary>
    public void thenTell(Message message) => sequel.Add(message);

    /// <summary>Comes from others, and so reaches the client whatever becomes of his own requests.</summary>
    public void hear(Message message) => heard.Add(message);

    internal void changed(Change change) => changes.Add(change);

    /// <summary>What the work has changed, each record once, and what it has told before and after the answer.</summary>
    internal (List<Change> changes, List<Message> news, List<Message> sequel) takeNews()
    {
        var merged = new List<Change>();
        foreach (var change in changes)
        {
            int known = merged.FindIndex(c => c.records == change.records && c.id == change.id);
            if (known < 0) merged.Add(change);
            else merged[known] = merged[known] with { after = change.after };
        }
        var taken = (merged, news.ToList(), sequel.Concat(heard).ToList());
        forget();
        heard.Clear();
        return taken;
    }

    internal void undo()
    {
        for (int i = changes.Count - 1; i >= 0; i--) changes[i].records.restore(changes[i].id, changes[i].before);
        forget();
    }

    void forget()
    {
        changes.Clear();
        news.Clear();
        sequel.Clear();
    }
}
