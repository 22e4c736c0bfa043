/*
 * Runs the stage with three chairs, on which the eye circles a fixed target. TurnToChair sets a
 * destination and the state PROCESS_ROTATEING; TickChairTurn then turns the eye each frame until
 * one of the arrival checks sets PROCESS_PRESELECT. At rest, PreselectOnChair plays the animation
 * and opens or closes the spot light by the pointer. InitChairs must come first, since the turning
 * and the checks measure from m_vEyeBackup and m_vAt.
 */
using static Velquor.Core.GameProcCharacterSelectDef;

namespace Velquor.Core;

// The stage with three chairs: the view swings about them, and a spot light opens on the character under the pointer.
public sealed partial class CGameProcCharacterSelect
{
    private const int FirstSpotLight = 4, LightFiles = 3, ShiningLights = 2;
    private const float TurnPerSecond = 1.2f, TurnAhead = 0.01f;

    public readonly CQ7Light?[] m_pLights = new CQ7Light?[D3D9.MaxLights];
    public CQ7Shape? m_pActiveBg;

    /// <summary>The eye that looks at the middle chair.</summary>
    public __Vector3 m_vEyeBackup;

    /// <summary>The inner cone of the spot light.</summary>
    public float m_fCurTheta;

    /// <summary>
    /// The angle grows with the frame's time, so the speed does not hang on the frame rate: a frame
    /// of 1/30 second turns by 0.04 radians.
    /// </summary>
    public void RotateLeft() => m_vEye = TurnedEye(TurnPerSecond * s_fSecPerFrm);

    public void RotateRight() => m_vEye = TurnedEye(-TurnPerSecond * s_fSecPerFrm);

    /// <summary>Whether the view has reached the left chair; it then rests.</summary>
    public bool CheckRotateLeft() => RestsAtSide(TurnAhead, ChairStage.Of(Nation)?.LeftCosine);

    /// <summary>
    /// The look-ahead has the sign of the turn; with the other sign the view would be measured
    /// behind itself and stop late.
    /// </summary>
    public bool CheckRotateRight() => RestsAtSide(-TurnAhead, ChairStage.Of(Nation)?.RightCosine);

    /// <summary>Whether the view, turning right, has reached the middle; it then rests.</summary>
    public bool CheckRotateCenterToRight() => RestsInMiddle(m_vEye.x <= 0);

    public bool CheckRotateCenterToLeft() => RestsInMiddle(m_vEye.x >= 0);

    public void IncreseLightFactor()
    {
        if (ChairStage.Of(Nation) is { } stage)
            m_fCurTheta = Math.Min(m_fCurTheta + stage.ConeStep, stage.WidestCone);
    }

    public void DecreseLightFactor()
    {
        if (ChairStage.Of(Nation) is { } stage)
            m_fCurTheta = Math.Max(m_fCurTheta - stage.ConeStep, 0);
    }

    /// <summary>
    /// The direction runs from the light to its aim. Theta stays 0, so the inner cone is closed
    /// until a caller opens it.
    /// </summary>
    private static __D3DLight9 Spot(int type, __Vector3 from, __Vector3 aim, float outerCone) => new()
    {
        Type = type,
        Diffuse = new __ColorValue(1, 1, 1, 1),
        Position = from,
        Direction = aim - from,
        Range = 6,
        Falloff = 20,
        Attenuation0 = 0.1f,
        Phi = outerCone,
    };

    private void InitChairs()
    {
        // These objects are made even when no stage is loaded, because TickChairLights uses the
        // first ones without a null check.
        for (var i = 0; i < m_pLights.Length; i++)
            m_pLights[i] = new CQ7Light();
        m_pActiveBg = new CQ7Shape();
        if (Offline2720Active || ChairStage.Of(Nation) is not { } stage)
            return;
        // m_vEyeBackup keeps the middle view while m_vEye moves; the side angles are measured from
        // it and the return to the middle ends on it.
        m_vEye = m_vEyeBackup = stage.Eye;
        (m_vAt, m_vUp) = (new __Vector3(0, -0.4f, 0), s_up);
        m_pActiveBg.LoadFromFile($@"ChrSelect\{stage.Prefix}_chairs.q7shape");
        for (var i = 0; i < LightFiles; i++)
            m_pLights[i]!.LoadFromFile($@"ChrSelect\{stage.Prefix}_light_{i}.q7light");
        Array.Clear(m_lgt);
        for (var slot = 0; slot < Chairs; slot++)
            m_lgt[slot] = Spot(D3D9.D3DLIGHT_SPOT, stage.Spots[slot].From, stage.Spots[slot].Aim, stage.OuterCone);
    }

    private void ReleaseChairs()
    {
        for (var i = 0; i < m_pLights.Length; i++)
            Free(ref m_pLights[i]);
        Free(ref m_pActiveBg);
    }

    private void Seat(int slot)
    {
        if (slot >= Chairs || m_pChrs[slot] is not { } model)
            return;
        // The pattern fails on null, so without a stage the model keeps its place and still gets
        // its animation.
        if (ChairStage.Of(Nation)?.Seats[slot] is var (at, degrees))
        {
            model.PosSet(at);
            model.RotSet(s_up, MathUtils.DegreesToRadians(degrees));
        }
        model.AniCurSet(SELECT_ANIM_PRE_SELECT, bOnceAndFreeze: true, fBlendTime: 0);
        model.Tick();
    }

    private void TickChairLights()
    {
        for (var i = 0; i < ShiningLights; i++)
        {
            m_pLights[i]!.Tick(m_pLights[i]!.m_fFrmCur);
            m_pLights[i]!.Apply();
        }
    }

    private void PreselectOnChair()
    {
        var slot = OfflineSlotIndex();
        if (slot >= Chairs)
            return;
        var (pointer, area) = (s_pLocalInput!.MouseGetPos(), CharacterArea());
        // The borders themselves lie outside the area.
        var isPointedAt = pointer.x > area.Left && pointer.x < area.Right && pointer.y > area.Top && pointer.y < area.Bottom;
        m_pChrs[slot]?.AniCurSet(isPointedAt ? SELECT_ANIM_PRE_SELECT : SELECT_ANIM_DUMMY, bOnceAndFreeze: true);
        m_pChrs[slot]?.Tick();
        if (isPointedAt)
            IncreseLightFactor();
        else
            DecreseLightFactor();

        // The newer window has its labels up all the time, so they follow the view and not the pointer.
        if (isPointedAt || m_pUICharacterSelect!.m_bOffline2720Layout)
        {
            DescribeSlot();
        }
        else
        {
            m_pUICharacterSelect.DontDisplayInfo();
            m_szOffline2622InfoShown = null;
        }

        // The other chairs get a closed cone, so a light left open on the chair before goes dark
        // at once.
        for (var other = 0; other < Chairs; other++)
            m_lgt[other].Theta = other == slot ? m_fCurTheta : 0;
        // The cone also shines while it closes, for some frames after the pointer has left.
        if (m_fCurTheta != 0)
            ShineOn(slot);
    }

    // One chair towards a side.
    private void TurnToChair(byte side)
    {
        // A wish during a swing is ignored, so one swing ends before the next begins.
        if (m_eCurPos == side || m_eCurProcess == PROCESS_ROTATEING)
            return;
        m_eCurProcess = PROCESS_ROTATEING;
        // From a side the way leads to the middle first: with the view on the left chair, a turn
        // to the right ends at POS_CENTER.
        m_eDestPos = m_eCurPos == POS_CENTER ? side : POS_CENTER;
        // The selection changes as the swing starts, not when the view arrives.
        s_iChrSelectIndex = Offline2622Index(m_eDestPos);
        m_pSnd_Rotate?.Play();
    }

    private void TickChairTurn()
    {
        if (m_eCurPos == m_eDestPos)
            return;
        // Going from the right chair to the middle is also a leftward turn. Without the second
        // test the view would swing away from the middle.
        var isLeftward = m_eDestPos == POS_LEFT || m_eCurPos == POS_RIGHT;
        var hasArrived = m_eDestPos switch
        {
            POS_LEFT => CheckRotateLeft(),
            POS_RIGHT => CheckRotateRight(),
            _ => isLeftward ? CheckRotateCenterToLeft() : CheckRotateCenterToRight(),
        };
        if (hasArrived)
            m_eCurPos = m_eDestPos;
        else if (isLeftward)
            RotateLeft();
        else
            RotateRight();
    }

    /// <summary>
    /// Turns the eye about the vertical axis through the target, so distance and height stay. It
    /// returns the new place and leaves m_vEye alone, which lets RestsAtSide look ahead.
    /// </summary>
    private __Vector3 TurnedEye(float radians)
    {
        var turn = default(__Matrix44);
        turn.RotationY(radians);
        return m_vAt + (m_vEye - m_vAt) * turn;
    }

    /// <summary>
    /// The cosine falls as the angle grows, so a smaller value means the side is reached: with a
    /// limit of 0.5 (60 degrees), 61 degrees gives about 0.485 and the view rests. A null limit
    /// makes the comparison false.
    /// </summary>
    private bool RestsAtSide(float ahead, float? cosine)
    {
        var (middle, turned) = (m_vEyeBackup - m_vAt, TurnedEye(ahead) - m_vAt);
        middle.Normalize();
        turned.Normalize();
        var hasArrived = middle.Dot(turned) < cosine;
        if (hasArrived)
            m_eCurProcess = PROCESS_PRESELECT;
        return hasArrived;
    }

    private bool RestsInMiddle(bool hasArrived)
    {
        // The last step may pass the middle a little; setting the stored eye keeps such errors
        // from adding up over many turns.
        if (hasArrived)
            (m_vEye, m_eCurProcess) = (m_vEyeBackup, PROCESS_PRESELECT);
        return hasArrived;
    }
}
