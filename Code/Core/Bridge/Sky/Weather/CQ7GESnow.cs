/*
 * Keeps a particle for each flake and writes it out as three vertices. Create gives the flakes
 * random places and shapes; the inherited Tick then calls Move, which lets the first ones fall,
 * turns them on their sway and places their corners anew. Index i of m_pSnowParticle belongs to
 * vertices 3i to 3i + 2, so both arrays are made and dropped together.
 */
namespace Velquor.Core;

/// <summary>Snow: each flake is a triangle that sways on a circle as it falls.</summary>
public sealed class CQ7GESnow : CQ7GlobalEffect
{
    private const string FlakeTexture = @"Misc\Snow.DXT";
    /// <summary>
    /// At a tenth of pi radians a second, one sway takes 20 seconds.
    /// </summary>
    private const float Sqrt3 = 1.7320508f, SwaySpeed = MathF.PI * 0.1f;

    public float m_fSnowSize;
    public CQ7Texture? m_pTex;
    public __SnowParticle[] m_pSnowParticle = [];

    private __VertexXyzT1[] _vertices = [];

    public CQ7GESnow() => m_dwEffectType = Q7GlobalEffectDef.GETYPE_SNOW;

    public override int ParticleCount() => m_iVC / 3;

    public override float ParticleSize() => m_fSnowSize;

    public CQ7Texture? Texture() => m_pTex;

    /// <summary>Fills a box with so many flakes for each cubic metre.</summary>
    public void Create(float density, float width, float height, float size, __Vector3 velocity, float fadeSeconds)
    {
        var count = Begin(density, width, height, velocity, fadeSeconds);
        m_fSnowSize = size;
        _vertices = CreateVertices<__VertexXyzT1>(3 * count, D3D9.D3DFVF_XYZ | D3D9.D3DFVF_TEX1);
        // Sized by the vertices that were made, so it is empty when there is no buffer.
        m_pSnowParticle = new __SnowParticle[ParticleCount()];
        for (var i = 0; i < m_pSnowParticle.Length; i++)
        {
            m_pSnowParticle[i].vPos = RandomPlace();
            Shape(ref m_pSnowParticle[i], top: size / 2, bottom: -size / 2);
            Place(i);
        }
        if (m_pVB != null)
            m_pTex ??= s_MngTex.Get(FlakeTexture);
    }

    public override void Release()
    {
        s_MngTex.Delete(ref m_pTex);
        (m_pSnowParticle, _vertices) = ([], []);
        base.Release();
    }

    protected override void Move(int count)
    {
        for (var i = 0; i < count; i++)
        {
            ref var flake = ref m_pSnowParticle[i];
            // A flake that left at the bottom gets a new shape. Its height is now Sqrt3 / 2 of its
            // size, which makes it equilateral around its centre: size 0.2 gives a top of 0.115
            // and a bottom of -0.058.
            if (Fall(ref flake.vPos))
                Shape(ref flake, top: Sqrt3 * m_fSnowSize / 3, bottom: -Sqrt3 * m_fSnowSize / 6);
            flake.fRadian += s_fSecPerFrm * SwaySpeed;
            Place(i);
        }
    }

    private void Shape(ref __SnowParticle flake, float top, float bottom)
    {
        (flake.fRadius, flake.fRadian) = (Q7SkyBridgeCrt.Share(), Q7SkyBridgeCrt.Share() * MathF.Tau);
        // Half a turn is enough, because the two lower corners lie opposite each other.
        var (sin, cos) = float.SinCosPi(Q7SkyBridgeCrt.Share());
        float x = cos * m_fSnowSize / 2, z = sin * m_fSnowSize / 2;
        flake.vOffset1 = new(0, top, 0);
        flake.vOffset2 = new(x, bottom, z);
        flake.vOffset3 = new(-x, bottom, -z);
    }

    private void Place(int index)
    {
        ref var flake = ref m_pSnowParticle[index];
        // The sway has a radius of 1 and is not written back to vPos, so it does not add up from
        // frame to frame.
        var centre = flake.vPos + new __Vector3(MathF.Cos(flake.fRadian), 0, MathF.Sin(flake.fRadian));
        Corner(0, centre + flake.vOffset1, 0.5f, 0);
        Corner(1, centre + flake.vOffset2, 1, 1);
        Corner(2, centre + flake.vOffset3, 0, 1);

        void Corner(int corner, __Vector3 at, float u, float v) => _vertices[3 * index + corner].Set(at.x, at.y, at.z, u, v);
    }
}
