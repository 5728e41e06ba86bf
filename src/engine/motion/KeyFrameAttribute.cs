namespace engine;

/// <summary>
/// Lets animations call this method at a moment of a state. It may take one text, one number or nothing. No other method
/// can be reached from content.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class KeyFrameAttribute : Attribute;
