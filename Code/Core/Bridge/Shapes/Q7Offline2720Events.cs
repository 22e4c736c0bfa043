/*
 * Gives shapes loaded from a newer object file the event data that only the zone's older file
 * holds. RegisterOpd must have paired the two files first; Restore then runs while the newer file
 * is still open, with its shapes already in the manager. Scan1298 walks the older file record by
 * record, Counterpart matches each result by name and place, and ReloadAsMoving swaps a shape
 * whose class does not fit. The pairs and the scan results stay in static dictionaries until Reset
 * clears them.
 */
namespace Velquor.Core;

/// <summary>Object files of the generation 2720 lost the event numbers of their shapes. This takes them from the zone's older file.</summary>
public static class Q7Offline2720Events
{
    private const uint NewestHeader = 2;
    private const uint LongestZoneName = 30;
    private const uint LongestName = 1024;
    private const int RotationAndScaleBytes = 28;
    private const int VectorBytes = 12;
    private const int QuaternionBytes = 16;
    private const int MaterialBytes = 92;

    /// <summary>How far a shape may stand from its older self.</summary>
    private const float MostDistance = 1;

    /// <summary>
    /// Keys go through Key, so a path with either kind of slash finds the same entry; values stay
    /// as they were given.
    /// </summary>
    private static readonly Dictionary<string, string> s_Opd1298 = new(StringComparer.OrdinalIgnoreCase);
    private static readonly Dictionary<string, List<EventShape>> s_Cache = new(StringComparer.OrdinalIgnoreCase);

    public static string Key(string? name) => (name ?? "").Replace('/', '\\');

    /// <summary>Tells which older file goes with a newer one.</summary>
    public static void RegisterOpd(string? szOpd2720, string? szOpd1298)
    {
        // A pair with an empty side is ignored, and registering the same newer file again replaces
        // its older one.
        if (!string.IsNullOrEmpty(szOpd2720) && !string.IsNullOrEmpty(szOpd1298))
            s_Opd1298[Key(szOpd2720)] = szOpd1298;
    }

    public static string? Opd1298Of(string? szOpd2720) => s_Opd1298.GetValueOrDefault(Key(szOpd2720));

    public static string FullPath(string name) => Q7Offline2720.IsAbsolute(name) ? name : CQ7Base.s_szPath + name;

    public static string ReadName(FileReader file)
    {
        // As uint a negative length becomes huge, -1 turning into 4294967295, so one comparison
        // rejects both ends.
        if (!file.Read(out int length) || (uint)length > LongestName)
            throw new Q7RuntimeError($"1.298 .opd scan: invalid string length {length}");
        return file.ReadString(length);
    }

    /// <summary>
    /// A track is a count, then, only if that is at least 1, a type, a float and the keys. Ten keys
    /// of type 1 skip 4 + 10 * 16 = 164 bytes; an unlisted type skips just the float. The long
    /// keeps a big count from overflowing.
    /// </summary>
    public static void SkipAnimKey(FileReader file)
    {
        file.Read(out int count);
        if (count < 1)
            return;
        file.Read(out uint type);
        file.Skip(sizeof(float) + (long)count * (type switch { 0 => VectorBytes, 1 => QuaternionBytes, _ => 0 }), "keys");
    }

    /// <summary>The shapes with an event number in an older file, which is read once; none when it is missing or bad.</summary>
    public static List<EventShape> Scan1298(string name)
    {
        if (s_Cache.TryGetValue(name, out var shapes))
            return shapes;
        // The empty list is cached before the file is opened, so a missing or bad file is not
        // tried again until Reset.
        s_Cache[name] = shapes = [];
        using var file = new FileReader();
        if (!file.OpenExisting(FullPath(name)))
            return shapes;
        try
        {
            SkipToShapes(file);
            for (var left = file.ReadCount(CQ7Shape.LeastBytes, "shapes"); left > 0; left--)
            {
                // Records numbered 0 are still read in full, because that is what brings the file
                // to the next record.
                if (ReadShape(file) is { iEventID: not 0 } shape)
                    shapes.Add(shape);
            }
        }
        catch (Q7RuntimeError e)
        {
            Log.warn("1.298 event object scan of {} failed: {}", name, e.Message);
            // This empties the cached list too, as it is the same object: a scan gives all its
            // shapes or none.
            shapes.Clear();
        }
        return shapes;
    }

    /// <summary>Gives the shapes just read from a newer file their event numbers back; the offsets are where their records begin.</summary>
    public static void Restore(CQ7ShapeMgr mgr, FileReader file, IReadOnlyList<int> shapeOffsets)
    {
        if (Opd1298Of(file.Path) is not { } older)
            return;
        var known = mgr.m_Shapes.Select(shape => shape.m_iEventID).ToHashSet();
        var position = file.Position;
        // Where runs lazily, so numbers added to the set inside the loop count at once: a number
        // that occurs twice in the older file goes to one shape only.
        foreach (var wanted in Scan1298(older).Where(wanted => !known.Contains(wanted.iEventID)))
        {
            // Only shapes with a known offset are candidates, since a reload needs the offset at
            // the same index.
            var index = Counterpart(mgr.m_Shapes, shapeOffsets.Count, wanted);
            if (index < 0)
            {
                Log.warn("2720 objects: event object {} ({}) of {} has no counterpart", wanted.iEventID, wanted.szName, older);
                continue;
            }
            if ((wanted.dwType & My3D.OBJ_SHAPE_EXTRA) != 0 && mgr.m_Shapes[index] is not CQ7ShapeExtra)
                ReloadAsMoving(mgr.m_Shapes, index, file, shapeOffsets[index]);
            // Fetched after the possible swap, because the list may now hold a new object and the
            // old one is disposed.
            var shape = mgr.m_Shapes[index];
            shape.m_iBelong = wanted.iBelong;
            shape.m_iEventID = wanted.iEventID;
            shape.m_iEventType = wanted.iEventType;
            (shape.m_iNPC_ID, shape.m_iNPC_Status) = (wanted.iNPC_ID, wanted.iNPC_Status);
            known.Add(wanted.iEventID);
            mgr.RegisterEventShape(shape);
            Log.info("2720 objects: event object {} type {} ({}) restored from {}", wanted.iEventID, wanted.iEventType, wanted.szName, older);
        }
        // A reload moves the read position, so the caller gets back the one it had.
        file.Seek(position, (int)SeekOrigin.Begin);
    }

    [Reset(Lifetime.Client)]
    private static void Reset()
    {
        s_Opd1298.Clear();
        s_Cache.Clear();
    }

    /// <summary>
    /// Finds the nearest shape of the same name, ignoring case, that has no event number yet, or
    /// -1. Numbered shapes are passed over, so two older records cannot claim the same one. With
    /// namesakes at 0.4 and 0.3 the second wins; a distance of exactly 1 still counts, and on a tie
    /// the later shape is taken.
    /// </summary>
    private static int Counterpart(List<CQ7Shape> shapes, int count, EventShape wanted)
    {
        var (found, nearest) = (-1, MostDistance);
        for (var i = 0; i < Math.Min(count, shapes.Count); i++)
        {
            var distance = (shapes[i].m_vPos - wanted.vPos).Magnitude();
            if (shapes[i].m_iEventID == 0 && distance <= nearest && shapes[i].m_szName.Equals(wanted.szName, StringComparison.OrdinalIgnoreCase))
                (found, nearest) = (i, distance);
        }
        return found;
    }

    /// <summary>
    /// Reads the same record again as a CQ7ShapeExtra and puts it at the same index, so that cells
    /// naming shapes by index stay right.
    /// </summary>
    private static void ReloadAsMoving(List<CQ7Shape> shapes, int index, FileReader file, int offset)
    {
        var still = shapes[index];
        var moving = new CQ7ShapeExtra { m_iFileFormatVersion = still.m_iFileFormatVersion };
        file.Seek(offset, (int)SeekOrigin.Begin);
        moving.Load(file);
        moving.m_pOfflineFX = still.m_pOfflineFX;
        moving.m_vOfflineFXOffset = still.m_vOfflineFXOffset;
        moving.m_vOfflineFXDir = still.m_vOfflineFXDir;
        // The effect now belongs to the new shape; cleared here, it is out of reach when the old
        // one is disposed.
        still.m_pOfflineFX = null;
        still.Dispose();
        shapes[index] = moving;
    }

    private static void SkipToShapes(FileReader file)
    {
        file.Read(out uint version);
        file.Read(out uint nameLength);
        // Some files have no header and start with the width. A float of 512 read as uint is
        // 1140850688, far above the newest version, so reading starts over from 0.
        if (version > NewestHeader || nameLength > LongestZoneName)
            file.Seek(0, (int)SeekOrigin.Begin);
        else
            file.Skip(nameLength, "name");
        file.Read(out float width);
        file.Read(out float length);
        if (!CQ7ShapeMgr.SkipFacesAndCells(file, width, length, out _))
            throw new Q7RuntimeError("the file ends inside its collision block");
    }

    /// <summary>
    /// The order of reads is the layout of the record. Unneeded fields must be passed as well, or
    /// the event numbers at its end would be read from the wrong place.
    /// </summary>
    private static EventShape ReadShape(FileReader file)
    {
        var shape = new EventShape();
        file.Read(out shape.dwType);
        shape.szName = ReadName(file);
        file.Read(out shape.vPos);
        file.Skip(RotationAndScaleBytes, "rotation and scale");
        for (var track = 0; track < 3; track++)
            SkipAnimKey(file);
        ReadName(file); // collision mesh
        ReadName(file); // climb mesh
        for (var parts = file.ReadCount(CQ7SPart.LeastBytes, "parts"); parts > 0; parts--)
            SkipPart(file);
        file.Read(out shape.iBelong);
        file.Read(out shape.iEventID);
        file.Read(out shape.iEventType);
        file.Read(out shape.iNPC_ID);
        file.Read(out shape.iNPC_Status);
        return shape;
    }

    private static void SkipPart(FileReader file)
    {
        file.Skip(VectorBytes, "pivot");
        ReadName(file);
        file.Skip(MaterialBytes, "material");
        // The count stands before the frame rate but the names come after it, so it is kept until
        // the loop.
        var textures = file.ReadCount(sizeof(int), "textures");
        file.Skip(sizeof(float), "frame rate");
        for (; textures > 0; textures--)
            ReadName(file);
    }

    /// <summary>A shape with an event number, as the older file has it.</summary>
    public sealed class EventShape
    {
        public uint dwType;
        public string szName = "";
        public __Vector3 vPos;
        public int iBelong, iEventID, iEventType, iNPC_ID, iNPC_Status;
    }
}
