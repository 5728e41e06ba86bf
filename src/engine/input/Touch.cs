namespace engine;

public enum TouchPhase { began, moved, ended }

/// <summary>
/// A finger on the screen, in pixels from the lower left corner: where it is, where it came down and how far it has
/// moved since the last event. <paramref name="count"/> says how many fingers there are, the one that just lifts included.
/// </summary>
public readonly record struct Touch(Vector2 position, Vector2 start, Vector2 moved, TouchPhase phase, int count = 1);
