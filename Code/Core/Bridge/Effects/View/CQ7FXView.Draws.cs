/*
 * Turns the various draw calls into one plain run of D3DVertex for the view. Calls with an unknown
 * vertex kind pass through DrawAny, which finds the type and joins the typed paths:
 * DrawPrimitiveUP without indices, IndexedCore with them. Both ask Route first, because it checks
 * for a device and view and sets state that the primitive carries, then fill the shared buffer and
 * end in Submit. Indexed vertices are written out one by one, so the view receives no indices.
 */
using static Velquor.Core.D3D9;

namespace Velquor.Core;

// The draw calls. As those of the device, all return 0; bad input is counted and dropped.
public static partial class CQ7FXView
{
    private const int MostBadIndexWarnings = 10;

    /// <summary>Draws what the collector of translucent primitives hands over, with the states that it set.</summary>
    public static void DrawAlphaPrimitive(IDirect3DDevice9 dev, __AlphaPrimitive primitive) => DrawAny(
        dev, primitive.ePrimitiveType, primitive.nPrimitiveCount, primitive.pwIndices, primitive.pVertices, primitive.nVertexStart);

    public static int DrawPrimitiveUP<T>(IDirect3DDevice9? dev, int primType, int primCount, T[]? vertices, int startVertex = 0)
        where T : IQ7Vertex
    {
        if (vertices == null || !Route(dev) || startVertex < 0)
            return 0;
        // Cut to what the array holds: 4 listed triangles want 12 vertices, but with 10 in the
        // array 10 are sent. A start beyond the end gives a negative count and draws nothing.
        var count = (int)Math.Min(VertexCountFor(primType, primCount), vertices.Length - startVertex);
        if (count <= 0)
            return 0;
        // This is the front of the shared s_Verts, which Submit reads again, so Buffer must not be
        // called for anything else in between.
        var buffer = Buffer(count);
        for (var i = 0; i < buffer.Length; i++)
            vertices[startVertex + i].ToD3D(out buffer[i]);
        Submit(dev, primType, count, shadow: false);
        return 0;
    }

    /// <summary>
    /// The vertex range given by minIndex and numVertices is not used; the indices are checked
    /// against the real length of the array.
    /// </summary>
    public static int DrawIndexedPrimitiveUP_At<T>(
        IDirect3DDevice9? dev, int primType, int minIndex, int numVertices, int primCount, ushort[]? indices, int iIndexStart, T[]? vertices)
        where T : IQ7Vertex => IndexedCore(dev, primType, primCount, indices, iIndexStart, vertices, shadow: false);

    public static int DrawShadowIndexedUP<T>(
        IDirect3DDevice9? dev, int primType, int minIndex, int numVertices, int primCount, ushort[]? indices, T[]? vertices)
        where T : IQ7Vertex => IndexedCore(dev, primType, primCount, indices, 0, vertices, shadow: true);

    /// <summary>Draws vertices whose kind the caller does not know.</summary>
    public static int DrawPrimitiveUP(IDirect3DDevice9? dev, int primType, int primCount, Array? vertices, int startVertex = 0) =>
        DrawAny(dev, primType, primCount, null, vertices, startVertex);

    /// <summary>Draws vertices whose kind the caller does not know. Indices always have 16 bits.</summary>
    public static int DrawIndexedPrimitiveUP(
        IDirect3DDevice9? dev, int primType, int minIndex, int numVertices, int primCount, ushort[]? indices, int indexFormat, Array? vertices) =>
        indices == null ? 0 : DrawAny(dev, primType, primCount, indices, vertices, 0);

    /// <summary>
    /// Reckoned in long, since 3 * 1,000,000,000 would overflow an int; callers limit the result to
    /// their array before casting. Two triangles need 6 vertices as a list but 4 as a strip or fan.
    /// An unknown type gives 0, which draws nothing.
    /// </summary>
    private static long VertexCountFor(int primType, long primCount) => primType switch
    {
        D3DPT_POINTLIST => primCount,
        D3DPT_LINELIST => 2 * primCount,
        D3DPT_LINESTRIP => primCount + 1,
        D3DPT_TRIANGLELIST => 3 * primCount,
        D3DPT_TRIANGLESTRIP or D3DPT_TRIANGLEFAN => primCount + 2,
        _ => 0,
    };

    // The kinds that the game draws are named, so that none of their vertices is boxed.
    private static int DrawAny(IDirect3DDevice9? dev, int primType, int primCount, ushort[]? indices, Array? vertices, int startVertex)
    {
        // The first element decides for an array of another kind. OfType then copies it and leaves
        // out nulls, so later vertices move up.
        return vertices switch
        {
            null => 0,
            __VertexXyzColorT1[] known => Draw(known),
            __VertexT1[] known => Draw(known),
            __VertexT2[] known => Draw(known),
            __VertexXyzColor[] known => Draw(known),
            __VertexXyzColorT2[] known => Draw(known),
            __VertexXyzT1[] known => Draw(known),
            __VertexTransformed[] known => Draw(known),
            __VertexTransformedColor[] known => Draw(known),
            _ when vertices.Length == 0 || vertices.GetValue(0) is IQ7Vertex => Draw(vertices.OfType<IQ7Vertex>().ToArray()),
            _ => RefuseKind(dev, vertices),
        };

        // The start vertex counts only without indices.
        int Draw<T>(T[] typed) where T : IQ7Vertex => indices == null
            ? DrawPrimitiveUP(dev, primType, primCount, typed, startVertex)
            : IndexedCore(dev, primType, primCount, indices, 0, typed, shadow: false);
    }

    private static int RefuseKind(IDirect3DDevice9? dev, Array vertices)
    {
        // Asked first, so that a call without a view is counted under s_nNoView and not as a
        // fallback too.
        if (!Route(dev))
            return 0;
        s_nFallback++;
        var kind = vertices.GetType().GetElementType()!.Name;
        if (FirstTime(ref s_bVertexTypeWarned))
            Log.warn("[fx] efekt ilkelinin köşe türü bilinmiyor ({}): ilkel çizilmedi; sayaç CQ7FXView.s_nFallback", kind);
        return 0;
    }

    private static int IndexedCore<T>(
        IDirect3DDevice9? dev, int primType, int primCount, ushort[]? indices, int iIndexStart, T[]? vertices, bool shadow) where T : IQ7Vertex
    {
        if (indices == null || vertices == null || !Route(dev) || (uint)iIndexStart >= indices.Length)
            return 0;
        // The start was checked to lie inside the indices, so the upper limit is at least 1 and
        // Clamp has a valid range.
        var count = (int)Math.Clamp(VertexCountFor(primType, primCount), 0, indices.Length - iIndexStart);
        // One bad index drops the whole primitive, before any vertex is looked up.
        if (count == 0 || !IndicesInRange(indices.AsSpan(iIndexStart, count), vertices.Length))
            return 0;
        var buffer = Buffer(count);
        // A quad with the indices 0, 1, 2, 0, 2, 3 becomes six vertices, two of them repeated.
        for (var i = 0; i < buffer.Length; i++)
            vertices[indices[iIndexStart + i]].ToD3D(out buffer[i]);
        if (shadow && IsSuppressed(buffer))
            s_nShadowSuppressed25++;
        else
            Submit(dev, primType, count, shadow);
        return 0;
    }

    private static bool IndicesInRange(ReadOnlySpan<ushort> indices, int vertexCount)
    {
        // With 4 vertices, anything from 4 to 65535 is bad. Above 65535 vertices no 16-bit index
        // can be too large, and the cast would wrap: 65536 would become 0 and condemn every index.
        var bad = vertexCount > ushort.MaxValue ? -1 : indices.IndexOfAnyInRange((ushort)vertexCount, ushort.MaxValue);
        if (bad < 0)
            return true;
        s_nBadIndex++;
        // Only the log is limited; s_nBadIndex goes on counting.
        if (s_nBadIndexLogged < MostBadIndexWarnings)
        {
            s_nBadIndexLogged++;
            Log.warn("[fx] ilkel atlandı: indeks {} >= köşe {}", indices[bad], vertexCount);
        }
        return false;
    }

    private static bool IsSuppressed(ReadOnlySpan<D3DVertex> shadow)
    {
        if (HostShadowSuppress25 is not { } suppress)
            return false;
        float x = 0, z = 0;
        foreach (ref readonly var vertex in shadow)
            (x, z) = (x + vertex.x, z + vertex.z);
        // The host is asked about the mean x and z of the expanded vertices, so a corner used by
        // two triangles weighs double. The length is not 0 here, because IndexedCore has already
        // turned empty draws away.
        return suppress(x / shadow.Length, z / shadow.Length);
    }
}
