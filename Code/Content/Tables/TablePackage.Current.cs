namespace Velquor.Content;

// The package that every table read uses, and the account of what was read from it.
public sealed partial class TablePackage
{
    private static readonly List<string> s_MissNames = [];
    private static readonly HashSet<string> s_Reported = new(StringComparer.OrdinalIgnoreCase);
    private static bool s_NoPackageReported;

    /// <summary>The package that every table read uses, or null.</summary>
    public static TablePackage? Current { get; private set; }

    /// <summary>How often another package has become the current one: whoever keeps what he has read reads it anew when this has changed.</summary>
    /// <remarks>The language tells less, since its package may come a while after it.</remarks>
    public static int Changes { get; private set; }

    /// <summary>Tables read from the current package; the table loaders raise it.</summary>
    public static int Hits { get; set; }

    /// <summary>Calls of <see cref="ReportMiss"/> since the package was installed.</summary>
    public static int Misses { get; private set; }

    /// <summary>Calls of <see cref="ReportFailure"/> since the package was installed.</summary>
    public static int Failures { get; private set; }

    /// <summary>Every table reported missing or unreadable, once each, in the order first reported.</summary>
    public static IReadOnlyList<string> MissNames => s_MissNames;

    /// <summary>Told of every read: logical name, request, size in bytes (-1 for a miss, -2 for a failure).</summary>
    public static Action<string?, string?, int>? ReadObserver { get; set; }

    /// <summary>Installs the package that table reads use from now on, or none, and starts its account at zero.</summary>
    public static void SetCurrent(TablePackage? package)
    {
        Current = package;
        Changes++;
        Hits = 0;
        Misses = 0;
        Failures = 0;
        s_MissNames.Clear();
        s_Reported.Clear();
        s_NoPackageReported = false;
    }

    /// <summary>Counts a table that was asked for and is not there, and logs it the first time.</summary>
    public static void ReportMiss(string? logical, string? request)
    {
        Misses++;
        ReadObserver?.Invoke(logical, request, -1);
        if (Current is null && !s_NoPackageReported)
        {
            s_NoPackageReported = true;
            Log.error("[Velquor] tablo paketi yüklü değil — tablolar boş kalır (oyuncu: içerik güncelleyicisi -content; "
                + "editör: yerel raf Tools/Ops/out/raf/content/tables, Data -content-tables)");
        }
        if (Remember(logical) && Current is not null)
            Log.error("[Velquor] tablo paketinde yok: {} ({}) — tablo boş; table_map.json'a eklenip paket yeniden üretilmeli", logical ?? "", request ?? "");
    }

    /// <summary>Counts a table whose bytes could not be used, and logs it the first time.</summary>
    public static void ReportFailure(string? logical, string? request)
    {
        Failures++;
        ReadObserver?.Invoke(logical, request, -2);
        if (Remember(logical))
            Log.error("[Velquor] tablo paketi: {} okunamadı ({}) — tablo boş (paket / istemci yapısı uyumsuz)", logical ?? "", request ?? "");
    }

    /// <summary>The name under which a package holds the table of a legacy path: "Item_Org" for "Data\Item_Org_us.tbl".</summary>
    public static string? LogicalName(string? path)
    {
        if (string.IsNullOrEmpty(path))
            return null;
        var name = FileStem(path);
        return EndsInLanguage(name) ? name[..^3] : name;
    }

    /// <summary>Whether the file name of a legacy path ends in a language: "_us" or "_tk".</summary>
    public static bool HasLangSuffix(string? path) => !string.IsNullOrEmpty(path) && EndsInLanguage(FileStem(path));

    private static string FileStem(string path)
    {
        var name = path[(path.AsSpan().LastIndexOfAny('/', '\\') + 1)..];
        var dot = name.LastIndexOf('.');
        return dot > 0 ? name[..dot] : name;
    }

    private static bool EndsInLanguage(string name) =>
        name.EndsWith("_us", StringComparison.OrdinalIgnoreCase) || name.EndsWith("_tk", StringComparison.OrdinalIgnoreCase);

    private static bool Remember(string? logical)
    {
        var name = logical ?? "";
        if (!s_Reported.Add(name))
            return false;
        s_MissNames.Add(name);
        return true;
    }

    [Reset(Lifetime.Host)]
    private static void ResetCurrentStatics()
    {
        s_NoPackageReported = false;
        Current = null;
        Hits = Misses = Failures = 0;
        ReadObserver = null;
        s_MissNames.Clear();
        s_Reported.Clear();
    }
}
