using runtime.battle;

/// <summary>A part of the result. All of them tell of the battle that has just ended.</summary>
[Templated]
public abstract class ResultPart : Component
{
    protected WindowResult window { get; private set; } = null!;

    protected static Data battle => Runtime.battle;
    protected static BattleInfo info => Runtime.battle.info;

    public void join(WindowResult window)
    {
        this.window = window;
        bind();
    }

    protected virtual void bind() { }
}
