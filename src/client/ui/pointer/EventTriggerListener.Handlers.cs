/// <summary>Handlers are added behind those that are there, or take their place.</summary>
public partial class EventTriggerListener
{
    public void addClick(VoidDelegate handler) => onClick += handler;
    public void addDown(EventDelegate handler) => onDown += handler;
    public void addEnter(EventDelegate handler) => onEnter += handler;
    public void addExit(EventDelegate handler) => onExit += handler;
    public void addUp(EventDelegate handler) => onUp += handler;
    public void addDrag(EventDelegate handler) => onDrag += handler;

    public void setClick(VoidDelegate? handler) => onClick = handler;
    public void setDown(EventDelegate? handler) => onDown = handler;
    /// <summary>A click that does not wait for the release.</summary>
    public void setTouch(VoidDelegate handler) => onDown = _ => { if (!isSecondHalf) handler(); };
    public void setEnter(EventDelegate? handler) => onEnter = handler;
    public void setExit(EventDelegate? handler) => onExit = handler;
    public void setUp(EventDelegate? handler) => onUp = handler;
    public void setDrag(EventDelegate? handler) => onDrag = handler;
    public void setEndDrag(EventDelegate? handler) => onEndDrag = handler;
}
