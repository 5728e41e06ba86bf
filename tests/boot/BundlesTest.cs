namespace tests.boot;

public sealed class BundlesTest : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("glimmer").FullName;

    public BundlesTest()
    {
        AssetBundleLoader.assetPath = folder + "/assets";
        Config.bases = new();
        write("assets/prefab/row/mail", "text", "cell", "a cell"u8.ToArray());
        write("assets/shared", "text", "frame", "a frame"u8.ToArray());
        write("outside", "text", "secret", "a secret"u8.ToArray());
        write("assets/Android", "manifest", "AssetBundleManifest", BundleManifest.write([("prefab/row/mail", ["shared"])]));
    }

    void write(string path, string kind, string name, byte[] bytes)
    {
        var bundle = new BundleWriter();
        bundle.add(kind, name, bytes);
        bundle.save(Path.Combine(folder, path));
    }

    public void Dispose()
    {
        foreach (string path in (string[])["prefab/row/mail", "shared"]) AssetBundleLoader.release(path);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void an_item_opens_its_bundle_and_what_that_needs()
    {
        Assert.Equal("a cell", ResourceManager.load<TextFile>("prefab/row", "mail/cell")?.text);
        Directory.Delete(folder + "/assets", recursive: true);
        Assert.Equal("a frame", ResourceManager.load<TextFile>("shared", "frame")?.text);
        ResourceManager.unload("shared", "frame");
        Assert.Null(ResourceManager.load<TextFile>("shared", "frame"));
    }

    [Fact]
    public void packed_templates_can_be_copied()
    {
        write("assets/prefab/window", "text", "mail", "<layer size=\"10\"/>"u8.ToArray());
        TemplateBundles.load();
        AssetBundleLoader.release("prefab/window");
        Assert.NotNull(Templates.copy(Templates.find("window/mail")!));
        Loop.reset();
    }

    [Theory]
    [InlineData("../outside")]
    [InlineData("missing")]
    public void what_is_not_in_the_folder_is_not_loaded(string path) => Assert.Null(ResourceManager.load<TextFile>(path, "secret"));
}
