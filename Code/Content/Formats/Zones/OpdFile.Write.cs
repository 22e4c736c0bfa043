/*
 * Sorts shapes and collision faces into the grid of cells and writes the whole as an object file.
 * The cells hold indices into Shapes and CollisionVertices, so FillCells has to run again after
 * either array or the map size changes; ToArray does not call it. ToArray writes header, collision
 * data and shapes in the order in which Read expects them, and WriteCollision can also be called
 * alone for the middle section.
 */
using System.Numerics;

namespace Velquor.Content.Formats;

public sealed partial class OpdFile
{
    /// <summary>The longest side of a zone that the game takes.</summary>
    private const float MaxGameSize = 4096;

    private const float SubCellSize = CellMainSize / OpdCell.SubCells;

    /// <summary>Puts every shape into the cell in which it stands, and every collision face into the sub-cells that it touches.</summary>
    public void FillCells()
    {
        var (cellsX, cellsZ) = (CellsX, CellsZ);
        Cells = new OpdCell?[cellsX * cellsZ];
        // Creates a cell on first use, so those that nothing touches stay null and take only a
        // flag in the file.
        OpdCell CellAt(int x, int z) => Cells[x + cellsX * z] ??= new OpdCell { X = x, Z = z };

        var faces = new Dictionary<(int X, int Z), List<uint>>();
        // The condition leaves out one or two corners at the end that form no whole face.
        for (uint corner = 0; corner + 2 < CollisionVertices.Length; corner += 3)
        {
            var a = CollisionVertices[corner];
            var b = CollisionVertices[corner + 1];
            var c = CollisionVertices[corner + 2];
            // The face's bounding box, measured in sub-cells of 4 units. A face may thus be listed
            // in a sub-cell that its box overlaps but the triangle itself misses.
            var (low, high) = (Vector3.Min(a, Vector3.Min(b, c)) / SubCellSize, Vector3.Max(a, Vector3.Max(b, c)) / SubCellSize);
            // The upper end is included: a face from x = 3 to x = 8 spans 0.75 to 2 and enters
            // columns 0, 1 and 2. Parts outside the zone are cut off.
            for (var x = (int)Math.Max(0, low.X); x <= high.X && x < cellsX * OpdCell.SubCells; x++)
            {
                for (var z = (int)Math.Max(0, low.Z); z <= high.Z && z < cellsZ * OpdCell.SubCells; z++)
                {
                    if (!faces.TryGetValue((x, z), out var list))
                        faces[(x, z)] = list = [];
                    list.AddRange([corner, corner + 1, corner + 2]);
                }
            }
        }
        // Splits zone-wide sub-cell coordinates into cell and remainder: (6, 9) belongs to cell
        // (1, 2), at place 2 + 1 * 4 = 6.
        foreach (var ((x, z), corners) in faces)
            CellAt(x / OpdCell.SubCells, z / OpdCell.SubCells).SubCellIndices[x % OpdCell.SubCells + z % OpdCell.SubCells * OpdCell.SubCells] = [.. corners];

        for (var i = 0; i < Shapes.Length; i++)
        {
            var (x, z) = ((int)(Shapes[i].Position.X / CellMainSize), (int)(Shapes[i].Position.Z / CellMainSize));
            // A shape outside the zone goes into the nearest border cell, so each shape is listed
            // exactly once.
            var cell = CellAt(Math.Clamp(x, 0, cellsX - 1), Math.Clamp(z, 0, cellsZ - 1));
            // Indices are stored in 16 bits; a shape index above 65535 throws instead of wrapping
            // round to another shape.
            cell.ShapeIndices = [.. cell.ShapeIndices, checked((ushort)i)];
        }
    }

    /// <summary>The objects as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        writer.WriteZoneHeader(Unknown, Name, NewFormat);
        WriteCollision(writer);
        writer.WriteInt32(Shapes.Length);
        for (var i = 0; i < Shapes.Length; i++)
        {
            // Read skips a marker at this same place: before index 2 of 5 shapes, and not at all
            // in the loop when there are none. The one after the loop is written in either case.
            if (NewFormat && i == Shapes.Length / 2)
                writer.WriteNameMarker();
            writer.WriteUInt32(Shapes[i].TypeFlags);
            Shapes[i].Write(writer);
        }
        if (NewFormat)
            writer.WriteNameMarker();
    });

    /// <summary>Writes size, collision faces and cells, which also stand in baked zone files.</summary>
    public void WriteCollision(ZUWriter writer)
    {
        ZUWriter.Require(MapWidth > 0 && MapWidth <= MaxGameSize && MapLength > 0 && MapLength <= MaxGameSize
            && MapWidth % CellMainSize == 0 && MapLength % CellMainSize == 0, $"a zone of {MapWidth} x {MapLength} (multiples of 16 up to 4096)");
        ZUWriter.Require(Cells.Length == CellsX * CellsZ, $"{Cells.Length} cells for {CellsX} x {CellsZ}");
        writer.WriteSingle(MapWidth);
        writer.WriteSingle(MapLength);
        writer.WriteInt32(FaceCount);
        writer.WriteArray<Vector3>(CollisionVertices.AsSpan(0, 3 * FaceCount));
        // The cells carry no coordinates in the file; their place in this order, x running
        // fastest, is what Read derives X and Z from.
        foreach (var cell in Cells)
        {
            writer.WriteBool32(cell != null);
            cell?.Write(writer);
        }
    }
}
