using commdef;
using dbc;
using pb_quest;
using protocol;
using server.game;
using server.modules.battles;
using server.modules.shop;
using static commdef.CHALLENGE_TARGET;
using static pb_quest.S_CHALLENGE_CLAIM.Types.ERROR_CODE;

namespace server.modules.quests;

/// <summary>
/// Challenges, in passes that open one after the other. Who has bought a pass gets a second reward for each. What a client judges by
/// itself, such as what its player has read, it never reports: asking for the reward is the report.
/// </summary>
sealed class ChallengeModule(IEnumerable<Expedition> venues) : IServerModule
{
    public void register(Router router)
    {
        router.tell<ChallengeClaim>(tell);
        router.tell<S_BATTLEPASS_ADD>(static (_, _, after) => after);
        router.on<C_CHALLENGE_CLAIM>(claim);
    }

    static Message? tell(int id, ChallengeClaim? before, ChallengeClaim? after)
    {
        if (after == null) return null;
        if (before == null && !after.FreeClaimed && !after.BattlepassClaimed) return S_CHALLENGE_TO_CLAIM.CreateBuilder().SetId(id).Build();
        return Difference.fill(S_CHALLENGE_CLAIM_UPDATE.CreateBuilder().SetId(id), before ?? ChallengeClaim.DefaultInstance, after).Build();
    }

    public void tick(Player player)
    {
        foreach (var challenge in DBC.challenges.Values)
            if (player.all<ChallengeClaim>().find(challenge.id) == null && isReached(player, challenge.condition))
                player.all<ChallengeClaim>().put(challenge.id, unclaimed(challenge.id));
    }

    static ChallengeClaim unclaimed(int id) => ChallengeClaim.CreateBuilder().SetId(id).SetFreeClaimed(false).SetBattlepassClaimed(false).Build();

    /// <summary>Challenges about single battles are none that this server judges.</summary>
    static bool isReached(Player player, ChallengeTarget target)
    {
        var (first, second) = (target.param1, target.param2);
        return target.type switch
        {
            CT_DUNGEON_PROGRESS_ALL => DBC.dungeonFloors.Keys.All(dungeon => Standing.depth(player, BATTLE_TYPE.BTL_DUNGEON, (int)dungeon) >= first),
            CT_ATTRGEON_X_SCHOOL_PROGRESS_Y => Standing.depth(player, BATTLE_TYPE.BTL_ATTRGEON, first) >= second,
            CT_RUNE_POWERUP => player.all<pb_common.Rune>().Any(rune => rune.Value.Data.Level >= first),
            CT_RUNE_POWERUP_RUNE_TYPE => player.all<pb_common.Rune>().Any(rune => rune.Value.Data.Type == first && rune.Value.Data.Level >= second),
            // Glowmotes come grown up.
            CT_MONSTER_LEVELUP => Standing.monsters(player, monster => monster.Level >= first
                && DBC.monsters[monster.Base.Template].familyId != DBC.monsterConstants.rainbowmonFamily) > 0,
            CT_MONSTER_EVOLUTION => Standing.monsters(player, monster => monster.Star >= first && monster.Star > DBC.monsters[monster.Base.Template].defaultStar) > 0,
            CT_MONSTER_COUNT_GE => player.all<pb_monster.RawMonster>().count + player.all<pb_monster.StorageMonster>().Sum(static stored => stored.Value.Count) >= first,
            CT_PASS_TOWER => Standing.towerTop(player, (TOWER_DIFFICULTY)first) >= second,
            CT_SCENARIO_PASS => DBC.scenarioFloors.GetValueOrDefault(first) is { } floor
                && Standing.hasWon(player, floor.chapterId, (DIFFICULTY)second, DBC.scenarios[floor.chapterId].battles.Length),
            CT_SCENARIO_CLEAR => Standing.hasWonAll(player, (DIFFICULTY)first),
            CT_ARENA_TALLY => (int)player.get<pb_arena.S_INIT>().HistoryBest.Tier >= first,
            CT_TECH_LEVEL => Techs.levelOf(player.get<pb_shop.S_INIT>().ArenatechList, first) >= second,
            _ => false,
        };
    }

    S_CHALLENGE_CLAIM claim(Player player, C_CHALLENGE_CLAIM request)
    {
        if (!DBC.challenges.TryGetValue(request.Id, out var challenge)) throw new Refused(INVALID_CHALLENGE);
        var claims = player.all<ChallengeClaim>();
        var known = claims.find(challenge.id) ?? (challenge.isClientCondition ? unclaimed(challenge.id) : throw new Refused(CANT_CLAIM_YET));
        if (DBC.battlepasses[challenge.battlepass].requireId is not 0 and var key && claims.find(key) == null) throw new Refused(CANT_CLAIM_YET);
        if (request.BattlepassClaim && player.all<S_BATTLEPASS_ADD>().find(challenge.battlepass) == null) throw new Refused(NEED_BATTLEPASS);
        if (request.BattlepassClaim ? known.BattlepassClaimed : known.FreeClaimed) throw new Refused(ALREADY_CLAIMED);
        claims.put(challenge.id, (request.BattlepassClaim ? known.ToBuilder().SetBattlepassClaimed(true) : known.ToBuilder().SetFreeClaimed(true)).Build());
        var answer = S_CHALLENGE_CLAIM.CreateBuilder().SetId(challenge.id).SetBattlepassClaim(request.BattlepassClaim);
        if (give(player, request.BattlepassClaim ? challenge.rewardBattlepass : challenge.rewardFree) is { } born) answer.SetNewMonster(born);
        return answer.Build();
    }

    /// <summary>Some rewards let more battles follow each other.</summary>
    pb_common.MonsterBase? give(Player player, ChallengeReward reward)
    {
        BATTLE_TYPE? kind = reward.type switch
        {
            CHALLENGE_REWARD.CHLGR_SCENARIO_REPEAT_UPGRADE => BATTLE_TYPE.BTL_SCENARIO,
            CHALLENGE_REWARD.CHLGR_ATTRGEON_REPEAT_UPGRADE => BATTLE_TYPE.BTL_ATTRGEON,
            CHALLENGE_REWARD.CHLGR_DUNGEON_REPEAT_UPGRADE => BATTLE_TYPE.BTL_DUNGEON,
            CHALLENGE_REWARD.CHLGR_RELIGEON_REPEAT_UPGRADE => BATTLE_TYPE.BTL_RELIGEON,
            CHALLENGE_REWARD.CHLGR_RIFT_REPEAT_UPGRADE => BATTLE_TYPE.BTL_RIFT,
            CHALLENGE_REWARD.CHLGR_RAID_REPEAT_UPGRADE => BATTLE_TYPE.BTL_RAID,
            _ => null,
        };
        if (kind == null) return Prizes.give(player, reward);
        // Where one level holds for all places, none is named.
        var (place, level) = kind is BATTLE_TYPE.BTL_SCENARIO or BATTLE_TYPE.BTL_ATTRGEON or BATTLE_TYPE.BTL_RAID ? (0, reward.param1) : (reward.param1, reward.param2);
        venues.First(venue => venue.kind == kind).lengthenRows(player, place, level);
        return null;
    }
}
