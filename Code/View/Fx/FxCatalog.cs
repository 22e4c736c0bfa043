namespace Velquor.View;

/// <summary>The effects that have a template of the engine, by the name of their file.</summary>
public static class FxCatalog
{
    private static readonly Dictionary<string, FxCatalogAsset.Entry> s_Particles = [];
    private static FxCatalogAsset? s_Asset;
    private static bool s_AssetTried;

    /// <summary>None when the content has no catalog. It is asked for once.</summary>
    public static FxCatalogAsset? Asset
    {
        get
        {
            if (s_AssetTried)
                return s_Asset;
            s_AssetTried = true;
            s_Asset = FxCatalogRecord.Load();
            foreach (var entry in s_Asset?.entries ?? [])
            {
                if (!string.IsNullOrEmpty(entry?.name))
                    s_Particles[entry.BundleKey] = entry;
            }
            return s_Asset;
        }
    }

    public static FxCatalogAsset.Entry? Particle(string? bundleKey) =>
        !string.IsNullOrEmpty(bundleKey) && Asset != null ? s_Particles.GetValueOrDefault(bundleKey) : null;

    /// <summary>Whether the content has a template under an address.</summary>
    public static bool HasAddress(string key) => VisualCatalogs.HasKey<Template>(key);

    /// <summary>The key of an effect's file: FX/Skill/Fire.fxb has fx_skill_fire.</summary>
    public static string KeyOf(string? path) => OmbraChrVisual.KeyOf(path);

    /// <summary>The file that the table of effects names; none without such a row.</summary>
    public static string? FileOf(int fxId) => CGameBase.s_pTbl_FXSource.Find((uint)fxId)?.szFN;

    public static string? KeyOfId(int fxId) => FileOf(fxId) is { } file ? KeyOf(file) : null;

    /// <summary>Has the catalog read anew at its next use.</summary>
    [Reset(Lifetime.Host)]
    public static void Clear()
    {
        s_Particles.Clear();
        (s_Asset, s_AssetTried) = (null, false);
    }
}
