using System.Diagnostics;
using op;
using protocol;
using tests.boot;
using tests.server;

namespace tests.services;

/// <summary>What a new player does before the first battle, with the whole client and a server that keeps its players.</summary>
public sealed class FirstSessionTest : Session
{
    [Fact]
    public void a_new_player_hears_why_a_name_is_refused_and_takes_another()
    {
        using Peer other = new(server.address, "other"), guest = new(server.address);
        client.startWhole();
        other.enter("Fennel");
        WholeClient.connect(guest);
        client.runUntil(static () => View.isAnimateOpen(WINDOW_ID.NAME));
        client.type("Fennel");
        client.tap("doneBtn");
        client.tap("yesBtn");
        Assert.Equal(DBC.getErrorMsg("NAME_ALREADY_USED"), read(WINDOW_ID.ALERT));
        client.tap("okBtn");
        client.runUntil(static () => !View.isOpen(WINDOW_ID.ALERT));
        client.tap("inputField");
        client.type("ia");
        client.tap("doneBtn");
        client.tap("yesBtn");
        client.goToTown();
        // The next sign-in greets him by it.
        Assert.Equal(("Fennelia", "Fennelia"), (Runtime.user.name, Setting.account.nickname));
        Runtime.user.name = "Fenna";
        sys.dispatch(UserNotification.UPDATE);
        Assert.Equal("Fenna", Setting.account.nickname);
    }

    [Fact]
    public void what_was_strengthened_and_sold_is_so_after_a_restart()
    {
        client.startWhole();
        client.signIn(server.address);
        var rune = Runtime.rune.bag.dict.Values.First();
        foreach (var each in Runtime.rune.bag.dict.Values.ToList())
        {
            rune = each;
            View.open(WINDOW_ID.REINFORCE, rune);
            while (!isPoor() && rune.level < rune.maxLevel)
            {
                client.tap("autoBtn");
                client.runUntil(() => View.getOpenedWindow(WINDOW_ID.REINFORCE) is { isBlocking: false } && !View.isWaitingOpcode);
            }
            View.close(WINDOW_ID.REINFORCE);
            if (isPoor()) break;
        }
        Assert.True(isPoor());
        int gold = Runtime.user.gold;
        sys.dispatch(RuneEvent.SELL, rune);
        client.runUntil(() => Runtime.rune.all.get(rune.id) == null);
        Assert.Equal(gold + rune.price, Runtime.user.gold);
        var before = told();

        restart();
        client.startWhole();
        client.signIn(server.address);
        Assert.Equal(before, told());

        bool isPoor() => Runtime.user.gold < DBC.runePowerups[Math.Min(rune.level, rune.maxLevel - 1)].costGold;
        static string told() => string.Join('\n',
            Runtime.rune.all.dict.Values.OrderBy(static rune => rune.id).Select(static rune => $"{rune.id} +{rune.level} {rune.price}")
            .Prepend($"{Runtime.user.gold} gold"));
    }

    [Fact]
    public void who_loses_the_server_is_told_and_can_sign_in_again()
    {
        client.startWhole();
        client.signIn(server.address);
        // It has no time for a word.
        Network.closeAll();
        server.Dispose();
        Assert.Equal(DBC.text.connect_failed_times_alert, read(WINDOW_ID.SELECTION));
        Assert.False(View.isWaitingOpcode);
        client.tap("optionBtns");
        client.runUntil(static () => !View.isOpen(WINDOW_ID.SELECTION));
        Assert.Equal(DBC.text.connect_failed_times_alert, read(WINDOW_ID.SELECTION));

        // This one has never heard of the session.
        server = start();
        client.tap("optionBtns");
        Assert.Equal(DBC.text.relogin_alert, read(WINDOW_ID.ALERT));
        client.tap("okBtn");
        client.runUntil(static () => View.isAnimateOpen(WINDOW_ID.LOGIN));
        client.signIn(server.address);

        // And this one says that it ends.
        server.Dispose();
        Assert.Equal(DBC.getErrorMsg("MAINTAIN"), read(WINDOW_ID.ALERT));
    }

    [Fact]
    public void who_signs_in_without_a_server_is_told_and_can_try_again()
    {
        using Peer guest = new(server.address);
        client.startWhole();
        server.Dispose();
        WholeClient.connect(guest);
        Assert.Equal(DBC.text.connect_failed_times_alert, read(WINDOW_ID.ALERT));
        server = start();
        client.tap("okBtn");
        client.tap("autoBtn");
        client.runUntil(static () => View.isAnimateOpen(WINDOW_ID.NAME));
    }

    /// <summary>Whatever is asked, and however the server likes it. Only who begins anew leaves the game.</summary>
    [Fact]
    public void no_request_leaves_the_screen_blocked()
    {
        client.startWhole();
        client.signIn(server.address);
        var stuck = new List<OPCODE>();
        foreach (var request in Enum.GetValues<OPCODE>()
            .Where(static o => o.ToString() is var name && name.Contains("_C_") && !name.StartsWith("LOGIN_") && !name.StartsWith("ENTRANCE_")
                && o != OPCODE.USER_C_ACCOUNT_INITIALIZE))
        {
            Network.send(request, Message.defaultInstance(Opcodes.messageClass(request)!));
            for (var clock = Stopwatch.StartNew(); View.isWaitingOpcode && clock.Elapsed.TotalSeconds < Patience.seconds;) client.run();
            if (!View.isWaitingOpcode) continue;
            stuck.Add(request);
            sys.dispatch(GameEvent.CANCEL_MASK);
        }
        Assert.Empty(stuck);
    }

    [Fact]
    public void who_begins_anew_is_asked_for_a_name_again()
    {
        client.startWhole();
        client.signIn(server.address);
        Network.send(OPCODE.USER_C_ACCOUNT_INITIALIZE, pb_user.C_ACCOUNT_INITIALIZE.DefaultInstance);
        client.runUntil(static () => View.isAnimateOpen(WINDOW_ID.LOGIN));
        Assert.False(View.isWaitingOpcode);
        client.tap("autoBtn");
        client.runUntil(static () => View.isAnimateOpen(WINDOW_ID.NAME));
    }
}
