using System.Collections;

namespace protocol;

/// <summary>
/// The values of a repeated field. Building a message freezes its lists; a frozen list refuses every change and is shared
/// by messages and threads.
/// </summary>
public sealed class FieldList<T> : IList<T>, IReadOnlyList<T>
{
    public static FieldList<T> Empty { get; } = new() { IsReadOnly = true };

    T[] items = [];

    public int Count { get; private set; }

    public bool IsReadOnly { get; private set; }

    public ReadOnlySpan<T> span => new(items, 0, Count);

    public T this[int index]
    {
        get => items[checkedIndex(index)];
        set
        {
            prepare(0);
            ArgumentNullException.ThrowIfNull(value);
            items[checkedIndex(index)] = value;
        }
    }

    /// <summary>The list in <paramref name="field"/>, replaced by a copy where it is shared and created where there is none.</summary>
    internal static FieldList<T> writable(ref FieldList<T>? field)
    {
        if (field is { IsReadOnly: false })
            return field;
        var shared = field;
        field = new();
        if (shared is not null)
            field.append(shared.span);
        return field;
    }

    /// <summary>Appends the values of another message's list; an empty field takes a frozen list as it is.</summary>
    internal static void merge(ref FieldList<T>? field, FieldList<T>? other)
    {
        if (other is null || other.Count == 0)
            return;
        if (field is null && other.IsReadOnly)
            field = other;
        else
            writable(ref field).append(other.span);
    }

    internal static bool equal(FieldList<T>? one, FieldList<T>? other) =>
        ReferenceEquals(one, other) || (one ?? Empty).span.SequenceEqual((other ?? Empty).span);

    /// <summary>The same for every order of the values.</summary>
    internal static int hash(FieldList<T>? list)
    {
        int hash = 0;
        foreach (var item in list ?? Empty)
            hash ^= item!.GetHashCode();
        return hash;
    }

    internal void freeze()
    {
        // Shared lists are frozen already: writing to them would make other threads wait for the memory.
        if (!IsReadOnly)
            IsReadOnly = true;
    }

    public void Add(T item)
    {
        prepare(1);
        ArgumentNullException.ThrowIfNull(item, "value");
        items[Count++] = item;
    }

    /// <summary>Appends all values, or none when one of them is missing.</summary>
    public void AddRange(IEnumerable<T> values)
    {
        ArgumentNullException.ThrowIfNull(values);
        var added = values.ToArray();
        foreach (var item in added)
            ArgumentNullException.ThrowIfNull(item, "value");
        append(added);
    }

    public void Insert(int index, T item)
    {
        prepare(1);
        ArgumentNullException.ThrowIfNull(item, "value");
        if (index != Count)
            checkedIndex(index);
        Array.Copy(items, index, items, index + 1, Count++ - index);
        items[index] = item;
    }

    public void RemoveAt(int index)
    {
        prepare(0);
        Array.Copy(items, checkedIndex(index) + 1, items, index, --Count - index);
        items[Count] = default!;
    }

    public bool Remove(T item)
    {
        prepare(0);
        int index = IndexOf(item);
        if (index >= 0)
            RemoveAt(index);
        return index >= 0;
    }

    public void Clear()
    {
        prepare(0);
        items = [];
        Count = 0;
    }

    public int IndexOf(T item) => Array.IndexOf(items, item, 0, Count);

    public bool Contains(T item) => IndexOf(item) >= 0;

    public void CopyTo(T[] array, int arrayIndex) => Array.Copy(items, 0, array, arrayIndex, Count);

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void append(ReadOnlySpan<T> added)
    {
        prepare(added.Length);
        added.CopyTo(items.AsSpan(Count));
        Count += added.Length;
    }

    /// <summary>Every change begins here: it is refused on a frozen list, and room is made for what comes.</summary>
    void prepare(int added)
    {
        if (IsReadOnly)
            throw new NotSupportedException("The lists of a built message can't be changed; change them on a builder.");
        if (Count + added > items.Length)
            Array.Resize(ref items, Math.Max(Count + added, Math.Max(4, items.Length * 2)));
    }

    int checkedIndex(int index) =>
        (uint)index < (uint)Count ? index : throw new ArgumentOutOfRangeException(nameof(index), index, $"The list has {Count} values.");

    /// <summary>Lets a loop run over the list without reserving memory.</summary>
    public struct Enumerator(FieldList<T> list) : IEnumerator<T>
    {
        int index = -1;

        public readonly T Current => list.items[index];

        readonly object IEnumerator.Current => Current!;

        public bool MoveNext() => ++index < list.Count;

        public void Reset() => index = -1;

        public readonly void Dispose() { }
    }
}
