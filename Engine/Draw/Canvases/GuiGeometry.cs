/*
 * Copies flat vertices and their indices as raw bytes into a geometry that the caller has made.
 * Size comes before any upload of vertices, since it sets the room and the attribute layout; the
 * overload that takes both spans keeps that order itself.
 */
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>The vertices of flat pictures as the graphics card reads them.</summary>
internal static class GuiGeometry
{
    /// <summary>
    /// Has to equal the size of GuiVertex in bytes, because its memory is uploaded unchanged.
    /// </summary>
    private const int Stride = 32;

    private static readonly GpuAttribute[] Attributes =
    [
        new(0, 2, false, 0, Stride), new(2, 4, true, 24, Stride), new(3, 2, false, 8, Stride), new(4, 2, false, 16, Stride),
    ];

    internal static void Upload(int geometry, ReadOnlySpan<GuiVertex> vertices, ReadOnlySpan<int> indices)
    {
        Size(geometry, vertices.Length);
        Upload(geometry, 0, vertices);
        Upload(geometry, indices);
    }

    /// <summary>Makes room for so many vertices; what was there is lost.</summary>
    internal static void Size(int geometry, int vertices)
    {
        Graphics.Gpu.SizeVertices(geometry, vertices * Stride, true);
        Graphics.Gpu.Arrange(geometry, Attributes);
    }

    /// <summary>
    /// The first vertex is turned into a byte offset: 10 starts at 320.
    /// </summary>
    internal static void Upload(int geometry, int first, ReadOnlySpan<GuiVertex> vertices)
    {
        Profiler.Count(Counter.GuiVertices, vertices.Length);
        Graphics.Gpu.UploadVertices(geometry, first * Stride, MemoryMarshal.AsBytes(vertices));
    }

    internal static void Upload(int geometry, ReadOnlySpan<int> indices) =>
        Graphics.Gpu.UploadIndices(geometry, MemoryMarshal.AsBytes(indices), true, true);
}
