using runtime.common;

/// <summary>The marks of runes and relics to filter by.</summary>
static class MarkFilter
{
    public static void ask(List<int> marks, Callback<List<int>> onSelect) =>
        View.open(WINDOW_ID.GEARMARK, new MarkSelectData { title = DBC.text.mark_filter, defaultSelections = [.. marks], onSelect = onSelect });

    /// <summary>How many are chosen, unless all are.</summary>
    public static string label(List<int> marks) => marks.Count > (int)GAME_MARK.CRIT ? DBC.text.mark_filter : strutil.param(DBC.text.n_option_selected, marks.Count);
}
