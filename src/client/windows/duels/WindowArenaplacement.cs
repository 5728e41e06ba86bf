/*
 * Edits the arena defence, starting from the saved formation. Completing dispatches SET_FORMATION,
 * which WindowArenaplacementListener passes to the service.
 */
using runtime.chat;

/// <summary>The defence of the arena.</summary>
public sealed class WindowArenaplacement : PlacementWindow
{
    [Part] Button shareBtn;

    protected override BATTLE_SCENE scene => BATTLE_SCENE.ARENA;
    protected override int[] savedTeam => Runtime.arena.defenseFormation;

    protected override void onAwake()
    {
        base.onAwake();
        // The formation is read inside the inner lambda, so what is shared is the team at that
        // moment.
        shareBtn.onClick = () => ifReady(() => View.open(WINDOW_ID.SHARE, ChatShareData.ofDefense(SHARE_TYPE.ARENA_DEFENSE, _builder!.getFormation())));
    }

    protected override void complete() => sys.dispatch(ArenaEvent.SET_FORMATION, _builder!.getFormation());
    protected override void test() => View.open(WINDOW_ID.PREARENA, _builder!.getFormation());
}
