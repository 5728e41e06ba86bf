using commdef;
using dbc;
using pb_guildwar;
using pb_kept;
using server.battle;
using server.game;
using server.modules.battles;

namespace server.modules.gwar;

/// <summary>Two guilds against each other. Whatever there is to know of their war follows from its beginning and its attacks.</summary>
sealed class GuildWar
{
    /// <summary>Attacks of residents are not recorded. Their numbers are below 0, and say which attack of which war it was.</summary>
    public const int attacksOfWar = 1000;

    readonly Chronicle chronicle;
    readonly Dictionary<long, int> lost = [];
    readonly Dictionary<long, List<long>> targets = [];
    readonly List<WarAttack> done = [];
    readonly List<(long at, Resident resident, int number)> visits;
    int visited;

    public int number { get; }
    public WarBegin begin { get; }
    public long end => begin.EndUtc;
    public IReadOnlyList<WarAttack> attacks => done;

    public GuildWar(Chronicle chronicle, int number, WarBegin begin)
    {
        (this.chronicle, this.number, this.begin) = (chronicle, number, begin);
        visits = [.. begin.SideList.SelectMany(static side => side.GuardList).Select(static guard => Residents.find(guard.UserId)).OfType<Resident>()
            .Where(static resident => resident.daysAway == 0)
            .SelectMany(resident => Enumerable.Range(0, DBC.gwarConstants.attackChanceMax)
                .Select(i => (at: Residents.moment("guildwar", begin.BeginUtc, end - begin.BeginUtc, resident, i), resident, i))).OrderBy(static visit => visit.at).ThenBy(static visit => visit.resident.id)];
        foreach (var (_, player, start) in chronicle.of<C_ATTACK_KEEP>(number)) remember(player, start.UserId);
        foreach (var (_, player, attack) in chronicle.of<WarAttack>(number))
        {
            if (Residents.find(player) != null) remember(player, attack.Log.DefenserId);
            count(attack);
        }
        visited = visits.FindLastIndex(visit => done.Exists(attack => (attack.Log.AttackerId, attack.Log.Time) == (visit.resident.id, visit.at))) + 1;
    }

    void remember(long attacker, long target)
    {
        if (!targets.TryGetValue(attacker, out var known)) targets[attacker] = known = [];
        known.Add(target);
    }

    void count(WarAttack attack)
    {
        done.Add(attack);
        lost[attack.Log.DefenserId] = lost.GetValueOrDefault(attack.Log.DefenserId) + attack.RoundList.Sum(static round => round.KeepHpLost);
    }

    public WarSide sideOf(long guildId) => begin.SideList.First(side => side.GuildId == guildId);
    public WarSide rivalOf(long guildId) => begin.SideList.First(side => side.GuildId != guildId);
    WarSide rivalOf(WarGuard guard) => begin.SideList.First(side => !side.GuardList.Contains(guard));
    public WarGuard? guard(long userId) => begin.SideList.SelectMany(static side => side.GuardList).FirstOrDefault(guard => guard.UserId == userId);

    public int hp(long keep) => DBC.gwarConstants.keepMaxHp - lost.GetValueOrDefault(keep);
    public IReadOnlyList<long> attackedBy(long userId) => targets.GetValueOrDefault(userId) ?? [];

    /// <summary>None for somebody who has been with the other guild: nobody changes sides.</summary>
    public int chances(long userId, long guildId) => rivalOf(guildId).MemberList.Contains(userId)
        || attackedBy(userId).Any(target => sideOf(guildId).GuardList.Any(guard => guard.UserId == target))
        ? 0 : Math.Max(0, DBC.gwarConstants.attackChanceMax - attackedBy(userId).Count);

    /// <summary>What is left of all keeps of a side, in ten-thousandths.</summary>
    public int share(WarSide side) => Rate.of(side.GuardList.Sum(guard => hp(guard.UserId)), side.GuardCount * DBC.gwarConstants.keepMaxHp);

    public KeepRecord record(long keep)
    {
        int count(int round, bool held) => done.Count(attack => attack.Log.DefenserId == keep && (attack.GetRound(round).BattleResult != BATTLE_RESULT.BR_WIN) == held);
        return KeepRecord.CreateBuilder().SetVictory1Count(count(0, true)).SetLose1Count(count(0, false)).SetVictory2Count(count(1, true))
            .SetLose2Count(count(1, false)).Build();
    }

    /// <summary>What members have earned in it, the most first.</summary>
    public List<Contribution> contributions(long guildId)
    {
        var defenders = rivalOf(guildId).GuardList.Select(static guard => guard.UserId).ToHashSet();
        return [.. done.Where(attack => defenders.Contains(attack.Log.DefenserId)).GroupBy(static attack => attack.Log.AttackerId)
            .Select(static member => Contribution.CreateBuilder().SetUserId(member.Key)
                .SetGuildpoint(member.Sum(static attack => attack.RoundList.Sum(static round => round.Guildpoint))).Build())
            .OrderByDescending(static member => member.Guildpoint).ThenBy(static member => member.UserId)];
    }

    /// <summary>The attack is gone from now on, however it ends.</summary>
    public void start(long attacker, C_ATTACK_KEEP request)
    {
        chronicle.add(number, Now.seconds, attacker, request);
        remember(attacker, request.UserId);
    }

    /// <param name="winners">The camp that has won, for each round.</param>
    public WarAttack finish(Person attacker, WarGuard target, IReadOnlyList<Team> teams, IReadOnlyList<int> winners, long at, long replay, int chance = 0)
    {
        int left = hp(target.UserId), worth = DBC.gwarTiers.GetValueOrDefault(rivalOf(target).Tier)?.battlePointBase ?? 0;
        var attack = WarAttack.CreateBuilder().SetChance(chance);
        foreach (int winner in winners)
        {
            bool won = winner == 1;
            int taken = won ? Math.Min(left, GwarConstants.roundHp) : 0;
            left -= taken;
            attack.AddRound(BattleRoundResult.CreateBuilder().SetBattleResult(won ? BATTLE_RESULT.BR_WIN : BATTLE_RESULT.BR_LOSE).SetKeepHpLost(taken)
                .SetGuildpoint(won ? worth : 0));
        }
        BattleLogRound round(int i) =>
            BattleLogRound.CreateBuilder().SetAttackerWin(winners[i] == 1).AddRangeAttackMonster(WarTeams.kinds(teams[i]))
                .AddRangeDefenseMonster(WarTeams.kinds(target.GetTeam(i))).Build();
        var over = attack.SetLog(BattleLog.CreateBuilder().SetAttackerId(attacker.id).SetAttackerName(attacker.name).SetDefenserId(target.UserId)
            .SetDefenserName(target.Name)
            .SetRound1(round(0)).SetRound2(round(1)).SetTime(at).SetReplayId(replay)).Build();
        chronicle.add(number, at, attacker.id, over);
        count(over);
        return over;
    }

    /// <summary>The battle of an attack that nobody has recorded; null if there is none.</summary>
    public Encounter? meet(int index)
    {
        if (done.ElementAtOrDefault(index) is not { Chance: not 0 } attack) return null;
        return Encounter.CreateBuilder().SetId(attack.Chance).SetKind(BATTLE_TYPE.BTL_GUILDWAR).SetStart(Start.DefaultInstance).SetBeganMs(attack.Log.Time * 1000)
            .AddRangeOwn(guard(attack.Log.AttackerId)!.TeamList).AddRangeRival(guard(attack.Log.DefenserId)!.TeamList).Build();
    }

    /// <summary>Residents attack at moments of their own. In whatever steps the time goes by, they do the same.</summary>
    public void advance(long until)
    {
        for (; visited < visits.Count && visits[visited].at <= until; visited++)
        {
            var (at, resident, number) = visits[visited];
            var rivals = begin.SideList.First(side => side.GuardList.All(guard => guard.UserId != resident.id)).GuardList;
            var open = rivals.Where(guard => hp(guard.UserId) > 0 && !attackedBy(resident.id).Contains(guard.UserId)).ToList();
            if (open.Count == 0) continue;
            var chance = Residents.chance("guildwar", at, resident, number);
            int weakest = open.Min(guard => hp(guard.UserId));
            var target = open.Where(guard => hp(guard.UserId) == weakest).ElementAt(chance.Next(open.Count(guard => hp(guard.UserId) == weakest)));
            var teams = guard(resident.id)!.TeamList;
            int luck = chance.Next(1, int.MaxValue);
            var battle = new Battle(new(luck), Muster.rounds(teams, target.TeamList, BATTLE_SCENE.GWAR));
            battle.playOut();
            remember(resident.id, target.UserId);
            finish(Residents.about(resident), target, [.. teams], battle.results, at, -(this.number * (long)attacksOfWar + done.Count), luck);
        }
    }
}
