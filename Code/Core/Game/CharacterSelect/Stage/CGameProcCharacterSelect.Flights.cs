using static Velquor.Core.GameProcCharacterSelectDef;

namespace Velquor.Core;

// The camera flies between the places of the scene along recorded paths.
public sealed partial class CGameProcCharacterSelect
{
    private const int OpeningFlight = 1;
    private const float FramesPerSecond = 30, ShortestVector = 0.001f;

    // The opening flight, then from each slot to the three others.
    private static readonly int[] s_flightFiles = [OpeningFlight, 2, 8, 9, 7, 3, 10, 13, 6, 4, 12, 11, 5];

    /// <summary>By the number of the file; null for one that does not load.</summary>
    public readonly Dictionary<int, CQ7Camera?> m_Offline2720Cams = [];

    /// <summary>The flight that plays, or whose last frame is held.</summary>
    public CQ7Camera? m_pOffline2720Anim;

    public float m_fOffline2720Frm;
    public bool m_bOffline2622CamHold;
    public int m_iOffline2622DestSlot;
    public bool m_bOffline2622CreateAfterFlight;

    // The view without a flight
    public __Vector3 m_vOffline2622FixEye, m_vOffline2622FixAt;

    /// <summary>The number of the flight between two slots; 0 for none.</summary>
    public static int Offline2622CamFile(int from, int to) => s_flightFiles.ElementAtOrDefault((Slots - 1) * from + to + (to < from ? 1 : 0));

    public static float Offline2720LastFrm(CQ7Camera flight) =>
        flight.m_KeyPos is { m_nCount: > 0, m_fSamplingRate: > 0 } track ? (track.m_nCount - 1) * FramesPerSecond / track.m_fSamplingRate : 0;

    public CQ7Camera? Offline2622LoadCam(int number)
    {
        if (m_Offline2720Cams.TryGetValue(number, out var flight))
            return flight;
        flight = new CQ7Camera();
        if (!flight.LoadFromFile($@"ChrSelect\Data\camera{number}.q7camera"))
        {
            CLogWriter.Write("2622 character select: camera{} not found", number);
            Free(ref flight);
        }
        return m_Offline2720Cams[number] = flight;
    }

    /// <summary>Begins a flight; all but the opening one hide the window.</summary>
    public void Offline2622PlayCam(int number)
    {
        m_pOffline2720Anim = number > 0 ? Offline2622LoadCam(number) : null;
        (m_fOffline2720Frm, m_bOffline2622CamHold) = (0, false);
        if (m_pOffline2720Anim == null)
            return;
        if (m_eCurProcess is not (PROCESS_SELECTED or PROCESS_COMPLETE))
            m_eCurProcess = PROCESS_ROTATEING;
        if (number != OpeningFlight)
            m_pUICharacterSelect?.SetVisible(false);
    }

    /// <summary>Lets the flight go on by a frame's time, and takes eye, target and up from its three tracks.</summary>
    public void Offline2720ApplyCamera()
    {
        m_vEye = m_vOffline2622FixEye;
        m_vAt = m_vOffline2622FixAt;
        m_vUp = s_up;
        if (m_pOffline2720Anim is not { } flight)
            return;
        var last = Offline2720LastFrm(flight);
        m_fOffline2720Frm = Math.Min(m_fOffline2720Frm + FramesPerSecond * s_fSecPerFrm, last);
        m_bOffline2622CamHold = m_fOffline2720Frm >= last;
        if (flight.m_KeyPos.DataGet(m_fOffline2720Frm, out __Vector3 eye))
            m_vEye = eye;
        if (flight.m_KeyRot.DataGet(m_fOffline2720Frm, out __Vector3 at))
            m_vAt = at;
        if (flight.m_KeyScale.DataGet(m_fOffline2720Frm, out __Vector3 up) && up.Magnitude() >= ShortestVector)
            m_vUp = up;
    }

    /// <summary>The neighbouring slot that lies to the left (-1) or right (1) on the screen; -1 for none.</summary>
    public int Offline2622ScreenNeighbor(int direction)
    {
        var here = SlotNear(s_iChrSelectIndex);
        var view = m_vAt - m_vEye;
        var right = default(__Vector3);
        right.Cross(m_vUp.Magnitude() < ShortestVector ? s_up : m_vUp, view);
        if (view.Magnitude() <= ShortestVector || right.Dot(right) <= 1e-8f)
            return here + direction is >= 0 and < Slots ? here + direction : -1;

        var (best, bestScore) = (-1, 0f);
        foreach (var slot in (ReadOnlySpan<int>)[here - 1, here + 1])
        {
            var score = slot is >= 0 and < Slots ? right.Dot(m_vOffline2720ChrPos[slot] - m_vOffline2720ChrPos[here]) * direction : 0;
            if (score > bestScore)
                (best, bestScore) = (slot, score);
        }
        return best;
    }

    /// <summary>Flies to another slot; without the flight's file the selection jumps there.</summary>
    public void Offline2622FlyTo(int to)
    {
        if (to is < 0 or >= Slots || to == s_iChrSelectIndex || m_eCurProcess != PROCESS_PRESELECT)
            return;
        m_iOffline2622DestSlot = to;
        CloseSpot();
        var number = Offline2622CamFile(s_iChrSelectIndex, to);
        if (Offline2622LoadCam(number) == null)
        {
            RestAt(to);
            return;
        }
        Offline2622PlayCam(number);
        m_pSnd_Rotate?.Play();
    }

    /// <summary>True when a flight leads to the empty slot first; the creation then follows by itself.</summary>
    public bool Offline2622FlyToCreate(int to)
    {
        if (!Offline2720Active || to == s_iChrSelectIndex)
            return false;
        if (m_eCurProcess == PROCESS_ROTATEING)
            RestAt(m_iOffline2622DestSlot); // the opening flight gives way, or the wish would be lost at its end
        Offline2622FlyTo(to);
        return m_bOffline2622CreateAfterFlight = m_eCurProcess == PROCESS_ROTATEING;
    }

    /// <summary>A frame of a flight, and the arrival.</summary>
    public void Offline2720TickRotate()
    {
        Offline2622TickChrs();
        if (m_pOffline2720Anim != null && !m_bOffline2622CamHold)
            return;
        RestAt(m_iOffline2622DestSlot);
        DescribeSlot();
        m_pUICharacterSelect?.SetVisible(true);
        if (!COffline2622CharDelete.AnyOpen)
            s_pUIMgr!.SetFocusedUI(m_pUICharacterSelect);
        var creates = m_bOffline2622CreateAfterFlight && m_pChrs[OfflineSlotIndex()] == null;
        m_bOffline2622CreateAfterFlight = false;
        if (creates)
            CharacterSelectOrCreate();
    }

    private void ReleaseFlights()
    {
        m_pOffline2720Anim = null;
        m_bOffline2622CreateAfterFlight = false;
        foreach (var flight in m_Offline2720Cams.Values)
            flight?.Dispose();
        m_Offline2720Cams.Clear();
    }
}
