/*
 * Gives the monster passed as initParam a mark from 1 to 6, takes the mark away, or makes it stand
 * for the player. It only dispatches events with the monster's id and does not change the monster
 * itself.
 */
using runtime.monster;

/// <summary>Marks a monster, or lets it stand for the player.</summary>
public sealed class WindowMonstermark : WindowBase
{
    public int[] markNumbers = [1, 2, 3, 4, 5, 6];

    [Part] DataListVirtual markGrid;
    [Part] Button repBtn;

    Monster? monster;

    protected override void onAwake()
    {
        base.onAwake();
        markGrid.type = LIST_SELECT_TYPE.ONE_CHECK;
        (markGrid.onSelect, markGrid.onUnselect) = (onMark, onUnmark);
        repBtn.onClick = represent;
    }

    protected override void onOpen()
    {
        monster = initParam as Monster;
        markGrid.fill([.. markNumbers.Cast<object?>()]);
        // Mute, so that showing the present mark does not send it again. Mark 3 selects row 2; 0
        // is not in the array and gives -1, no row.
        markGrid.setSelectIndexMute(Array.IndexOf(markNumbers, monster?.mark ?? 0));
        // Without a monster this compares null with false and disables the button, which represent
        // relies on.
        repBtn.disabled = monster?.isRep != false;
    }

    protected override void onClose()
    {
        cancel(unmark);
        markGrid.setSelectIndexMute(-1);
    }

    void onMark(int row) => send(markNumbers[row]);

    /// <summary>Another mark may follow at once.</summary>
    void onUnmark(int row) => later(0, unmark);

    void unmark()
    {
        // Going from mark 2 to 5 leaves a row selected by now, so no 0 is sent after the 5.
        if (markGrid.selectedIndex < 0) send(0);
    }

    void send(int mark)
    {
        if (monster != null) sys.dispatch(MonsterEvent.MARK, monster.id, mark);
    }

    void represent()
    {
        sys.dispatch(MonsterEvent.SET_REP, monster!.id);
        repBtn.disabled = true;
    }
}
