namespace engine;

/// <summary>A piece of a texture; edges from 0 to 1, y down as in the picture.</summary>
public readonly record struct Patch(int texture, float left, float top, float right, float bottom);
