/*
 * Runs lessons as a kind of Expedition in which the player leads allies from the tables instead of
 * his own monsters. A request becomes a Start with negated unit ids; check looks at the lesson and
 * the way to it, checkTeam at units and positions, and teams builds the fighters from presets.
 * Passed lessons are kept in the player's S_INIT, to which only pass adds, and each change there
 * is told through the router. The introduction is passed when it begins, any other lesson in
 * remember, and reward pays for the first time only.
 */
using commdef;
using dbc;
using pb_common;
using pb_train;
using protocol;
using server.game;
using server.modules.monsters;
using static pb_train.S_START.Types.ERROR_CODE;
using Encounter = pb_kept.Encounter;
using Monster = pb_common.Monster;
using Start = pb_kept.Start;
using Team = pb_kept.Team;

namespace server.modules.battles;

/// <summary>
/// Lessons, which stand on the map between the floors and keep the way closed until they are passed. They bring their own
/// fighters, whose numbers are negative in a start, since they are nobody's monsters.
/// </summary>
sealed class TrainModule(Random random) : Expedition(BATTLE_TYPE.BTL_TRAIN, random)
{
    const int goldForLesson = 500;

    /// <summary>
    /// The largest team that any lesson allows; checkTeam holds each lesson to its own limit.
    /// </summary>
    protected override int teamSize => DBC.trains.Values.Max(static lesson => lesson.battleMonsterMax);
    protected override bool takesEnergy(Start start) => false;

    public override void register(Router router)
    {
        router.on<C_START>((player, request) =>
        {
            // The minus marks the unit as an ally of the lesson, and ally turns it back.
            var answer = begin(player, Start.CreateBuilder().SetId(request.TrainId)
                .AddLineup(Formation.lineup(request.MonsterList.Select(static unit => pb_common.FormationMonster.CreateBuilder().SetPosition(unit.Position)
                    .SetMonsterId(-unit.UnitId).Build()))).Build(), S_START.DefaultInstance);
            // This has to follow begin, because check refuses an introduction that is already
            // passed. If begin throws, the lesson stays open.
            if (isIntroduction(request.TrainId)) pass(player, request.TrainId);
            return answer;
        });
        // Compares the list before and after a change. Without a new lesson the result is 0 or
        // null, and nothing is sent. It names one lesson for each change, which is enough as pass
        // adds one at a time.
        router.tell<S_INIT>(static (_, before, after) => after?.ClearedTrainList.Except(before?.ClearedTrainList ?? []).FirstOrDefault() is > 0 and var passed
            ? S_UPDATE.CreateBuilder().SetClearedTrain(passed).Build() : null);
    }

    public override IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    protected override void check(Player player, Start start)
    {
        if (!DBC.trains.TryGetValue(start.Id, out var lesson)) throw new Refused(INVALID_TRAIN_ID);
        // Only the introduction is closed after it was passed; other lessons may be repeated.
        if (isIntroduction(start.Id) && player.get<S_INIT>().ClearedTrainList.Contains(start.Id)) throw new Refused(INVALID_TRAIN_ID);
        // A lesson before floor 4 needs floor 3 of its scenario, or any progress there above
        // normal difficulty. For one before floor 1 this is 0, and it is open from the start.
        int before = lesson.insertFloor - 1;
        if (before > 0 && !player.get<pb_scenario.S_INIT>().ProgressList.Any(road => road.ScenarioId == lesson.scenarioId
            && (road.Difficulty > DIFFICULTY.DIFF_NORMAL || road.Floor >= before)))
            throw new Refused(PROGRESS_LIMIT);
    }

    protected override void checkTeam(Player player, Start start)
    {
        var units = start.GetLineup(0).MonsterList;
        // Refuses an empty team, the same unit twice and a unit that the lesson doesn't offer.
        // teams relies on the last of these when it takes each ally as found.
        if (units.Count == 0 || units.DistinctBy(static unit => unit.MonsterId).Count() < units.Count || units.Any(unit => ally(start, unit) == null))
            throw new Refused(INVALID_UNIT_ID);
        // Different positions between 1 and the limit also bound the number of units: with a limit
        // of 3, a fourth finds no place.
        if (units.DistinctBy(static unit => unit.Position).Count() < units.Count
            || units.Any(unit => unit.Position < 1 || unit.Position > DBC.trains[start.Id].battleMonsterMax)) throw new Refused(INVALID_POSITION);
    }

    /// <summary>
    /// Unit 7 stands in the start as -7. Null if the lesson has no such ally.
    /// </summary>
    static TrainAlly? ally(Start start, pb_common.FormationMonster unit) => DBC.trainAllies[start.Id].Find(ally => ally.unitId == -unit.MonsterId);

    /// <summary>
    /// Template, star and level come from the preset, in order of position. The monsters are built
    /// without an id, so they point to no record of the player.
    /// </summary>
    protected override IEnumerable<Team> teams(Player player, Start start) =>
        [Team.CreateBuilder().SetUserId(player.id).SetLeader(1).AddRangeMember(from unit in start.GetLineup(0).MonsterList
            orderby unit.Position
            let preset = DBC.trainMonsters[ally(start, unit)!.monsterPresetId]
            let monster = Monster.CreateBuilder().SetBase(MonsterRecords.body(preset.templateId)).SetStar(preset.star).SetLevel(preset.level)
                .AddRangeSpell(MonsterRecords.spells(preset.templateId)).Build()
            select Formation.member(unit.Position, monster).Build()).Build()];

    protected override IEnumerable<IEnumerable<Enemy>> waves(Encounter met) => waves(met.Start.Id);

    /// <summary>
    /// Stages go by their key and enemies by position, so the order in the tables doesn't matter.
    /// Both the fight and the message on entering take their enemies from here.
    /// </summary>
    static IEnumerable<IEnumerable<Enemy>> waves(int lesson) =>
        DBC.trainStages[lesson].OrderBy(static stage => stage.Key)
            .Select(static stage => stage.Value.enemies.OrderBy(static enemy => enemy.position).Select(static enemy => enemy.getEnemy()));

    /// <summary>Here the client loads no enemies of its own accord.</summary>
    public override Message entering(Fight fight) =>
        S_ENTER_BATTLE.CreateBuilder().SetTrainId(fight.met.Start.Id)
            .AddRangeMonsterTemplate(fight.figures.Concat(waves(fight.met.Start.Id).SelectMany(static wave => wave).Select(static enemy => enemy.template))
                .Distinct()).Build();

    protected override Message ending(Start start, ContinuousResult result) => like(S_RESULT.DefaultInstance, result);

    /// <summary>
    /// The introduction is on the list since its beginning, so pass would return false and its
    /// reward would be lost. Hence it counts as a first time without asking.
    /// </summary>
    protected override bool remember(Player player, Start start, int clearMs) => isIntroduction(start.Id) || pass(player, start.Id);

    /// <summary>It is met once, and passed as soon as it begins: who leaves in the middle comes back to his battle, not to the story.</summary>
    static bool isIntroduction(int lesson) => lesson == DBC.clientConstants.beginnerTrain;

    /// <summary>
    /// True only if the lesson is new on the list. Storing it is also what makes the router tell
    /// the client.
    /// </summary>
    static bool pass(Player player, int lesson)
    {
        var passed = player.get<S_INIT>();
        if (passed.ClearedTrainList.Contains(lesson)) return false;
        player.set(passed.ToBuilder().AddClearedTrain(lesson).Build());
        return true;
    }

    protected override void reward(Spoils spoils, Start start, bool isFirst)
    {
        var lesson = DBC.trains[start.Id];
        // A repeated lesson brings none of the rewards below.
        if (!isFirst) return;
        spoils.addGold(goldForLesson);
        // This comes on top of the fixed gold. The param is the id of the scroll or the template
        // of the monster; a type without a case leaves it at the gold.
        switch (lesson.rewardType)
        {
            case TRAIN_REWARD.TRR_SCROLL: spoils.addScrolls(lesson.rewardParam, lesson.rewardCount); break;
            case TRAIN_REWARD.TRR_DIAMOND: spoils.addDiamonds(lesson.rewardCount); break;
            case TRAIN_REWARD.TRR_MONSTER: spoils.addMonster(lesson.rewardParam); break;
        }
    }
}
