using Silk.NET.OpenGL;

namespace desktop;

/// <summary>Draws meshes with depth.</summary>
sealed unsafe class MeshDrawer(GL gl)
{
    readonly MeshStore store = new(gl);
    readonly Dictionary<string, Shader> shaders = [];

    public int draw(in Pass pass, DrawList list)
    {
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        // Our space is left-handed, so triangles that turn left there turn right on the screen.
        gl.FrontFace(FrontFaceDirection.CW);
        var meshes = list.meshes.Slice(pass.firstMesh, pass.meshes);
        int drawn = draw(pass, list, meshes, transparent: false);
        return drawn == meshes.Length ? drawn : drawn + draw(pass, list, meshes, transparent: true);
    }

    int draw(in Pass pass, DrawList list, ReadOnlySpan<MeshDraw> meshes, bool transparent)
    {
        gl.DepthMask(!transparent);
        if (transparent) gl.Enable(EnableCap.Blend);
        else gl.Disable(EnableCap.Blend);
        int drawn = 0;
        Shader? used = null;
        foreach (ref readonly var draw in meshes)
        {
            if (draw.material.queue >= Material.transparent != transparent) continue;
            var shader = find(draw.material.shader);
            if (shader != used) begin(used = shader, pass);
            foreach (ref readonly var property in shader.properties.AsSpan())
                shader.set(property, draw.overrides?.find(property.name) ?? draw.material.values.find(property.name) ?? property.otherwise);
            shader.set("mood", draw.mood);
            shader.set("glow", draw.glow.light);
            shader.set("glowFrom", draw.glow.from);
            shader.set("bones", list.bones.Slice(draw.firstBone, draw.boneCount));
            show(draw.material.faces);
            var (first, count) = draw.mesh.parts[draw.part];
            gl.BindVertexArray(store.get(draw.mesh));
            if (transparent && draw.material.isWhole)
            {
                gl.DepthMask(true);
                gl.ColorMask(false, false, false, false);
                gl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)(first * sizeof(uint)));
                gl.ColorMask(true, true, true, true);
                gl.DepthMask(false);
            }
            gl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)(first * sizeof(uint)));
            drawn++;
        }
        return drawn;
    }

    static void begin(Shader shader, in Pass pass)
    {
        var light = pass.light;
        shader.use();
        shader.set("toClip", pass.toClip);
        shader.set("eye", pass.eye);
        shader.set("sun", Vector3.Normalize(light.sun));
        shader.set("sunColor", light.sunColor);
        shader.set("shadeColor", light.shadeColor);
        shader.set("rimColor", light.rimColor);
        shader.set("fogColor", light.fog);
        shader.set("fogDensity", light.fogDensity);
    }

    void show(Faces faces)
    {
        if (faces == Faces.both)
        {
            gl.Disable(EnableCap.CullFace);
            return;
        }
        gl.Enable(EnableCap.CullFace);
        gl.CullFace(faces == Faces.front ? TriangleFace.Back : TriangleFace.Front);
    }

    public void endFrame() => store.endFrame();

    Shader find(string name)
    {
        if (!shaders.TryGetValue(name, out var shader)) shaders[name] = shader = new(gl, "figure.vert", "world.frag", name + ".frag");
        return shader;
    }
}
