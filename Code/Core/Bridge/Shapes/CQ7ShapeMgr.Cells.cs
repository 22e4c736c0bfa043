namespace Velquor.Core;

// The grid: cells of 16 m list their shapes, and their sub-cells of 4 m the collision faces that touch them.
public abstract partial class CQ7ShapeMgr
{
    private const int CellSize = 16;
    private const int SubCellSize = 4;
    private const int SubCellsPerSide = CellSize / SubCellSize;
    private const int MostCells = 256;

    /// <summary>By x and z; null where nothing is.</summary>
    public readonly __CellMain?[,] m_pCells = new __CellMain?[MostCells, MostCells];

    private static ReadOnlySpan<sbyte> Neighbours => [0, 0, -1, 0, -1, 1, 0, 1, 1, 1, 1, 0, 1, -1, 0, -1, -1, -1];

    public __CellMain? CellAt(int x, int z) => (uint)x < MostCells && (uint)z < MostCells ? m_pCells[x, z] : null;

    /// <summary>The sub-cell at a place in the world, or null.</summary>
    public __CellSub? SubCell(float x, float z) => SubCellAt(FloatToInt.Floor(x / SubCellSize), FloatToInt.Floor(z / SubCellSize));

    /// <summary>Nine sub-cells: the one at a position, then those around it, clockwise from the left.</summary>
    public void SubCell(__Vector3 position, Span<__CellSub?> subCells)
    {
        var (x, z) = (FloatToInt.Floor(position.x / SubCellSize), FloatToInt.Floor(position.z / SubCellSize));
        for (var i = 0; i < Neighbours.Length / 2; i++)
            subCells[i] = SubCellAt(x + Neighbours[2 * i], z + Neighbours[2 * i + 1]);
    }

    /// <summary>Lists the sub-cells that a segment touches, seen from above, row after row; gives their number.</summary>
    public int SubCellPathThru(__Vector3 from, __Vector3 to, int maximum, Span<__CellSub?> subCells)
    {
        maximum = Math.Min(maximum, subCells.Length);
        var (low, high) = new MeshBounds(from, from).With(to);
        var left = Math.Max(0, Index(low.x));
        var right = Index(high.x);
        var count = 0;
        for (var z = Math.Max(0, Index(low.z)); z <= Index(high.z); z++)
        {
            for (var x = left; x <= right && count < maximum; x++)
            {
                if (SubCellAt(x, z) is { } subCell && LineTouches(from, to, x, z))
                    subCells[count++] = subCell;
            }
        }
        return count;

        static int Index(float place) => FloatToInt.Floor(Math.Clamp(place / SubCellSize, -1, MostCells * SubCellsPerSide));
    }

    // The line misses a square when the square's middle is farther from it than any corner is from the middle, measured across the line.
    private static bool LineTouches(__Vector3 from, __Vector3 to, int x, int z)
    {
        const float half = SubCellSize / 2f;
        var (alongX, alongZ) = (to.x - from.x, to.z - from.z);
        var across = alongX * (z * SubCellSize + half - from.z) - alongZ * (x * SubCellSize + half - from.x);
        return MathF.Abs(across) <= half * (MathF.Abs(alongX) + MathF.Abs(alongZ));
    }

    private __CellSub? SubCellAt(int x, int z) =>
        x < 0 || z < 0 ? null : CellAt(x / SubCellsPerSide, z / SubCellsPerSide)?.SubCells[x % SubCellsPerSide, z % SubCellsPerSide];

    /// <summary>A square of 16 m.</summary>
    public sealed class __CellMain
    {
        private static readonly __CellSub s_withoutFaces = new();

        /// <summary>Places in <see cref="m_Shapes"/>.</summary>
        public ushort[] pwShapeIndices = [];

        /// <summary>By x and z. All that have no face are one and the same.</summary>
        public readonly __CellSub[,] SubCells = NewSubCells();

        public int nShapeCount => pwShapeIndices.Length;

        public void Load(FileReader reader)
        {
            pwShapeIndices = reader.ReadCountedArray<ushort>("shapes of a cell");
            var next = new __CellSub();
            for (var i = 0; i < SubCells.Length; i++)
            {
                next.Load(reader);
                if (next.nCCPolyCount > 0)
                    (SubCells[i % SubCellsPerSide, i / SubCellsPerSide], next) = (next, new __CellSub());
            }
        }

        internal void Save(BinaryWriter file)
        {
            file.Write(nShapeCount);
            file.WriteRecords<ushort>(pwShapeIndices);
            for (var i = 0; i < SubCells.Length; i++)
            {
                var subCell = SubCells[i % SubCellsPerSide, i / SubCellsPerSide];
                file.Write(subCell.nCCPolyCount);
                file.WriteRecords<uint>(subCell.pdwCCVertIndices);
            }
        }

        private static __CellSub[,] NewSubCells()
        {
            var subCells = new __CellSub[SubCellsPerSide, SubCellsPerSide];
            for (var i = 0; i < subCells.Length; i++)
                subCells[i / SubCellsPerSide, i % SubCellsPerSide] = s_withoutFaces;
            return subCells;
        }
    }

    /// <summary>A square of 4 m.</summary>
    public sealed class __CellSub
    {
        /// <summary>Three places in <see cref="m_pvCollisions"/> for each face.</summary>
        public uint[] pdwCCVertIndices = [];

        public int nCCPolyCount => pdwCCVertIndices.Length / 3;

        public void Load(FileReader reader)
        {
            var count = 3 * reader.ReadCount(3 * sizeof(uint), "faces of a sub-cell");
            if (reader.XorKey == 0)
            {
                pdwCCVertIndices = reader.ReadArray<uint>(count, "corners");
                return;
            }
            pdwCCVertIndices = new uint[count];
            foreach (ref var index in pdwCCVertIndices.AsSpan())
                reader.Read(out index);
        }

        /// <summary>Drops the faces that name a corner beyond so many; gives their number.</summary>
        internal int DropFacesBeyond(int corners)
        {
            var before = nCCPolyCount;
            if (before > 0 && pdwCCVertIndices.AsSpan().ContainsAnyInRange((uint)corners, uint.MaxValue))
                pdwCCVertIndices = WithoutFacesBeyond(corners);
            return before - nCCPolyCount;
        }

        private uint[] WithoutFacesBeyond(int corners) =>
            [.. pdwCCVertIndices.Chunk(3).Where(face => face.Max() < corners).SelectMany(face => face)];
    }
}
