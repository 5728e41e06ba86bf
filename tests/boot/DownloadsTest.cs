using System.Security.Cryptography;
using runtime.startup;

namespace tests.boot;

public sealed class DownloadsTest : IDisposable
{
    readonly Loop loop = new(new TestHost());
    readonly WebStub server = new();

    public DownloadsTest() => new Node().add<AssetsManager>();

    public void Dispose()
    {
        AssetsManager.reset();
        server.Dispose();
    }

    static FilelistItem file(string name, string content) =>
        new() { name = name, md5 = Convert.ToHexStringLower(MD5.HashData(System.Text.Encoding.UTF8.GetBytes(content))), size = content.Length };

    int download(params FilelistItem[] files)
    {
        int failed = -1;
        AssetsManager.callback = count => failed = count;
        foreach (var item in files) AssetsManager.addTask(server.address, item);
        loop.runUntil(() => failed >= 0);
        return failed;
    }

    string? read(string name) => File.Exists($"{Device.dataFolder}/assets/{name}") ? File.ReadAllText($"{Device.dataFolder}/assets/{name}") : null;

    [Fact]
    public void files_arrive_and_are_fetched_only_once()
    {
        server.pages["/a/b c"] = "one";
        server.pages["/d"] = "two";
        Assert.Equal(0, download(file("a/b c", "one"), file("d", "two")));
        Assert.Equal(("one", "two"), (read("a/b c"), read("d")));
        server.pages.Clear();
        Assert.Equal(0, download(file("a/b c", "one")));
        Assert.Empty(Directory.GetFiles(GameFiles.downloads));
    }

    [Theory]
    [InlineData("one", true)]
    [InlineData("two", false)]
    public void a_single_file_is_fetched_without_the_others(string sent, bool arrives)
    {
        server.pages["/a"] = sent;
        var single = new Node().add<FileDownloader>();
        single.load(new(server.address, file("a", "one")));
        loop.runUntil(() => !single.isWorking);
        Assert.Equal((arrives, arrives ? "one" : null), (single.isDone, read("a")));
    }

    [Fact]
    public void a_file_may_become_a_folder_and_a_folder_a_file()
    {
        (server.pages["/a"], server.pages["/a/b"]) = ("one", "many");
        Assert.Equal(0, download(file("a", "one")));
        Assert.Equal(0, download(file("a/b", "many")));
        Assert.Equal("many", read("a/b"));
        Assert.Equal(0, download(file("a", "one")));
        Assert.Equal("one", read("a"));
    }

    [Theory]
    [InlineData("short", "longer than that")]
    [InlineData("what the list promises", "cut off")]
    [InlineData("right", "wrong")]
    [InlineData("there", null)]
    public void a_file_is_replaced_only_by_what_the_list_promises(string promised, string? sent)
    {
        Directory.CreateDirectory(GameFiles.folder);
        File.WriteAllText(GameFiles.folder + "/old", "old");
        if (sent != null) server.pages["/old"] = sent;
        Assert.Equal(1, download(file("old", promised)));
        Assert.Equal("old", read("old"));
    }

    [Theory]
    [InlineData("../outside")]
    [InlineData("/etc/outside")]
    [InlineData("a/../../outside")]
    [InlineData("a\\\\..\\\\outside")]
    [InlineData("C:outside")]
    [InlineData("a//b")]
    [InlineData("nul.txt")]
    [InlineData("")]
    public void a_list_with_a_name_that_leads_out_of_the_folder_is_refused(string name) =>
        Assert.Throws<InvalidDataException>(() => GameFiles.read($$"""{"data":[{"name":"{{name}}","md5":"","size":1}],"timestamp":1}"""));
}
