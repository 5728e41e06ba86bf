/*
 * One row serves both requests and proposals, for friends and for pupils. refresh picks the
 * caption and the group of nodes from the type, and the buttons pick their event from the same
 * type.
 */
using runtime.social;

/// <summary>Somebody who asks, or who was asked.</summary>
public sealed class SocialBriefRenderer : ListItem
{
    [Part] Text nameLabel, levelLabel, agoLabel, offlineLabel, typeLabel;
    [Part] Button yesBtn, noBtn, cancelBtn, infoBtn;
    [Part] Node requestObj, proposalObj;

    /// <summary>
    /// Read from the data at each use, so the handlers, set once in onAwake, act on whoever the row
    /// holds when clicked.
    /// </summary>
    SocialBrief? brief => data as SocialBrief;

    protected override void onAwake()
    {
        yesBtn.onClick = () => answer(true);
        noBtn.onClick = () => answer(false);
        cancelBtn.onClick = () => sys.dispatch(brief!.type == SOCIAL_REQUEST.MENTEE_PROPOSAL ? SocialEvent.MENTEE_CANCEL : SocialEvent.FRIEND_CANCEL, brief.id);
        infoBtn.onClick = () => sys.dispatch(UserEvent.QUERY_BRIEF, brief!.id);
    }

    /// <summary>
    /// Only MENTEE_REQUEST goes to the mentee event; every other type is answered as a friend
    /// request. Cancelling splits the same way on MENTEE_PROPOSAL.
    /// </summary>
    void answer(bool accept) => sys.dispatch(brief!.type == SOCIAL_REQUEST.MENTEE_REQUEST ? SocialEvent.MENTEE_ANSWER : SocialEvent.FRIEND_ANSWER, brief.id, accept);

    public override void refresh()
    {
        if (brief is not { } shown) return;
        (nameLabel.text, levelLabel.text) = (strutil.foreign(shown.name), strutil.param(DBC.text.lv_n, shown.level));
        (offlineLabel.text, agoLabel.text) = (SocialTexts.away(shown.loginTime), timeutil.time_ago(Runtime.time.utc - shown.requestTime));
        typeLabel.text = shown.type switch
        {
            SOCIAL_REQUEST.MENTEE_PROPOSAL => DBC.text.add_mentee_proposal,
            SOCIAL_REQUEST.FRIEND_PROPOSAL => DBC.text.add_friend_proposal,
            SOCIAL_REQUEST.MENTEE_REQUEST => DBC.text.add_mentee_request,
            _ => DBC.text.add_friend_request,
        };
        requestObj.active = shown.type is SOCIAL_REQUEST.MENTEE_REQUEST or SOCIAL_REQUEST.FRIEND_REQUEST;
        // Whatever is not one of the two requests counts as a proposal, so exactly one group is
        // visible.
        proposalObj.active = !requestObj.active;
    }
}
