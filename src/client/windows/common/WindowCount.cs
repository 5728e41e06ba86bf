/*
 * Lets a slider choose a whole number within the bounds of CountingData. The label follows the
 * slider through onChanged, and OK hands the number to onDone.
 */
using System.Globalization;
using runtime.common;

/// <summary>Asks how many.</summary>
public sealed class WindowCount : WindowBase
{
    [Part] Text contentLabel, countLabel;
    [Part] Slider countSlider;
    [Part] Button plusBtn, minusBtn, okBtn;

    CountingData? data;

    protected override void onOpen()
    {
        data = initParam as CountingData;
        contentLabel.text = strutil.format(data?.text ?? "");
        // Removed before it is added, or each further opening would leave one more subscription.
        countSlider.changed -= onChanged;
        countSlider.changed += onChanged;
        (countSlider.min, countSlider.max) = (data?.min ?? 0, data?.max ?? 0);
        // A start below 1, or no data, falls back to the minimum.
        countSlider.value = data?.cur >= 1 ? data.cur : countSlider.min;
        // Called directly, so the label is right even if the assignment above raises no change.
        onChanged(countSlider.value);
        plusBtn.onClick = () => countSlider.value = countSlider.max;
        minusBtn.onClick = () => countSlider.value = countSlider.min;
        okBtn.onClick = onOK;
    }

    protected override void onClose() => data?.onCancel?.Invoke();

    /// <summary>
    /// The cast cuts off fractions, just as onOK does: 3.9 is shown and handed over as 3.
    /// </summary>
    void onChanged(float value) => countLabel.text = ((int)value).ToString(CultureInfo.InvariantCulture);

    void onOK()
    {
        int count = (int)countSlider.value;
        close();
        data?.onDone?.Invoke(count);
    }
}
