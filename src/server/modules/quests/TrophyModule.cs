using commdef;
using dbc;
using pb_common;
using pb_quest;
using pb_user;
using protocol;
using server.game;
using server.modules.chat;

namespace server.modules.quests;

/// <summary>Trophies for what players reach in the long run. They choose some of them for their profile.</summary>
sealed class TrophyModule : IServerModule
{
    public void register(Router router)
    {
        router.tell<Trophy>(static (_, _, after) => after == null ? null : S_NEW_TROPHY.CreateBuilder().SetTrophy(after).Build());
        router.on<C_SET_PROFILE_TROPHY>(choose);
    }

    /// <summary>Those that have not been shown yet come once more, behind the list of all.</summary>
    public IEnumerable<Message> initial(Player player) => player.all<S_NEW_TROPHY>().Select(static trophy => trophy.Value);

    public static void give(Player player, Trophy trophy)
    {
        player.all<Trophy>().put(trophy.Id, trophy);
        player.all<S_NEW_TROPHY>().put(trophy.Id, S_NEW_TROPHY.CreateBuilder().SetTrophy(trophy).Build());
    }

    /// <summary>Of each group the client shows only the best.</summary>
    public static void seen(Player player, int id)
    {
        if (!DBC.trophies.TryGetValue(id, out var shown)) return;
        foreach (int other in player.all<S_NEW_TROPHY>().Select(static trophy => trophy.Key)
            .Where(other => DBC.trophies.GetValueOrDefault(other) is { } row && row.groupId == shown.groupId && row.priority <= shown.priority).ToList())
            player.all<S_NEW_TROPHY>().remove(other);
    }

    public void tick(Player player)
    {
        foreach (var row in DBC.trophies.Values)
            if (player.all<Trophy>().find(row.id) == null && isReached(player, row))
            {
                var trophy = Trophy.CreateBuilder().SetId(row.id).SetUtc(Now.seconds).Build();
                give(player, trophy);
                GreatNews.earned(player, trophy);
            }
    }

    static bool isReached(Player player, TrophyTemplate row) => row.conditionType switch
    {
        TROPHY_CONDITION.TC_USER_LEVEL => player.user.Level >= row.conditionParam1,
        TROPHY_CONDITION.TC_ARENA_TALLY => (int)player.get<pb_arena.S_INIT>().HistoryPrev.Tier >= row.conditionParam1,
        TROPHY_CONDITION.TC_RTA_TALLY => (int)player.get<pb_rta.S_INIT>().HistoryPrev.Tier >= row.conditionParam1,
        TROPHY_CONDITION.TC_MONSTER_SCHOOL_COLLECT =>
            player.get<pb_monster.S_INIT>().CollectedMonsterList.Count(template => (int)DBC.monsters[template].school == row.conditionParam1) >= row.conditionParam2,
        TROPHY_CONDITION.TC_SCENARIO_CLEAR => Standing.hasWonAll(player, (DIFFICULTY)row.conditionParam1),
        TROPHY_CONDITION.TC_TOWER_CLEAR =>
            Standing.towerTop(player, (TOWER_DIFFICULTY)row.conditionParam1) >= DBC.towerFloors[(TOWER_DIFFICULTY)row.conditionParam1].Count,
        TROPHY_CONDITION.TC_BORN_STAR_TO_X_LEVEL =>
            Standing.monsters(player, monster => DBC.monsters[monster.Base.Template].defaultStar == row.conditionParam1 && monster.Level >= row.conditionParam2) > 0,
        _ => false
    };

    static S_SET_PROFILE_TROPHY choose(Player player, C_SET_PROFILE_TROPHY request)
    {
        if (request.TrophyCount > DBC.constants.profileTrophyMaxCount) throw new Refused(S_SET_PROFILE_TROPHY.Types.ERROR_CODE.COUNT_LIMIT);
        if (request.TrophyList.Any(id => player.all<Trophy>().find(id) == null)) throw new Refused(S_SET_PROFILE_TROPHY.Types.ERROR_CODE.NO_TROPHY);
        player.set(request);
        return S_SET_PROFILE_TROPHY.CreateBuilder().AddRangeTrophy(request.TrophyList).Build();
    }

    /// <summary>What others see of them. A better one has taken the place of the one that was chosen.</summary>
    public static IEnumerable<Trophy> shown(Player player) => player.get<C_SET_PROFILE_TROPHY>().TrophyList.Select(DBC.trophies.GetValueOrDefault).OfType<TrophyTemplate>()
        .Select(chosen => player.all<Trophy>().Select(static trophy => trophy.Value).Where(trophy => DBC.trophies.GetValueOrDefault(trophy.Id)?.groupId == chosen.groupId)
            .MaxBy(static trophy => DBC.trophies[trophy.Id].priority)).OfType<Trophy>();
}
