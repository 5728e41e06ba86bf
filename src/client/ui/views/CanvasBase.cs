/// <summary>A surface of its own over the whole screen, behind all windows: of the hall, the battle, the story.</summary>
public abstract class CanvasBase : ViewBase
{
    protected Canvas surface => node.get<Canvas>()!;

    /// <summary>Off: it is there and gets ready, but cannot be seen yet.</summary>
    public bool drawn { set => surface.enabled = value; }

    protected override void onAwake()
    {
        node.layer = View.uiLayer;
        (surface.camera, surface.order) = (View.UI_CAMERA, -1);
    }
}
