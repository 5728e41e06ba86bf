using commdef;
using op;
using pb_guildwar;

namespace module.service;

/// <summary>Battles of the war: two teams, one round each.</summary>
public sealed partial class GwarService
{
    void receiveBattles()
    {
        recv<S_ATTACK_KEEP>(attackKeepHandler);
        recv<S_ENTER_BATTLE>(enterBattleHandler);
        recv<S_BATTLE_RESULT>(battleResultHandler);
        recv<S_ENTER_NPC>(attackNpcHandler);
        recv<S_ENTER_BATTLE_NPC>(enterBattleNpcHandler);
        recv<S_NPC_RESULT>(npcResultHandler);
        recv<S_TEST>(testHandler);
        recv<S_TEST_GUILD_MEMBER>(testMemberHandler);
        recv<S_ENTER_BATTLE_TEST>(enterTestHandler);
        recv<S_TEST_RESULT>(testResultHandler);
        recv<S_ENTER_SPECTATE>(spectateHandler);
        recv<S_SPECTATE_RESULT>(spectateResultHandler);
        recv<S_ENTER_REPLAY>(replayHandler);
        recv<S_REPLAY_RESULT>(replayResultHandler);
    }

    // Teams are ids by position; 0 where nobody stands.

    /// <summary>The war may have ended while the screen grew dark.</summary>
    public void enterBattle(long keepId, int[] round1, int[] round2)
    {
        if (data?.situation is { } war)
            send(OPCODE.GUILDWAR_C_ATTACK_KEEP, C_ATTACK_KEEP.CreateBuilder().SetWarNumber(war.number).SetUserId(keepId)
                .AddRangeMonsterRound1(getFormation(round1)).AddRangeMonsterRound2(getFormation(round2)).Build());
        else failEntry(S_ATTACK_KEEP.Types.ERROR_CODE.INVALID_WAR_NUMBER);
    }

    public void enterNpc(int npcId, int[] round1, int[] round2) =>
        send(OPCODE.GUILDWAR_C_ENTER_NPC, C_ENTER_NPC.CreateBuilder().SetId(npcId).AddRangeMonsterRound1(getFormation(round1))
            .AddRangeMonsterRound2(getFormation(round2)).Build());

    public void test(int[] rival1, int[] rival2, int[] round1, int[] round2) => send(OPCODE.GUILDWAR_C_TEST, C_TEST.CreateBuilder()
        .AddRangeRivalRound1(getFormation(rival1)).AddRangeRivalRound2(getFormation(rival2)).AddRangeMonsterRound1(getFormation(round1))
        .AddRangeMonsterRound2(getFormation(round2)).Build());

    public void testMember(long userId, int[] round1, int[] round2) =>
        send(OPCODE.GUILDWAR_C_TEST_GUILD_MEMBER,
            C_TEST_GUILD_MEMBER.CreateBuilder().SetRivalUser(userId).AddRangeMonsterRound1(getFormation(round1)).AddRangeMonsterRound2(getFormation(round2))
                .Build());

    static void attackKeepHandler(S_ATTACK_KEEP answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void testHandler(S_TEST answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void testMemberHandler(S_TEST_GUILD_MEMBER answer) => checkEntry(answer, answer.Result, answer.FormationError);

    static void attackNpcHandler(S_ENTER_NPC answer)
    {
        checkEntry(answer, answer.Result, answer.FormationError);
        if (!isDone(answer, answer.Result) || !answer.HasNpcId || data?.npcSituation is not { } npcs) return;
        npcs.attackedKeeps.Add(answer.NpcId);
        if (npcs.getNpc(answer.NpcId) is { } keep) sys.dispatch(GwarNotification.NPC_UPDATE, keep);
    }

    static Place getPlace(BATTLE_TYPE type = BATTLE_TYPE.BTL_GUILDWAR) => new(new() { battleType = type }, DBC.gwarConstants.battleScene, 2, []);

    /// <summary>Each round is a battle of its own, however the one before it ended.</summary>
    static void divide() => (battle.isStageDivide, battle.isAuto) = (true, false);

    /// <summary>Whoever watches has given up the attack that he was preparing.</summary>
    static void watch()
    {
        divide();
        View.close(WINDOW_ID.PREGWAR);
    }

    static void enterBattleHandler(S_ENTER_BATTLE message) => duel(WINDOW_ID.PREGWAR, getPlace(), message.MonsterTemplateList, prepare: divide);
    static void enterBattleNpcHandler(S_ENTER_BATTLE_NPC message) =>
        duel(WINDOW_ID.PREGWAR, getPlace(BATTLE_TYPE.BTL_GUILDWAR_NPC), message.MonsterTemplateList, prepare: divide);
    static void enterTestHandler(S_ENTER_BATTLE_TEST message) => duel(WINDOW_ID.PREGWAR, getPlace(), message.MonsterTemplateList, prepare: divide);
    static void spectateHandler(S_ENTER_SPECTATE message) => spectate(getPlace(), message.MonsterTemplateList, message.Common, watch);
    static void replayHandler(S_ENTER_REPLAY message) => replay(getPlace(), message.MonsterTemplateList, message.UserId, watch);

    static void battleResultHandler(S_BATTLE_RESULT message) => showResult(new runtime.battle.GwarResult(message));
    static void npcResultHandler(S_NPC_RESULT message) => showResult(new runtime.battle.GwarResult(message));

    static void showResult(runtime.battle.GwarResult result)
    {
        battle.gwarResult = result;
        sys.dispatch(BattleNotification.SHOW_RESULT);
    }

    static void testResultHandler(S_TEST_RESULT message)
    {
        battle.resultTestGwar = new(message.ResultRound1 == BATTLE_RESULT.BR_WIN, message.ResultRound2 == BATTLE_RESULT.BR_WIN);
        sys.dispatch(BattleNotification.SHOW_RESULT);
    }

    static void spectateResultHandler(S_SPECTATE_RESULT message) =>
        keepSpectated(message.ResultRound1 == message.ResultRound2 ? message.ResultRound1 : BATTLE_RESULT.BR_NONE);
    static void replayResultHandler(S_REPLAY_RESULT message) => showReplayed();
}
