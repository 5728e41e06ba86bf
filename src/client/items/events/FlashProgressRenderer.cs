/*
 * Shows one reward step on a flash event's point track and lets the player claim it. refresh
 * compares step.point with the accumulated points and looks it up in collectedProgress to choose
 * between missing points, claim button and completed mark. Two reward types lead a claim through
 * monster selection and a confirmation first; both ways end in claim, which dispatches
 * GET_PROGRESS_REWARD.
 */
using commdef;
using dbc;
using runtime.common;

/// <summary>A step on the way of a short event. Some let the player choose who comes.</summary>
public sealed class FlashProgressRenderer : ListItem
{
    [Part] Image goodBg, goodBg2, coinImage, prevArrow;
    [Part] Text pointLabel, progressLabel;
    [Part] ItemCell itemCell;
    [Part] Button claimBtn;
    [Part] Node progressObj, completeObj, normalObj;
    [Part] HorizontalGroup pointGroup;

    FlasheventProgressReward? step => data as FlasheventProgressReward;

    FlashProgressReward? reward => step?.rewardFor(Runtime.chat.emojiPacks);

    protected override void onAwake()
    {
        claimBtn.onClick = onClaimClick;
        itemCell.button!.onClick = onShowItem;
    }

    public override void refresh()
    {
        if (step == null) return;
        var flash = Runtime.flashevent.getEvent(step.eventId);
        prevArrow.node.active = step.sortIndex > 0;
        goodBg.node.active = goodBg2.node.active = step.isGood;
        coinImage.sprite = Atlas.symbol?.get(DBC.flashevents[step.eventId].pointIcon);
        pointLabel.text = strutil.grouped(step.point);
        // A step at 500 with 420 points collected lacks 80; zero or less means it is reached. A
        // missing event counts as no points.
        int missing = step.point - (flash?.accumulatePoint ?? 0);
        progressObj.active = missing > 0;
        progressLabel.text = strutil.param(DBC.text.n_required, missing);
        bool isCollected = flash?.collectedProgress.Contains(step.point) == true;
        (completeObj.active, normalObj.active) = (isCollected, !isCollected);
        // A step not yet collected shows what rewardFor yields for the player's emoji packs, a
        // collected one its plain reward.
        itemCell.data = isCollected ? step.reward : reward;
        itemCell.refresh();
        claimBtn.node.active = flash != null && missing <= 0 && !isCollected;
        pointGroup.layout();
    }

    void onShowItem() => View.open(WINDOW_ID.ITEMHELP, itemCell.data);

    void onClaimClick()
    {
        switch (reward?.type)
        {
            // Null stands for a missing step as well as a missing reward, so the other cases may
            // rely on step being set.
            case null: break;
            case FLASHEVENT_PROGRESS_REWARD_TYPE.FPRT_SPECIFIED_S3_NAT4: choose(4, SCHOOL.SCH_WATER, SCHOOL.SCH_FIRE, SCHOOL.SCH_WOOD); break;
            case FLASHEVENT_PROGRESS_REWARD_TYPE.FPRT_SPECIFIED_LD_NAT3: choose(3, SCHOOL.SCH_LIGHT, SCHOOL.SCH_DARK); break;
            // These rewards leave nothing to choose, so the monster id is sent as 0.
            default: claim(step!, 0); break;
        }
    }

    void choose(int star, params List<SCHOOL> schools)
    {
        // step reads data anew at each use, and the list may have given this item another row by
        // the time the window answers. The local keeps the step that was clicked.
        var chosen = step!;
        View.open(WINDOW_ID.MONSELECT, new MonsterSelectData { canSummonOnly = true, stars = [star], schools = schools, onSelect = id => onMonsterSelected(chosen, id) });
    }

    static void onMonsterSelected(FlasheventProgressReward step, int id)
    {
        // An id without a monster row ends the claim here, before anything is sent.
        if (!DBC.monsters.TryGetValue(id, out var monster)) return;
        View.open(WINDOW_ID.CONFIRM, new ConfirmData
        {
            content = strutil.param(DBC.text.monster_redeem_confirm_get, strutil.warp(monster.fullname, Config.color.getSchoolTextColor(monster.school))),
            onYes = Handler.make(claim, step, id)
        });
    }

    static void claim(FlasheventProgressReward step, int monster) => sys.dispatch(FlasheventEvent.GET_PROGRESS_REWARD, step.eventId, step.point, monster);
}
