/// <summary>How loud something is. It is heard while the player moves the knob, and stored when he lets go.</summary>
[Templated]
public sealed class VolumeRow : Component
{
    [Part] Slider slider;
    [Part] Text valueLabel;

    public Callback<float>? changed;

    protected override void onAwake()
    {
        slider.changed += onChanged;
        EventTriggerListener.Get(slider).addUp(static _ => Setting.device.save());
    }

    public void show(float volume)
    {
        slider.value = volume;
        onChanged(volume);
    }

    void onChanged(float volume)
    {
        valueLabel.text = strutil.percentize((int)(volume * 100), true, false);
        changed?.Invoke(volume);
    }
}
