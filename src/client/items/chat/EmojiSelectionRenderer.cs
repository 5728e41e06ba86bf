using dbc;

/// <summary>An emoji to choose, as it looks when it has moved.</summary>
public sealed class EmojiSelectionRenderer : ListItem
{
    [Part] Animator anim;
    [Part] Image picture;

    public override void refresh()
    {
        if (data is not EmojiTemplate emoji) return;
        anim.motion = ResourceManager.loadEmoji(emoji.group);
        anim.play(emoji.state, 1);
        picture.sprite = Atlas.getEmoji(emoji.group)?.get("emoji_" + emoji.trigger);
    }
}
