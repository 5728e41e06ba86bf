/// <summary>The monster on the stage behind the window.</summary>
public partial class WindowMonster
{
    /// <summary>
    /// Routes touches on the stage to the model through events: a click plays victory, a held touch
    /// plays the walk, and press and drag pass the touch itself on.
    /// </summary>
    void bindStage()
    {
        touchArea.useMoveLimit = true;
        touchArea.soundEvt = Guid.Empty;
        touchArea.onClick = greet;
        touchArea.onKeep = walk;
        touchArea.onPress = onDragStart;
        touchArea.addDrag(onDrag);
    }

    static void greet() => sys.dispatch(ModelEvent.PLAY_VICTORY);
    static void walk() => sys.dispatch(ModelEvent.PLAY_WALK);
    static void onDragStart(Touch touch) => sys.dispatch(ModelEvent.DRAG_START, touch, 0);
    static void onDrag(Touch touch) => sys.dispatch(ModelEvent.DRAG, touch, 0);

    void showModel()
    {
        // With no monster chosen nothing is dispatched, so this may be called early.
        if (curMonster != null) sys.dispatch(HallEvent.SHOW_MONSTER_STANCE, curMonster.templateId, curMonster.stance);
    }
}
