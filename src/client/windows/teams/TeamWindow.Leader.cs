using runtime.monster;

/// <summary>Where the first place does not decide, the player chooses who leads.</summary>
public abstract partial class TeamWindow
{
    [Part] protected Button? leaderBtn;
    /// <summary>Lies over everything while he chooses.</summary>
    [Part] protected Box? blocker;

    protected int curLeaderIndex = -1;

    protected void bindLeader()
    {
        leaderBtn!.onClick = showSelectLeaderLayer;
        EventTriggerListener.Get(blocker!).setUp(onLeaderClicked);
    }

    void showSelectLeaderLayer()
    {
        var leaders = mySlots.Values.Where(slot => slot.ally?.leaderEffect is { } effect && MonsterHelper.checkLeaderAffect(leaderLabel._scene, effect.scope)).ToList();
        foreach (var slot in leaders) slot.shake(true);
        blocker!.active = leaders.Count > 0;
        if (leaders.Count == 0) View.prompt(DBC.text.cant_select_leader_empty);
    }

    void onLeaderClicked(Touch touch)
    {
        if (mySlots.Values.FirstOrDefault(slot => slot.ally != null && slot.node is Box box && box.rect.holds(box.toLocal(touch.position))) is { } chosen)
        {
            setLeaderSlot(chosen.slot);
            onTeamChanged();
        }
        blocker!.active = false;
        foreach (var slot in mySlots.Values) slot.shake(false);
    }

    protected void setLeaderSlot(int slot)
    {
        if (mySlots.TryGetValue(curLeaderIndex, out var before)) before.setLeader(false);
        curLeaderIndex = slot;
        if (mySlots.TryGetValue(slot, out var now)) now.setLeader(true);
        _builder!.setManualLeader(slot);
    }

    /// <summary>He stays the leader wherever he goes.</summary>
    void moveLeader(int from, int to, bool swapped)
    {
        if (leaderBtn is not { node.active: true }) return;
        if (from == curLeaderIndex) setLeaderSlot(to);
        else if (swapped && to == curLeaderIndex) setLeaderSlot(from);
    }
}
