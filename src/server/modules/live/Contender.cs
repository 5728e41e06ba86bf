using dbc;
using pb_banpick;
using pb_kept;
using pb_monster;
using server.game;
using server.modules.battles;
using server.modules.monsters;

namespace server.modules.live;

/// <summary>One side of a live duel, with all that it has chosen.</summary>
sealed class Contender(long id)
{
    public long id { get; } = id;
    /// <summary>The server chooses for him.</summary>
    public Resident? resident { get; } = Residents.find(id);

    public SortedDictionary<int, Pick> picks { get; } = [];
    /// <summary>A slot of the rival; the other two are his own. 0 until they are chosen.</summary>
    public int ban, reserve, leader;
    /// <summary>He waits for the other one.</summary>
    public bool isDone;
    /// <summary>He has left while they choose, and has not asked for it again.</summary>
    public bool isElsewhere;

    /// <summary>His client has shown all that happened.</summary>
    public bool isReady;
    public int turns, instructionMs;

    /// <summary>The best that he can still call.</summary>
    public Pick? choose(Player? player, IReadOnlySet<int> taken, Random random)
    {
        if (player != null)
            return player.all<RawMonster>().Select(static monster => monster.Value).Where(monster => !taken.Contains(monster.Base.Template))
                .OrderByDescending(static monster => monster.Star).ThenByDescending(static monster => monster.Level)
                .ThenBy(static monster => monster.Id).FirstOrDefault() is { } best ? take(player, best.Id) : null;
        if (resident == null) return null;
        var own = MonsterRecords.of(resident).FindAll(monster => !taken.Contains(monster.Base.Template));
        if (own.Count > 0) return take(own[random.Next(own.Count)]);
        // Nobody's own six last for a whole duel, if the rival likes them too.
        var free = DBC.monsters.Values.Where(row => row.canSummon && !taken.Contains(row.id)).OrderBy(static row => row.id).ToList();
        if (free.Count == 0) return null;
        var (like, kind) = (MonsterRecords.of(resident)[0], free[random.Next(free.Count)].id);
        return take(like.ToBuilder().SetBase(MonsterRecords.body(kind)).ClearSpell().AddRangeSpell(MonsterRecords.spells(kind)).Build());
    }

    public static Pick take(Player player, int monsterId) =>
        new(monsterId, Formation.team(player, Formation.lineup([pb_common.FormationMonster.CreateBuilder().SetPosition(1).SetMonsterId(monsterId).Build()])));

    Pick take(pb_common.Monster monster) => new(0, Team.CreateBuilder().SetUserId(id).AddMember(Formation.member(1, monster)).Build());

    /// <summary>All but the one that was sent home. The reserve comes last.</summary>
    public Team team(int banned)
    {
        var team = picks.First().Value.alone.ToBuilder().ClearMember();
        int place = 0;
        foreach (var (slot, pick) in picks.OrderBy(pick => pick.Key == reserve))
        {
            if (slot == banned) continue;
            team.AddMember(pick.member.ToBuilder().SetPosition(++place));
            if (slot == leader) team.SetLeader(place);
            if (slot == reserve) team.SetReserve(place);
        }
        return team.Build();
    }

    /// <summary>As far as others may know it in this phase.</summary>
    public PlayerSituation situation(long viewer, BP_PHASE phase)
    {
        var situation = PlayerSituation.CreateBuilder().SetUserId(id);
        if (phase > BP_PHASE.BAN) situation.SetBanSlot(ban);
        if (phase > BP_PHASE.SET_RESERVE) situation.SetReserveSlot(reserve);
        if (phase > BP_PHASE.SET_LEADER) situation.SetLeaderSlot(leader);
        foreach (var (slot, pick) in picks)
        {
            var told = pick.tell(id, slot, viewer);
            situation.AddMonster(pb_banpick.Monster.CreateBuilder().SetSlot(slot).SetMonsterId(told.MonsterId).SetMonsterTemplate(told.MonsterTemplate)
                .SetLevel(told.Level).SetStar(told.Star).SetTalentStar(told.TalentStar));
        }
        return situation.Build();
    }
}
