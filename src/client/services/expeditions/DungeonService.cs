/*
 * Takes the player into dungeon battles, alone, repeated, as a spectator or as a replay. The start
 * methods send the formation saved for the dungeon type, and the answers are only checked for
 * errors. The battle itself begins with the S_ENTER messages, for which getPlace looks up the
 * floor and ModeService does the rest. Results end in the shared show and keep methods.
 */
using commdef;
using dbc;
using op;
using pb_dungeon;

namespace module.service;

/// <summary>Dungeons, floor by floor; the last one can be made harder.</summary>
public sealed partial class DungeonService : ModeService
{
    /// <summary>
    /// Looked up anew on each use, since initHandler puts a new object into Runtime.
    /// </summary>
    static runtime.dungeon.Data dungeons => Runtime.dungeon;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_SINGLE_START>(singleStartHandler);
        recv<S_SINGLE_RESULT>(singleResultHandler);
        recv<S_CONTINUOUS_START>(continuousStartHandler);
        recv<S_CONTINUOUS_RESULT>(continuousFinishHandler);
        recv<S_ENTER_BATTLE>(enterHandler);
        recv<S_ENTER_SPECTATE>(spectateHandler);
        recv<S_SPECTATE_RESULT>(spectateResultHandler);
        recv<S_ENTER_REPLAY>(replayHandler);
        recv<S_REPLAY_RESULT>(replayResultHandler);
        recv<S_SET_HEROIC_OPTION>(setHeroicOptionHandler);
        recv<S_SET_ENEMY_FOCUS>(setEnemyFocusHandler);
        recv<S_SET_ALLY_FOCUS>(setAllyFocusHandler);
    }

    /// <param name="useCharm">A charm brings better loot.</param>
    public void enter(DUNGEON_TYPE type, int floor, bool useCharm) => send(OPCODE.DUNGEON_C_SINGLE_START, C_SINGLE_START.CreateBuilder()
        .SetType(type).SetFloor(floor).SetUseLuckycharm(useCharm).AddRangeMonster(getTeam(type)).Build());

    /// <summary>
    /// The count is the one set for this dungeon type. Each battle still comes in through
    /// enterHandler, and the end of the series through continuousFinishHandler.
    /// </summary>
    public void continuousStart(DUNGEON_TYPE type, int floor, bool useCharm, bool isBackground) => send(OPCODE.DUNGEON_C_CONTINUOUS_START,
        C_CONTINUOUS_START.CreateBuilder().SetType(type).SetFloor(floor).SetUseLuckycharm(useCharm).SetCount(Setting.repeat.getDungeonCount(type))
            .SetIsBackground(isBackground).AddRangeMonster(getTeam(type)).Build());

    static pb_common.FormationMonster[] getTeam(DUNGEON_TYPE type) => parseFormation(Setting.dungeon.getFormation(type), dungeons.aidInfo);

    static void singleStartHandler(S_SINGLE_START answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void continuousStartHandler(S_CONTINUOUS_START answer) => checkEntry(answer, answer.Result, answer.FormationError);

    /// <summary>
    /// Null if the type or the floor has no row, which begin turns into a failed entry. The type
    /// also serves as the picture number, so each dungeon type chooses its own loading picture
    /// within the mode.
    /// </summary>
    static Place? getPlace(DUNGEON_TYPE type, int floor) => DBC.dungeonFloors.GetValueOrDefault(type)?.GetValueOrDefault(floor) is { } row
        ? new(new() { battleType = BATTLE_TYPE.BTL_DUNGEON, dungeonType = type, floor = floor }, row.sceneId, DungeonFloor.stages, getEnemies(row.enemyIds), (int)type)
        : null;

    static void enterHandler(S_ENTER_BATTLE message) => enterRepeatable(getPlace(message.Type, message.Floor), message.MonsterTemplateList);
    static void spectateHandler(S_ENTER_SPECTATE message) => spectate(getPlace(message.Type, message.Floor), message.MonsterTemplateList, message.Common);
    static void replayHandler(S_ENTER_REPLAY message) => replay(getPlace(message.Type, message.Floor), message.MonsterTemplateList, message.UserId);

    static void singleResultHandler(S_SINGLE_RESULT message) => showResult(message.Result, createUsingMonsters(message.MonsterList));
    /// <summary>
    /// The results are read from Runtime.continuous, not from the message, and are cleared there
    /// once they have been copied into the battle.
    /// </summary>
    static void continuousFinishHandler(S_CONTINUOUS_RESULT message) => showRepeatedResults(firstWithMonsters);
    static void spectateResultHandler(S_SPECTATE_RESULT message) => keepSpectated(message.Result);
    static void replayResultHandler(S_REPLAY_RESULT message) => showReplayed();
}
