using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The rewards for coming every day. A click on today's box takes its reward.</summary>
public sealed partial class COffline2622Attendance : CQ7UIBase
{
    public const int BOXES = 30, DailyTextMax = 64;

    /// <summary>The states of a day; 0 for one that is still to come.</summary>
    public const byte STATE_CLAIMED = 1, STATE_EXPIRED = 2, STATE_CLAIMABLE = 3;

    /// <summary>The first slot of the rewards for a number of days, which follow those of the days.</summary>
    public const int CUMULATIVE_FIRST = 101;

    /// <summary>How many of those there are, the days that the first takes, and each further one more.</summary>
    public const int CumulativeBoxes = 3, CumulativeDays = 15, CumulativeStep = 5;

    private const int MoveStrip = 80, MarkerGap = 2;
    private const float LongestAnswer = 10;

    public static COffline2622Attendance? s_pInstance;

    /// <summary>Asks for the board.</summary>
    public static Action? HostRequest;

    /// <summary>Takes the reward of a slot in a state.</summary>
    public static Action<int, byte>? HostClaim;

    /// <summary>What each slot gives. Whoever calls <see cref="Board"/> fills it first.</summary>
    public static readonly Dictionary<int, Reward> Rewards = [];

    public int[] m_Slots = [];
    public byte[] m_States = [];

    private readonly CQ7UIBase?[] m_pBoxes = new CQ7UIBase?[BOXES];
    // The day in each box, with slot 0 for none
    private readonly (int Slot, byte State)[] m_Shown = new (int, byte)[BOXES];
    private readonly CQ7UIBase?[] m_pCumBoxes = new CQ7UIBase?[CumulativeBoxes];
    private CQ7UIBase? m_pSelectGroup, m_pSelect;
    private CQ7UIString? m_pRemaining, m_pCumulative;
    private float m_fNextClock;
    private DateTime _day; // to which the clock counts

    // A second claim would be refused, and the refusal taken for the first one's answer.
    private float m_fAskedUntil;

    // The days among the slots, in their order.
    private IEnumerable<(int Slot, byte State)> Days => Slots.Where(entry => entry.Slot is > 0 and < CUMULATIVE_FIRST);

    private IEnumerable<(int Slot, byte State)> Slots => m_Slots.Select((slot, i) => (slot, m_States.ElementAtOrDefault(i)));

    private int DaysAttended => Days.Count(day => day.State == STATE_CLAIMED);

    /// <summary>Takes a board from the server. Without a window it is only kept when it is to be shown.</summary>
    public static void Board(int[]? slots, byte[]? states, bool bShow)
    {
        if (s_pInstance is not { m_pParent: not null } && (!bShow || !Create()))
            return;
        var window = s_pInstance!;
        (window.m_Slots, window.m_States) = (slots ?? [], states ?? []);
        window.Refresh();
        if (!bShow || window.m_bVisible)
            return;
        window.SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(window);
    }

    /// <summary>The server has answered to a claim.</summary>
    public static void Answered() => s_pInstance?.m_fAskedUntil = 0;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        FindBoxes();
        var group = GetChildByID("group_select");
        (m_pSelectGroup, m_pSelect) = (group, group?.GetChildByID("img_select"));
        m_pRemaining = COfflineUI.Find<CQ7UIString>(this, "str_remaining_time");
        m_pCumulative = GetChildByID<CQ7UIString>("str_cumulative_days"); // The boxes have one as well
        COffline2622Window.FixShortStrings(this);
        WriteNotes();

        var (width, height) = WindowSetUp.Screen;
        SetPos((width - GetWidth()) / 2, Math.Max(0, (height - GetHeight()) / 2));
        m_rcMovable = m_rcRegion with { bottom = m_rcRegion.top + MoveStrip };
        SetVisibleWithNoSound(false);
        return true;
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        WriteNotes();
        Refresh();
    }

    public void Refresh()
    {
        var days = new Queue<(int Slot, byte State)>(Days);
        CQ7UIBase? today = null;
        for (var i = 0; i < BOXES; i++)
        {
            if (m_pBoxes[i] is not { } box)
                continue;
            days.TryDequeue(out m_Shown[i]);
            var (slot, state) = m_Shown[i];
            box.SetVisible(slot != 0);
            if (slot == 0)
            {
                (m_KutuAdet25[i], m_pSpecs[i]) = (0, null);
                continue;
            }
            FillDay(i, box, slot, state);
            if (state == STATE_CLAIMABLE)
                today ??= box;
        }
        for (var i = 0; i < CumulativeBoxes; i++)
            FillCumulative(i);
        Mark(today);
        m_pCumulative?.SetString(Fmt(T(TextAttended, "Currently attended %d times"), DaysAttended));
        UpdateClock();
        if (IsMobile)
            MobilYaz25();
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || TimeGet() < m_fNextClock)
            return;
        m_fNextClock = TimeGet() + 1;
        if (_day != Utilities.LocalTime().Date)
            HostRequest?.Invoke(); // with the new day comes another reward
        UpdateClock();
    }

    public override bool OnKeyPress(int key) => this.ClosesBy(key) || base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK || !sender.HasId("btn_close"))
            return false;
        SetVisible(false);
        return true;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible || (flags & UI_MOUSE_LBCLICK) == 0)
            return base.MouseProc(flags, current, previous);
        var box = Array.FindIndex(m_pBoxes, box => box is { m_bVisible: true } && box.IsIn(current.x, current.y));
        if (box < 0)
            return base.MouseProc(flags, current, previous);
        if (m_Shown[box].State == STATE_CLAIMABLE)
            Claim(m_Shown[box].Slot);
        return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        if (visible && IsMobile)
            MobilYaz25();
    }

    // An answer that is still under way opens it no more.
    protected override void OnHidden25() => CGameProcedure.s_pProcMain?.m_bAttendAcik25 = false;

    private static bool Create()
    {
        if (CGameProcedure.s_pUIMgr is not { } manager)
            return false;
        var window = new COffline2622Attendance();
        window.Init(manager);
        if (!window.LoadFromFile(@"ui\re_attendance_check.uif"))
        {
            window.Dispose();
            return false;
        }
        s_pInstance = window;
        return true;
    }

    private void Claim(int slot)
    {
        if (TimeGet() < m_fAskedUntil)
            return;
        m_fAskedUntil = TimeGet() + LongestAnswer;
        HostClaim?.Invoke(slot, STATE_CLAIMABLE);
    }

    private void FindBoxes()
    {
        var group = COfflineUI.Find(this, "group_daily_rewards");
        for (var i = 0; i < BOXES; i++)
        {
            var id = $"group_daily_reward_{i}";
            m_pBoxes[i] = group?.GetChildByID(id);
            if (m_pBoxes[i] == null && IsMobile && m_pBoxes[0] is { } first) // Small designs have one box only
                m_pBoxes[i] = COfflineUI.CloneAt(first, group, first.m_rcRegion.left, first.m_rcRegion.top, id);
        }
        var cumulative = COfflineUI.Find(this, "group_cumulative_rewards");
        for (var i = 0; i < CumulativeBoxes; i++)
            m_pCumBoxes[i] = cumulative?.GetChildByID($"group_cumulative_reward_{i}");
    }

    // Puts the marker above today's box.
    private void Mark(CQ7UIBase? box)
    {
        m_pSelectGroup?.SetVisible(box != null);
        if (box != null)
            m_pSelect?.SetPos(box.m_rcRegion.left + (box.GetWidth() - m_pSelect.GetWidth()) / 2, box.m_rcRegion.top - MarkerGap);
    }

    private void UpdateClock()
    {
        var now = Utilities.LocalTime();
        _day = now.Date;
        var left = _day.AddDays(1) - now;
        m_pRemaining?.SetString($"{Q7Lang.Ui("Remaining Time")} {(int)left.TotalHours:00} : {left.Minutes:00} : {left.Seconds:00}");
    }

    [Reset(Lifetime.Character)]
    private static void Forget()
    {
        WindowSetUp.Drop(ref s_pInstance);
        Rewards.Clear();
    }

    [Reset(Lifetime.Client)]
    private static void ResetHooks() => (HostRequest, HostClaim) = (null, null);

    public sealed record Reward(uint Item, int Count);
}
