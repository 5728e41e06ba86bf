/*
 * Lists the errands that need no battle. Where something is taken, bought or sent, the action
 * mostly waits for a number in Runtime to change; elsewhere it opens a window or touches one more
 * button. The same name twice in a path, as yesBtn in the shop, means two touches, each after its
 * own wait.
 */
namespace tour;

/// <summary>What the town offers without much ado: letters, gifts, errands, shops, and other people.</summary>
static partial class Places
{
    static readonly Place[] town =
    [
        new("letters", "mailBtn", static me => me.change(static () => Runtime.mail.letters.Count, "letterList/0/getBtn")),
        new("gifts", "welfareBtn", static me => me.change(static () => Runtime.welfare.items.Values.Count(static gift => gift.isGetted), "itemList/0 buyBtn")),
        new("gem shop", "paymentBtn", static me => me.press("tabs/list/1 mainList/0")),
        new("shop", "shopBtn", static me => me.change(static () => Runtime.user.diamond, "goodsList/0 yesBtn yesBtn")),
        new("errands of the week", "questBtn", static me => me.press("tabs/list/0")),
        new("first missions", "missionBtn", static me => me.change(static () => Runtime.quest.mission.getProgress(1), "questList/0/rewardBtn")),
        new("challenges", "challengeBtn", static me => me.change(static () => Runtime.quest.challenges.Values.Count(static one => one.freeReward.claimed), "btns rewardBtn")),
        new("album", "collectionBtn", static me => me.open(WINDOW_ID.MODEL, "waterList/0")),
        new("chat", "chatBtn", static me =>
        {
            // type is told no target, so the field has to be touched first.
            me.press("inputField");
            me.type("Good evening!");
            // The count is read before the touch on submitBtn, so a line from somebody else would
            // also end the wait.
            me.change(static () => Runtime.chat.chatList.Count, "submitBtn");
        }),
        new("friends", "socialBtn searchBtn", static me =>
        {
            me.type("Teasel");
            me.press("doneBtn friendBtn");
            // A proposal or a friendship will do, so it does not matter whether the other side has
            // already agreed.
            me.reach("an answer", static () => Runtime.social.friendProposals.Count + Runtime.social.friends.Count > 0);
        }),
        new("own profile", "settingBtn tabArea/list/2", static me => me.open(WINDOW_ID.TROPHY, "trophyEditBtn")),
        new("makers", "settingBtn", static me => me.open(WINDOW_ID.CREDITS, "btnCredits")),
        new("settings", "settingBtn", static me => me.open(WINDOW_ID.PATCHLOG, "versionBtn")),
    ];
}
