/*
 * Draws the hunt's range as one textured square that follows the ground. RenderRange checks that
 * there is something to show, gets the texture, lets LayOnGround place the vertices and hands them
 * to the alpha manager through AddMarker. The vertices are laid again only when the zone, the
 * centre or the range changes, while the marker is added anew on each call.
 */
using static Velquor.Core.My3D;

namespace Velquor.Core;

// The circle on the ground that shows the range.
public sealed partial class COffline2622Genie
{
    /// <summary>The vertices on each side of the square that carries the circle.</summary>
    public const int RANGE_GRID = 13;

    private const int Cells = RANGE_GRID - 1;

    /// <summary>
    /// Two triangles for each cell, sharing its diagonal: the first cell gives 0, 13, 1 and 1, 13,
    /// 14. The 12 by 12 cells make 864 indices, the highest being 168.
    /// </summary>
    private static readonly ushort[] s_wRangeIdx =
    [
        .. from row in Enumerable.Range(0, Cells)
           from column in Enumerable.Range(0, Cells)
           from step in (int[])[0, RANGE_GRID, 1, 1, RANGE_GRID, RANGE_GRID + 1]
           select (ushort)(row * RANGE_GRID + column + step),
    ];

    private static CQ7Texture? s_pRangeTex;
    /// <summary>
    /// Remembers the attempt, not its success, so a texture that failed to load is not asked for
    /// again on every call.
    /// </summary>
    private static bool s_bRangeTexTried;

    private readonly __VertexXyzColorT1[] m_vRange = new __VertexXyzColorT1[RANGE_GRID * RANGE_GRID];

    // What the vertices were laid for.
    private (int Zone, float X, float Z, int Range)? _laid;

    public static void RenderRange()
    {
        if (s_pInstance is not { m_bRunning: true, m_bHideRange: false } genie || CGameBase.s_pPlayer?.IsAlive() != true || CGameBase.ACT_WORLD is not { } world)
            return;
        if (!s_bRangeTexTried)
            (s_bRangeTexTried, s_pRangeTex) = (true, s_MngTex.Get(@"Misc\genie_circle_03.dxt"));
        if (s_pRangeTex?.m_lpTexture is not { } texture)
            return;
        // An anchor at 0, 0 counts as not set; the circle then goes with the player and is laid
        // again whenever he moves.
        var centre = genie.m_vAnchor is { x: 0, z: 0 } ? Me.Position() : genie.m_vAnchor;
        genie.LayOnGround(world, centre);
        genie.AddMarker(texture, centre);
    }

    private void LayOnGround(CQ7WorldBase world, __Vector3 centre)
    {
        const float AboveGround = 0.15f, LowestGround = -1000;
        var wanted = (Me.m_InfoExt.iZoneCur, centre.x, centre.z, m_iRange);
        if (_laid == wanted)
            return;
        _laid = wanted;
        for (var i = 0; i < m_vRange.Length; i++)
        {
            // Integer division gives the row before the float division scales it to 0 to 1. Vertex
            // 0 lands at x - range, z + range, and vertex 168 at x + range, z - range.
            var (u, v) = (i % RANGE_GRID / (float)Cells, i / RANGE_GRID / (float)Cells);
            var (x, z) = (centre.x + (u * 2 - 1) * m_iRange, centre.z + (1 - v * 2) * m_iRange);
            var height = world.GetHeightWithTerrain(x, z);
            // A height under -1000 counts as no ground, and the centre's height stands in. The
            // small lift keeps the circle from lying in the same plane as the terrain.
            m_vRange[i].Set(x, (height >= LowestGround ? height : centre.y) + AboveGround, z, LineColor.White, u, v);
        }
    }

    private void AddMarker(IDirect3DTexture9 texture, __Vector3 centre)
    {
        // Three floats of position, a 4-byte colour and two floats of texture coordinates: 12 + 4
        // + 8.
        const uint VertexBytes = 24;
        const float BehindAllElse = 1000;
        if (s_AlphaMgr.Add() is not { } marker)
            return;
        (marker.dwBlendSrc, marker.dwBlendDest) = (D3D9.D3DBLEND_SRCALPHA, D3D9.D3DBLEND_INVSRCALPHA);
        marker.dwFVF = FVF_XYZCOLORT1;
        marker.dwPrimitiveSize = VertexBytes;
        marker.lpTex = texture;
        marker.bFx = true;
        marker.ePrimitiveType = D3D9.D3DPT_TRIANGLELIST;
        marker.nPrimitiveCount = s_wRangeIdx.Length / 3;
        marker.pwIndices = s_wRangeIdx;
        (marker.pVertices, marker.nVertexCount) = (m_vRange, m_vRange.Length);
        marker.nRenderFlags = RF_ALPHABLENDING | RF_NOTUSEFOG | RF_DOUBLESIDED | RF_NOTUSELIGHT | RF_NOTZWRITE;
        marker.fCameraDistance = (s_CameraData.vEye - centre).Magnitude() + BehindAllElse;
    }

    /// <summary>
    /// The flag has to be cleared along with the texture, or RenderRange would not load it again.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ReleaseRangeTexture()
    {
        s_MngTex.Delete(ref s_pRangeTex);
        s_bRangeTexTried = false;
    }
}
