namespace engine;

/// <summary>One part of a mesh with its material; the version tells a changed material from an unchanged one.</summary>
public readonly record struct MeshDraw(Mesh mesh, int part, Material material, int version, int firstBone, int boneCount);

/// <summary>
/// What one camera shows: its meshes, then its quads. A pass with depth is drawn with smooth edges into a picture of
/// its own, which then goes under what follows.
/// </summary>
public record struct Pass(bool depth, Matrix4x4 toClip, Vector3 eye, Area viewport, int firstMesh, int meshes, int firstBatch, int batches);
