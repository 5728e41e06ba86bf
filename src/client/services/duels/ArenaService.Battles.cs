/*
 * Asks for arena battles, opens them when the server says so, and hands on their results. A
 * request carries the player's team and its answer goes to checkEntry; the battle begins with a
 * separate message, which passes through getPlace and then enterDuel, spectate or replay. Results
 * of challenges and of regulars meet in showResult, while practice, watching and replays use
 * showTested, keepSpectated and showReplayed from the base. start must call receiveBattles, or
 * these messages find no handler.
 */
using commdef;
using op;
using pb_arena;

namespace module.service;

/// <summary>Battles of the arena: how they are asked for, how they begin and end.</summary>
public sealed partial class ArenaService
{
    void receiveBattles()
    {
        recv<S_CHALLENGE>(challengeHandler);
        recv<S_ENTER_BATTLE_DUEL>(enterChallengeHandler);
        recv<S_DUEL_RESULT>(duelResultHandler);
        recv<S_ENTER_NPC>(npcHandler);
        recv<S_ENTER_BATTLE_NPC>(enterNpcHandler);
        recv<S_NPC_RESULT>(npcResultHandler);
        recv<S_TEST>(testHandler);
        recv<S_TEST_RESULT>(testResultHandler);
        recv<S_TEST_USER>(testUserHandler);
        recv<S_TEST_SHARE>(testShareHandler);
        recv<S_ENTER_BATTLE_TEST>(enterTestHandler);
        recv<S_ENTER_SPECTATE>(spectateHandler);
        recv<S_SPECTATE_RESULT>(spectateResultHandler);
        recv<S_ENTER_REPLAY>(replayHandler);
        recv<S_REPLAY_RESULT>(replayResultHandler);
    }

    static IEnumerable<pb_common.FormationMonster> team => getTeam(BATTLE_SCENE.ARENA);

    public void enterMatch(long userId) => send(OPCODE.ARENA_C_CHALLENGE, C_CHALLENGE.CreateBuilder().SetUserId(userId).AddRangeMonster(team).Build());
    public void enterNpc(int npcId) => send(OPCODE.ARENA_C_ENTER_NPC, C_ENTER_NPC.CreateBuilder().SetId(npcId).AddRangeMonster(team).Build());

    // Practice costs nothing and counts for nothing: against the player's own monsters, another player's, or those that somebody has shared.

    public void test(int[] rivalMonsters) => send(OPCODE.ARENA_C_TEST, C_TEST.CreateBuilder().AddRangeRival(getFormation(rivalMonsters)).AddRangeMonster(team).Build());
    public void testMember(long userId) => send(OPCODE.ARENA_C_TEST_USER, C_TEST_USER.CreateBuilder().SetRivalUser(userId).AddRangeMonster(team).Build());
    public void testShare(int shareId) => send(OPCODE.ARENA_C_TEST_SHARE, C_TEST_SHARE.CreateBuilder().SetShareId(shareId).AddRangeMonster(team).Build());

    /// <summary>
    /// Five types of answer with the same pair in them, Result and FormationError, so one check
    /// serves all. None of these handlers opens a battle.
    /// </summary>
    static void challengeHandler(S_CHALLENGE answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void npcHandler(S_ENTER_NPC answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void testHandler(S_TEST answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void testUserHandler(S_TEST_USER answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void testShareHandler(S_TEST_SHARE answer) => checkEntry(answer, answer.Result, answer.FormationError);

    /// <summary>A fair may have its own arena for as long as it lasts.</summary>
    static Place getPlace(BATTLE_TYPE type, IEnumerable<int>? enemies = null)
    {
        // The scene stays the arena's own, and terrain alone follows the fair. With own 7 and a
        // seasonal arena 31, the scene is 7 and the terrain 31. With 0, or with no festival (null
        // does not match > 0), both are 7.
        int own = DBC.arenaConstants.battleScene;
        return new(new() { battleType = type }, own, 1, enemies ?? []) { terrain = Runtime.festival?.getSeasonalArena() is > 0 and var festive ? festive : own };
    }

    /// <summary>
    /// arenaAuto is read when the battle opens, so a change of the setting counts from the next
    /// battle.
    /// </summary>
    static void enterDuel(Place place, IEnumerable<int> figures) => duel(WINDOW_ID.PREARENA, place, figures, Setting.user.arenaAuto);

    static void enterChallengeHandler(S_ENTER_BATTLE_DUEL message) => enterDuel(getPlace(BATTLE_TYPE.BTL_ARENA_CHALLENGE), message.MonsterTemplateList);
    /// <summary>
    /// Practice gets the battle type of a real challenge. What tells them apart is the result,
    /// which comes as S_TEST_RESULT.
    /// </summary>
    static void enterTestHandler(S_ENTER_BATTLE_TEST message) => enterDuel(getPlace(BATTLE_TYPE.BTL_ARENA_CHALLENGE), message.MonsterTemplateList);
    /// <summary>
    /// The enemies depend on the player's level at this moment. An NpcId that arenaNpcs does not
    /// know makes the whole ?. chain null, and getPlace turns that into an empty list.
    /// </summary>
    static void enterNpcHandler(S_ENTER_BATTLE_NPC message) =>
        enterDuel(getPlace(BATTLE_TYPE.BTL_ARENA_NPC,
            DBC.arenaNpcs.GetValueOrDefault(message.NpcId)?.getEnemies(Runtime.user.level).Select(static enemy => enemy.template)), message.MonsterTemplateList);

    /// <summary>
    /// The setting is read when the callback runs, not when it is handed over.
    /// </summary>
    static void spectateHandler(S_ENTER_SPECTATE message) =>
        spectate(getPlace(BATTLE_TYPE.BTL_ARENA_CHALLENGE), message.MonsterTemplateList, message.Common, static () => battle.isAuto = Setting.user.arenaAuto);
    static void replayHandler(S_ENTER_REPLAY message) =>
        replay(getPlace(BATTLE_TYPE.BTL_ARENA_CHALLENGE), message.MonsterTemplateList, message.UserId, static () => battle.isAuto = Setting.user.arenaAuto);

    static void duelResultHandler(S_DUEL_RESULT message) => showResult(new runtime.battle.ArenaResult(message));
    static void npcResultHandler(S_NPC_RESULT message) => showResult(new runtime.battle.ArenaResult(message));

    static void showResult(runtime.battle.ArenaResult result)
    {
        // Must be in place before SHOW_RESULT goes out, so that its listeners find this result and
        // not the one before.
        battle.arenaResult = result;
        sys.dispatch(BattleNotification.SHOW_RESULT);
    }

    static void testResultHandler(S_TEST_RESULT message) => showTested(message.Result);
    static void spectateResultHandler(S_SPECTATE_RESULT message) => keepSpectated(message.Result);
    static void replayResultHandler(S_REPLAY_RESULT message) => showReplayed();
}
