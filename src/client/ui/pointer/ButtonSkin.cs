public enum SKIN_STATUS { PRESSED, NORMAL, SELECTED, DISABLED, HIGHLIGHTED, INACTIVE }

/// <summary>How a skin looks in one state.</summary>
public sealed class SkinInfo
{
    public SKIN_STATUS status;
    public Color color = Color.white;
    /// <summary>The component of the skin is on.</summary>
    public bool component = true;
    public bool isActive;
}

/// <summary>Gives a graphic other colours, or switches a component, as the states of the button around it change.</summary>
[Templated]
public sealed class ButtonSkin : Component
{
    public Graphic? ui;
    public Component? component;
    /// <summary>Later ones win.</summary>
    public SkinInfo[] infos = [];

    SkinInfo? defaultInfo;

    protected override void onAwake() => ui ??= node.get<Graphic>();

    public void setStatus(SKIN_STATUS status, bool active)
    {
        defaultInfo ??= createDefault();
        if (Array.Find(infos, info => info.status == status) is not { } changed) return;
        changed.isActive = active;
        refresh();
    }

    /// <summary>The looks while no state says otherwise.</summary>
    public void setDefault(Color color, bool enabled)
    {
        defaultInfo = new() { color = color, component = enabled };
        refresh();
    }

    SkinInfo createDefault() => new() { color = ui?.color ?? Color.white, component = component?.enabled ?? true };

    void refresh()
    {
        if (defaultInfo != null) apply(defaultInfo);
        foreach (var info in infos)
            if (info.isActive) apply(info);
    }

    void apply(SkinInfo info)
    {
        if (ui != null) ui.color = info.color;
        if (component != null) component.enabled = info.component;
    }
}
