namespace runtime.evenz;

/// <summary>An event in the list of all kinds of events.</summary>
public sealed class EventEntity
{
    public EVENT_ENTITY_TYPE type;
    public int id;
    /// <summary>Over, or not yet begun.</summary>
    public bool closed;
    /// <summary>The server's second in which an announced event begins; else 0.</summary>
    public long openTime;
    public int sortingOrder;

    public static int compare(EventEntity a, EventEntity b) =>
        a.closed != b.closed ? (a.closed ? 1 : -1)
        : a.openTime != b.openTime ? a.openTime.CompareTo(b.openTime)
        : a.type != b.type ? a.type - b.type
        : a.sortingOrder != b.sortingOrder ? a.sortingOrder.CompareTo(b.sortingOrder)
        : a.id.CompareTo(b.id);
}
