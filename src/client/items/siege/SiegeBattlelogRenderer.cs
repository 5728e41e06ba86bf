using runtime.siege;

/// <summary>An attack on a defence in a siege, and where that stood.</summary>
public sealed class SiegeBattlelogRenderer : GuildBattlelogRenderer
{
    [Part] Image keepIcon;
    [Part] Text keepLabel;

    public override void refresh()
    {
        base.refresh();
        if (data is not SiegeBattleLog log) return;
        attackIcon.color = getColor(log, log.attackerCampId);
        defenseIcon.color = keepIcon.color = getColor(log, log.defenserCampId);
        keepLabel.text = DBC.siegeKeeps.GetValueOrDefault(log.keepId) is { } keep ? SiegeHelper.getSignByCamp(keep.camp) + keep.number : "";
    }

    /// <summary>Whoever belongs to no camp sees no colours.</summary>
    static Color getColor(SiegeBattleLog log, int campId) =>
        log.myCampId < 1 ? Config.color.grey : SiegeHelper.getRealColorByCamp((SIEGE_CAMP)SiegeHelper.getCampType(log.myCampId, campId));
}
