/*
 * Loads replacement texture arrays for a zone and swaps them into the materials of its scene,
 * where the graphics card lacks Bc1 or Bc7. Prefetch starts the loads, Apply starts those still
 * lacking and swaps each array in once it is done, and Release gives the handles back. All three
 * take their keys from Wanted and share s_Loaded, which holds one handle a key. A load that ends
 * after the release changes no material.
 */
using System.Globalization;

namespace Velquor.View;

/// <summary>Gives a zone's ground other texture arrays on a device that cannot read the desktop's compressed ones.</summary>
public static class ZoneMobileTextures
{
    public const string KeyPrefix = "zonemobile/", TileArrayProperty = "_TileArray";
    public const string ColorMapKeyPrefix = "zonemobilecm/", ColorMapProperty = "_ColorMapArray";

    private static readonly int s_ColorMap = Shader.Id(ColorMapProperty);
    private static readonly Dictionary<string, AssetHandle<TextureArray>> s_Loaded = new(StringComparer.Ordinal);
    internal static bool? s_Need, s_NeedCm;

    /// <summary>
    /// The card is asked once and the answer kept until Reset sets it back to null.
    /// </summary>
    public static bool Needed => s_Need ??= !Graphics.Supports(TextureFormat.Bc1);

    public static bool ColorMapNeeded => s_NeedCm ??= !Graphics.Supports(TextureFormat.Bc7);

    /// <summary>Whether some are still being loaded.</summary>
    internal static bool AreComing => s_Loaded.Values.Any(static load => !load.Done);

    /// <summary>Starts to load them, side by side with the scene.</summary>
    public static void Prefetch(string? zone)
    {
        foreach (var (key, colorMap) in Wanted(zone))
        {
            // Without a copy the zone's own colour map may do, which the scene will tell.
            if (!colorMap || Assets.Has<TextureArray>(key))
                Begin(key);
        }
    }

    /// <summary>Puts them into the scene's materials, now or when they have come.</summary>
    public static void Apply(Scene scene, string? zone)
    {
        foreach (var (key, colorMap) in Wanted(zone))
        {
            // A colour map is passed over only when there is no copy of it and the card reads the
            // scene's own. If the card cannot, the key still goes to WhenReady, which logs the
            // warning.
            if (!colorMap || Assets.Has<TextureArray>(key) || !ReadsColorMaps(scene))
                WhenReady(scene, zone!, key, colorMap);
        }
    }

    public static void Release(string? zone)
    {
        // The handle leaves the table as it is released, so a second release of the zone finds
        // nothing to do.
        foreach (var (key, _) in Wanted(zone))
            if (s_Loaded.Remove(key, out var load))
                load.Release();
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        s_Loaded.Clear();
        s_Need = s_NeedCm = null;
    }

    /// <summary>
    /// Zone "Ab" on a card with neither format gives "zonemobilecm/ab", then "zonemobile/ab"; with
    /// both formats it gives nothing.
    /// </summary>
    private static IEnumerable<(string Key, bool ColorMap)> Wanted(string? zone)
    {
        if (string.IsNullOrEmpty(zone))
            yield break;
        if (ColorMapNeeded)
            yield return (ColorMapKeyPrefix + zone.ToLowerInvariant(), true);
        if (Needed)
            yield return (KeyPrefix + zone.ToLowerInvariant(), false);
    }

    // Whether the card reads the colour maps that the scene came with.
    private static bool ReadsColorMaps(Scene scene) => scene.All<Renderer>().SelectMany(static renderer => renderer.Materials)
        .All(static material => !material || material.GetTexture(s_ColorMap) is not { } map || Graphics.Supports(map.Format));

    private static void Begin(string key)
    {
        try
        {
            // However often a zone is asked for, a key is loaded once, so that one release
            // balances it. A missing key leaves no entry, which WhenReady then reports.
            if (!s_Loaded.ContainsKey(key))
                s_Loaded[key] = Assets.Load<TextureArray>(key);
        }
        catch (KeyMissing e)
        {
            EngineLog.Warn($"Velquor: bölge mobil dokusu yüklenemedi ({key}): {e.Message}");
        }
    }

    private static void WhenReady(Scene scene, string zone, string key, bool colorMap)
    {
        Begin(key);
        if (!s_Loaded.TryGetValue(key, out var load) || !load.Valid)
            Missing(key, colorMap);
        else if (load.Done)
            Arrived(load);
        else
            load.Completed(Arrived);

        void Arrived(AssetHandle<TextureArray> done)
        {
            // Handles are equal only when they share one hold, so a newer load of the same key,
            // begun after a release, does not match this one either.
            if (!scene.Loaded || s_Loaded.GetValueOrDefault(key) != load)
                return; // the zone was left meanwhile
            if (done.Result is { } array)
                Swap(scene, zone, array, colorMap);
            else
                Missing(key, colorMap);
        }
    }

    // A material without a colour map is meant to have none.
    private static void Swap(Scene scene, string zone, TextureArray array, bool colorMap)
    {
        var (property, count) = (Shader.Id(colorMap ? ColorMapProperty : TileArrayProperty), 0);
        foreach (var material in scene.All<Renderer>().SelectMany(static renderer => renderer.Materials))
        {
            if (!material || !material.Has(property))
                continue;
            var held = material.GetTexture(property);
            // A material that several renderers share holds the array after its first turn, so it
            // is counted once.
            if (ReferenceEquals(held, array) || colorMap && !held)
                continue;
            material.SetTexture(property, array);
            count++;
        }
        if (!colorMap)
            EngineLog.Info(string.Create(CultureInfo.InvariantCulture,
                $"Velquor: bölge {zone} arazi karo dizisi mobil kopyaya çevrildi ({count} malzeme, {array.Layers} karo)"));
    }

    private static void Missing(string key, bool colorMap) => EngineLog.Warn(colorMap
        ? $"Velquor: bölge mobil renk haritası yok ({key}) — uzak arazi bu GPU'da çizilemez"
        : $"Velquor: bölge mobil karo dizisi yok ({key}) — arazi dokusu bu GPU'da çizilemez");
}
