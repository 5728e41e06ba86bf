/// <summary>Something on a creature that shows only during some of its movements: stars over a dizzy head, dust behind its feet.</summary>
[Templated]
public sealed class MotionPart : Component
{
    public float delay, duration;
    /// <summary>It ends by itself, so the next movement does not hide it.</summary>
    public bool autoDisappear;
    /// <summary>While it shows, it is not begun anew.</summary>
    public bool notSync;
    /// <summary>It stays where it appeared, while the creature moves on.</summary>
    public bool fixedPosition;
    /// <summary>It keeps its pace, however fast the battle is.</summary>
    public bool x1Speed;
    /// <summary>Only creatures that have gathered so much power have it.</summary>
    public int requirePower;
    public ANIM_FILTER[] filters = [];

    EffectConfig[] effects = [];
    MotionPartLocator? locator;
    Action? waiting;
    int timerId;
    Vector3 positionFixed;
    Quaternion rotationFixed;
    bool speedScale, isActive = true, _powerEnable;

    public bool isShown { get; private set; }

    protected override void onAwake()
    {
        effects = [.. node.below<EffectConfig>(hidden: true)];
        locator = node.below<MotionPartLocator>(hidden: true).FirstOrDefault();
        node.active = false;
    }

    public void setParam(int stageId, bool isAlly) => locator?.setParam(stageId, isAlly);
    public void updatePower(int power) => _powerEnable = power >= requirePower;

    /// <summary>Takes effect with the next movement.</summary>
    public void setActive(bool value) => isActive = value;

    /// <summary>The creature has begun to move in another way.</summary>
    public void checkEnable(string animName)
    {
        // What ends by itself still has to.
        if (!isShown || !autoDisappear) forgetWaiting();
        if (isActive && (requirePower < 1 || _powerEnable) && shownIn(animName))
        {
            speedScale = !x1Speed && !CHARACTER_ANIM.isNormalSpeed(animName);
            show();
        }
        else if (isShown && !autoDisappear) hide();
    }

    /// <summary>Creatures ask with each of their movements, so nothing may be allocated.</summary>
    bool shownIn(string animName)
    {
        foreach (var filter in filters)
            if (filter.matches(animName)) return true;
        return false;
    }

    public void show()
    {
        if (delay > 0)
        {
            hide();
            wait(delay, enableSelf);
        }
        else if (!isShown || !notSync) enableSelf();
    }

    void enableSelf()
    {
        isShown = node.active = true;
        (positionFixed, rotationFixed) = (node.position, node.turn);
        foreach (var effect in effects)
        {
            effect.setSpeedScale(speedScale);
            effect.play();
        }
        if (duration > 0) wait(duration, hide);
    }

    public void hide()
    {
        forgetWaiting();
        isShown = node.active = false;
    }

    /// <summary>In a battle by its clock, so that parts keep up with the creatures.</summary>
    void wait(float seconds, Action next)
    {
        forgetWaiting();
        if (BattleClock.isActive) timerId = BattleClock.invoke(speedScale, seconds, () => next());
        else later(seconds, waiting = next);
    }

    void forgetWaiting()
    {
        if (timerId != 0) BattleClock.clear(timerId);
        if (waiting != null) cancel(waiting);
        (timerId, waiting) = (0, null);
    }

    protected override void onLate()
    {
        if (fixedPosition) (node.position, node.turn) = (positionFixed, rotationFixed);
    }

    protected override void onDisable() => hide();
}
