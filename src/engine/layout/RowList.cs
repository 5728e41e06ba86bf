namespace engine;

/// <summary>A grid that code fills with copies of a template.</summary>
public sealed class RowList : Grid
{
    /// <summary>Name of the template, such as "renderer/mail_row".</summary>
    public string row { get; set; } = "";

    /// <summary>Adds a copy of the row. Gives nothing if its template is faulty; the log then says why.</summary>
    public Node? add() => Templates.find(row) is { } template ? Templates.copy(template, node) : null;

    /// <summary>Adds a copy and gives the component of its root.</summary>
    public T? add<T>() where T : Component => add()?.get<T>();
}
