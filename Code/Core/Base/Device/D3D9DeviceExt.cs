using System.Runtime.CompilerServices;

namespace Velquor.Core;

/// <summary>Typed access to the vertices of a buffer.</summary>
public static class D3D9DeviceExt
{
    /// <summary>The array of all the buffer's vertices; null when it has fewer than asked for, or another kind of them.</summary>
    public static T[]? Lock<T>(this IDirect3DVertexBuffer9? buffer, int count) where T : struct, IQ7Vertex
    {
        if (buffer == null || VertexOf(buffer.Format) != typeof(T))
            return null;
        var capacity = buffer.Length / Unsafe.SizeOf<T>();
        return count <= capacity ? (buffer.Vertices ??= new T[capacity]) as T[] : null;
    }

    /// <summary>Ends the writing.</summary>
    public static int Unlock(this IDirect3DVertexBuffer9? buffer) => 0;

    private static Type? VertexOf(uint format) => format switch
    {
        D3D9.D3DFVF_XYZ | D3D9.D3DFVF_DIFFUSE => typeof(__VertexXyzColor),
        D3D9.D3DFVF_XYZ | D3D9.D3DFVF_TEX1 => typeof(__VertexXyzT1),
        D3D9.D3DFVF_XYZ | D3D9.D3DFVF_NORMAL | D3D9.D3DFVF_TEX1 => typeof(__VertexT1),
        D3D9.D3DFVF_XYZ | D3D9.D3DFVF_NORMAL | D3D9.D3DFVF_TEX2 => typeof(__VertexT2),
        _ => null,
    };
}
