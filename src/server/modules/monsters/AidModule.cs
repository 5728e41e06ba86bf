using commdef;
using pb_monster;
using protocol;
using server.game;
using server.modules.quests;

namespace server.modules.monsters;

/// <summary>Friends of the road lend a grown monster for one battle a day.</summary>
sealed class AidModule : IServerModule
{
    const int friends = 3, leastStar = 2, levelsForStar = 8;

    public void register(Router router) { }

    public IEnumerable<Message> initial(Player player)
    {
        yield return state(player);
    }

    static S_INIT_NPC_AID state(Player player) => player.get<S_INIT_NPC_AID>().ToBuilder().ClearAid().AddRangeAid(offers(player)).Build();

    /// <summary>What was used is told when it happens.</summary>
    public void follow(Player player) => player.follow(state(player), static (before, now) => before.AidList
        .Zip(now.AidList).Where(static aid => !aid.First.Equals(aid.Second))
        .Select(static aid => Difference.fill(S_NPC_AID_UPDATE.CreateBuilder().SetNpcId(aid.Second.NpcId), aid.First, aid.Second,
            nameof(AidMonsterNpc.AidId), nameof(AidMonsterNpc.Base), nameof(AidMonsterNpc.SoulLevel)).Build()));

    /// <summary>How far those have grown who are lent to him.</summary>
    public static int star(Player player) => Math.Min(MonsterHelper.topStar, leastStar + player.user.Level / levelsForStar);

    /// <summary>One monster of light from each of the last families; they grow with the player.</summary>
    public static IEnumerable<AidMonsterNpc> offers(Player player)
    {
        int star = AidModule.star(player);
        return DBC.monsters.Values.Where(static monster => monster is { school: SCHOOL.SCH_LIGHT, canSummon: true, defaultStar: < MonsterHelper.bestBornStar })
            .OrderBy(static monster => monster.id).TakeLast(friends)
            .Select((monster, i) => AidMonsterNpc.CreateBuilder().SetNpcId(i + 1).SetAidId(i + 1).SetBase(MonsterRecords.body(monster.id)).SetStar(star)
                .SetLevel(DBC.monsterStars[star].maxLevel)
                .SetSoulLevel(0).AddRangeSpell(MonsterRecords.spells(monster.id)).SetAvailable(true).Build());
    }

    /// <summary>Null if there is no such offer today.</summary>
    public static AidMonsterNpc? find(Player player, int aidId) =>
        offers(player).FirstOrDefault(offer => offer.AidId == aidId && !player.get<S_INIT_NPC_AID>().AidUsedList.Contains(offer.NpcId));

    public static void use(Player player, AidMonsterNpc offer)
    {
        player.set(player.get<S_INIT_NPC_AID>().ToBuilder().AddAidUsed(offer.NpcId).Build());
        WeeklyModule.count(player, WEEKLY_QUEST_CONDITION.WQC_AID_USE_TIMES);
        player.tell(S_NPC_AID_USED_ADD.CreateBuilder().SetNpcId(offer.NpcId).Build());
    }

    public void arrive(Player player) => renew(player);
    public void tick(Player player) => renew(player);

    /// <summary>A new day begins at midnight, as the server's clock has it.</summary>
    static void renew(Player player)
    {
        var state = player.get<S_INIT>();
        if (Now.seconds < state.AidResetUtc) return;
        player.set(state.ToBuilder().SetAidResetUtc(Now.tomorrow).Build());
        player.set(S_INIT_NPC_AID.DefaultInstance);
        GuildAidModule.renew(player);
        FriendAidModule.renew(player);
        player.tell(S_AID_USED_RESET.DefaultInstance);
    }
}
