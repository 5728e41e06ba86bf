namespace engine;

/// <summary>
/// Every figure has these bones, so every clip fits every figure. Parents come first. "extra" is the ear, crest or ring on the
/// head; the left side is that of positive x.
/// </summary>
enum Bone { root, body, head, armL, armR, legL, legR, hindL, hindR, tail, extra }
