/*
 * Takes the player from the start button to a dispatched battle event. onStartClick turns away an
 * empty team, lets practice through at once, and otherwise looks at the war, the attacked slot and
 * the make-up of the team, in that order. Confirmed or faultless teams reach enterBattle, which
 * hands doEnterBattle to startSequence. There the fields filled by findRivals decide which
 * PrepareEvent is sent, and the state of the war is read again because it may have changed since
 * the click.
 */
using runtime.common;
using runtime.siege;

/// <summary>What still has to be asked before the battle, and which battle it is.</summary>
public sealed partial class WindowPresiege
{
    const float uncoverTime = 0.5f;

    void onStartClick()
    {
        // Practice is let through before the war is looked at, so it needs no running siege. The
        // inWar test also rules out a null Runtime.siege for the branches below it.
        if (_builder!.isEmpty) View.prompt(DBC.text.formation_empty_dialog);
        else if (_isTest) enterBattle();
        else if (Runtime.siege?.inWar != true) giveUp(DBC.text.siege_end_alert);
        else if (Runtime.siege.phase == SIEGE_PHASE.HALFTIME) giveUp(DBC.text.siege_in_reset);
        else if (_keepSlot != null) checkSlot(_keepSlot);
        else formationDefectCheck();
    }

    void giveUp(string reason) => View.open(WINDOW_ID.ALERT, new AlertData { content = reason, onOK = Handler.make(Close) });

    /// <summary>
    /// A slot that is gone, or that already has an attacker of the blue camp, ends in an alert that
    /// closes the window. A mate who is still fighting there only leads to a question.
    /// </summary>
    void checkSlot(Slot slot)
    {
        // Keeps are made anew now and then, so the one of today is asked.
        if (war!.getKeep(slot.keepId)?.getSlot(slot.userId, slot.formationId) is not { } current || current.getAttacker(war.blueCampId) != null)
            giveUp(DBC.text.siege_keepslot_already_defeated);
        else if (Runtime.siege!.getAttacking(slot.keepId, slot.userId, slot.formationId) is { } mate)
            View.confirm(strutil.directed(strutil.param(DBC.text.siege_member_n_attacking, Runtime.guild?.getMember(mate.userId)?.name ?? "")), Handler.make(formationDefectCheck));
        else formationDefectCheck();
    }

    void formationDefectCheck()
    {
        // Each fault adds its own line, so one question names them together: a full, runed team
        // without a leader gets just the leader line. An empty string means there is nothing to
        // ask.
        string faults = (_builder!.isFull ? "" : DBC.text.pvp_team_not_full + "\n") + (_builder.leaderEnable ? ""
            : DBC.text.pvp_team_no_leader + "\n") + (_builder.isFullyRuned() ? "" : DBC.text.pvp_team_no_rune + "\n");
        if (faults == "") enterBattle();
        else View.confirm(strutil.param(DBC.text.pvp_team_check_prompt, faults), Handler.make(enterBattle));
    }

    void enterBattle() => startSequence(doEnterBattle);

    void doEnterBattle()
    {
        // The first match wins. An enemy formation outside the post phase matches no formation
        // branch and, having no keep slot, ends in uncover.
        int[] team = _builder!.getFormation();
        var test = Runtime.battle.test;
        bool isPostwar = Runtime.siege?.inPostPhase == true;
        if (_tempMonsters != null)
        {
            test.tempMonsters = _tempMonsters;
            sys.dispatch(PrepareEvent.TEST_SIEGE_TMP, _tempMonsters, team);
        }
        else if (_selfFormation != null)
        {
            test.siegeSelfFormation = _selfFormation;
            sys.dispatch(PrepareEvent.TEST_SIEGE, Runtime.user.id, _selfFormation.id, team);
        }
        else if (_siegeFormation is { isEnemy: true } && isPostwar)
            sys.dispatch(PrepareEvent.ENTER_SIEGE_POSTWAR, _siegeFormation.campId, _siegeFormation.userId, _siegeFormation.id, team);
        else if (_siegeFormation is { isEnemy: false })
        {
            test.siegeFormation = _siegeFormation;
            sys.dispatch(PrepareEvent.TEST_SIEGE, _siegeFormation.userId, _siegeFormation.id, team);
        }
        else if (_shareFormation != null)
        {
            test.shareFormation = _shareFormation;
            sys.dispatch(PrepareEvent.TEST_SIEGE_SHARE, _shareFormation.shareId, team);
        }
        else if (_keepSlot == null || war?.getKeep(_keepSlot.keepId) is not { } keep) uncover();
        else if (keep.campId == war.blueCampId) sys.dispatch(PrepareEvent.TEST_SIEGE, _keepSlot.userId, _keepSlot.formationId, team);
        else if (isPostwar) sys.dispatch(PrepareEvent.ENTER_SIEGE_POSTWAR, keep.campId, _keepSlot.userId, _keepSlot.formationId, team);
        else if (Runtime.siege!.inNormalWar) sys.dispatch(PrepareEvent.ENTER_SIEGE, keep.keepId, _keepSlot.userId, _keepSlot.formationId, team);
        else uncover();
    }

    /// <summary>The siege has ended while the screen grew dark.</summary>
    void uncover()
    {
        View.masker?.opening(uncoverTime);
        giveUp(DBC.text.siege_end_alert);
    }
}
