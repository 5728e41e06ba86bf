using commdef;
using pb_common;
using pb_dungeon;
using protocol;
using server.battle;
using server.game;
using server.modules.gear;
using server.modules.quests;
using Battle = server.battle.Battle;
using ContinuousInfo = pb_continuous.ContinuousInfo;
using DungeonInfo = pb_continuous.DungeonInfo;
using Encounter = pb_kept.Encounter;
using Like = pb_religeon;
using Start = pb_kept.Start;

namespace server.modules.battles;

/// <summary>The dungeons of the giant, the dragon and death, where runes are found. The last floor of each is heroic: players choose what makes it harder.</summary>
sealed class DungeonModule(Random random) : Depths(BATTLE_TYPE.BTL_DUNGEON, random)
{
    protected override int teamSize => DBC.dungeonConstants.battleMonsterMax;
    protected override int stages => dbc.DungeonFloor.stages;
    protected override int bossSkill => DBC.dungeonConstants.bossExtraSpell;
    public override Message endingSeries => S_CONTINUOUS_RESULT.DefaultInstance;

    public override void register(Router router)
    {
        router.on<C_SINGLE_START>((player, request) => begin(player,
            Heroics.equip(player, at((int)request.Type, request.Floor, request.MonsterList, request.UseLuckycharm)), S_SINGLE_START.DefaultInstance));
        router.on<C_CONTINUOUS_START>((player, request) => beginSeries(player,
            Heroics.equip(player, at((int)request.Type, request.Floor, request.MonsterList, request.UseLuckycharm)),
            ContinuousInfo.CreateBuilder().SetDungeon(DungeonInfo.CreateBuilder().SetType(request.Type).SetFloor(request.Floor)), request.Count,
            request.IsBackground, S_CONTINUOUS_START.DefaultInstance));
        router.on<C_SET_HEROIC_OPTION>((player, request) => Heroics.choose(player, request, cleared(player, (int)request.Type)));
        router.on<C_SET_ENEMY_FOCUS>((player, request) => focus(player, like(Like.EnemyFocus.DefaultInstance, request.EnemyFocus), S_SET_ENEMY_FOCUS.DefaultInstance));
        router.on<C_SET_ALLY_FOCUS>((player, request) => focus(player, like(Like.AllyFocus.DefaultInstance, request.AllyFocus), S_SET_ALLY_FOCUS.DefaultInstance));
    }

    public override IEnumerable<Message> initial(Player player)
    {
        var known = this.known(player);
        yield return S_INIT.CreateBuilder()
            .AddRangeProgress(known.ProgressList.Select(static progress => like(Progress.DefaultInstance, progress)))
            .AddRangeClearReward(known.ProgressList.SelectMany(static progress => Enumerable.Range(1, progress.Floor).Select(floor => rewarded(progress.Id, floor))))
            .AddRangeBestTime(known.BestTimeList.Select(static time => like(BestTime.DefaultInstance, time)))
            .AddRangeMultibattleLevel(known.MultibattleLevelList.Select(static row => like(MultibattleLevel.DefaultInstance, row)))
            .AddRangeHeroicInfo(DBC.dungeons.Keys.Select(dungeon => Heroics.told(player, dungeon, cleared(player, (int)dungeon))))
            .AddRangeEnemyFocus(known.EnemyFocusList.Select(static focus => like(EnemyFocus.DefaultInstance, focus)))
            .AddRangeAllyFocus(known.AllyFocusList.Select(static focus => like(AllyFocus.DefaultInstance, focus))).Build();
    }

    static FirstClearReward rewarded(int dungeon, int floor) => FirstClearReward.CreateBuilder().SetType((DUNGEON_TYPE)dungeon).SetFloor(floor).Build();

    protected override Message update(Like.Progress progress) =>
        S_UPDATE.CreateBuilder().SetProgress(like(Progress.DefaultInstance, progress)).SetClearReward(rewarded(progress.Id, progress.Floor)).Build();
    protected override Message update(Like.EnemyFocus focus) => S_UPDATE.CreateBuilder().SetEnemyFocus(like(EnemyFocus.DefaultInstance, focus)).Build();
    protected override Message update(Like.MultibattleLevel level) => S_UPDATE.CreateBuilder().SetMultibattleLevel(like(MultibattleLevel.DefaultInstance, level)).Build();
    protected override Message update(Like.AllyFocus focus) => S_UPDATE.CreateBuilder().SetAllyFocus(like(AllyFocus.DefaultInstance, focus)).Build();

    protected override int[]? enemies(int place, int floor) => DBC.dungeonFloors.GetValueOrDefault((DUNGEON_TYPE)place)?.GetValueOrDefault(floor)?.enemyIds;

    public override Message entering(Fight fight) =>
        S_ENTER_BATTLE.CreateBuilder().SetType((DUNGEON_TYPE)fight.met.Start.Id).SetFloor(fight.met.Start.Floor).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watching(Fight fight, SpectateCommon whom) =>
        S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).SetType((DUNGEON_TYPE)fight.met.Start.Id).SetFloor(fight.met.Start.Floor)
            .AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetResult(fight.result).Build();
    public override Message replaying(Fight fight) =>
        S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.met.GetOwn(0).UserId).SetType((DUNGEON_TYPE)fight.met.Start.Id).SetFloor(fight.met.Start.Floor)
            .AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResult(fight.result).Build();

    protected override Message ending(Start start, ContinuousResult result) => like(S_SINGLE_RESULT.DefaultInstance, result);

    protected override void check(Player player, Start start)
    {
        base.check(player, start);
        if (!DungeonHelper.isOpen((DUNGEON_TYPE)start.Id, cleared(player, (int)DUNGEON_TYPE.DUNG_GIANT))) throw new Refused(S_SINGLE_START.Types.ErrorCode.PROGRESS_LIMIT);
        if (player.all<Picking>().count >= DBC.constants.lootCountBattleLimit) throw new Refused(S_SINGLE_START.Types.ErrorCode.LOOT_COUNT_FULL);
        if (!new RuneGear().hasRoom(player, 1)) throw new Refused(S_SINGLE_START.Types.ErrorCode.RUNE_BAG_FULL);
    }

    /// <summary>Nobody gives away more luck than he has.</summary>
    protected override void checkTeam(Player player, Start start)
    {
        base.checkTeam(player, start);
        if (lostLuck(start) is > 0 and var lost && Terms.luck(player, start, teams(player, start).SelectMany(team => Muster.team(team, scene)), schoolOf(start), kind) < lost)
            throw new Refused(S_SINGLE_START.Types.ErrorCode.MF_LOWER_ZERO);
    }

    protected override int lostLuck(Start start) => Heroics.lostLuck(start);

    public override IReadOnlyList<Round> rounds(Encounter met)
    {
        var rounds = base.rounds(met);
        Heroics.strengthen(met.Start, rounds);
        return rounds;
    }

    public override Rules rules(Encounter met) => new() { gold = gold(met.Start), scrollRate = Heroics.scrollRate(met.Start) };

    protected override void settle(Player player, Start start, Battle battle, int clearMs, Spoils spoils)
    {
        base.settle(player, start, battle, clearMs, spoils);
        if (battle.winner == 1 && battle.scrolls > 0) spoils.addScrolls(DBC.summonConstants.scrollMystic, battle.scrolls);
    }

    protected override SCHOOL schoolOf(Start start) => DBC.dungeons[(DUNGEON_TYPE)start.Id].school;

    protected override bool remember(Player player, Start start, int clearMs)
    {
        WeeklyModule.count(player, WEEKLY_QUEST_CONDITION.WQC_DUNGEON_CLEAR_TIMES, start.Id);
        bool isFirst = base.remember(player, start, clearMs);
        if (isFirst && start.Floor == DBC.dungeonConstants.heroicFloor - 1)
            player.tell(S_UPDATE.CreateBuilder().SetHeroicInfo(Heroics.told(player, (DUNGEON_TYPE)start.Id, start.Floor)).Build());
        return isFirst;
    }

    static int[] prisms => [.. DBC.runes.Values.Where(static rune => rune.isAlmighty).Select(static rune => rune.type)];

    protected override void reward(Spoils spoils, Start start, bool isFirst)
    {
        base.reward(spoils, start, isFirst);
        var (dungeon, floor) = (DBC.dungeons[(DUNGEON_TYPE)start.Id], DBC.dungeonFloors[(DUNGEON_TYPE)start.Id][start.Floor]);
        RuneData find(int[] types) => spoils.rune(types, Math.Max(1, floor.clearRuneStar - 1), floor.clearRuneStar, floor.clearRuneQuality);
        for (int finds = spoils.finds; finds > 0; finds--) add(find(Heroics.marks(start, dungeon.lootRuneType, random)));
        if (Heroics.bringsPrism(start, random)) spoils.add(spoils.rune(prisms, floor.clearRuneStar, floor.clearRuneStar, floor.clearRuneQuality));
        if (isFirst) add(spoils.rune(dungeon.lootRuneType, floor.clearRuneStar, floor.clearRuneStar, floor.clearRuneQuality, floor.clearRuneQuality));

        void add(RuneData rune)
        {
            spoils.add(rune);
            if (spoils.player.profits(USERBUFF_TYPE.UBT_DROP_DOUBLE_BY_RUNETYPE, rune.Type)) spoils.add(find([rune.Type]));
        }
    }
}
