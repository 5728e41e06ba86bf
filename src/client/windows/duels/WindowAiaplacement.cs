using runtime.chat;

/// <summary>The defence of the quiet duels, where monsters fight as their owner has taught them.</summary>
public sealed class WindowAiaplacement : PlacementWindow
{
    [Part] Button shareBtn;

    protected override BATTLE_SCENE scene => BATTLE_SCENE.AIARENA;
    protected override int[] savedTeam => Runtime.aiarena.defenseFormation;
    protected override bool hasAI => true;

    protected override void onAwake()
    {
        base.onAwake();
        shareBtn.onClick = () => ifReady(() => View.open(WINDOW_ID.SHARE, ChatShareData.ofDefense(SHARE_TYPE.AIARENA_DEFENSE, _builder!.getFormation())));
    }

    protected override void complete() => sys.dispatch(AiarenaEvent.SET_FORMATION, _builder!.getFormation());
    protected override void test() => View.open(WINDOW_ID.PREAIA, _builder!.getFormation());
}
