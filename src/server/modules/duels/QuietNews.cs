using pb_aiarena;
using protocol;
using server.game;

namespace server.modules.duels;

/// <summary>Tells a player what has changed in the quiet duels, whoever changed it.</summary>
static class QuietNews
{
    public static void tell(Player player) => player.follow(player.get<S_INIT>(), find);

    static IEnumerable<Message> find(S_INIT before, S_INIT after)
    {
        // The login says how all this begins.
        if (!before.HasHistoryCurrent) yield break;
        if (after.PhaseEndUtc != before.PhaseEndUtc) yield return S_PHASE_UPDATE.CreateBuilder().SetPhase(after.Phase).SetPhaseEndUtc(after.PhaseEndUtc).Build();

        var (war, last) = (after.WarInfo, before.WarInfo);
        if (after.HasWarInfo && (!before.HasWarInfo || after.Phase == GLOBAL_PHASE.GP_WAR && after.PhaseEndUtc != before.PhaseEndUtc))
        {
            last = WarInfo.CreateBuilder().AddRangeRivalList(war.RivalListList).Build();
            yield return S_WAR_START.CreateBuilder().AddRangeRivalList(war.RivalListList).Build();
        }
        foreach (var (old, rival) in last.RivalListList.Zip(war.RivalListList).Where(static pair => !pair.First.Equals(pair.Second)))
        {
            var update = S_RIVAL_UPDATE.CreateBuilder().SetUserId(rival.UserId).SetWinCount(rival.WinCount).SetLoseCount(rival.LoseCount);
            // Its mere presence says that he was attacked.
            if (rival.HasIsVictory && !old.HasIsVictory) update.SetIsVictory(rival.IsVictory);
            if (!rival.FormationList.SequenceEqual(old.FormationList)) update.AddRangeFormation(rival.FormationList);
            yield return update.Build();
        }
        foreach (var record in war.AttackRecordList.Except(last.AttackRecordList).Reverse()) yield return S_ATTACK_RECORD_ADD.CreateBuilder().SetRecord(record).Build();
        foreach (var record in war.DefenseRecordList.Except(last.DefenseRecordList).Reverse())
            yield return S_DEFENSE_RECORD_ADD.CreateBuilder().SetRecord(record).Build();

        if (after.Reward.Number < before.Reward.Number) yield return S_REWARD_RESET.DefaultInstance;
        else if (!after.Reward.Equals(before.Reward)) yield return Difference.fill(S_REWARD_UPDATE.CreateBuilder(), before.Reward, after.Reward).Build();

        var change = Difference.fill(S_UPDATE.CreateBuilder(), before, after,
            nameof(S_INIT.Phase), nameof(S_INIT.PhaseEndUtc), nameof(S_INIT.WarInfo), nameof(S_INIT.Reward)).Build();
        if (!change.Equals(S_UPDATE.DefaultInstance)) yield return change;
    }
}
