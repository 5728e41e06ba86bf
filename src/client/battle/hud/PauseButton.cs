/// <summary>Holds the battle and opens its menu.</summary>
[Templated]
public sealed class PauseButton : Component
{
    public Guid sound;
    public Callback? onClick;

    bool _selected;

    Animator? anim => node.get<Animator>();

    protected override void onAwake()
    {
        var touched = EventTriggerListener.Get(node);
        touched.onDown += _ =>
        {
            if (!_selected) anim?.trigger("pressed");
        };
        touched.onUp += _ => anim?.trigger("released");
        touched.onClick += click;
    }

    void click()
    {
        onClick?.Invoke();
        if (sound != Guid.Empty) AudioManager.playSound(sound);
    }

    public bool selected
    {
        get => _selected;
        set
        {
            _selected = value;
            anim?.trigger(value ? "selected" : "released");
        }
    }
}
