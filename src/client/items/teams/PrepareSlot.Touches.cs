/// <summary>What the player does with the place; the window hears of it.</summary>
public sealed partial class PrepareSlot
{
    protected override void onAwake()
    {
        // A place without a button only displays its monster and takes no touches.
        if (button == null) return;
        button.useMoveLimit = true;
        (button.onClick, button.onKeep) = (tap, check);
        button.addDrag(drag);
        button.setEndDrag(drop);
    }

    void tap()
    {
        if (isDragging) return;
        if (ally != null) sys.dispatch(PrepareEvent.UNSELECT_ALLY, ally);
        else checkOther();
    }

    void check()
    {
        if (isDragging) return;
        if (ally != null) sys.dispatch(PrepareEvent.CHECK_BATTLE_MONSTER, ally);
        else checkOther();
    }

    void checkOther()
    {
        // The first one that is set decides, in this order; an empty place sends nothing.
        if (enemy != null) sys.dispatch(PrepareEvent.CHECK_ENEMY, enemy);
        else if (rival != null) sys.dispatch(PrepareEvent.CHECK_RIVAL, rival);
        else if (heroicEnemy != null) sys.dispatch(PrepareEvent.CHECK_HEROIC_ENEMY, heroicEnemy);
    }

    void drag(Touch touch)
    {
        // Only the player's own monsters can be dragged, and not one whose training data gives a
        // position above 0.
        if (ally == null || isFixPosition()) return;
        isDragging = true;
        // The place looks empty while he is carried, but ally stays set, so drop still knows whom
        // to send.
        showEmpty();
        sys.dispatch(PrepareEvent.DRAG_ALLY, ally, touch);
    }

    void drop(Touch touch)
    {
        if (ally == null || isFixPosition()) return;
        // The drag ends before the event goes out, so taps work again whatever the listeners do.
        isDragging = false;
        sys.dispatch(PrepareEvent.DROP_ALLY, slot, ally, touch);
        // Nobody takes him while another window lies above the team.
        refresh();
    }
}
