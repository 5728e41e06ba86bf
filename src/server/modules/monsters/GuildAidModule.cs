using commdef;
using pb_monster;
using protocol;
using server.game;
using server.modules.quests;
using Monster = pb_common.Monster;

namespace server.modules.monsters;

/// <summary>Members of a guild lend each other the monster that they show, each for one battle a day.</summary>
sealed class GuildAidModule(Players players, Guilds guilds) : IServerModule
{
    public void register(Router router) { }

    public IEnumerable<Message> initial(Player player)
    {
        yield return state(player);
    }

    /// <summary>What was used is told when it happens.</summary>
    public void follow(Player player) => player.follow(state(player), static (before, now) =>
        before.AidCount > 0 && now.AidCount == 0 ? [S_GUILD_AID_CLEAR.DefaultInstance]
        : Difference.ofRows(before.AidList, now.AidList, static aid => aid.UserId,
            static aid => S_GUILD_AID_UPDATE.CreateBuilder().SetMonster(aid).Build(), static id => S_GUILD_AID_REMOVE.CreateBuilder().SetUserId(id).Build()));

    S_INIT_GUILD_AID state(Player player)
    {
        var state = player.get<S_INIT_GUILD_AID>().ToBuilder().ClearAid();
        if (guilds.of(player.id) is { } home)
            state.AddRangeAid(home.members.Where(member => member.Key != player.id).Select(member => Lending.offer(players, player, member.Key, AID_TYPE.GUILD))
                .OfType<AidMonsterPlayer>());
        return state.Build();
    }

    /// <summary>As the player sees it now.</summary>
    static AidMonsterPlayer? find(Player player, int aidId) => player.heard<S_INIT_GUILD_AID>().AidList.FirstOrDefault(aid => aid.AidId == aidId);

    /// <summary>What speaks against taking it into a battle now.</summary>
    public static FORMATION_ERROR fault(Player player, int aidId)
    {
        var used = player.get<S_INIT_GUILD_AID>().AidUsedList;
        return find(player, aidId) is not { } aid ? FORMATION_ERROR.FE_AID_NOT_EXISTS
            : used.Contains(aid.UserId) ? FORMATION_ERROR.FE_GUILD_AID_USED_ALREADY
            : FriendAidModule.usedBy(player) >= DBC.constants.playerAidChanceMax ? FORMATION_ERROR.FE_GUILD_AID_COUNT_LIMIT : FORMATION_ERROR.FE_NONE;
    }

    public static void use(Player player, int aidId)
    {
        if (find(player, aidId) is not { } aid) return;
        player.set(player.get<S_INIT_GUILD_AID>().ToBuilder().ClearAid().AddAidUsed(aid.UserId).Build());
        WeeklyModule.count(player, WEEKLY_QUEST_CONDITION.WQC_AID_USE_TIMES);
        player.tell(S_GUILD_AID_USED_ADD.CreateBuilder().SetUserId(aid.UserId).Build());
    }

    public static Monster.Builder? borrowed(Player player, int aidId) => find(player, aidId) is { } aid ? Lending.body(aid) : null;

    public static void renew(Player player) => player.set(player.get<S_INIT_GUILD_AID>().ToBuilder().ClearAidUsed().Build());
}
