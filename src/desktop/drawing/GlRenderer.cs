using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace desktop;

/// <summary>Draws with OpenGL 3.3 into the window, whose context must be current.</summary>
sealed unsafe class GlRenderer : IRenderer
{
    readonly GL gl;
    readonly Window window;
    readonly QuadDrawer quads;
    readonly uint copyFrame;

    public GlRenderer(GL gl, Window window)
    {
        (this.gl, this.window) = (gl, window);
        quads = new(gl);
        copyFrame = gl.GenFramebuffer();
    }

    /// <summary>Draw calls of the last frame.</summary>
    public int draws { get; private set; }

    public int makeTexture(int width, int height)
    {
        uint made = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, made);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        foreach (var filter in new[] { TextureParameterName.TextureMinFilter, TextureParameterName.TextureMagFilter })
            gl.TexParameter(TextureTarget.Texture2D, filter, (int)GLEnum.Linear);
        foreach (var edge in new[] { TextureParameterName.TextureWrapS, TextureParameterName.TextureWrapT })
            gl.TexParameter(TextureTarget.Texture2D, edge, (int)GLEnum.ClampToEdge);
        return (int)made;
    }

    public void upload(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        gl.BindTexture(TextureTarget.Texture2D, (uint)texture);
        gl.TexSubImage2D(TextureTarget.Texture2D, 0, x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
    }

    public void copy(int from, int x, int y, int to, int toX, int toY, int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, copyFrame);
        gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, (uint)from, 0);
        gl.BindTexture(TextureTarget.Texture2D, (uint)to);
        gl.CopyTexSubImage2D(TextureTarget.Texture2D, 0, toX, toY, x, y, (uint)width, (uint)height);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
    }

    public void dropTexture(int texture) => gl.DeleteTexture((uint)texture);

    public void submit(DrawList frame)
    {
        var size = window.size;
        gl.Viewport(0, 0, (uint)size.X, (uint)size.Y);
        gl.ClearColor(0, 0, 0, 1);
        gl.ClearStencil(0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.StencilBufferBit);
        quads.load(frame.all);
        quads.draw(frame.batches);
        draws = frame.batches.Length;
    }

    /// <summary>Call it before the buffers are swapped: afterwards their content is undefined.</summary>
    public void save(string picture)
    {
        int width = (int)window.size.X, height = (int)window.size.Y, row = width * 4;
        var pixels = new byte[row * height];
        gl.ReadPixels<byte>(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        // OpenGL counts rows from below.
        for (int y = 0; y < height; y++) Marshal.Copy(pixels, (height - 1 - y) * row, bitmap.GetPixels() + y * row, row);
        using var file = File.Create(picture);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
