using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The button below the side column that unfolds into the server's next events. It also keeps the schedule of the week.</summary>
public sealed class CUIScheduler25 : COffline2622Window
{
    public const int ROWS = 9, WIDTH = 217, HEIGHT = 210;
    public const byte SUB_SCHEDULE = 40, SUB_WEEK = 41;

    /// <summary>After how many seconds whatever shows the events asks for them again.</summary>
    public const float AskEvery = 60;

    /// <summary>What its button takes below the side column.</summary>
    public const int ButtonRow = GapBelowColumn + 22;

    private const int GapBelowColumn = 4;

    /// <summary>The events of the week, as the server last sent them. In English: "week".</summary>
    public static readonly List<HaftaEtk> Hafta = [];

    /// <summary>Grows with each such answer. In English: "version of the week".</summary>
    public static int HaftaSurum;

    /// <summary>The next events, as the server last sent them.</summary>
    public static readonly List<NextEvent> NextEvents = [];

    /// <summary>Grows with each such answer.</summary>
    public static int NextEventsVersion;

    /// <summary>Ask the server for the next events, and for the week.</summary>
    public static Action? HostRequest, HostRequestWeek;

    private static CUIScheduler25? s_pInstance;

    public bool m_bListOpen;

    // The column's bottom and the screen's width that the window was placed for
    private int m_iBottomPlaced = -1, _widthPlaced;
    private float m_fNextAsk;

    private CQ7UIBase? _list;

    public static CUIScheduler25? Instance => s_pInstance;

    /// <summary>The list, visible while it is unfolded.</summary>
    public static CQ7UIBase? List => s_pInstance?._list;

    public static void Create25()
    {
        Reset25();
        var window = new CUIScheduler25();
        if (!window.Create(@"ui\re_schedulerbutton.uif", 0))
            return;
        window.SetStyle(window.m_dwStyle & ~UISTYLE_USER_MOVE_HIDE | UISTYLE_FOCUS_UNABLE | UISTYLE_HIDE_UNABLE);
        s_pInstance = window;
        window._list = window.Find("group_list");
        window.ShowList(false);
        window.Place();
        window.SetVisibleWithNoSound(true);
    }

    /// <summary>Takes the button away, with the events of the week.</summary>
    [Reset(Lifetime.Character)]
    public static void Reset25()
    {
        WindowSetUp.Drop(ref s_pInstance);
        Hafta.Clear();
        HaftaSurum = 0;
        NextEvents.Clear();
        NextEventsVersion = 0;
    }

    public static void Toggle25()
    {
        s_pInstance?.ShowList(!s_pInstance.m_bListOpen);
        CGameProcedure.s_pProcMain?.PartyPlace25(); // which makes way for the open list
    }

    /// <summary>The server's answer with the next events.</summary>
    public static void Fill(Packet pkt)
    {
        NextEvents.Clear();
        for (int count = pkt.read_byte(); NextEvents.Count < count && pkt.rpos < pkt.size;)
        {
            var (name, tomorrow) = (ReadName(pkt), pkt.read_byte() == 1);
            var (hour, minute) = (pkt.read_byte(), pkt.read_byte());
            if (pkt.rpos <= pkt.size)
                NextEvents.Add(new NextEvent(name, tomorrow, hour, minute));
        }
        NextEventsVersion++;
        s_pInstance?.ShowLines(NextEvents.Count > 0 ? NextEvents.ConvertAll(Line) : [Q7Lang.L("No upcoming events", "Yaklaşan etkinlik yok")]);
    }

    /// <summary>The server's answer with the events of the week.</summary>
    public static void FillWeek(Packet pkt)
    {
        Hafta.Clear();
        for (int count = pkt.read_byte(); Hafta.Count < count && pkt.rpos < pkt.size;)
        {
            var name = ReadName(pkt);
            var days = pkt.read_byte();
            var starts = pkt.read_byte();
            var (hours, minutes) = (new int[starts], new int[starts]);
            for (var i = 0; i < starts; i++)
                (hours[i], minutes[i]) = (pkt.read_byte(), pkt.read_byte());
            var level = pkt.read_byte();
            if (pkt.rpos <= pkt.size)
                Hafta.Add(new HaftaEtk(name, days, hours, minutes, level));
        }
        HaftaSurum++;
    }

    public void ShowList(bool open)
    {
        m_bListOpen = open;
        Show("group_list", open);
        if (!open)
            return;
        ShowLines([Q7Lang.L("Loading...", "Yükleniyor...")]);
        Ask();
    }

    public void Ask()
    {
        m_fNextAsk = TimeGet() + AskEvery;
        HostRequest?.Invoke();
    }

    public void Place()
    {
        const int Gap = COffline2622InfoColumn.GAP;
        var (bottom, width) = (COffline2622InfoColumn.Bottom25(), (int)s_CameraData.vp.Width);
        if ((bottom, width) == (m_iBottomPlaced, _widthPlaced))
            return;
        (m_iBottomPlaced, _widthPlaced) = (bottom, width);
        SetPos(width - WIDTH - Gap, Math.Max(Gap, bottom + GapBelowColumn));
        if (m_bListOpen)
            CGameProcedure.s_pProcMain?.PartyPlace25();
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        Place();
        if (m_bListOpen && TimeGet() >= m_fNextAsk)
            Ask();
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous) =>
        this.UnlessBlankAt(current, base.MouseProc(flags, current, previous));

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (!sender.HasId("btn_normal"))
            return base.OnButton(id, sender);
        sender.Toggles(Toggle25);
        return true;
    }

    private static string Line(NextEvent happening) => FormattableString.Invariant(
        $"{(happening.Yarin ? Q7Lang.L("Tomorrow ", "Yarın ") : "")}{happening.Saat:00}:{happening.Dakika:00} {CUIMobilEtkinlik25.NameOf(happening.Ad)}");

    private static string ReadName(Packet pkt) => pkt.readString(pkt.read_ushort());

    private void ShowLines(List<string> lines)
    {
        for (var i = 0; i < ROWS; i++)
            Str($"str_title_{i}")?.SetLine(lines.ElementAtOrDefault(i) ?? "");
    }

    [Reset(Lifetime.Client)]
    private static void ResetHooks() => HostRequest = HostRequestWeek = null;
}
