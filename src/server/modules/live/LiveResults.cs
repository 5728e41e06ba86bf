using commdef;
using pb_rta;
using pb_rtastats;
using pb_rtawatch;
using server.game;
using server.modules.battles;
using S_INIT = pb_rta.S_INIT;

namespace server.modules.live;

/// <summary>What follows from a live duel: scores, points, statistics and a replay.</summary>
sealed class LiveResults(Players players, Ladder ladder, Recordings recordings)
{
    const int usual = 20, least = 5, most = 35, shareOfGap = 20;

    /// <summary>Somebody else may want to know.</summary>
    public event Action<LiveDuel, long, Replay?>? settled;

    public LiveOutcome settle(LiveDuel duel, long winner, RESULT_REASON reason)
    {
        bool isRanked = duel.type == RTA_BATTLE_TYPE.RBT_RANKED;
        var (one, two) = (duel.contenders[0], duel.contenders[1]);
        var scores = duel.contenders.ToDictionary(static side => side.id, side => ladder.scoreOf(side.id));
        int stake = isRanked && winner != 0 ? Math.Clamp(usual + (scores[duel.rival(winner).id] - scores[winner]) / shareOfGap, least, most) : 0;
        var points = new Dictionary<long, int>();
        var changes = new Dictionary<long, int>();
        foreach (var side in duel.contenders)
        {
            int floor = DBC.rtaTiers.Values.Min(static tier => tier.scoreLowerBound);
            changes[side.id] = side.id == winner ? stake : Math.Max(-stake, Math.Min(0, floor - scores[side.id]));
            if (isRanked && players.open(side.id) is { } player) points[side.id] = count(player, duel, side, winner, changes[side.id]);
        }
        var replay = duel.fight == null ? null : record(duel, winner, scores, changes);
        ladder.change();
        settled?.Invoke(duel, winner, replay);

        var (first, second) = (duel.result(one, scores[one.id] + changes[one.id], changes[one.id]), duel.result(two, scores[two.id] + changes[two.id], changes[two.id]));
        return new(id => duel.type switch
        {
            RTA_BATTLE_TYPE.RBT_RANKED =>
                S_LADDER_RESULT.CreateBuilder().SetReason(reason).SetPlayer1(first).SetPlayer2(second).SetWinnerUser(winner)
                    .SetRtaPoint(points.GetValueOrDefault(id)).Build(),
            RTA_BATTLE_TYPE.RBT_PRACTISE => pb_rtalobby.S_PRACTISE_RESULT.CreateBuilder().SetReason(reason).SetWinnerUser(winner).Build(),
            _ => S_FRIENDLY_RESULT.CreateBuilder().SetReason(reason).SetWinnerUser(winner).Build()
        }, S_SPECTATE_RESULT.CreateBuilder().SetReason(reason).SetPlayer1(first).SetPlayer2(second).SetWinnerUser(winner).Build());
    }

    /// <summary>The price is taken only now: whatever breaks a duel off costs nobody anything.</summary>
    /// <returns>The points that he gets.</returns>
    int count(Player player, LiveDuel duel, Contender side, long winner, int change)
    {
        var state = player.get<S_INIT>();
        var season = state.HistoryCurrent.ToBuilder().SetScore(state.HistoryCurrent.Score + change);
        if (winner == 0) season.SetBattleDraw(season.BattleDraw + 1);
        else if (winner == player.id) season.SetBattleWin(season.BattleWin + 1);
        else season.SetBattleLose(season.BattleLose + 1);
        int points = winner == player.id && state.Coin > 0 ? DBC.rtaTiers.GetValueOrDefault(ladder.tierOf(player.id))?.rewardPoint ?? 0 : 0;
        player.set(state.ToBuilder().SetHistoryCurrent(season).SetCoin(Math.Max(0, state.Coin - 1))
            .SetNoRewardCoin(Math.Max(0, state.NoRewardCoin - (state.Coin > 0 ? 0 : 1))).Build());
        if (points > 0) player.change(user => user.Rtapoint += points);

        if (duel.fight is not { } fight) return points;
        foreach (var (slot, pick) in side.picks)
        {
            var known = player.all<MonsterData>().find(pick.kind) ?? MonsterData.DefaultInstance;
            player.all<MonsterData>().put(pick.kind,
                known.ToBuilder().SetTemplate(pick.kind).SetMatch(known.Match + 1).SetWin(known.Win + (winner == player.id ? 1 : 0))
                    .SetBan(known.Ban + (duel.rival(side.id).ban == slot ? 1 : 0)).Build());
        }
        var habits = player.get<SeasonProfile>();
        var grown = habits.ToBuilder().SetTotalTurn(habits.TotalTurn + side.turns).SetTotalInstructionMs(habits.TotalInstructionMs + side.instructionMs);
        if (winner == player.id) grown.SetWinTotalBattle(habits.WinTotalBattle + 1).SetWinTotalTurn(habits.WinTotalTurn + fight.battle.turnCount);
        player.set(grown.Build());
        return points;
    }

    Replay record(LiveDuel duel, long winner, Dictionary<long, int> scores, Dictionary<long, int> changes)
    {
        int kept = DBC.arenaConstants.recordCount + 1;
        var humans = duel.contenders.Select(side => players.open(side.id)).OfType<Player>().ToList();
        long id = humans.Count == 0 ? 0 : recordings.keep(BATTLE_TYPE.BTL_RTA_LADDER, duel.fight!.record(), kept, humans.Select(static player => player.id));
        var replay = describe(duel, id, Now.seconds, winner, scores, changes);
        foreach (var player in humans)
        {
            var all = player.all<Replay>();
            all.put(all.LastOrDefault().Key + 1, replay);
            if (all.count > kept) all.remove(all.First().Key);
        }
        return replay;
    }

    public Replay describe(LiveDuel duel, long id, long utc, long winner, IReadOnlyDictionary<long, int> scores, IReadOnlyDictionary<long, int> changes)
    {
        ReplayPlayer describe(Contender side) => ReplayPlayer.CreateBuilder().SetId(side.id).SetName(players.about(side.id)?.name ?? "")
            .SetLevel(players.about(side.id)?.level ?? 0)
            .SetScore(scores[side.id]).SetTier(ladder.tierOf(side.id)).AddRangeMonster(side.picks.Values.Select(static pick => pick.describe()))
            .SetBanSlot(side.ban).SetReserveSlot(side.reserve).SetLeaderSlot(side.leader).SetScoreDelta(changes.GetValueOrDefault(side.id)).Build();
        return Replay.CreateBuilder().SetId(id).SetTheme(duel.theme).SetUtc(utc).SetPlayer1(describe(duel.contenders[0])).SetPlayer2(describe(duel.contenders[1]))
            .SetFirstPickPlayer(duel.firstPick).SetWinnerId(winner).SetType(duel.type).Build();
    }
}
