namespace engine;

/// <summary>
/// One value of one node while an animator drives it. It remembers what the value was before. If somebody else changes it
/// meanwhile, as a new layout does with places, that becomes the new ground.
/// </summary>
sealed class Slot(Node node, Channel channel)
{
    public readonly Node node = node;
    public readonly Channel channel = channel;
    Vector4 ground, written;
    object? driver;

    /// <summary>The present value, in the terms of the keys.</summary>
    public Vector4 present
    {
        get
        {
            settle();
            return channel.relative() ? written - ground : written;
        }
    }

    public void write(object by, Vector4 value)
    {
        settle();
        driver = by;
        channel.write(node, channel.relative() ? ground + value : value);
        written = channel.read(node);
    }

    /// <summary>Gives the value back as it was, unless another track drives it by now.</summary>
    public void release(object by)
    {
        if (driver != by) return;
        settle();
        driver = null;
        channel.write(node, ground);
    }

    void settle()
    {
        var now = channel.read(node);
        if (driver == null || now != written) ground = written = now;
    }
}
