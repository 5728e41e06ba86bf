using pb_arena;
using protocol;
using server.game;

namespace server.modules.duels;

/// <summary>Tells a player what has changed in the arena, whoever changed it.</summary>
static class ArenaNews
{
    public static void tell(Player player) => player.follow(player.get<S_INIT>(), find);

    static IEnumerable<Message> find(S_INIT before, S_INIT after)
    {
        // The login says how all this begins.
        if (!before.HasHistoryCurrent) yield break;
        if (!after.ChallengeListList.Select(static rival => rival.UserId).SequenceEqual(before.ChallengeListList.Select(static rival => rival.UserId)))
            yield return S_CHALLENGE_RESET.CreateBuilder().AddRangeChallengeList(after.ChallengeListList).Build();
        else
            foreach (var (old, rival) in before.ChallengeListList.Zip(after.ChallengeListList).Where(static pair => !pair.First.Equals(pair.Second)))
                yield return S_CHALLENGE_UPDATE.CreateBuilder().SetUserId(rival.UserId).SetScore(rival.Score).SetIsVoctory(rival.IsVictory).Build();

        var update = Difference.fill(S_UPDATE.CreateBuilder(), before, after, nameof(S_INIT.RefreshNpcUtc)).Build();
        if (!update.Equals(S_UPDATE.DefaultInstance)) yield return update;

        foreach (var record in after.AttackRecordList.Except(before.AttackRecordList).Reverse())
            yield return S_ATTACK_RECORD_ADD.CreateBuilder().SetRecord(record).Build();
        foreach (var record in after.DefenseRecordList.Except(before.DefenseRecordList).Reverse())
            yield return S_DEFENSE_RECORD_ADD.CreateBuilder().SetRecord(record).Build();

        if (after.RefreshNpcUtc != before.RefreshNpcUtc) yield return S_NPC_RESET.CreateBuilder().SetRefreshNpcUtc(after.RefreshNpcUtc).Build();
        foreach (var npc in after.NpcListList.Where(static npc => npc.IsVictory).Except(before.NpcListList))
            yield return S_NPC_DEFEATED.CreateBuilder().SetNpcId(npc.Id).Build();
    }
}
