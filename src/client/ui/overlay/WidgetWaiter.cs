/// <summary>Keeps all touches away while an answer is awaited, and turns a wheel if that takes long.</summary>
[Templated]
public sealed class WidgetWaiter : Component
{
    const double patience = 0.5;

    /// <summary>The wheel.</summary>
    [Part] Animator animator;

    public bool isShown { get; private set; }

    protected override void onAwake() => animator.node.active = node.active = false;

    public void show()
    {
        if (isShown) return;
        isShown = node.active = true;
        later(patience, showRoller);
    }

    public void hide()
    {
        if (!isShown) return;
        isShown = node.active = animator.node.active = false;
        cancel(showRoller);
    }

    void showRoller() => animator.node.active = true;
}
