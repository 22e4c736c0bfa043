namespace Velquor.Core;

/// <summary>What terrain and object files have in common: two format versions that are tried in turn, and their headers.</summary>
internal static class ZoneFileVersions
{
    public const int WithHeader = 1264;
    public const int WithoutHeader = 1098;

    private const uint NewestHeader = 2;
    private const uint LongestName = 30;

    /// <summary>Loads the file as one version after the other; <paramref name="empty"/> undoes a try that failed.</summary>
    public static bool TryEach(CQ7BaseFileAccess target, FileReader reader, string owner, Action prepare, Action empty)
    {
        var (name, start) = (target.m_szFileName, reader.Position);
        foreach (var version in (ReadOnlySpan<int>)[WithHeader, WithoutHeader])
        {
            prepare();
            (target.m_szFileName, target.m_iFileFormatVersion) = (name, version);
            if (Try(target, reader) is not { } fault)
                return true;
            Log.warn("{}: Failed to load {} for format version {} ({}).", owner, name, version, fault);
            empty();
            target.m_szFileName = name;
            reader.Seek(start, (int)SeekOrigin.Begin);
        }
        Log.warn("{}: Failed to load {} - unsupported.", owner, name);
        return false;
    }

    /// <summary>Reads the header that the target's format version has. True for a file of the generation 2720, whose integers stay masked.</summary>
    public static bool ReadHeader(CQ7BaseFileAccess target, FileReader reader, string owner, out int version)
    {
        (reader.XorKey, version) = (0, 0);
        if (target.m_iFileFormatVersion < WithHeader)
            return false;
        var is2720 = Q7Offline2720.IsZoneHeader2720(reader);
        if (is2720)
            Q7Offline2720.ReadZoneHeader(reader, out version);
        else
            reader.Read(out version);
        if ((uint)version > NewestHeader)
            throw new Q7RuntimeError(owner + ": invalid version in header");
        if (is2720)
            return true;
        reader.Read(out uint length);
        if (length > LongestName)
            throw new Q7RuntimeError(owner + ": invalid name length in header");
        target.m_szName = reader.ReadString((int)length);
        return false;
    }

    private static string? Try(CQ7BaseFileAccess target, FileReader reader)
    {
        try
        {
            return target.Load(reader) ? null : "Load() failed";
        }
        catch (Exception e)
        {
            return e.Message;
        }
    }
}
