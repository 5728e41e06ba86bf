/// <summary>Hears the moments of a creature's clips and passes them on to the fighter.</summary>
[Templated]
public sealed class CharacterAction : Component
{
    CharacterConfig? config;
    int queueVibrateType;

    BattleRole? fighter => node.above<BattleRole>();

    /// <summary>A clip has begun. A creature that casts for want of a clip still shows the parts of what it was asked for.</summary>
    [KeyFrame]
    public void begin(string clip)
    {
        config ??= node.above<CharacterConfig>();
        config?.recheckParts(clip == CHARACTER_ANIM.CAST ? fighter?.replacedAction ?? clip : clip);
    }

    [KeyFrame] public void attack() => fighter?.onAttack?.Invoke();
    [KeyFrame] public void attackEnd() => fighter?.onAttackEnd?.Invoke();
    [KeyFrame] public void backswingEnd() => fighter?.onBackswingEnd?.Invoke();

    [KeyFrame]
    public void vibrate(int kind)
    {
        if (kind != 0) fighter?.onVibrate?.Invoke(kind);
    }

    /// <param name="series">The kind and how often, as in "2x3".</param>
    [KeyFrame]
    public void vibrateQueue(string series, float interval)
    {
        string[] parts = series.Split('x');
        if (parts.Length != 2 || !int.TryParse(parts[0], out int kind) || !int.TryParse(parts[1], out int count)) return;
        queueVibrateType = kind;
        float speed = Runtime.battle?.speedScaleF is > 0 and var factor ? factor : 1;
        for (int i = 0; i < count; i++) later(interval * i / speed, delayVibrate);
    }

    void delayVibrate() => vibrate(queueVibrateType);

    [KeyFrame] public void sound(string path) => AudioManager.playBattleSound(Sounds.find(path));
    [KeyFrame] public void uiSound(string path) => AudioManager.playUnbattleSound(Sounds.find(path));
    [KeyFrame] public void effect(string name) => fighter?.playTrackEffect(name);
    [KeyFrame] public void camera(string trigger) => sys.dispatch(BattleEvent.SKILL_CAMERA, trigger);
    [KeyFrame] public void hideBar(float seconds) => fighter?.hideBar(seconds);
}
