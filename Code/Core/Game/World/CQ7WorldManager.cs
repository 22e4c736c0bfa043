namespace Velquor.Core;

/// <summary>Owns the world of the zone that the player is in.</summary>
public sealed class CQ7WorldManager : CGameBase
{
    /// <summary>True until the first zone.</summary>
    public bool m_bIndoor = true;

    public CQ7WorldBase? m_pActiveWorld;

    public bool IsIndoor() => m_bIndoor;

    public CQ7WorldBase? GetActiveWorld() => m_pActiveWorld;

    /// <summary>
    /// Ends the world and builds a new one: that of the player's current zone, which has to be set before. The time of day goes on
    /// in it, or a night would begin in daylight until the server tells the time.
    /// </summary>
    public void InitWorld(int iZoneID)
    {
        Log.info("CQ7WorldManager::InitWorld Pre delete");
        var oldSky = (m_pActiveWorld as CQ7TerrainManager)?.m_pSky;
        m_pActiveWorld?.Dispose();
        Log.info("CQ7WorldManager::InitWorld Pre new Terrain ZoneID({})", iZoneID);
        (m_pActiveWorld, m_bIndoor) = (new CQ7TerrainManager(), false);
        m_pActiveWorld.InitWorld(iZoneID);
        if (oldSky is not { m_iYear: > 0 }) // the server has told no time yet
            return;
        oldSky.GetGameTime(out var year, out var month, out var day, out var hour, out var minute);
        m_pActiveWorld.SetGameTimeWithSky(year, month, day, hour, minute);
    }

    public void Tick() => m_pActiveWorld?.Tick();

    public override void Dispose()
    {
        m_pActiveWorld?.Dispose();
        m_pActiveWorld = null;
        base.Dispose();
    }
}
