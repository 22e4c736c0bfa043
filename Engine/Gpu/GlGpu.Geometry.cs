/*
 * Keeps vertex arrays with their vertex and index buffers, addressed by their place in a list.
 * SizeVertices makes room before UploadVertices fills it, Arrange describes the vertex layout, and
 * UploadIndices also notes the index width that Draw needs. BindGeometry remembers the bound
 * vertex array to spare repeated calls.
 */
using Silk.NET.OpenGL;

namespace Ombra;

internal sealed unsafe partial class GlGpu
{
    /// <summary>
    /// Slot 0 stays empty, so that 0 in boundGeometry can mean that none is bound.
    /// </summary>
    private readonly List<Geometry?> geometries = [null];
    private int boundGeometry;

    public int CreateGeometry() => Keep(geometries, new Geometry(gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer()));

    public void SizeVertices(int geometry, int bytes, bool dynamic)
    {
        BindGeometry(geometry);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, geometries[geometry]!.Vertices);
        // Null data reserves room with undefined contents and drops what the buffer held.
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)bytes, null, Usage(dynamic));
    }

    public void UploadVertices(int geometry, int offset, ReadOnlySpan<byte> data)
    {
        // No vertex array is needed here, as this binding is not part of one; the data must fit
        // the room already made.
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, geometries[geometry]!.Vertices);
        fixed (byte* from = data)
            gl.BufferSubData(BufferTargetARB.ArrayBuffer, offset, (nuint)data.Length, from);
    }

    public void Arrange(int geometry, ReadOnlySpan<GpuAttribute> attributes)
    {
        BindGeometry(geometry);
        var g = geometries[geometry]!;
        // VertexAttribPointer ties each attribute to the buffer bound at that moment, so this must
        // come before the loop.
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, g.Vertices);
        var named = 0;
        foreach (var a in attributes)
        {
            var number = (uint)a.Number;
            named |= 1 << a.Number;
            if ((g.Enabled & 1 << a.Number) == 0)
                gl.EnableVertexAttribArray(number);
            gl.VertexAttribPointer(number, a.Parts, a.Bytes ? VertexAttribPointerType.UnsignedByte : VertexAttribPointerType.Float, a.Bytes,
                (uint)a.Stride, (void*)a.Offset);
        }
        // Switches off what only the former layout used: with 0, 1 and 2 enabled and 0 and 2
        // named, 1 goes.
        for (var i = 0; i < 16; i++)
            if ((g.Enabled & ~named & 1 << i) != 0)
                gl.DisableVertexAttribArray((uint)i);
        g.Enabled = named;
    }

    public void UploadIndices(int geometry, ReadOnlySpan<byte> data, bool wide, bool dynamic)
    {
        // The index buffer binding belongs to the bound vertex array; without this step it would
        // land in another geometry.
        BindGeometry(geometry);
        var g = geometries[geometry]!;
        g.Wide = wide;
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, g.Indices);
        fixed (byte* from = data)
            gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)data.Length, from, Usage(dynamic));
    }

    private static BufferUsageARB Usage(bool dynamic) => dynamic ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw;

    private void BindGeometry(int geometry)
    {
        if (boundGeometry == geometry)
            return;
        boundGeometry = geometry;
        gl.BindVertexArray(geometries[geometry]!.Array);
    }

    private void FreeGeometry(int geometry)
    {
        var g = geometries[geometry]!;
        geometries[geometry] = null;
        // OpenGL drops the binding of a deleted vertex array, so the remembered one must go as
        // well.
        if (boundGeometry == geometry)
            boundGeometry = 0;
        gl.DeleteVertexArray(g.Array);
        gl.DeleteBuffer(g.Vertices);
        gl.DeleteBuffer(g.Indices);
    }

    private sealed record Geometry(uint Array, uint Vertices, uint Indices)
    {
        /// <summary>
        /// One bit for each enabled attribute number.
        /// </summary>
        internal int Enabled;
        internal bool Wide;
    }
}
