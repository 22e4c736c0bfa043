namespace Velquor.Content.Formats;

/// <summary>A square of a zone with the shapes that stand in it and the collision faces that touch it.</summary>
public sealed class OpdCell
{
    /// <summary>Sub-cells a side.</summary>
    public const int SubCells = 4;

    private const int MaxShapes = 100_000;
    private const int MaxFaces = 10_000_000;

    public int X { get; init; }

    public int Z { get; init; }

    /// <summary>Places in the shapes of the file.</summary>
    public ushort[] ShapeIndices { get; set; } = [];

    /// <summary>For each sub-cell, row after row, three places in the collision vertices a face.</summary>
    public uint[][] SubCellIndices { get; } = [.. Enumerable.Repeat(Array.Empty<uint>(), SubCells * SubCells)];

    internal static OpdCell Read(ZUReader reader, int x, int z)
    {
        var cell = new OpdCell { X = x, Z = z, ShapeIndices = reader.ReadUInt16s(reader.ReadCount(MaxShapes, "implausible cell shape count ")) };
        foreach (ref var indices in cell.SubCellIndices.AsSpan())
            indices = reader.ReadUInt32s(3 * reader.ReadCount(MaxFaces, "implausible sub cell poly count "));
        return cell;
    }

    internal void Write(ZUWriter writer)
    {
        writer.WriteInt32(ShapeIndices.Length);
        writer.WriteArray<ushort>(ShapeIndices);
        foreach (var indices in SubCellIndices)
        {
            writer.WriteInt32(indices.Length / 3);
            writer.WriteArray<uint>(indices);
        }
    }
}
