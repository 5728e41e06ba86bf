namespace engine;

/// <summary>One part of a mesh with its material. The versions tell changed values from unchanged ones.</summary>
public readonly record struct MeshDraw(
    Mesh mesh, int part, Material material, int version, Values? overrides, int overridesVersion, Vector4 mood, Glow glow, int firstBone, int boneCount);

/// <summary>
/// What one camera shows: its meshes, then its quads. A pass with depth is drawn with smooth edges into a picture of
/// its own, which then goes under what follows.
/// </summary>
/// <param name="still">Its content rarely changes, so a picture of it saves drawing it in each frame.</param>
/// <param name="filter">Multiplied with the picture when all is drawn; none leaves it as it is.</param>
public record struct Pass(bool depth, bool still, Matrix4x4 toClip, Vector3 eye, Light light, Area viewport, Color? filter, int firstMesh, int meshes,
    int firstBatch, int batches);
