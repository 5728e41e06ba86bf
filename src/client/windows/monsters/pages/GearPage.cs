using runtime.common;

/// <summary>What the monster wears. A touch shows the card of a piece; an empty place offers what would fit.</summary>
/// <param name="choice">The window in which something is chosen for a place.</param>
public abstract class GearPage<SLOT>(WINDOW_ID choice) : MonsterPage where SLOT : struct, Enum
{
    protected abstract GearPanel card { get; }
    protected abstract DataListVirtual board { get; }
    /// <summary>The way to the window in which everything can be tried on.</summary>
    protected abstract Button management { get; }
    protected abstract SLOT slotAt(int row);
    /// <summary>Turns the choice that is open to another place.</summary>
    protected abstract void turnChoice(SLOT slot);

    protected override void bind()
    {
        card.onPanelHide = release;
        board.type = LIST_SELECT_TYPE.ONE_CHECK;
        board.onSelect = onSelect;
        board.onUnselect = onUnselect;
        management.onClick = openManagement;
    }

    public void applyMode()
    {
        management.node.active = window.isOwn;
        card.cantOperate = !window.isOwn;
    }

    protected virtual void openManagement()
    {
        close();
        if (curMonster != null) View.open(WINDOW_ID.MANAGE, curMonster);
    }

    public override void refresh()
    {
        card.setTargetMonster(curMonster);
        refreshCard();
    }

    public void refreshCard()
    {
        if (card.visible) card.refresh();
    }

    /// <summary>The player does not have it any more.</summary>
    public void remove(int id)
    {
        if (!card.isShowing(id)) return;
        card.clear();
        card.hide();
    }

    public bool isCardOpen => card.visible;
    public void hideCard() => card.hide();

    public override void close()
    {
        if (card.visible) card.hide();
        View.close(choice);
    }

    /// <summary>A place is marked as long as something about it is open.</summary>
    public void release()
    {
        if (!card.visible && !View.isOpen(choice)) board.setSelectIndexMute(-1);
    }

    protected virtual void onSelect(int row)
    {
        if (board.datas![row] is not Gear piece)
        {
            fill(slotAt(row));
            return;
        }
        if (!card.visible) card.popup();
        card.setTargetMonster(curMonster);
        card.show(piece);
        // Without a card beside it, it would take the mark off the place.
        View.close(choice);
    }

    void onUnselect(int row)
    {
        if (board.selectedIndex < 0) close();
    }

    public virtual void fill(SLOT slot)
    {
        if (!window.isOwn) return;
        if (View.isOpen(choice)) turnChoice(slot);
        else View.open(choice, slot);
        if (card.visible) card.hide();
    }

    protected static void explain(int page)
    {
        if (DBC.knowledgeHelps.TryGetValue(page, out var data)) View.open(WINDOW_ID.HELPCONT, new runtime.common.GameSubhelpData { data = data });
    }
}
