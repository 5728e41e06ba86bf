using runtime.chat;

/// <summary>
/// A room of the chat: what holds for all, and below it everything that was said. Its rows are made when the player looks at it for the
/// first time, and only those in sight are drawn, however many there are.
/// </summary>
[Templated]
public sealed class ChatPage : Component, IChatRows
{
    /// <summary>Whoever has gone up by more than this wants to read there.</summary>
    const float MAX_SCROLL_PIXEL = 150;

    [Part] Box top, content;
    [Part] ScrollView scroll;

    readonly List<(ChatMessage? message, ChatBaseRenderer row)> lines = [];
    readonly List<ChatBaseRenderer> heads = [];
    int seenFrom, seenTo;
    float seenHeight;
    bool isAtEnd;

    public bool isFilled { get; private set; }

    bool IChatRows.playsEmojis => true;

    protected override void onAwake()
    {
        scroll.ends = ScrollEnd.elastic;
        scroll.moved += _ => onMoved();
    }

    /// <summary>Who reads the newest lines still sees them when the window gets lower.</summary>
    void onMoved()
    {
        float height = scroll.view.size.Y;
        if (height != seenHeight && isAtEnd) scrollToEnd();
        else showNear();
        seenHeight = height;
        isAtEnd = isNearEnd();
    }

    public void fill(IEnumerable<ChatMessage> messages)
    {
        isFilled = true;
        foreach (var message in messages) show(message);
    }

    /// <summary>Before the first look at the page there is nothing to add to.</summary>
    public void add(ChatMessage message)
    {
        if (!isFilled) return;
        bool follows = isNearEnd();
        show(message);
        if (!node.shown) return;
        if (follows) scrollToEnd();
        else showNear();
    }

    ChatMessage? current;

    void show(ChatMessage message)
    {
        current = message;
        ChatLines.show(message, this);
    }

    void IChatRows.add<T>(Callback<T> fill)
    {
        if (make(fill, content) is not { } row) return;
        lines.Add((current, row));
        setSeen(row, false);
    }

    /// <summary>Above the room, where it stays.</summary>
    public void addHead<T>(Callback<T> fill) where T : ChatBaseRenderer
    {
        if (make(fill, top) is { } row) heads.Add(row);
    }

    static T? make<T>(Callback<T> fill, Box into) where T : ChatBaseRenderer
    {
        if (PrefabUtil.get<T>() is not { } row) return null;
        row.node.setParent(into);
        row.node.localScale = Vector3.One;
        fill(row);
        row.clickable = true;
        setSeen(row, true);
        return row;
    }

    public void clearHeads<T>() where T : ChatBaseRenderer
    {
        foreach (var row in heads.OfType<T>()) PrefabUtil.release(row);
        heads.RemoveAll(static row => row is T);
    }

    /// <summary>What the player has blocked.</summary>
    public void removeBlocked()
    {
        foreach (var (message, row) in lines)
            if (message != null && BlockList.holds(message)) PrefabUtil.release(row);
        lines.RemoveAll(static line => line.message != null && BlockList.holds(line.message));
        (seenFrom, seenTo) = (0, lines.Count);
        if (node.shown) showNear();
    }

    /// <summary>Gives all rows back.</summary>
    public void clear()
    {
        foreach (var (_, row) in lines) PrefabUtil.release(row);
        lines.Clear();
        isFilled = false;
        seenFrom = 0;
        seenTo = 0;
    }

    public void clearAll()
    {
        clear();
        clearHeads<ChatBaseRenderer>();
    }

    bool isNearEnd() => (content.size.Y - scroll.view.size.Y) * scroll.position.Y < MAX_SCROLL_PIXEL;

    public void scrollToEnd()
    {
        content.get<Layout>()?.layoutNow();
        scroll.position = Vector2.Zero;
        showNear();
    }

    /// <summary>They stand one below the other, so the first one in sight is found by halving.</summary>
    void showNear()
    {
        Area window = scroll.view.rect;
        float above = 0;
        for (Node at = content; at != scroll.view && at.parent != null; at = at.parent) above += at.localPosition.Y;
        int first = 0, after = lines.Count;
        while (first < after)
        {
            int middle = (first + after) / 2;
            if (above + place(middle) - height(middle) < window.top) after = middle;
            else first = middle + 1;
        }
        while (after < lines.Count && above + place(after) + height(after) > window.y) after++;
        for (int i = seenFrom; i < Math.Min(seenTo, lines.Count); i++)
            if (i < first || i >= after) setSeen(lines[i].row, false);
        for (int i = first; i < after; i++) setSeen(lines[i].row, true);
        (seenFrom, seenTo) = (first, after);

        float place(int line) => lines[line].row.node.localPosition.Y;
        float height(int line) => ((Box)lines[line].row.node).size.Y;
    }

    /// <summary>Something without any colour is passed over with all that it holds.</summary>
    static void setSeen(ChatBaseRenderer row, bool seen) => (row.node.get<Fader>() ?? row.node.add<Fader>()).alpha = seen ? 1 : 0;
}
