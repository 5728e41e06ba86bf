namespace engine;

/// <summary>
/// Shows what happens to a button, through the animator beside it and the look of its frame. It decides nothing: whoever
/// handles the clicks sets <see cref="on"/> and <see cref="disabled"/>.
/// </summary>
public sealed class ButtonFace : Component, IPointer
{
    static readonly int hoverId = Animator.id("hover"), pressedId = Animator.id("pressed"), disabledId = Animator.id("disabled");

    bool selected, held;

    internal Image? mark;
    internal Sprite? markOn, markOff;

    Animator? animator => node.get<Animator>();

    public bool disabled { get => animator?.getBool(disabledId) == true; set => animator?.setBool(disabledId, value); }

    public bool on
    {
        get => selected;
        set
        {
            selected = value;
            if (node.get<Frame>() is { } frame) frame.on = value;
            if (mark != null) mark.sprite = value ? markOn : markOff;
        }
    }

    protected override void onAwake() => TouchArea.cover(node);

    protected override void onDisable()
    {
        press(false);
        animator?.setBool(hoverId, false);
    }

    void press(bool down) => animator?.setBool(pressedId, down && !disabled);

    void IPointer.down(Touch touch) => press(held = true);
    void IPointer.up(Touch touch) => press(held = false);
    // A finger that was pressed elsewhere and slides over the button does not push it.
    void IPointer.enter(Touch touch) => press(held);
    void IPointer.exit(Touch touch) => press(false);
    void IPointer.hover(bool on) => animator?.setBool(hoverId, on);
}
