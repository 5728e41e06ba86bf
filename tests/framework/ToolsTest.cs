namespace tests.framework;

public sealed class ToolsTest : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("glimmer").FullName;
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("")]
    [InlineData("für später")]
    public void texts_are_read_back_in_the_same_run_only(string text)
    {
        CryptUtil.generateKey();
        string code = CryptUtil.encryptAES(text);
        Assert.Equal(text, CryptUtil.decryptAES(code));
        CryptUtil.generateKey();
        // A wrong key is noticed by the padding, except once in 256 times.
        string? read = null;
        try { read = CryptUtil.decryptAES(code); } catch (System.Security.Cryptography.CryptographicException) { }
        Assert.NotEqual(text, read);
    }

    [Fact]
    public void folders_are_copied_without_some_files_and_emptied()
    {
        Directory.CreateDirectory(folder + "/from/deep");
        File.WriteAllText(folder + "/from/a.txt", "");
        File.WriteAllText(folder + "/from/deep/b.TMP", "b");
        File.WriteAllText(folder + "/from/deep/c.tmp", "c");
        FileUtility.CopyDirectory(folder + "/from", folder + "/to", [".tmp"], overwrite: false);
        Assert.Equal(["a.txt", "b.TMP"], Directory.GetFiles(folder + "/to", "*", SearchOption.AllDirectories).Select(Path.GetFileName).Order());
        Assert.Equal("d41d8cd98f00b204e9800998ecf8427e", FileUtility.getFileHash(folder + "/to/a.txt"));
        FileUtility.EmptyDirectory(folder + "/to");
        Assert.Empty(Directory.GetFileSystemEntries(folder + "/to"));
        Assert.Equal("", FileUtility.getFileHash(folder + "/to/a.txt"));
    }

    [Fact]
    public void small_helpers_go_round_and_stay_in_their_limits()
    {
        Assert.Equal([4, 2, 0], [Utility.RepeatValue(-1, 5), Utility.RepeatValue(12, 5), Utility.RepeatValue(3, 0)]);
        Assert.Equal(["00:00", "01:00:00", "0.00KB", "1.00MB"], [Utility.TimeFormat(-7), Utility.TimeFormat(3600), Utility.B2KB(1023), Utility.B2KBOrMB(1 << 20)]);
        Assert.True(Utility.IsTimeUp(5, 10, 100));
        Assert.Equal("<color=#FF0000>x</color>", UIUtility.EncodeColor("FF0000", "x"));
        Assert.Equal(0x12345678, UIUtility.ColorToInt(UIUtility.IntToColor(0x12345678)));
    }

    [Fact]
    public void the_line_of_figures_tells_how_the_game_runs()
    {
        var client = new TestClient();
        Config.bases = new();
        Runtime.console = new() { ping = 25 };
        var label = new Box("figures", client.canvas).add<Text>();
        label.node.add(new FPSDisplayer { label = label });
        client.run(0.5);
        Runtime.console = null!;
        Assert.Matches(@"^FPS:6\d\.\d PING:25 MEM:\d+\.0/\d+\.0MB.* NET:0\.0bytes/s$", label.text);
        Assert.True(TextHelper.GetPosAtText(label, 0).X < TextHelper.GetPosAtText(label, 5).X);
    }
}
