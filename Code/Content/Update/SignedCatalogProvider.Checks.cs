using System.Globalization;

namespace Velquor.Content;

// What published files must fulfil, and where their packages lie.
public static partial class SignedCatalogProvider
{
    private const int MostNameCharacters = 128;
    private const int Sha256Digits = 64;

    private static string? s_TransformPrefix;
    private static string? s_TransformTarget;
    private static Func<string, string>? s_PrevTransform;
    private static IAssetPackages? s_TransformInstalled;

    /// <summary>Whether a text may become one part of an address or a path, on any system.</summary>
    public static bool IsSafeName(string? s) =>
        s is { Length: > 0 and <= MostNameCharacters } and not "." && !s.Contains("..", StringComparison.Ordinal)
        && s.All(c => char.IsLetterOrDigit(c) || c is '-' or '.' or '_');

    /// <summary>What makes a manifest unfit for the version that was asked for and for this platform; null when nothing does.</summary>
    public static string? Validate(ContentManifest? m, string version, string platform)
    {
        if (m == null)
            return "okunamadı";
        if (m.format != ContentManifest.CurrentFormat)
            return string.Create(CultureInfo.InvariantCulture, $"biçim {m.format} (beklenen {ContentManifest.CurrentFormat})");
        if (m.version != version)
            return $"sürüm {m.version} ≠ işaretçi {version}";
        if (m.platform != platform)
            return $"platform {m.platform} ≠ {platform}";
        if (m.catalog == null || !IsSafeName(m.catalog.name) || m.catalog.sha256?.Length != Sha256Digits)
            return "katalog bilgisi eksik";
        if (string.IsNullOrEmpty(m.loadPath))
            return "loadPath yok";
        return m.files == null ? "dosya listesi yok" : null;
    }

    /// <summary>From now on, packages whose place begins with one text are sought under the other.</summary>
    public static void InstallTransform(string prefix, string target)
    {
        s_TransformPrefix = prefix;
        s_TransformTarget = target;
        if (HostPackages is not { } packages || s_TransformInstalled == packages)
            return;
        s_PrevTransform = packages.Rewrite;
        packages.Rewrite = Transform;
        s_TransformInstalled = packages;
    }

    /// <summary>Where a package lies now.</summary>
    public static string Transform(string location)
    {
        var place = s_PrevTransform?.Invoke(location) ?? location;
        return s_TransformPrefix != null && place.StartsWith(s_TransformPrefix, StringComparison.Ordinal)
            ? s_TransformTarget + place[s_TransformPrefix.Length..]
            : place;
    }

    [Reset(Lifetime.Host)]
    private static void ResetChecksStatics()
    {
        s_TransformPrefix = s_TransformTarget = null;
        s_PrevTransform = null;
        s_TransformInstalled = null;
    }
}
