/*
 * Draws a square picture that hugs the terrain, grows or shrinks, and turns about the vertical as
 * it ages. CreateVB lays out the unit corners and texture coordinates, and Init copies the loaded
 * size and growth into the running values. Tick then moves those values on and ends with Drape,
 * which turns them into places in the world for Render to draw. Load and Duplicate both call
 * CreateVB and then Init after the fields are filled, because the texture layout depends on the
 * two UV flags.
 */
using static Velquor.Core.Q7FXDef;

namespace Velquor.Core;

/// <summary>A picture that lies on the ground: a fan of eight triangles, each of whose corners follows the terrain.</summary>
public class CQ7FXPartBottomBoard : CQ7FXPartBase
{
    public const int SUPPORTED_PART_VERSION = 3;

    /// <summary>
    /// A fan of n vertices has n − 2 triangles: the middle and nine rim entries give eight. The
    /// first rim corner stands again at the end of s_grid to close the ring.
    /// </summary>
    private const int Triangles = NUM_VERTEX_BOTTOM - 2;
    private const float RadialInset = 0.01f, BloomRadialInset = 0.02f;

    // The middle, then once around it.
    private static readonly (float X, float Z)[] s_grid =
        [(0, 0), (-0.5f, -0.5f), (-0.5f, 0), (-0.5f, 0.5f), (0, 0.5f), (0.5f, 0.5f), (0.5f, 0), (0.5f, -0.5f), (0, -0.5f), (-0.5f, -0.5f)];

    public float m_fSizeX = 1, m_fSizeZ = 1;
    public bool m_bTexLoop;
    public int m_iTexIdx;
    public uint m_dwCurrColor = FxMath.White;
    public __VertexXyzColorT1[] m_pVB = [];

    // Growth in a second, and its change in a second
    public float m_fScaleVelX, m_fScaleVelZ, m_fScaleAccelX, m_fScaleAccelZ;

    /// <summary>
    /// Init starts these from the loaded values and Tick changes only these, so the same part can
    /// run again from its first size.
    /// </summary>
    public float m_fCurrScaleVelX, m_fCurrScaleVelZ, m_fCurrSizeX, m_fCurrSizeZ;

    /// <summary>The height above the ground.</summary>
    public float m_fGap;

    /// <summary>The texture is a quarter of the picture, and is mirrored into the other three.</summary>
    public bool m_bNew_Uv;

    /// <summary>Only the texture for bloom is such a quarter.</summary>
    public bool m_bHdr_uv;

    /// <summary>The corners of a board of size 1.</summary>
    public __Vector3[] m_vUnit = [];

    public CQ7FXPartBottomBoard()
    {
        m_iVersion = SUPPORTED_PART_VERSION;
        CreateVB(constructing: true);
    }

    public override int PartType => FX_PART_TYPE_BOTTOMBOARD;

    /// <summary>Makes the vertices, at places that the first tick replaces. A derived board knows no ground while it is constructed.</summary>
    public void CreateVB(bool constructing = false)
    {
        (m_pVB, m_vUnit) = (FxMath.Sized(m_pVB, NUM_VERTEX_BOTTOM), FxMath.Sized(m_vUnit, NUM_VERTEX_BOTTOM));
        // With m_bHdr_uv set, the quarter layout also needs the host's post effects to be on;
        // otherwise the whole texture is spread once over the board.
        var radial = m_bNew_Uv && (!m_bHdr_uv || CQ7FXView.HostPostFxOn);
        var inset = m_bHdr_uv ? BloomRadialInset : RadialInset;
        for (var i = 0; i < NUM_VERTEX_BOTTOM; i++)
        {
            var (x, z) = s_grid[i];
            // Drape asks for a height only where x or z differs from the vertex, so these places
            // lie apart from the unit corners: x = 0.5 gives −1.5.
            float placeX = -1 - MathF.Abs(x), placeZ = -1 - MathF.Abs(z);
            m_vUnit[i].Set(x, Ground(x, z), z);
            m_pVB[i].Set(placeX, Ground(placeX, placeZ), placeZ, m_dwCurrColor, x + 0.5f, 0.5f - z);
            // In the quarter layout the middle gets (0.99, 0.99), a corner (0.01, 0.01) and the
            // edge point (−0.5, 0) gets (0.01, 0.99). Opposite sides share coordinates, which
            // mirrors the picture.
            if (radial)
                SetUV(i, x == 0 ? 1 - inset : inset, z == 0 ? 1 - inset : inset);
        }

        float Ground(float x, float z) => constructing ? FlatGround : GetGroundHeight(x, z);
    }

    public void SetUV(int vertex, float u, float v) => (m_pVB[vertex].tu, m_pVB[vertex].tv) = (u, v);

    public override bool Load(FileReader reader)
    {
        base.Load(reader);
        Transfer(FxRecord.From(reader));
        CreateVB();
        Init();
        return true;
    }

    public override void Duplicate(CQ7FXPartBase? source)
    {
        // A source of another kind, or null, leaves this board unchanged.
        if (source is not CQ7FXPartBottomBoard board)
            return;
        base.Duplicate(board);
        m_fSizeX = board.m_fSizeX;
        m_fSizeZ = board.m_fSizeZ;
        m_fScaleVelX = board.m_fScaleVelX;
        m_fScaleVelZ = board.m_fScaleVelZ;
        (m_fScaleAccelX, m_fScaleAccelZ) = (board.m_fScaleAccelX, board.m_fScaleAccelZ);
        m_bTexLoop = board.m_bTexLoop;
        m_fGap = board.m_fGap;
        m_bNew_Uv = board.m_bNew_Uv;
        m_bHdr_uv = board.m_bHdr_uv;
        CreateVB();
        Init();
    }

    public override void Init()
    {
        base.Init();
        (m_iTexIdx, m_dwCurrColor) = (0, FxMath.White);
        m_fCurrScaleVelX = m_fScaleVelX;
        m_fCurrScaleVelZ = m_fScaleVelZ;
        m_fCurrSizeX = m_fSizeX;
        m_fCurrSizeZ = m_fSizeZ;
    }

    public override bool IsDead() => m_fCurrLife >= WholeLife;

    public override bool Tick()
    {
        if (!base.Tick())
            return false;
        var seconds = s_fSecPerFrm;
        (m_iTexIdx, m_dwCurrColor) = (TextureIndex(m_fCurrLife, m_bTexLoop), FadeColor());
        Advance(ref m_vCurrPos);
        // Growth changes before size does: size 1, growth 2 and acceleration 10 over 0.1 s give
        // growth 3 and size 1.3. Size stops at 0, but growth does not, so a vanished board can
        // grow again.
        m_fCurrScaleVelX += m_fScaleAccelX * seconds;
        m_fCurrScaleVelZ += m_fScaleAccelZ * seconds;
        m_fCurrSizeX = Math.Max(m_fCurrSizeX + m_fCurrScaleVelX * seconds, 0);
        m_fCurrSizeZ = Math.Max(m_fCurrSizeZ + m_fCurrScaleVelZ * seconds, 0);
        // Comes last, since it uses the position, size and colour set above.
        Drape();
        return true;
    }

    public override void Render()
    {
        // Covers a part without a texture for this index, and one whose vertices Dispose has
        // emptied.
        if (m_iTexIdx >= m_iNumTex || m_pVB.Length == 0)
            return;
        if (m_bAlpha != 0)
            CollectFan(m_pVB, 0, NUM_VERTEX_BOTTOM, Triangles, Tex(m_iTexIdx), (m_pVB[0].Position() - s_CameraData.vEye).Magnitude());
        else
            DrawFans(m_pVB, Triangles, Tex(m_iTexIdx));
    }

    public override void Dispose()
    {
        (m_pVB, m_vUnit) = ([], []);
        base.Dispose();
    }

    // The terrain is asked only for corners that moved sideways.
    private void Drape()
    {
        __Matrix44 spin = default;
        // The angle comes from the whole age, not from the last frame, so no error adds up.
        spin.RotationY(m_fCurrLife * m_vRotVelocity.y);
        var size = new __Vector3(m_fCurrSizeX, 0, m_fCurrSizeZ) * TargetScale;
        var middle = BundlePosition + m_vCurrPos;
        for (var i = 0; i < m_pVB.Length; i++)
        {
            ref var vertex = ref m_pVB[i];
            // Scaling comes before the turn, so each size stays along the board's own axis.
            var place = (m_vUnit[i] with { y = 0 }) * size * spin + middle;
            if (place.x != vertex.x || place.z != vertex.z)
            {
                vertex.x = place.x;
                // Height is ground plus gap; the y of the part's own position plays no role.
                vertex.y = GetGroundHeight(place.x, place.z) + m_fGap;
                vertex.z = place.z;
            }
            vertex.color = m_dwCurrColor;
        }
    }

    /// <summary>
    /// The order of the fields is the file's layout. A version 1 record ends after m_fGap, and the
    /// flags then keep the values they had.
    /// </summary>
    private protected override void Transfer(FxRecord record)
    {
        record.Field(ref m_fSizeX);
        record.Field(ref m_fSizeZ);
        record.Field(ref m_fScaleVelX);
        record.Field(ref m_fScaleVelZ);
        record.Field(ref m_bTexLoop);
        if (m_iVersion >= 1)
            record.Field(ref m_fGap);
        if (m_iVersion >= 2)
            record.Field(ref m_bNew_Uv);
        if (m_iVersion >= 3)
            record.Field(ref m_bHdr_uv);
    }
}
