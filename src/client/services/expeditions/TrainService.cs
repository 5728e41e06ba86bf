/*
 * Sends the player into trainings and keeps the ids of those that are cleared. Both public start
 * overloads turn their input into units with positions and end in the private one, which sends the
 * request. S_ENTER_BATTLE then resets the record and enters a battle without auto play. S_INIT
 * replaces Runtime.train, and S_UPDATE adds one cleared training at a time.
 */
using commdef;
using op;
using pb_train;
using runtime.monster;
using Unit = pb_train.FormationMonster;

namespace module.service;

/// <summary>Trainings. Their monsters are not the player's own.</summary>
public sealed class TrainService : ModeService
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_START>(startHandler);
        recv<S_RESULT>(resultHandler);
        recv<S_ENTER_BATTLE>(enterHandler);
    }

    static void initHandler(S_INIT message)
    {
        Runtime.train = new();
        Runtime.train.clearedIds.AddRange(message.ClearedTrainList);
    }

    static void updateHandler(S_UPDATE message) => Runtime.train.clearedIds.Add(message.ClearedTrain);

    /// <summary>For the first training, whose team is given.</summary>
    public void start(int trainId, int[] unitIds) => start(trainId, unitIds.Select(static (id, i) => Unit.CreateBuilder().SetPosition(i + 1).SetUnitId(id).Build()));

    /// <param name="units">One for each position, null where nobody stands.</param>
    public void start(int trainId, Monster?[] units) =>
        start(trainId, units.Index().Where(static place => place.Item != null).Select(static place => getUnit(place.Item!, place.Index + 1)));

    /// <summary>
    /// Positions count from 1, and empty places keep their number because the overload for monsters
    /// numbers before it filters: [a, null, b] gives positions 1 and 3. Filtering first would move
    /// b to 2.
    /// </summary>
    void start(int trainId, IEnumerable<Unit> team) => send(OPCODE.TRAIN_C_START, C_START.CreateBuilder().SetTrainId(trainId).AddRangeMonster(team).Build());

    /// <summary>
    /// Needs a monster with trainData, whose unit id is what the server is told; a monster without
    /// it makes this throw.
    /// </summary>
    static Unit getUnit(Monster monster, int position)
    {
        var unit = Unit.CreateBuilder().SetPosition(position).SetUnitId(monster.trainData!.unitId);
        // With the AI switched off, neither the flag nor any spell is sent, even if skills have
        // priorities set.
        if (!monster.aiActive) return unit.Build();
        unit.SetIsAiActive(true);
        // Numbered over all skills, so those without a priority leave a gap: priorities on the
        // first and third skill are sent as numbers 1 and 3.
        foreach (var (i, skill) in monster.skills.Index())
            if (skill.priority is { } use) unit.AddSpell(pb_common.SpellAI.CreateBuilder().SetNumber(i + 1).SetPriority(use.level).SetSituation(use.conditionId));
        return unit.Build();
    }

    static void startHandler(S_START answer) => checkEntry(answer, answer.Result);

    /// <summary>
    /// The enemy list stays empty. The battle type is that of a training, while pictures is set to
    /// the story's type.
    /// </summary>
    static Place? getPlace(int trainId) => DBC.trains.GetValueOrDefault(trainId) is { } row
        ? new(new() { battleType = BATTLE_TYPE.BTL_TRAIN, trainId = trainId }, row.sceneId, row.waveCount, []) { pictures = BATTLE_TYPE.BTL_SCENARIO }
        : null;

    /// <summary>The player has to play himself.</summary>
    static void enterHandler(S_ENTER_BATTLE message)
    {
        // Done before entering, so the battle starts with a fresh record.
        Runtime.train.resetRecord();
        enter(getPlace(message.TrainId), message.MonsterTemplateList, static () => (battle.isAuto, battle.noAutoMode, battle.isTrain) = (false, true, true));
    }

    static void resultHandler(S_RESULT message) => showResult(message.Result);
}
