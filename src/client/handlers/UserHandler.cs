using module.service;
using runtime.reward;

namespace module.handler;

/// <summary>What players ask for themselves. What costs something, or can't be taken back, is asked once more.</summary>
public sealed partial class UserHandler : HandlerBase
{
    [Inject] readonly UserService userService = null!;
    [Inject] readonly LoginService loginService = null!;
    [Inject] readonly MonsterService monsterService = null!;
    [Inject] readonly RewardService rewardService = null!;
    [Inject] readonly ChatService chatService = null!;
    [Inject] readonly GbossService guildbossService = null!;

    /// <summary>Who waits for the techs of a player; one for each.</summary>
    readonly Dictionary<long, Handler> techHandlers = [];

    public override void start()
    {
        sys.listen(UserEvent.ACCOUNT_BIND, onBindAccount);
        sys.listen(UserEvent.ACCOUNT_RESET, onReset);
        sys.listen(LoginEvent.CREATE_USER, onCreateUser);
        sys.listen(UserEvent.RENAME, onRename);
        sys.listen(UserEvent.SETTING_SAVE, onSaveSetting);
        sys.listen(ViewEvent.ADDED, onViewAdded);
        sys.listen(UserEvent.SET_TROPHY, onSetTrophy);
        sys.listen(UserEvent.REPORT, onReport);
        sys.listen(UserEvent.QUERY_BRIEF, onQueryBrief);
        sys.listen(UserEvent.QUERY_DETAIL, onQueryDetail);
        sys.listen(UserEvent.QUERY_ID, onQueryId);
        sys.listen(UserEvent.QUERY_TECH, onQueryTech);
        sys.listen(UserNotification.TECH_RECEIVED, onTechReceived);
        sys.listen(WelfareEvent.REDEEM_COUPON, onRedeemCoupon);
        sys.listen(WelfareEvent.REDEEM_LINK_REWARD, onLinkRewardRedeem);
        listenToItems();
        listenToShortages();
    }

    void onBindAccount(string account) => userService.bindAccount(account);
    void onSaveSetting(string key, string value) => userService.saveSetting(key, value);

    void onViewAdded(object view)
    {
        if (view is WindowBase window && Seen.find(window.windowId, window.initParam) is { } what) userService.saveSetting(Seen.setting, what);
    }

    void onSetTrophy(int[] ids) => userService.setTrophy(ids);

    /// <summary>A server of one's own has nobody who could look into it.</summary>
    static void onReport(long userId, string content) => View.prompt(DBC.text.report_nobody);

    void onQueryBrief(long userId) => userService.queryBrief(userId);
    void onQueryDetail(long userId) => userService.queryDetail(userId);
    void onQueryId(string nickname) => userService.queryId(nickname);
    void onRedeemCoupon(string code) => rewardService.redeem(code);

    void onCreateUser(string name) => confirmName(name, loginService.create);
    void onRename(string name) => confirmName(name, userService.rename);

    static void confirmName(string name, Callback<string> take)
    {
        if ((UserHelper.checkNickname(name) ?? UserHelper.checkLetters(name)) is { } fault) View.open(WINDOW_ID.ALERT, fault);
        else confirm(strutil.param(DBC.text.username_confirm, name), Handler.make(take, name));
    }

    void onReset() => confirm(strutil.param(DBC.text.account_reset_alert, Runtime.user.level, Runtime.user.name, Runtime.monster.bag.Count),
        Handler.make(userService.initialize));

    void onQueryTech(long userId, Handler handler)
    {
        if (Runtime.tech?.getTech(userId) != null)
        {
            handler.invoke();
            return;
        }
        techHandlers[userId] = handler;
        userService.queryTech(userId);
    }

    void onTechReceived(long userId)
    {
        if (techHandlers.Remove(userId, out var handler)) handler.invoke();
    }

    /// <summary>The website that links accounts says whether this one is linked.</summary>
    void onLinkRewardRedeem() => HttpRequester.request(Config.server.sign.auth, new Dictionary<string, string> { ["account"] = Setting.account.account ?? "" },
        new Dictionary<string, string> { ["Content-Type"] = HttpRequester.CONTENT_FORM }, onLinkChecked, onLinkFailed);

    void onLinkChecked(string text)
    {
        if (Json.tryRead<runtime.user.AccountAuthResponse>(text) is not { } answer) onLinkFailed(text);
        else if (answer.success) rewardService.getLinkReward(answer.utc, answer.token);
        else onLinkFailed(answer.reason);
    }

    void onLinkFailed(string reason) => View.open(WINDOW_ID.ALERT, reason);
}
