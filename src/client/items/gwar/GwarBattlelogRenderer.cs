using runtime.gwar;

/// <summary>One round of an attack on a keep. The first one leads to the recording of both.</summary>
public sealed class GwarBattlelogRenderer : GuildBattlelogRenderer
{
    [Part] Text timeLabel;

    public override void refresh()
    {
        base.refresh();
        if (data is not GwarBattleLog log) return;
        timeLabel.text = timeutil.time_ago(Runtime.time.utc - log.time);
        replayBtn.node.active = log.round == 1;
        (attackIcon.color, defenseIcon.color) =
            log.isDefenseLog ? (Config.color.siegeRed, Config.color.siegeBlue) : (Config.color.siegeBlue, Config.color.siegeRed);
    }
}
