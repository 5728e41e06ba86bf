/*
 * Lists the monsters of one week under a caption, and a click on one dispatches its entry to be
 * looked at.
 */
using runtime.summon;

/// <summary>The chosen monsters of one week.</summary>
public sealed class ExclusiveRenderer : ListItem
{
    [Part] Text remainLabel;
    [Part] DataList grid;

    protected override void onAwake() => grid.onClick = onMonsterClick;

    void onMonsterClick(int index) => sys.dispatch(SummonEvent.CHECK_TEMPLATE, grid.datas![index]);

    public override void refresh()
    {
        if (data is not ExclusiveSummon week) return;
        // The index counts weeks from the current one: 0 and 1 have their own texts, and 3 is put
        // into the general one as a number.
        remainLabel.text = week.index switch
        {
            0 => DBC.text.this_week,
            1 => DBC.text.next_week,
            _ => strutil.param(DBC.text.in_n_weeks, week.index),
        };
        grid.fill([.. week.monsters.Cast<object?>()]);
    }
}
