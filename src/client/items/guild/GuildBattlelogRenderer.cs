using runtime.common;

/// <summary>A fight between guilds: who met whom, and how it went. It leads to the recording.</summary>
public abstract class GuildBattlelogRenderer : ListItem
{
    [Part] protected Image attackIcon, defenseIcon;
    [Part] protected Button replayBtn;
    [Part] Text attackerNameLabel, defenserNameLabel, resultLabel;
    [Part] Box atkWinObj, defWinObj;
    [Part] DataListVirtual attackList, defenseList;

    protected override void onAwake()
    {
        replayBtn.onClick = onReplayClick;
        replayBtn.onDisableClick = () => View.open(WINDOW_ID.ALERT, data is GuildBattleLog { replayId: not 0 } ? DBC.text.replay_guild_block : DBC.text.replay_expired);
    }

    public override void refresh()
    {
        if (data is not GuildBattleLog log) return;
        (attackerNameLabel.text, defenserNameLabel.text) = (log.attackerName, log.defenserName);
        var text = DBC.text;
        resultLabel.text = log.isDefenseLog ? log.attackWin ? text.defense_failed : text.defense_success : log.attackWin ? text.offense_success : text.offense_failed;
        resultLabel.color = log.isDefenseLog == log.attackWin ? Config.color.red : Config.color.green;
        (atkWinObj.active, defWinObj.active) = (log.attackWin, !log.attackWin);
        attackList.fill(log.attackMonsters.ConvertAll(static id => (object?)id));
        defenseList.fill(log.defenseMonsters.ConvertAll(static id => (object?)id));
        replayBtn.disabled = log.replayId == 0 || !log.myGuildRelated;
    }

    void onReplayClick()
    {
        if (data is GuildBattleLog log) sys.dispatch(ReplayEvent.ENTER, log.replayId);
    }
}
