using System.Text.RegularExpressions;
using SDL;
using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace desktop;

/// <summary>The window of the program. With SDL_VIDEO_DRIVER=offscreen it needs no display.</summary>
sealed unsafe class Window : IHost, IDisposable
{
    const string fullScreenName = "full_screen";

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly WindowEvents events;
    readonly GlRenderer drawer;
    readonly Speaker? speaker;
    Vector2 lastPixels = Vector2.One;

    /// <summary>For pictures and measurements: draws without a display and without sound.</summary>
    public static Window offscreen(int width, int height)
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        return new("", width, height, sound: false);
    }

    public Window(string title, int width, int height, bool sound = true)
    {
        // Text fields show unfinished words themselves; the system still offers its choices.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new DeviceException($"There is no display: {SDL_GetError()}");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        // Offscreen there is nothing that a window could be too large for.
        if (sound) (width, height) = fit(width, height);
        window = SDL_CreateWindow(title, width, height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_RESIZABLE);
        if (window == null) throw new DeviceException($"No window could be opened: {SDL_GetError()}");
        context = SDL_GL_CreateContext(window);
        if (context == null) throw new DeviceException($"This machine does not offer OpenGL 3.3: {SDL_GetError()}");
        SDL_GL_SetSwapInterval(1);
        SDL_SetWindowMinimumSize(window, 640, 360);
        if (sound) showIcon();
        if (sound && Prefs.text(fullScreenName) == "1") SDL_SetWindowFullscreen(window, true);
        drawer = new(GL.GetApi(static name => SDL_GL_GetProcAddress(name)), this);
        events = new(window, this);
        speaker = sound ? Speaker.open() : null;
    }

    /// <summary>Not every system makes a window smaller that is larger than the screen.</summary>
    static (int, int) fit(int width, int height)
    {
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room)) return (width, height);
        // Windows and X11 count pixels, however small they are. A frame and its title need room above and below.
        float wanted = SDL_GetCurrentVideoDriver() is "windows" or "x11" ? SDL_GetDisplayContentScale(SDL_GetPrimaryDisplay()) : 1;
        float share = Math.Min(wanted, Math.Min((float)room.w / width, room.h * 0.9f / height));
        return ((int)(width * share), (int)(height * share));
    }

    /// <summary>Windows takes the icon of the program; other systems want to be told.</summary>
    void showIcon()
    {
        using var file = typeof(Window).Assembly.GetManifestResourceStream("glimmerfold.ico")!;
        using var picture = SKBitmap.Decode(file).Copy(SKColorType.Rgba8888);
        var icon = SDL_CreateSurfaceFrom(picture.Width, picture.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, picture.GetPixels(), picture.RowBytes);
        SDL_SetWindowIcon(window, icon);
        SDL_DestroySurface(icon);
    }

    /// <summary>For what keeps the game from starting; needs no window.</summary>
    public static void complain(string text) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Glimmerfold", broken(text), null);

    /// <summary>Some systems make a box as wide as its longest line. Paths are broken between folders.</summary>
    internal static string broken(string text) => Regex.Replace(text, @"(?=[^\n]{71})([^\n]{1,69}[ /\\]|[^\n]{70})", "$0\n");

    /// <summary>Nobody can see it: it is minimized, or other windows cover it.</summary>
    public bool hidden => (SDL_GetWindowFlags(window) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) != 0;

    public bool flipped => SDL_GetCurrentDisplayOrientation(SDL_GetDisplayForWindow(window)) == SDL_DisplayOrientation.SDL_ORIENTATION_LANDSCAPE_FLIPPED;

    IRenderer? IHost.renderer => hidden ? null : drawer;
    public IRenderer renderer => drawer;
    public GlRenderer drawing => drawer;
    public IAudioOut? audio => speaker;
    public bool closing { get; private set; }
    /// <summary>The player did not want it to.</summary>
    public bool failed { get; private set; }

    /// <summary>Pixels of the window; more than its size on screens with high density.</summary>
    public Vector2 pixels
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            // Some systems give a minimized window no size; its picture stays as it was.
            return width > 0 && height > 0 ? lastPixels = new(width, height) : lastPixels;
        }
    }

    public Vector2 size
    {
        get
        {
            var all = pixels;
            if (Render.height <= 0 || Render.height >= all.Y) return all;
            return new(MathF.Floor(all.X / all.Y * Render.height), Render.height);
        }
    }

    public string clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    /// <summary>Events so far.</summary>
    public int heard { get; private set; }

    public bool next(out HostEvent happened)
    {
        bool any = events.next(out happened);
        if (any) heard++;
        else speaker?.recover();
        return any;
    }

    /// <summary>Waits until something happens, but not longer than this.</summary>
    public void wait(int milliseconds) => SDL_WaitEventTimeout(null, milliseconds);

    /// <summary>Called while the player drags an edge of the window, when some systems let nothing else run.</summary>
    public event Action? dragged { add => events.dragged += value; remove => events.dragged -= value; }

    /// <summary>Brings the last frame to the screen, if it is a new one.</summary>
    public bool show()
    {
        if (hidden || !drawer.drawn) return false;
        SDL_GL_SwapWindow(window);
        return true;
    }

    public bool fullScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set
        {
            SDL_SetWindowFullscreen(window, value);
            Prefs.set(fullScreenName, value ? 1 : 0);
            Prefs.save();
        }
    }

    public bool open(Uri address)
    {
        if (SDL_OpenURL(address.AbsoluteUri)) return true;
        engine.Log.warning($"No browser could be started for {WebAddress.forLog(address)}: {SDL_GetError()}");
        return false;
    }

    public void type(Area? field)
    {
        if (field is not { } place)
        {
            SDL_StopTextInput(window);
            return;
        }
        float points = 1 / events.scale;
        var area = new SDL_Rect
        {
            x = (int)(place.x * points), y = (int)((size.Y - place.top) * points), w = (int)(place.w * points), h = (int)(place.h * points),
        };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }

    public void onSoundRemoved() => speaker?.onDeviceRemoved();
    public void quit() => closing = true;

    public void fail(string reason)
    {
        closing = failed = true;
        complain(reason);
    }

    public void Dispose()
    {
        speaker?.Dispose();
        events.Dispose();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}
