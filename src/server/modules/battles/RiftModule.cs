/*
 * Runs the battles against rift bosses on top of Expedition: requests become a Start that names
 * the boss, check() and checkTeam() refuse what is not allowed, rounds() sets up the single round,
 * and settle() records and pays out the result. A player's best records, levels of battle rows and
 * chosen allies live together in one S_INIT message, which is replaced as a whole at each change.
 * Score and rank are worked out from the finished battle wherever they are needed, so records,
 * stones and results agree.
 */
using commdef;
using dbc;
using pb_common;
using pb_rift;
using protocol;
using server.battle;
using server.game;
using server.modules.quests;
using Battle = server.battle.Battle;
using ContinuousInfo = pb_continuous.ContinuousInfo;
using Encounter = pb_kept.Encounter;
using Fault = pb_rift.S_SINGLE_START.Types.ERROR_CODE;
using MultibattleLevel = pb_rift.MultibattleLevel;
using RiftInfo = pb_continuous.RiftInfo;
using Start = pb_kept.Start;

namespace server.modules.battles;

/// <summary>The rifts: one great boss in each, who is fought for damage. Each battle brings a stone, and the better the rank, the better the stone.</summary>
sealed class RiftModule(Random random) : Expedition(BATTLE_TYPE.BTL_RIFT, random)
{
    /// <summary>Effects take their share of so many HP; of all of them, one flame would do more than a team.</summary>
    const int whole = 4000;
    /// <summary>
    /// mostTurns both ends a battle and sets the measure for score(): a win in turn 150 adds 50
    /// times killRewardPoint, and one in turn 200 adds nothing. Changing it shifts new scores
    /// against those already recorded.
    /// </summary>
    const int mostTurns = 200, extraStoneChance = 10;

    protected override int teamSize => DBC.riftConstants.battleMonsterMax;
    /// <summary>
    /// Two lines of lineMonsterMax places each; rules() uses the same constant for the front line.
    /// </summary>
    static int places => 2 * DBC.riftConstants.lineMonsterMax;
    public override Message endingSeries => S_CONTINUOUS_RESULT.DefaultInstance;

    public override void register(Router router)
    {
        router.on<C_SINGLE_START>((player, request) => begin(player,
            at(request.BossTemplate, request.MonsterList, request.LeaderPosition, request.UseLuckycharm), S_SINGLE_START.DefaultInstance));
        router.on<C_CONTINUOUS_START>((player, request) => beginSeries(player, at(request.BossTemplate, request.MonsterList, request.LeaderPosition, request.UseLuckycharm),
            ContinuousInfo.CreateBuilder().SetRift(RiftInfo.CreateBuilder().SetBossId(request.BossTemplate)), request.Count, request.IsBackground,
            S_CONTINUOUS_START.DefaultInstance));
        router.on<C_SET_ALLY_FOCUS>(focus);
    }

    /// <summary>
    /// The boss template serves as the id of the start, and the rest of the class looks up
    /// DBC.rifts, DBC.monsters and the records by it.
    /// </summary>
    static Start at(int boss, IReadOnlyList<FormationMonster> team, int leader, bool useLuckycharm) =>
        Start.CreateBuilder().SetId(boss).AddLineup(Formation.lineup(team, leader)).SetUseLuckycharm(useLuckycharm).Build();

    public override IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    static S_SET_ALLY_FOCUS focus(Player player, C_SET_ALLY_FOCUS request)
    {
        // Monster 0 stands for no choice and skips the search among the player's monsters; any
        // other must be owned. Both refusals come before anything is changed.
        var focus = request.AllyFocus;
        if (!DBC.rifts.ContainsKey(focus.BossTemplate)) throw new Refused(S_SET_ALLY_FOCUS.Types.ErrorCode.INVALID_BOSS_ID);
        if (focus.MonsterId != 0 && player.all<pb_monster.RawMonster>().find(focus.MonsterId) == null) throw new Refused(S_SET_ALLY_FOCUS.Types.ErrorCode.NO_MONSTER);
        var before = player.get<S_INIT>();
        // The old entry for this boss is filtered out before the new one is added, so there is one
        // per boss and `preferred` can take the first it finds.
        player.set(before.ToBuilder().ClearAllyFocus().AddRangeAllyFocus(before.AllyFocusList.Where(other => other.BossTemplate != focus.BossTemplate))
            .AddAllyFocus(focus).Build());
        player.tell(S_UPDATE.CreateBuilder().SetAllyFocus(focus).Build());
        return S_SET_ALLY_FOCUS.DefaultInstance;
    }

    public override (int enemy, int ally) preferred(Player player, Battle battle, Start start) =>
        (0, find(battle, player.get<S_INIT>().AllyFocusList.FirstOrDefault(focus => focus.BossTemplate == start.Id)?.MonsterId));

    protected override void check(Player player, Start start)
    {
        // The boss is checked first, because schoolOf() and waves() index their tables with this
        // id and would throw for an unknown one.
        if (!DBC.rifts.ContainsKey(start.Id)) throw new Refused(Fault.INVALID_BOSS);
        if (start.UseLuckycharm && player.user.Luckycharm < 1) throw new Refused(Fault.NO_LUCKYCHARM);
        if (player.all<Picking>().count >= DBC.constants.lootCountBattleLimit) throw new Refused(Fault.LOOT_COUNT_FULL);
    }

    /// <summary>
    /// Takes the places of both lines into account, while teamSize limits how many may come.
    /// </summary>
    protected override void checkTeam(Player player, Start start) => Formation.check(player, start.LineupList, teamSize, Fault.WRONG_FORMATION, places, once: true);

    protected override SCHOOL schoolOf(Start start) => DBC.monsters[start.Id].school;
    protected override IEnumerable<IEnumerable<Enemy>> waves(Encounter met) => [[DBC.rifts[met.Start.Id].boss]];
    public override Rules rules(Encounter met) => new() { mostTurns = mostTurns, frontLine = DBC.riftConstants.lineMonsterMax };

    public override IReadOnlyList<Round> rounds(Encounter met)
    {
        // Single() relies on waves() giving exactly one wave; a second one would throw.
        var boss = Muster.enemies(waves(met).Single(), whole: whole);
        // The nature remembers its step in the round and its posture, so every battle gets a fresh
        // one. It must not be shared.
        boss[0].nature = new RiftNature(met.Start.Id);
        return [new(Muster.team(met.GetOwn(0), scene), boss)];
    }

    /// <summary>The damage, and more for each turn that was not needed.</summary>
    public override int score(Battle battle) =>
        battle.own.Sum(static fighter => fighter.damage) + (battle.winner == 1 ? (mostTurns - battle.turnCount) * DBC.riftConstants.killRewardPoint : 0);
    /// <summary>
    /// A win enters twice: through the bonus in the score, and as an argument of its own.
    /// </summary>
    RIFT_RANK rankOf(Battle battle) => DBC.getRiftRank(score(battle), battle.winner == 1);

    /// <summary>
    /// A boss without an entry counts as level 0.
    /// </summary>
    protected override int rowLevel(Player player, int place) => player.get<S_INIT>().MultibattleLevelList.FirstOrDefault(row => row.BossTemplate == place)?.Level ?? 0;

    public override void lengthenRows(Player player, int place, int level)
    {
        var row = MultibattleLevel.CreateBuilder().SetBossTemplate(place).SetLevel(level).Build();
        var before = player.get<S_INIT>();
        // Replaces the entry for this boss and keeps the others; the client is then told just the
        // changed row.
        player.set(before.ToBuilder().ClearMultibattleLevel().AddRangeMultibattleLevel(before.MultibattleLevelList.Where(other => other.BossTemplate != place))
            .AddMultibattleLevel(row).Build());
        player.tell(S_UPDATE.CreateBuilder().SetMultibattleLevel(row).Build());
    }

    protected override void settle(Player player, Start start, Battle battle, int clearMs, Spoils spoils)
    {
        // Counted whether the battle was won or lost.
        WeeklyModule.count(player, WEEKLY_QUEST_CONDITION.WQC_RIFT_ENTER_TIMES, start.Id);
        // Clear times come from wins alone, whereas judge() also takes lost battles, whose damage
        // has a rank too.
        if (battle.winner == 1) remember(player, start, clearMs);
        judge(player, start.Id, battle);
        var rank = rankOf(battle);
        // The quality is one below the number of the rank, held between RQ_MAGIC and the best that
        // this type can have. A rank numbered 4 asks for quality 3, if the bounds allow it.
        // Math.Clamp throws if bestOf() falls below RQ_MAGIC.
        Stone make(STONE_TYPE type) => spoils.stone(type, DBC.rifts[start.Id].runeTypes,
            (RUNE_QUALITY)Math.Clamp((int)rank - 1, (int)RUNE_QUALITY.RQ_MAGIC, (int)RiftTemplate.bestOf(type)));
        // Each find brings a converter for certain. A find may bring a second stone, a reforger or
        // a reseter with even chances, and a third of that same type if the player has the
        // matching bonus. Each stone is made anew, so two of a type need not be alike.
        for (int finds = spoils.finds; finds > 0; finds--)
        {
            spoils.add(make(STONE_TYPE.STONE_CONVERTER));
            if (!spoils.chance(extraStoneChance)) continue;
            var (stone, buff) = spoils.chance(50) ? (STONE_TYPE.STONE_REFORGER, USERBUFF_TYPE.UBT_STONE_REFORGE_DROP_INCREASE_BY_RIFT)
                : (STONE_TYPE.STONE_RESETER, USERBUFF_TYPE.UBT_STONE_RESET_DROP_INCREASE_BY_RIFT);
            spoils.add(make(stone));
            if (player.profits(buff, start.Id) && spoils.chance(player.bonus(buff))) spoils.add(make(stone));
        }
    }

    /// <summary>Only a better rank counts, or the same with a higher score. The client judges alike.</summary>
    void judge(Player player, int boss, Battle battle)
    {
        var (now, points) = (rankOf(battle), score(battle));
        change(player, boss, record =>
        {
            // Tuples compare the rank first and the score just for equal ranks. With the same
            // rank, 900 replaces 800; a lower rank loses whatever its score. Equal results change
            // nothing.
            if ((now, points).CompareTo((record.Rank, record.Score)) > 0) record.SetRank(now).SetScore(points);
        });
    }

    protected override bool remember(Player player, Start start, int clearMs)
    {
        bool isFirst = false;
        change(player, start.Id, record =>
        {
            // A time of 0 means not yet won. A record may exist already from a lost battle, so its
            // mere presence would not show whether this win is the first. The lambda runs inside
            // change(), so isFirst is settled before the return.
            isFirst = record.ClearMs == 0;
            if (isFirst || clearMs < record.ClearMs) record.SetClearMs(clearMs);
        });
        return isFirst;
    }

    static void change(Player player, int boss, Action<BestRecord.Builder> change)
    {
        var all = player.get<S_INIT>();
        // For a boss without a record a blank one is made. It is not in the list, so the filter
        // below removes nothing and the new record is simply added.
        var before = all.RecordList.FirstOrDefault(record => record.BossTemplate == boss) ?? BestRecord.CreateBuilder().SetBossTemplate(boss).Build();
        var record = before.ToBuilder();
        change(record);
        player.set(all.ToBuilder().ClearRecord().AddRangeRecord(all.RecordList.Where(other => other != before)).AddRecord(record).Build());
    }

    /// <summary>What is found does not ask who has won; see <see cref="settle"/>.</summary>
    protected override void reward(Spoils spoils, Start start, bool isFirst) { }

    /// <summary>
    /// Adds score and rank to the common result, which ending(), watched() and replayed() then send
    /// on.
    /// </summary>
    protected override ContinuousResult complete(ContinuousResult result, Battle battle) =>
        result.ToBuilder().SetResult(result.Result.ToBuilder().SetRiftScore(score(battle)).SetRiftRank(rankOf(battle))).Build();

    protected override Message ending(Start start, ContinuousResult result) => S_SINGLE_RESULT.CreateBuilder().SetResult(result.Result).Build();

    /// <summary>
    /// Damage so far by unit, for clients that enter while the fight is going on. Units that have
    /// done none are left out.
    /// </summary>
    static DamageRecord damage(Fight fight) => DamageRecord.CreateBuilder()
        .AddRangeUnitDamage(fight.battle.own.Where(static unit => unit.damage > 0)
            .Select(static unit => UnitDamage.CreateBuilder().SetUnitId(unit.id).SetDamage(unit.damage).Build())).Build();

    public override Message entering(Fight fight) =>
        S_ENTER_BATTLE.CreateBuilder().SetBossTemplate(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures).SetRecoverDamage(damage(fight)).Build();
    public override Message watching(Fight fight, SpectateCommon whom) =>
        S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).SetBossTemplate(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures).SetDamage(damage(fight))
            .Build();
    public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetResult(fight.result).Build();
    public override Message replaying(Fight fight) =>
        S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.met.GetOwn(0).UserId).SetBossTemplate(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResult(fight.result).Build();
}
