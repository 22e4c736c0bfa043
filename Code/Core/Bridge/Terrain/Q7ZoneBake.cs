using System.Buffers.Binary;
using static Velquor.Core.ZoneBakeCodec;

namespace Velquor.Core;

/// <summary>The baked file of a zone: its heights and collision faces in one checked piece. A zone does without when it has none.</summary>
public static class Q7ZoneBake
{
    private const int MostPoints = 4096;
    private const uint MostSections = 4096;
    private const string MissingSection = "zorunlu bölüm eksik (HGHT/COLL/TEVT)";

    /// <summary>Gives the file of a zone by its name, or null.</summary>
    public static Func<string, byte[]?>? HostZoneBake;

    private static Package? s_Last;

    /// <summary>The zone's name in the path of one of its files.</summary>
    public static string ZoneNameOf(string? path) => LegacyPath.Key(path ?? "");

    /// <summary>The baked file of the zone that a path belongs to; null when there is none, or, with a line in the log, a bad one.</summary>
    public static Package? Get(string? path)
    {
        var zone = ZoneNameOf(path);
        if (zone.Length == 0 || Fetch(zone) is not { } bytes)
            return null;
        if (s_Last != null && s_Last.Data == bytes && s_Last.Zone == zone)
            return s_Last;
        if (Parse(bytes, zone, out var error) is { } package)
            return s_Last = package;
        Log.warn("zone_{}.bake okunamadı ({}) - .gtd/.opd kullanılır", zone, error);
        return null;
    }

    /// <summary>Checks a file and finds its sections; null, with the reason, when it cannot be used.</summary>
    public static Package? Parse(byte[]? bytes, string zone, out string? error)
    {
        error = bytes == null || bytes.Length < HeaderSize ? "paket kısa" : HeaderFault(bytes);
        if (error != null)
            return null;
        var package = new Package(zone, bytes!, Int(bytes!, 16), BitConverter.Int32BitsToSingle(Int(bytes!, 20)), ContentHashHex(bytes!));
        var sections = Int(package.Data, 24);
        for (var i = 0; i < sections && error == null; i++)
            error = Locate(package, HeaderSize + i * EntrySize, HeaderSize + sections * EntrySize);
        if (package.HeightsOffset < 0 || package.CollisionOffset < 0 || package.TileEventsOffset < 0)
            error ??= MissingSection;
        return error == null ? package : null;
    }

    public static void ClearCache() => s_Last = null;

    /// <summary>A reader that stands at the collision block.</summary>
    public static FileReader OpenCollision(Package package)
    {
        var reader = new FileReader();
        reader.OpenMemory(package.Data, $"zone_{package.Zone}.bake");
        reader.Seek(package.CollisionOffset, (int)SeekOrigin.Begin);
        return reader;
    }

    public static long CollisionEnd(Package package) => (long)package.CollisionOffset + package.CollisionLength;

    [Reset(Lifetime.Host)]
    private static void Reset() => (HostZoneBake, s_Last) = (null, null);

    private static byte[]? Fetch(string zone)
    {
        try
        {
            return HostZoneBake?.Invoke(zone);
        }
        catch (Exception e)
        {
            Log.warn("zone_{}.bake: kanca hatası ({}) - .gtd/.opd kullanılır", zone, e.Message);
            Log.Fault(e);
            return null;
        }
    }

    private static string? HeaderFault(byte[] bytes)
    {
        if (!bytes.AsSpan().StartsWith(Magic))
            return "sihirli sözcük yanlış";
        var (version, headerSize) = ((ushort)Int(bytes, 8), (ushort)Int(bytes, 10));
        var mapSize = Int(bytes, 16);
        var sections = Int(bytes, 24);
        var bodyLength = Int(bytes, 28);
        if (version != ZoneBakeCodec.Version)
            return $"desteklenmeyen sürüm {version}";
        if (headerSize != HeaderSize || mapSize is < 1 or > MostPoints || (uint)sections > MostSections || bodyLength != bytes.Length - HeaderSize)
            return "başlık tutarsız";
        if (!bytes.AsSpan(HashOffset..HeaderSize).SequenceEqual(ComputeBodyHash(bytes)))
            return "SHA-256 tutmuyor";
        return bodyLength < sections * EntrySize ? "bölüm tablosu taşıyor" : null;
    }

    /// <summary>Notes where the section of a table entry lies; tells the fault of a bad one.</summary>
    private static string? Locate(Package package, int entry, int tableEnd)
    {
        var tag = TagName((uint)Int(package.Data, entry));
        var offset = Int(package.Data, entry + 8);
        var length = Int(package.Data, entry + 12);
        if (offset < tableEnd || length < 0 || (long)offset + length > package.Data.Length || offset % sizeof(int) != 0)
            return $"bölüm {tag} sınır dışı";
        switch (tag)
        {
            case "COLL":
                (package.CollisionOffset, package.CollisionLength) = (offset, length);
                return null;
            case "HGHT":
                package.HeightsOffset = offset;
                return GridFault(sizeof(float));
            case "TEVT":
                package.TileEventsOffset = offset;
                return GridFault(sizeof(short));
            case "WATR":
                package.WaterOffset = offset;
                return GridFault(sizeof(int));
            default:
                return null;
        }

        string? GridFault(long bytesPerPoint) => length == bytesPerPoint * package.MapSize * package.MapSize ? null : tag + " boyu";
    }

    private static int Int(byte[] bytes, int offset) => BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(offset));

    /// <summary>A checked file. An offset is −1 when there is no such section.</summary>
    public sealed class Package(string zone, byte[] data, int mapSize, float unitDist, string hashHex)
    {
        public readonly string Zone = zone;

        /// <summary>The whole file, as the host gave it.</summary>
        public readonly byte[] Data = data;

        /// <summary>Points along a side of the grid.</summary>
        public readonly int MapSize = mapSize;

        public readonly float UnitDist = unitDist;
        public readonly string HashHex = hashHex;
        public int HeightsOffset = -1;
        public int CollisionOffset = -1;
        public int CollisionLength;
        public int TileEventsOffset = -1;
        public int WaterOffset = -1;

        public float HeightAt(int i) => BinaryPrimitives.ReadSingleLittleEndian(Data.AsSpan(HeightsOffset + sizeof(float) * i));
    }
}
