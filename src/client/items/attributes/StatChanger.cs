/*
 * Writes a value before and after a change as whole numbers that look the same in every culture;
 * the caller picks the colour, since setValue does not compare the two.
 */
using System.Globalization;

/// <summary>A value before and after a change.</summary>
[Templated]
public sealed class StatChanger : Component
{
    [Part] Text nameLabel, beforeLabel, afterLabel;

    public void setName(string name) => nameLabel.text = name;
    public void setColor(Color color) => afterLabel.color = color;

    public void setValue(int before, int after) =>
        (beforeLabel.text, afterLabel.text) = (before.ToString(CultureInfo.InvariantCulture), after.ToString(CultureInfo.InvariantCulture));
}
