namespace runtime.siege;

/// <summary>Who may attack a keep. It depends on the keeps around it, and is found out when somebody asks.</summary>
public sealed partial class Keep
{
    bool _attackableDirty, _attackable, _blueAttackable, _blueVisible;
    SIEGE_CAMP[]? _attackableCamps;

    /// <summary>After a change of this keep or of one that is linked to it.</summary>
    public void setDirty() => _attackableDirty = true;

    public bool getAttackable() => updated()._attackable;
    public bool getBlueAttackable() => updated()._blueAttackable;
    /// <summary>A keep behind one that is being rebuilt can be seen, but not attacked.</summary>
    public bool getBlueVisible() => updated()._blueVisible;
    /// <summary>Yellow before red before blue; null while the keep is being rebuilt.</summary>
    public SIEGE_CAMP[]? getAttackableCamps() => updated()._attackableCamps;

    Keep updated()
    {
        if (_attackableDirty) createAttackData();
        return this;
    }

    void createAttackData()
    {
        // Nobody is told when the rebuilding ends, so ask again next time.
        if (!prepareTime.expired)
        {
            _attackable = false;
            _blueAttackable = false;
            _attackableCamps = null;
            return;
        }
        if (Runtime.siege?.warInfo is not { } war) return;
        var (next, previous) = war.getOppositeCamps(campId);
        _attackableCamps = [.. ((int[])[next, previous]).Where(camp => isReached(camp, true)).Select(war.getCampType).OrderDescending()];
        _attackable = _attackableCamps.Length > 0;
        _blueAttackable = war.blueCampId != campId && isReached(war.blueCampId, true);
        if (war.blueCampId != campId) _blueVisible = isReached(war.blueCampId, false);
        // Nor does anybody tell when a keep that leads here is rebuilt.
        _attackableDirty = DBC.siegeLinks.GetValueOrDefault(keepId)?.linkKeeps.Any(id => war.getKeep(id) is { prepareTime.expired: false }) == true;
    }

    bool isReached(int campId, bool checkRebuilding) => containsAttacker(campId) || SiegeHelper.isLinked(keepId, campId, checkRebuilding);
}
