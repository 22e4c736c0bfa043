namespace Velquor.Core;

// The collision block, which stands at the head of the object file and again in the baked zone file.
public abstract partial class CQ7ShapeMgr
{
    private const float LongestSide = MostCells * CellSize;
    private const int FaceBytes = 9 * sizeof(float);

    /// <summary>The corners of the collision faces.</summary>
    public __Vector3[] m_pvCollisions = [];

    // The zone's extent along x and along z, in metres
    public float m_fMapWidth;
    public float m_fMapLength;

    public bool m_bCollisionFromBake25;

    public int m_nCollisionFaceCount => m_pvCollisions.Length / 3;

    public float Width() => m_fMapWidth;

    /// <summary>The width too: zones are square.</summary>
    public float Height() => m_fMapWidth;

    /// <summary>Walks over a block without keeping it; false for a bad one.</summary>
    public static bool SkipCollisionData(FileReader reader, out float width, out float length, out int faceCount)
    {
        reader.Read(out width);
        reader.Read(out length);
        faceCount = 0;
        return SizeFault(width, length) == null && SkipFacesAndCells(reader, width, length, out faceCount);
    }

    /// <summary>Sets the extent; false for an impossible one.</summary>
    public bool Create(float width, float length)
    {
        if (!IsSide(width) || !IsSide(length))
            return false;
        (m_fMapWidth, m_fMapLength) = (width, length);
        return true;
    }

    /// <summary>Reads a block. Throws for bad sizes and counts; faces that name corners which are not there are dropped.</summary>
    public bool LoadCollisionData(FileReader reader)
    {
        using var step = VelquorMarkers.Sample(VelquorMarkers.SekilCarpisma);
        reader.Read(out float width);
        reader.Read(out float length);
        if (SizeFault(width, length) is { } fault)
            throw new Q7RuntimeError(fault);
        Create(width, length);
        m_pvCollisions = reader.ReadArray<__Vector3>(3 * reader.ReadCount(FaceBytes, "collision faces"), "corners");
        var dropped = 0;
        for (var z = 0; z < CellsAlong(length); z++)
        {
            for (var x = 0; x < CellsAlong(width); x++)
                m_pCells[x, z] = ReadCell(reader, ref dropped);
        }
        if (dropped > 0)
            Log.warn("{} - {} collision faces name corners that it does not have, and are left out", reader.Path, dropped);
        return true;
    }

    /// <summary>Writes the block as <see cref="LoadCollisionData"/> reads it.</summary>
    public void SaveCollisionData(BinaryWriter file)
    {
        file.Write(m_fMapWidth);
        file.Write(m_fMapLength);
        file.Write(m_nCollisionFaceCount);
        file.WriteRecords<__Vector3>(m_pvCollisions);
        foreach (var cell in CellsOfBlock())
        {
            file.Write(cell == null ? 0 : 1);
            cell?.Save(file);
        }
    }

    /// <summary>Takes the baked block in place of the one at which the reader stands, if they agree, and passes over that one.</summary>
    public bool LoadCollisionFromBake(FileReader reader)
    {
        m_bCollisionFromBake25 = false;
        if (Q7ZoneBake.Get(reader.Path) is not { } package)
            return false;
        var start = reader.Position;
        var fault = !SkipCollisionData(reader, out var width, out var length, out var faces)
            ? ".opd çarpışma bölümü atlanamadı"
            : ReadBakedBlock(package, "COLL: ");
        if (fault == null && (width, length, faces) != (m_fMapWidth, m_fMapLength, m_nCollisionFaceCount))
        {
            fault = fmt.format("paket .opd ile tutmuyor: harita {}x{} / {}x{}, üçgen {} / {}",
                width, length, m_fMapWidth, m_fMapLength, faces, m_nCollisionFaceCount);
        }
        if (fault == null)
            return m_bCollisionFromBake25 = true;
        Log.warn("zone_{}.bake çarpışması kullanılmadı ({}) - .opd'den okunur", package.Zone, fault);
        ReleaseCollision();
        reader.Seek(start, (int)SeekOrigin.Begin);
        return false;
    }

    /// <summary>Takes the baked block alone, for a zone whose object file did not load.</summary>
    public bool LoadFromBake25(string terrainFile)
    {
        m_bCollisionFromBake25 = false;
        if (Q7ZoneBake.Get(terrainFile) is not { } package)
            return false;
        if (ReadBakedBlock(package, "COLL ") is { } fault)
        {
            Log.warn("zone_{}.bake: {} - çarpışma yok", package.Zone, fault);
            ReleaseCollision();
            return false;
        }
        Log.info("zone_{}: çarpışma yalnız pişirme paketinden ({} üçgen)", package.Zone, m_nCollisionFaceCount);
        return m_bCollisionFromBake25 = true;
    }

    /// <summary>Walks over all of a block that follows its extent.</summary>
    internal static bool SkipFacesAndCells(FileReader reader, float width, float length, out int faceCount)
    {
        if (!SkipList(FaceBytes, out faceCount))
            return false;
        for (var cells = (long)CellsAlong(width) * CellsAlong(length); cells > 0; cells--)
        {
            if (!reader.Read(out int present) || (present != 0 && !SkipList(sizeof(ushort), out _)))
                return false;
            for (var i = 0; present != 0 && i < SubCellsPerSide * SubCellsPerSide; i++)
            {
                if (!SkipList(3 * sizeof(uint), out _))
                    return false;
            }
        }
        return true;

        bool SkipList(long recordSize, out int count) =>
            reader.Read(out count) && reader.Seek(Math.Max(0, count) * recordSize, (int)SeekOrigin.Current);
    }

    // The small whole numbers of a header, read as a side, are subnormal.
    private static bool IsSide(float metres) => float.IsNormal(metres) && metres is > 0 and <= LongestSide;

    private static int CellsAlong(float metres) => Math.Max(0, FloatToInt.Truncate(metres / CellSize));

    private static string? SizeFault(float width, float length) =>
        !IsSide(width) || !IsSide(length) ? "CQ7ShapeMgr: invalid map size"
        : (int)width % SubCellSize != 0 ? "CQ7ShapeMgr: invalid map size; must be multiple of 4"
        : null;

    private __CellMain? ReadCell(FileReader reader, ref int droppedFaces)
    {
        if (!reader.Read(out int present))
            throw new Q7RuntimeError("CQ7ShapeMgr: the file ends inside its cells");
        if (present == 0)
            return null;
        var cell = new __CellMain();
        cell.Load(reader);
        foreach (var subCell in cell.SubCells)
            droppedFaces += subCell.DropFacesBeyond(m_pvCollisions.Length);
        return cell;
    }

    /// <summary>The cells in the order of the file.</summary>
    private IEnumerable<__CellMain?> CellsOfBlock()
    {
        var (columns, rows) = (CellsAlong(m_fMapWidth), CellsAlong(m_fMapLength));
        for (var z = 0; z < rows; z++)
        {
            for (var x = 0; x < columns; x++)
                yield return m_pCells[x, z];
        }
    }

    /// <summary>Null when it was read; else the reason.</summary>
    private string? ReadBakedBlock(Q7ZoneBake.Package package, string beforeError)
    {
        using var reader = Q7ZoneBake.OpenCollision(package);
        try
        {
            LoadCollisionData(reader);
            return reader.Position == Q7ZoneBake.CollisionEnd(package) ? null : "COLL bölümü tam tüketilmedi";
        }
        catch (Q7RuntimeError e)
        {
            return beforeError + e.Message;
        }
    }

    private void ReleaseCollision()
    {
        if (m_fMapWidth > 0)
            Array.Clear(m_pCells);
        Array.Clear(m_CellSubBuf25);
        m_pvCollisions = [];
        m_fMapWidth = 0;
        m_fMapLength = 0;
        m_bCollisionFromBake25 = false;
    }
}
