public sealed partial class BattleRole
{
    int _speed = 100;
    float fspd = 1;
    bool _isCasting;

    public string curAnimation { get; private set; } = "";
    /// <summary>What was asked for when the creature has no such clip; it casts instead.</summary>
    public string? replacedAction { get; private set; }

    /// <summary>In percent. Creatures breathe at their own pace whatever the battle's.</summary>
    public void setSpeed(int percent)
    {
        (_speed, fspd) = (percent, percent / 100f);
        animator.speed = fspd;
        animator.setFloat(idleMultiplier, percent == 0 ? 0 : 1 / fspd);
        if (navigator is { alive: true }) navigator.animator.speed = fspd;
    }

    public bool hasClip(string name) => animator.clips.Any(clip => clip.name == name);
    float lengthOf(string name) => animator.clips.FirstOrDefault(clip => clip.name == name)?.length ?? 0;

    /// <summary>Seconds at normal speed.</summary>
    public float play(string name)
    {
        if (name == "") return 0;
        Log.printBattle($"Play:{name}");
        curAnimation = name;
        replacedAction = hasClip(name) ? null : name;
        animator.trigger(name);
        return lengthOf(replacedAction == null ? name : DEFAULT_ACTION);
    }

    public void idle()
    {
        if (roleIsDie) return;
        if (unit.stance > 0) animator.trigger($"idle{unit.stance + 1}");
        else play(CHARACTER_ANIM.IDLE);
    }

    public void victory() => play(CHARACTER_ANIM.VICTORY);

    public float playFailed() => play(CHARACTER_ANIM.FAILED);

    /// <summary>Casting goes on also while ice or stone holds everything else.</summary>
    public void setIsCasting(bool value)
    {
        _isCasting = value;
        enableAnimator();
    }

    public void enableAnimator()
    {
        bool runs = _isCasting || !_animationStopped;
        if (animator.enabled != runs) animator.enabled = runs;
    }

    public void hitted()
    {
        config.playHittedEmission();
        if (unit.buff.isInactive && !curAnchor.playHittedAtStun || !animator.enabled || _animationStopped) return;
        // What is shown once is not cut short.
        if (animator.playing is { loop: false } shown && !shown.name.Contains(CHARACTER_ANIM.HITTED)) return;
        play(CHARACTER_ANIM.HITTED);
    }

    void checkStance()
    {
        if (data == null) return;
        if (data.stance > 0) idle();
        setStance(data.stance);
    }

    void setStance(int value)
    {
        animator.setInt(stance, value);
        if (value < anchors.Length) curAnchor = anchors[value];
        if (bar?.node.above<FloatingUI>() is { } floating) (floating.anchor, floating.offset) = (curAnchor.UIAnchor, curAnchor.UIOffset * curScale);
    }

    public void turnStance(int value)
    {
        if (animator.getInt(stance) == value)
        {
            stanceComplete();
            return;
        }
        setStance(value);
        later(Config.battle.stanceSwitchTime, stanceComplete);
    }

    void stanceComplete() => sys.dispatch(BattleEvent.STANCE_COMPLETE, unit.id);

    protected override void onAnimate()
    {
        if (navigator is { alive: true }) followNavigator(navigator);
        followScale();
    }
}
