using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Ombra;

/// <summary>Draws with OpenGL 3.3. What is set already is not set again.</summary>
internal sealed unsafe partial class GlGpu : IGpu
{
    // How far a draw that recedes is pushed back: by what its depth changes over some pixels, and by some steps of the depth buffer. With more
    // pixels the shadow of a leg begins a span behind the foot.
    private const float RecedingPixels = 1, RecedingSteps = 2;

    private readonly GL gl;
    private readonly HashSet<string> extensions = new(StringComparer.Ordinal);
    private readonly bool reducesAniso, software;

    /// <param name="address">Finds a function of the driver in the context that is current on this thread.</param>
    internal GlGpu(Func<string, nint> address)
    {
        gl = GL.GetApi(address);
        var count = gl.GetInteger(GetPName.NumExtensions);
        for (uint i = 0; i < count; i++)
            extensions.Add(gl.GetStringS(StringName.Extensions, i));
        Facts = new GpuFacts(gl.GetStringS(StringName.Renderer), "OpenGL", gl.GetStringS(StringName.Version), Memory());
        // In software, anisotropic filtering takes seconds for a frame of ground seen at a flat angle.
        software = Facts.Device.Contains("llvmpipe", StringComparison.Ordinal) || Facts.Device.Contains("softpipe", StringComparison.Ordinal);
        reducesAniso = software || !Has("GL_ARB_texture_filter_anisotropic") && !Has("GL_EXT_texture_filter_anisotropic");

        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        gl.FrontFace(FrontFaceDirection.CW);
        gl.Enable(EnableCap.ScissorTest);
        gl.Enable(EnableCap.DepthTest);
        // What a vertex does not say: it looks ahead and is white.
        gl.VertexAttrib4(1, 0f, 0f, 1f, 0f);
        gl.VertexAttrib4(2, 1f, 1f, 1f, 1f);
        gl.VertexAttrib4(3, 0f, 0f, 0f, 0f);
        gl.VertexAttrib4(4, 0f, 0f, 0f, 0f);
        gl.PolygonOffset(RecedingPixels, RecedingSteps);
        valueBuffer = gl.GenBuffer();
        Apply(GpuState.Flat, force: true);
    }

    public GpuFacts Facts { get; }

    public void Dispose()
    {
        // The context goes next, and with it everything that is left.
        gl.Dispose();
    }

    public void Free(GpuKind kind, int name)
    {
        switch (kind)
        {
            case GpuKind.Texture: FreeTexture((uint)name); break;
            case GpuKind.Target: FreeTarget(name); break;
            case GpuKind.Program: gl.DeleteProgram((uint)name); break;
            case GpuKind.Geometry: FreeGeometry(name); break;
        }
    }

    // Gives a thing the first free name; 0 is none.
    private static int Keep<T>(List<T?> all, T made) where T : class
    {
        var free = all.IndexOf(null, 1);
        if (free < 0)
        {
            free = all.Count;
            all.Add(null);
        }
        all[free] = made;
        return free;
    }

    private bool Has(string extension) => extensions.Contains(extension);

    private int Memory()
    {
        if (Has("GL_NVX_gpu_memory_info"))
            return gl.GetInteger((GetPName)0x9048) >> 10;
        if (!Has("GL_ATI_meminfo"))
            return 0;
        var free = stackalloc int[4];
        gl.GetInteger((GetPName)0x87FC, free);
        return free[0] >> 10;
    }

    [Conditional("DEBUG")]
    private void Check()
    {
        for (var error = gl.GetError(); error != GLEnum.NoError; error = gl.GetError())
            EngineLog.Error($"OpenGL reports {error}.");
    }
}
