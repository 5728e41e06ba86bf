using System.Reflection;
using pb_user;
using server.modules.battles;
using server.store;

namespace server.game;

/// <summary>
/// A player, in the game or not. Features keep what they know of him in the records of the protocol itself. Each login makes a
/// new object of him, so whoever remembers somebody for longer than a change remembers his number.
/// </summary>
sealed partial class Player(Store store, Random random, long id, string name, long created) : Owner(store, id)
{
    /// <summary>What he gets by chance is drawn with it.</summary>
    public Random random { get; } = random;

    public string name { get; private set; } = name;

    /// <summary>His level, and what he can spend.</summary>
    public S_INIT user
    {
        get => get<S_INIT>();
        set
        {
            // A rule has forgotten to ask whether there is enough. Then nothing of the request is done.
            var before = user;
            if (Array.Exists(counts, count => count(value) < Math.Min(0, count(before)))) throw new InvalidOperationException($"{name} would have less than nothing: {value}");
            set(value);
        }
    }

    static readonly Func<S_INIT, int>[] counts = [.. typeof(S_INIT).GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
        .Where(static property => property.PropertyType == typeof(int)).Select(static property => property.GetMethod!.CreateDelegate<Func<S_INIT, int>>())];

    public void change(Action<S_INIT.Builder> how)
    {
        var changed = user.ToBuilder();
        how(changed);
        user = changed.Build();
    }

    /// <summary>Energy is counted in tenths.</summary>
    public const int energyUnit = runtime.user.User.energyUnit;

    /// <summary>When he began, and how long he has played; in seconds.</summary>
    public long created { get; } = created;
    public long played { get; set; }

    /// <summary>When he was here before this login.</summary>
    public long seen { get; init; }

    /// <summary>He has a session, though his line may be broken.</summary>
    public bool isInGame => audience != null;

    /// <summary>His client is connected.</summary>
    public bool isHere { get; private set; }

    /// <summary>When he came, or when he left.</summary>
    public long since => turned ?? seen;
    long? turned;

    /// <summary>He has begun anew as somebody else.</summary>
    public bool isDeleted { get; private set; }

    /// <summary>The battle that he is in, as far as this server has it in mind.</summary>
    public Fight? fight { get; set; }

    /// <summary>He has a rival for a live duel, and chooses for it.</summary>
    public bool isMatched { get; set; }

    /// <summary>The battle that he has shown to the end last, as long as he stays in the game.</summary>
    public Fight? lastFight { get; set; }

    /// <summary>What the town is about to hear of him.</summary>
    public Queue<pb_chat.UserEvent> deeds { get; } = [];

    /// <summary>Where he hears what others say.</summary>
    public int channel { get; set; }

    /// <summary>No two records of a player ever had the same number, so that a sold rune can come back.</summary>
    public int newId() => Convert.ToInt32(store.value("UPDATE player SET last_record = last_record + 1 WHERE id = $id RETURNING last_record", ("$id", id)));

    internal void appear(bool isHere)
    {
        if (this.isHere != isHere) (this.isHere, turned) = (isHere, Now.seconds);
    }

    internal void rename(string name)
    {
        string before = this.name;
        store.ifUndone(() => this.name = before);
        this.name = name;
    }

    internal void delete()
    {
        store.ifUndone(() => isDeleted = false);
        isDeleted = true;
    }
}
