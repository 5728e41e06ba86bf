namespace engine;

public enum HostEventKind { resized, pointerDown, pointerMoved, pointerUp, pointerLeft, fingerMoved, fingerUp, wheel, keyDown, keyUp, text, composing, focusLost, quit }

/// <summary>The keys that the program asks for; everything else arrives as text.</summary>
public enum Key { none, escape, enter, tab, backspace, delete, left, right, up, down, home, end, copy, cut, paste, selectAll, console }

/// <summary>
/// Something that happened to the window. Positions are pixels of the drawing surface from its lower left corner;
/// for a wheel, the position is where the pointer is and <paramref name="turn"/> how far it went. Text that is still being
/// composed replaces what was composed before; it is empty when the composition ends. On a touch screen each finger is told by
/// its number from when it comes down; the first one is the pointer as well.
/// </summary>
public readonly record struct HostEvent(HostEventKind kind, Vector2 position = default, Vector2 turn = default, Key key = Key.none, string text = "",
    bool shift = false, ulong finger = 0);
