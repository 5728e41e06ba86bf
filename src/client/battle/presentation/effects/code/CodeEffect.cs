/// <summary>An effect, or a part of one, that moves by code.</summary>
public abstract class CodeEffect : Component
{
    /// <summary>Off: it keeps its own pace, and only stands still with the battle.</summary>
    public bool speedScale = true;
    protected int passiveStack;
    protected float fspd = 1;

    public virtual void play() { }
    public virtual void stop() { }
    public virtual void setStack(int count) => passiveStack = count;
    public void setSpeed(float value) => fspd = speedScale ? value : value == 0 ? 0 : 1;
}
