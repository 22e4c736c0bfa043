using System.Runtime.InteropServices;
using static Velquor.Core.PlayerBaseDef;

namespace Velquor.Core;

// The soft shadow: the posed vertices are projected along the light into a small grid, which lies on the ground as a texture.
public partial class CPlayerBase
{
    private const int NeverRastered = int.MinValue;
    private const int CoarsestLODWithShadow = 1;
    private const int ShadowLODStep = 2;
    private const int MostShadowVertices = 10_000;
    private const float ShadowLift = 0.1f;

    // Beyond these distances from the camera the grid is renewed every second and every fourth frame.
    private const float NearShadow = 20;
    private const float MiddleShadow = 40;

    // A character whose height times radius exceeds the first gets a larger square.
    private const float LargeCharacter = 6.6f;
    private const float LargeShadowScale = 2.2f;

    // The sun of the shadow is never lower than this, in degrees.
    private const int LowestSun = 50;

    public static __Vector3 s_vLightOffset = new(10, 40, 30);
    public static int s_iShadowFrame25;

    /// <summary>The rows of the grid, along z.</summary>
    public readonly CBitset[] m_bitset = new CBitset[SHADOW_SIZE];

    /// <summary>The square about the origin, and as it lies in the world.</summary>
    public readonly __VertexT1[] m_pvVertex = new __VertexT1[4], m_vTVertex = new __VertexT1[4];

    public readonly ushort[] m_pIndex = [0, 1, 3, 2, 3, 1];
    public readonly CQ7Texture m_N3Tex = new();
    public float m_fShaScale = 1;
    public int m_iShadowRasterFrame25 = NeverRastered;

    /// <summary>Whether anybody sees the running frame. The host may draw only some of them.</summary>
    public static Func<bool>? HostDrawsFrame;

    public static void ShadowFrameTick25() => s_iShadowFrame25++;

    public static __Vector3 VertexMul(in __VertexT1 vertex, in __Matrix44 matrix) => vertex.V * matrix;

    public static __Vector3 VertexMul(in __VertexT1 vertex, float factor) => vertex.V * factor;

    /// <summary>The projection along an offset onto the plane y = 1.</summary>
    public static __Matrix44 CalcShadowMtxBasicPlane(__Vector3 offset)
    {
        var matrix = __Matrix44.GetIdentity();
        var (x, z) = (offset.x / offset.y, offset.z / offset.y);
        matrix[1, 0] = -x;
        matrix[1, 1] = 0;
        matrix[1, 2] = -z;
        matrix.PosSet(x, 1, z);
        return matrix;
    }

    /// <summary>Whether the grid is renewed in this frame. Far characters take turns by their ids.</summary>
    public bool ShadowRasterDue25()
    {
        if (m_iShadowRasterFrame25 == NeverRastered)
            return true;
        var away = Flat(Position() - s_CameraData.vEye);
        var every = away.Dot(away) switch
        {
            <= NearShadow * NearShadow => 1,
            <= MiddleShadow * MiddleShadow => 2,
            _ => 4,
        };
        return (IDNumber() + s_iShadowFrame25) % every == 0;
    }

    public void RenderShadow(float fSunAngle)
    {
        if (m_Chr.Joint() == null || LODLevel() is < 0 or > CoarsestLODWithShadow || s_lpD3DDev is not { } device)
            return;
        if (HostDrawsFrame?.Invoke() == false)
        {
            m_iShadowRasterFrame25 = NeverRastered; // who is seen next has his shadow as he stands then
            return;
        }
        var large = Height() * Radius() > LargeCharacter;
        m_fShaScale = large ? LargeShadowScale : 1;
        var centre = Raised(Position(), ShadowLift);
        var isDue = ShadowRasterDue25();
        if (isDue)
            RasterShadow(centre, ShadowLight(fSunAngle));
        PlaceShadowQuad(large ? 0.82f * LargeShadowScale : 0.5f, TiltOfGround(centre));
        if (!isDue || WriteShadowTexture())
            DrawShadow(device);
    }

    /// <summary>Darkens the cells that the posed skin of a part shades.</summary>
    public void CalcPart(CQ7CPart? part, int lod, __Vector3 light)
    {
        if (part?.Skin(lod) is not { } skin || skin.VertexCount() is < 1 or > MostShadowVertices)
            return;
        var toGrid = m_Chr.m_Matrix * WorldToShadowGrid(light);
        foreach (ref readonly var vertex in skin.Vertices().AsSpan(0, skin.VertexCount()))
            Shade(new __Vector3(vertex.x, vertex.y, vertex.z) * toGrid);
    }

    public void CalcPlug(CQ7CPlugBase? plug, in __Matrix44 joint, __Vector3 light)
    {
        if (plug?.PMeshInst() is not { } mesh || mesh.GetNumVertices() is < 1 or > MostShadowVertices)
            return;
        var toGrid = plug.m_Matrix * joint * m_Chr.m_Matrix * WorldToShadowGrid(light);
        foreach (ref readonly var vertex in mesh.GetVertices().AsSpan(0, mesh.GetNumVertices()))
            Shade(VertexMul(vertex, toGrid));
    }

    /// <summary>The way that the light falls. The moon's half of the circle is folded onto the sun's.</summary>
    internal static __Vector3 ShadowLight(float sunAngle)
    {
        const float half = 3.14f;
        if (sunAngle is > 6.1f or (> half and < 4))
            sunAngle = half - (sunAngle - half);
        var degrees = Math.Clamp((int)MathUtils.RadiansToDegrees(sunAngle) % 180, LowestSun, 180 - LowestSun);
        __Matrix44 turn = default;
        turn.RotationZ(MathUtils.DegreesToRadians(degrees));
        return Unit(new __Vector3(-s_vLightOffset.Magnitude(), 0, 0) * turn);
    }

    private void InitShadow()
    {
        for (var row = 0; row < SHADOW_SIZE; row++)
        {
            m_bitset[row] = new CBitset();
            m_bitset[row].Resize(SHADOW_SIZE);
        }
        const float side = SHADOW_PLANE_SIZE;
        m_pvVertex[0].Set(-side, 0, side, 0, 1, 0, 0, 1);
        m_pvVertex[1].Set(side, 0, side, 0, 1, 0, 1, 1);
        m_pvVertex[2].Set(side, 0, -side, 0, 1, 0, 1, 0);
        m_pvVertex[3].Set(-side, 0, -side, 0, 1, 0, 0, 0);
        m_pvVertex.CopyTo(m_vTVertex, 0);
        m_N3Tex.Create(SHADOW_SIZE, SHADOW_SIZE, D3D9.D3DFMT_A4R4G4B4, 1);
    }

    private static __Matrix44 TiltOfGround(__Vector3 at)
    {
        var normal = new __Vector3(0, 1, 0);
        ACT_WORLD?.GetNormalWithTerrain(at.x, at.z, ref normal);
        normal.Normalize();
        __Matrix44 aboutZ = default, aboutX = default;
        aboutZ.RotationZ(MathF.Asin(-normal.x));
        aboutX.RotationX(MathF.Asin(normal.z));
        var tilt = aboutZ * aboutX;
        tilt.PosSet(at);
        return tilt;
    }

    private void PlaceShadowQuad(float scale, in __Matrix44 place)
    {
        for (var i = 0; i < m_vTVertex.Length; i++)
        {
            var corner = VertexMul(m_pvVertex[i], scale) * place;
            m_vTVertex[i].x = corner.x;
            m_vTVertex[i].y = corner.y;
            m_vTVertex[i].z = corner.z;
        }
    }

    // All characters share the skins, so what BuildMesh posed must be used before the next one's turn.
    private void RasterShadow(__Vector3 centre, __Vector3 light)
    {
        var lod = LODLevel() + ShadowLODStep;
        m_Chr.BuildMesh(lod);
        foreach (var row in m_bitset)
            row.ClearAll();
        var flat = __Matrix44.GetIdentity();
        flat.PosSet(centre);
        PlaceShadowQuad(m_fShaScale, flat);
        foreach (var part in m_Chr.m_Parts)
            CalcPart(part, lod, light);
        foreach (var plug in m_Chr.m_Plugs)
        {
            if (JointMatrixGet(plug.m_nJointIndex) is { } joint)
                CalcPlug(plug, joint, light);
        }
    }

    // The square is flat while it is rastered, so following the light down to it is one matrix: x and z become the column and the row
    // where the ray arrives, y the height above the square.
    private __Matrix44 WorldToShadowGrid(__Vector3 light)
    {
        var corner = m_vTVertex[3].V;
        var cells = SHADOW_SIZE / (m_fShaScale * 2 * SHADOW_PLANE_SIZE);
        var matrix = __Matrix44.GetIdentity();
        matrix[0, 0] = matrix[2, 2] = cells;
        matrix[1, 0] = -light.x / light.y * cells;
        matrix[1, 2] = -light.z / light.y * cells;
        matrix.PosSet(corner * -1 * matrix);
        return matrix;
    }

    // The first row and column stay clear, or the filter would smear them over the far edge.
    private void Shade(__Vector3 cell)
    {
        if (cell is { y: >= 0, x: >= 1 and < SHADOW_SIZE, z: >= 1 and < SHADOW_SIZE })
            m_bitset[(int)cell.z].Set((int)cell.x);
    }

    private bool WriteShadowTexture()
    {
        if (m_N3Tex.m_lpTexture is not { } texture || texture.LockRect(0, out var bits) != 0)
            return false;
        var texels = MemoryMarshal.Cast<byte, ushort>(bits.AsSpan());
        texels.Clear();
        for (var row = 0; row < SHADOW_SIZE; row++)
        {
            for (var column = 0; column < SHADOW_SIZE; column++)
            {
                if (m_bitset[row].On(column) != 0)
                    texels[row * SHADOW_SIZE + column] = SHADOW_COLOR << 12;
            }
        }
        texture.UnlockRect(0);
        m_iShadowRasterFrame25 = s_iShadowFrame25;
        return true;
    }

    private void DrawShadow(IDirect3DDevice9 device)
    {
        device.GetTransform(D3D9.D3DTS_WORLD, out var world);
        device.SetTransform(D3D9.D3DTS_WORLD, __Matrix44.GetIdentity());
        var states = new DeviceStates(device);
        SetShadowStates(ref states);
        device.SetTexture(0, m_N3Tex.m_lpTexture);
        device.SetFVF(D3D9.D3DFVF_XYZ | D3D9.D3DFVF_NORMAL | D3D9.D3DFVF_TEX1);
        CQ7FXView.DrawShadowIndexedUP(device, D3D9.D3DPT_TRIANGLELIST, 0, m_vTVertex.Length, 2, m_pIndex, m_vTVertex);
        states.Restore();
        device.SetTransform(D3D9.D3DTS_WORLD, world);
    }

    private static void SetShadowStates(ref DeviceStates states)
    {
        states.BlendByAlpha();
        states.Render(D3D9.D3DRS_BLENDOP, D3D9.D3DBLENDOP_ADD);
        states.Render(D3D9.D3DRS_CULLMODE, D3D9.D3DCULL_CCW);
        states.Render(D3D9.D3DRS_COLORVERTEX, true);
        states.Render(D3D9.D3DRS_DIFFUSEMATERIALSOURCE, D3D9.D3DMCS_MATERIAL);
        states.Render(D3D9.D3DRS_ZWRITEENABLE, false);
        states.Stage(0, D3D9.D3DTSS_COLOROP, D3D9.D3DTOP_MODULATE);
        states.Stage(0, D3D9.D3DTSS_COLORARG1, D3D9.D3DTA_TEXTURE);
        states.Stage(0, D3D9.D3DTSS_COLORARG2, D3D9.D3DTA_CURRENT);
        states.Stage(0, D3D9.D3DTSS_ALPHAOP, D3D9.D3DTOP_MODULATE);
        states.Stage(0, D3D9.D3DTSS_ALPHAARG1, D3D9.D3DTA_TEXTURE);
        states.Stage(0, D3D9.D3DTSS_ALPHAARG2, D3D9.D3DTA_CURRENT);
        for (var sampler = 0; sampler < 2; sampler++)
        {
            states.Sampler(sampler, D3D9.D3DSAMP_MAGFILTER, D3D9.D3DTEXF_LINEAR);
            states.Sampler(sampler, D3D9.D3DSAMP_MINFILTER, D3D9.D3DTEXF_LINEAR);
        }
    }
}
