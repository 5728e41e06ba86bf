/*
 * Keeps the arena's state in Runtime.arena: defence, histories, rivals, logs, regulars and
 * ranking. start registers the handlers, with receiveBattles adding those for battles. initHandler
 * fills a new Data at login; the other handlers use it without a null test, so it has to be there
 * before they run. They change the state first and dispatch afterwards. The ranking is kept in
 * data, while a queried formation travels with its notification and is not stored.
 */
using commdef;
using op;
using pb_arena;
using pb_common;
using runtime.arena;
using runtime.common;
using Data = runtime.arena.Data;
using Monster = runtime.monster.Monster;

namespace module.service;

/// <summary>The player attacks defences of others, and they attack his. Some regulars are always there.</summary>
public sealed partial class ArenaService : DuelService
{
    const int rankPause = 10;

    /// <summary>
    /// Begins at zero, so that the first queryRank is not held up.
    /// </summary>
    readonly Countdown rankQueryCountdown = new(0);

    static Data data => Runtime.arena;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_CHALLENGE_UPDATE>(duelUpdateHandler);
        recv<S_CHALLENGE_RESET>(duelResetHandler);
        recv<S_ATTACK_RECORD_ADD>(attackRecordAddHandler);
        recv<S_DEFENSE_RECORD_ADD>(defenseRecordAddHandler);
        recv<S_NPC_DEFEATED>(npcDefeatedHandler);
        recv<S_NPC_RESET>(npcResetHandler);
        recv<S_SET_DEFENSE>(setDefenseHandler);
        recv<S_RESET_CHALLENGE_LIST>(resetDuelListHandler);
        recv<S_NEW_CHALLENGE_LIST>(newDuelListHandler);
        recv<S_QUERY_RIVAL_FORMATION>(queryFormationHandler);
        recv<S_QUERY_WORLD_RANK>(queryRankHandler);
        receiveBattles();
    }

    void initHandler(S_INIT message)
    {
        // After a new login nobody answers what was asked before it.
        waitingResponseMonsters = null;
        // From here on data means the new object, as the property reads Runtime.arena at each use.
        // All the lines below depend on this one.
        Runtime.arena = new() { defenseFormation = Data.getFormation(message.DefenseFormationList) };
        data.best.update(message.HistoryBest);
        data.prev.update(message.HistoryPrev);
        data.current.update(message.HistoryCurrent);
        updateMonsterInDefense();
        // The server sends moments, the client keeps the time that is left until them.
        // updateHandler and npcResetHandler renew these values in the same way.
        data.tallyRemain = Runtime.time.until(message.WeeklyTallyUtc);
        data.refreshRemain = Runtime.time.until(message.RefreshDuelUtc);
        data.npcRemain = Runtime.time.until(message.RefreshNpcUtc);
        setRivals(message.ChallengeListList);
        // Newest first; true marks the player's attacks, false those on his defence.
        data.attackLogs.AddRange(message.AttackRecordList.Select(static record => new ArenaBattleLog(record, true)).OrderByDescending(static log => log.utc));
        data.defenseLogs.AddRange(message.DefenseRecordList.Select(static record => new ArenaBattleLog(record, false)).OrderByDescending(static log => log.utc));
        // The table decides which regulars there are. With 1, 2 and 3 in the table and just 2 in
        // the message, 1 and 3 get an Npc with nothing but the id set. An id that the table lacks
        // is passed over.
        foreach (int id in DBC.arenaNpcs.Keys) data.npcUsers[id] = new(message.NpcListList.FirstOrDefault(npc => npc.Id == id) ?? Npc.CreateBuilder().SetId(id).Build());
    }

    /// <summary>
    /// inArena is a flag of its own beside inAiarena, so a monster can stand in both defences. Run
    /// this after defenseFormation is replaced, or the flags tell of the old one.
    /// </summary>
    static void updateMonsterInDefense() => mark(data.defenseFormation, static (monster, isIn) => monster.inArena = isIn);

    static void setRivals(IEnumerable<ChallengeUser> rivals)
    {
        data.matcheUsers = [.. rivals.Select(static rival => new MatchUser(rival))];
        // Sorting belongs to the arrival of a whole list. duelUpdateHandler changes scores without
        // it.
        data.matcheUsers.Sort(MatchUser.comparer);
    }

    static void updateHandler(S_UPDATE message)
    {
        // The Has flags tell which parts were sent; the others keep their values.
        if (message.HasHistoryCurrent) data.current.update(message.HistoryCurrent);
        if (message.HasHistoryBest) data.best.update(message.HistoryBest);
        if (message.HasHistoryPrev) data.prev.update(message.HistoryPrev);
        if (message.HasWeeklyTallyUtc) data.tallyRemain = Runtime.time.until(message.WeeklyTallyUtc);
        if (message.HasRefreshDuelUtc) data.refreshRemain = Runtime.time.until(message.RefreshDuelUtc);
        sys.dispatch(ArenaNotification.UPDATE);
        // Missions and packs can depend on the arena, so they are checked again after an update,
        // whichever part of it has changed.
        sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.ARENA);
        sys.dispatch(PaymentNotification.RECHECK_CONDITION_PACK, PROGRESS_PACK_CONDITION.PPC_ARENA_TALLY_GOLD1);
    }

    /// <summary>They keep their places, whatever their scores are now.</summary>
    static void duelUpdateHandler(S_CHALLENGE_UPDATE message)
    {
        // A UserId that is not among the rivals changes nothing and sends nothing.
        foreach (var user in data.matcheUsers.Where(user => user.userId == message.UserId))
        {
            if (message.HasIsVoctory) user.isVictory = message.IsVoctory;
            if (message.HasScore) user.score = message.Score;
            sys.dispatch(ArenaNotification.MATCH_USER_UPDATE, user);
        }
    }

    static void duelResetHandler(S_CHALLENGE_RESET message)
    {
        setRivals(message.ChallengeListList);
        sys.dispatch(ArenaNotification.MATCH_USER_REFRESH);
    }

    static void attackRecordAddHandler(S_ATTACK_RECORD_ADD message)
    {
        data.addAttackLog(new(message.Record, true));
        sys.dispatch(ArenaNotification.RECORD_UPDATE);
    }

    static void defenseRecordAddHandler(S_DEFENSE_RECORD_ADD message)
    {
        data.addDefenseLog(new(message.Record, false));
        sys.dispatch(ArenaNotification.RECORD_UPDATE);
    }

    static void npcDefeatedHandler(S_NPC_DEFEATED message)
    {
        if (!data.npcUsers.TryGetValue(message.NpcId, out var npc)) return;
        // The two flags part later: npcResetHandler takes back isDefeated and leaves
        // isFirstCleared.
        npc.isDefeated = npc.isFirstCleared = true;
        sys.dispatch(ArenaNotification.NPC_UPDATEH, npc);
    }

    static void npcResetHandler(S_NPC_RESET message)
    {
        data.npcRemain = Runtime.time.until(message.RefreshNpcUtc);
        foreach (var npc in data.npcUsers.Values) npc.isDefeated = false;
        sys.dispatch(ArenaNotification.NPC_REFRESH);
    }

    protected override void sendDefense(IEnumerable<FormationMonster> defense) =>
        send(OPCODE.ARENA_C_SET_DEFENSE, C_SET_DEFENSE.CreateBuilder().AddRangeFormation(defense).Build());

    void setDefenseHandler(S_SET_DEFENSE answer)
    {
        // Null means that there is no new defence to take over; formation and flags then stay as
        // they are.
        if (takeDefense(answer, answer.Result, answer.FormationError) is not { } monsters) return;
        // Must come before updateMonsterInDefense, which reads the formation from data.
        data.defenseFormation = monsters;
        updateMonsterInDefense();
        GuideManager.refresh();
        sys.dispatch(ArenaNotification.DEFENSE_SET_COMPLETE);
    }

    /// <summary>Other rivals, for who does not like these.</summary>
    public void refreshList() => send(OPCODE.ARENA_C_RESET_CHALLENGE_LIST, C_RESET_CHALLENGE_LIST.DefaultInstance);
    /// <summary>The next rivals, when all are beaten.</summary>
    public void newList() => send(OPCODE.ARENA_C_NEW_CHALLENGE_LIST, C_NEW_CHALLENGE_LIST.DefaultInstance);

    /// <summary>
    /// Just the result is looked at. The rivals themselves change in duelResetHandler, when
    /// S_CHALLENGE_RESET comes.
    /// </summary>
    static void resetDuelListHandler(S_RESET_CHALLENGE_LIST answer) => succeeded(answer, answer.Result);
    static void newDuelListHandler(S_NEW_CHALLENGE_LIST answer) => succeeded(answer, answer.Result);

    /// <summary>Who defends for a player.</summary>
    public void query(long userId) => send(OPCODE.ARENA_C_QUERY_RIVAL_FORMATION, C_QUERY_RIVAL_FORMATION.CreateBuilder().SetUserId(userId).Build());

    static void queryFormationHandler(S_QUERY_RIVAL_FORMATION answer)
    {
        // Tested before succeeded, because this error has its own alert, whose OK also closes
        // PREARENA. The else keeps succeeded from seeing the same answer.
        if (answer.Result == S_QUERY_RIVAL_FORMATION.Types.ERROR_CODE.NO_USER)
            View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.user_deleted, onOK = Handler.make(static () => View.close(WINDOW_ID.PREARENA)) });
        else if (succeeded(answer, answer.Result))
            sys.dispatch(ArenaNotification.USER_QUERY_RESULT, new UserFormation
            {
                userId = answer.UserId,
                monsters = Received.place(answer.FormationList, DBC.arenaConstants.battleMonsterMax, static monster => monster.Position,
                    static monster => new Monster(monster)),
            });
    }

    /// <summary>The best of all. For ten seconds the last answer will do.</summary>
    public void queryRank()
    {
        // During the pause nothing is sent and no RANK_QUERY_RESULT follows, so the caller has to
        // use data.rankUsers as it is. Asked at second 0 and again at second 4, the server gets
        // one request.
        if (!rankQueryCountdown.expired) return;
        // Counted from the sending and not from the answer, so a second call is held back even
        // while the first is still unanswered.
        rankQueryCountdown.reset(rankPause);
        send(OPCODE.ARENA_C_QUERY_WORLD_RANK, C_QUERY_WORLD_RANK.DefaultInstance);
    }

    static void queryRankHandler(S_QUERY_WORLD_RANK answer)
    {
        // Sorted by rank here, so the order in the message does not matter. The old list is
        // replaced as a whole.
        data.rankUsers = [.. answer.RankList.Select(static rank => new RankUser(rank)).OrderBy(static user => user.rank)];
        sys.dispatch(ArenaNotification.RANK_QUERY_RESULT);
    }
}
