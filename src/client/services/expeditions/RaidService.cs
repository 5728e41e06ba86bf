/*
 * Sends two teams into a raid and keeps level, records, progress and ally focus by school in
 * Runtime.raid. S_INIT creates that data and S_UPDATE changes parts of it. A start message carries
 * both teams with their leaders; the battle begins when S_ENTER_BATTLE arrives and getPlace has
 * found scene and bosses. Results go through ModeService, without any learning monsters.
 */
using commdef;
using op;
using pb_common;
using pb_raid;
using setting.battle;

namespace module.service;

/// <summary>Two teams against two bosses, one raid for each school.</summary>
public sealed class RaidService : ModeService
{
    static runtime.raid.Data raids => Runtime.raid;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_SINGLE_START>(singleStartHandler);
        recv<S_SINGLE_RESULT>(singleResultHandler);
        recv<S_CONTINUOUS_START>(continuousStartHandler);
        recv<S_CONTINUOUS_RESULT>(continuousFinishHandler);
        recv<S_ENTER_BATTLE>(enterHandler);
        recv<S_ENTER_SPECTATE>(enterSpectateHandler);
        recv<S_SPECTATE_RESULT>(spectateResultHandler);
        recv<S_ENTER_REPLAY>(enterReplayHandler);
        recv<S_REPLAY_RESULT>(replayResultHandler);
        recv<S_SET_ALLY_FOCUS>(setAllyFocusHandler);
    }

    static void initHandler(S_INIT message)
    {
        // The object must be replaced before the loops, because raids reads Runtime.raid on each
        // use.
        Runtime.raid = new() { multiLevel = message.MultibattleLevel };
        foreach (var record in message.RecordList) raids.records[record.School] = new(record.School, record.ClearMs);
        foreach (var progress in message.ProgressList) raids.progresses[progress.School] = progress.Difficulty;
        foreach (var focus in message.AllyFocusList) raids.getTactic(focus.School).focusAlly = focus.MonsterId;
    }

    static void updateHandler(S_UPDATE message)
    {
        if (message.HasMultibattleLevel) raids.multiLevel = message.MultibattleLevel;
        if (message.HasProgress)
        {
            var (school, cleared) = (message.Progress.School, message.Progress.Difficulty);
            raids.progresses[school] = cleared;
            // The progress itself is stored for every difficulty, but the school is added to
            // progressUpdate only below DIFF_HELL. Clearing DIFF_HELL therefore changes progresses
            // and leaves progressUpdate as it is.
            if (cleared < DIFFICULTY.DIFF_HELL) raids.progressUpdate.Add(school);
        }
        // Without an ally focus the method is done, so other parts must be handled before this
        // line.
        if (!message.HasAllyFocus) return;
        raids.getTactic(message.AllyFocus.School).focusAlly = message.AllyFocus.MonsterId;
        announceFocus(BattleNotification.ALLY_FOCUS_UPDATE);
    }

    /// <param name="useLuckycharm">A charm brings better loot.</param>
    public void enter(SCHOOL school, DIFFICULTY diff, bool useLuckycharm)
    {
        // The team numbers must match the fields of the message: team 1 fills Monster1 and
        // LeaderPosition1, team 2 the others.
        var (first, second) = (getTeam(school, 1), getTeam(school, 2));
        send(OPCODE.RAID_C_SINGLE_START, C_SINGLE_START.CreateBuilder().SetSchool(school).SetDifficulty(diff).SetUseLuckycharm(useLuckycharm)
            .AddRangeMonster1(first.monsters).SetLeaderPosition1(first.leader).AddRangeMonster2(second.monsters).SetLeaderPosition2(second.leader).Build());
    }

    public void continuousStart(SCHOOL school, DIFFICULTY diff, bool useLuckycharm, bool isBackground)
    {
        var (first, second) = (getTeam(school, 1), getTeam(school, 2));
        send(OPCODE.RAID_C_CONTINUOUS_START, C_CONTINUOUS_START.CreateBuilder().SetSchool(school).SetDifficulty(diff).SetUseLuckycharm(useLuckycharm)
            .SetCount(Setting.repeat.getRaidCount()).SetIsBackground(isBackground)
            .AddRangeMonster1(first.monsters).SetLeaderPosition1(first.leader).AddRangeMonster2(second.monsters).SetLeaderPosition2(second.leader).Build());
    }

    /// <summary>The lent monster goes with one of the teams.</summary>
    static (FormationMonster[] monsters, int leader) getTeam(SCHOOL school, int number)
    {
        // A team that was never saved is treated as an empty formation, so that the monsters and
        // the leader can still be worked out.
        var formation = Setting.raid.getFormation(school, number) ?? new Formation();
        // With a raidTeamId of 2, team 1 gets null and only team 2 gets the lent monster; without
        // aidInfo neither does. The leader's position counts from 1: a leaderIndex of 2 is sent as
        // 3, and -1, nobody chosen, as 1.
        return (parseFormation(formation, raids.aidInfo?.raidTeamId == number ? raids.aidInfo : null), getLeaderPosition(formation));
    }

    /// <summary>
    /// The school comes from the current battle's record, so a raid must be the battle in question.
    /// The focus is stored when the server sends it in S_UPDATE.
    /// </summary>
    public void setAllyFocus(int allyId) => send(OPCODE.RAID_C_SET_ALLY_FOCUS, C_SET_ALLY_FOCUS.CreateBuilder().SetAllyFocus(
        AllyFocus.CreateBuilder().SetSchool(battle.info.raidSchool).SetMonsterId(allyId)).Build());

    static void singleStartHandler(S_SINGLE_START answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void continuousStartHandler(S_CONTINUOUS_START answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void setAllyFocusHandler(S_SET_ALLY_FOCUS answer) => succeeded(answer, answer.Result);

    /// <summary>
    /// Both tables must know the raid: one gives the scene of the school, the other the two bosses
    /// of the difficulty. If either lacks it, the result is null and begin reports a failed entry.
    /// A raid has a single stage.
    /// </summary>
    static Place? getPlace(SCHOOL school, DIFFICULTY difficulty) =>
        DBC.raids.GetValueOrDefault(school) is { } raid && DBC.raidFloors.GetValueOrDefault(school)?.GetValueOrDefault(difficulty) is { } floor
            ? new(new() { battleType = BATTLE_TYPE.BTL_RAID, raidSchool = school, raidDifficulty = difficulty }, raid.sceneId, 1,
                [floor.bossLeft.template, floor.bossRight.template])
            : null;

    /// <summary>
    /// The callback runs after createBattleData has cleared the battle, so the flags set here are
    /// not wiped by it, and before the scene is loaded. The new recount object keeps the figures of
    /// an earlier raid out of this one, also when raids repeat. Spectated and replayed raids don't
    /// pass through here.
    /// </summary>
    static void enterHandler(S_ENTER_BATTLE message) => enterRepeatable(getPlace(message.School, message.Difficulty), message.MonsterTemplateList, static () =>
    {
        battle.damageRecount = battle.allRecount = true;
        Runtime.recount = new();
    });

    static void enterSpectateHandler(S_ENTER_SPECTATE message) => spectate(getPlace(message.School, message.Difficulty), message.MonsterTemplateList, message.Common);
    static void enterReplayHandler(S_ENTER_REPLAY message) => replay(getPlace(message.School, message.Difficulty), message.MonsterTemplateList, message.UserId);

    static void singleResultHandler(S_SINGLE_RESULT message) => showResult(message.Result);
    /// <summary>
    /// No chooser is given, so usingMonsters becomes null, just as after a single raid, rather than
    /// an empty list.
    /// </summary>
    static void continuousFinishHandler(S_CONTINUOUS_RESULT message) => showRepeatedResults();
    static void spectateResultHandler(S_SPECTATE_RESULT message) => keepSpectated(message.Result);
    static void replayResultHandler(S_REPLAY_RESULT message) => showReplayed();
}
