namespace ArabicTool;

public readonly record struct ArabicMapping(int from, int to);

/// <summary>From each letter to its shape when it stands alone.</summary>
public sealed class ArabicTable
{
    public static readonly ArabicTable ArabicMapper = new();

    public readonly ArabicMapping[] mapList = Array.ConvertAll(Enum.GetNames<GeneralArabicLetters>(),
        static name => new ArabicMapping((int)Enum.Parse<GeneralArabicLetters>(name), (int)Enum.Parse<IsolatedArabicLetters>(name)));

    readonly Dictionary<int, int> shapes;

    ArabicTable() => shapes = mapList.ToDictionary(static m => m.from, static m => m.to);

    /// <summary>Anything else stays as it is.</summary>
    public int Convert(int code) => shapes.GetValueOrDefault(code, code);
}
