using dbc;

/// <summary>A great reward, where it stands on the bar of points.</summary>
public sealed class FlashBarRenderer : ListItem
{
    [Part] Image itemIcon;

    /// <summary>From its left side to what it points at.</summary>
    public float offsetX;

    public override void refresh()
    {
        if (data is not FlasheventProgressReward step) return;
        updatePosition(step.max > 0 ? (float)step.point / step.max : 0);
        var reward = step.rewardFor(Runtime.chat.emojiPacks);
        if (ThingIcons.of(reward.type, reward.param) is { } icon) itemIcon.sprite = icon;
    }

    void updatePosition(float share)
    {
        if (rectTransform is not { parent: Box bar } own) return;
        own.anchorMin = own.anchorMax = own.pivot = new(0, 0.5f);
        own.anchored = new(share * bar.rect.w + offsetX, 0);
    }
}
