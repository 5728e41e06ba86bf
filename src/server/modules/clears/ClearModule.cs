/*
 * Answers requests for the best clears of a stage and records new ones. Each list request ends in
 * find, which merges the stored clears of players with those worked out for residents; Summaries
 * then puts them into the words of that kind of place. In the other direction, the venues raise
 * concluded after a battle, and note hands the clear to Clears for the lists where it counts.
 * Clears does the ranking, trimming and storing, so this class keeps no records of its own.
 */
using commdef;
using pb_common;
using pb_kept;
using pb_walkthr;
using protocol;
using server.game;
using server.modules.battles;
using static WALKTHROUGH_TYPE;
using Battle = server.battle.Battle;

namespace server.modules.clears;

/// <summary>Shows players how others have cleared what lies before them: the first, the fastest, and who found or did the most.</summary>
sealed class ClearModule : IServerModule
{
    readonly Clears clears;
    readonly ResidentClears residents;

    public ClearModule(Clears clears, ResidentClears residents, IEnumerable<Expedition> venues)
    {
        (this.clears, this.residents) = (clears, residents);
        foreach (var venue in venues) venue.concluded += note;
    }

    public void register(Router router)
    {
        router.on<C_LIST_DUNGEON_PASS>((player, request) => dungeons(player, request, PASS));
        // The pass messages are the common form: the request becomes a pass request, the same code
        // fills a pass answer with another ranking, and like turns that into the type which
        // belongs to the request.
        router.on<C_LIST_DUNGEON_FAST>((player, request) => like(S_LIST_DUNGEON_FAST.DefaultInstance,
            dungeons(player, like(C_LIST_DUNGEON_PASS.DefaultInstance, request), FAST)));
        router.on<C_LIST_DUNGEON_MF>((player, request) => like(S_LIST_DUNGEON_MF.DefaultInstance,
            dungeons(player, like(C_LIST_DUNGEON_PASS.DefaultInstance, request), MF)));
        router.on<C_LIST_ATTRGEON_PASS>((player, request) => attrgeons(player, request.School, PASS));
        router.on<C_LIST_ATTRGEON_FAST>((player, request) => like(S_LIST_ATTRGEON_FAST.DefaultInstance, attrgeons(player, request.School, FAST)));
        router.on<C_LIST_ATTRGEON_ENERGY>((player, request) => like(S_LIST_ATTRGEON_ENERGY.DefaultInstance, attrgeons(player, request.School, ENERGY)));
        router.on<C_LIST_RELIGEON_PASS>((player, request) => religeons(player, request.ReligeonId, PASS));
        router.on<C_LIST_RELIGEON_FAST>((player, request) => like(S_LIST_RELIGEON_FAST.DefaultInstance, religeons(player, request.ReligeonId, FAST)));
        router.on<C_LIST_RELIGEON_MF>((player, request) => like(S_LIST_RELIGEON_MF.DefaultInstance, religeons(player, request.ReligeonId, MF)));
        // From here on the request names the whole stage, so the player's progress plays no part.
        router.on<C_LIST_RIFT_PASS>((_, request) => rifts(request.BossId, PASS));
        router.on<C_LIST_RIFT_DAMAGE>((_, request) => like(S_LIST_RIFT_DAMAGE.DefaultInstance, rifts(request.BossId, DAMAGE)));
        router.on<C_LIST_RIFT_MF>((_, request) => like(S_LIST_RIFT_MF.DefaultInstance, rifts(request.BossId, MF)));
        router.on<C_LIST_RAID_PASS>((_, request) => raids(request, PASS));
        router.on<C_LIST_RAID_FAST>((_, request) => like(S_LIST_RAID_FAST.DefaultInstance, raids(like(C_LIST_RAID_PASS.DefaultInstance, request), FAST)));
        router.on<C_LIST_RAID_MF>((_, request) => like(S_LIST_RAID_MF.DefaultInstance, raids(like(C_LIST_RAID_PASS.DefaultInstance, request), MF)));
        router.on<C_LIST_TOWER_PASS>((_, request) => S_LIST_TOWER_PASS.CreateBuilder().SetDifficulty(request.Difficulty).SetFloor(request.Floor)
            .AddRangeTowerSummary(find(BATTLE_TYPE.BTL_TOWER, (int)request.Difficulty, request.Floor, PASS).Select(Summaries.tower)).Build());
        router.on<C_LIST_FESTIVAL_PASS>((_, request) => S_LIST_FESTIVAL_PASS.CreateBuilder().SetBattleId(request.BattleId)
            .AddRangeFestbattleSummary(find(BATTLE_TYPE.BTL_FESTIVAL, request.BattleId, 0, PASS).Select(Summaries.festival)).Build());
        // Stored clears are tried first, then those of residents, whose ids are calculated; the
        // request is refused only if neither has the id.
        router.on<C_QUERY_DETAIL>((_, request) => S_QUERY_DETAIL.CreateBuilder()
            .SetDetail(Summaries.detail(request.Id,
                clears.find(request.Id) ?? residents.find(request.Id) ?? throw new Refused(S_QUERY_DETAIL.Types.ErrorCode.NO_RECORD))).Build());
    }

    static T like<T>(T empty, Message message) where T : Message => Venue.like(empty, message);

    /// <summary>These lists name no floor: it is the one that the player has before him.</summary>
    S_LIST_DUNGEON_PASS dungeons(Player player, C_LIST_DUNGEON_PASS request, WALKTHROUGH_TYPE list)
    {
        bool isHeroic = request.Mode == DUNGEON_MODE.DM_HEROIC;
        // Normal lists end one below the heroic floor: if that were 11, a player for whom floor 11
        // is next would still be shown floor 10.
        int heroic = DBC.dungeonConstants.heroicFloor, floor = isHeroic ? heroic : Math.Min(heroic - 1, next(player, BATTLE_TYPE.BTL_DUNGEON, (int)request.Type));
        return S_LIST_DUNGEON_PASS.CreateBuilder().SetType(request.Type).SetMode(request.Mode).SetHeroicOption(request.HeroicOption)
            .AddRangeDungeonSummary(find(BATTLE_TYPE.BTL_DUNGEON, (int)request.Type, floor, list, isHeroic ? request.HeroicOption : 0).Select(Summaries.dungeon)).Build();
    }

    S_LIST_ATTRGEON_PASS attrgeons(Player player, SCHOOL school, WALKTHROUGH_TYPE list) => S_LIST_ATTRGEON_PASS.CreateBuilder().SetSchool(school)
        .AddRangeSummary(find(BATTLE_TYPE.BTL_ATTRGEON, (int)school, next(player, BATTLE_TYPE.BTL_ATTRGEON, (int)school), list).Select(Summaries.attrgeon)).Build();

    S_LIST_RELIGEON_PASS religeons(Player player, int id, WALKTHROUGH_TYPE list) => S_LIST_RELIGEON_PASS.CreateBuilder().SetReligeonId(id)
        .AddRangeSummary(find(BATTLE_TYPE.BTL_RELIGEON, id, next(player, BATTLE_TYPE.BTL_RELIGEON, id), list).Select(Summaries.religeon)).Build();

    S_LIST_RIFT_PASS rifts(int boss, WALKTHROUGH_TYPE list) =>
        S_LIST_RIFT_PASS.CreateBuilder().SetBossId(boss).AddRangeRiftSummary(find(BATTLE_TYPE.BTL_RIFT, boss, 0, list).Select(Summaries.rift)).Build();

    S_LIST_RAID_PASS raids(C_LIST_RAID_PASS request, WALKTHROUGH_TYPE list) => S_LIST_RAID_PASS.CreateBuilder().SetSchool(request.School)
        .SetDifficulty(request.Difficulty)
        .AddRangeRaidSummary(find(BATTLE_TYPE.BTL_RAID, (int)request.School, (int)request.Difficulty, list).Select(Summaries.raid)).Build();

    /// <summary>
    /// One past the floor in his progress, but no further than the place goes: of 10 floors, no
    /// progress gives 1, 4 gives 5, and 10 stays 10. An unknown place has 0 floors and gives 0, for
    /// which Stage.exists is false.
    /// </summary>
    static int next(Player player, BATTLE_TYPE kind, int place) =>
        Math.Min(Stage.floorsOf(kind, place), (Depths.known(player, kind).ProgressList.FirstOrDefault(progress => progress.Id == place)?.Floor ?? 0) + 1);

    /// <summary>Residents take the room that players leave.</summary>
    IEnumerable<Listed> find(BATTLE_TYPE kind, int place, int floor, WALKTHROUGH_TYPE list, int option = 0)
    {
        var stage = new Stage(kind, place, floor, option);
        long rank(Listed listed) => Listed.rank(list, listed.clear);
        var players = clears.find(stage, list);
        // With 15 clears of players, the best 5 of residents join them and may then rank above
        // them. Residents have to be sorted before the cut, as they come in no order of rank. The
        // last sort is stable, so players stay ahead at equal rank. Residents are not asked about
        // a stage that does not exist, since they would try to fight there.
        return players.Concat((stage.exists ? residents.find(stage, list) : []).OrderBy(rank).Take(Clears.length - players.Count)).OrderBy(rank);
    }

    /// <summary>A battle that counts is over.</summary>
    void note(Player player, Fight fight, ContinuousResult result)
    {
        var (met, won) = (fight.met, result.Result.Result == BATTLE_RESULT.BR_WIN);
        var start = met.Start;
        bool isHeroic = met.Kind == BATTLE_TYPE.BTL_DUNGEON && start.Floor >= DBC.dungeonConstants.heroicFloor;
        var clear = describe(met, player.name, player.user.Level, fight.battle, result.Result.RiftScore).SetAt(Now.seconds).SetClearMs(result.Result.ClearMs)
            .SetEnergy(Terms.effort(player, start)).AddRangeOption(isHeroic || met.Kind == BATTLE_TYPE.BTL_FESTIVAL ? start.OptionList : []).Build();
        // A heroic clear enters the lists of each option it was fought with: options 2 and 5 make
        // two stages. Other clears have the one stage with option 0, even in a festival, whose
        // options are kept in the clear only.
        foreach (int option in isHeroic ? start.OptionList : [0])
        {
            var stage = new Stage(met.Kind, start.Id, start.Floor, option);
            // A lost rift still counts for damage and luck, but not as a pass. Any other loss
            // leaves no list, and Clears.add then stops early. That is why fight.record is handed
            // over uncalled: it is needed only if the clear gets into a list.
            clears.add(stage, stage.lists.Where(list => won || met.Kind == BATTLE_TYPE.BTL_RIFT && list != PASS), clear, fight.record);
        }
    }

    /// <summary>
    /// ResidentClears builds its clears with this too. Time, duration and energy are left to the
    /// caller, who must set them before Build because the rankings read them. There must be at
    /// least one own team, as the first one names the player.
    /// </summary>
    public static Clear.Builder describe(Encounter met, string name, int level, Battle battle, int score) => Clear.CreateBuilder()
        .SetUserId(met.GetOwn(0).UserId).SetName(name).SetLevel(level).AddRangeOwn(met.OwnList).SetLuck(battle.own.Sum(static fighter => fighter.luck)).SetScore(score);

    public void leave(Player player)
    {
        // An ordinary leave changes nothing; only a deleted player loses his clears, and the hold
        // they have on their replays goes with them.
        if (player.isDeleted) clears.forget(player.id);
    }
}
