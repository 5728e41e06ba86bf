namespace measure;

/// <summary>A screen on which nothing is drawn: frames run as usual, up to the finished draw list.</summary>
sealed class BlankHost(int width = 1920, int height = 1080) : IHost, IRenderer
{
    int textures;

    public Vector2 size => new(width, height);
    public IRenderer renderer => this;
    public IAudioOut? audio => null;
    public int draws { get; private set; }

    public bool next(out HostEvent happened)
    {
        happened = default;
        return false;
    }

    public int makeTexture(int width, int height) => ++textures;
    public void upload(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels) { }
    public void copy(int from, int x, int y, int to, int toX, int toY, int width, int height) { }
    public void dropTexture(int texture) { }
    public void submit(DrawList frame) => draws = frame.batches.Length + frame.meshes.Length;
    public byte[] photograph(DrawList scene, int width, int height) => new byte[width * height * 4];
    public void save(string picture) => throw new NotSupportedException("Nothing is drawn here.");
}
