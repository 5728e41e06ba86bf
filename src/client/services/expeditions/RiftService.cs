/*
 * Keeps the rift records, levels and ally focuses, keyed by the boss's template id, and runs the
 * battles against these bosses. S_INIT rebuilds Runtime.rift, S_UPDATE changes parts of it, and a
 * start request is followed by S_ENTER_BATTLE, which enters the battle. Playing, spectating and
 * replaying share getPlace, and each passes a callback to measure, which switches the damage count
 * on and fills it with what was done earlier. The count lives in Runtime.recount and is made anew
 * for each battle.
 */
using commdef;
using op;
using pb_rift;

namespace module.service;

/// <summary>Single bosses that are fought for damage. Each is named by its template.</summary>
public sealed class RiftService : ModeService
{
    static runtime.rift.Data rifts => Runtime.rift;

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
        recv<S_SET_ALLY_FOCUS>(setAllyFocusHandler);
    }

    static void initHandler(S_INIT message)
    {
        // Comes first, as the loops below write through rifts, which reads Runtime.rift at each
        // use.
        Runtime.rift = new();
        foreach (var record in message.RecordList) rifts.records[record.BossTemplate] = new(record);
        foreach (var level in message.MultibattleLevelList) rifts.multiLevels[level.BossTemplate] = level.Level;
        foreach (var focus in message.AllyFocusList) rifts.getTactic(focus.BossTemplate).focusAlly = focus.MonsterId;
    }

    static void updateHandler(S_UPDATE message)
    {
        if (message.HasMultibattleLevel) rifts.multiLevels[message.MultibattleLevel.BossTemplate] = message.MultibattleLevel.Level;
        // Only the ally focus is left at this point, so without one there is nothing more to store
        // or announce.
        if (!message.HasAllyFocus) return;
        // The tactic is changed before the announcement, so listeners find the new ally in it.
        rifts.getTactic(message.AllyFocus.BossTemplate).focusAlly = message.AllyFocus.MonsterId;
        announceFocus(BattleNotification.ALLY_FOCUS_UPDATE);
    }

    /// <param name="useSuperdrop">A charm brings better loot.</param>
    public void enter(int bossId, bool useSuperdrop)
    {
        // Read once and used twice: the leader's position means something only for the very
        // formation whose monsters are sent with it.
        var team = Setting.rift.getFormation(bossId);
        send(OPCODE.RIFT_C_SINGLE_START, C_SINGLE_START.CreateBuilder().SetBossTemplate(bossId).SetUseLuckycharm(useSuperdrop)
            .AddRangeMonster(parseFormation(team, rifts.aidInfo)).SetLeaderPosition(getLeaderPosition(team)).Build());
    }

    public void continuousStart(int bossId, bool useSuperdrop, bool isBackground)
    {
        // As in enter, monsters and leader must come from one formation. The number of runs is a
        // setting of its own for each boss.
        var team = Setting.rift.getFormation(bossId);
        send(OPCODE.RIFT_C_CONTINUOUS_START, C_CONTINUOUS_START.CreateBuilder().SetBossTemplate(bossId).SetUseLuckycharm(useSuperdrop)
            .SetCount(Setting.repeat.getRiftCount(bossId)).SetIsBackground(isBackground)
            .AddRangeMonster(parseFormation(team, rifts.aidInfo)).SetLeaderPosition(getLeaderPosition(team)).Build());
    }

    /// <summary>
    /// The caller names only the ally; the boss is taken from battle.info, so this has to be called
    /// during a rift battle. The stored tactic changes later, in updateHandler.
    /// </summary>
    public void setAllyFocus(int allyId) => send(OPCODE.RIFT_C_SET_ALLY_FOCUS, C_SET_ALLY_FOCUS.CreateBuilder().SetAllyFocus(
        AllyFocus.CreateBuilder().SetBossTemplate(battle.info.riftBossId).SetMonsterId(allyId)).Build());

    static void singleStartHandler(S_SINGLE_START answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void continuousStartHandler(S_CONTINUOUS_START answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void setAllyFocusHandler(S_SET_ALLY_FOCUS answer) => succeeded(answer, answer.Result);

    /// <summary>
    /// Gives null for a boss that is not in DBC.rifts. The boss leads the enemy list and its
    /// minions follow; a boss without a row of minions stands alone. Boss 7 with minions 8 and 9
    /// gives [7, 8, 9], without them [7].
    /// </summary>
    static Place? getPlace(int bossId) => DBC.rifts.GetValueOrDefault(bossId) is { } rift
        ? new(new() { battleType = BATTLE_TYPE.BTL_RIFT, riftBossId = bossId }, rift.sceneId, 1, [bossId, .. DBC.riftMinions.GetValueOrDefault(bossId)?.monsters ?? []])
        : null;

    /// <summary>
    /// measure is handed over and not called here, since it writes to the battle's state and so
    /// belongs to the entering that the base class carries out. After a return to a running battle,
    /// RecoverDamage holds what had been done so far.
    /// </summary>
    static void enterHandler(S_ENTER_BATTLE message) =>
        enterRepeatable(getPlace(message.BossTemplate), message.MonsterTemplateList, () => measure(message.RecoverDamage));

    /// <summary>
    /// A spectator may come in the middle of a battle, so the count starts from the damage sent
    /// along and not from nothing.
    /// </summary>
    static void spectateHandler(S_ENTER_SPECTATE message) =>
        spectate(getPlace(message.BossTemplate), message.MonsterTemplateList, message.Common, () => measure(message.Damage));

    /// <summary>
    /// A replay runs from its beginning, so there is no earlier damage. The default message has no
    /// units and no gameplay damage, which makes both steps after the reset in measure do nothing.
    /// </summary>
    static void replayHandler(S_ENTER_REPLAY message) =>
        replay(getPlace(message.BossTemplate), message.MonsterTemplateList, message.UserId, static () => measure(DamageRecord.DefaultInstance));

    /// <param name="before">What was done before the client came, or came back, to the battle.</param>
    static void measure(DamageRecord before)
    {
        battle.damageRecount = true;
        // A new object for each battle keeps the damage of the last one out. The local name and
        // Runtime.recount are the same object, so what is recovered below shows up for all who
        // read the count.
        var recount = Runtime.recount = new();
        // One call for each unit: entries of 500 for unit 1 and 300 for unit 2 are recovered
        // separately and not as a sum of 800.
        foreach (var unit in before.UnitDamageList) recount.recover(unit.UnitId, unit.Damage);
        // This damage comes without a unit id, so it goes to the current count as a whole. The
        // field is optional, and nothing is added when it is absent.
        if (before.HasGameplayDamage) recount.current.addGameplayDamage(before.GameplayDamage);
    }

    /// <summary>
    /// No monsters are passed with the result here, unlike in the relic dungeons, the story and the
    /// tower.
    /// </summary>
    static void singleResultHandler(S_SINGLE_RESULT message) => showResult(message.Result);
    static void continuousFinishHandler(S_CONTINUOUS_RESULT message) => showRepeatedResults();
    static void spectateResultHandler(S_SPECTATE_RESULT message) => keepSpectated(message.Result);
    static void replayResultHandler(S_REPLAY_RESULT message) => showReplayed();
}
