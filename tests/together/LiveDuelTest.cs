using runtime.rta;
using server.game;

namespace tests.together;

/// <summary>Whole clients that meet in a live duel.</summary>
public sealed class LiveDuelTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>Does what a player could do now, and tells how far it has come.</summary>
    static string act()
    {
        View.loadingScreen.removeBlock();
        if (Runtime.battle.getStage(Runtime.battle.myStageId) is { } stage)
        {
            standing = describe(stage);
            if (fighting.Length == 0 && stage.camps.ally is { reserveUnit: { } reserve } own) fighting = [.. own.units.Append(reserve).Select(static unit => unit.templateId)];
        }
        if (Runtime.battle.rtaResult != null && View.isOpen(WINDOW_ID.RESULT)) return "over";
        Runtime.battle.isAuto = true;
        if (Runtime.rta.match is { } match && View.isOpen(WINDOW_ID.PRERTA)) choose(match);
        return $"{Runtime.rta.match?.phase}/{Runtime.rta.match?.operatingUserId}/{LevelManager.curScene}/{Runtime.battle.getStage(Runtime.battle.myStageId)?.turn}";
    }

    /// <summary>Touches what the window offers: a monster or a place that is still missing, and the button once it can be pressed.</summary>
    static void choose(RTAMatch match)
    {
        if (match.phase == BP_PHASE.END && !View.isOpen(WINDOW_ID.CONFIRM)) View.getOpenedWindow(WINDOW_ID.PRERTA)!.Close();
        if (View.isWaitingOpcode || match.phase == BP_PHASE.PICK && match.operatingUserId != match.viewerId) return;
        var (own, rival) = (match.getFormation(match.viewerId), match.getRivalFormation(match.viewerId));
        var buttons = DeadEnds.reachable().ToList();
        var next = buttons.Find(static box => box.name == "promptBtn") ?? match.phase switch
        {
            BP_PHASE.PICK => buttons.Find(box => box.get<ListItem>()?.data is runtime.monster.Monster monster
                && !own.monsters.Values.Concat(rival.monsters.Values).Any(taken => taken?.template == monster.template)),
            // One sends the first home, the other one the last.
            BP_PHASE.BAN => buttons.FindAll(static box => slot(box) is { id: 0 }) is [_, ..] others ? others[match.isFirstPick(match.viewerId) ? 0 : ^1] : null,
            BP_PHASE.SET_RESERVE or BP_PHASE.SET_LEADER => buttons.FindLast(box => slot(box) is { id: > 0 } monster && monster.slot != own.banSlot && monster.slot != own.reserveSlot),
            _ => null
        };
        if (next == null) return;
        if (next.get<ListItem>()?.data is runtime.monster.Monster { template.id: var kind }) called.Add(kind);
        if (match.phase == BP_PHASE.BAN && slot(next) is { } unwanted) sentHome = unwanted.template.id;
        Neighbour.touch(next.toScreen(next.rect.center));

        static BanpickMonster? slot(Box box) => box.get<PrepareSlotRTA>()?.bpMonster;
    }

    /// <summary>The kinds that this player has touched: his own, and the one of the rival that shall not fight.</summary>
    static readonly HashSet<int> called = [];
    static int sentHome;

    [Fact]
    public void two_players_duel_before_a_guest_and_one_wins_what_the_other_loses()
    {
        _ = tables;
        using var town = new Neighbours();
        // However slow the machine is, the server chooses for nobody.
        DBC.rtaBattleConstants.bpWaitMs *= 100;
        Neighbour fennel = town.joinArmed("Fennel"), marrow = town.joinArmed("Marrow");
        foreach (var neighbour in (Neighbour[])[fennel, marrow])
        {
            town.give(neighbour, static player =>
            {
                // Nobody falls below the score with which all begin.
                var state = player.get<pb_rta.S_INIT>();
                player.set(state.ToBuilder().SetHistoryCurrent(state.HistoryCurrent.ToBuilder().SetScore(1200)).Build());
            });
            neighbour.run(static () =>
            {
                View.open(WINDOW_ID.RTA);
                View.open(WINDOW_ID.RTAUI);
            });
            town.runUntil(() => neighbour.ask(static () => View.isAnimateOpen(WINDOW_ID.RTAUI)));
            neighbour.run(static () => sys.dispatch(RTAEvent.FIND));
        }
        fennel.run(static () => Network.send(op.OPCODE.RTAWATCH_C_ACTIVE_LIVE, pb_rtawatch.C_ACTIVE_LIVE.DefaultInstance));
        town.runUntil(() => marrow.ask(static () => Runtime.rta.match != null) && fennel.ask(static () => Runtime.rta.match != null),
            () => $"Fennel: {fennel.ask(describe)}\nMarrow: {marrow.ask(describe)}");
        var guest = town.join("Guest");
        guest.run(static (long id) => sys.dispatch(RTAEvent.SPECTATE, id), fennel.id);
        town.runUntil(() => guest.ask(static () => Runtime.rta.match is { isSpectate: true }), () => $"Guest: {guest.ask(describe)}");
        town.setClock(DateTime.Now.AddMilliseconds(Now.shift + 8000));
        var (isBroken, seesChoice) = (false, false);
        for (string before = "", now = ""; !now.Contains("over over over", StringComparison.Ordinal); before = now)
        {
            town.runUntil(() => (now = $"{fennel.ask(act)} {marrow.ask(act)} {guest.ask(act)}") != before,
                () => $"Fennel: {fennel.ask(describe)}\nMarrow: {marrow.ask(describe)}\nGuest: {guest.ask(describe)}");
            // It stays, hidden, from the first turn on.
            seesChoice |= guest.ask(static () => BattleHelper.floatingLayer?.below<UnitSkillBar>(hidden: true).Any() == true);
            if (isBroken || !now.Contains("BATTLE/5 ", StringComparison.Ordinal)) continue;
            // The line breaks in the middle of it, and the client comes back by itself.
            isBroken = true;
            marrow.run(static () => Network.closeAll());
        }
        Assert.True(isBroken && seesChoice);
        Assert.Equal(fennel.ask(static () => standing), marrow.ask(static () => standing));
        Assert.Equal(fennel.ask(static () => standing), guest.ask(static () => standing));
        foreach (var (player, rival) in ((Neighbour, Neighbour)[])[(fennel, marrow), (marrow, fennel)])
            Assert.Equal(player.ask(static () => called.Order().ToArray()).Except([rival.ask(static () => sentHome)]), player.ask(static () => fighting.Order().ToArray()));
        Assert.Equal(fennel.ask(static () => Runtime.battle.rtaResult!.player1.scoreDelta), -marrow.ask(static () => Runtime.battle.rtaResult!.player1.scoreDelta));
        foreach (var neighbour in (Neighbour[])[fennel, marrow])
        {
            neighbour.run(static () => Runtime.battle = new());
            // Whether he wants to leave the choice is no question any more.
            neighbour.run(static () => View.releaseStack());
            Assert.False(neighbour.ask(static () => View.isOpen(WINDOW_ID.CONFIRM)));
        }
        // His room shows what has come of it.
        town.runUntil(() => fennel.ask(static () => Runtime.rtawatch.replaysByUser.GetValueOrDefault(Runtime.user.id)?.list.Count) == 1);
        town.agree();
    }

    /// <summary>Who was left when this client saw them last.</summary>
    static string standing = "";
    /// <summary>Who was there at the beginning.</summary>
    static int[] fighting = [];

    static string describe(runtime.battle.Stage stage) => string.Join(' ', stage.camps.ally.units.Concat(stage.camps.enemy.units).Where(static unit => unit.hp.cur > 0)
        .OrderBy(static unit => unit.id).Select(static unit => $"{unit.id}:{unit.hp.cur}"));

    static string describe() => $"{(Runtime.rta.isFinding ? "finding" : "idle")} {LevelManager.curScene} {Runtime.rta.match?.phase} turn {Runtime.battle.getStage(Runtime.battle.myStageId)?.turn}, open: {string.Join(' ', DBC.windows.Keys.Where(View.isOpen))}";
}
