/*
 * Forwards the queries and drawing calls of CQ7WorldBase to the terrain, shapes, sky and birds
 * that the rest of the class creates, loads and disposes. Those components exist from construction
 * on, so a call before InitWorld reaches ones that have loaded nothing. Dispose sets them to null;
 * from then on a call returns NoGround, false, null, white or float.MinValue, or does nothing.
 */
using static Velquor.Core.Q7TerrainDef;

namespace Velquor.Core;

// Each question goes to the component that knows; a disposed world has none, and finds nothing.
public sealed partial class CQ7TerrainManager
{
    public override CQ7Terrain? GetTerrainRef() => m_pTerrain;

    public override CQ7SkyMng? GetSkyRef() => m_pSky;

    /// <summary>
    /// Without a terrain the eye stays where the caller put it.
    /// </summary>
    public override bool CheckCollisionCameraWithTerrain(ref __Vector3 eye, __Vector3 target, float near) =>
        m_pTerrain?.CheckCollisionCamera(ref eye, target, near) ?? false;

    /// <summary>
    /// With NoGround here and from the shapes, GetHeightAround finds its floor no higher than the
    /// terrain, and so returns NoGround too.
    /// </summary>
    public override float GetHeightWithTerrain(float x, float z) => m_pTerrain?.GetHeight(x, z) ?? NoGround;

    public override bool PickWideWithTerrain(int x, int y, out __Vector3 picked)
    {
        // An out parameter must be set on each path, and without a terrain the && skips PickWide.
        picked = default;
        return m_pTerrain != null && m_pTerrain.PickWide(x, y, out picked);
    }

    public override bool CheckCollisionWithTerrain(__Vector3 position, ref __Vector3 direction, float speed, Span<__Vector3> vCol = default) =>
        m_pTerrain?.CheckCollision(position, ref direction, speed, vCol) ?? false;

    /// <summary>
    /// With a terrain the normal is overwritten; without one the caller's value stays, so it has to
    /// hold something usable before the call.
    /// </summary>
    public override void GetNormalWithTerrain(float x, float z, ref __Vector3 normal) => m_pTerrain?.GetNormal(x, z, out normal);

    /// <summary>
    /// NoGround is no width: compare before calculating with it.
    /// </summary>
    public override float GetWidthByMeterWithTerrain() => m_pTerrain?.GetWidthByMeter() ?? NoGround;

    public override bool IsInTerrainWithTerrain(float x, float z) => m_pTerrain?.IsInTerrain(x, z) ?? false;

    public override bool CheckInclineWithTerrain(__Vector3 position, __Vector3 direction, float limit) =>
        m_pTerrain?.CheckIncline(position, direction, limit) ?? false;

    public override bool CheckCollisionCameraWithShape(ref __Vector3 eye, __Vector3 target, float near) =>
        m_pShapes?.CheckCollisionCamera(ref eye, target, near) ?? false;

    public override float GetHeightNearstPosWithShape(__Vector3 position, Span<__Vector3> vNormal = default) =>
        m_pShapes?.GetHeightNearstPos(position, vNormal) ?? NoGround;

    public override void RenderCollisionWithShape(__Vector3 position) => m_pShapes?.RenderCollision(position);

    /// <summary>
    /// MsgRecv_Warp takes the greater of this and the terrain's height, so that a player can arrive
    /// on top of a shape.
    /// </summary>
    public override float GetHeightWithShape(float x, float z, Span<__Vector3> vNormal = default) =>
        m_pShapes?.GetHeight(x, z, vNormal) ?? NoGround;

    public override CQ7Shape? ShapeGetByIDWithShape(int eventId) => m_pShapes?.ShapeGetByID(eventId);

    public override CQ7Shape? PickWithShape(int x, int y, bool mustHaveEvent, Span<__Vector3> vPick = default) =>
        m_pShapes?.Pick(x, y, mustHaveEvent, vPick);

    public override bool CheckCollisionWithShape(
        __Vector3 position, __Vector3 direction, float length,
        Span<__Vector3> vCol = default, Span<__Vector3> vNormal = default, Span<__Vector3> vCorners = default) =>
        m_pShapes?.CheckCollision(position, direction, length, vCol, vNormal, vCorners) ?? false;

    public override void RenderTerrain() => m_pTerrain?.Render();

    public override void RenderShape() => m_pShapes?.Render();

    /// <summary>
    /// White replaces the 0 that the base class returns here.
    /// </summary>
    public override uint GetSkyColorWithSky() => m_pSky?.GetSkyColor() ?? White;

    /// <summary>
    /// float.MinValue means that there is no sky, as in the base class; it is not an angle.
    /// </summary>
    public override float GetSunAngleByRadinWithSky() => m_pSky?.GetSunAngleByRadin() ?? float.MinValue;

    public override void RenderWeatherWithSky() => m_pSky?.RenderWeather();

    /// <summary>
    /// Besides the server's time packet, CQ7WorldManager.InitWorld calls this, to carry the old
    /// sky's time into a new world.
    /// </summary>
    public override void SetGameTimeWithSky(int year, int month, int day, int hour, int minute) =>
        m_pSky?.SetGameTime(year, month, day, hour, minute);

    public override void SetWeatherWithSky(int weather, int percentage) => m_pSky?.SetWeather(weather, percentage);

    public override uint GetLightDiffuseColorWithSky(int light) => m_pSky?.GetLightDiffuseColor(light) ?? White;

    public override uint GetLightAmbientColorWithSky(int light) => m_pSky?.GetLightAmbientColor(light) ?? White;

    public override uint GetFogColorWithSky() => m_pSky?.GetFogColor() ?? White;

    public override void RenderSky() => m_pSky?.Render();

    /// <summary>
    /// LoadBirds catches a failed load, so the manager can be there without its list.
    /// </summary>
    public override void RenderBirdMgr() => m_pBirdMng?.Render();

    /// <summary>
    /// Makes the same call as RenderWeatherWithSky; a frame that uses both asks the sky for its
    /// weather twice.
    /// </summary>
    public override void RenderSkyWeather() => m_pSky?.RenderWeather();
}
