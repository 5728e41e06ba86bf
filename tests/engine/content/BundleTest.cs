using System.Text;

namespace tests;

public sealed class BundleTest : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("bundle").FullName;
    string file => Path.Combine(folder, "test");

    public void Dispose() => Directory.Delete(folder, true);

    static BundleWriter sample(string word = "fennel ")
    {
        var writer = new BundleWriter();
        writer.add("text", "long", Encoding.UTF8.GetBytes(string.Concat(Enumerable.Repeat(word, 200))));
        writer.add("text", "short", "صباح الخير"u8.ToArray());
        writer.add("scene", "hall", []);
        return writer;
    }

    [Fact]
    public void gives_back_what_was_packed()
    {
        Assert.True(sample().save(file));
        var bundle = Bundle.open(file)!;
        Assert.Equal(["long", "short", "hall"], bundle.entries.Select(e => e.name));
        Assert.Equal(1400, bundle.load<TextFile>("long")!.text.Length);
        Assert.Equal("صباح الخير", bundle.load<TextFile>("short")!.text);
        Assert.Equal("hall", bundle.scene);
        Assert.Null(bundle.load<TextFile>("hall"));
        Assert.True(new FileInfo(file).Length < 400, "long texts are packed");
    }

    [Fact]
    public void is_written_only_when_an_item_has_changed()
    {
        Assert.True(sample().save(file));
        Assert.False(sample().save(file));
        Assert.True(sample("nettle ").save(file));
        File.WriteAllText(file, "damaged");
        Assert.True(sample().save(file));
    }

    [Fact]
    public void refuses_every_damage()
    {
        sample().save(file);
        byte[] whole = File.ReadAllBytes(file);
        for (int i = 0; i < whole.Length; i++)
        {
            byte[] bent = [.. whole];
            bent[i] ^= 0x41;
            refused(bent);
            refused(whole[..i]);
        }
    }

    void refused(byte[] bytes)
    {
        File.WriteAllBytes(file, bytes);
        var bundle = Bundle.open(file);
        Assert.True(bundle == null || bundle.load<TextFile>("long") == null || bundle.load<TextFile>("short") == null);
    }

    [Theory]
    [InlineData(int.MaxValue, 1)]
    [InlineData(-1, 1)]
    [InlineData(10, 11)]
    [InlineData(10, -5)]
    public void refuses_forged_sizes_before_taking_memory(int size, int packedSize)
    {
        using (var forged = File.Create(file)) BundleIndex.write(forged, [new("text", "a", size, packedSize, 0)]);
        Assert.Null(Bundle.open(file));
    }

    [Fact]
    public void names_all_bundles_that_are_needed()
    {
        var manifest = new BundleManifest(BundleManifest.write([("a", ["b", "c"]), ("b", ["a", "d"]), ("c", []), ("d", ["b"])]));
        Assert.Equal(["b", "d", "c"], manifest.dependencies("a"));
        Assert.Empty(manifest.dependencies("unknown"));
    }

    [Theory]
    [InlineData("atlas/common", true)]
    [InlineData("Android", true)]
    [InlineData("../save", false)]
    [InlineData("a/../../save", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("C:/save", false)]
    [InlineData("a\\..\\..\\save", false)]
    [InlineData("a//b", false)]
    [InlineData("", false)]
    [InlineData("com1.txt", false)]
    [InlineData("link/save", false)]
    public void keeps_names_inside_the_folder(string name, bool allowed)
    {
        Directory.CreateSymbolicLink(Path.Combine(folder, "link"), Path.GetTempPath());
        Assert.Equal(allowed, ContentPath.inside(folder, name) != null);
    }
}
