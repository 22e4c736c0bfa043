namespace Velquor.Core;

// The object file of a zone, and the file of effects beside it.
public abstract partial class CQ7ShapeMgr
{
    private const string Owner = nameof(CQ7ShapeMgr);
    private const int ShapesPerReport = 64;
    private const int LongestEffectName = 259;
    private const int EffectPlaceBytes = 32;

    /// <summary>Whether the shapes of the zone being loaded shall put their textures off.</summary>
    public static Func<bool>? HostDeferZoneTextures25;

    /// <summary>How many effects the last zone's shapes got.</summary>
    public static int s_iOfflineEnvFxCount;

    public override bool LoadSupportedVersions(FileReader reader) => ZoneFileVersions.TryEach(this, reader, Owner, static () => { }, Release);

    /// <summary>Reads the file as the format version that is set. Throws for bad data.</summary>
    public override bool Load(FileReader reader)
    {
        var is2720 = ZoneFileVersions.ReadHeader(this, reader, Owner, out _);
        if (!LoadCollisionFromBake(reader))
            LoadCollisionData(reader);

        using var step = VelquorMarkers.Sample(VelquorMarkers.SekilListe);
        ReleaseShapes();
        using var fallback = is2720 ? Q7Offline2720.FallbackToClientRoot(Q7Offline2720.ClientRootOf(reader.Path)) : null;
        var offsets = is2720 ? new List<int>() : null;
        LoadShapes(reader, offsets);
        WarnOfUnknownShapes(reader.Path);
        OfflineLoadOpdSub(reader.Path, m_Shapes.Count);
        if (offsets != null)
        {
            Q7Offline2720Events.Restore(this, reader, offsets);
            Q7Offline2720.SkipNameMarker(reader);
        }
        return true;
    }

    /// <summary>Gives the shapes the effects that the file beside the object file lists, if there is one.</summary>
    public void OfflineLoadOpdSub(string objectFile, int shapeCount)
    {
        s_iOfflineEnvFxCount = 0;
        var path = Path.ChangeExtension(objectFile, ".opdsub");
        using var reader = new FileReader();
        if (string.IsNullOrEmpty(path) || !reader.OpenExisting(path))
            return;
        reader.Read(out int header);
        reader.Read(out int count);
        if (header < 0 || count != shapeCount)
        {
            Log.warn("opdsub {} skipped: header {}, {} records for {} shapes", path, header, count, shapeCount);
            return;
        }
        for (var i = 0; i < count; i++)
        {
            if (ReadEffect(reader, ShapeByIndex(i)))
                continue;
            Log.warn("opdsub {}: record {} of {} is cut short or damaged", path, i, count);
            break;
        }
        Log.info("opdsub {}: {} environment effects", path, s_iOfflineEnvFxCount);
    }

    /// <summary>Makes a shape with an event number known by it, and solid as it looks.</summary>
    internal void RegisterEventShape(CQ7Shape shape)
    {
        m_ShapesHaveID.Add(shape);
        shape.MakeCollisionMeshByPartsDetail();
        shape.m_bVisible = shape.m_iEventType is 0 or 5; // the other types show when the server announces them
    }

    private static bool ReadEffect(FileReader reader, CQ7Shape? shape)
    {
        if (!reader.Read(out int length) || length > LongestEffectName || (length > 0 && reader.Remaining < length + EffectPlaceBytes))
            return false;
        if (length <= 0)
            return true;
        var name = reader.ReadString(length);
        reader.Read(out __Vector3 offset);
        reader.Read(out float scale);
        reader.Read(out __Quaternion rotation);
        if (shape == null || name.Length == 0)
            return true;
        shape.OfflineSetFX(name, rotation, offset, scale);
        if (shape.m_pOfflineFX != null)
            s_iOfflineEnvFxCount++;
        return true;
    }

    /// <param name="offsets">Only for a file of the generation 2720: gets the start of each shape's record.</param>
    private void LoadShapes(FileReader reader, List<int>? offsets)
    {
        var count = reader.ReadCount(sizeof(uint) + CQ7Shape.LeastBytes, "shapes");
        m_Shapes.EnsureCapacity(count);
        CQ7SPart.s_bDeferTexLoad25 = HostDeferZoneTextures25?.Invoke() == true;
        try
        {
            for (var i = 0; i < count; i++)
            {
                if (offsets != null && i == count / 2)
                    Q7Offline2720.SkipNameMarker(reader);
                reader.Read(out uint type);
                var shape = (type & My3D.OBJ_SHAPE_EXTRA) != 0 ? new CQ7ShapeExtra() : new CQ7Shape();
                shape.m_iFileFormatVersion = m_iFileFormatVersion;
                m_Shapes.Add(shape);
                offsets?.Add(reader.Position);
                shape.Load(reader);
                if (shape.m_iEventID != 0)
                    RegisterEventShape(shape);
                if (i % ShapesPerReport == 0)
                    UpdateLoadStatus(i, count);
            }
        }
        finally
        {
            CQ7SPart.s_bDeferTexLoad25 = false;
        }
    }

    private void WarnOfUnknownShapes(string path)
    {
        var unknown = 0;
        foreach (var cell in CellsOfBlock())
        {
            foreach (var index in cell?.pwShapeIndices ?? [])
                unknown += index >= m_Shapes.Count ? 1 : 0;
        }
        if (unknown > 0)
            Log.warn("{} - its cells name {} shapes that it does not have", path, unknown);
    }
}
