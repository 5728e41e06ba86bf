using Silk.NET.OpenGL;

namespace desktop;

/// <summary>Softens the edges in a finished picture of the world: cheaper than several points for each pixel.</summary>
sealed class EdgeSmoother(GL gl)
{
    Shader? shader;
    uint frame, picture, noCorners;
    int width, height;

    public void copy(Target world, uint to)
    {
        prepare(world.width, world.height);
        world.copyTo(frame, width, height);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, to);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        foreach (var test in (ReadOnlySpan<EnableCap>)[EnableCap.DepthTest, EnableCap.StencilTest, EnableCap.CullFace, EnableCap.Blend]) gl.Disable(test);
        shader!.use();
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, picture);
        gl.BindVertexArray(noCorners);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    unsafe void prepare(int wide, int high)
    {
        if (shader == null)
        {
            shader = new(gl, "screen.vert", "smooth.frag");
            (frame, noCorners) = (gl.GenFramebuffer(), gl.GenVertexArray());
        }
        if ((wide, high) == (width, height)) return;
        (width, height) = (wide, high);
        gl.DeleteTexture(picture);
        picture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, picture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        foreach (var filter in new[] { TextureParameterName.TextureMinFilter, TextureParameterName.TextureMagFilter })
            gl.TexParameter(TextureTarget.Texture2D, filter, (int)GLEnum.Linear);
        foreach (var edge in new[] { TextureParameterName.TextureWrapS, TextureParameterName.TextureWrapT })
            gl.TexParameter(TextureTarget.Texture2D, edge, (int)GLEnum.ClampToEdge);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, picture, 0);
    }
}
