namespace measure;

/// <summary>A screen on which nothing is drawn: frames run as usual, up to the finished draw list.</summary>
sealed class BlankHost(int width = 1920, int height = 1080) : IHost, IRenderer
{
    int textures;
    Pass scenery;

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

    /// <summary>What stands still is only copied after its first frame, as the real renderer does.</summary>
    public void submit(DrawList frame)
    {
        draws = frame.batches.Length + frame.meshes.Length;
        if (frame.passes is not [{ still: true } first, ..]) return;
        if (first == scenery) draws -= first.batches + first.meshes - 1;
        scenery = first;
    }

    public byte[] photograph(DrawList scene, int width, int height) => new byte[width * height * 4];
    public void save(string picture) => throw new NotSupportedException("Nothing is drawn here.");
}
