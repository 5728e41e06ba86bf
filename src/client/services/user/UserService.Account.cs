using op;
using pb_develop;
using pb_user;

namespace module.service;

/// <summary>The account itself: its name, what it is bound to, and what only the makers of the game may do.</summary>
public sealed partial class UserService
{
    void listenToAccount()
    {
        recv<S_ACCOUNT_INITIALIZE>(initializeHandler);
        recv<S_PROMOTE_GM>(promoteHandler);
        recv<S_CANCEL_GM>(cancelGmHandler);
        recv<S_RENAME>(renameHandler);
        recv<S_BIND_ACCOUNT>(bindHandler);
    }

    public void saveSetting(string key, string value) => send(OPCODE.USER_C_SAVE_SETTING, C_SAVE_SETTING.CreateBuilder().SetKey(key).SetValue(value).Build());
    public void rename(string name) => send(OPCODE.USER_C_RENAME, C_RENAME.CreateBuilder().SetName(name).Build());
    public void bindAccount(string account) => send(OPCODE.USER_C_BIND_ACCOUNT, C_BIND_ACCOUNT.CreateBuilder().SetNewAccount(account).Build());
    public void cancelGM() => send(OPCODE.USER_C_CANCEL_GM, C_CANCEL_GM.CreateBuilder().Build());
    public void devSendOrder(int number) => send(OPCODE.DEVELOP_C_SEND_ORDER, C_SEND_ORDER.CreateBuilder().SetNumber(number).Build());

    /// <summary>Begins anew: everything that the player has is lost.</summary>
    public void initialize() => send(OPCODE.USER_C_ACCOUNT_INITIALIZE, C_ACCOUNT_INITIALIZE.CreateBuilder().Build());

    void initializeHandler(S_ACCOUNT_INITIALIZE message)
    {
        if (succeeded(message, message.ErrorCode)) sys.dispatch(GameEvent.RESTART);
    }

    /// <param name="key">Never kept: only a digest of it travels.</param>
    public void setGM(string key)
    {
        long utc = Runtime.time.utc;
        string sign = CryptUtil.encryptMD5(FormattableString.Invariant($"{Setting.account.account}.{utc}.{key}"));
        send(OPCODE.USER_C_PROMOTE_GM, C_PROMOTE_GM.CreateBuilder().SetUtc(utc).SetSign(sign).Build());
    }

    void promoteHandler(S_PROMOTE_GM message)
    {
        if (succeeded(message, message.Result)) beGM(true);
    }

    void cancelGmHandler(S_CANCEL_GM message) => beGM(false);

    static void beGM(bool isGm)
    {
        Runtime.user.isGm = isGm;
        sys.dispatch(UserNotification.UPDATE);
    }

    void renameHandler(S_RENAME message)
    {
        if (succeeded(message, message.Result)) View.open(WINDOW_ID.ALERT, DBC.text.rename_success);
    }

    void bindHandler(S_BIND_ACCOUNT message)
    {
        if (!succeededOrAlert(message, message.Result)) return;
        View.open(WINDOW_ID.ALERT, DBC.text.account_bind_success);
        sys.dispatch(UserNotification.ACCOUNT_BINDED);
    }
}
