using Silk.NET.OpenGL;

namespace desktop;

/// <summary>Draws meshes with depth. A mesh stays on the graphics card while it is in use.</summary>
sealed unsafe class MeshDrawer(GL gl)
{
    /// <summary>Frames after which an unused mesh goes: about half a minute.</summary>
    const int patience = 2000;

    sealed class Loaded
    {
        public uint vertexArray, vertices, indices;
        public int lastFrame;
    }

    readonly Dictionary<Mesh, Loaded> meshes = [];
    readonly Dictionary<string, Shader> shaders = [];
    int frame;

    public int draw(in Pass pass, DrawList list)
    {
        gl.Enable(EnableCap.DepthTest);
        gl.DepthMask(true);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        Shader? used = null;
        foreach (ref readonly var draw in list.meshes.Slice(pass.firstMesh, pass.meshes))
        {
            var shader = find(draw.material.shader);
            if (shader != used)
            {
                used = shader;
                shader.use();
                shader.set("toClip", pass.toClip);
                shader.set("eye", pass.eye);
                shader.set("sun", Vector3.Normalize(new(-0.4f, 0.8f, -0.45f)));
            }
            foreach (var (name, value) in draw.material.values) shader.set(name, value);
            shader.set("bones", list.bones.Slice(draw.firstBone, draw.boneCount));
            var (first, count) = draw.mesh.parts[draw.part];
            gl.BindVertexArray(load(draw.mesh).vertexArray);
            gl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)(first * sizeof(uint)));
        }
        return pass.meshes;
    }

    public void endFrame()
    {
        if (++frame % 100 != 0) return;
        foreach (var (mesh, loaded) in meshes)
        {
            if (frame - loaded.lastFrame < patience) continue;
            gl.DeleteVertexArray(loaded.vertexArray);
            gl.DeleteBuffer(loaded.vertices);
            gl.DeleteBuffer(loaded.indices);
            meshes.Remove(mesh);
        }
    }

    Shader find(string name)
    {
        if (!shaders.TryGetValue(name, out var shader)) shaders[name] = shader = new(gl, "figure.vert", name + ".frag");
        return shader;
    }

    Loaded load(Mesh mesh)
    {
        if (!meshes.TryGetValue(mesh, out var loaded)) meshes[mesh] = loaded = upload(mesh);
        loaded.lastFrame = frame;
        return loaded;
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
