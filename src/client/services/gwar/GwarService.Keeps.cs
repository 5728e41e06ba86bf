using pb_guildwar;
using runtime.gwar;

namespace module.service;

/// <summary>What happens to the keeps of a war, whoever attacks them.</summary>
public sealed partial class GwarService
{
    static void enemyKeepUpdateHandler(Data data, S_ENEMY_KEEP_UPDATE message)
    {
        if (data.getEnemyKeep(message.UserId) is not { } keep) return;
        if (message.HasHp) keep.hp = message.Hp;
        if (message.HasLeaved) keep.leaved = message.Leaved;
        if (message.HasRound1) keep.updateRound1(message.Round1);
        if (message.HasRound2) keep.updateRound2(message.Round2);
        if (message.HasRecord)
        {
            keep.winCount1 = message.Record.Victory1Count;
            keep.winCount2 = message.Record.Victory2Count;
            keep.loseCount1 = message.Record.Lose1Count;
            keep.loseCount2 = message.Record.Lose2Count;
        }
        sys.dispatch(GwarNotification.KEEP_UPDATE, keep);
    }

    static void allyKeepUpdateHandler(Data data, S_ALLY_KEEP_UPDATE message)
    {
        if (data.situation?.self.getKeep(message.UserId) is not { } keep) return;
        if (message.HasHp) keep.hp = message.Hp;
        sys.dispatch(GwarNotification.ALLY_KEEP_UPDATE, keep);
    }

    static void attackedKeepAddHandler(Data data, S_ATTACKED_KEEP_ADD message)
    {
        if (data.situation == null) return;
        data.situation.attackedKeeps.Add(message.Keep);
        if (data.getEnemyKeep(message.Keep) is { } keep) sys.dispatch(GwarNotification.KEEP_UPDATE, keep);
    }

    static void attackingKeepAddHandler(Data data, S_ATTACKING_KEEP_ADD message)
    {
        if (data.getEnemyKeep(message.Keep) is not { } keep) return;
        keep.attackingUsers.Add(message.WarriorId);
        sys.dispatch(GwarNotification.ATTACKING_ADD);
    }

    static void attackingKeepRemoveHandler(Data data, S_ATTACKING_KEEP_REMOVE message)
    {
        if (data.getEnemyKeep(message.Keep) is not { } keep) return;
        keep.attackingUsers.Remove(message.WarriorId);
        sys.dispatch(GwarNotification.ATTACKING_REMOVE);
    }

    static void npcResetHandler(Data data, S_NPC_RESET message)
    {
        if (data.npcSituation == null) return;
        data.npcSituation.reset();
        sys.dispatch(GwarNotification.PHASE_UPDATE);
    }

    static void npcKeepUpdateHandler(Data data, S_NPC_KEEP_UPDATE message)
    {
        if (data.npcSituation?.getNpc(message.NpcId) is not { } keep) return;
        keep.hp = message.Hp;
        sys.dispatch(GwarNotification.NPC_UPDATE, keep);
    }
}
