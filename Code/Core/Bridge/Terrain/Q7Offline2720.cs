using System.Buffers.Binary;

namespace Velquor.Core;

/// <summary>Lets the zone loaders read files of the generation 2720: another header, masked integers, and markers between the blocks.</summary>
public static class Q7Offline2720
{
    private const uint LongestMarker = 64;

    /// <summary>The integer at a place of the file, unmasked by nobody; <see cref="int.MinValue"/> outside of it.</summary>
    public static int PeekInt(FileReader file, long offset) =>
        file.Peek(offset, sizeof(int)) is { Length: sizeof(int) } bytes ? BinaryPrimitives.ReadInt32LittleEndian(bytes) : int.MinValue;

    /// <summary>Whether there are so many bytes at a place, all of them printable ASCII.</summary>
    public static bool Printable(FileReader file, long offset, int count) =>
        file.Peek(offset, count) is { IsEmpty: false } bytes && !bytes.ContainsAnyExceptInRange((byte)' ', (byte)'~');

    /// <summary>Whether the file begins with a name here, where older ones begin with a version and then a name.</summary>
    public static bool IsZoneHeader2720(FileReader file)
    {
        if (file.Remaining < 2 * sizeof(int))
            return false;
        var second = PeekInt(file, file.Position + sizeof(int));
        if ((uint)second <= LongestMarker && Printable(file, file.Position + 2 * sizeof(int), second))
            return false;
        return (uint)PeekInt(file, file.Position) <= LongestMarker;
    }

    /// <summary>Reads the header, and leaves the reader unmasking.</summary>
    public static void ReadZoneHeader(FileReader file, out int version)
    {
        file.XorKey = 0;
        file.Read(out uint length);
        if (length > LongestMarker)
            throw new Q7RuntimeError("2720 zone file: invalid name length in header");
        file.Skip(length, "name");
        file.XorKey = FileReader.XorKey2720;
        file.Read(out version);
    }

    public static void SkipNameMarker(FileReader file)
    {
        file.Read(out uint length);
        if (length > LongestMarker)
            throw new Q7RuntimeError($"2720 zone file: expected a name marker, got length {length}");
        file.Skip(length, "name marker");
    }

    /// <summary>Reads an integer as it is stored.</summary>
    public static uint ReadRawUInt(FileReader file)
    {
        var key = file.XorKey;
        file.XorKey = 0;
        file.Read(out uint value);
        file.XorKey = key;
        return value;
    }

    /// <summary>The folder of the client that a zone file belongs to; null for a relative path.</summary>
    public static string? ClientRootOf(string? szZoneFilePath)
    {
        if (string.IsNullOrEmpty(szZoneFilePath) || !IsRooted(szZoneFilePath))
            return null;
        var path = szZoneFilePath.Replace('/', '\\');
        var end = path.LastIndexOf(@"\zones\", StringComparison.OrdinalIgnoreCase);
        if (end <= 0 && path.LastIndexOf('\\') is > 0 and var folder)
            end = path.LastIndexOf('\\', folder - 1);
        return end > 0 ? path[..end] : null;
    }

    /// <summary>Until the result is disposed, files that the content lacks are looked for in a client's folder.</summary>
    public static SourceRestore? FallbackToClientRoot(string? root)
    {
        if (string.IsNullOrEmpty(root) || FileIO.FileSource is not { } source)
            return null;
        FileIO.FileSource = path => source(path) ?? (Under(root, WithoutDataRoot(path)) is { } other ? source(other) : null);
        return new SourceRestore(source);
    }

    /// <summary>Whether a path names a drive or a server.</summary>
    internal static bool IsAbsolute(string path) => path is [_, ':', ..] or ['\\', '\\', ..] or ['/', '/', ..];

    internal static bool IsRooted(string path) => IsAbsolute(path) || path is ['\\' or '/', ..];

    /// <summary>The path of a name inside a folder; null when the name, which comes from a file, would lead out of it.</summary>
    internal static string? Under(string root, string name)
    {
        var leavesRoot = IsAbsolute(name) || name.Split('\\', '/').Any(part => part.Trim() == "..");
        return name.Length == 0 || leavesRoot ? null : root + "\\" + name.TrimStart('\\', '/');
    }

    private static string WithoutDataRoot(string path) =>
        path.StartsWith(CQ7Base.s_szPath, StringComparison.OrdinalIgnoreCase) ? path[CQ7Base.s_szPath.Length..] : path;

    /// <summary>Puts the earlier way of reading files back.</summary>
    public sealed class SourceRestore(Func<string, byte[]?> previous) : IDisposable
    {
        private readonly Func<string, byte[]?> m_pfnPrev = previous;

        public void Dispose() => FileIO.FileSource = m_pfnPrev;
    }
}
