using Silk.NET.OpenGL;

namespace desktop;

/// <summary>A picture that is drawn on instead of the window, with depth, mask and perhaps smooth edges.</summary>
sealed class Target : IDisposable
{
    readonly GL gl;
    readonly uint color, depth;

    public Target(GL gl, int width, int height, int samples)
    {
        (this.gl, this.width, this.height, this.samples) = (gl, width, height, samples);
        frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        color = attach(InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        depth = attach(InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment);
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            throw new DeviceException($"The graphics card cannot draw a picture of {width} x {height} with {samples} samples.");
    }

    public uint frame { get; }
    public int width { get; }
    public int height { get; }
    public int samples { get; }

    uint attach(InternalFormat format, FramebufferAttachment slot)
    {
        uint buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, format, (uint)width, (uint)height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, slot, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }

    /// <summary>Copies the picture to another target of this size, where samples become smooth edges; or enlarges it to the window (0).</summary>
    public void copyTo(uint to, int toWidth, int toHeight)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        bool same = (toWidth, toHeight) == (width, height);
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, toWidth, toHeight, ClearBufferMask.ColorBufferBit,
            same ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
    }

    /// <summary>Copies colours and depth to a target of the same kind.</summary>
    public void copyAll(Target to)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to.frame);
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height,
            ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit, BlitFramebufferFilter.Nearest);
    }

    public void Dispose()
    {
        gl.DeleteFramebuffer(frame);
        gl.DeleteRenderbuffer(color);
        gl.DeleteRenderbuffer(depth);
    }
}
