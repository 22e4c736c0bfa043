namespace Velquor.Core;

/// <summary>Typed access to the vertices of a buffer.</summary>
public static class D3D9DeviceExt
{
    /// <summary>
    /// The buffer's array, at least <paramref name="count"/> vertices long; null when the buffer is missing, too short
    /// for them or made for another kind of vertex.
    /// </summary>
    public static T[]? Lock<T>(this IDirect3DVertexBuffer9? buffer, int count) where T : struct, IQ7Vertex
    {
        if (buffer == null || count < 0 || VertexOf(buffer.Format) != typeof(T))
            return null;
        if ((long)count * System.Runtime.CompilerServices.Unsafe.SizeOf<T>() > buffer.Length)
            return null;
        if (buffer.Vertices is T[] vertices && vertices.Length >= count)
            return vertices;

        var longer = new T[count];
        if (buffer.Vertices is T[] shorter)
            shorter.CopyTo(longer, 0);
        buffer.Vertices = longer;
        return longer;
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
