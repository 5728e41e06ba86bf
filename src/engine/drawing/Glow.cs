namespace engine;

/// <summary>Light that reaches somebody from near by, and the side from which most of it comes: the shorter, the more it comes from everywhere.</summary>
public readonly record struct Glow(Vector3 light, Vector3 from);
