namespace Velquor.Core;

/// <summary>The check that lets everybody use a loaded index list without looking at each index again.</summary>
public static class MeshIndices
{
    /// <summary>Above this many indices or vertices a mesh is warned about.</summary>
    public const int Many = 32768;

    /// <summary>Throws <see cref="Q7RuntimeError"/> when an index names no vertex.</summary>
    public static void Check(ReadOnlySpan<ushort> indices, int vertexCount)
    {
        if (vertexCount > ushort.MaxValue)
            return;
        var bad = indices.IndexOfAnyInRange((ushort)vertexCount, ushort.MaxValue);
        if (bad >= 0)
            throw new Q7RuntimeError($"index {bad} names vertex {indices[bad]} of {vertexCount}");
    }
}
