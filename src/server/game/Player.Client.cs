using protocol;

namespace server.game;

/// <summary>What his client is told. Of somebody who is not in the game it is forgotten: his next login tells all anew.</summary>
sealed partial class Player
{
    readonly List<Change> changes = [];
    readonly List<Message> news = [], sequel = [], unsent = [];
    readonly Dictionary<Type, Message> told = [];

    /// <summary>All who have to hear of the running change; null for somebody who is not in the game, since he hears nothing.</summary>
    internal HashSet<Player>? audience { get; set; }

    bool listens()
    {
        audience?.Add(this);
        return audience != null;
    }

    /// <summary>Goes to the client after what has changed, and before the answer to a request of his own.</summary>
    public void tell(Message message)
    {
        if (listens()) news.Add(message);
    }

    /// <summary>Goes to the client after the answer.</summary>
    public void thenTell(Message message)
    {
        if (listens()) sequel.Add(message);
    }

    /// <summary>
    /// Tells how something differs from what the client was told last; it may have changed in any way. The login has told it
    /// first, if this is a state that a feature begins with.
    /// </summary>
    /// <param name="difference">What leads from the first state to the second, in the order in which the client needs it.</param>
    public void follow<T>(T now, Func<T, T, IEnumerable<Message>> difference) where T : Message
    {
        var before = (T)(told.GetValueOrDefault(typeof(T)) ?? now.DefaultInstanceForType);
        if (now.Equals(before)) return;
        foreach (var message in difference(before, now)) tell(message);
        knows(now);
    }

    /// <summary>Such a state as the client knows it.</summary>
    public T heard<T>() where T : Message, new() => (T)(told.GetValueOrDefault(typeof(T)) ?? new T().DefaultInstanceForType);

    /// <summary>From here on only differences are told.</summary>
    internal void knows(Message state)
    {
        var before = told.GetValueOrDefault(state.GetType());
        store.ifUndone(() =>
        {
            if (before == null) told.Remove(state.GetType());
            else told[state.GetType()] = before;
        });
        told[state.GetType()] = state;
    }

    /// <summary>Others hear of most things with the next second. Where somebody waits for it, as in a duel, this lets him hear at once.</summary>
    public void followAtOnce() => isFollowedAtOnce = true;
    internal bool isFollowedAtOnce { get; set; }

    internal override void changed(Change change)
    {
        if (listens()) changes.Add(change);
    }

    /// <summary>What was done is stored, so the client may know it.</summary>
    internal void settle(Func<Change, Message?> teller, Message? answer = null)
    {
        foreach (var change in merged()) if (teller(change) is { } message) unsent.Add(message);
        unsent.AddRange(news);
        if (answer != null) unsent.Add(answer);
        unsent.AddRange(sequel);
        forget();
    }

    /// <summary>Each record once.</summary>
    List<Change> merged()
    {
        var merged = new List<Change>();
        foreach (var change in changes)
        {
            int known = merged.FindIndex(other => other.kind == change.kind && other.id == change.id);
            if (known < 0) merged.Add(change);
            else merged[known] = merged[known] with { after = change.after };
        }
        return merged;
    }

    internal void forget()
    {
        changes.Clear();
        news.Clear();
        sequel.Clear();
    }

    /// <summary>All that is to be sent now.</summary>
    internal List<Message> takeUnsent()
    {
        if (unsent.Count == 0) return none;
        List<Message> taken = [.. unsent];
        unsent.Clear();
        return taken;
    }

    static readonly List<Message> none = [];

    /// <summary>Of all that has changed before a login, the client learns from its states.</summary>
    internal void beginAnew() => unsent.Clear();
}
