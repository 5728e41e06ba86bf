using System.Globalization;

/// <summary>What code sets on a button: its states, its texts and the number of its badge.</summary>
public partial class Button
{
    const int largestHint = 99;

    ButtonStatus? _btnStatus;
    Text[]? _labelTexts;
    Node? hintObj;
    int _hintText;

    public ButtonStatus btnStatus => _btnStatus ?? initStatus();

    public bool disabled { get => btnStatus.isDisabled; set => btnStatus.setDisable(value); }
    public virtual bool selected { get => btnStatus.isSelected; set => btnStatus.setSelect(value); }
    public bool highlighted { get => btnStatus.isHighlighted; set => btnStatus.setHighlight(value); }
    public bool inactive { get => btnStatus.isInactive; set => btnStatus.setInactive(value); }
    public bool pressed { get => btnStatus.isPressed; set => btnStatus.setPressed(value); }

    public void setTrigger(int id) => btnStatus.trigger(id);
    public void setBool(int id, bool value) => btnStatus.setBool(id, value);

    /// <summary>How many things wait behind the button; its badge hides at 0.</summary>
    public int hint
    {
        get => _hintText;
        set
        {
            _hintText = value;
            if (hintObj == null) return;
            hintObj.active = value > 0;
            if (hintLabel != null) hintLabel.text = Math.Min(value, largestHint).ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>All its texts but the badge; the first one is read.</summary>
    public string label
    {
        get => labelTexts.FirstOrDefault(text => text != hintLabel)?.text ?? "";
        set
        {
            foreach (var text in labelTexts)
                if (text != hintLabel) text.text = value;
        }
    }

    public Color32 labelColor
    {
        set
        {
            foreach (var text in labelTexts) text.color = value;
        }
    }

    Text? hintLabel => hintObj?.below<Text>(hidden: true).FirstOrDefault();
    Text[] labelTexts => _labelTexts ??= [.. node.below<Text>(hidden: true)];

    ButtonStatus initStatus()
    {
        _btnStatus = node.get<ButtonStatus>() ?? node.add<ButtonStatus>();
        _btnStatus.init(controller);
        return _btnStatus;
    }
}
