using commdef;
using runtime.rune;

/// <summary>Fills lists with choices, and opens those that are menus.</summary>
static class Choices
{
    /// <summary>Offers values by their names, with the present one chosen.</summary>
    /// <returns>The name of that.</returns>
    public static string offer<T>(this DataListVirtual list, T[] values, T chosen, DEFNAMES names) where T : struct, Enum
    {
        list.fill([.. values.Select(value => DBC.getDefname(names, value))]);
        list.setSelectIndexMute(Array.IndexOf(values, chosen));
        return DBC.getDefname(names, chosen);
    }

    /// <summary>Says why there is nothing in a list.</summary>
    /// <param name="any">There are things, but the player asks for others.</param>
    public static void explainEmpty(this DataListVirtual list, Text label, bool any = false)
    {
        label.node.active = list.isEmpty;
        label.text = any ? DBC.text.inventory_none_fits : DBC.text.inventory_empty;
    }

    /// <summary>Shows collected runes of these slots that pass the filter of <see cref="RuneHelper"/>. Those of each slot begin a new line.</summary>
    public static void fillBySlot(this DataListVirtual list, IEnumerable<RUNE_SLOT> slots, Func<Rune, bool>? alsoPasses = null)
    {
        List<Rune?> rows = [];
        foreach (var slot in slots)
        {
            rows.AddRange(RuneHelper.slotRunes[slot].Where(rune => RuneHelper.checkPass(rune) && alsoPasses?.Invoke(rune) != false));
            list.fillupRow(rows);
        }
        list.fill(rows);
    }

    /// <summary>Opens a menu by its button. A list in a menu stands directly in its frame, or in a scroll view that does.</summary>
    public static void popup(this DataListVirtual list, Button from)
    {
        // Who takes what is chosen already is done, too.
        if (list.type == LIST_SELECT_TYPE.ONE_SELECT) list.onClick ??= static _ => View.hidePopui();
        var scroller = list.node.above<ScrollView>();
        popup((Box)(scroller?.content == list.node.parent ? scroller!.node : list.node).parent!, from);
    }

    public static void popup(this Box menu, Button from)
    {
        View.popui(menu);
        menu.standBy(from);
    }

    /// <summary>Below the button, or as near as the screen allows.</summary>
    public static void standBy(this Box menu, Button from) => (menu.get<MenuPlace>() ?? menu.add<MenuPlace>()).standBy(from);
}
