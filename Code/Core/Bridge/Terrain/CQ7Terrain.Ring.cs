using static Velquor.Core.Q7TerrainDef;

namespace Velquor.Core;

// The ring of patch slots that moves with the camera: fine near its centre, coarse far from it. The y of its points is the world's z.
public sealed partial class CQ7Terrain
{
    private const int RingRadius = 33;
    private const int LeastLodLevel = 2;
    private const int MiddleLevelWidth = 3;
    private const float UsualFarPlane = 512;
    private const int PatchesPerColorMap = UNITUV / PATCH_TILE_SIZE;

    /// <summary>The distance, in patches, of a slot so many columns and rows from the centre.</summary>
    public static readonly int[,] m_iDistanceTable = MakeDistanceTable();

    private static readonly _POINT s_nowhere = new(-100, -100);

    /// <summary>Up to this distance from the centre patches are finest.</summary>
    public int m_iLodLevel;

    public CQ7TerrainPatch[,] m_ppPatch = new CQ7TerrainPatch[0, 0];

    /// <summary>The patch that slot (0, 0) shows, now and a tick ago.</summary>
    public _POINT m_pat_LBPos, m_pat_PrevLBPos;

    /// <summary>The slots that the view may reach, edges included.</summary>
    public _RECT m_pat_BoundRect;

    /// <summary>Slots along a side of the ring.</summary>
    public int m_iNumPatch;

    public int m_pat_Center2Side;

    /// <summary>The patch that the centre slot shows.</summary>
    public _POINT m_pat_CenterPos;

    /// <summary>The tile under the camera, now and a tick ago.</summary>
    public _POINT m_ti_CenterPos, m_ti_PrevCenterPos;

    public int GetLODLevel() => m_iLodLevel;

    /// <summary>Follows the camera, and moves the water.</summary>
    public void Tick()
    {
        var levelChanged = SetLODLevel(FloatToInt.Truncate(s_CameraData.fFP * FirstLodLevel / UsualFarPlane));
        (m_pat_PrevLBPos, m_ti_PrevCenterPos) = (m_pat_LBPos, m_ti_CenterPos);
        var changed = CheckMovePatch() || levelChanged;
        if (changed)
            DispositionPatch();
        if (CheckBound() || changed)
        {
            for (var i = Math.Max(0, m_pat_BoundRect.left); i <= m_pat_BoundRect.right; i++)
            {
                for (var j = Math.Max(0, m_pat_BoundRect.top); j <= m_pat_BoundRect.bottom; j++)
                    m_ppPatch[i, j].Tick();
            }
        }
        m_pRiver?.Tick();
        m_pPond?.Tick();
    }

    /// <summary>Gives each slot its level; false when nothing changes.</summary>
    public bool SetLODLevel(int level)
    {
        level = Math.Max(level, LeastLodLevel);
        if (level == m_iLodLevel)
            return false;
        m_iLodLevel = level;
        for (var i = 0; i < m_iNumPatch; i++)
        {
            for (var j = 0; j < m_iNumPatch; j++)
            {
                var distance = m_iDistanceTable[Math.Abs(m_pat_Center2Side - i), Math.Abs(m_pat_Center2Side - j)];
                m_ppPatch[i, j].SetLevel(distance <= level ? 1 : distance <= level + MiddleLevelWidth ? 2 : MAX_PATCH_LEVEL);
            }
        }
        SetBlunt();
        return true;
    }

    /// <summary>Marks the edges that need no further vertices to meet their neighbour without a crack.</summary>
    public void SetBlunt()
    {
        for (var i = 0; i < m_iNumPatch; i++)
        {
            for (var j = 0; j < m_iNumPatch; j++)
            {
                var patch = m_ppPatch[i, j];
                patch.m_IsBlunt[0] = IsBlunt(patch.m_iLevel, i - 1, j);
                patch.m_IsBlunt[1] = IsBlunt(patch.m_iLevel, i, j + 1);
                patch.m_IsBlunt[2] = IsBlunt(patch.m_iLevel, i + 1, j);
                patch.m_IsBlunt[3] = IsBlunt(patch.m_iLevel, i, j - 1);
            }
        }

        bool IsBlunt(int level, int i, int j) =>
            level != 1 && ((uint)i >= m_iNumPatch || (uint)j >= m_iNumPatch || m_ppPatch[i, j].m_iLevel > (level == 2 ? 1 : level));
    }

    /// <summary>Puts the ring's centre under the camera; true when that is another patch than before.</summary>
    public bool CheckMovePatch()
    {
        m_ti_CenterPos = new _POINT(Real2Tile(s_CameraData.vEye.x), Real2Tile(s_CameraData.vEye.z));
        m_pat_LBPos = new _POINT(Tile2Patch(m_ti_CenterPos.x) - m_pat_Center2Side, Tile2Patch(m_ti_CenterPos.y) - m_pat_Center2Side);
        return m_pat_LBPos != m_pat_PrevLBPos;
    }

    /// <summary>Tells each slot inside the zone which patch it shows now.</summary>
    public void DispositionPatch()
    {
        for (var i = 0; i < m_iNumPatch; i++)
        {
            for (var j = 0; j < m_iNumPatch; j++)
            {
                var (x, z) = (m_pat_LBPos.x + i, m_pat_LBPos.y + j);
                if (!IsPatch(x, z))
                    continue;
                var (mapX, mapZ) = (x / PatchesPerColorMap, z / PatchesPerColorMap);
                m_ppPatch[i, j].m_ti_LBPoint = new _POINT(x * PATCH_TILE_SIZE, z * PATCH_TILE_SIZE);
                m_ppPatch[i, j].m_pRefColorTex = mapX < m_iNumColorMap && mapZ < m_iNumColorMap ? m_ColorMapTex[mapX * m_iNumColorMap + mapZ] : null;
            }
        }
        var before = m_pat_CenterPos;
        m_pat_CenterPos = new _POINT(m_pat_LBPos.x + m_iNumPatch / 2, m_pat_LBPos.y + m_iNumPatch / 2);
        var (dx, dz) = (m_pat_CenterPos.x - before.x, m_pat_CenterPos.y - before.y);
        SetLightMap(dx is >= -1 and <= 1 && dz is >= -1 and <= 1 ? DIR_CM + dx - 3 * dz : DIR_WARP);
    }

    /// <summary>Finds the slots that the view may reach; true when they, or those in view among them, are others than before.</summary>
    public bool CheckBound()
    {
        var camera = s_CameraData;
        var halfHeight = MathF.Sin(camera.fFOV / 2) * camera.fFP;
        var bounds = new MeshBounds(camera.vEye, camera.vEye);
        for (var corner = 0; corner < 4; corner++)
        {
            var (right, up) = (corner % 2 == 0 ? -1 : 1, corner < 2 ? 1 : -1);
            bounds = bounds.With(new __Vector3(right * halfHeight * camera.fAspect, up * halfHeight, camera.fFP) * camera.mtxViewInverse);
        }
        var before = m_pat_BoundRect;
        m_pat_BoundRect = new _RECT(
            Slot(bounds.Min.x, m_pat_LBPos.x, -1), Slot(bounds.Min.z, m_pat_LBPos.y, -1),
            Slot(bounds.Max.x, m_pat_LBPos.x, 1), Slot(bounds.Max.z, m_pat_LBPos.y, 1));
        return CheckRenderablePatch() || m_pat_BoundRect != before;

        int Slot(float place, int firstPatch, int spare) => Math.Min(Math.Max(Real2Patch(place) - firstPatch + spare, 0), m_iNumPatch - 1);
    }

    /// <summary>Marks the patches in view; true when one of the zone came or went.</summary>
    public bool CheckRenderablePatch()
    {
        const int toMiddle = PATCH_TILE_SIZE / 2;
        var changed = false;
        for (var i = Math.Max(0, m_pat_BoundRect.left); i <= m_pat_BoundRect.right; i++)
        {
            for (var j = Math.Max(0, m_pat_BoundRect.top); j <= m_pat_BoundRect.bottom; j++)
            {
                var patch = m_ppPatch[i, j];
                var x = m_pat_LBPos.x + i;
                var z = m_pat_LBPos.y + j;
                if (!IsPatch(x, z))
                {
                    patch.m_bIsRender = false;
                    continue;
                }
                var middle = new __Vector3(
                    (patch.m_ti_LBPoint.x + toMiddle) * TILE_SIZE, m_ppPatchMiddleY[x, z], (patch.m_ti_LBPoint.y + toMiddle) * TILE_SIZE);
                var inView = !s_CameraData.IsOutOfFrustum(middle, 2 * m_ppPatchRadius[x, z]);
                changed |= inView != patch.m_bIsRender;
                patch.m_bIsRender = inView;
            }
        }
        return changed;
    }

    private static int[,] MakeDistanceTable()
    {
        var table = new int[DISTANCE_TABLE_SIZE, DISTANCE_TABLE_SIZE];
        for (var i = 0; i < DISTANCE_TABLE_SIZE; i++)
        {
            for (var j = 0; j < DISTANCE_TABLE_SIZE; j++)
                table[i, j] = (int)(Math.Sqrt(i * i + j * j) + 0.6);
        }
        return table;
    }

    private bool IsPatch(int x, int z) => (uint)x < m_pat_MapSize && (uint)z < m_pat_MapSize;

    private void CreateRing()
    {
        m_pat_Center2Side = RingRadius;
        m_iNumPatch = 2 * RingRadius + 1;
        m_iLodLevel = 0;
        m_pat_BoundRect = default;
        m_pat_CenterPos = m_pat_LBPos = m_pat_PrevLBPos = m_ti_CenterPos = m_ti_PrevCenterPos = s_nowhere;
        m_ppPatch = new CQ7TerrainPatch[m_iNumPatch, m_iNumPatch];
        for (var i = 0; i < m_iNumPatch; i++)
        {
            for (var j = 0; j < m_iNumPatch; j++)
                (m_ppPatch[i, j] = new CQ7TerrainPatch()).Init(this);
        }
    }

    private void ReleaseRing()
    {
        foreach (var patch in m_ppPatch)
            patch.Release();
        (m_ppPatch, m_iNumPatch) = (new CQ7TerrainPatch[0, 0], 0);
        ReleaseLightMaps();
    }
}
