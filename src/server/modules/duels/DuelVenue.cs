using commdef;
using dbc;
using pb_arena;
using pb_common;
using pb_kept;
using server.battle;
using server.game;
using server.modules.battles;
using server.modules.chat;
using server.modules.monsters;
using server.store;
using Monster = pb_common.Monster;

namespace server.modules.duels;

/// <summary>
/// Teams that attack, and defences that stand while their owners are away. Residents do both too. Practice is fought in the same
/// way, but counts for nothing.
/// </summary>
abstract class DuelVenue(BATTLE_TYPE kind, Random random, Players players, Recordings recordings, Store store) : Venue(kind, random)
{
    const int practice = 1, attackers = 12, rarity = 4, mostAttacks = 3, daysToRemember = 7, attacksInSecond = 20;

    long second;
    int attacks;

    /// <summary>A server that has slept owes everybody some attacks. They are fought over a few seconds, so that the others can play meanwhile.</summary>
    protected bool isBusy => second == Now.seconds && attacks >= attacksInSecond;

    protected Players players { get; } = players;
    protected static int size => DBC.arenaConstants.battleMonsterMax;

    protected SharedDefences shared { get; } = new(store);

    /// <summary>Whoever has a defence takes part.</summary>
    protected Standings standings => field ??= new(players, store, player => defenceOf(player).Count > 0 ? scoreOf(player) : null);

    protected abstract IReadOnlyList<FormationMonster> defenceOf(Player player);
    protected abstract int scoreOf(Player player);

    protected int scoreOf(long id) => Residents.find(id) is { } resident ? Residents.score(resident) : players.open(id) is { } player ? scoreOf(player) : 0;

    /// <summary>Null for a resident.</summary>
    protected Player? find(long id) => Residents.find(id) == null ? players.open(id) : null;

    /// <summary>What has happened by itself since somebody last looked.</summary>
    protected abstract void update(Player player);

    /// <summary>Two who heal themselves would fight on for ever. As in a live duel there is an end, and a defence that stands until then has held.</summary>
    public override Rules rules(Encounter met) => new() { mostTurns = DBC.rtaBattleConstants.turnMax };

    public override void arrive(Player player) => update(player);

    public override void tick(Player player)
    {
        if (!isBusy) update(player);
    }

    public override void leave(Player player)
    {
        if (!player.isDeleted) return;
        standings.remove(player.id);
        recordings.release(listOfDefences(player.id));
    }

    /// <summary>Null for somebody who has none.</summary>
    protected Team? defence(long id)
    {
        if (Residents.find(id) is { } resident) return team(resident);
        return players.open(id) is { } player && Formation.team(player, Formation.lineup(defenceOf(player))) is { MemberCount: > 0 } defenders ? defenders : null;
    }

    static Team team(Resident resident)
    {
        var team = Team.CreateBuilder().SetUserId(resident.id).SetLeader(1);
        foreach (var (i, monster) in MonsterRecords.of(resident).Take(size).Index()) team.AddMember(Formation.member(i + 1, monster));
        return team.Build();
    }

    /// <param name="fault">How the answer calls a wrong team.</param>
    protected static Team team(Player player, IEnumerable<FormationMonster> places, Enum fault)
    {
        var lineup = Formation.lineup(places);
        Formation.check(player, [lineup], size, fault, mayBorrow: false);
        return Formation.team(player, lineup);
    }

    /// <summary>As others see it.</summary>
    protected static IEnumerable<RivalMonster> show(Team? team) => team?.MemberList.Select(static member => show(member.Position, member.Monster)) ?? [];

    static RivalMonster show(int position, Monster monster) => RivalMonster.CreateBuilder().SetPosition(position).SetTemplate(monster.Base.Template)
        .SetStar(monster.Star).SetLevel(monster.Level).SetTalentStar(monster.TalentStar)
        .SetPhysiqueHp(monster.Base.PhysiqueHp).SetPhysiqueDefense(monster.Base.PhysiqueDefense).SetPhysiqueAttack(monster.Base.PhysiqueAttack).Build();

    protected T practise<T>(Player player, Team own, Team rival, T answer)
    {
        begin(player, Start.CreateBuilder().SetId(practice).Build(), [own], [rival]);
        return answer;
    }

    protected static bool isPractice(Fight fight) => fight.met.Start.Id == practice;

    protected static long attackerOf(Fight fight) => fight.met.GetOwn(0).UserId;
    protected static long defenderOf(Fight fight) => fight.met.GetRival(0).UserId;

    /// <summary>Who met whom, with how it went. What it changed is up to the contest.</summary>
    protected BattleRecord.Builder note(Fight fight, long time)
    {
        var (attacker, defender) = (players.about(attackerOf(fight)), players.about(defenderOf(fight)));
        var record = BattleRecord.CreateBuilder().SetUtc(time).SetResult(fight.result).AddRangeAttackFormation(kinds(fight.met.GetOwn(0)))
            .AddRangeDefenseFormation(kinds(fight.met.GetRival(0)))
            .SetReplayId(recordings.keep(kind, fight.record(), DBC.arenaConstants.recordCount + 1, owners(fight)));
        if (attacker != null) record.SetAttackerId(attacker.id).SetAttackerName(attacker.name).SetAttackerLevel(attacker.level).SetAttackerTier(attacker.tier);
        if (defender != null) record.SetDefenserId(defender.id).SetDefenserName(defender.name).SetDefenserLevel(defender.level).SetDefenserTier(defender.tier);
        return record;
    }

    /// <summary>Attacks and defences are listed apart, so that many of the one do not cost the other its replays.</summary>
    static IEnumerable<long> owners(Fight fight)
    {
        if (Residents.find(attackerOf(fight)) == null) yield return attackerOf(fight);
        if (Residents.find(defenderOf(fight)) == null) yield return listOfDefences(defenderOf(fight));
    }

    static long listOfDefences(long defender) => long.MaxValue - defender;

    static IEnumerable<int> kinds(Team team) => team.MemberList.Select(static member => member.Monster.Base.Template);

    /// <summary>As many as the client lists, the newest first.</summary>
    protected static void add<T, B>(T record, IEnumerable<T> records, Func<B> clear, Func<T, B> add)
    {
        List<T> kept = [.. records.Prepend(record).Take(DBC.arenaConstants.recordCount + 1)];
        clear();
        foreach (var one in kept) add(one);
    }

    /// <summary>What a duel was worth: the attacker's tier says it, and the defender gets the opposite.</summary>
    protected static int worth(TIER attacker, bool won)
    {
        var tier = DBC.arenaTiers.GetValueOrDefault(attacker, Standings.lowest);
        return won ? tier.scoreWhenWin : tier.scoreWhenLose;
    }

    protected static ArenaHistory settle(ArenaHistory before, int gain, bool won, bool isAttack)
    {
        var after = before.ToBuilder().SetScore(Math.Max(Standings.lowest.scoreLowerBound, before.Score + gain));
        if (isAttack) after.SetOffenseCountTotal(before.OffenseCountTotal + 1).SetOffenseCountVictory(before.OffenseCountVictory + (won ? 1 : 0));
        else after.SetDefenseCountTotal(before.DefenseCountTotal + 1).SetDefenseCountVictory(before.DefenseCountVictory + (won ? 1 : 0));
        return after.Build();
    }

    protected static ArenaHistory place(Standings standings, long id, ArenaHistory history)
    {
        int rank = standings.rank(id, history.Score);
        return history.ToBuilder().SetRank(rank).SetRankRate10000(Rate.of(rank, Math.Max(standings.count, rank)))
            .SetTier(Standings.tier(history.Score, rank).tier).Build();
    }

    /// <summary>Residents try a player's defence at moments of their own, a few times a day.</summary>
    /// <param name="since">What was before has been fought already.</param>
    internal List<(Resident resident, long time)> visits(Player player, IEnumerable<Resident> near, long since, long until)
    {
        List<(Resident, long)> due = [];
        var candidates = near.Take(attackers).ToList();
        string deed = $"{kind} {player.id}";
        long first = Math.Max(since, until - daysToRemember * timeutil.DAY_SECOND);
        for (var day = DateTimeOffset.FromUnixTimeSeconds(first).LocalDateTime.Date; Now.at(day) <= until; day = day.AddDays(1))
        {
            // Not every day has 24 hours.
            long midnight = Now.at(day), length = Now.at(day.AddDays(1)) - midnight;
            due.AddRange(candidates.Where(resident => resident.daysAway == 0 && Residents.chance(deed, midnight, resident).Next(rarity) == 0)
                .Select(resident => (resident, time: Residents.moment(deed, midnight, length, resident, 1))).OrderBy(static visit => visit.time).Take(mostAttacks)
                .Where(visit => visit.time > since && visit.time <= until));
        }
        return due;
    }

    /// <summary>A resident attacks, and nobody looks.</summary>
    protected Fight attack(Resident resident, Team defence)
    {
        (second, attacks) = (Now.seconds, second == Now.seconds ? attacks + 1 : 1);
        var fight = new Fight(this, meet(Start.DefaultInstance, [team(resident)], [defence]));
        fight.playOut();
        return fight;
    }
}
