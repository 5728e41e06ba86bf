using commdef;

namespace tests.framework;

public sealed class ConfigTest
{
    static readonly string content = Path.Combine(Project.folder, "content");

    static T read<T>(string name) => (T)ConfigText.read(typeof(T), name, File.ReadAllText(Path.Combine(content, "config", name)));

    public ConfigTest() => Art.load(content);

    /// <summary>A field that the files forget would be a black text or a missing icon somewhere in the game.</summary>
    [Fact]
    public void every_field_of_the_configuration_is_filled()
    {
        object[] records = [read<ColorConfig>("color_config.txt"), ConfigText.sprites(), read<GraphicConfig>("graphic_config.txt")];
        var missing = from record in records
                      from field in record.GetType().GetFields()
                      let value = field.GetValue(record)
                      where value is null or Color32 { a: 0 } or Color { a: 0 } or System.Collections.ICollection { Count: < 2 }
                      select field.Name;
        Assert.Empty(missing);
    }

    [Fact]
    public void colours_are_found_by_what_they_mean()
    {
        var colors = read<ColorConfig>("color_config.txt");
        colors.start();
        Assert.Equal("#FFFFFFFF", COLOR.WHITE);
        Assert.Equal([colors.copper, colors.copper, colors.legend, colors.white], ((TIER[])[0, TIER.TIER_COPPER3, TIER.TIER_LEGEND, (TIER)14]).Select(colors.getTierColor));
        Assert.Equal(((Color)colors.white, colors.water), (colors.getAutopick(-1), colors.schools[(int)SCHOOL.SCH_WATER]));
        Assert.Equal(["#FF0010", "#FF001080"], [colors.buildStr(new(255, 0, 16, 128), false), colors.buildStr(new(255, 0, 16, 128), true)]);
    }

    [Fact]
    public void a_faulty_line_is_named() =>
        Assert.StartsWith("f.txt(2): there is no colour 'rad'",
            Assert.Throws<ContentException>(() => ConfigText.read(typeof(ColorConfig), "f.txt", "white white\nred rad")).Message);
}
