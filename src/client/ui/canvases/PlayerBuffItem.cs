using runtime.user;

/// <summary>A bonus of the player's account, which tells about itself while it is pressed.</summary>
public sealed class PlayerBuffItem : ListItem
{
    [Part] Image icon;

    public override void refresh()
    {
        if (data is not PlayerBuff { template: { } row } buff) return;
        icon.sprite = Atlas.symbol?.get(row.icon) ?? icon.sprite;
        button!.tooltip = new() { position = TOOLTIP_POSITION.BOTTOM, text = UserHelper.getBuffDesc(buff.id, buff.value), second = buff.remainTime?.remainSecond ?? 0 };
    }
}
