/*
 * Keeps the clock of the stage being played in the tower, in a large and a small form that are
 * filled together. COffline2622Torvek.Recv hands over the messages: RecvTimer starts the clock,
 * RecvOut1 only prints a warning, and RecvOut2 stops the clock and shows the result. A message
 * gives the times as they were on arrival; OnRender then calls UpdateTimes, which counts on from
 * m_fRecvTime. ReadStage must come first in both readers, because it takes the head of the message
 * and resets that base.
 */
using static Velquor.Core.COffline2622Torvek;

namespace Velquor.Core;

/// <summary>The stage that is being played: its number, the time that is left and that has passed, and at the end the result.</summary>
public sealed class COffline2622TorvekChapter : COffline2622Window
{
    private const int FromRight = 8, Top = 230;
    private const uint TowerText = 40080, LimitText = 40081, ElapsedText = 40082, HurryText = 40083;
    /// <summary>
    /// A limit of 65535 or more, like a negative one, is stored as -1 and shows as --:--.
    /// </summary>
    private const int NoLimit = 65535;

    public static COffline2622TorvekChapter? s_pInstance;

    public int m_iStage, m_iSub;

    /// <summary>Seconds when the message came; a limit of -1 for none.</summary>
    public long m_iLimit, m_iElapsed;

    public float m_fRecvTime;

    /// <summary>Whether the small form shows.</summary>
    public bool m_bSmall;

    /// <summary>Whether the run is over and the times stand.</summary>
    public bool m_bResult;

    /// <summary>
    /// The whole seconds since the message at the last redraw. ReadStage sets -1, which no count
    /// from 0 on equals, so that the next UpdateTimes writes the texts.
    /// </summary>
    private long _shown = -1;

    public static COffline2622TorvekChapter? Get()
    {
        // A window without a parent is not used again, and a new one is made in its place; null
        // means that none could be made.
        if (s_pInstance is { m_pParent: not null })
            return s_pInstance;
        if ((s_pInstance = Made<COffline2622TorvekChapter>(null, @"ui\re_torvek_chapter.uif", 30)) is not { } made)
            return null;
        EventCorner.AtRight(made, FromRight, Top);
        made.Movable();
        made.SetSmall(false);
        return made;
    }

    public static void RecvTimer(Packet pkt)
    {
        if (Get() is not { } window)
            return;
        window.ReadStage(pkt);
        var limit = pkt.read_int();
        window.m_iLimit = limit is >= 0 and < NoLimit ? limit : -1;
        window.m_iElapsed = pkt.read_uint();
        window.m_bResult = false;
        window.SetChapter();
        // Part 0 brings no banner, and SetChapter then leaves the heading as it was.
        if (window.m_iSub != 0)
            COffline2622TorvekFloor.Show2622(window.m_iStage, window.m_iSub);
        window.UpdateTimes();
        window.SetVisible(true);
    }

    public static void RecvOut1() => SystemMsg(COffline2622Torvek.Text(HurryText, "20 seconds remaining."));

    public static void RecvOut2(Packet pkt)
    {
        if (Get() is not { } window)
            return;
        window.ReadStage(pkt);
        window.m_iElapsed = pkt.read_uint();
        window.m_bResult = true;
        window.SetChapter();
        // With m_bResult set this writes only the total, so the result put into str_Time below is
        // not overwritten by later frames.
        window.UpdateTimes();
        var result = pkt.read_byte() != 0 ? Q7Lang.L("Give Up", "Vazgeçildi") : Q7Lang.L("Clear", "Tamamlandı");
        window.SetIn(false, "str_Time", result);
        window.SetIn(true, "str_Time", result);
        window.SetVisible(true);
    }

    public void SetChapter()
    {
        if (m_iSub == 0)
            return;
        SetIn(false, "str_Chapter", $"{COffline2622Torvek.Text(TowerText, "Torvek's Tower:")} {m_iStage}-{m_iSub}");
        SetIn(true, "str_Chapter", $"{m_iStage}-{m_iSub}");
    }

    public void UpdateTimes()
    {
        var passed = (long)(Utilities.RealTime() - m_fRecvTime);
        if (passed == _shown)
            return;
        _shown = passed;
        // If 30 seconds had passed and 600 were left on arrival, 5 seconds later the total is 35
        // and 595 are left. After the result the total stays as it was sent.
        var elapsed = Time(m_bResult ? m_iElapsed : m_iElapsed + passed);
        SetIn(false, "str_Total", $"{COffline2622Torvek.Text(ElapsedText, "Elapsed Time")} {elapsed}");
        SetIn(true, "str_Total", elapsed);
        if (m_bResult)
            return;
        // Time raises a negative rest to 0, so an overrun limit stands at zero.
        var left = m_iLimit < 0 ? "--:--" : Time(m_iLimit - passed);
        SetIn(false, "str_Time", $"{COffline2622Torvek.Text(LimitText, "Time Limit")} {left}");
        SetIn(true, "str_Time", left);
    }

    public void SetSmall(bool small)
    {
        m_bSmall = small;
        Base(false)?.SetVisible(!small);
        Base(true)?.SetVisible(small);
    }

    public CQ7UIBase? Base(bool small) => Find(small ? "base_s" : "base_L");

    public void SetIn(bool small, string id, string value) => Text(Base(small), id, value);

    public override void OnRender()
    {
        if (!IsInTower)
        {
            SetVisible(false);
            return;
        }
        UpdateTimes();
        base.OnRender();
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous) =>
        this.IsBlankAt(current) ? Q7UIDef.UI_MOUSEPROC_NONE : base.MouseProc(flags, current, previous);

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id is not ("Btn_OnS" or "btn_OnL"))
            return base.OnButton(id, sender);
        SetSmall(id == "Btn_OnS");
        return true;
    }

    private void ReadStage(Packet pkt)
    {
        // These two bytes are read only to get to the stage and the part behind them.
        _ = pkt.read_ushort();
        (m_iStage, m_iSub) = (pkt.read_ushort(), pkt.read_ushort());
        (m_fRecvTime, _shown) = ((float)Utilities.RealTime(), -1);
    }

    [Reset(Lifetime.Character)]
    private static void ResetWindow() => WindowSetUp.Drop(ref s_pInstance);
}
