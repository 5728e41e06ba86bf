/*
 * Prepares a duel with an AiarenaRival, or a test against a bare team or a formation. The rival's
 * team is at hand on opening, so nothing is queried; enterBattle dispatches an event that
 * WindowPreaiaListener turns into a service call.
 */
using runtime.aiarena;

/// <summary>Before a quiet duel. Who defends there has been known since the gates opened.</summary>
public sealed class WindowPreaia : PreduelWindow
{
    AiarenaRival? rival;

    protected override BATTLE_SCENE scene => BATTLE_SCENE.AIARENA;
    protected override CURRENCY_TYPE price => CURRENCY_TYPE.INVITATION_AIA;

    protected override void onOpen()
    {
        // Set before base.onOpen(), so that whatever reads it there finds the rival of this
        // opening.
        rival = initParam as AiarenaRival;
        base.onOpen();
    }

    protected override void showRival()
    {
        if (rival != null) applyRivalFormation(rival);
    }

    /// <summary>He may have changed his team meanwhile.</summary>
    public void applyRivalFormation(AiarenaRival changed)
    {
        if (rival != null && changed.userId == rival.userId) showRivals(rival.monsters);
    }

    protected override void enterBattle()
    {
        if (rival != null) sys.dispatch(PrepareEvent.ENTER_AIARENA, rival.userId);
        else if (tempMonsters != null)
        {
            // Stored before the dispatch, so that a handler can already read the team under test.
            Runtime.battle.test.tempMonsters = tempMonsters;
            sys.dispatch(PrepareEvent.TEST_AIARENA_TMP, tempMonsters);
        }
        else if (tempFormation != null)
        {
            Runtime.battle.test.shareFormation = tempFormation;
            if (tempFormation.shareId > 0) sys.dispatch(PrepareEvent.TEST_AIARENA_SHARE, tempFormation.shareId);
        }
    }
}
