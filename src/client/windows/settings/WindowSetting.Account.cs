using runtime.common;
using setting.game;

/// <summary>Who is signed in, and where.</summary>
public sealed partial class WindowSetting
{
    [Part] Text accountLabel, serverLabel, versionLabel, bindedLabel;
    [Part] Image portrait;
    [Part] Box bindedObj, unbindObj;
    [Part] Button serverBtn, versionBtn, btnCopyAccount, btnBind, bindinfoBtn, btnHome;
    [Part] Button btnLogout, btnReset, btnKnowledge, btnTerms, btnCredits, btnHelp, btnCutout;

    static AccountSetting account => Setting.account;

    void wireAccount()
    {
        serverBtn.onClick = static () => new ServerMenu(changeServer).open();
        versionBtn.onClick = static () => View.open(WINDOW_ID.PATCHLOG);
        btnCredits.onClick = static () => View.open(WINDOW_ID.CREDITS);
        btnCutout.onClick = static () => View.open(WINDOW_ID.CUTOUT);
        btnKnowledge.onClick = static () => View.open(WINDOW_ID.HELP, new GameHelpData { title = DBC.text.game_knowledge, list = [.. DBC.knowledgeHelps.Values] });
        btnTerms.onClick = onTerms;
        btnHelp.onClick = static () => View.open(WINDOW_ID.AIHELP);
        btnCopyAccount.onClick = onCopy;
        btnLogout.onClick = static () => ask(DBC.text.logout_confirm, static () => sys.dispatch(GameEvent.LOGOUT));
        btnReset.onClick = onReset;
        btnBind.onClick = onBind;
        btnHome.onClick = onHome;
        bindinfoBtn.tooltip = new() { text = DBC.text.guest_account_tip, position = TOOLTIP_POSITION.RIGHT };
    }

    void updateAccount()
    {
        if (Runtime.monster?.rep is { } rep) portrait.sprite = Atlas.chara?.get(rep.display) ?? portrait.sprite;
        accountLabel.text = account.displayAccount ?? "";
        serverLabel.text = Config.server?.name ?? "";
        versionLabel.text = Device.version;
        (btnHelp.node.active, btnHelp.hint) = (Config.server?.isAihelp == true, Runtime.chat?.unreadTicketCount ?? 0);
        bool guest = account.method == LOGIN_METHOD.GUEST;
        unbindObj.active = bindinfoBtn.node.active = guest;
        bindedObj.active = btnHome.node.active = !guest;
        bindedLabel.text = string.IsNullOrEmpty(account.account) ? "" : strutil.param(DBC.text.platform_binded_n, account.nickname);
    }

    internal static void ask(string question, Callback onYes, Callback? onNo = null) =>
        View.open(WINDOW_ID.CONFIRM, new ConfirmData { content = question, onYes = Handler.make(onYes), onNo = onNo == null ? null : Handler.make(onNo) });

    /// <summary>The game begins anew and finds the server by its number.</summary>
    static void changeServer(ServerConfig server)
    {
        Setting.network.serverId = server.id;
        Setting.network.save();
        sys.dispatch(GameEvent.RESTART);
    }

    static void onTerms()
    {
        if (WebAddress.read(Config.server.terms_url) is not { } page || !Device.open(page)) View.alert(DBC.text.access_failed);
    }

    static void onCopy()
    {
        Device.clipboard = account.account ?? "";
        View.prompt(DBC.text.text_copied);
    }

    static void onReset()
    {
        if (Runtime.guild is { inGuild: true })
        {
            View.open(WINDOW_ID.ALERT, DBC.text.init_account_guild_limit);
            return;
        }
        View.open(WINDOW_ID.VERIFY, new VerifyData
        {
            title = DBC.text.account_reset,
            content = DBC.text.account_reset_dialog,
            onYes = Handler.make(static () => sys.dispatch(UserEvent.ACCOUNT_RESET)),
        });
    }
}
