using runtime.user;

/// <summary>A bonus of the player's account, and how long it lasts. It tells more while it is pressed.</summary>
public sealed class UserBuffRenderer : ListItem
{
    const float nearlyOver = 0.2f, farFromOver = 60;

    [Part] Image bg, icon;
    [Part] Text timeLabel;

    PlayerBuff? buff;

    public override void refresh()
    {
        buff = data as PlayerBuff;
        if (buff?.template is { } row)
        {
            bg.node.active = !string.IsNullOrEmpty(row.background);
            if (bg.node.active) bg.sprite = Atlas.symbol?.get(row.background);
            icon.sprite = Atlas.symbol?.get(row.icon);
            button?.tooltip = new() { position = TOOLTIP_POSITION.BOTTOM, text = UserHelper.getBuffDesc(buff.id, buff.value) };
        }
        if (running) startTimer();
    }

    protected override void onEnable() => startTimer();
    protected override void onDisable() => cancel(update);

    void startTimer()
    {
        cancel(update);
        timeLabel.text = buff is { remainTime: null, remainCount: not 0 } ? strutil.param(DBC.text.battle_x_n, buff.remainCount) : "";
        if (buff?.remainTime is { } left) every(0, left.remainSecond > timeutil.HOUR_SECOND ? farFromOver : nearlyOver, update);
    }

    void update()
    {
        int left = buff!.remainTime!.remainSecond;
        timeLabel.text = left > timeutil.DAY_SECOND ? timeutil.D(left)
            : left > timeutil.HOUR_SECOND ? strutil.param(DBC.text.n_hour, (left + timeutil.HOUR_SECOND - 1) / timeutil.HOUR_SECOND)
            : left < 1 ? "" : timeutil.H_M(left);
    }
}
