/// <summary>The corner of a window's frame with the button that switches its layout.</summary>
[Templated]
public sealed class AreaBack : Component
{
    [Part] ToggleButton layoutBtn;

    public Callback<bool>? onLayoutChange;

    public bool layout { get => layoutBtn.selected; set => layoutBtn.selected = value; }
    /// <summary>The button is there but cannot be used.</summary>
    public bool layoutFixed { set => layoutBtn.disabled = value; }

    protected override void onAwake() => layoutBtn.onClick = onClick;

    public void setLayoutEnable(bool enable) => layoutBtn.node.active = enable;

    void onClick() => onLayoutChange?.Invoke(layoutBtn.selected);
}
