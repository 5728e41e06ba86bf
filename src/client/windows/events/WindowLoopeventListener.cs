/*
 * Joins the window of the running event to its service. Notifications lead to a redraw fitted to
 * them, from one quest row to the whole content when the event changes. Wishes go to the service
 * without touching the view, apart from the three draws, which block the window first. The
 * handlers of their results start the showing of an outcome but do not lift that block: a
 * REMOVE_BLOCK message does, or a fresh initContent.
 */
using commdef;
using module.service;
using runtime.loopevent;
using runtime.rune;

namespace module.listener;

public sealed class WindowLoopeventListener : ListenerBase
{
    [Inject] readonly WindowLoopevent view = null!;
    [Inject] readonly LoopeventService service = null!;

    public override void start()
    {
        sys.listen(UserNotification.UPDATE, view.refreshCurrency);
        sys.listen(LoopeventNotification.UPDATE, updateHandler);
        sys.listen(LoopeventNotification.EVENT_CHANGED, view.initContent);
        sys.listen(LoopeventNotification.QUEST_UPDATE, questUpdateHandler);
        sys.listen(LoopeventNotification.RC_CREATE, view.RC_Create);
        // RC_UPDATE redraws whatever game is on show, while a newly rolled or confirmed attribute
        // goes to the rune bench alone.
        sys.listen(LoopeventNotification.RC_UPDATE, view.updateDetail);
        sys.listen(LoopeventNotification.RC_NEW_SUBATTR, RC_NewSubattrHandler);
        sys.listen(LoopeventNotification.RC_CONFIRM_SUBATTR, view.RC_Update);
        sys.listen(LoopeventNotification.RP_SELECTED, view.RP_Select);
        sys.listen(LoopeventNotification.RP_UPDATE, view.updateDetail);
        sys.listen(LoopeventNotification.RP_POWERUPED, view.RP_Powerup);
        sys.listen(LoopeventNotification.RP_POWERUP_FAILED, view.RP_PowerupFailed);
        sys.listen(LoopeventNotification.MC_UPDATE, view.updateDetail);
        sys.listen(LoopeventNotification.MC_SUMMONED, view.updateDetail);
        sys.listen(LoopeventNotification.PW_DRAW_RESULT, PW_DrawResultHandler);
        sys.listen(LoopeventNotification.FM_DRAW_RESULT, FM_DrawResultHandler);
        sys.listen(LoopeventNotification.CM_UPDATE, view.CM_Update);
        sys.listen(LoopeventNotification.CM_OPEN_RESULT, CM_OpenResultHandler);
        sys.listen(LoopeventNotification.REMOVE_BLOCK, removeBlockHandler);
        sys.listen(LoopeventEvent.GET_QUEST_REWARD, onGetQuestReward);
        sys.listen(LoopeventEvent.RC_CREATE, onRCCreate);
        sys.listen(LoopeventEvent.RC_RANDOM_SUBATTR, onRCRandomSubAttr);
        sys.listen(LoopeventEvent.RC_CHOOSE_SUBATTR, onRCChooseSubAttr);
        sys.listen(LoopeventEvent.RC_GET, onRCGet);
        sys.listen(LoopeventEvent.RP_SET_SEEDRUNE, onRPSelectSeed);
        sys.listen(LoopeventEvent.RP_POWERUP, onRPPowerup);
        sys.listen(LoopeventEvent.RP_RESET, onRPReset);
        sys.listen(LoopeventEvent.RP_GET, onRPGet);
        sys.listen(LoopeventEvent.MC_SUMMON, onMCSummon);
        sys.listen(LoopeventEvent.MC_REPEAT_SUMMON, onMCSummonRepeat);
        sys.listen(LoopeventEvent.MC_GET, onMCGet);
        sys.listen(LoopeventEvent.PW_DRAW, onPWDraw);
        sys.listen(LoopeventEvent.FM_DRAW, onFMDraw);
        sys.listen(LoopeventEvent.CM_OPEN, onCMOpen);
        sys.listen(ShopNotification.REFRESH, view.refreshShop);
    }

    /// <summary>
    /// A general update does not say what changed, so currencies, game, quests and hints are all
    /// drawn anew. The point labels come along through refreshQuest.
    /// </summary>
    void updateHandler()
    {
        view.refreshCurrency();
        view.updateDetail();
        view.refreshQuest();
        view.refreshHint();
    }

    /// <summary>
    /// A change in one quest can switch the hint on its tab, so the hints follow the row.
    /// </summary>
    void questUpdateHandler(int id)
    {
        view.updateQuest(id);
        view.refreshHint();
    }

    /// <summary>
    /// The rolled attributes are not passed on; the bench is just told to update itself.
    /// </summary>
    void RC_NewSubattrHandler(RuneAttr[] rolled) => view.RC_Update();
    void PW_DrawResultHandler(int slot) => view.PW_ShowResult(slot);
    void FM_DrawResultHandler(FRUIT_MACHINE_SYMBOL symbol1, FRUIT_MACHINE_SYMBOL symbol2, FRUIT_MACHINE_SYMBOL symbol3) => view.FM_ShowResult(symbol1, symbol2, symbol3);
    void CM_OpenResultHandler(int slot) => view.CM_OpenSlot(slot);
    void removeBlockHandler() => view.block(false);
    void onGetQuestReward(int id) => service.getQuestReward(id);
    /// <summary>
    /// The service takes plain numbers, so the two enums go out as their int values.
    /// </summary>
    void onRCCreate(RunecustomSet design) => service.RC_Create(design.type, (int)design.position, (int)design.mainAttr);
    void onRCChooseSubAttr(bool useNew) => service.RC_ConfirmSubAttr(useNew);
    void onRPSelectSeed(int id, RUNE_ATTR[] held) => service.RP_SelectSeed(id, held);
    void onRCRandomSubAttr() => service.RC_RandomSubAttr();
    void onRCGet() => service.RC_Get();
    void onRPPowerup() => service.RP_Powerup();
    void onRPReset() => service.RP_Reset();
    void onRPGet() => service.RP_Get();
    void onMCSummon() => service.MC_Summon();
    void onMCSummonRepeat(int id) => service.MC_SummonRepeat(id);
    void onMCGet(int id) => service.MC_Get(id);

    /// <summary>
    /// Blocked before the request leaves, so the block already stands if the answer comes at once.
    /// In the other order a quick REMOVE_BLOCK would be followed by a block that nothing of this
    /// draw lifts.
    /// </summary>
    void onPWDraw()
    {
        view.block(true);
        service.PW_Draw();
    }

    void onFMDraw()
    {
        view.block(true);
        service.FM_Draw();
    }

    /// <summary>
    /// The card is not turned here; CM_OPEN_RESULT brings the slot that the view opens.
    /// </summary>
    void onCMOpen(int slot)
    {
        view.block(true);
        service.CM_Open(slot);
    }
}
