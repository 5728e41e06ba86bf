using runtime.rtawatch;

namespace runtime.rta;

/// <summary>How monsters do in a lobby.</summary>
public sealed class RTATournamentData
{
    public int battleCount;
    public readonly List<RTAMonsterData> monsters = [];

    public RTATournamentData(IReadOnlyList<RTAReplay> replays)
    {
        battleCount = replays.Count;
        foreach (var replay in replays)
        {
            count(replay.camp1, replay.camp1.id == replay.winnerId);
            count(replay.camp2, replay.camp2.id == replay.winnerId);
        }
    }

    void count(RTAReplayCamp camp, bool won)
    {
        foreach (var monster in camp.formation)
        {
            var data = monsters.Find(data => data.monsterId == monster.templateId);
            if (data == null) monsters.Add(data = new() { monsterId = monster.templateId });
            data.battleCount++;
            if (won) data.winCount++;
            if (monster.isBanned) data.banCount++;
            else if (won) data.winWithoutBanCount++;
            if (monster.isReserve) data.subCount++;
        }
    }
}
