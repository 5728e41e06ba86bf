using runtime.siege;

/// <summary>A keep seen from near: who defends it, and what can be done about each of them.</summary>
public sealed class WindowSiegekeep : WindowBase
{
    [Part] SiegeReactorLabel reactorLabel;
    [Part] Button modifyBtn;
    [Part] DataListVirtual formationList;
    [Part] Node emptyObj, remainObj;
    [Part] Text remainTimeLabel;

    /// <summary>One that is planned, or one of the war.</summary>
    PresetKeep? _preset;
    Keep? _keep;

    protected override void onAwake()
    {
        base.onAwake();
        modifyBtn.onClick = () => View.open(WINDOW_ID.SIEGEMODIFY, _preset ?? (object?)_keep);
        every(0, 1, updateRemainTime);
    }

    protected override void onOpen()
    {
        (_preset, _keep) = (initParam as PresetKeep, initParam as Keep);
        refresh();
    }

    /// <summary>What becomes of the keep now is nobody's question any more.</summary>
    protected override void onClose() => (_preset, _keep) = (null, null);

    /// <summary>The player comes back from his attack.</summary>
    public override void onReleased()
    {
        if (_keep != null) query(_keep);
    }

    void query(Keep keep)
    {
        keep.cooldownQuery();
        sys.dispatch(SiegeEvent.QUERY_ENEMY_KEEP, keep.keepId);
    }

    public void refresh()
    {
        if (_preset != null) showPreset(_preset);
        else if (_keep != null) showKeep(_keep);
    }

    void showSlots(IReadOnlyList<object> slots)
    {
        formationList.fill(slots);
        emptyObj.active = slots.Count == 0;
    }

    void showPreset(PresetKeep preset)
    {
        reactorLabel.setPreset(preset.template);
        showSlots(preset.slots);
        (remainObj.active, modifyBtn.node.active) = (false, true);
    }

    void showKeep(Keep keep)
    {
        if (Runtime.siege?.warInfo is not { } war) return;
        reactorLabel.setKeep(keep);
        if (keep.campId == war.blueCampId)
            foreach (var slot in keep.slots) slot.formation = Runtime.siege.getAllyFormation(slot.userId, slot.formationId);
        showSlots(keep.slots);
        updateRemainTime();
        if (keep.needQuery()) query(keep);
    }

    /// <summary>A keep is rebuilt only while there is fighting, so the break between the halves does not count.</summary>
    void updateRemainTime()
    {
        if (_keep == null || Runtime.siege is not { warInfo: { } war } siege) return;
        float left = _keep.prepareTime.remainSecondF, phase = siege.phaseTime.remainSecondF;
        left = siege.phase switch
        {
            SIEGE_PHASE.FIRST_HALF when left > phase => left - DBC.siegeConstants.warRestDurationHours * timeutil.HOUR_SECOND,
            SIEGE_PHASE.HALFTIME => left - phase,
            SIEGE_PHASE.POSTWAR => 0,
            _ => left
        };
        remainObj.active = left > 0;
        modifyBtn.node.active = left > 0 && siege.inBattlePhase && _keep.campId == war.blueCampId;
        remainTimeLabel.text = timeutil.H_M_S((int)Math.Round(left));
    }

    public void update(PresetKeep preset)
    {
        if (_preset?.number == preset.number) showPreset(_preset = preset);
    }

    public void update(Keep keep)
    {
        if (_keep?.keepId == keep.keepId) showKeep(_keep = keep);
    }

    public void updateMember(SiegeMember member)
    {
        if (_preset?.slots.Exists(slot => slot.userId == member.id) == true) formationList.refresh();
    }

    /// <summary>A plan ends when the war begins, and a keep of the war with it. Every beginning makes all keeps anew.</summary>
    public void onWarUpdate()
    {
        var war = Runtime.siege?.warInfo;
        if (_preset != null && war != null || _keep != null && war?.getKeep(_keep.keepId) == null) Close();
        else
        {
            _keep = _keep == null ? null : war!.getKeep(_keep.keepId);
            _preset = _preset == null ? null : Runtime.siege?.presets.get(_preset.number);
            refresh();
        }
    }
}
