namespace Velquor.View;

// The addresses of what belongs to a zone: the same name behind several beginnings.
public static partial class ZonePrefetch
{
    private const string ScenePrefix = "zone/";

    private static readonly string[] s_ZoneKeyPrefixes = [ScenePrefix, "zonebake/", "zonemobile/", "zonemobilecm/"];

    /// <summary>The zone of an address; null for an address of something else.</summary>
    public static string? ZoneOfKey(string? key) =>
        key != null && Array.Find(s_ZoneKeyPrefixes, prefix => key.Length > prefix.Length && key.StartsWith(prefix, StringComparison.Ordinal)) is { } found
            ? key[found.Length..].ToLowerInvariant()
            : null;

    /// <summary>Everything that belongs to zones.</summary>
    public static List<string> ZoneLabelKeys() => [.. Assets.Locate(SourcePrefetch.ZoneLabel).Select(location => location.Key).Distinct()];

    /// <summary>What of it everybody needs, among it all that belongs to no single zone.</summary>
    public static List<string> CoreKeysOf(IEnumerable<string> zoneLabelKeys) =>
        [.. zoneLabelKeys.Where(key => ZoneOfKey(key) is not { } zone || CoreZones.Contains(zone))];

    /// <summary>What everybody needs of the installed content.</summary>
    public static List<string> CoreKeys() => CoreKeysOf(ZoneLabelKeys());

    private static List<string> KeysOf(string zone) =>
        [.. s_ZoneKeyPrefixes.Select(prefix => prefix + zone).Where(SourcePrefetch.LabelKnown)];
}
