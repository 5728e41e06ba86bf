using commdef;
using runtime.battle;

/// <summary>What floats over a fighter and tells how it is.</summary>
[Templated]
public abstract class UnitBar : Component
{
    protected Unit? _data;
    protected bool _isPvp;
    bool _visible = true;

    public Unit? data => _data;

    /// <summary>The gauge may fill twice.</summary>
    public void setIsPvp(bool value) => _isPvp = value;

    public virtual void init(Unit unit) => _data = unit;

    public virtual bool visible
    {
        get => _visible;
        set => node.active = _visible = value;
    }

    /// <summary>Shows the present state at once.</summary>
    public virtual void refresh() { }
    /// <summary>Lets the player see what has changed.</summary>
    public virtual void update() { }
    public virtual void refreshBuff() { }

    public virtual Box? getBuffRect(BUFF_TYPE type) => null;
    public virtual Box? getAttrRect() => null;
}
