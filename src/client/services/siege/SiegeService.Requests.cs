/*
 * Sends the player's siege requests to the server and takes the answers. Each public method builds
 * one message, hands it to send with its opcode and returns at once, so the caller gets no result.
 * The answer comes later to a static handler, which receiveAnswers must have registered first;
 * start sees to that. The handlers look only at the result code and leave the siege record alone.
 * Formations, presets, keeps and marks change when the listeners registered in start receive the
 * server's updates.
 */
using op;
using pb_siege;

namespace module.service;

/// <summary>What the player does for his guild between battles. A defence is named by its owner and its id.</summary>
public sealed partial class SiegeService
{
    /// <summary>
    /// A new request needs its answer type bound here too, otherwise its handler is not reached.
    /// </summary>
    void receiveAnswers()
    {
        recv<S_MAKE_FORMATION>(makeFormationHandler);
        recv<S_MODIFY_FORMATION>(modifyFormationHandler);
        recv<S_DISBAND_FORMATION>(disbandFormationHandler);
        recv<S_ENROLL>(enrollHandler);
        recv<S_QUIT>(quitEnrollHandler);
        recv<S_PUT_IN_PRESET>(putInPresetHandler);
        recv<S_TAKE_OUT_PRESET>(takeOutPresetHandler);
        recv<S_PUT_IN_KEEP>(putInKeepHandler);
        recv<S_TAKE_OUT_KEEP>(takeOutKeepHandler);
        recv<S_OCCUPY_EMPTY_KEEP>(occupyKeepHandler);
        recv<S_MARK>(markHandler);
        recv<S_CANCEL_MARK>(cancelMarkHandler);
        recv<S_REGISTER_ATTACK>(registerAttackHandler);
        recv<S_UNREGISTER_ATTACK>(unregisterAttackHandler);
    }

    /// <param name="monsterIds">By position; 0 where nobody stands.</param>
    public void makeFormation(int[] monsterIds) =>
        send(OPCODE.SIEGE_C_MAKE_FORMATION, C_MAKE_FORMATION.CreateBuilder().AddRangeMonster(getFormation(monsterIds)).Build());

    /// <summary>
    /// Uses the same getFormation as makeFormation, so positions mean the same in both requests.
    /// </summary>
    public void modifyFormation(int formationId, int[] monsterIds) =>
        send(OPCODE.SIEGE_C_MODIFY_FORMATION, C_MODIFY_FORMATION.CreateBuilder().SetId(formationId).AddRangeMonster(getFormation(monsterIds)).Build());

    public void disbandFormation(int formationId) => send(OPCODE.SIEGE_C_DISBAND_FORMATION, C_DISBAND_FORMATION.CreateBuilder().SetId(formationId).Build());

    /// <summary>
    /// A success needs no further step: the new formation arrives as S_FORMATION_ADD and
    /// formationAddHandler stores it.
    /// </summary>
    static void makeFormationHandler(S_MAKE_FORMATION answer)
    {
        // WRONG_FORMATION is sorted out first because the answer then carries a second code,
        // FormationError, which is the one to show. All other results, success included, go to
        // succeeded.
        if (answer.Result == S_MAKE_FORMATION.Types.ERROR_CODE.WRONG_FORMATION) View.error(answer.FormationError);
        else succeeded(answer, answer.Result);
    }

    /// <summary>
    /// Splits the results as makeFormationHandler does; the changed line-up itself comes with
    /// S_FORMATION_UPDATE.
    /// </summary>
    static void modifyFormationHandler(S_MODIFY_FORMATION answer)
    {
        if (answer.Result == S_MODIFY_FORMATION.Types.ERROR_CODE.WRONG_FORMATION) View.error(answer.FormationError);
        else succeeded(answer, answer.Result);
    }

    static void disbandFormationHandler(S_DISBAND_FORMATION answer) => succeeded(answer, answer.Result);

    /// <summary>
    /// The message has nothing to fill in, so the default instance is sent. isEnroll turns only
    /// when an S_GUILD_UPDATE carries it.
    /// </summary>
    public void enroll() => send(OPCODE.SIEGE_C_ENROLL, C_ENROLL.DefaultInstance);
    public void quitEnroll() => send(OPCODE.SIEGE_C_QUIT, C_QUIT.DefaultInstance);
    static void enrollHandler(S_ENROLL answer) => succeeded(answer, answer.Result);
    static void quitEnrollHandler(S_QUIT answer) => succeeded(answer, answer.Result);

    /// <summary>
    /// A preset place is named by keepNumber, while putKeep and the other war requests name a keep
    /// by keepId. Do not pass one for the other.
    /// </summary>
    public void putPreset(int keepNumber, long userId, int formationId) =>
        send(OPCODE.SIEGE_C_PUT_IN_PRESET, C_PUT_IN_PRESET.CreateBuilder().SetKeepNumber(keepNumber).SetUserId(userId).SetFormationId(formationId).Build());

    public void takePreset(int keepNumber, long userId, int formationId) =>
        send(OPCODE.SIEGE_C_TAKE_OUT_PRESET, C_TAKE_OUT_PRESET.CreateBuilder().SetKeepNumber(keepNumber).SetUserId(userId).SetFormationId(formationId).Build());

    public void putKeep(int keepId, long userId, int formationId) =>
        send(OPCODE.SIEGE_C_PUT_IN_KEEP, C_PUT_IN_KEEP.CreateBuilder().SetKeepId(keepId).SetUserId(userId).SetFormationId(formationId).Build());

    public void takeKeep(int keepId, long userId, int formationId) =>
        send(OPCODE.SIEGE_C_TAKE_OUT_KEEP, C_TAKE_OUT_KEEP.CreateBuilder().SetKeepId(keepId).SetUserId(userId).SetFormationId(formationId).Build());

    public void occupyKeep(int keepId) => send(OPCODE.SIEGE_C_OCCUPY_EMPTY_KEEP, C_OCCUPY_EMPTY_KEEP.CreateBuilder().SetKeepId(keepId).Build());
    static void putInPresetHandler(S_PUT_IN_PRESET answer) => succeeded(answer, answer.Result);
    static void takeOutPresetHandler(S_TAKE_OUT_PRESET answer) => succeeded(answer, answer.Result);
    static void putInKeepHandler(S_PUT_IN_KEEP answer) => succeeded(answer, answer.Result);
    static void takeOutKeepHandler(S_TAKE_OUT_KEEP answer) => succeeded(answer, answer.Result);
    static void occupyKeepHandler(S_OCCUPY_EMPTY_KEEP answer) => succeeded(answer, answer.Result);

    /// <summary>
    /// The mark shows once S_GUILD_UPDATE brings the guild's full list of marked keeps and
    /// updateMark compares it with the map.
    /// </summary>
    public void markKeep(int keepId) => send(OPCODE.SIEGE_C_MARK, C_MARK.CreateBuilder().SetKeepId(keepId).Build());
    public void unmarkKeep(int keepId) => send(OPCODE.SIEGE_C_CANCEL_MARK, C_CANCEL_MARK.CreateBuilder().SetKeepId(keepId).Build());
    static void markHandler(S_MARK answer) => succeeded(answer, answer.Result);
    static void cancelMarkHandler(S_CANCEL_MARK answer) => succeeded(answer, answer.Result);

    /// <summary>Tells the guild whom the player wants to attack.</summary>
    public void reserve(int keepId, long userId, int formationId) =>
        send(OPCODE.SIEGE_C_REGISTER_ATTACK, C_REGISTER_ATTACK.CreateBuilder().SetKeepId(keepId).SetUserId(userId).SetFormationId(formationId).Build());

    /// <summary>
    /// Names no target, unlike reserve. The reservations are replaced as a whole when
    /// S_GUILD_UPDATE carries AttackRegister.
    /// </summary>
    public void reserveCancel() => send(OPCODE.SIEGE_C_UNREGISTER_ATTACK, C_UNREGISTER_ATTACK.DefaultInstance);
    static void registerAttackHandler(S_REGISTER_ATTACK answer) => succeeded(answer, answer.Result);
    static void unregisterAttackHandler(S_UNREGISTER_ATTACK answer) => succeeded(answer, answer.Result);
}
