using System.Globalization;
using pb_maintain;
using protocol;
using server.game;
using server.modules.monsters;
using server.store;
using Notice = pb_notice.Notice;
using Notices = pb_notice.S_INIT;

namespace server.modules;

/// <summary>
/// What whoever runs the server tells everybody: a notice, and when it rests. He types it into the server's terminal. Only there
/// somebody becomes a master of the game, who can do the same from the game's command window, and no request makes him one.
/// </summary>
sealed class HouseModule(Store store, Players players) : IServerModule
{
    const int longestRest = 7 * 24 * 60, highestStar = 6;
    const string done = "Done.", forAll = "I know: notice TEXT, notice off, rest MINUTES [MINUTES], rest off",
        terminalHelp = $"{forAll}, master NAME, master off NAME.", masterHelp = $"{forAll}, monster NUMBER STARS LEVEL COUNT.";

    readonly House house = new(store);
    S_INIT plan = S_INIT.DefaultInstance;

    /// <summary>The time has come that was told to everybody.</summary>
    public bool rests => plan.HasMaintain && plan.Maintain.MaintainTime <= Now.seconds;

    public void register(Router router)
    {
        router.on<pb_gm.C_REQUEST>(command);
        // A key would have to travel on an open line, so there is none.
        router.on<pb_user.C_PROMOTE_GM>(static (_, _) => throw new Refused(pb_user.S_PROMOTE_GM.Types.ERROR_CODE.INVALID_SIGN));
        router.on<pb_user.C_CANCEL_GM>(static (player, _) =>
        {
            player.change(user => user.IsGm = false);
            return pb_user.S_CANCEL_GM.DefaultInstance;
        });
        // Masters read in the log whether what they send comes in its order.
        router.on<pb_develop.C_SEND_ORDER>(static (player, request) =>
        {
            if (player.user.IsGm) engine.Log.info($"Player {player.id} sent order {request.Number}.");
            return null;
        });
    }

    public IEnumerable<Message> initial(Player player) => [plan, house.get<Notices>()];

    public void follow(Player player)
    {
        player.follow(plan, static (_, now) => [now.HasMaintain ? S_UPDATE.CreateBuilder().SetMaintain(now.Maintain).Build() : S_UPDATE.DefaultInstance]);
        player.follow(house.get<Notices>(), static (before, now) =>
        [
            .. before.NoticeList.Where(old => now.NoticeList.All(notice => notice.Id != old.Id)).Select(static old => pb_notice.S_REMOVE.CreateBuilder().SetId(old.Id).Build()),
            .. now.NoticeList.Except(before.NoticeList).Select(static notice => pb_notice.S_UPDATE.CreateBuilder().SetNotice(notice).Build()),
        ]);
    }

    /// <summary>Answers a line that was typed into the terminal.</summary>
    public string command(string line)
    {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return words switch
        {
            ["master", "off", var name] => appoint(name, false),
            ["master", var name] => appoint(name, true),
            _ => tell(words),
        } ?? terminalHelp;
    }

    /// <summary>The client offers each line to itself too, so its own words get no second answer here.</summary>
    Message? command(Player player, pb_gm.C_REQUEST request)
    {
        if (!player.user.IsGm)
        {
            engine.Log.warning($"Player {player.id} is no master of the game, but sends its commands.");
            return answer(null);
        }
        string[] words = request.Text.TrimStart('.').Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (DBC.cmds.Values.Any(row => row.group == "Client" && $"{request.Text} ".StartsWith($"{row.text} ", StringComparison.Ordinal))) return null;
        return answer(words is ["monster", .. var numbers] ? give(player, numbers) : tell(words));

        static Message answer(string? result) => pb_gm.S_RESPONSE.CreateBuilder().SetSuccess(result == done).SetMessage(result ?? masterHelp).Build();
    }

    string? tell(string[] words) => words switch
    {
        ["notice", "off"] => write(null),
        ["notice", _, ..] => write(string.Join(' ', words[1..])),
        ["rest", "off"] => rest(0, 0),
        ["rest", var begin] when minutes(begin) is { } soon => rest(soon, 0),
        ["rest", var begin, var length] when (minutes(begin), minutes(length)) is ({ } soon, { } time) => rest(soon, time),
        _ => null,
    };

    static int? minutes(string text) => number(text) is >= 1 and <= longestRest and var count ? count : null;
    static int? number(string text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int value) ? value : null;

    /// <summary>There is one notice at a time.</summary>
    string write(string? text)
    {
        text = text?[..Math.Min(text.Length, DBC.chatConstants.contentLength)];
        house.set(text == null ? Notices.DefaultInstance : Notices.CreateBuilder().AddNotice(Notice.CreateBuilder().SetId(1).SetContent(text)).Build());
        return done;
    }

    /// <param name="soon">In how many minutes; 0 if the server goes on.</param>
    /// <param name="length">0 if it only starts anew.</param>
    string rest(int soon, int length)
    {
        long begin = Now.seconds + soon * 60;
        plan = soon == 0 ? S_INIT.DefaultInstance
            : S_INIT.CreateBuilder().SetMaintain(Maintain.CreateBuilder().SetMaintainTime(begin).SetRecoverTime(length == 0 ? 0 : begin + length * 60)).Build();
        return done;
    }

    string appoint(string name, bool isMaster)
    {
        if (players.findByName(name) is not { } id || players.open(id) is not { } player) return $"Nobody here is called {name}.";
        player.change(user => user.IsGm = isMaster);
        player.tell(isMaster ? pb_user.S_PROMOTE_GM.DefaultInstance : pb_user.S_CANCEL_GM.DefaultInstance);
        return done;
    }

    /// <param name="numbers">Which, with how many stars, of which level, and how many of them.</param>
    static string? give(Player player, string[] numbers)
    {
        if (numbers.Select(number).ToArray() is not [{ } template, >= 1 and <= highestStar and { } star, { } level, >= 1 and { } count]) return null;
        if (!DBC.monsters.ContainsKey(template)) return "There is no such monster.";
        if (level < 1 || level > DBC.monsterStars[star].maxLevel) return $"With {star} stars it has a level from 1 to {DBC.monsterStars[star].maxLevel}.";
        if (!player.hasRoomForMonsters(count)) return "There is no room for so many.";
        for (int i = 0; i < count; i++) player.obtain(MonsterRecords.body(template), star, level);
        return done;
    }
}
