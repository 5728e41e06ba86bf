/*
 * Answers what one player asks about another: profile, monsters in detail, techs, or the id behind
 * a name. The one asked about may be a player, whose stored data is read through players.open, or
 * a resident, whose deeds are worked out from level and id. Unknown people are refused, except in
 * the question for techs, which then gets empty lists. Profile and detail each tell the two sorts
 * of people apart themselves, so a new kind of information needs an answer for both.
 */
using commdef;
using dbc;
using pb_user;
using protocol;
using server.game;
using server.modules.battles;
using server.modules.guild;
using server.modules.monsters;
using server.modules.quests;

namespace server.modules;

/// <summary>What players may know of each other.</summary>
sealed class ProfileModule(Players players, Guilds guilds) : IServerModule
{
    /// <summary>So many monsters, with all they wear, fit into a frame for sure.</summary>
    const int monstersInFrame = 50;

    public void register(Router router)
    {
        router.on<C_QUERY_PROFILE>(profile);
        router.on<C_QUERY_DETAIL>(detail);
        router.on<C_QUERY_USER_ID>(findByName);
        router.on<C_QUERY_TECH>((_, request) =>
        {
            var (arena, guild) = techs(request.UserId);
            return S_QUERY_TECH.CreateBuilder().SetUserId(request.UserId).AddRangeArenatech(arena).AddRangeGuildtech(guild).Build();
        });
    }

    /// <summary>Residents have learned nothing of the kind.</summary>
    (IEnumerable<pb_common.Tech> arena, IEnumerable<pb_common.Tech> guild) techs(long id) =>
        players.open(id)?.get<pb_shop.S_INIT>() is { } learned ? (learned.ArenatechList, learned.GuildtechList) : ([], []);

    /// <summary>
    /// The basic facts come from players.about, which serves both sorts of people. Whoever it knows
    /// but players.open does not has to be a resident, since the result of Residents.find is used
    /// there without a check.
    /// </summary>
    S_QUERY_PROFILE profile(Player asking, C_QUERY_PROFILE request)
    {
        var person = players.about(request.UserId) ?? throw new Refused(S_QUERY_PROFILE.Types.ERROR_CODE.PLAYER_NOT_EXIST);
        var profile = Profile.CreateBuilder().SetUserId(person.id).SetName(person.name).SetLevel(person.level);
        // A figure of 0 stands for none, and the field is left unset.
        if (person.figure != 0) profile.SetRepMonster(person.figure);
        // Only the hunts of this week and of this person; without a guild all these fields stay
        // unset.
        if (guilds.of(person.id) is { } guild)
            profile.SetGuildId(guild.id).SetGuildName(guild.info.Name).AddRangeGuildbossProgress(Hunts.of(guild, Now.week).Where(hunt => hunt.UserId == person.id)
                .Select(static hunt => GuildbossProgress.CreateBuilder().SetBossTemplate(hunt.BossId).SetDamage(hunt.TotalDamage).Build()));
        if (players.open(person.id) is { } player) addDeeds(profile, player);
        else addDeeds(profile, Residents.find(person.id)!);
        return S_QUERY_PROFILE.CreateBuilder().SetProfile(profile).Build();
    }

    /// <summary>
    /// Dungeons, attrgeons and religeons go through the same helper; the DefaultInstance only tells
    /// it which type of message to make.
    /// </summary>
    static void addDeeds(Profile.Builder profile, Player player) => profile.SetCreateDate(player.created).SetPlayTime((int)player.played)
        .AddRangeDungeonProgress(reached(player, BATTLE_TYPE.BTL_DUNGEON, DungeonProgress.DefaultInstance))
        .AddRangeAttrgeonProgress(reached(player, BATTLE_TYPE.BTL_ATTRGEON, AttrgeonProgress.DefaultInstance))
        .AddRangeReligeonProgress(reached(player, BATTLE_TYPE.BTL_RELIGEON, ReligeonProgress.DefaultInstance)).AddRangeTrophy(TrophyModule.shown(player))
        .AddRangeRiftProgress(player.get<pb_rift.S_INIT>().RecordList.Select(static best => RiftProgress.CreateBuilder().SetBossTemplate(best.BossTemplate)
            .SetRank(best.Rank).SetDamage(best.Score).Build()))
        .AddRangeRaidProgress(player.get<pb_raid.S_INIT>().RecordList.Select(static best => RaidProgress.CreateBuilder().SetSchool(best.School)
            .SetDifficulty(best.Difficulty).SetClearMs(best.ClearMs).Build()))
        .SetTowerNormalProgress(player.get<pb_tower.S_INIT>().NormalProgress).SetTowerHardProgress(player.get<pb_tower.S_INIT>().HardProgress);

    /// <summary>They have come as far as people of their level usually do, and have lived here for as long as it takes.</summary>
    static void addDeeds(Profile.Builder profile, Resident resident)
    {
        // Whole numbers throughout: level 40 gives 1600 / 5 = 320 hours and floor 8. Level 3 gives
        // 1 hour, and floor 0 is raised to 1.
        int hours = resident.level * resident.level / 5, floor = Math.Max(1, resident.level / 5);
        // The day of arrival follows from the id, so it is the same whenever someone asks: id 125
        // arrived 125 % 60 = 5 days after the first day. On floor 8 the clear time is 8 * 20000 =
        // 160000 ms. The tower progress is twice the level, but no more than there are floors.
        profile.SetCreateDate(Now.at(Residents.firstDay.AddDays(resident.id % daysOfArrival))).SetPlayTime(hours * timeutil.HOUR_SECOND)
            .AddRangeDungeonProgress(DBC.dungeons.Keys.Select(type => DungeonProgress.CreateBuilder().SetType(type).SetProgress(floor)
                .SetClearMs(msForFloor * floor).Build()))
            .SetTowerNormalProgress(Math.Min(2 * resident.level, DBC.towerFloors[TOWER_DIFFICULTY.TD_NORMAL].Count));
    }

    const int daysOfArrival = 60, msForFloor = 20000;

    /// <summary>The last floor of each place, and the best time on it.</summary>
    static IEnumerable<T> reached<T>(Player player, BATTLE_TYPE kind, T empty) where T : Message
    {
        // Each progress needs a best time for the same id and floor; First throws if there is
        // none. A BestTime carries the three values for all kinds, and Venue.like turns it into
        // the wanted type.
        var known = Depths.known(player, kind);
        return known.ProgressList.Select(progress => Venue.like(empty, pb_religeon.BestTime.CreateBuilder().SetId(progress.Id).SetFloor(progress.Floor)
            .SetClearMs(known.BestTimeList.First(time => (time.Id, time.Floor) == (progress.Id, progress.Floor)).ClearMs).Build()));
    }

    S_QUERY_DETAIL detail(Player asking, C_QUERY_DETAIL request)
    {
        // Residents are looked up first here, the other way round than in profile. The monsters of
        // a player are only completed while the batches below are cut.
        var (monsters, shown) = Residents.find(request.UserId) is { } resident ? (MonsterRecords.of(resident), 1)
            : players.open(request.UserId) is { } player
            ? (player.all<pb_monster.RawMonster>().Select(m => MonsterRecords.complete(player, m.Value)), player.user.RepMonster)
            : throw new Refused(S_QUERY_DETAIL.Types.ERROR_CODE.PLAYER_NOT_EXIST);
        // The batches are sent while the answer is not yet built, so S_QUERY_DETAIL comes after
        // the last of them and can close the series. No monsters means no batch, only the answer.
        foreach (var batch in monsters.Chunk(monstersInFrame)) asking.tell(S_DETAIL_BATCH_MONSTER.CreateBuilder().AddRangeMonster(batch).Build());
        var (arena, guild) = techs(request.UserId);
        return S_QUERY_DETAIL.CreateBuilder().SetUserId(request.UserId).SetRepMonster(shown).AddRangeArenatech(arena).AddRangeGuildtech(guild).Build();
    }

    S_QUERY_USER_ID findByName(Player asking, C_QUERY_USER_ID request)
    {
        // The name in the answer is the one on record, not the one typed. An id found by name must
        // also be known to players.about, as its result is used without a check.
        long id = players.findByName(request.Nickname) ?? throw new Refused(S_QUERY_USER_ID.Types.ERROR_CODE.PLAYER_NOT_EXIST);
        return S_QUERY_USER_ID.CreateBuilder().SetUserId(id).SetNickname(players.about(id)!.name).Build();
    }
}
