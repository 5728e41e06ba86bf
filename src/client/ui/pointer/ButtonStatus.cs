/// <summary>The names of a button's states: of the children that show them, and of what its animator listens to.</summary>
public static class ButtonSkinName
{
    public const string Pressed = "pressed", Normal = "normal", Selected = "selected", Disabled = "disabled", Highlighted = "highlighted",
        Inactive = "inactive";
}

/// <summary>
/// Holds the states of a button and shows them: by the look of its frame, by its animator, by children that are named like
/// a state, and by skins. States may be set before the button is shown.
/// </summary>
public sealed class ButtonStatus : Component
{
    readonly HashSet<int> savedTriggers = [];
    Node? normalObj, disableObj, selectObj, highlightObj;
    Animator? btnAnimator;
    ButtonFace? face;
    ButtonSkin[] skins = [];
    bool isInited;

    public bool isDisabled { get; private set; }
    public bool isPressed { get; private set; }
    public bool isSelected { get; private set; }
    public bool isInactive { get; private set; }
    public bool isHighlighted { get; private set; }

    public void init(Motion? controller)
    {
        isInited = true;
        savedTriggers.Clear();
        btnAnimator = node.get<Animator>();
        face = node.get<ButtonFace>();
        // The template may say how the button begins.
        if (face != null) (isSelected, isDisabled) = (isSelected || face.on, isDisabled || face.disabled);
        if (controller != null)
        {
            btnAnimator ??= node.add<Animator>();
            btnAnimator.motion = controller;
        }
        else
        {
            normalObj = node.find(ButtonSkinName.Normal);
            disableObj = node.find(ButtonSkinName.Disabled);
            selectObj = node.find(ButtonSkinName.Selected);
            highlightObj = node.find(ButtonSkinName.Highlighted);
        }
        skins = [.. collectSkins(node)];
        checkBeginStatus();
    }

    /// <summary>Buttons within the button have skins of their own.</summary>
    static IEnumerable<ButtonSkin> collectSkins(Node of)
    {
        if (of.get<ButtonSkin>() is { } own) yield return own;
        foreach (var child in of.children)
        {
            if (child.get<Button>() != null) continue;
            foreach (var skin in collectSkins(child)) yield return skin;
        }
    }

    protected override void onEnable() => checkBeginStatus();

    void checkBeginStatus()
    {
        if (!isInited) return;
        setDisable(isDisabled);
        setSelect(isSelected);
        setInactive(isInactive);
        setHighlight(isHighlighted);
        if (isPressed) setPressed(false);
        if (!node.shown) return;
        foreach (int id in savedTriggers) btnAnimator?.trigger(id);
        savedTriggers.Clear();
    }

    public void setDisable(bool value)
    {
        isDisabled = value;
        show(disableObj, value);
        tell(Trigger.Disabled, SKIN_STATUS.DISABLED, value);
    }

    public void setSelect(bool value)
    {
        isSelected = value;
        if (face != null) face.on = value;
        show(selectObj, value);
        show(normalObj, !value);
        tell(Trigger.Selected, SKIN_STATUS.SELECTED, value);
        foreach (var skin in skins) skin.setStatus(SKIN_STATUS.NORMAL, !value);
    }

    public void setHighlight(bool value)
    {
        isHighlighted = value;
        show(highlightObj, value);
        tell(Trigger.Highlighted, SKIN_STATUS.HIGHLIGHTED, value);
    }

    public void setInactive(bool value)
    {
        isInactive = value;
        tell(Trigger.Inactive, SKIN_STATUS.INACTIVE, value);
    }

    public void setPressed(bool value)
    {
        isPressed = value;
        tell(Trigger.Pressed, SKIN_STATUS.PRESSED, value);
    }

    static void show(Node? state, bool value)
    {
        if (state != null) state.active = value;
    }

    void tell(int id, SKIN_STATUS status, bool value)
    {
        btnAnimator?.setBool(id, value);
        foreach (var skin in skins) skin.setStatus(status, value);
    }

    /// <summary>An animator forgets what it is told while it cannot be seen, so that waits until it can.</summary>
    public void trigger(int id)
    {
        if (node.shown) btnAnimator?.trigger(id);
        else savedTriggers.Add(id);
    }

    public void setBool(int id, bool value) => btnAnimator?.setBool(id, value);
}
