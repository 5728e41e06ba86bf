using commdef;

namespace tests;

/// <summary>Kept until the last test of the class.</summary>
public sealed partial class GameTables : IDisposable
{
    public GameTables()
    {
        read(LANGUAGE_TYPE.LANG_EN);
        FreshRegistries.keepTables();
    }

    public void Dispose() => FreshRegistries.forgetTables();
}
