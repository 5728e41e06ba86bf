using runtime.battle;

/// <summary>What the top of the screen tells of a boss. It hears of every fighter whose number it <see cref="contains"/>.</summary>
[Templated]
public abstract class BossBar : Component
{
    const float bigDrop = 0.02f, delay = 0.5f;

    [Part] Progresser shadowBar, hpBar;
    [Part] Box shieldBar;

    HpDisplay points = null!;

    protected override void onAwake() => points = new(hpBar, shadowBar, bigDrop, delay);

    public abstract void init(Unit unit);
    public abstract bool contains(int unitId);
    /// <summary>Lets the player see what has changed.</summary>
    public abstract void update(int unitId);
    public abstract void refreshBuff();
    /// <summary>It has other skills.</summary>
    public abstract void resetSkill();
    /// <summary>A skill was used, or has rested.</summary>
    public virtual void updateSkill() { }
    public virtual void updateStance() { }

    protected void setPoints(UnitHp hp)
    {
        points.set(hp);
        Shield.place(shieldBar, hpBar, shadowBar, hp);
    }

    protected void updatePoints(UnitHp hp)
    {
        points.update(hp);
        Shield.place(shieldBar, hpBar, shadowBar, hp);
    }
}
