/*
 * Shows a chat entry that consists of an emoji. The set methods differ only in the name's colour;
 * all end in show, which keeps the Speaking and asks for the animation. Nothing moves at once: the
 * next onFrame takes the request and calls showEmoji, which plays the emoji or shows it as already
 * moved. A touch skips both flags and goes straight to play.
 */
using runtime.chat;

/// <summary>A face instead of words. It moves once, if it is still new, and again whenever it is touched.</summary>
public sealed class ChatEmojiRenderer : ChatBaseRenderer
{
    const int fresh = 11;

    [Part] Text nameLabel;
    [Part] Animator animator;
    [Part] Image emoji, newbieIcon;

    Speaking? _data;
    bool _emojiShown, _shouldPlayAnimation;

    protected override void onAwake()
    {
        EventTriggerListener.Get(nameLabel).onClick = () => showSpeaker(_data);
        EventTriggerListener.Get(emoji).onClick = onReplay;
    }

    public void setCommon(Speaking speaking) => show(speaking, Config.color.chatWorld);
    public void setGuild(Speaking speaking) => show(speaking, Config.color.chatGuild);
    public void setSiege(Speaking speaking, int campId) => show(speaking, colorOf(campId));
    public void setLive(Speaking speaking) => show(speaking, Config.color.chatLive);
    public void setLobby(Speaking speaking) => show(speaking, Config.color.chatLobby);
    public void setWhisper(Speaking speaking) => show(speaking, Config.color.chatWhisper);

    void show(Speaking speaking, Color color)
    {
        _data = speaking;
        face(speaking);
        nameLabel.color = color;
        newbieIcon.node.active = speaking.isNewbie;
        nameLabel.text = nameOf(speaking);
        updateEmoji();
    }

    void updateEmoji()
    {
        if (_data?.emoji is not { } shown) return;
        emoji.sprite = Atlas.getEmoji(shown.group)?.get("emoji_" + shown.trigger);
        animator.motion = ResourceManager.loadEmoji(shown.group);
        (_emojiShown, _shouldPlayAnimation) = (false, true);
    }

    /// <summary>
    /// A row that is shown again asks anew, and since onDisable has cleared _emojiShown, showEmoji
    /// will run its choice once more.
    /// </summary>
    protected override void onEnable() => _shouldPlayAnimation = true;
    protected override void onDisable() => _emojiShown = false;

    protected override void onFrame()
    {
        if (!_shouldPlayAnimation) return;
        _shouldPlayAnimation = false;
        showEmoji();
    }

    void showEmoji()
    {
        if (_emojiShown || _data?.emoji == null) return;
        _emojiShown = true;
        // A message 10 seconds old still moves, one of 11 does not. The mark emojiPlayed is kept
        // in the Speaking and not in the row, so another row that gets the same one will not play
        // it again.
        if (!_data.emojiPlayed && Runtime.time.utc - _data.time < fresh) play();
        else animator.play(_data.emoji.state, 1);
    }

    void onReplay()
    {
        if (_data?.emoji != null) play();
    }

    void play()
    {
        var shown = _data!.emoji!;
        _data.emojiPlayed = true;
        animator.play(shown.state);
        // A sound without a name, or one that Sounds does not find, gives way to the popup sound.
        if (!string.IsNullOrEmpty(shown.sound) && Sounds.find(shown.sound) is var sound && sound != default) AudioManager.playUISound(sound);
        else AudioManager.playUISound(Config.audio.popup);
    }
}
