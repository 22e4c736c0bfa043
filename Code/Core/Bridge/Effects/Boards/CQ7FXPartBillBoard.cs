/*
 * Moves a textured board through its life: Load or Duplicate fills the starting values, CreateVB
 * makes four vertices per quad, and Init copies the starting values into the current ones. Each
 * Tick then advances picture, colour, place, growth and size, rebuilds the corners in m_vUnit and
 * writes the texture coordinates into m_pVB. Render places the corners and fills in the positions,
 * keeping those coordinates. CreateVB has to follow each change of m_iNum, because the vertex
 * count comes from it.
 */
namespace Velquor.Core;

/// <summary>A picture that faces the camera, stands upright, or hangs in front of the screen.</summary>
public partial class CQ7FXPartBillBoard : CQ7FXPartBase
{
    public const int SUPPORTED_PART_VERSION = 9;

    private const int Corners = 4, MostQuads = 1000;
    private const float FixedSpin = 50;

    /// <summary>How many quads lie on each other.</summary>
    public int m_iNum = 1;

    public float m_fSizeX = 1, m_fSizeY = 1;
    public bool m_bTexLoop;
    public int m_iTexIdx;
    public uint m_dwCurrColor = FxMath.White;

    /// <summary>How far the board is pulled toward the camera, out of the body that it sits in.</summary>
    public float m_fRadius;

    public __VertexXyzColorT1[]? m_pVB;

    /// <summary>The board is upright: it turns about the vertical only.</summary>
    public bool m_bRoateOnlyY;

    // Growth in a second, and its change in a second
    public float m_fScaleVelX, m_fScaleVelY, m_fScaleAccelX, m_fScaleAccelY;

    /// <summary>
    /// The running values: Tick changes them and Init sets them back to the starting ones, so that
    /// the board can play again.
    /// </summary>
    public float m_fCurrScaleVelX, m_fCurrScaleVelY, m_fCurrSizeX, m_fCurrSizeY;

    /// <summary>Moves the corners before the board is turned to the camera.</summary>
    public __Matrix44 m_mtxRot = __Matrix44.GetIdentity();

    public float m_fRotBillBoardX, m_fRotBillBoardY, m_fRotBillBoardZ;

    /// <summary>The board spins at a fixed, high rate.</summary>
    public bool m_bRotationRate;

    public bool m_bOnScreen;

    /// <summary>The corners around the middle, clockwise from the top left.</summary>
    public readonly __Vector3[] m_vUnit = new __Vector3[Corners];

    public float m_fRotRateAngle;

    /// <summary>A board in front of the screen does not turn with the camera.</summary>
    public bool m_bV8Flag;

    public __Vector3 m_vV8;

    public CQ7FXPartBillBoard()
    {
        m_iVersion = SUPPORTED_PART_VERSION;
        CreateVB();
    }

    public override int PartType => Q7FXDef.FX_PART_TYPE_BOARD;

    public void CreateVB()
    {
        m_pVB = FxMath.Sized(m_pVB, Corners * Math.Max(m_iNum, 0));
        // The corners of a unit square also give the texture coordinates: (-0.5, 0.5) becomes (0,
        // 0) and (0.5, -0.5) becomes (1, 1). This is why they are set to size 1 first.
        SetCorners(1, 1);
        for (var i = 0; i < m_pVB.Length; i++)
        {
            var corner = m_vUnit[i % Corners];
            m_pVB[i].Set(corner.x, corner.y, corner.z, m_dwCurrColor, corner.x + 0.5f, 0.5f - corner.y);
        }
    }

    /// <summary>
    /// Sets the starting and the current size, so the new size holds at the next Tick and after
    /// Init too.
    /// </summary>
    public void SetScale(float size) => m_fSizeX = m_fSizeY = m_fCurrSizeX = m_fCurrSizeY = size;

    public void SetRadius(float radius) => m_fRadius = radius;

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
        if (source is not CQ7FXPartBillBoard board)
            return;
        base.Duplicate(board);
        m_iNum = board.m_iNum;
        m_fSizeX = board.m_fSizeX;
        m_fSizeY = board.m_fSizeY;
        m_fRadius = board.m_fRadius;
        (m_fScaleVelX, m_fScaleVelY) = (board.m_fScaleVelX, board.m_fScaleVelY);
        (m_fScaleAccelX, m_fScaleAccelY) = (board.m_fScaleAccelX, board.m_fScaleAccelY);
        m_bRoateOnlyY = board.m_bRoateOnlyY;
        m_bTexLoop = board.m_bTexLoop;
        m_mtxRot = board.m_mtxRot;
        m_bRotationRate = board.m_bRotationRate;
        m_bOnScreen = board.m_bOnScreen;
        m_bV8Flag = board.m_bV8Flag;
        m_vV8 = board.m_vV8;
        // The copy gets vertices of its own, as each board writes its corners into its array in
        // Render.
        CreateVB();
        Init();
    }

    public override void Init()
    {
        base.Init();
        m_iTexIdx = 0;
        m_dwCurrColor = FxMath.White;
        m_fRotRateAngle = 0;
        m_fCurrScaleVelX = m_fScaleVelX;
        m_fCurrScaleVelY = m_fScaleVelY;
        m_fCurrSizeX = m_fSizeX;
        m_fCurrSizeY = m_fSizeY;
    }

    public override bool IsDead() => m_fCurrLife >= WholeLife;

    public override bool Tick()
    {
        if (!base.Tick())
            return false;
        var seconds = s_fSecPerFrm;
        (m_iTexIdx, m_dwCurrColor) = (TextureIndex(m_fCurrLife, m_bTexLoop), FadeColor());
        if (m_bRotationRate)
            m_fRotRateAngle += seconds * FixedSpin;
        Advance(ref m_vCurrPos);

        // Speed goes before size: with size 1, speed 1, growth 2 and 0.1 seconds, the speed
        // becomes 1.2 and the size 1.12.
        m_fCurrScaleVelX += m_fScaleAccelX * seconds;
        m_fCurrScaleVelY += m_fScaleAccelY * seconds;
        m_fCurrSizeX += m_fCurrScaleVelX * seconds;
        m_fCurrSizeY += m_fCurrScaleVelY * seconds;
        SetCorners(m_fCurrSizeX, m_fCurrSizeY);
        foreach (ref var corner in m_vUnit.AsSpan())
            corner *= m_mtxRot;
        ApplyAtlas();
        return true;
    }

    public void ApplyAtlas()
    {
        if (m_pVB == null)
            return;
        if (!m_bTexLoop)
            m_iTexIdx = TextureIndex(m_fCurrLife, loop: false);
        // Past the last atlas frame the old coordinates stay; Render then decides by the index
        // whether anything is drawn.
        if (!m_bTexLoop && m_iTexIdx >= m_iAtlasFrames)
            return;
        var frame = m_bTexLoop ? AtlasFrame(m_fCurrLife, m_fTexFPS, loop: true) : m_iTexIdx;
        for (var first = 0; first < m_pVB.Length; first += Corners)
            ApplyAtlasUV(m_pVB, first, frame);
    }

    /// <summary>
    /// An atlas of 16 frames stays on texture 0 and moves its coordinates; eight separate textures
    /// at index 5 give texture 5.
    /// </summary>
    public CQ7Texture? CurrentTexture() => Tex(m_iNumTex == 1 || m_iAtlasFrames > 1 ? 0 : m_iTexIdx);

    public override void Dispose()
    {
        m_pVB = null;
        base.Dispose();
    }

    private void SetCorners(float width, float height)
    {
        // The order counts: StandUpright pairs 0 with 3 and 1 with 2, and CameraDist spans the
        // plane from 0, 1 and 3.
        float x = width * 0.5f, y = height * 0.5f;
        m_vUnit[0] = new(-x, y, 0);
        m_vUnit[1] = new(x, y, 0);
        m_vUnit[2] = new(x, -y, 0);
        m_vUnit[3] = new(-x, -y, 0);
    }

    /// <summary>
    /// The order of the calls is the layout of the record. An older record ends earlier, so a fresh
    /// board of version 4 keeps the identity in m_mtxRot and false in the later flags; a new field
    /// belongs at the end behind a higher version.
    /// </summary>
    private protected override void Transfer(FxRecord record)
    {
        record.Count(ref m_iNum, MostQuads, "quads");
        record.Field(ref m_fSizeX);
        record.Field(ref m_fSizeY);
        record.Field(ref m_bTexLoop);
        record.Field(ref m_fRadius);
        if (m_iVersion >= 3)
            record.Field(ref m_bRoateOnlyY);
        if (m_iVersion >= 4)
        {
            record.Field(ref m_fScaleVelX);
            record.Field(ref m_fScaleVelY);
            record.Field(ref m_fScaleAccelX);
            record.Field(ref m_fScaleAccelY);
        }
        if (m_iVersion >= 5)
            record.Field(ref m_mtxRot);
        if (m_iVersion >= 6)
            record.Field(ref m_bOnScreen);
        if (m_iVersion >= 7)
            record.Field(ref m_bRotationRate);
        if (m_iVersion >= 8)
        {
            record.Field(ref m_bV8Flag);
            record.Field(ref m_vV8);
        }
        if (m_iVersion >= 9)
            TransferAtlas(record);
    }
}
