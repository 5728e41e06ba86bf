namespace engine;

/// <summary>Draws finished lists. It knows textures and corners, but neither nodes nor art.</summary>
public interface IRenderer
{
    /// <summary>What the graphics card calls itself.</summary>
    string name => "";

    /// <summary>Makes an empty texture and gives its number, which is never 0.</summary>
    int makeTexture(int width, int height);

    /// <summary>Copies pixels (red, green, blue, alpha; multiplied; from the top row down) into a part of a texture.</summary>
    void upload(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels);

    /// <summary>Copies a part of one texture into another.</summary>
    void copy(int from, int x, int y, int to, int toX, int toY, int width, int height);

    void dropTexture(int texture);

    void submit(DrawList frame);

    /// <summary>Draws a list into a picture of its own, without a background: red, green, blue, alpha; multiplied; from the top row down.</summary>
    byte[] photograph(DrawList scene, int width, int height);

    /// <summary>Writes the picture of the last frame as a PNG file.</summary>
    void save(string picture);
}
