using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace desktop;

/// <summary>
/// Translates the events of the window. The mouse is one finger, which touches while the left button is down; so is the first one
/// on a touch screen.
/// </summary>
sealed unsafe class WindowEvents : IDisposable
{
    readonly SDL_Window* window;
    readonly Window owner;
    readonly nint self;
    /// <summary>What the keys that are down meant when they went down: whoever lets go of Ctrl first still means the same.</summary>
    readonly Dictionary<SDL_Scancode, Key> held = [];
    bool isDragged;

    public WindowEvents(SDL_Window* window, Window owner)
    {
        this.window = window;
        this.owner = owner;
        self = (nint)GCHandle.Alloc(this);
        SDL_AddEventWatch(&watch, self);
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&watch, self);
        GCHandle.FromIntPtr(self).Free();
    }

    public event Action? dragged;

    /// <summary>Pixels of the drawing surface for one point of the window system.</summary>
    public float scale => SDL_GetWindowPixelDensity(window) * owner.size.Y / owner.pixels.Y;

    public bool next(out HostEvent happened)
    {
        SDL_Event raw;
        // In the middle of a drag the system is handing out events already.
        while (!isDragged && SDL_PollEvent(&raw))
            if (translate(raw) is { } found)
            {
                happened = found;
                return true;
            }
        happened = default;
        return false;
    }

    HostEvent? translate(in SDL_Event raw)
    {
        switch (raw.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                owner.quit();
                return new(HostEventKind.quit);
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                owner.drawing.refresh();
                return null;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                owner.drawing.refresh();
                return new(HostEventKind.resized);
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED:
                owner.onSoundRemoved();
                return null;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: return new(HostEventKind.focusLost);
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION: return new(HostEventKind.pointerMoved, place(raw.motion.x, raw.motion.y));
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when raw.button.Button == SDLButton.SDL_BUTTON_LEFT:
                return new(HostEventKind.pointerDown, place(raw.button.x, raw.button.y));
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when raw.button.Button == SDLButton.SDL_BUTTON_LEFT:
                return new(HostEventKind.pointerUp, place(raw.button.x, raw.button.y));
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION: return finger(HostEventKind.fingerMoved, raw.tfinger);
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED: return finger(HostEventKind.fingerUp, raw.tfinger);
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE: return new(HostEventKind.pointerLeft);
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                return new(HostEventKind.wheel, place(raw.wheel.mouse_x, raw.wheel.mouse_y), new(raw.wheel.x, raw.wheel.y));
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: return new(HostEventKind.text, text: raw.text.GetText() ?? "");
            case SDL_EventType.SDL_EVENT_TEXT_EDITING: return new(HostEventKind.composing, text: raw.edit.GetText() ?? "");
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                if (Keys.changesFullScreen(raw.key))
                {
                    if (!raw.key.repeat) owner.fullScreen = !owner.fullScreen;
                    return null;
                }
                return key(HostEventKind.keyDown, raw.key, held[raw.key.scancode] = Keys.find(raw.key));
            case SDL_EventType.SDL_EVENT_KEY_UP: return key(HostEventKind.keyUp, raw.key, held.Remove(raw.key.scancode, out var meant) ? meant : Key.none);
            default: return null;
        }
    }

    static HostEvent? key(HostEventKind kind, in SDL_KeyboardEvent raw, Key key) =>
        key == Key.none ? null : new(kind, key: key, shift: (raw.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0);

    /// <summary>Its place is a share of the window.</summary>
    HostEvent finger(HostEventKind kind, in SDL_TouchFingerEvent raw) => new(kind, new Vector2(raw.x, 1 - raw.y) * owner.size, finger: (ulong)raw.fingerID);

    /// <summary>The window system counts points from the upper left corner.</summary>
    Vector2 place(float x, float y) => new(x * scale, owner.size.Y - y * scale);

    /// <summary>Sees events at once, also while the system itself runs the drag of a window's edge.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool watch(nint owner, SDL_Event* raw)
    {
        if (raw->Type != SDL_EventType.SDL_EVENT_WINDOW_EXPOSED || raw->window.data1 != 1) return true;
        var events = (WindowEvents)GCHandle.FromIntPtr(owner).Target!;
        events.isDragged = true;
        events.dragged?.Invoke();
        events.isDragged = false;
        return true;
    }
}
