using desktop;

namespace tests.engine;

public sealed class StorageTest : IDisposable
{
    readonly string file = Path.GetTempFileName();

    public void Dispose()
    {
        Folder.clean();
        File.Delete(file);
    }

    [Fact]
    public void where_nothing_can_be_written_the_game_goes_on_and_says_so_once()
    {
        Device.dataFolder = Path.Combine(file, "below");
        Folder.prepare();
        File.WriteAllText(Path.Combine(Device.dataFolder, "sample"), "");
        Assert.NotNull(Storage.takeTrouble());
        Storage.failed("again");
        Assert.Null(Storage.takeTrouble());
    }

    [Fact]
    public void whoever_tells_of_a_fault_gets_none_back()
    {
        bool heard = false;
        void fail(LogLevel level, string text) => throw new IOException("The disk is full.");
        void hear(LogLevel level, string text) => heard |= text == "It rains.";
        global::engine.Log.written += fail;
        global::engine.Log.written += hear;
        global::engine.Log.info("It rains.");
        global::engine.Log.written -= fail;
        global::engine.Log.written -= hear;
        Assert.True(heard);
    }
}
