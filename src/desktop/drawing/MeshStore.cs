using Silk.NET.OpenGL;

namespace desktop;

/// <summary>Meshes on the graphics card. They stay there while they are in use.</summary>
sealed unsafe class MeshStore(GL gl)
{
    /// <summary>Milliseconds after which an unused mesh goes, and how often somebody looks.</summary>
    const long patience = 30_000, pause = 1000;

    sealed class Loaded
    {
        public uint vertexArray, vertices, indices;
        public long lastUse;
    }

    readonly Dictionary<Mesh, Loaded> meshes = [];
    long lastLook;

    /// <summary>The vertex array of a mesh, which is uploaded when it is first asked for.</summary>
    public uint get(Mesh mesh)
    {
        if (!meshes.TryGetValue(mesh, out var loaded)) meshes[mesh] = loaded = upload(mesh);
        loaded.lastUse = Environment.TickCount64;
        return loaded.vertexArray;
    }

    public void endFrame()
    {
        long now = Environment.TickCount64;
        if (now - lastLook < pause) return;
        lastLook = now;
        foreach (var (mesh, loaded) in meshes)
        {
            if (now - loaded.lastUse < patience) continue;
            gl.DeleteVertexArray(loaded.vertexArray);
            gl.DeleteBuffer(loaded.vertices);
            gl.DeleteBuffer(loaded.indices);
            meshes.Remove(mesh);
        }
    }

    Loaded upload(Mesh mesh)
    {
        var made = new Loaded { vertexArray = gl.GenVertexArray(), vertices = gl.GenBuffer(), indices = gl.GenBuffer() };
        gl.BindVertexArray(made.vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, made.vertices);
        gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, mesh.vertices, BufferUsageARB.StaticDraw);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, made.indices);
        gl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, mesh.indices, BufferUsageARB.StaticDraw);
        attribute(0, 3, VertexAttribPointerType.Float, false, 0);
        attribute(1, 3, VertexAttribPointerType.Float, false, 12);
        attribute(2, 4, VertexAttribPointerType.UnsignedByte, true, 24);
        attribute(3, 4, VertexAttribPointerType.UnsignedByte, false, 28);
        attribute(4, 4, VertexAttribPointerType.UnsignedByte, true, 32);
        attribute(5, 4, VertexAttribPointerType.Byte, true, 36);
        return made;
    }

    void attribute(uint slot, int size, VertexAttribPointerType type, bool share, int offset)
    {
        gl.EnableVertexAttribArray(slot);
        gl.VertexAttribPointer(slot, size, type, share, (uint)sizeof(Vertex), (void*)offset);
    }
}
