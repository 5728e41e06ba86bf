using runtime.siege;

/// <summary>An attack on a defence: who came, whom he met and where, and how it went.</summary>
public sealed class SiegeBattlelogRenderer : ListItem
{
    [Part] Image attackIcon, defenseIcon, keepIcon;
    [Part] Text attackerNameLabel, defenserNameLabel, keepLabel, resultLabel;
    [Part] Box atkWinObj, defWinObj;
    [Part] DataListVirtual attackList, defenseList;
    [Part] Button replayBtn;

    protected override void onAwake()
    {
        replayBtn.onClick = onReplayClick;
        replayBtn.onDisableClick = () => View.open(WINDOW_ID.ALERT, data is SiegeBattleLog { replayId: not 0 } ? DBC.text.replay_guild_block : DBC.text.replay_expired);
    }

    public override void refresh()
    {
        if (data is not SiegeBattleLog log) return;
        (attackerNameLabel.text, defenserNameLabel.text) = (log.attackerName, log.defenserName);
        attackIcon.color = getColor(log, log.attackerCampId);
        defenseIcon.color = keepIcon.color = getColor(log, log.defenserCampId);
        keepLabel.text = DBC.siegeKeeps.GetValueOrDefault(log.keepId) is { } keep ? SiegeHelper.getSignByCamp(keep.camp) + keep.number : "";
        var text = DBC.text;
        resultLabel.text = log.isDefenseLog ? log.attackWin ? text.defense_failed : text.defense_success : log.attackWin ? text.offense_success : text.offense_failed;
        resultLabel.color = log.isDefenseLog == log.attackWin ? Config.color.red : Config.color.green;
        (atkWinObj.active, defWinObj.active) = (log.attackWin, !log.attackWin);
        replayBtn.disabled = log.replayId == 0 || !log.myGuildRelated;
        attackList.fill(log.attackMonsters.ConvertAll(static id => (object?)id));
        defenseList.fill(log.defenseMonsters.ConvertAll(static id => (object?)id));
    }

    /// <summary>Whoever belongs to no camp sees no colours.</summary>
    static Color getColor(SiegeBattleLog log, int campId) =>
        log.myCampId < 1 ? Config.color.grey : SiegeHelper.getRealColorByCamp((SIEGE_CAMP)SiegeHelper.getCampType(log.myCampId, campId));

    void onReplayClick()
    {
        if (data is SiegeBattleLog log) sys.dispatch(ReplayEvent.ENTER, log.replayId);
    }
}
