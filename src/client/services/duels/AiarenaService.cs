/*
 * Keeps the state of these duels in Runtime.aiarena and carries the requests and answers around
 * their battles. initHandler builds the state at login; the update handlers change parts of it and
 * then dispatch a notification. Before S_INIT there may be no Data, so they test for null first. A
 * battle takes two steps: a request such as enterMatch gets an answer that checkEntry looks at,
 * and a separate S_ENTER_BATTLE or S_ENTER_BATTLE_TEST opens the duel. Defence, entry, watching
 * and replay lean on methods inherited from DuelService.
 */
using commdef;
using op;
using pb_aiarena;
using pb_common;
using runtime.aiarena;
using runtime.battle;
using Data = runtime.aiarena.Data;

namespace module.service;

/// <summary>Quiet duels: twice a day some rivals, each of whom can be attacked once. Teams fight by themselves.</summary>
public sealed class AiarenaService : DuelService
{
    static Data? data => Runtime.aiarena;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_PHASE_UPDATE>(phaseUpdateHandler);
        recv<S_WAR_START>(warStartHandler);
        recv<S_REWARD_UPDATE>(rewardUpdateHandler);
        recv<S_REWARD_RESET>(rewardResetHandler);
        recv<S_RIVAL_UPDATE>(rivalUpdateHandler);
        recv<S_ATTACK_RECORD_ADD>(attackRecordAddHandler);
        recv<S_DEFENSE_RECORD_ADD>(defenseRecordAddHandler);
        recv<S_SET_DEFENSE>(setDefenseHandler);
        recv<S_GET_REWARD>(getRewardHandler);
        recv<S_ATTACK>(attackHandler);
        recv<S_ENTER_BATTLE>(enterBattleHandler);
        recv<S_BATTLE_RESULT>(battleResultHandler);
        recv<S_TEST>(testHandler);
        recv<S_TEST_RESULT>(testResultHandler);
        recv<S_TEST_SHARE>(testShareHandler);
        recv<S_ENTER_BATTLE_TEST>(enterTestHandler);
        recv<S_ENTER_SPECTATE>(spectateHandler);
        recv<S_SPECTATE_RESULT>(spectateResultHandler);
        recv<S_ENTER_REPLAY>(replayHandler);
        recv<S_REPLAY_RESULT>(replayResultHandler);
    }

    void initHandler(S_INIT message)
    {
        // After a new login nobody answers what was asked before it.
        waitingResponseMonsters = null;
        // The local data hides the nullable property of the same name, so the lines below need no
        // null test. updateMonsterInDefense reads the property, which is why Runtime.aiarena must
        // be assigned before that call.
        var data = Runtime.aiarena = new() { defenseFormation = runtime.arena.Data.getFormation(message.DefenseFormationList), phase = message.Phase, phaseRemain = Runtime.time.until(message.PhaseEndUtc), point = message.Point };
        data.prev.update(message.HistoryPrev);
        data.current.update(message.HistoryCurrent);
        updateMonsterInDefense();
        // Without WarInfo, info stays as the new Data has it. While it is null, rival updates and
        // new records are passed over.
        if (message.HasWarInfo)
        {
            data.info = getInfo(message.WarInfo.RivalListList);
            // Newest first, an order that add relies on. The flag true stands for the player's own
            // attacks, false for attacks on his defence.
            data.info.attackLogs.AddRange(message.WarInfo.AttackRecordList.Select(static record => new AiarenaBattleLog(record, true))
                .OrderByDescending(static log => log.utc));
            data.info.defenseLogs.AddRange(message.WarInfo.DefenseRecordList.Select(static record => new AiarenaBattleLog(record, false))
                .OrderByDescending(static log => log.utc));
        }
        data.rewardData = new(message.Reward);
        data.rewards = [.. DBC.aiarenaRewards.Values.Select(static row => new AiarenaRewardVO(row))];
        // Called when point, rewardData and rewards are all set. It does not go through
        // refreshRewards, so this step sends no REFRESH_REWARD.
        data.updateRewards();
    }

    /// <summary>
    /// Used at login and at the start of a war. Rivals are sorted once, when all are in;
    /// rivalUpdateHandler does not sort them again.
    /// </summary>
    static AiarenaInfo getInfo(IEnumerable<RivalUser> rivals)
    {
        var info = new AiarenaInfo();
        info.users.AddRange(rivals.Select(static rival => new AiarenaRival(rival)));
        info.sortUsers();
        return info;
    }

    /// <summary>
    /// The flag is kept on the monsters themselves, so this must run again whenever
    /// defenseFormation is replaced.
    /// </summary>
    static void updateMonsterInDefense() => mark(data?.defenseFormation, static (monster, isIn) => monster.inAiarena = isIn);

    static void updateHandler(S_UPDATE message)
    {
        if (data == null) return;
        if (message.HasPoint)
        {
            data.point = message.Point;
            // A change of points can change the rewards. REFRESH_REWARD therefore goes out before
            // the histories below are updated, and UPDATE after them.
            refreshRewards();
        }
        if (message.HasHistoryCurrent) data.current.update(message.HistoryCurrent);
        if (message.HasHistoryPrev) data.prev.update(message.HistoryPrev);
        sys.dispatch(AiarenaNotification.UPDATE);
    }

    static void phaseUpdateHandler(S_PHASE_UPDATE message)
    {
        if (data == null) return;
        (data.phase, data.phaseRemain) = (message.Phase, Runtime.time.until(message.PhaseEndUtc));
        sys.dispatch(AiarenaNotification.PHASE_UPDATE);
    }

    static void warStartHandler(S_WAR_START message)
    {
        if (data == null) return;
        // A new AiarenaInfo takes the place of the old one, and the logs kept in the old one go
        // with it.
        data.info = getInfo(message.RivalListList);
        sys.dispatch(AiarenaNotification.START);
    }

    static void rewardUpdateHandler(S_REWARD_UPDATE message)
    {
        // Without Data both calls do nothing: ?. skips the update, and refreshRewards returns at
        // its own test.
        data?.rewardData.update(message);
        refreshRewards();
    }

    static void rewardResetHandler(S_REWARD_RESET message)
    {
        data?.rewardData.reset();
        refreshRewards();
    }

    static void refreshRewards()
    {
        if (data == null) return;
        data.updateRewards();
        sys.dispatch(AiarenaNotification.REFRESH_REWARD);
    }

    static void rivalUpdateHandler(S_RIVAL_UPDATE message)
    {
        // One test for three cases: no Data, no info, or a user who is not among the rivals. In
        // each of them nothing is dispatched.
        if (data?.info?.getUser(message.UserId) is not { } rival) return;
        if (message.HasIsVictory)
        {
            (rival.alreadyAttacked, rival.isVictory) = (true, message.IsVictory);
            // isVictory is seen from the player's side, so his win is a loss for the rival.
            if (message.IsVictory) rival.loseCount++;
            else rival.winCount++;
        }
        // An empty list means no news, and the known formation stays.
        if (message.FormationCount > 0) rival.updateFormation(message.FormationList);
        // Totals from the server come after the counting and win over it. With 4 losses a victory
        // makes 5, but a LoseCount of 7 in the same message makes it 7. Set before the counting,
        // it would end as 8.
        if (message.HasWinCount) rival.winCount = message.WinCount;
        if (message.HasLoseCount) rival.loseCount = message.LoseCount;
        sys.dispatch(AiarenaNotification.USER_UPDATE, rival);
    }

    static void attackRecordAddHandler(S_ATTACK_RECORD_ADD message) => add(data?.info?.attackLogs, new(message.Record, true));
    static void defenseRecordAddHandler(S_DEFENSE_RECORD_ADD message) => add(data?.info?.defenseLogs, new(message.Record, false));

    static void add(List<AiarenaBattleLog>? logs, AiarenaBattleLog log)
    {
        // logs is null when there is no Data or no info; the record is then dropped without a
        // notification.
        if (logs == null) return;
        // At the top, to keep the newest first. This holds as long as records arrive in the order
        // of their time.
        logs.Insert(0, log);
        sys.dispatch(AiarenaNotification.RECORD_UPDATE);
    }

    /// <summary>
    /// The part of setting a defence that differs between kinds of duel: the opcode and the type of
    /// the message.
    /// </summary>
    protected override void sendDefense(IEnumerable<FormationMonster> defense) =>
        send(OPCODE.AIARENA_C_SET_DEFENSE, C_SET_DEFENSE.CreateBuilder().AddRangeFormation(defense).Build());

    void setDefenseHandler(S_SET_DEFENSE answer)
    {
        // takeDefense is called even when data is null, as it stands first. If it gives null, the
        // old defence stays.
        if (takeDefense(answer, answer.Result, answer.FormationError) is not { } monsters || data == null) return;
        data.defenseFormation = monsters;
        updateMonsterInDefense();
        sys.dispatch(AiarenaNotification.DEFENSE_SET_COMPLETE);
    }

    /// <summary>The next one, in their order.</summary>
    public void getReward() => send(OPCODE.AIARENA_C_GET_REWARD, C_GET_REWARD.DefaultInstance);

    static void getRewardHandler(S_GET_REWARD answer)
    {
        // The request names no reward, so Number in the answer tells which one it was; without it
        // nothing is shown. rewardData is not touched here but in rewardUpdateHandler.
        if (!succeeded(answer, answer.Result) || !answer.HasNumber) return;
        sys.dispatch(GetItemNotification.AI_ARENA, answer.Number);
        sys.dispatch(AiarenaNotification.REWARD_GOT);
    }

    /// <summary>
    /// getTeam is asked again for each request, so the team is the one that holds at the moment of
    /// sending.
    /// </summary>
    static IEnumerable<FormationMonster> team => getTeam(BATTLE_SCENE.AIARENA);

    public void enterMatch(long userId) => send(OPCODE.AIARENA_C_ATTACK, C_ATTACK.CreateBuilder().SetUserId(userId).AddRangeMonster(team).Build());
    /// <summary>
    /// Both sides come from the client: getFormation turns the chosen monsters into the rival's
    /// formation. testShare sends an id in place of them.
    /// </summary>
    public void test(int[] rivalMonsters) => send(OPCODE.AIARENA_C_TEST, C_TEST.CreateBuilder().AddRangeRival(getFormation(rivalMonsters)).AddRangeMonster(team).Build());
    public void testShare(int shareId) => send(OPCODE.AIARENA_C_TEST_SHARE, C_TEST_SHARE.CreateBuilder().SetShareId(shareId).AddRangeMonster(team).Build());

    static void attackHandler(S_ATTACK answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void testHandler(S_TEST answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void testShareHandler(S_TEST_SHARE answer) => checkEntry(answer, answer.Result, answer.FormationError);

    /// <summary>
    /// Made anew at each use, so nothing that a battle does to its Place reaches the next one.
    /// </summary>
    static Place place => new(new() { battleType = BATTLE_TYPE.BTL_AIARENA }, DBC.aiarenaConstants.battleScene, 1, []);

    static void enterBattleHandler(S_ENTER_BATTLE message) => duel(WINDOW_ID.PREAIA, place, message.MonsterTemplateList);
    static void enterTestHandler(S_ENTER_BATTLE_TEST message) => duel(WINDOW_ID.PREAIA, place, message.MonsterTemplateList);
    /// <summary>
    /// Watching and replaying set isAuto to false, whatever an earlier battle has left there.
    /// </summary>
    static void spectateHandler(S_ENTER_SPECTATE message) => spectate(place, message.MonsterTemplateList, message.Common, static () => battle.isAuto = false);
    static void replayHandler(S_ENTER_REPLAY message) => replay(place, message.MonsterTemplateList, message.UserId, static () => battle.isAuto = false);

    static void battleResultHandler(S_BATTLE_RESULT message)
    {
        // Stored before the dispatch, so that whoever handles SHOW_RESULT finds it.
        battle.aiaResult = new AiarenaResult(message);
        sys.dispatch(BattleNotification.SHOW_RESULT);
    }

    static void testResultHandler(S_TEST_RESULT message) => showTested(message.Result);
    static void spectateResultHandler(S_SPECTATE_RESULT message) => keepSpectated(message.Result);
    /// <summary>
    /// Nothing is read from the message; its arrival is what counts.
    /// </summary>
    static void replayResultHandler(S_REPLAY_RESULT message) => showReplayed();
}
