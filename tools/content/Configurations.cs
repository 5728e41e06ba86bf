namespace content;

/// <summary>What the client knows about its looks and sounds: config/color_config.txt becomes the text "color_config" of the bundle "config".</summary>
sealed class Configurations : IContentKind
{
    public void pack(Pack into)
    {
        foreach (var (file, text) in into.files("config", "*.txt")) into.add("config", "text", Path.GetFileNameWithoutExtension(file), text);
    }

    public void check(Pack all)
    {
        Art.load(all.files("", "theme.xml").Select(f => KeyValuePair.Create(f.file, f.text)));
        foreach (var (file, text) in all.files("config", "*.txt"))
            all.attempt(() => ConfigText.read(ConfigText.typeOf(Path.GetFileNameWithoutExtension(file)), file, text));
    }
}
