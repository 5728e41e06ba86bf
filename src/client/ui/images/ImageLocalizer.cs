using commdef;

/// <summary>A picture for the players of one language.</summary>
public sealed record SpriteLocaled(LANGUAGE_TYPE lang, Sprite? sprite);

/// <summary>Shows the picture of the player's language, else the first one.</summary>
[Templated]
public sealed class ImageLocalizer : Component
{
    /// <summary>Gives the image the size of its picture.</summary>
    public bool autoResize;
    public SpriteLocaled[] sprites = [];

    Image? _image;

    /// <summary>For templates: languages and pictures in turn, as "LANG_EN logo LANG_CHS logo_chs".</summary>
    public string[] pictures
    {
        set => sprites = [.. value.Chunk(2).Select(static pair => new SpriteLocaled(Enum.Parse<LANGUAGE_TYPE>(pair[0]), Art.find(pair[^1])))];
    }

    protected override void onAwake() => _image = node.get<Image>();

    protected override void onEnable()
    {
        if (_image == null || sprites.Length == 0 || Setting.device is not { } device) return;
        _image.sprite = (Array.Find(sprites, s => s.lang == device.lang) ?? sprites[0]).sprite;
        if (autoResize) _image.nativeSize();
    }
}
