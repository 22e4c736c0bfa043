namespace Velquor.Core;

/// <summary>The world of one zone: its terrain, shapes, sky and birds.</summary>
public sealed partial class CQ7TerrainManager : CQ7WorldBase
{
    /// <summary>Asks the host for the scene of a zone, by its number and terrain file; for −1 to take the scene away.</summary>
    public static Action<int, string?>? HostLoadZoneVisual;

    /// <summary>Whether the scene that the host was asked for last is still on its way; it is not once it stands, or cannot come.</summary>
    public static Func<bool>? HostZoneVisualComing;

    // All four are null once the world is disposed.
    public CQ7Terrain? m_pTerrain = new() { LoadStep = ZoneLoadStatus.Show };
    public CQ7ShapeMgr? m_pShapes = new CQ7ClientShapeMgr();
    public CQ7SkyMng? m_pSky = new();
    public CBirdMng? m_pBirdMng = new();

    /// <summary>The name in a path, without folders and extension.</summary>
    public static string SplitPathFName(string? path)
    {
        var name = path.AsSpan(path.AsSpan().LastIndexOfAny('\\', '/') + 1);
        return (name.LastIndexOf('.') is >= 0 and var dot ? name[..dot] : name).ToString();
    }

    /// <summary>Loads the player's current zone; the number only serves the log.</summary>
    public override void InitWorld(int iZoneID)
    {
        if (CurrentZone() is not { } zone)
        {
            Log.warn("Null Zone Data : {}", iZoneID);
            return;
        }
        using var pause = CollectionPause.Begin();
        LoadTerrain(zone);
        HostLoadZoneVisual?.Invoke((int)zone.dwID, zone.szTerrainFN);
        LoadColorMap(zone);
        LoadShapes(zone);
        using var step = VelquorMarkers.Sample(VelquorMarkers.BolgeGok);
        LoadBirds($@"misc\bird\{SplitPathFName(zone.szTerrainFN)}_Bird.lst");
        if (!m_pSky!.LoadFromFile(zone.szSkySetting))
            m_pSky.LoadPlainDay();
        m_pSky.m_iHourFix = zone.iFixedSundDirection;
    }

    public override void Tick()
    {
        using (VelquorMarkers.Sample(VelquorMarkers.DunyaArazi))
            m_pTerrain?.Tick();
        using (VelquorMarkers.Sample(VelquorMarkers.DunyaSekil))
            m_pShapes?.Tick();
        using (VelquorMarkers.Sample(VelquorMarkers.DunyaGok))
            m_pSky?.Tick();
        using (VelquorMarkers.Sample(VelquorMarkers.DunyaKus))
            m_pBirdMng?.Tick();
    }

    public override void Dispose()
    {
        m_pTerrain?.Dispose();
        m_pShapes?.Dispose();
        m_pSky?.Dispose();
        m_pBirdMng?.Dispose();
        m_pTerrain = null;
        m_pShapes = null;
        m_pSky = null;
        m_pBirdMng = null;
        base.Dispose();
    }

    internal static bool IsVisualComing => HostZoneVisualComing?.Invoke() == true;

    /// <summary>The table's row of the zone that the player is in.</summary>
    internal static __TABLE_ZONE? CurrentZone() =>
        CGameBase.s_pPlayer is { } player ? CGameBase.s_pTbl_Zones.Find((uint)player.m_InfoExt.iZoneCur) : null;

    [Reset(Lifetime.Host)]
    private static void Reset() => (HostLoadZoneVisual, HostZoneVisualComing) = (null, null);

    private void LoadTerrain(__TABLE_ZONE zone)
    {
        using var step = VelquorMarkers.Sample(VelquorMarkers.BolgeArazi);
        CQ7Terrain.s_bVisualByHost25 = CQ7Terrain.HostZoneSceneExists?.Invoke(zone.szTerrainFN) == true;
        m_pTerrain!.LightMapFile = zone.szLightMapFN;
        if (!m_pTerrain.LoadFromFile(zone.szTerrainFN))
            m_pTerrain.LoadFromBake25(zone.szTerrainFN);
    }

    private void LoadColorMap(__TABLE_ZONE zone)
    {
        using var step = VelquorMarkers.Sample(VelquorMarkers.BolgeRenk);
        try
        {
            m_pTerrain!.LoadColorMap(zone.szColorMapFN);
        }
        catch (Exception e)
        {
            Log.warn("LoadColorMap failed ({}): {}", zone.szColorMapFN, e.Message);
            Log.Fault(e);
        }
    }

    private void LoadShapes(__TABLE_ZONE zone)
    {
        using var step = VelquorMarkers.Sample(VelquorMarkers.BolgeSekil);
        m_pShapes!.Release();
        if (!m_pShapes.LoadFromFile(zone.szObjectPostDataFN))
            m_pShapes.LoadFromBake25(zone.szTerrainFN);
    }

    // A zone can do without birds, but not without the sky that is loaded after them.
    private void LoadBirds(string list)
    {
        try
        {
            m_pBirdMng!.LoadFromFile(list);
        }
        catch (Exception e)
        {
            Log.warn("{} - Failed to read file ({})", list, e.Message);
            Log.Fault(e);
        }
    }
}
