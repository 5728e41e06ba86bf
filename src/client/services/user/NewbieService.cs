using commdef;
using op;
using pb_newbie;

namespace module.service;

/// <summary>How far the player has come with the tutorial and with the talks of the story.</summary>
public sealed class NewbieService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_COMPLETE_DIALOG>(dialogCompleteHandler);
        recv<S_COMPLETE_GUIDE>(guideCompleteHandler);
    }

    void initHandler(S_INIT message)
    {
        var progress = new runtime.newbie.Data { monsterPowerupUsed = message.MonsterPowerupUsed, monsterEvolveUsed = message.MonsterEvolveUsed };
        progress.completeDialogs.UnionWith(message.CompleteDialogList);
        progress.completeGuides.UnionWith(message.CompleteGuideList);
        Runtime.newbie = progress;
    }

    void updateHandler(S_UPDATE message)
    {
        if (Runtime.newbie == null) return;
        if (message.HasMonsterPowerupUsed) Runtime.newbie.monsterPowerupUsed = message.MonsterPowerupUsed;
        if (message.HasMonsterEvolveUsed) Runtime.newbie.monsterEvolveUsed = message.MonsterEvolveUsed;
        GuideManager.refresh();
    }

    /// <summary>Counts at once: the answer may come when the next talk should begin already.</summary>
    public void completeDialog(int dialogId)
    {
        Runtime.newbie.completeDialogs.Add(dialogId);
        send(OPCODE.NEWBIE_C_COMPLETE_DIALOG, C_COMPLETE_DIALOG.CreateBuilder().SetDialogId(dialogId).Build());
    }

    public void completeGuide(int guideId)
    {
        Runtime.newbie.completeGuides.Add(guideId);
        send(OPCODE.NEWBIE_C_COMPLETE_GUIDE, C_COMPLETE_GUIDE.CreateBuilder().SetGuideId(guideId).Build());
    }

    /// <summary>Some talks open a part of the game.</summary>
    void dialogCompleteHandler(S_COMPLETE_DIALOG message)
    {
        if (!isDone(message, message.Result)) return;
        if (DBC.dialogs.GetValueOrDefault(message.DialogId)?.openContent is not { } opened || opened == DIALOG_OPEN_FUNCTION.DOF_NONE) return;
        View.open(WINDOW_ID.ALERT, DBC.getDefname(DEFNAMES.DIALOG_CONTENT, opened));
        sys.dispatch(NewbieNotification.CONTENT_OPEN, opened);
    }

    // Nobody waits for it, but the network must know the message.
    void guideCompleteHandler(S_COMPLETE_GUIDE message) { }
}
