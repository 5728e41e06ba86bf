using pb_chat;
using pb_kept;
using Keep = pb_siege.Keep;

namespace server.modules.siege;

/// <summary>What the criers of all three camps have to say.</summary>
sealed partial class Siege
{
    readonly List<SiegeMessage> told = [];
    readonly Dictionary<long, int> victories = [];
    readonly Dictionary<(long user, int defence), int> stands = [];

    public IReadOnlyList<SiegeMessage> news => told;

    /// <summary>Some things are worth a word only from some number on.</summary>
    /// <param name="camp">Whose deed it is.</param>
    /// <param name="other">Whom it was done to.</param>
    void tell(long at, int camp, SIEGE_EVENT what, string name, Keep? keep = null, int other = 0, int value = 0)
    {
        if (DBC.siegeNotifies.GetValueOrDefault(what)?.Exists(row => row.count <= value) != true) return;
        var line = pb_chat.SiegeEvent.CreateBuilder().SetType(what).SetUserName(name).SetCampId(other).SetIntValue(value);
        if (keep != null) line.SetKeep(SiegeKeep.CreateBuilder().SetCampId(keep.CampId).SetKeepId(keep.KeepId));
        told.Add(SiegeMessage.CreateBuilder().SetCampId(camp).SetTime(at).SetSiegeEvent(line).Build());
    }

    /// <summary>One line for each battle: the most that can be said of it.</summary>
    void report(long at, SiegeAttack over)
    {
        var (attack, log) = (over.Attack, over.Log);
        var keep = map.find(attack.Keep)!;
        var defence = (attack.SlotUserId, attack.SlotFormationId);
        int won = victories[attack.PlayerId] = log.AttackerWin ? victories.GetValueOrDefault(attack.PlayerId) + 1 : 0;
        int held = stands[defence] = log.AttackerWin ? 0 : stands.GetValueOrDefault(defence) + 1;
        int before = told.Count;
        if (log.AttackerWin) tell(at, log.AttackerCamp, SIEGE_EVENT.SE_OFFENSIVE_STREAK, log.AttackerName, value: won);
        else tell(at, log.DefenserCamp, SIEGE_EVENT.SE_DEFENSE_STREAK, log.DefenserName, value: held);
        if (told.Count > before) return;
        if (!log.AttackerWin && keep.SlotCount > 1 && keep.SlotList.Count(slot => !SiegeMap.isTaken(slot, log.AttackerCamp)) == 1)
            tell(at, log.DefenserCamp, SIEGE_EVENT.SE_SAVE_KEEP, log.DefenserName, keep, log.AttackerCamp);
        else tell(at, log.AttackerCamp, log.AttackerWin ? SIEGE_EVENT.SE_BATTLE_WIN : SIEGE_EVENT.SE_BATTLE_LOSE, log.AttackerName, keep, log.DefenserCamp);
    }
}
