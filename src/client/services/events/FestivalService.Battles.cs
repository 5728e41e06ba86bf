/*
 * Sends the player into festival battles and follows them through entry, replay and result.
 * enterBattle builds its request from the table row and the player's saved choices, and the scene
 * is only entered when the server's own message arrives. Entry and replay build their place
 * through createFestivalBattleData, so a change there reaches both. Results take their score from
 * whichever counter the server sent.
 */
using commdef;
using op;
using pb_festival;

namespace module.service;

/// <summary>Three kinds of battles: one wave after the other with support, waves without end, and a ladder of teams.</summary>
public sealed partial class FestivalService
{
    const int tagteamStages = 5;

    public void enterBattle(int battleId)
    {
        var row = DBC.festivalBattles[battleId];
        // The id must have a row in the table, because the type and the size of the formation come
        // from it.
        var request = C_START_BATTLE.CreateBuilder().SetBattleId(battleId);
        if (row.type == FESTIVAL_BATTLE_TYPE.FBT_LINEAR && DBC.festivalLinearBattles[battleId].supportSpells is { Length: > 0 } spells)
        {
            bool[] wanted = Setting.festival.getSupports(battleId, spells.Length);
            // What is sent are places in the list, not spells: with spells 7, 0, 9 and all three
            // wanted, the places are 0 and 2. A place whose spell is below 1 is left out even if
            // it is wanted.
            request.AddRangeLinearSupportIndex(Enumerable.Range(0, spells.Length).Where(i => spells[i] >= 1 && wanted[i]));
        }
        send(OPCODE.FESTIVAL_C_START_BATTLE, request.AddRangeMonster(parseFormation(Setting.festival.getFormation((int)row.type, row.monsterMax), null)).Build());
    }

    /// <summary>Who is still in a battle may go back to it.</summary>
    static void battleStartHandler(S_START_BATTLE answer)
    {
        // This refusal has an event of its own, so it bypasses checkEntry.
        if (answer.Result == S_START_BATTLE.Types.ERROR_CODE.ALREADY_IN_BATTLE) sys.dispatch(GameEvent.DUPLICATE_BATTLE);
        else checkEntry(answer, answer.Result, answer.FormationError);
    }

    /// <param name="families">All of these may come, in whatever school.</param>
    /// <param name="supports">Places in the battle's list of support.</param>
    static Place? createFestivalBattleData(int battleId, IEnumerable<int> families, IEnumerable<int> supports)
    {
        if (!DBC.festivalBattles.TryGetValue(battleId, out var row)) return null;
        var linear = DBC.festivalLinearBattles.GetValueOrDefault(battleId);
        // A linear battle has one stage for each enemy id, so three ids give 3. Without a linear
        // row it counts as one stage.
        int stages = row.type switch
        {
            FESTIVAL_BATTLE_TYPE.FBT_LINEAR => linear?.enemyIds.Length ?? 1,
            FESTIVAL_BATTLE_TYPE.FBT_TAGTEAM => tagteamStages,
            _ => 1
        };
        // Templates of the linear waves come first, then those of the families. An id without a
        // wave or a family without monsters adds nothing, and duplicates are kept. The query runs
        // only when it is read.
        var enemies = (linear?.enemyIds ?? []).Select(DBC.festivalLinearEnemies.GetValueOrDefault).SelectMany(static wave => wave?.getList() ?? [])
            .Select(static enemy => enemy.template)
            .Concat(families.SelectMany(static family => DBC.collectableMonstersBySchool.GetValueOrDefault(family)?.Values.Select(static monster => monster.id) ?? []));
        return new(new() { battleType = BATTLE_TYPE.BTL_FESTIVAL, festivalBattleId = battleId }, row.sceneId, stages, enemies, Runtime.festival?.getBattle(battleId)?.festivalId ?? 0)
        {
            // A place outside the list looks up skill 0; a skill that is not found or has no
            // effect is filtered out below.
            effects = supports.Select(place => DBC.skills.GetValueOrDefault(linear?.supportSpells.ElementAtOrDefault(place) ?? 0)?.effect)
                .Where(static effect => !string.IsNullOrEmpty(effect))
                .Select(static effect => new PreloadItem(PREFAB_TYPE.SKILL, "external/" + effect, 1, false))
        };
    }

    static void battleEnterHandler(S_ENTER_BATTLE message) =>
        enter(createFestivalBattleData(message.BattleId, message.MonsterFamilyList, message.LinearSupportIndexList), message.MonsterTemplateList,
            () => battle.allyTurnCount = message.RecoverAllyTurnCount);

    static void replayHandler(S_ENTER_REPLAY message) =>
        replay(createFestivalBattleData(message.BattleId, message.MonsterFamilyList, message.LinearSupportIndexList), message.MonsterTemplateList, message.UserId);

    /// <summary>Where it cannot be won, the waves or stages count.</summary>
    static void battleResultHandler(S_BATTLE_RESULT message)
    {
        var result = new runtime.battle.BattleResult(message.Result);
        // If both counters are sent, the wave wins. If neither is, the score stays as the result
        // was made.
        if (message.HasSurvivalWave) result.score = message.SurvivalWave;
        else if (message.HasTagteamStage) result.score = message.TagteamStage;
        showResult(result, createUsingMonsters(message.MonsterList));
    }

    static void replayResultHandler(S_REPLAY_RESULT message) => showReplayed();
}
