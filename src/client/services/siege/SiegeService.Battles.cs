using commdef;
using op;
using pb_siege;

namespace module.service;

/// <summary>Battles of the war, each of one round.</summary>
public sealed partial class SiegeService
{
    void receiveBattles()
    {
        recv<S_ATTACK_KEEP>(attackKeepHandler);
        recv<S_ATTACK_POSTWAR>(attackPostwarHandler);
        recv<S_ENTER_BATTLE>(enterBattleHandler);
        recv<S_BATTLE_RESULT>(battleResultHandler);
        recv<S_TEST>(testHandler);
        recv<S_TEST_GUILD_MEMBER>(testMemberHandler);
        recv<S_TEST_SHARE>(testShareHandler);
        recv<S_ENTER_BATTLE_TEST>(enterBattleTestHandler);
        recv<S_TEST_RESULT>(testResultHandler);
        recv<S_ENTER_SPECTATE>(spectateHandler);
        recv<S_SPECTATE_RESULT>(spectateResultHandler);
        recv<S_ENTER_REPLAY>(replayHandler);
        recv<S_REPLAY_RESULT>(replayResultHandler);
    }

    // Teams are ids by position; 0 where nobody stands.

    public void enterBattle(int keepId, long userId, int formationId, int[] monsterIds) =>
        send(OPCODE.SIEGE_C_ATTACK_KEEP, C_ATTACK_KEEP.CreateBuilder().SetKeepId(keepId).SetUserId(userId).SetFormationId(formationId)
            .AddRangeMonster(getFormation(monsterIds)).Build());

    public void enterBattlePostwar(int campId, long userId, int formationId, int[] monsterIds) =>
        send(OPCODE.SIEGE_C_ATTACK_POSTWAR, C_ATTACK_POSTWAR.CreateBuilder().SetCampId(campId).SetUserId(userId).SetFormationId(formationId)
            .AddRangeMonster(getFormation(monsterIds)).Build());

    public void test(int[] rivalIds, int[] monsterIds) =>
        send(OPCODE.SIEGE_C_TEST, C_TEST.CreateBuilder().AddRangeRival(getFormation(rivalIds)).AddRangeMonster(getFormation(monsterIds)).Build());

    public void testMember(long userId, int formationId, int[] monsterIds) =>
        send(OPCODE.SIEGE_C_TEST_GUILD_MEMBER, C_TEST_GUILD_MEMBER.CreateBuilder().SetRivalUser(userId).SetFormationId(formationId)
            .AddRangeMonster(getFormation(monsterIds)).Build());

    public void testShare(int shareId, int[] monsterIds) =>
        send(OPCODE.SIEGE_C_TEST_SHARE, C_TEST_SHARE.CreateBuilder().SetShareId(shareId).AddRangeMonster(getFormation(monsterIds)).Build());

    static void attackKeepHandler(S_ATTACK_KEEP answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void attackPostwarHandler(S_ATTACK_POSTWAR answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void testHandler(S_TEST answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void testMemberHandler(S_TEST_GUILD_MEMBER answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void testShareHandler(S_TEST_SHARE answer) => checkEntry(answer, answer.Result, answer.FormationError);

    static Place getPlace() => new(new() { battleType = BATTLE_TYPE.BTL_SIEGE }, DBC.siegeConstants.battleScene, 1, []);

    static void enterBattleHandler(S_ENTER_BATTLE message) => duel(WINDOW_ID.PRESIEGE, getPlace(), message.MonsterTemplateList);
    static void enterBattleTestHandler(S_ENTER_BATTLE_TEST message) => duel(WINDOW_ID.PRESIEGE, getPlace(), message.MonsterTemplateList);
    static void spectateHandler(S_ENTER_SPECTATE message) => spectate(getPlace(), message.MonsterTemplateList, message.Common, watch);
    static void replayHandler(S_ENTER_REPLAY message) => replay(getPlace(), message.MonsterTemplateList, message.UserId, watch);

    /// <summary>Whoever watches has given up the attack that he was preparing.</summary>
    static void watch()
    {
        battle.isAuto = false;
        View.close(WINDOW_ID.PRESIEGE);
    }

    static void battleResultHandler(S_BATTLE_RESULT message)
    {
        battle.siegeResult = new(message);
        sys.dispatch(BattleNotification.SHOW_RESULT);
    }

    static void testResultHandler(S_TEST_RESULT message)
    {
        battle.resultTest = new(message.Result == BATTLE_RESULT.BR_WIN);
        sys.dispatch(BattleNotification.SHOW_RESULT);
    }

    static void spectateResultHandler(S_SPECTATE_RESULT message) => keepSpectated(message.Result);
    static void replayResultHandler(S_REPLAY_RESULT message) => showReplayed();
}
