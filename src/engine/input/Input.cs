namespace engine;

/// <summary>
/// Gives each event of the window to its receiver, in the order in which they happened. Nobody asks for a state, so a
/// click that is shorter than a frame is never lost.
/// </summary>
public static class Input
{
    static readonly Pointer pointer = new();
    static Key used;

    /// <summary>A key has gone up that no text field has used.</summary>
    public static event Action<Key>? released;

    /// <summary>Every touch, wherever it is, after its receiver had it.</summary>
    public static event Action<Touch>? touched;

    /// <summary>Where fingers lie on a touch screen. A mouse is none.</summary>
    public static IReadOnlyCollection<Vector2> fingers => pointer.fingers.Values;

    /// <summary>What was pressed last. A text field keeps its caret as long as it is selected.</summary>
    public static Node? selected { get => pointer.selected; set => pointer.give(value); }

    /// <summary>All graphics under a point that take touches, front to back.</summary>
    public static IReadOnlyList<Graphic> hits(Vector2 screen)
    {
        var found = new List<Graphic>();
        Hits.find(screen, found);
        return found;
    }

    /// <summary>What happens now is an answer to a key or a touch.</summary>
    public static bool answering { get; private set; }

    internal static void take(HostEvent happened)
    {
        answering = true;
        try
        {
            if (pointer.take(happened) is { } touch) touched?.Invoke(touch);
            else type(happened);
        }
        catch (Exception e)
        {
            Log.error($"Input '{happened.kind}' failed", e);
        }
        finally
        {
            answering = false;
        }
    }

    static void type(in HostEvent happened)
    {
        var field = selected?.get<TextInput>();
        switch (happened.kind)
        {
            case HostEventKind.text:
                field?.type(happened.text);
                break;
            case HostEventKind.composing:
                field?.compose(happened.text);
                break;
            case HostEventKind.keyDown:
                // The field may be left by this key; its release must not close the window as well.
                if (field?.press(happened.key, happened.shift) == true) used = happened.key;
                break;
            case HostEventKind.keyUp when happened.key == used:
                used = Key.none;
                break;
            case HostEventKind.keyUp:
                released?.Invoke(happened.key);
                break;
        }
    }

    internal static void reset()
    {
        released = null;
        touched = null;
        used = Key.none;
        pointer.reset();
    }
}
