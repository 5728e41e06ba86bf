using System.Globalization;
using client.data;

namespace dbc;

/// <summary>The names of enumeration values, one list for each <see cref="DEFNAMES"/>.</summary>
public class DefineNames
{
    /// <summary>As written: the pieces of a list stand between bars, each the number of a text or the text itself.</summary>
    public string[] names = [];
    public string?[][] prasedNames = [];

    public string?[] this[int index] => prasedNames[index];

    public void init() => prasedNames = [.. names.Select(list => list.Split('|').Select(resolve).ToArray())];

    static string? resolve(string piece) =>
        piece == "" ? null
        : !int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? piece
        : number > 0 && number <= DBC.langArr.Length ? DBC.langArr[number - 1]
        : throw new TableError($"{DBCFiles.DEFNAMES}: there is no text {number}, the string table ends at {DBC.langArr.Length}");
}
