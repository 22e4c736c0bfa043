/*
 * Puts itself between the engine and OpenGL to count draw calls and triangles. Install gives the
 * engine a GlGpu that asks for each function by name: for three drawing functions it keeps the
 * real address and hands out its own method, which counts and then calls the real one. The
 * counters are static and grow until somebody sets them back, so a measurement takes the
 * difference or resets them first.
 */
using System.Runtime.InteropServices;

namespace Velquor.Tests.Practice;

/// <summary>Counts what reaches OpenGL: it stands in for the functions that draw, and passes every call on.</summary>
internal static unsafe class GlDraws
{
    private const uint Triangle = 4;

    private static delegate* unmanaged<uint, int, uint, nint, void> s_plain;
    private static delegate* unmanaged<uint, int, uint, nint, int, void> s_based;
    private static delegate* unmanaged<uint, int, uint, nint, int, int, void> s_instanced;

    public static long Calls { get; set; }

    public static long Triangles { get; set; }

    /// <summary>Has the engine draw through these functions from now on, before it has given anything to the card.</summary>
    public static void Install() => Graphics.Gpu = new GlGpu(static name =>
    {
        var function = AppWindow.GlFunction(name);
        switch (name)
        {
            case "glDrawElements":
                s_plain = (delegate* unmanaged<uint, int, uint, nint, void>)function;
                return (nint)(delegate* unmanaged<uint, int, uint, nint, void>)&Draw;
            case "glDrawElementsBaseVertex":
                s_based = (delegate* unmanaged<uint, int, uint, nint, int, void>)function;
                return (nint)(delegate* unmanaged<uint, int, uint, nint, int, void>)&DrawBased;
            case "glDrawElementsInstancedBaseVertex":
                s_instanced = (delegate* unmanaged<uint, int, uint, nint, int, int, void>)function;
                return (nint)(delegate* unmanaged<uint, int, uint, nint, int, int, void>)&DrawInstanced;
            // Other functions go through untouched. A drawing function such as glDrawRangeElements
            // fails here, when it is asked for, instead of making the counts too low unnoticed.
            default:
                // Whatever else draws ends so, too.
                Assert.False(name.StartsWith("glDrawArrays", StringComparison.Ordinal) || name.EndsWith("Elements", StringComparison.Ordinal), name + " is not counted.");
                return function;
        }
    });

    /// <summary>
    /// 36 indices drawn 10 times are one call and 12 * 10 = 120 triangles. Lines and other kinds
    /// count as calls only. The product is taken as long, so many instances do not overflow it.
    /// </summary>
    private static void Count(uint kind, int count, int instances = 1)
    {
        Calls++;
        Triangles += kind == Triangle ? count / 3 * (long)instances : 0;
    }

    /// <summary>
    /// The attribute lets native code call the method through its address; C# code cannot call it
    /// directly. The parameters must match those of the OpenGL function exactly.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void Draw(uint kind, int count, uint type, nint from)
    {
        Count(kind, count);
        s_plain(kind, count, type, from);
    }

    [UnmanagedCallersOnly]
    private static void DrawBased(uint kind, int count, uint type, nint from, int vertex)
    {
        Count(kind, count);
        s_based(kind, count, type, from, vertex);
    }

    /// <summary>
    /// The number of instances comes before the base vertex here, and only the former changes the
    /// count.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void DrawInstanced(uint kind, int count, uint type, nint from, int instances, int vertex)
    {
        Count(kind, count, instances);
        s_instanced(kind, count, type, from, instances, vertex);
    }
}
