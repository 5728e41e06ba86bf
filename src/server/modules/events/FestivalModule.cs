/*
 * Runs the battles of a festival on top of Expedition. A request becomes a Start, which check,
 * checkTeam and charge examine and pay for; waves, rounds and rules then shape the fight from it,
 * and settle writes the outcome into the festival record. The Start carries all that the fight
 * needs later: the places of the chosen support as options and, for the stand, the enemy set as
 * floor. The rewards and the shop of festivals are registered from here too.
 */
using commdef;
using dbc;
using pb_common;
using pb_festival;
using protocol;
using server.battle;
using server.game;
using server.modules.battles;
using static pb_festival.S_START_BATTLE.Types.ERROR_CODE;
using Battle = server.battle.Battle;
using Encounter = pb_kept.Encounter;
using Start = pb_kept.Start;

namespace server.modules.events;

/// <summary>
/// Festivals and their battles: a row of tents with support, a stand against waves without end, and a ladder of teams. The last two
/// bring something for each wave and each stage, whether they are won or not.
/// </summary>
sealed class FestivalModule(Random random) : Expedition(BATTLE_TYPE.BTL_FESTIVAL, random)
{
    /// <summary>
    /// The largest team that a festival battle allows; checkTeam holds each battle to its own
    /// limit.
    /// </summary>
    protected override int teamSize => DBC.festivalBattles.Values.Max(static battle => battle.monsterMax);
    protected override bool takesEnergy(Start start) => row(start).isCostEnergy;

    static FestivalBattleTemplate row(Start start) => DBC.festivalBattles[start.Id];

    public override void register(Router router)
    {
        router.on<C_START_BATTLE>((player, request) =>
        {
            var start = Start.CreateBuilder().SetId(request.BattleId).AddLineup(Formation.lineup(request.MonsterList)).AddRangeOption(request.LinearSupportIndexList);
            // The enemy set changes each day, so it is fixed in the Start. A stand that goes on
            // past midnight, or is replayed, keeps the enemies it began with. An unknown battle
            // gets no floor here and is refused by check.
            if (DBC.festivalSurvivalBattles.ContainsKey(request.BattleId) && Festivals.dateOfBattle(request.BattleId) is { } date)
                start.SetFloor(Festivals.of(player, date).SurvivalBattle.EnemySet);
            return begin(player, start.Build(), S_START_BATTLE.DefaultInstance);
        });
        FestivalRewards.register(router);
        FestivalShop.register(router);
    }

    public override IEnumerable<Message> initial(Player player)
    {
        yield return Festivals.told(player);
    }

    public override void arrive(Player player) => Festivals.renew(player);
    public override void tick(Player player) => Festivals.renew(player);
    public override void follow(Player player) => Festivals.tell(player);

    protected override void check(Player player, Start start)
    {
        if (Festivals.dateOfBattle(start.Id) is not { } date || !DBC.festivalBattles.TryGetValue(start.Id, out var battle)) throw new Refused(INVALID_BATTLE_ID);
        // The date reaches on to the end of the rewards, and battles close earlier, at end.
        if (Now.seconds >= date.end) throw new Refused(FESTIVAL_END);
        // A requireClear of 0 asks for nothing.
        if (battle.requireClear > 0 && !Festivals.of(player, date).LinearBattleList.Any(before => before.Id == battle.requireClear && before.IsClear))
            throw new Refused(REQUIRED_BATTLE_NOT_CLEARED);
        // Battles outside the linear table have no support, so spells is 0 there and each option
        // is refused. Options are places that count from 0: with 3 spells, 0 to 2 are valid.
        int spells = DBC.festivalLinearBattles.GetValueOrDefault(start.Id)?.supportSpells.Length ?? 0;
        if (start.OptionList.Any(spell => spell < 0 || spell >= spells)) throw new Refused(INVALID_SUPPORT_NUMBER);
    }

    protected override void checkTeam(Player player, Start start) => Formation.check(player, start.LineupList, row(start).monsterMax, WRONG_FORMATION, mayBorrow: false);

    protected override void charge(Player player, Start start)
    {
        if (!row(start).isCostKey) return;
        // The date must exist here, and check has the same demand. The key is tested inside the
        // change, on the state that is about to be written, and the exception leaves before
        // SetKey.
        Festivals.change(player, Festivals.dateOfBattle(start.Id)!.Value.row.id, static info =>
        {
            if (info.Key < 1) throw new Refused(NOT_ENOUGH_KEY);
            info.SetKey(info.Key - 1);
        });
        Festivals.tell(player);
    }

    /// <summary>
    /// Linear battles and ladders list all their waves in advance. A stand gives its first wave
    /// alone, and rounds adds the others as they are needed.
    /// </summary>
    protected override IEnumerable<IEnumerable<Enemy>> waves(Encounter met) => row(met.Start).type switch
    {
        FESTIVAL_BATTLE_TYPE.FBT_LINEAR => DBC.festivalLinearBattles[met.Start.Id].enemyIds.Select(static id => DBC.festivalLinearEnemies[id].getList()),
        FESTIVAL_BATTLE_TYPE.FBT_TAGTEAM => DBC.festivalTagteamBattles[met.Start.Id].enemyIds.Select(static id => DBC.festivalTagteamEnemies[id].getList()),
        _ => [FestivalStand.wave(met.Start.Floor, 1)]
    };

    public override IReadOnlyList<Round> rounds(Encounter met)
    {
        var own = Muster.team(met.GetOwn(0), scene);
        // The options are places in supportSpells. A place with skill 0 is empty and lends
        // nothing.
        if (DBC.festivalLinearBattles.TryGetValue(met.Start.Id, out var linear))
            foreach (var fighter in own) fighter.lend(met.Start.OptionList.Select(place => linear.supportSpells[place]).Where(static skill => skill > 0));
        var rounds = Muster.rounds(own, waves(met));
        // Each later wave is made when it is asked for, from the set in the Start. An empty list
        // ends the stand: with a totalWave of 30, wave 30 still comes and 31 does not.
        if (DBC.festivalSurvivalBattles.TryGetValue(met.Start.Id, out var stand))
            rounds[0] = rounds[0] with { followers = wave => wave > stand.totalWave ? [] : Muster.enemies(FestivalStand.wave(met.Start.Floor, wave), wave) };
        return rounds;
    }

    /// <summary>
    /// The stand is limited by the turns of the player alone, so the general limit is lifted. The
    /// pattern with ladder always matches; it is there to name the row.
    /// </summary>
    public override Rules rules(Encounter met) => row(met.Start).type switch
    {
        FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL => new() { mostTurns = int.MaxValue, mostOwnTurns = DBC.festivalSurvivalBattles[met.Start.Id].limitTurn },
        FESTIVAL_BATTLE_TYPE.FBT_TAGTEAM when DBC.festivalTagteamBattles[met.Start.Id] is var ladder =>
            new() { mostOwnTurns = ladder.limitTurn, modifier = DBC.campModifiers.GetValueOrDefault(ladder.campModifier) },
        _ => Rules.usual
    };

    static IEnumerable<int> families(Start start) => row(start).type == FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL ? DBC.festivalSurvivalEnemySets[start.Floor].families : [];

    /// <summary>Who comes back in the middle of his turn sees it begin once more, and counts it then.</summary>
    public override Message entering(Fight fight) => S_ENTER_BATTLE.CreateBuilder().SetBattleId(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures)
        .AddRangeMonsterFamily(families(fight.met.Start)).AddRangeLinearSupportIndex(fight.met.Start.OptionList)
        .SetRecoverAllyTurnCount(fight.battle.ownTurnCount - (fight.battle.waiting?.camp == 1 ? 1 : 0)).Build();

    public override Message replaying(Fight fight) => S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.met.GetOwn(0).UserId).SetBattleId(fight.met.Start.Id)
        .AddRangeMonsterTemplate(fight.figures)
        .AddRangeMonsterFamily(families(fight.met.Start)).AddRangeLinearSupportIndex(fight.met.Start.OptionList).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResult(fight.result).Build();

    /// <summary>How many waves or stages were beaten.</summary>
    public override int score(Battle battle) => Math.Max(0, battle.waveCount - (battle.winner == 1 ? 0 : 1));

    protected override Message conclude(Player player, Fight fight)
    {
        // The cast needs the base to return the message type that ending builds. The festival
        // state is told after the base has done its part, so that it holds the new values.
        var result = ((S_BATTLE_RESULT)base.conclude(player, fight)).ToBuilder();
        switch (row(fight.met.Start).type)
        {
            // The wave in which the player fell does not count: a battle lost in wave 7 scores 6,
            // one won in wave 7 scores 7.
            case FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL: result.SetSurvivalWave(score(fight.battle)); break;
            case FESTIVAL_BATTLE_TYPE.FBT_TAGTEAM: result.SetTagteamStage(score(fight.battle)); break;
        }
        Festivals.tell(player);
        return result.Build();
    }

    protected override Message ending(Start start, ContinuousResult result) =>
        S_BATTLE_RESULT.CreateBuilder().SetResult(result.Result).AddRangeMonster(result.BeforeMonsterList).Build();

    protected override void settle(Player player, Start start, Battle battle, int clearMs, Spoils spoils)
    {
        // It may have ended while the battle went on.
        if (Festivals.dateOfBattle(start.Id) is not { } date || Now.seconds >= date.end) return;
        bool won = battle.winner == 1;
        Festivals.change(player, date.row.id, info =>
        {
            if (won) Festivals.count(info, FESTIVAL_QUEST_CONDITION.FQC_WIN_X_FESTIVAL_BATTLE_N_TIMES, start.Id);
            switch (row(start).type)
            {
                case FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL:
                    // Added whether the stand was won or lost. The total decides which wave
                    // rewards are due, and the sum of the day starts again at 0 each morning.
                    info.SetSurvivalBattle(info.SurvivalBattle.ToBuilder().SetTodayWave(info.SurvivalBattle.TodayWave + score(battle))
                        .SetAccumulateWave(info.SurvivalBattle.AccumulateWave + score(battle)));
                    Festivals.count(info, FESTIVAL_QUEST_CONDITION.FQC_X_FESTIVAL_BATTLE_ACCUMULATE_N_WAVES, start.Id, score(battle));
                    break;
                case FESTIVAL_BATTLE_TYPE.FBT_TAGTEAM:
                    // The best climb of the day stays, so a worse attempt takes nothing away: 5
                    // after 7 leaves 7. The quest below adds up the stages of each attempt
                    // instead.
                    info.SetTagteamBattle(info.TagteamBattle.ToBuilder().SetClearStage(Math.Max(info.TagteamBattle.ClearStage, score(battle))));
                    Festivals.count(info, FESTIVAL_QUEST_CONDITION.FQC_TAGTEAM_BATTLE_ACCUMULATE_N_STAGES, start.Id, score(battle));
                    break;
                case FESTIVAL_BATTLE_TYPE.FBT_LINEAR when won: win(info, start); break;
            }
        });
        // Stands and ladders give nothing here; their rewards are collected by request.
        if (won && row(start).type == FESTIVAL_BATTLE_TYPE.FBT_LINEAR) reward(spoils, start, isFirst: false);
    }

    static void win(FestivalInfo.Builder info, Start start)
    {
        int points = DBC.festivalLinearBattles[start.Id].lootPoint;
        // Zero points mean that this is the first win of the day. The test must stand before the
        // points are added, or the day would not be counted.
        if (info.PointGainToday == 0) Festivals.count(info, FESTIVAL_QUEST_CONDITION.FQC_WIN_ANY_LINEAR_BATTLE_N_DAYS);
        // The accumulated points do not fall when the shop takes its price, which is kept in
        // PointUsed.
        info.SetPointGainToday(info.PointGainToday + points).SetPointGainAccumulate(info.PointGainAccumulate + points);
        // The record lists all linear battles of the festival from its beginning, so the place is
        // found.
        int place = info.LinearBattleList.ToList().FindIndex(battle => battle.Id == start.Id);
        info.SetLinearBattle(place, info.GetLinearBattle(place).ToBuilder().SetIsClear(true));
    }

    protected override bool remember(Player player, Start start, int clearMs) => false;

    /// <summary>Each kind of support that stayed at home brings one more chest.</summary>
    protected override void reward(Spoils spoils, Start start, bool isFirst)
    {
        var battle = DBC.festivalLinearBattles[start.Id];
        spoils.addFestivalPoints(Festivals.dateOfBattle(start.Id)!.Value.row.id, battle.lootPoint);
        // Empty places with skill 0 do not count as spared. With spells 11, 0, 12 and option 0
        // chosen, only place 2 was spared, which makes 1.
        int spared = battle.supportSpells.Where((skill, place) => skill > 0 && !start.OptionList.Contains(place)).Count();
        // The upper bound of Next is exclusive, hence the + 1. With a min of 1, a max of 3 and 1
        // spared, 2 to 4 chests fall.
        for (int chests = random.Next(battle.lootChest.min, battle.lootChest.max + 1) + spared; chests > 0; chests--) spoils.addFestivalChest(battle.lootChest.id);
    }
}
