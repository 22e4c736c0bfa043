namespace Velquor.Core;

// Zones and effects that are no legacy content: their catalogs add rows to the tables, but never replace one.
public partial class CGameBase
{
    /// <summary>The catalog of zones of the host's content, if it has one.</summary>
    public static Func<ZoneCatalog?>? HostZoneCatalog;

    /// <summary>The catalog of effects of the host's content, if it has one.</summary>
    public static Func<FxCatalogAsset?>? HostFxCatalog;

    /// <summary>Adds the zones of the catalog that the table lacks.</summary>
    public static void AddCatalogZones25()
    {
        var added = 0;
        foreach (var entry in HostZoneCatalog?.Invoke()?.entries ?? [])
        {
            if (entry is not { zoneId: > 0 } || string.IsNullOrEmpty(entry.name))
                continue;
            var id = (uint)entry.zoneId;
            if (s_pTbl_Zones.Find(id) is { } taken)
            {
                Log.warn("[Velquor] ZoneCatalog: {} kimliği {} Zones tablosunda dolu ({}) — satır eklenmedi", entry.name, id, taken.szTerrainFN);
                continue;
            }
            s_pTbl_Zones.m_Datas.Add(id, new __TABLE_ZONE
            {
                dwID = id,
                szTerrainFN = ZoneCatalog.TerrainFileName(entry.name),
                szName = string.IsNullOrEmpty(entry.displayName) ? entry.name : entry.displayName,
                szObjectPostDataFN = $@"zones\{entry.name}.opd",
                szMiniMapFN = entry.minimapFile ?? "",
                szSkySetting = entry.skyFile ?? "",
                bIndicateEnemyPlayer = entry.indicateEnemyPlayer ? 1 : 0,
            });
            added++;
        }
        if (added == 0)
            return;
        s_pTbl_Zones.InvalidateIndex();
        CLogWriter.Write("ZoneCatalog: {} yeni harita satırı eklendi", added);
    }

    /// <summary>Adds the effects of the catalog that the table lacks.</summary>
    public static void AddCatalogFx25()
    {
        var added = 0;
        foreach (var entry in HostFxCatalog?.Invoke()?.entries ?? [])
        {
            if (entry is not { fxId: > 0 } || string.IsNullOrEmpty(entry.name))
                continue;
            var id = (uint)entry.fxId;
            if (s_pTbl_FXSource.Find(id) is { } taken)
            {
                if (!taken.szFN.Equals(entry.BundleKey, StringComparison.OrdinalIgnoreCase))
                    Log.warn("[Velquor] FxCatalog: {} kimliği {} fx.tbl'de dolu ({}) — satır eklenmedi", entry.name, id, taken.szFN);
                continue;
            }
            s_pTbl_FXSource.m_Datas.Add(id, new __TABLE_FX
            {
                dwID = id,
                szName = entry.name,
                szFN = entry.BundleKey,
                dwSoundID = (uint)Math.Max(0, entry.soundId),
                byAOE = entry.aoe,
            });
            added++;
        }
        if (added == 0)
            return;
        s_pTbl_FXSource.InvalidateIndex();
        CLogWriter.Write("FxCatalog: {} yeni efekt satırı eklendi", added);
    }

    [Reset(Lifetime.Host)]
    private static void ResetCatalogsStatics()
    {
        HostZoneCatalog = null;
        HostFxCatalog = null;
    }
}
