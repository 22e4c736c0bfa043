namespace Velquor.View;

/// <summary>Fetches the baked file of a zone for the core, and keeps the last one: terrain and shapes ask for the same.</summary>
public static class ZoneBakeHost
{
    public const string KeyPrefix = "zonebake/";

    private static string? s_Zone;
    private static byte[]? s_Data;

    public static void Install() => Q7ZoneBake.HostZoneBake = Get;

    /// <summary>The file of a zone, or null; the same array until <see cref="Clear"/>.</summary>
    public static byte[]? Get(string? zone)
    {
        if (string.IsNullOrEmpty(zone))
            return null;
        if (zone == s_Zone)
            return s_Data;
        var handle = ContentLoader.LoadNow<DataAsset>(KeyPrefix + zone);
        (s_Zone, s_Data) = (zone, handle.Result?.Bytes.ToArray());
        if (handle.Valid)
            handle.Release();
        return s_Data;
    }

    /// <summary>Forgets the file, so that one which was changed or fetched since is seen.</summary>
    [Reset(Lifetime.Host)]
    public static void Clear()
    {
        (s_Zone, s_Data) = (null, null);
        Q7ZoneBake.ClearCache();
    }
}
