using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>
/// The values of all shader blocks that a frame uses, in one piece of memory. They are gathered first and handed to the graphics card
/// together, right before the first draw that reads them.
/// </summary>
internal static class FrameValues
{
    private static byte[] bytes = new byte[1 << 16];
    private static int count, handedOver;

    /// <summary>Counts up when everything before is forgotten.</summary>
    internal static int Turn { get; private set; } = 1;

    internal static void Begin()
    {
        Turn++;
        count = handedOver = 0;
    }

    /// <summary>Room for a block's values; the place holds until the next <see cref="Begin"/>.</summary>
    internal static Span<byte> Add(int size, out int place)
    {
        place = (count + GlGpu.ValueStep - 1) & ~(GlGpu.ValueStep - 1);
        count = place + size;
        if (count > bytes.Length)
            Array.Resize(ref bytes, Math.Max(count, bytes.Length * 2));
        return bytes.AsSpan(place, size);
    }

    internal static int Add<T>(in T values) where T : unmanaged
    {
        MemoryMarshal.Write(Add(Unsafe.SizeOf<T>(), out var place), in values);
        return place;
    }

    internal static void HandOver()
    {
        if (handedOver == count)
            return;
        Graphics.Gpu.UploadValues(bytes.AsSpan(0, count), handedOver);
        handedOver = count;
    }
}

/// <summary>What shaders read of one object. A draw of several has as many in a row.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct ObjectValues(Matrix4x4 Model, Vector4 Color)
{
    internal const int Size = 80;

    /// <summary>The most objects of one draw.</summary>
    internal const int Most = 128;

    /// <summary>The block holds the objects of a draw or the bones of one, which take more.</summary>
    internal const int BlockSize = BoneMatrices.Size * Mesh.MostBones;
}

/// <summary>What shaders read of the camera, in the order of the block "Camera".</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct CameraValues
{
    internal Matrix4x4 View, Projection, ViewProjection;

    /// <summary>Where it stands; w = the time in seconds.</summary>
    internal Vector4 Eye;

    /// <summary>Width and height in pixels, and one pixel as a share of them.</summary>
    internal Vector4 Viewport;

    internal Vector4 FogColor;

    /// <summary>Mode (0 off, 1 linear, 2 exponential, 3 exponential squared), start, end, density.</summary>
    internal Vector4 Fog;

    internal Vector4 Sky, Equator, Ground;

    /// <summary>x = how many bones may move a vertex.</summary>
    internal Vector4 Detail;
}
