using pb_chat;
using pb_kept;
using pb_siege;
using protocol;
using server.game;
using server.modules.gwar;
using CampView = runtime.siege.Camp;

namespace server.modules.siege;

/// <summary>
/// Three guilds on a map of keeps. Whatever there is to know of their siege follows from its beginning and from what has happened
/// since: requests of players as they came, and battles that are over.
/// </summary>
sealed partial class Siege
{
    public const int camps = 3;
    const int rebuilding = 15 * SiegeClock.minute;

    readonly Chronicle chronicle;
    readonly SiegeClock clock;
    readonly List<WarGuard>[] guards;
    readonly int[] points = new int[camps + 1];
    readonly Dictionary<long, int> spent = [];
    readonly Dictionary<(long user, int monster), int> used = [];
    readonly Dictionary<long, Contribution> earned = [];
    readonly Dictionary<long, (C_ATTACK_KEEP target, long at)> fighting = [];
    readonly List<SiegeAttack> done = [];
    readonly List<(int camp, int keep)> marked = [];
    readonly List<(int camp, Attacking attack)> waiting = [];
    readonly List<(int camp, PostwarAttacked target)> raided = [];
    int minutes;

    public int number { get; }
    public WarBegin begin { get; }
    public SiegeMap map { get; } = new();

    /// <summary>Up to which second everything has happened.</summary>
    public long now { get; private set; }

    /// <summary>When it was won; 0 before that.</summary>
    public long decided { get; private set; }
    public long end => decided == 0 ? begin.EndUtc + SiegeClock.skirmish : decided + SiegeClock.skirmish;
    public WAR_STATUS status => decided == 0 ? WAR_STATUS.WS_NONE : now < end ? WAR_STATUS.WS_POSTWAR : WAR_STATUS.WS_END;

    /// <summary>No break, and nothing decided.</summary>
    public bool isFighting => decided == 0 && clock.isFighting(now);

    public IReadOnlyList<SiegeAttack> attacks => done;

    public Siege(Chronicle chronicle, int number, WarBegin begin)
    {
        this.chronicle = chronicle;
        this.number = number;
        this.begin = begin;
        clock = new(begin.BeginUtc);
        now = begin.BeginUtc;
        guards = [.. begin.SideList.Select(static side => side.GuardList.ToList())];
        foreach (var row in DBC.siegeKeeps.Values)
            map.set(Keep.CreateBuilder().SetKeepId(row.id).SetCampId(row.camp).SetIsAlone(false).SetPrepareEndTime(0)
                .AddRangeSlot(begin.GetSide(row.camp - 1).PresetList.Where(preset => preset.Number == row.number).SelectMany(static preset => preset.SlotList)
                    .Where(slot => defence(slot.UserId, slot.FormationId) != null).Select(static slot => emptySlot(slot.UserId, slot.FormationId))).Build());
        visits = plan();
        foreach (var (at, player, deed) in chronicle.all(number))
        {
            pass(at);
            apply(at, player, deed);
        }
        visited = visits.Count(visit => visit.at <= now);
    }

    static KeepSlot emptySlot(long userId, int defence) => KeepSlot.CreateBuilder().SetUserId(userId).SetFormationId(defence).Build();

    public WarSide sideOf(int camp) => begin.GetSide(camp - 1);
    public IReadOnlyList<WarGuard> guardsOf(int camp) => guards[camp - 1];

    /// <summary>0 for a guild that is none of the three.</summary>
    public int campOfGuild(long guildId) => begin.SideList.ToList().FindIndex(side => side.GuildId == guildId) + 1;

    /// <summary>Whoever has been with one of the three stays with it. 0 for somebody who came from elsewhere.</summary>
    public int campOf(long userId) => Array.FindIndex(guards, side => side.Exists(guard => guard.UserId == userId)) + 1;
    public WarGuard? guard(long userId) => guards.SelectMany(static side => side).FirstOrDefault(guard => guard.UserId == userId);

    public Team? defence(long userId, int number) => guard(userId) is { } owner && owner.DefenceList.ToList().IndexOf(number) is >= 0 and var i ? owner.GetTeam(i) : null;

    public int energy(long userId) => Math.Max(0, DBC.siegeConstants.siegeEnergyMax - spent.GetValueOrDefault(userId));
    public IEnumerable<(int monster, int count)> usedBy(long userId) => used.Where(one => one.Key.user == userId).Select(static one => (one.Key.monster, one.Value));

    /// <summary>The more often somebody has fought, the more it takes to wake him again.</summary>
    public int cost(long userId, IEnumerable<int> monsters) => monsters.Sum(monster => 1 + used.GetValueOrDefault((userId, monster)));

    public int pointsOf(int camp) => points[camp];
    public IEnumerable<int> marksOf(int camp) => marked.Where(mark => mark.camp == camp).Select(static mark => mark.keep);
    public IEnumerable<Attacking> waitingOf(int camp) => waiting.Where(one => one.camp == camp).Select(static one => one.attack);
    public IEnumerable<PostwarAttacked> raidedBy(int camp) => raided.Where(one => one.camp == camp).Select(static one => one.target);

    /// <summary>The first one first.</summary>
    public List<int> places => [.. Enumerable.Range(1, camps).OrderByDescending(pointsOf).ThenByDescending(camp => map.count(camp, decided).active)];

    /// <summary>What members have earned, the most first.</summary>
    public List<Contribution> contributions(int camp) => [.. earned.Values.Where(one => campOf(one.UserId) == camp)
        .OrderByDescending(static one => one.Contribution_).ThenByDescending(static one => one.PostwarContribution).ThenBy(static one => one.UserId)];

    public (int held, int lost) record(long userId, int defence)
    {
        var met = done.FindAll(attack => attack.Attack.SlotUserId == userId && attack.Attack.SlotFormationId == defence);
        return (met.Count(static attack => !attack.Log.AttackerWin), met.Count(static attack => attack.Log.AttackerWin));
    }

    /// <summary>Something happens now. Everything that was due before has happened already.</summary>
    public void happen(long player, Message deed)
    {
        chronicle.add(number, now, player, deed);
        apply(now, player, deed);
    }

    /// <summary>Each minute that is fought brings what the keeps give.</summary>
    void pass(long until)
    {
        for (; decided == 0 && clock.after((minutes + 1) * SiegeClock.minute) is var at && at <= until; minutes++)
        {
            for (int camp = 1; camp <= camps; camp++) points[camp] += new CampView(Camp.CreateBuilder().SetKeepCountActive(map.count(camp, at).active).Build()).getSpeed();
            if (points.Max() < DBC.siegeConstants.resourcePointVictory && minutes + 1 < SiegeClock.minutes) continue;
            decided = at;
            tell(at, places[0], SIEGE_EVENT.SE_VICTORY_GUILD, "");
        }
        now = Math.Max(now, until);
    }

    void apply(long at, long player, Message deed)
    {
        int camp = campOf(player);
        switch (deed)
        {
            case WarSide more: guards[campOfGuild(more.GuildId) - 1].AddRange(more.GuardList); break;
            case C_ATTACK_KEEP start:
                spend(player, start.MonsterList.Select(static member => member.MonsterId));
                fighting[player] = (start, at);
                waiting.RemoveAll(one => one.attack.PlayerId == player);
                var attacked = map.find(start.KeepId)!;
                tell(at, camp, SIEGE_EVENT.SE_BATTLE_START, guard(player)!.Name, attacked, attacked.CampId);
                break;
            case C_ATTACK_POSTWAR start: spend(player, start.MonsterList.Select(static member => member.MonsterId)); break;
            case SiegeAttack attack: count(at, attack); break;
            case C_PUT_IN_KEEP put: change(put.KeepId, slots => slots.Add(emptySlot(put.UserId, put.FormationId))); break;
            case C_TAKE_OUT_KEEP take: change(take.KeepId, slots => slots.RemoveAll(slot => slot.UserId == take.UserId && slot.FormationId == take.FormationId)); break;
            case C_OCCUPY_EMPTY_KEEP enter:
                tell(at, camp, SIEGE_EVENT.SE_OCCUPY_KEEP, guard(player)!.Name, map.find(enter.KeepId));
                capture(at, enter.KeepId, camp);
                break;
            case C_MARK mark: marked.Add((camp, mark.KeepId)); break;
            case C_CANCEL_MARK mark: marked.Remove((camp, mark.KeepId)); break;
            case C_REGISTER_ATTACK wish:
                waiting.RemoveAll(one => one.attack.PlayerId == player);
                waiting.Add((camp, Attacking.CreateBuilder().SetPlayerId(player).SetKeep(wish.KeepId).SetSlotUserId(wish.UserId)
                    .SetSlotFormationId(wish.FormationId).Build()));
                break;
            case C_UNREGISTER_ATTACK: waiting.RemoveAll(one => one.attack.PlayerId == player); break;
        }
    }

    void spend(long userId, IEnumerable<int> monsters)
    {
        List<int> all = [.. monsters];
        spent[userId] = spent.GetValueOrDefault(userId) + cost(userId, all);
        foreach (int monster in all) used[(userId, monster)] = used.GetValueOrDefault((userId, monster)) + 1;
    }

    void earn(long userId, int contribution = 0, int postwar = 0)
    {
        var before = earned.GetValueOrDefault(userId) ?? Contribution.CreateBuilder().SetUserId(userId).Build();
        earned[userId] = before.ToBuilder().SetContribution_(before.Contribution_ + contribution).SetPostwarContribution(before.PostwarContribution + postwar).Build();
    }

    void change(int keepId, Action<List<KeepSlot>> how)
    {
        var keep = map.find(keepId)!;
        var slots = keep.SlotList.ToList();
        how(slots);
        map.set(keep.ToBuilder().ClearSlot().AddRangeSlot(slots).Build());
    }

    void count(long at, SiegeAttack over)
    {
        var (attack, log) = (over.Attack, over.Log);
        done.Add(over);
        fighting.Remove(attack.PlayerId);
        if (over.HasTeam) spend(attack.PlayerId, over.Team.MemberList.Select(static member => member.Monster.Id));
        int worth = DBC.siegeConstants.victoryContributionAttack;
        if (decided != 0)
        {
            if (!log.AttackerWin) return;
            raided.Add((log.AttackerCamp, PostwarAttacked.CreateBuilder().SetCampId(log.DefenserCamp).SetUserId(attack.SlotUserId)
                .SetFormationId(attack.SlotFormationId).Build()));
            earn(attack.PlayerId, postwar: worth);
            return;
        }
        report(at, over);
        if (!log.AttackerWin)
        {
            earn(attack.SlotUserId, DBC.siegeConstants.victoryContributionDefense);
            return;
        }
        earn(attack.PlayerId, worth);
        waiting.RemoveAll(one => one.camp == log.AttackerCamp && one.attack.Keep == attack.Keep && one.attack.SlotUserId == attack.SlotUserId
            && one.attack.SlotFormationId == attack.SlotFormationId);
        change(attack.Keep, slots =>
        {
            int i = slots.FindIndex(slot => slot.UserId == attack.SlotUserId && slot.FormationId == attack.SlotFormationId);
            if (i >= 0 && !SiegeMap.isTaken(slots[i], log.AttackerCamp))
                slots[i] = slots[i].ToBuilder().AddTaker(SlotTaker.CreateBuilder().SetCampId(log.AttackerCamp).SetUserId(attack.PlayerId)).Build();
        });
        var keep = map.find(attack.Keep)!;
        if (!keep.SlotList.All(slot => SiegeMap.isTaken(slot, log.AttackerCamp))) return;
        bool isAlone = keep.SlotList.All(slot => slot.TakerList.Any(taker => taker.UserId == attack.PlayerId));
        tell(at, log.AttackerCamp, isAlone ? SIEGE_EVENT.SE_TAKE_KEEP_ALONE : SIEGE_EVENT.SE_DIVIDE_KEEP, log.AttackerName, keep, keep.CampId);
        capture(at, keep.KeepId, log.AttackerCamp);
    }

    /// <summary>The beaten go home, and the keep is rebuilt. Residents move in at once.</summary>
    void capture(long at, int keepId, int camp)
    {
        map.set(Keep.CreateBuilder().SetKeepId(keepId).SetCampId(camp).SetIsAlone(false).SetPrepareEndTime(clock.done(at, rebuilding)).Build());
        waiting.RemoveAll(one => one.attack.Keep == keepId);
        marked.Remove((camp, keepId));
        change(keepId, slots => slots.AddRange(idle(camp)
            .Where(one => Residents.find(one.guard.UserId) != null && SiegeMap.lets(SiegeMap.limitOf(map.find(keepId)!), one.team))
            .Take(Plans.slotsOfResidents).Select(static one => emptySlot(one.guard.UserId, one.number))));
        tell(at, camp, SIEGE_EVENT.SE_ACTIVE_KEEP_COUNT_OVER, "", value: map.all.Count(keep => keep.CampId == camp));
    }

    /// <summary>Defences at the base of a camp, the strongest first.</summary>
    public IEnumerable<(WarGuard guard, int number, Team team)> idle(int camp)
    {
        var busy = map.all.Where(keep => keep.CampId == camp).SelectMany(static keep => keep.SlotList).Select(static slot => (slot.UserId, slot.FormationId)).ToHashSet();
        return guardsOf(camp).OrderByDescending(static guard => guard.Level)
            .SelectMany(static guard => guard.DefenceList.Zip(guard.TeamList, (number, team) => (guard, number, team)))
            .Where(one => !busy.Contains((one.guard.UserId, one.number)));
    }
}
