/// <summary>A menu of values that are allowed: one of them counts, or any.</summary>
/// <param name="nameOfAll">Offered first if there are several.</param>
sealed class ValueFilter<T>(Button button, DataListVirtual list, Func<string> nameOfAll, Func<T, string> nameOf, Callback onChange) where T : notnull
{
    T[] allowed = [];
    /// <summary>
    /// A row of the menu, not an index into allowed: with several values row 0 means any of them,
    /// and the values start at row 1.
    /// </summary>
    int chosen;

    bool isAny => allowed.Length > 1 && chosen == 0;
    /// <summary>
    /// With 4, 5 and 6 allowed, row 2 gives allowed[1], which is 5. A single value has no row for
    /// all, so index 0 is taken. Fails if nothing is allowed, so callers check the length first.
    /// </summary>
    T current => allowed[allowed.Length > 1 ? chosen - 1 : 0];

    public void open(IEnumerable<T> values)
    {
        (button.onClick, list.onClick) = (() => list.popup(button), choose);
        (allowed, chosen) = ([.. values], 0);
        list.fill([.. (allowed.Length > 1 ? [nameOfAll()] : Array.Empty<string>()).Concat(allowed.Select(nameOf))]);
        list.setSelectIndexMute(0);
        showChoice();
    }

    void choose(int row)
    {
        View.hidePopui();
        chosen = row;
        showChoice();
        onChange();
    }

    void showChoice() => button.label = isAny ? nameOfAll() : allowed.Length > 0 ? nameOf(current) : "";

    /// <summary>
    /// Any still means any of the allowed values; an empty set lets nothing pass.
    /// </summary>
    public bool passes(T value) => isAny ? allowed.Contains(value) : allowed.Length > 0 && current.Equals(value);
}
