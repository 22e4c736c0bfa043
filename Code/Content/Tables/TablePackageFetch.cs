using System.Globalization;
using System.Text.Json;

namespace Velquor.Content;

/// <summary>Gets the table package of the player's language: from the content that came with the client, or from the server.</summary>
public static partial class TablePackageFetch
{
    /// <summary>The folder of the table packages, wherever content lies.</summary>
    public const string Folder = "tables";

    private const string English = "en", Turkish = "tr";

    /// <summary>The code of the player's language, "tr" or "en".</summary>
    public static Func<string>? HostLanguage;

    /// <summary>The language whose package is wanted: English unless the client says otherwise.</summary>
    public static string PackageLang => HostLanguage?.Invoke() ?? English;

    /// <summary>The folder of the table packages: current.json, and a folder for each content version.</summary>
    public static string LocalTablesRoot => ContentFolders.InBuiltIn(Folder);

    /// <summary>Makes the package of the player's language the current one. False, with the reason, when that fails.</summary>
    public static bool TryLoadLocal(out string info)
    {
        var pointerFile = Path.Combine(LocalTablesRoot, "current.json");
        if (!File.Exists(pointerFile))
        {
            info = $"yerel tablo paketi yok ({pointerFile})";
            return false;
        }
        try
        {
            var version = Read<TablePackagePointer>(pointerFile)?.contentVersion ?? 0;
            var folder = Path.Combine(LocalTablesRoot, version.ToString(CultureInfo.InvariantCulture));
            var manifest = Read<TablePackageManifest>(Path.Combine(folder, "manifest.json"));
            var lang = PackageLang;
            if (Validate(manifest, version, lang) is { } reason)
            {
                info = "yerel tablo manifesti: " + reason;
                return false;
            }

            var file = manifest!.files!.For(lang)!;
            var package = TablePackage.Load(Path.Combine(folder, file.name!), file.sha256);
            if (package.ContentVersion != version)
            {
                info = Text($"paket sürümü {package.ContentVersion} ≠ manifest {version}");
                return false;
            }
            TablePackage.SetCurrent(package);
            info = Text($"tablo paketi {version} {package.Lang} ({package.Count} tablo, gömülü)");
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException or InvalidDataException)
        {
            info = "yerel tablo paketi okunamadı: " + e.Message;
            return false;
        }
    }

    /// <summary>What makes a manifest unfit for a content version and a language; null when nothing does.</summary>
    public static string? Validate(TablePackageManifest? manifest, long version, string lang)
    {
        if (manifest == null)
            return "okunamadı";
        if (manifest.format != 1)
            return Text($"biçim {manifest.format} (beklenen 1)");
        if (manifest.contentVersion != version)
            return Text($"sürüm {manifest.contentVersion} ≠ işaretçi {version}");
        var file = manifest.files?.For(lang);
        if (file == null || !SignedCatalogProvider.IsSafeName(file.name))
            return $"dil dosyası yok ({lang})";
        return file.sha256?.Length != 64 || file.size < 1 ? "dosya özeti eksik" : null;
    }

    private static T? Read<T>(string path) => JsonSerializer.Deserialize<T>(File.ReadAllBytes(path));

    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
