/*
 * One card serves friends, pupils and the mentor, and the type of the player decides what its
 * buttons do. refresh shows the buttons that fit the player's state, while decorate switches
 * between deleting and the other operations. Deleting and spectating go through confirm, which
 * dispatches only after the question is accepted.
 */
using runtime.social;

/// <summary>A friend, a pupil or the mentor, with all that the player can do with them.</summary>
public sealed class SocialPlayerRenderer : ListItem
{
    [Part] Text nameLabel, levelLabel, onlineLabel, offlineLabel;
    [Part] Image newbieIcon, aidIcon;
    [Part] DataList trophyList;
    [Part] Node operateGroup;
    [Part] Button aidBtn, delBtn, spectateBtn, infoBtn, energyBtn, chatBtn;

    SocialPlayer? player => data as SocialPlayer;

    protected override void onAwake()
    {
        delBtn.onClick = onDelete;
        spectateBtn.onClick = () => confirm(DBC.text.spectate_n_confirm_dialog, BattleEvent.SPECTATE);
        aidBtn.onClick = onAid;
        infoBtn.onClick = () => sys.dispatch(UserEvent.QUERY_BRIEF, player!.id);
        energyBtn.onClick = onEnergy;
        chatBtn.onClick = () => View.open(WINDOW_ID.CHAT, player!.id);
    }

    public override void refresh()
    {
        if (player is not { } shown) return;
        (nameLabel.text, levelLabel.text) = (strutil.foreign(shown.name), strutil.param(DBC.text.lv_n, shown.level));
        trophyList.fill([.. shown.trophies.Cast<object>()]);
        SocialTexts.showPresence(onlineLabel, offlineLabel, shown, withBattle: true);
        spectateBtn.node.active = shown is { isOnline: true, curBattle: not commdef.BATTLE_TYPE.BTL_NONE };
        // The mentor's card offers energy until it is collected, a pupil's card while that pupil
        // has some to give, and a friend's card never. Without social data the button is hidden.
        energyBtn.node.active = Runtime.social is { } social
            && (shown.type == SOCIAL_TYPE.MENTOR ? !social.menteeEnergyCollected : shown.type == SOCIAL_TYPE.MENTEE && social.hasMentorEnergy(shown.id));
        // Info and energy exclude each other, so one of them is visible at a time.
        infoBtn.node.active = !energyBtn.node.active;
        newbieIcon.node.active = shown.isNewbie();
        aidBtn.node.active = shown.repMonsterId > 0 || shown.id == Runtime.user.id;
        SocialTexts.showMonster(aidIcon, shown.repMonsterId);
    }

    public override void decorate(string decorater, int value)
    {
        // DELETE shows only the delete button and INFO only the group; any other status hides
        // both.
        if (decorater != "status") return;
        (delBtn.node.active, operateGroup.active) = (value == (int)RENDERER_STATUS.DELETE, value == (int)RENDERER_STATUS.INFO);
    }

    void confirm(string question, string request)
    {
        // The id is taken now, because player follows the data and the card may hold somebody else
        // by the time the question is answered.
        long id = player!.id;
        View.confirm(strutil.param(question, strutil.foreign(player.name)), Handler.make(() => sys.dispatch(request, id)));
    }

    void onDelete()
    {
        // The order matters: mentor and friend are matched first, so only the rest are tested with
        // isActive. An active pupil brings up an alert instead of a question, and the last case
        // takes the inactive ones. A null player matches nothing.
        switch (player)
        {
            case { type: SOCIAL_TYPE.MENTOR }: confirm(DBC.text.delete_mentor_dialog, SocialEvent.MENTOR_DELETE); break;
            case { type: SOCIAL_TYPE.FRIEND }: confirm(DBC.text.delete_friend_dialog, SocialEvent.FRIEND_DELETE); break;
            case { } pupil when pupil.isActive(): View.open(WINDOW_ID.ALERT, strutil.param(DBC.text.delete_mentee_limit_n_day, DBC.socialConstants.menteeInactiveDays)); break;
            case { }: confirm(DBC.text.delete_mentee_dialog, SocialEvent.MENTEE_DELETE); break;
        }
    }

    void onAid()
    {
        if (Runtime.aid?.getAid(player!.id) is { } monster) View.open(WINDOW_ID.MONSTER_DETAIL, monster);
    }

    void onEnergy()
    {
        // Only the event for a pupil carries an id; the one for the mentor is sent without.
        if (player!.type == SOCIAL_TYPE.MENTOR) sys.dispatch(SocialEvent.MENTEE_ENERGY);
        else sys.dispatch(SocialEvent.MENTOR_ENERGY, player.id);
    }
}
