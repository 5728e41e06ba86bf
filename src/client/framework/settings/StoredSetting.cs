using System.Reflection;
using System.Text.Json;

/// <summary>What all settings have in common: their public fields stand as one text under the name of their class.</summary>
public abstract class StoredSetting
{
    /// <summary>Players have texts under it: a class that is renamed keeps its former name here.</summary>
    protected virtual string entry => GetType().Name;

    /// <summary>Takes the text over; what it lacks gets its default. A text that cannot be read changes nothing.</summary>
    protected void read(string? text)
    {
        if (string.IsNullOrEmpty(text)) return;
        try
        {
            if (JsonSerializer.Deserialize(text, GetType(), Json.options) is StoredSetting stored) copy(stored);
        }
        catch (JsonException e)
        {
            Log.printWarning($"The stored {entry} cannot be read and is left out: {e.Message}");
        }
    }

    /// <summary>Shares the lists and records of the other.</summary>
    public void copy(StoredSetting from)
    {
        foreach (var field in GetType().GetFields(BindingFlags.Instance | BindingFlags.Public)) field.SetValue(this, field.GetValue(from));
    }
}
