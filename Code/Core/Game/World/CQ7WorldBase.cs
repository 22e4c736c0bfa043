namespace Velquor.Core;

/// <summary>What the game may ask of the world: its ground, its shapes and its sky. Span outputs are optional, and written from element 0.</summary>
public abstract class CQ7WorldBase : CQ7BaseFileAccess
{
    protected const uint White = 0xFFFFFFFF;

    public abstract CQ7Terrain? GetTerrainRef();

    public abstract CQ7SkyMng? GetSkyRef();

    public abstract void InitWorld(int iZoneID);

    public abstract void Tick();

    /// <inheritdoc cref="CQ7Terrain.CheckCollisionCamera"/>
    public abstract bool CheckCollisionCameraWithTerrain(ref __Vector3 eye, __Vector3 target, float near);

    /// <inheritdoc cref="CQ7Terrain.GetHeight"/>
    public abstract float GetHeightWithTerrain(float x, float z);

    /// <inheritdoc cref="CQ7Terrain.PickWide"/>
    public abstract bool PickWideWithTerrain(int x, int y, out __Vector3 picked);

    /// <inheritdoc cref="CQ7Terrain.CheckCollision"/>
    public abstract bool CheckCollisionWithTerrain(__Vector3 position, ref __Vector3 direction, float speed, Span<__Vector3> vCol = default);

    /// <inheritdoc cref="CQ7Terrain.GetNormal"/>
    public abstract void GetNormalWithTerrain(float x, float z, ref __Vector3 normal);

    public abstract float GetWidthByMeterWithTerrain();

    /// <inheritdoc cref="CQ7Terrain.IsInTerrain"/>
    public abstract bool IsInTerrainWithTerrain(float x, float z);

    /// <inheritdoc cref="CQ7Terrain.CheckIncline"/>
    public abstract bool CheckInclineWithTerrain(__Vector3 position, __Vector3 direction, float limit);

    /// <inheritdoc cref="CQ7ShapeMgr.CheckCollisionCamera"/>
    public abstract bool CheckCollisionCameraWithShape(ref __Vector3 eye, __Vector3 target, float near);

    /// <inheritdoc cref="CQ7ShapeMgr.GetHeightNearstPos"/>
    public abstract float GetHeightNearstPosWithShape(__Vector3 position, Span<__Vector3> vNormal = default);

    public abstract void RenderCollisionWithShape(__Vector3 position);

    /// <summary>Where something lies that surrounds a place: on the terrain, or on the floor that carries its middle, as a bridge's.</summary>
    public float GetHeightAround(__Vector3 middle, float x, float z)
    {
        var terrain = GetHeightWithTerrain(x, z);
        var floor = FloorUnder(middle);
        return floor <= GetHeightWithTerrain(middle.x, middle.z)
            ? terrain
            : MathF.Max(terrain, MathF.Max(floor, FloorUnder(new __Vector3(x, middle.y, z))));
    }

    /// <inheritdoc cref="CQ7ShapeMgr.GetHeight"/>
    public abstract float GetHeightWithShape(float x, float z, Span<__Vector3> vNormal = default);

    public abstract CQ7Shape? ShapeGetByIDWithShape(int eventId);

    /// <inheritdoc cref="CQ7ShapeMgr.Pick"/>
    public abstract CQ7Shape? PickWithShape(int x, int y, bool mustHaveEvent, Span<__Vector3> vPick = default);

    /// <inheritdoc cref="CQ7ShapeMgr.CheckCollision"/>
    public abstract bool CheckCollisionWithShape(
        __Vector3 position, __Vector3 direction, float length,
        Span<__Vector3> vCol = default, Span<__Vector3> vNormal = default, Span<__Vector3> vCorners = default);

    public abstract void RenderTerrain();

    public abstract void RenderShape();

    public virtual uint GetSkyColorWithSky() => 0;

    public virtual float GetSunAngleByRadinWithSky() => float.MinValue;

    public virtual void RenderWeatherWithSky()
    {
    }

    public virtual void SetGameTimeWithSky(int year, int month, int day, int hour, int minute)
    {
    }

    public virtual void SetWeatherWithSky(int weather, int percentage)
    {
    }

    public virtual uint GetLightDiffuseColorWithSky(int light) => White;

    public virtual uint GetLightAmbientColorWithSky(int light) => White;

    public virtual uint GetFogColorWithSky() => White;

    public virtual void RenderSky()
    {
    }

    public virtual void RenderBirdMgr()
    {
    }

    public virtual void RenderSkyWeather()
    {
    }

    // What is above a place doesn't carry it: a ring around a chest doesn't lie on its lid.
    private float FloorUnder(__Vector3 place)
    {
        const float unevenness = 0.3f;
        var floor = GetHeightNearstPosWithShape(place);
        return floor < place.y + unevenness ? floor : Q7TerrainDef.NoGround;
    }
}
