using pb_kept;
using pb_siege;
using server.game;
using server.modules.gwar;

namespace server.modules.siege;

/// <summary>A siege as clients see it.</summary>
static class SiegeViews
{
    public static Camp.Builder camp(Siege siege, int camp)
    {
        var (side, (active, alone)) = (siege.sideOf(camp), siege.map.count(camp, siege.now));
        return Camp.CreateBuilder().SetCampId(camp).SetGuildId(side.GuildId).SetGuildName(side.Name).SetTier(side.Tier).SetScore(side.Score)
            .SetPoint(siege.pointsOf(camp)).SetKeepCountActive(active).SetKeepCountAlone(alone)
            .AddRangeParticipant(siege.guardsOf(camp)
                .Select(static guard => Participant.CreateBuilder().SetUserId(guard.UserId).SetUserName(guard.Name).SetUserLevel(guard.Level)
                    .SetArenaTier(guard.Tier).Build()));
    }

    /// <summary>What is left of a guild that is no more.</summary>
    public static CampEscape.Builder escape(Siege siege, int camp) => CampEscape.CreateBuilder().SetCampId(camp).SetGuildName(siege.sideOf(camp).Name);

    /// <param name="player">To whom it is shown.</param>
    /// <param name="own">His camp.</param>
    public static WarInfo war(Siege siege, Guilds guilds, long player, int own)
    {
        var war = WarInfo.CreateBuilder().SetStatus(siege.status).SetPostwarEndUtc(siege.decided == 0 ? 0 : siege.end).AddRangeKeep(siege.map.all)
            .AddRangeMonsterUsedCount(siege.usedBy(player).OrderBy(static one => one.monster)
                .Select(static one => MonsterUsedCount.CreateBuilder().SetMonsterId(one.monster).SetCount(one.count).Build()))
            .AddRangePlayer(siege.guardsOf(own).Select(guard => pb_siege.Player.CreateBuilder().SetUserId(guard.UserId)
                .SetRemainEnergy(siege.energy(guard.UserId)).Build()));
        for (int camp = 1; camp <= Siege.camps; camp++)
        {
            if (guilds.find(siege.sideOf(camp).GuildId) != null) war.AddCamp(SiegeViews.camp(siege, camp));
            else war.AddCampEscape(escape(siege, camp));
        }
        return war.Build();
    }

    static FormationEnemy enemy(Siege siege, Guilds guilds, long userId, int number, Team team)
    {
        var (held, lost) = siege.record(userId, number);
        var (allHeld, allLost) = Defences.record(guilds.find(siege.sideOf(siege.campOf(userId)).GuildId), siege, userId, number);
        return FormationEnemy.CreateBuilder().SetUserId(userId).SetFormationId(number).AddRangeMonster(WarTeams.show(team)).SetCurVictoryCount(held)
            .SetCurLoseCount(lost).SetTotalVictoryCount(allHeld).SetTotalLoseCount(allLost).Build();
    }

    /// <summary>Who defends a keep, seen from outside.</summary>
    public static S_QUERY_ENEMY_FORMATION garrison(Siege siege, Guilds guilds, Keep keep) => S_QUERY_ENEMY_FORMATION.CreateBuilder().SetKeepId(keep.KeepId)
        .AddRangeFormation(keep.SlotList.Select(slot => enemy(siege, guilds, slot.UserId, slot.FormationId, siege.defence(slot.UserId, slot.FormationId)!))).Build();

    /// <summary>Who has stayed at the base of a camp.</summary>
    public static S_QUERY_ENEMY_BASE reserves(Siege siege, Guilds guilds, int camp) =>
        S_QUERY_ENEMY_BASE.CreateBuilder().SetCampId(camp)
            .AddRangeFormation(siege.idle(camp).Select(one => enemy(siege, guilds, one.guard.UserId, one.number, one.team))).Build();
}
