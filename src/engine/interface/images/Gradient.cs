namespace engine;

/// <summary>Colours from the top to the foot of a picture, or across from its left to its right side.</summary>
public readonly record struct Gradient(Color from, Color to, bool across = false);
