/*
 * Runs what is typed into the console. Server commands go to the chat service unchanged. Client
 * commands are tried first as fixed words in run() and then as a prefix with an argument in
 * runWithArgument(), and the first of them that returns true counts as success. Several commands
 * only change a setting or Runtime and then rely on GameEvent.RESTART or onURLScheme() to act on
 * it.
 */
using System.Globalization;

namespace module.handler;

/// <summary>What can be typed into the console. A command whose number makes no sense does nothing.</summary>
public sealed partial class GameHandler
{
    static readonly Color green = new(0, 1, 0, 1), red = new(1, 0, 0, 1);

    void onServerCommand(string text) => service.gmRequest(text);

    void onClientCommand(string text)
    {
        // The second method is asked only if the first does not know the text. GM_RESULT is
        // dispatched only on success; a refused command shows up just in the log, in red.
        if (!run(text) && !runWithArgument(text))
        {
            Log.print(text, red);
            return;
        }
        sys.dispatch(ChatNotification.GM_RESULT, true, "OK");
        Log.print(text, green);
    }

    /// <summary>
    /// Matches the whole text exactly. True means that the command is known, not that it had an
    /// effect: ".cmd" from a player who is no GM opens nothing and still counts as done.
    /// </summary>
    bool run(string text)
    {
        switch (text)
        {
            case ".cmd":
                if (Runtime.user is { isGm: true }) View.open(WINDOW_ID.CMD);
                break;
            case ".crash": break;
            case ".clear":
                Setting.device.clear();
                Setting.account.clear();
                Setting.network.clear();
                break;
            case ".resetvid":
                Setting.movie.watched.Clear();
                Setting.movie.save();
                break;
            case ".cancel login": sys.dispatch(GameEvent.LOGOUT); break;
            case ".clear server info": restartAtEntrance(); break;
            case ".bytes": Network.printBytes(); break;
            case ".gm cancel": userService.cancelGM(); break;
            case ".guide disable": GuideManager.disable = true; break;
            // Switching the guides on again needs a refresh besides the flag, while switching them
            // off needs only the flag.
            case ".guide enable":
                GuideManager.disable = false;
                GuideManager.refresh();
                break;
            default: return false;
        }
        return true;
    }

    /// <summary>
    /// The prefixes end in a space, so ".login" alone is not recognised. A number that cannot be
    /// read gives null, the remaining branches fail as well, and the caller reports the command as
    /// unknown.
    /// </summary>
    bool runWithArgument(string text)
    {
        if (argument(text, ".login ") is { } account)
        {
            // The account is saved as a guest login before the restart, and the restart also
            // forgets the server.
            Setting.account.setAccount(account);
            Setting.account.method = LOGIN_METHOD.GUEST;
            Setting.account.save();
            restartAtEntrance();
        }
        else if (number(text, ".scheme ") is { } scheme)
        {
            // Only the method is replaced, so the param is whatever URLSchemeHandler already
            // holds. A number without a case in onURLScheme() has no effect there.
            URLSchemeHandler.method = (URL_SCHEME_METHOD)scheme;
            onURLScheme();
        }
        else if (number(text, ".dev send order ") is { } count)
        {
            for (int i = 1; i <= count; i++) userService.devSendOrder(i);
        }
        else if (number(text, ".window ") is { } window) View.open((WINDOW_ID)window);
        else if (number(text, ".dialog ") is { } dialog) View.open(WINDOW_ID.DIALOG, new runtime.common.DialogSession { dialogId = dialog });
        else if (number(text, ".train ") is { } train && DBC.trains.TryGetValue(train, out var training)) View.open(WINDOW_ID.PRETRAIN, training);
        else if (number(text, ".server ") is { } server)
        {
            Setting.network.serverId = server;
            sys.dispatch(GameEvent.RESTART);
        }
        else if (argument(text, ".gm ") is { } key) userService.setGM(key);
        else if (argument(text, ".playspeed ") is { } speed && float.TryParse(speed, CultureInfo.InvariantCulture, out float factor)
            && DBC.constants.battleSpeeds.Length > 2)
        {
            // The factor is stored as a whole percentage in the third slot, so ".playspeed 1.5"
            // writes 150. A running battle is told the speed at its own speedIndex, and thus
            // notices the change only if that index is 2.
            DBC.constants.battleSpeeds[2] = (int)(factor * 100);
            if (Runtime.battle != null) sys.dispatch(BattleEvent.SPEED_CHANGE, DBC.constants.battleSpeeds.ElementAtOrDefault(Runtime.battle.speedIndex));
        }
        else return false;
        return true;
    }

    static string? argument(string text, string command) => text.StartsWith(command, StringComparison.Ordinal) ? text[command.Length..] : null;

    /// <summary>
    /// TryParse takes null and returns false, so a wrong prefix and an unreadable number both end
    /// as null. A leading sign is allowed, spaces are not: "-3" is read, " 3" is refused.
    /// </summary>
    static int? number(string text, string command) =>
        int.TryParse(argument(text, command), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : null;

    /// <summary>
    /// The server info has to go before the restart is dispatched. The login may already be null,
    /// as onLogout() leaves it.
    /// </summary>
    static void restartAtEntrance()
    {
        if (Runtime.login != null) Runtime.login.serverInfo = null;
        sys.dispatch(GameEvent.RESTART);
    }
}
