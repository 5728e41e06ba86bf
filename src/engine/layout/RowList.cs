namespace engine;

/// <summary>A grid that code fills with copies of a template.</summary>
public sealed class RowList : Grid
{
    /// <summary>Name of the template, such as "renderer/mail_row".</summary>
    public string row { get; set; } = "";
}
