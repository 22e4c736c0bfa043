using System.Numerics;

namespace Velquor.View;

/// <summary>The root of a zone's scene.</summary>
public sealed class ZUZone : Component
{
    private const string LitKeyword = "_ZU_LIT";

    /// <summary>The zones that are enabled, in the order in which they came.</summary>
    public static readonly List<ZUZone> Active = [];

    public ZUZoneData? data;
    public Material? terrainMaterial;
    public int zoneId = -1;
    public string skyFile = "";
    public string minimapFile = "";
    public Texture? minimapTexture;

    /// <summary>The length of a side, 0 without data.</summary>
    public float WorldSize => data ? data.WorldSize : 0;

    /// <summary>The height of the ground in the zone's own space; negative infinity where there is none.</summary>
    public float GetHeight(Vector3 worldPos)
    {
        if (!data)
            return float.NegativeInfinity;
        var local = Vector3.Transform(worldPos, Entity.ToLocal);
        return data.GetHeight(local.X, local.Z);
    }

    /// <summary>Whether sun and sky light the ground, or it shows as it was painted.</summary>
    public void SetLitMode(bool lit)
    {
        if (terrainMaterial)
            terrainMaterial.Keyword(LitKeyword, lit);
    }

    protected override void OnEnable()
    {
        Active.Add(this);
        VelquorWorldRules.ApplyTerrainDetail(this);
    }

    protected override void OnDisable() => Active.Remove(this);
}
