using Silk.NET.OpenGL;

namespace desktop;

/// <summary>Sends the quads of a frame to the graphics card in one piece and draws them batch by batch.</summary>
sealed unsafe class QuadDrawer
{
    readonly GL gl;
    readonly Shader plain, shaded, masks;
    readonly Dictionary<string, Shader> own = [];
    readonly uint vertexArray, buffer, indexBuffer;
    int indexedQuads;

    public QuadDrawer(GL gl)
    {
        this.gl = gl;
        plain = new(gl, "quad.vert", "plain.frag");
        shaded = new(gl, "quad.vert", "shaded.frag");
        masks = new(gl, "quad.vert", "mask.frag");
        vertexArray = gl.GenVertexArray();
        gl.BindVertexArray(vertexArray);
        buffer = gl.GenBuffer();
        indexBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indexBuffer);
        attribute(0, 4, VertexAttribPointerType.Float, 0);
        attribute(1, 2, VertexAttribPointerType.Float, 16);
        attribute(2, 4, VertexAttribPointerType.UnsignedByte, 24);
        attribute(3, 4, VertexAttribPointerType.UnsignedByte, 28);
    }

    public void load(ReadOnlySpan<Corner> corners)
    {
        gl.BindVertexArray(vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BufferData(BufferTargetARB.ArrayBuffer, corners, BufferUsageARB.StreamDraw);
        if (corners.Length / 4 > indexedQuads) makeIndices(corners.Length / 4);
    }

    /// <summary>With depth, quads hide behind what stands before them, but not behind each other.</summary>
    public int draw(ReadOnlySpan<Batch> batches, bool depth)
    {
        gl.BindVertexArray(vertexArray);
        if (depth) gl.Enable(EnableCap.DepthTest);
        else gl.Disable(EnableCap.DepthTest);
        gl.DepthMask(false);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.ActiveTexture(TextureUnit.Texture0);
        (MaskUse use, int level) set = default;
        Shader? used = null;
        foreach (ref readonly var batch in batches)
        {
            if (set != (batch.mask, batch.level)) useMask(batch.mask, batch.level);
            set = (batch.mask, batch.level);
            var material = batch.mask is MaskUse.raise or MaskUse.lower ? null : batch.material;
            var shader = material != null ? find(material.shader) : batch.mask is MaskUse.raise or MaskUse.lower ? masks : batch.shaded ? shaded : plain;
            if (shader != used) shader.use();
            if (material != null)
                foreach (ref readonly var property in shader.properties.AsSpan()) shader.set(property, material.values.find(property.name) ?? property.otherwise);
            used = shader;
            gl.BindTexture(TextureTarget.Texture2D, (uint)batch.texture);
            gl.DrawElements(PrimitiveType.Triangles, (uint)batch.count * 6, DrawElementsType.UnsignedInt, (void*)(batch.first * 6 * sizeof(uint)));
        }
        if (set.use != MaskUse.none) useMask(MaskUse.none, 0);
        return batches.Length;
    }

    Shader find(string name)
    {
        if (!own.TryGetValue(name, out var shader)) own[name] = shader = new(gl, "quad.vert", "interface.frag", name + ".frag");
        return shader;
    }

    /// <summary>The stencil counts for each pixel how many shapes cover it.</summary>
    void useMask(MaskUse use, int level)
    {
        bool changes = use is MaskUse.raise or MaskUse.lower;
        gl.ColorMask(!changes, !changes, !changes, !changes);
        if (use == MaskUse.none)
        {
            gl.Disable(EnableCap.StencilTest);
            return;
        }
        gl.Enable(EnableCap.StencilTest);
        gl.StencilFunc(use == MaskUse.outside ? StencilFunction.Notequal : StencilFunction.Equal, level, 255);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, use switch { MaskUse.raise => StencilOp.Incr, MaskUse.lower => StencilOp.Decr, _ => StencilOp.Keep });
    }

    void makeIndices(int quads)
    {
        indexedQuads = Math.Max(quads, indexedQuads * 2);
        var indices = new uint[indexedQuads * 6];
        ReadOnlySpan<uint> corners = [0, 1, 2, 0, 2, 3];
        for (int i = 0; i < indices.Length; i++) indices[i] = (uint)(i / 6 * 4) + corners[i % 6];
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indexBuffer);
        gl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StaticDraw);
    }

    void attribute(uint slot, int size, VertexAttribPointerType type, int offset)
    {
        gl.EnableVertexAttribArray(slot);
        gl.VertexAttribPointer(slot, size, type, type == VertexAttribPointerType.UnsignedByte, (uint)sizeof(Corner), (void*)offset);
    }
}
