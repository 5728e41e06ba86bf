using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace desktop;

/// <summary>
/// The picture of a scenery with its depth. The camera of a battle rests most of the time; a frame then costs a copy in place
/// of a forest.
/// </summary>
sealed class StillPicture(GL gl)
{
    Target? picture;
    Pass pass;
    MeshDraw[] meshes = [];
    Matrix4x4[] bones = [];
    Batch[] batches = [];
    Corner[] corners = [];

    /// <summary>Copies the picture if it shows just this.</summary>
    public bool tryCopy(in Pass wanted, DrawList list, Target to)
    {
        if (picture == null || (picture.width, picture.height, picture.samples) != (to.width, to.height, to.samples) || wanted != pass
            || !meshesOf(wanted, list).SequenceEqual(meshes) || !bonesOf(wanted, list).SequenceEqual(bones)
            || !list.batches.Slice(wanted.firstBatch, wanted.batches).SequenceEqual(batches)
            || !MemoryMarshal.AsBytes(cornersOf(wanted, list)).SequenceEqual(MemoryMarshal.AsBytes(corners.AsSpan()))) return false;
        picture.copyAll(to);
        return true;
    }

    public void take(in Pass of, DrawList list, Target from)
    {
        if (picture == null || (picture.width, picture.height, picture.samples) != (from.width, from.height, from.samples))
        {
            picture?.Dispose();
            picture = new(gl, from.width, from.height, from.samples);
        }
        from.copyAll(picture);
        pass = of;
        (meshes, bones) = (meshesOf(of, list).ToArray(), bonesOf(of, list).ToArray());
        (batches, corners) = (list.batches.Slice(of.firstBatch, of.batches).ToArray(), cornersOf(of, list).ToArray());
    }

    static ReadOnlySpan<MeshDraw> meshesOf(in Pass pass, DrawList list) => list.meshes.Slice(pass.firstMesh, pass.meshes);

    static ReadOnlySpan<Matrix4x4> bonesOf(in Pass pass, DrawList list)
    {
        var all = meshesOf(pass, list);
        return all.Length == 0 ? [] : list.bones[all[0].firstBone..(all[^1].firstBone + all[^1].boneCount)];
    }

    static ReadOnlySpan<Corner> cornersOf(in Pass pass, DrawList list)
    {
        var all = list.batches.Slice(pass.firstBatch, pass.batches);
        return all.Length == 0 ? [] : list.all[(all[0].first * 4)..((all[^1].first + all[^1].count) * 4)];
    }
}
