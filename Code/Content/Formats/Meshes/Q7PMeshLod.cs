namespace Velquor.Content.Formats;

/// <summary>Fixed levels of detail of a progressive mesh.</summary>
public static class Q7PMeshLod
{
    /// <summary>
    /// For each wanted number of indices, in ascending order, the triangles of the first level that has as many; those of full
    /// detail when none has.
    /// </summary>
    public static int[][] BuildLevels(Q7PMeshFile mesh, int[] targetIndexCounts)
    {
        var levels = new int[targetIndexCounts.Length][];
        var splits = new Q7PMeshFile.Splits(mesh);
        for (var i = 0; i < levels.Length; i++)
        {
            while (splits.Count < targetIndexCounts[i] && splits.Next())
            {
            }
            levels[i] = Snapshot(splits.Indices, splits.Count);
        }
        return levels;
    }

    /// <summary>A copy of the first <paramref name="n"/> indices, or of all when there are fewer.</summary>
    public static int[] Snapshot(int[] indices, int n) => indices[..Math.Clamp(n, 0, indices.Length)];
}
