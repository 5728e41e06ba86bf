using commdef;
using dbc;
using pb_kept;
using pb_siege;
using server.battle;
using server.game;
using server.modules.battles;
using server.modules.gwar;

namespace server.modules.siege;

/// <summary>Residents come at moments of their own. In whatever steps the time goes by, they do the same.</summary>
sealed partial class Siege
{
    /// <summary>Battles between residents are not recorded. Their numbers are below 0, and say which one of which siege it was.</summary>
    const int battlesOfSiege = 1000;
    const int visitsOfResident = 6;

    /// <summary>So long nobody gets in the way of a player who fights.</summary>
    const int courtesy = 10 * SiegeClock.minute;

    readonly List<(long at, Resident resident, int number)> visits;
    int visited;

    /// <summary>No two come in the same second, so that their order is clear.</summary>
    List<(long at, Resident resident, int number)> plan()
    {
        var planned = begin.SideList.SelectMany(static side => side.GuardList).Where(static guard => guard.TeamCount > 0)
            .Select(static guard => Residents.find(guard.UserId)).OfType<Resident>()
            .SelectMany(resident => Enumerable.Range(0, visitsOfResident)
                .Select(i => (at: clock.after(Residents.moment("siege", begin.BeginUtc, SiegeClock.minutes * SiegeClock.minute, resident, i) - begin.BeginUtc),
                    resident, i)))
            .OrderBy(static visit => visit.at).ThenBy(static visit => visit.resident.id).ThenBy(static visit => visit.i).ToList();
        for (int i = 1; i < planned.Count; i++) planned[i] = planned[i] with { at = Math.Max(planned[i].at, planned[i - 1].at + 1) };
        return planned;
    }

    /// <summary>Lets everything happen that is due by now.</summary>
    public void advance(long until)
    {
        for (; visited < visits.Count && visits[visited].at <= until; visited++)
        {
            var (at, resident, number) = visits[visited];
            pass(at);
            if (decided == 0) visit(resident, number);
        }
        pass(until);
    }

    void visit(Resident resident, int number)
    {
        var (camp, chance) = (campOf(resident.id), Residents.chance("siege", now, resident, number));
        var open = map.all.Where(keep => map.isOpen(keep, camp, now)).ToList();
        if (open.Find(static keep => keep.SlotCount == 0) is { } empty)
        {
            happen(resident.id, C_OCCUPY_EMPTY_KEEP.CreateBuilder().SetKeepId(empty.KeepId).Build());
            return;
        }
        var targets = open.SelectMany(keep => keep.SlotList.Where(slot => !SiegeMap.isTaken(slot, camp))
            .Select(slot => (keep, slot, left: keep.SlotList.Count(other => !SiegeMap.isTaken(other, camp)))))
            .Where(target => !isWanted(camp, target.keep.KeepId, target.slot)).ToList();
        if (targets.Count == 0) return;
        int weakest = targets.Min(static target => target.left);
        var choices = targets.FindAll(target => target.left == weakest);
        var (keep, slot, _) = choices[chance.Next(choices.Count)];
        if (force(guard(resident.id)!, SiegeMap.limitOf(keep)) is not { } team || defence(slot.UserId, slot.FormationId) is not { } rival) return;
        int luck = chance.Next(1, int.MaxValue);
        var battle = new Battle(new(luck), Muster.rounds([team], [rival], BattleHelper.getScene(BATTLE_TYPE.BTL_SIEGE)));
        battle.playOut();
        finish(Attacking.CreateBuilder().SetPlayerId(resident.id).SetKeep(keep.KeepId).SetSlotUserId(slot.UserId).SetSlotFormationId(slot.FormationId).Build(),
            keep.CampId, team, rival, battle.results[0] == 1,
            -(this.number * (long)battlesOfSiege + done.Count), luck);
    }

    /// <summary>A player of this camp fights there, or is about to.</summary>
    bool isWanted(int camp, int keep, KeepSlot slot) =>
        waitingOf(camp).Any(one => one.Keep == keep && one.SlotUserId == slot.UserId && one.SlotFormationId == slot.FormationId)
        || fighting.Any(one => campOf(one.Key) == camp && one.Value.target.KeepId == keep && one.Value.target.UserId == slot.UserId
        && one.Value.target.FormationId == slot.FormationId && now - one.Value.at < courtesy);

    /// <summary>Whom he can still wake, without those whom the keep does not let in.</summary>
    Team? force(WarGuard guard, SIEGE_KEEP_LIMIT limit) => guard.TeamList.Select(team => fit(team, limit))
        .Select(team => (team, cost: cost(guard.UserId, team.MemberList.Select(static member => member.Monster.Id))))
        .Where(one => one.team.MemberCount > 0 && one.cost <= energy(guard.UserId)).OrderByDescending(static one => one.team.MemberCount)
        .ThenBy(static one => one.cost).FirstOrDefault().team;

    static Team fit(Team team, SIEGE_KEEP_LIMIT limit)
    {
        var fitting = team.ToBuilder().ClearMember().Build();
        foreach (var member in team.MemberList)
            if (fitting.ToBuilder().AddMember(member).Build() is var more && SiegeMap.lets(limit, more)) fitting = more;
        return fitting;
    }

    /// <param name="camp">Where the defence stands.</param>
    /// <param name="chance">Of a battle that nobody has recorded.</param>
    public void finish(Attacking attack, int camp, Team own, Team rival, bool isWon, long replay, int chance = 0)
    {
        var log = BattleLog.CreateBuilder().SetTime(now).SetKeepId(attack.Keep).SetAttackerCamp(campOf(attack.PlayerId))
            .SetAttackerName(guard(attack.PlayerId)!.Name).SetDefenserCamp(camp).SetDefenserName(guard(attack.SlotUserId)!.Name)
            .SetAttackerWin(isWon).AddRangeAttackFormation(WarTeams.kinds(own)).AddRangeDefenseFormation(WarTeams.kinds(rival)).SetReplayId(replay);
        var over = SiegeAttack.CreateBuilder().SetAttack(attack).SetLog(log);
        happen(attack.PlayerId, (chance == 0 ? over : over.SetChance(chance).SetTeam(own)).Build());
    }

    /// <summary>Of which siege it was, by the number of a battle that nobody has recorded.</summary>
    public static int ofReplay(long id) => -id / battlesOfSiege is > 0 and <= int.MaxValue and var war ? (int)war : 0;

    /// <summary>Null if there was none.</summary>
    public Encounter? meet(long replay)
    {
        if (done.Find(attack => attack.Log.ReplayId == replay) is not { Chance: not 0 } over
            || defence(over.Attack.SlotUserId, over.Attack.SlotFormationId) is not { } rival) return null;
        return Encounter.CreateBuilder().SetId(over.Chance).SetKind(BATTLE_TYPE.BTL_SIEGE).SetStart(Start.DefaultInstance).SetBeganMs(over.Log.Time * 1000)
            .AddOwn(over.Team).AddRival(rival).Build();
    }
}
