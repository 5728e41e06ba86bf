using runtime.gwar;

/// <summary>One round of an attack: who met whom, and how it went. The first one leads to the recording of both.</summary>
public sealed class GwarBattlelogRenderer : ListItem
{
    [Part] Image attackIcon, defenseIcon;
    [Part] Text attackerNameLabel, defenserNameLabel, timeLabel, resultLabel;
    [Part] Box atkWinObj, defWinObj;
    [Part] DataListVirtual attackList, defenseList;
    [Part] Button replayBtn;

    protected override void onAwake()
    {
        replayBtn.onClick = onReplayClick;
        replayBtn.onDisableClick = () => View.open(WINDOW_ID.ALERT, data is GwarBattleLog { replayId: not 0 } ? DBC.text.replay_guild_block : DBC.text.replay_expired);
    }

    public override void refresh()
    {
        if (data is not GwarBattleLog log) return;
        (attackerNameLabel.text, defenserNameLabel.text) = (log.attackerName, log.defenserName);
        setCamp(log.isDefenseLog);
        timeLabel.text = timeutil.time_ago(Runtime.time.utc - log.time);
        var text = DBC.text;
        resultLabel.text = log.isDefenseLog ? log.attackWin ? text.defense_failed : text.defense_success : log.attackWin ? text.offense_success : text.offense_failed;
        resultLabel.color = log.isDefenseLog == log.attackWin ? Config.color.red : Config.color.green;
        (atkWinObj.active, defWinObj.active) = (log.attackWin, !log.attackWin);
        attackList.fill(log.attackMonsters.ConvertAll(static id => (object?)id));
        defenseList.fill(log.defenseMonsters.ConvertAll(static id => (object?)id));
        (replayBtn.disabled, replayBtn.node.active) = (log.replayId == 0 || !log.myGuildRelated, log.round == 1);
    }

    void setCamp(bool isDefenseLog) => (attackIcon.color, defenseIcon.color) =
        isDefenseLog ? (Config.color.siegeRed, Config.color.siegeBlue) : (Config.color.siegeBlue, Config.color.siegeRed);

    void onReplayClick()
    {
        if (data is GwarBattleLog log) sys.dispatch(ReplayEvent.ENTER, log.replayId);
    }
}
