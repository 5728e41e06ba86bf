/*
 * Shows a user's name with buttons for the profile, friendship, lessons and blocking. onOpen
 * copies name, id and server flag from a chat message or a found user, and updateInfo derives the
 * buttons from these fields and the current social data. Requests close the window before they are
 * dispatched, while blocking asks first and then redraws the window in place.
 */
using runtime.chat;
using runtime.common;
using runtime.user;

/// <summary>Somebody whom the player has met, and what the two can do.</summary>
public sealed class WindowUserinfo : WindowBase
{
    [Part] Text nameLabel;
    [Part] Button friendBtn, menteeBtn, profileBtn, blockBtn;

    string username = "";
    long userId;
    bool isCrossServer;

    protected override void onAwake()
    {
        base.onAwake();
        blockBtn.onClick = onBlockClicked;
        profileBtn.onClick = () => leaveWith(UserEvent.QUERY_BRIEF);
        friendBtn.onClick = () => leaveWith(SocialEvent.FRIEND_SEND);
        menteeBtn.onClick = () => leaveWith(SocialEvent.MENTEE_SEND);
    }

    protected override void onOpen()
    {
        if (initParam is Speaking said)
        {
            username = said.userName;
            userId = said.userId;
            isCrossServer = said.isCrossServer;
        }
        else if (initParam is UserInfo found)
        {
            username = found.name;
            userId = found.id;
            // A found user is treated as one of the same server.
            isCrossServer = false;
        }
        updateInfo();
    }

    public void updateInfo()
    {
        var social = Runtime.social;
        bool isSelf = userId == Runtime.user.id, canMeet = !isCrossServer && !isSelf;
        nameLabel.text = username;
        blockBtn.node.active = !isSelf;
        blockBtn.selected = BlockList.holds(userId);
        profileBtn.node.active = !isCrossServer;
        // Comparing with true lets missing social data count as not a friend, so the button is
        // shown; in the same way it counts as nothing pending below.
        friendBtn.node.active = canMeet && social?.isFriend(userId) != true;
        menteeBtn.node.active = canMeet && Runtime.user.isNewbie() && social?.mentor == null;
        friendBtn.disabled = social?.isFriendPending(userId) == true;
        menteeBtn.disabled = social?.isMentorPending(userId) == true;
    }

    void leaveWith(string request)
    {
        close();
        // This class does not reset userId on closing, so it can still be sent.
        sys.dispatch(request, userId);
    }

    void onBlockClicked()
    {
        // Read once, so that the question and the action behind it always agree.
        bool isBlocked = BlockList.holds(userId);
        View.open(WINDOW_ID.CONFIRM, new ConfirmData
        {
            content = strutil.param(isBlocked ? DBC.text.blacklist_remove_confirm : DBC.text.blacklist_add_confirm, username),
            onYes = Handler.make(isBlocked ? doUnblockUser : doBlockUser),
        });
    }

    void doBlockUser()
    {
        BlockList.block(userId, username);
        // The window's listener reacts only to proposals, so the block button must be redrawn
        // here.
        updateInfo();
    }

    void doUnblockUser()
    {
        BlockList.unblock(userId);
        updateInfo();
    }
}
