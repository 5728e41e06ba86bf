/// <summary>A part of a window with fields of its own, like one of its pages. The window lets it join as soon as both are made.</summary>
public abstract class WindowPart<WINDOW> : Component where WINDOW : WindowBase
{
    protected WINDOW window { get; private set; } = null!;

    public void join(WINDOW window)
    {
        this.window = window;
        bind();
    }

    protected virtual void bind() { }
}
