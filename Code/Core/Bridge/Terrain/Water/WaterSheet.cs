namespace Velquor.Core;

/// <summary>What a river and a pond both have: a texture, and a sphere by which they rest out of view.</summary>
public abstract class WaterSheet : IDisposable
{
    private const uint LongestTextureName = 50;
    private const uint LongestSecondTextureName = 260;
    private const int ShaderValueBytes = 80;

    public CQ7Texture? m_pTexWave;

    /// <summary>It was in view when it last moved.</summary>
    public bool m_bTick2Rand;

    public __Vector3 m_vCenterPo;
    public float m_fRadius;

    /// <summary>Passes over what newer files say about the look of a water.</summary>
    public static void Offline2720SkipWaterShader(FileReader reader)
    {
        reader.Read(out uint length);
        if (length > LongestSecondTextureName)
            throw new Q7RuntimeError("2720 water record: invalid second texture name length");
        reader.Skip(length + ShaderValueBytes, "water shader");
    }

    public void Dispose() => CQ7Base.s_MngTex.Delete(ref m_pTexWave);

    /// <summary>Looks whether it is in view.</summary>
    internal bool Look() => m_bTick2Rand = !CQ7Base.s_CameraData.IsOutOfFrustum(m_vCenterPo, m_fRadius);

    protected void LoadTexture(FileReader reader, string fault)
    {
        if (!reader.Read(out uint length) || length > LongestTextureName || length > reader.Remaining)
            throw new Q7RuntimeError(fault);
        if (reader.ReadString((int)length) is { Length: > 0 } name && !CQ7Terrain.s_bVisualByHost25)
            m_pTexWave = CQ7Base.s_MngTex.Get(Caustics.Folder + name);
    }

    /// <summary>Puts the sphere around the vertices, at a height and with so many times their larger extent as its radius.</summary>
    protected void Enclose(__VertexWater[] vertices, float height, float extents)
    {
        var bounds = MeshBounds.Of(Array.ConvertAll(vertices, vertex => new __Vector3(vertex.x, height, vertex.z)));
        m_vCenterPo = (bounds.Min + bounds.Max) * 0.5f;
        m_fRadius = extents * Math.Max(bounds.Max.x - bounds.Min.x, bounds.Max.z - bounds.Min.z);
    }
}
