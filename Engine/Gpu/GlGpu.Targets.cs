/*
 * Makes the framebuffers that draws go into, points draws and clears at one of them, and copies
 * finished pixels to textures, memory or the window. A target with several samples has two
 * framebuffers: draws fill the one with renderbuffers, and Resolve copies it into the one with
 * textures, which Read and Present do by themselves. SetTarget remembers what it set and skips
 * calls that would change nothing. Whatever binds another framebuffer on the way therefore calls
 * Rebind, so that this memory stays true.
 */
using Silk.NET.OpenGL;

namespace Ombra;

internal sealed unsafe partial class GlGpu
{
    /// <summary>
    /// Keep searches from place 1 on, so the null at place 0 is not handed out.
    /// </summary>
    private readonly List<Target?> targets = [null];
    private int boundTarget = -1;
    private RectI part;
    private RectI? clip;
    private bool writesAlpha;

    public int CreateTarget(int width, int height, TextureFormat format, bool depth, int samples, out int colorTexture, out int depthTexture)
    {
        colorTexture = CreateTexture(width, height, format, 1, 0);
        depthTexture = depth ? CreateDepth(width, height, InternalFormat.Depth24Stencil8, PixelFormat.DepthStencil, PixelType.UnsignedInt248) : 0;

        var shown = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, shown);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, (uint)colorTexture, 0);
        if (depth)
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, TextureTarget.Texture2D, (uint)depthTexture, 0);

        // One framebuffer in both roles: equal names tell Resolve that there is nothing to copy,
        // and FreeTarget that there are no renderbuffers.
        var made = new Target(shown, shown, width, height, depth, 0, 0);
        // Asking for 8 where the driver allows 4 gives 4; with 0 or 1 no second framebuffer is
        // made.
        samples = Math.Min(samples, gl.GetInteger(GLEnum.MaxSamples));
        if (samples > 1)
        {
            var drawn = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, drawn);
            var colors = Attach(FramebufferAttachment.ColorAttachment0, Kinds(format).Inside);
            var depths = depth ? Attach(FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8) : 0;
            made = new Target(drawn, shown, width, height, depth, colors, depths);
        }
        // Or whatever lay in that memory before would show until somebody draws.
        gl.Disable(EnableCap.ScissorTest);
        // A clear obeys the colour mask, which the last state or target may have shut, so it is
        // opened here and set back after.
        gl.ColorMask(true, true, true, true);
        gl.ClearBuffer(GLEnum.Color, 0, [0f, 0f, 0f, 0f]);
        WriteColors(state.Stencil == GuiStencil.None);
        gl.Enable(EnableCap.ScissorTest);
        // boundTarget still names the old target. Without this, the next SetTarget for it would
        // skip the bind and draws would land in the new one.
        Rebind();

        return Keep(targets, made);

        // Attaches to whichever framebuffer is bound, so the one for draws must be bound before
        // the call.
        uint Attach(FramebufferAttachment where, InternalFormat inside)
        {
            var buffer = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, inside, (uint)width, (uint)height);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, where, RenderbufferTarget.Renderbuffer, buffer);
            return buffer;
        }
    }

    public int CreateDepthTarget(int width, int height, out int depthTexture)
    {
        depthTexture = CreateDepth(width, height, InternalFormat.DepthComponent16, PixelFormat.DepthComponent, PixelType.UnsignedShort);
        var frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, (uint)depthTexture, 0);
        // Without a colour texture, OpenGL 3.3 takes the framebuffer for complete only if it
        // neither draws nor reads colours.
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
        Rebind();
        return Keep(targets, new Target(frame, frame, width, height, true, 0, 0));
    }

    public void SetTarget(int target, RectI part, bool writesAlpha)
    {
        if (boundTarget != target)
        {
            boundTarget = target;
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, targets[target]!.Drawn);
        }
        if (this.part != part)
        {
            this.part = part;
            gl.Viewport(part.X, part.Y, (uint)part.Width, (uint)part.Height);
        }
        // Done on every call, since a draw may have narrowed the scissor while target and part
        // stayed the same.
        clip = null;
        Scissor(part);
        if (this.writesAlpha == writesAlpha)
            return;
        this.writesAlpha = writesAlpha;
        WriteColors(state.Stencil == GuiStencil.None);
    }

    /// <summary>
    /// The scissor and the colour and depth masks limit a clear too. So the scissor goes back to
    /// the whole part, and the masks are opened as needed and then set as the current state wants
    /// them.
    /// </summary>
    public void Clear(Color? color, bool depth)
    {
        if (clip is not null)
            Scissor(part);
        clip = null;
        ClearBufferMask what = 0;
        if (color is { } c)
        {
            what |= ClearBufferMask.ColorBufferBit;
            gl.ColorMask(true, true, true, true);
            gl.ClearColor(c.R, c.G, c.B, c.A);
        }
        if (depth)
        {
            what |= ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;
            if (!state.WritesDepth)
                gl.DepthMask(true);
        }
        if (what != 0)
            gl.Clear(what);
        if (color is not null)
            WriteColors(state.Stencil == GuiStencil.None);
        if (depth && !state.WritesDepth)
            gl.DepthMask(false);
    }

    public void Resolve(int target)
    {
        var t = targets[target]!;
        if (t.Drawn == t.Shown)
            return;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, t.Drawn);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, t.Shown);
        Copy(t, t.Width, t.Height, t.Depth ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.ColorBufferBit);
    }

    /// <summary>
    /// GL is not told the length of the span, so it must hold width times height times 4 bytes: 120
    /// for 10 by 3.
    /// </summary>
    public void Read(int target, RectI part, Span<byte> into)
    {
        var t = targets[target]!;
        // Has to come before the bind below, because its copy ends with the current target bound
        // for reading as well.
        Resolve(target);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, t.Shown);
        fixed (byte* to = into)
            gl.ReadPixels(part.X, part.Y, (uint)part.Width, (uint)part.Height, PixelFormat.Rgba, PixelType.UnsignedByte, to);
        Rebind();
        Check();
    }

    public void Present(int target, int width, int height)
    {
        var t = targets[target]!;
        Resolve(target);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, t.Shown);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        Copy(t, width, height, ClearBufferMask.ColorBufferBit);
        Check();
    }

    private int CreateDepth(int width, int height, InternalFormat inside, PixelFormat order, PixelType type)
    {
        var texture = gl.GenTexture();
        // Lets SkipLevels and ReadTexture find the target. What the storage really holds is told
        // by inside, not by this R8.
        stored[texture] = new Stored(TextureTarget.Texture2D, TextureFormat.R8);
        Edit(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, inside, (uint)width, (uint)height, 0, order, type, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, 0);
        return (int)texture;
    }

    private void Copy(Target from, int width, int height, ClearBufferMask what)
    {
        gl.Disable(EnableCap.ScissorTest);
        // Depth can be copied with Nearest only. Resolve passes the target's own size and so gets
        // it; Present into a window of another size gets Linear.
        var same = (from.Width, from.Height) == (width, height);
        gl.BlitFramebuffer(0, 0, from.Width, from.Height, 0, 0, width, height, what, same ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
        gl.Enable(EnableCap.ScissorTest);
        Rebind();
    }

    // Draws go on where they went before.
    private void Rebind()
    {
        if (boundTarget > 0)
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, targets[boundTarget]!.Drawn);
    }

    /// <summary>
    /// A width of -5 would become 4294967291 as uint; 0 lets no pixel through instead.
    /// </summary>
    private void Scissor(RectI r) => gl.Scissor(r.X, r.Y, (uint)Math.Max(0, r.Width), (uint)Math.Max(0, r.Height));

    private void WriteColors(bool on) => gl.ColorMask(on, on, on, on && writesAlpha);

    // Its textures have owners of their own.
    private void FreeTarget(int target)
    {
        var t = targets[target]!;
        targets[target] = null;
        // Keep hands out the lowest free name again. If 3 is freed and made anew, SetTarget(3)
        // would otherwise take it for bound already.
        if (boundTarget == target)
            boundTarget = -1;
        gl.DeleteFramebuffer(t.Shown);
        if (t.Drawn == t.Shown)
            return;
        gl.DeleteFramebuffer(t.Drawn);
        gl.DeleteRenderbuffer(t.Colors);
        if (t.Depths != 0)
            gl.DeleteRenderbuffer(t.Depths);
    }

    /// <param name="Drawn">Where draws go.</param>
    /// <param name="Shown">The one with the textures; the same when there is one sample.</param>
    private sealed record Target(uint Drawn, uint Shown, int Width, int Height, bool Depth, uint Colors, uint Depths);
}
