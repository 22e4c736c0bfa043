using System.Text.Json;

namespace Velquor.Content;

/// <summary>
/// The small files of a content server as one run of the update reads them: pointers, manifests and signatures. Those of the last
/// version that came as a whole are kept, and stand in when there is no server. They pass the same checks as fresh ones.
/// </summary>
/// <param name="root">The address of the published content.</param>
/// <param name="file">Where they are kept.</param>
internal sealed class ContentDocuments(string root, string file)
{
    // One value for a run, so that no cache on the way answers with something old.
    private readonly string _bust = FormattableString.Invariant($"?t={DateTimeOffset.UtcNow.ToUnixTimeSeconds()}");
    private readonly Dictionary<string, SignedCatalogProvider.Fetch> _read = new(StringComparer.Ordinal);
    private Dictionary<string, byte[]>? _kept;

    /// <summary>The address of the published content, without a "/" at its end.</summary>
    public string Root { get; } = root.TrimEnd('/');

    /// <summary>Whether the kept files stand in for the server.</summary>
    public bool Offline => _kept != null;

    /// <summary>The request of a file by its address.</summary>
    public SignedCatalogProvider.Fetch Get(string url) => _read[url] = _kept == null
        ? new SignedCatalogProvider.Fetch(url + _bust)
        : new SignedCatalogProvider.Fetch(_kept.GetValueOrDefault(url));

    /// <summary>The request of a large file, which has its own place on this machine once it is here.</summary>
    public SignedCatalogProvider.Fetch GetLarge(string url, string sha256, long size, string place) => !Offline
        ? new SignedCatalogProvider.Fetch($"{url}?v={sha256[..16]}", size)
        : new SignedCatalogProvider.Fetch(File.Exists(place) ? File.ReadAllBytes(place) : null);

    /// <summary>What a file says; null when it cannot be read.</summary>
    public static T? Read<T>(byte[] json) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Goes on without the server; false when no version has come as a whole yet.</summary>
    public bool GoOffline()
    {
        try
        {
            _kept = File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, byte[]>>(File.ReadAllBytes(file)) : null;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.warn("Velquor: içerik — {}: {}", file, e.Message);
        }
        return Offline;
    }

    /// <summary>Keeps what was read, once everything that it describes is here.</summary>
    public void Keep()
    {
        if (Offline)
            return;
        try
        {
            var read = _read.Where(pair => pair.Value.Data != null).ToDictionary(pair => pair.Key, pair => pair.Value.Data!);
            WholeFile.Replace(file, JsonSerializer.SerializeToUtf8Bytes(read));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.warn("Velquor: içerik — {}: {}", file, e.Message); // the next run will need the server
        }
    }
}
