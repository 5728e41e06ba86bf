namespace engine;

/// <summary>A half line in the world; its direction has the length 1.</summary>
public readonly record struct Ray(Vector3 origin, Vector3 direction);
