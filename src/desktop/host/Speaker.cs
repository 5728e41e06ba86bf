using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace desktop;

/// <summary>The sound device. It asks for samples on a thread of its own.</summary>
sealed unsafe class Speaker : IAudioOut, IDisposable
{
    /// <summary>Milliseconds between two looks for a device that has gone.</summary>
    const int patience = 1000;

    SDL_AudioStream* stream;
    readonly nint self;
    Action<Span<float>>? fill;
    float[] samples = new float[4096];
    long? nextLook;

    Speaker() => self = (nint)GCHandle.Alloc(this);

    /// <summary>Without a device the program goes on silently.</summary>
    public static Speaker? open()
    {
        quietAlsa();
        var speaker = new Speaker();
        if (speaker.connect()) return speaker;
        engine.Log.warning($"There is no sound device, so the game stays silent: {SDL_GetError()}");
        speaker.Dispose();
        return null;
    }

    bool connect()
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = 48000 };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &play, self);
        return stream != null;
    }

    /// <summary>With the last device the sound service itself has gone, and nobody would tell when it is back.</summary>
    public void onDeviceRemoved()
    {
        using var left = SDL_GetAudioPlaybackDevices();
        if (left is not { Count: > 0 }) nextLook = 0;
    }

    /// <summary>Once a frame: looks for what has gone.</summary>
    public void recover()
    {
        if (nextLook is not { } time || Environment.TickCount64 < time) return;
        // Another service would hold the device that this one wants back.
        if (SDL_GetCurrentAudioDriver() is { } service) SDL_SetHint(SDL_HINT_AUDIO_DRIVER, service);
        close();
        nextLook = connect() ? null : Environment.TickCount64 + patience;
        if (stream != null && fill != null) SDL_ResumeAudioStreamDevice(stream);
    }

    void close()
    {
        if (stream != null) SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>On Linux the sound library would write ten lines to the terminal where there is no device.</summary>
    static void quietAlsa()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out nint library)) return;
        if (!NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint set)) return;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)set)(&nothing);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void nothing() { }

    public void start(Action<Span<float>> fill)
    {
        this.fill = fill;
        SDL_ResumeAudioStreamDevice(stream);
    }

    public void Dispose()
    {
        close();
        GCHandle.FromIntPtr(self).Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void play(nint owner, SDL_AudioStream* stream, int more, int total)
    {
        if (GCHandle.FromIntPtr(owner).Target is not Speaker { fill: { } fill } speaker) return;
        int count = more / sizeof(float);
        if (speaker.samples.Length < count) speaker.samples = new float[count];
        var wanted = speaker.samples.AsSpan(0, count);
        try
        {
            fill(wanted);
        }
        catch (Exception e)
        {
            // An error on this thread would end the program.
            speaker.fill = null;
            engine.Log.error("The sound stops", e);
            return;
        }
        fixed (float* first = wanted) SDL_PutAudioStreamData(stream, (nint)first, count * sizeof(float));
    }
}
