using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace desktop;

/// <summary>Draws with OpenGL 3.3 into the window, whose context must be current.</summary>
sealed unsafe class GlRenderer : IRenderer
{
    /// <summary>Photographs are taken once, so they get smooth edges even where frames do without.</summary>
    const int photoSamples = 4;

    /// <summary>From the second quality on edges are softened afterwards, from the third on they are drawn finely, and the fourth uses all pixels of the screen.</summary>
    const int softQuality = 1, fineQuality = 2, finestQuality = 3;

    readonly GL gl;
    readonly Window window;
    readonly QuadDrawer quads;
    readonly MeshDrawer meshes;
    readonly uint copyFrame;
    readonly StillPicture scenery;
    readonly EdgeSmoother smoother;
    readonly ColorFilter filter;
    Target? small, world, plain;

    public GlRenderer(GL gl, Window window)
    {
        (this.gl, this.window) = (gl, window);
        quads = new(gl);
        meshes = new(gl);
        scenery = new(gl);
        smoother = new(gl);
        filter = new(gl);
        copyFrame = gl.GenFramebuffer();
    }

    public string name => gl.GetStringS(StringName.Renderer);

    /// <summary>Draw calls of the last frame.</summary>
    public int draws { get; private set; }

    /// <summary>The last frame differed from the one before, so the window must show it.</summary>
    public bool drawn { get; private set; }

    /// <summary>Draws the next frame in any case: the window has lost its picture.</summary>
    public void refresh() => lost = true;
    bool lost = true;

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
        // A dropped texture keeps its memory for as long as a framebuffer holds it.
        gl.FramebufferTexture2D(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, 0, 0);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
    }

    public void dropTexture(int texture) => gl.DeleteTexture((uint)texture);

    public void submit(DrawList frame)
    {
        drawn = frame.changed || lost;
        if (!drawn) return;
        lost = false;
        draws = 0;
        var size = window.size;
        var (width, height) = ((int)size.X, (int)size.Y);
        // A surface smaller than the window is drawn apart and then enlarged.
        uint surface = size == window.pixels ? 0 : reuse(ref small, width, height, 0).frame;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, surface);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit | (frame.masked ? ClearBufferMask.StencilBufferBit : 0));
        quads.load(frame.all);
        bool apart = false, overScenery = false;
        float share = Render.worldHeight > 0 && Render.quality < finestQuality ? Math.Min(1, (float)Render.worldHeight / height) : 1;
        foreach (ref readonly var pass in frame.passes)
        {
            if (pass.depth)
            {
                var target = reuse(ref world, (int)(width * share), (int)(height * share), Render.quality >= fineQuality ? Render.samples : 0);
                bool first = !apart;
                apart = true;
                if (first && pass.still && scenery.tryCopy(pass, frame, target))
                {
                    overScenery = true;
                    continue;
                }
                beginWorld(pass, target, first, overScenery);
                overScenery = pass.still;
                draw(pass, frame);
                if (first && pass.still) scenery.take(pass, frame, target);
                continue;
            }
            if (pass.batches == 0) continue;
            if (apart) endWorld(surface, width, height);
            apart = overScenery = false;
            draw(pass, frame);
        }
        if (apart) endWorld(surface, width, height);
        meshes.endFrame();
        if (surface != 0) small!.copyTo(0, (int)window.pixels.X, (int)window.pixels.Y);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, surface);
    }

    void draw(in Pass pass, DrawList frame)
    {
        if (pass.meshes > 0) draws += meshes.draw(pass, frame);
        draws += quads.draw(frame.batches.Slice(pass.firstBatch, pass.batches), pass.depth);
        if (pass.filter is { } color) filter.draw(color);
    }

    /// <summary>Cameras of the world that follow each other draw on the same picture.</summary>
    /// <param name="keepDepth">What comes now hides behind what is there.</param>
    void beginWorld(in Pass pass, Target target, bool first, bool keepDepth)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target.frame);
        var part = pass.viewport;
        gl.Viewport((int)(part.x * target.width), (int)(part.y * target.height), (uint)(part.w * target.width), (uint)(part.h * target.height));
        if (keepDepth) return;
        gl.DepthMask(true);
        gl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit | (first ? ClearBufferMask.ColorBufferBit : 0));
    }

    void endWorld(uint surface, int width, int height)
    {
        bool same = (world!.width, world.height) == (width, height);
        // Several points become one only in a picture of the same size.
        uint finished = same ? surface : reuse(ref plain, world.width, world.height, 0).frame;
        if (Render.quality == softQuality) smoother.copy(world, finished);
        else world.copyTo(finished, world.width, world.height);
        if (!same) plain!.copyTo(surface, width, height);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, surface);
        gl.Viewport(0, 0, (uint)width, (uint)height);
    }

    Target reuse(ref Target? kept, int width, int height, int samples)
    {
        if (kept != null && (kept.width, kept.height, kept.samples) == (width, height, samples)) return kept;
        kept?.Dispose();
        return kept = new(gl, width, height, samples);
    }

    public byte[] photograph(DrawList scene, int width, int height)
    {
        using Target camera = new(gl, width, height, photoSamples), picture = new(gl, width, height, 0);
        quads.load(scene.all);
        gl.ClearColor(0, 0, 0, 0);
        foreach (ref readonly var pass in scene.passes)
        {
            beginWorld(pass, camera, first: true, keepDepth: false);
            draw(pass, scene);
        }
        camera.copyTo(picture.frame, width, height);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, picture.frame);
        var pixels = read(width, height);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        return pixels;
    }

    /// <summary>OpenGL counts rows from below, everybody else from above.</summary>
    byte[] read(int width, int height)
    {
        int row = width * 4;
        byte[] pixels = new byte[row * height], line = new byte[row];
        gl.ReadPixels<byte>(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        for (int y = 0; y < height / 2; y++)
        {
            Span<byte> above = pixels.AsSpan(y * row, row), below = pixels.AsSpan((height - 1 - y) * row, row);
            above.CopyTo(line);
            below.CopyTo(above);
            line.CopyTo(below);
        }
        return pixels;
    }

    /// <summary>Waits until the picture is complete; for measurements.</summary>
    public void wait() => gl.Finish();

    /// <summary>Call it before the buffers are swapped: afterwards their content is undefined.</summary>
    public void save(string picture)
    {
        int width = (int)window.size.X, height = (int)window.size.Y;
        var pixels = read(width, height);
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        Marshal.Copy(pixels, 0, bitmap.GetPixels(), pixels.Length);
        using var file = File.Create(picture);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
