/*
 * Handles the buttons of a defence: spectating, attacking, explaining a refusal and modifying. An
 * attack passes through a chain of checks, from onAttack through checkAttack to the questions
 * about a mate who is attacking or has registered, and ends by opening the battle preparation.
 * Where a question is asked the chain stops, and the confirmed handler resumes it with the defence
 * it was given.
 */
using commdef;
using runtime.siege;

/// <summary>Before an attack the player hears whom he would get in the way of, or why there is none.</summary>
public sealed partial class SiegeSlotRenderer
{
    /// <summary>
    /// The subject travels with the handler as an argument, so the next step needn't read the row
    /// again.
    /// </summary>
    static void confirm<T>(string content, Callback<T> next, T about) => View.confirm(content, Handler.make(next, about));

    void onSpectate()
    {
        // The mate must still be in a battle; an attack on record alone isn't enough to watch.
        if (attacking is { } attack && Runtime.guild?.getMember(attack.userId) is { curBattle: not BATTLE_TYPE.BTL_NONE } mate)
            confirm(strutil.param(DBC.text.spectate_n_confirm_dialog, mate.name), static id => sys.dispatch(BattleEvent.SPECTATE, id), mate.id);
    }

    void onAttack()
    {
        if (siege.getMember(Runtime.user.id)?.attacker is not { } self) View.prompt(DBC.text.siege_not_attack_member);
        else if (self.energy == 0) View.prompt(DBC.text.siege_energy_not_enough);
        else if (siege.inPostPhase && !siege.postwarAlerted) confirm(DBC.text.postwar_attack_alert, checkAttack, data);
        else checkAttack(data);
    }

    // The row may show another defence by the time when the player answers.

    static void checkAttack(object? defence)
    {
        siege.postwarAlerted = true;
        // A formation opens only if the war is known and says it isn't beaten yet. Without a war
        // the comparison is null against false, and nothing opens.
        if (defence is Slot slot) checkAttackingBeforeAttack(slot);
        else if (defence is SiegeFormation formation && war?.isPostAttacked(formation.campId, formation.userId, formation.id) == false) View.open(WINDOW_ID.PRESIEGE, formation);
    }

    static void checkAttackingBeforeAttack(Slot slot)
    {
        // A yes leads straight to doAttack, so the player isn't asked a second time about
        // registrations.
        if (attackingOf(slot) is { } attack && Runtime.guild?.getMember(attack.userId) is { } mate)
            confirm(strutil.directed(strutil.param(DBC.text.siege_member_n_attacking, mate.name)), doAttack, slot);
        else checkRegisterBeforeAttack(slot);
    }

    static void checkRegisterBeforeAttack(Slot slot)
    {
        // Only the head of the queue counts. If it is empty, or the player or someone outside the
        // guild stands first, the attack goes on without a question.
        var first = siege.getRegisterList(slot.keepId, slot.userId, slot.formationId)?.FirstOrDefault();
        if (first != null && first.userId != Runtime.user.id && Runtime.guild?.getMember(first.userId) is { } mate)
            confirm(strutil.directed(strutil.param(DBC.text.siege_member_n_register, mate.name)), doAttack, slot);
        else doAttack(slot);
    }

    static void doAttack(Slot slot) => View.open(WINDOW_ID.PRESIEGE, slot);

    void onCantAttack()
    {
        var text = DBC.text;
        var keep = _slot == null ? null : war?.getKeep(_slot.keepId);
        // The first reason that holds is told, from the state of the war, over the player's role,
        // to the keep and the defence. A slot without a formation ends the search with null, so
        // that click stays silent.
        string? reason = !Runtime.siegeInWar ? text.siege_not_start
            : siege.phase == SIEGE_PHASE.HALFTIME ? text.siege_in_reset
            : siege.phase == SIEGE_PHASE.PREPARATION ? text.siege_end_alert
            : !isAttacker ? text.siege_not_attack_member
            : _slot is { formation: null } ? null
            : keep?.getBlueVisible() == false ? text.cant_attack_far_keep
            : keep?.getBlueAttackable() == false ? text.ally_link_keep_is_rebuilding
            : _formation != null && war!.isPostAttacked(_formation.campId, _formation.userId, _formation.id) ? text.already_win_target : null;
        if (reason != null) View.prompt(reason);
    }

    void onModify()
    {
        // With neither a preset nor a formation the id is 0. The window opens only if the id is
        // found among the player's own formations.
        if (war != null) View.prompt(DBC.text.formation_cant_modify_during_siege);
        else if (siege.myFormation.get(_preset?.formationId ?? _formation?.id ?? 0) is { } own) View.open(WINDOW_ID.SIEGEPLACEMENT, own);
    }
}
