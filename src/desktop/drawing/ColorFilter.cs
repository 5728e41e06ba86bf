using Silk.NET.OpenGL;

namespace desktop;

/// <summary>Takes colours away from all that a camera has drawn.</summary>
sealed class ColorFilter(GL gl)
{
    Shader? shader;
    uint noCorners;

    public void draw(Color filter)
    {
        if (shader == null) (shader, noCorners) = (new(gl, "screen.vert", "filter.frag"), gl.GenVertexArray());
        foreach (var test in (ReadOnlySpan<EnableCap>)[EnableCap.DepthTest, EnableCap.StencilTest, EnableCap.CullFace]) gl.Disable(test);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.DstColor, BlendingFactor.Zero);
        shader.use();
        shader.set("channels", filter);
        gl.BindVertexArray(noCorners);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }
}
