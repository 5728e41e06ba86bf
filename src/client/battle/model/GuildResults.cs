using commdef;
using runtime.siege;

namespace runtime.battle;

/// <summary>An attack in the guild's war: two rounds, and only two victories are one.</summary>
public sealed class GwarResult : BattleResultBase
{
    /// <summary>0 if the attack counted; otherwise nothing else is known.</summary>
    public int error;
    public int decreaseHp, guildpoint, rivalLevel;
    public string? rivalGuildName, rivalName;

    public GwarResult(pb_guildwar.S_BATTLE_RESULT message)
    {
        error = (int)message.Error;
        if (error != 0) return;
        rivalGuildName = message.OpponentGuildName;
        rivalName = message.RivalName;
        rivalLevel = message.RivalLevel;
        decide(message.Round1, message.Round2);
    }

    public GwarResult(pb_guildwar.S_NPC_RESULT message)
    {
        error = (int)message.Error;
        if (error != 0) return;
        rivalGuildName = DBC.text.npc_guild;
        if (DBC.gwarNpcs.TryGetValue(message.NpcId, out var npc)) (rivalName, rivalLevel) = (npc.name, npc.level);
        decide(message.Round1, message.Round2);
    }

    void decide(pb_guildwar.BattleRoundResult round1, pb_guildwar.BattleRoundResult round2)
    {
        result = TestResultGwar.of(round1.BattleResult == BATTLE_RESULT.BR_WIN, round2.BattleResult == BATTLE_RESULT.BR_WIN);
        (decreaseHp, guildpoint) = (round1.KeepHpLost + round2.KeepHpLost, round1.Guildpoint + round2.Guildpoint);
    }
}

public sealed class TestResultGwar : BattleResultBase
{
    public bool round1Win, round2Win;

    public TestResultGwar(bool win1, bool win2)
    {
        round1Win = win1;
        round2Win = win2;
        result = of(win1, win2);
    }

    internal static BATTLE_RESULT of(bool win1, bool win2) => win1 != win2 ? BATTLE_RESULT.BR_NONE : win1 ? BATTLE_RESULT.BR_WIN : BATTLE_RESULT.BR_LOSE;
}

/// <summary>An attack on a keep.</summary>
public sealed class SiegeResult : BattleResultBase
{
    /// <summary>If it is not "OK" nothing else is known.</summary>
    public pb_siege.S_BATTLE_RESULT.Types.ERROR_CODE error;
    /// <summary>Which slots of the keep the own camp had taken before, and the one that was attacked now.</summary>
    public List<bool> slots = [];
    public int attackSlot;
    public Keep? keep;
    public int contribution, postContribution, rivalLevel;
    public string? rivalGuildName, rivalName;

    public SiegeResult(pb_siege.S_BATTLE_RESULT message)
    {
        error = message.Error;
        if (error != pb_siege.S_BATTLE_RESULT.Types.ERROR_CODE.OK) return;
        result = message.BattleResult;
        contribution = message.Contribution;
        postContribution = message.PostwarContribution;
        rivalGuildName = message.TargetGuildName;
        if (Runtime.siege?.warInfo is not { } war) return;
        if (war.camps.Select(camp => camp.getParticipant(message.TargetUserId)).FirstOrDefault(static player => player != null) is { } rival)
            (rivalName, rivalLevel) = (rival.name, rival.level);
        if (!message.HasKeepBefore) return;
        keep = new(message.KeepBefore);
        slots = keep.slots.ConvertAll(slot => slot.getAttacker(war.blueCampId) != null);
        attackSlot = keep.slots.FindIndex(slot => slot.userId == message.TargetUserId && slot.formationId == message.TargetFormationId);
    }
}
