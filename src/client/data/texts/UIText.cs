using System.Reflection;
using client.data;

namespace dbc;

/// <summary>The texts of the interface. The build adds a field for each key of content/texts.</summary>
[Localized]
public partial class UIText
{
    static readonly FieldInfo[] fields = typeof(UIText).GetFields(BindingFlags.Public | BindingFlags.Instance);

    public UIText() => nameMissing();

    /// <summary>A missing text shows its key: better than nothing, and easily found.</summary>
    public void nameMissing()
    {
        foreach (var field in fields)
            if (field.GetValue(this) == null)
                field.SetValue(this, field.Name);
    }
}
