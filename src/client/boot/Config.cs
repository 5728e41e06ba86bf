/// <summary>
/// What has been loaded about the build, the looks and the servers. Empty at first; a restart within the program keeps
/// <see cref="bases"/> and <see cref="lang"/> and renews the rest.
/// </summary>
public static class Config
{
    public static ColorConfig color;
    public static BuildConfig bases;
    public static SpriteConfig sprite;
    public static AudioConfig audio;
    public static GraphicConfig graphic;
    public static LanguageConfig lang;
    /// <summary>How all battles look.</summary>
    public static BattleConfig battle = new();

    /// <summary>The chosen game server, and all there are.</summary>
    public static ServerConfig server;
    public static ServerList serverList;

    /// <summary>Reads the looks and sounds from the content, at each start.</summary>
    public static void loadPresentation()
    {
        color = ConfigText.load<ColorConfig>();
        sprite = ConfigText.sprites();
        audio = ConfigText.load<AudioConfig>();
        graphic = ConfigText.load<GraphicConfig>();
        battle = Templates.find("config/battle_config") is { } looks ? Templates.copy(looks, module.Main.body)!.get<BattleConfig>()! : new();
        color.start();
        sprite.start();
    }
}
