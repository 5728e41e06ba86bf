/// <summary>
/// Which pieces of one kind of gear a window shows, and in which order. The window keeps the choice while it lives; the order and
/// the switches are kept on the device.
/// </summary>
public abstract class GearFilters : Component
{
    /// <summary>The bag has an order and switches of its own.</summary>
    public bool forInventory;
    /// <summary>Other rows are to be shown, from the top.</summary>
    public Callback? onChange;
    /// <summary>The player looks for other pieces, and no longer at the one that was touched.</summary>
    public Callback? onSearch;

    /// <summary>From now on this choice counts.</summary>
    public abstract void open();

    /// <summary>Looks through all that the player has again.</summary>
    public abstract void recollect();
    public abstract void sort();
    public abstract void fill(DataListVirtual list);

    /// <summary>There is something, though perhaps not what the player asks for.</summary>
    public abstract bool hasAny { get; }
}
