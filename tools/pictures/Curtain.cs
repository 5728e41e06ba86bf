namespace pictures;

/// <summary>Lets a view come to rest unseen. Its last frames are painted, since art follows the size at which it rests, but only the very last one is drawn.</summary>
sealed class Curtain(IHost before) : IHost, IRenderer
{
    /// <summary>What is shown larger or smaller than usual is painted for its size after ten frames of rest.</summary>
    const int painted = 13;

    public IHost stage { get; } = before;
    IRenderer drawer => stage.renderer!;

    /// <summary>Frames until it rises, with the one that comes next.</summary>
    public int left { get; set; }

    public Vector2 size => stage.size;
    public bool next(out HostEvent happened) => stage.next(out happened);
    public IRenderer? renderer => left <= painted ? this : null;
    public IAudioOut? audio => stage.audio;

    public void submit(DrawList frame)
    {
        if (left <= 1) drawer.submit(frame);
    }

    public int makeTexture(int width, int height) => drawer.makeTexture(width, height);
    public void upload(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels) => drawer.upload(texture, x, y, width, height, pixels);
    public void copy(int from, int x, int y, int to, int toX, int toY, int width, int height) => drawer.copy(from, x, y, to, toX, toY, width, height);
    public void dropTexture(int texture) => drawer.dropTexture(texture);
    public byte[] photograph(DrawList scene, int width, int height) => drawer.photograph(scene, width, height);
    public void save(string picture) => drawer.save(picture);
}
