using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The bar in the HUD: time, start and stop, and the names of the monsters that alone are hunted.
public sealed partial class COffline2622Genie
{
    private const int TargetRows = 3, BarGap = 2, FullGauge = 21600, MinutesInHour = 60;
    private const float SecondsBetweenUpkeeps = 0.5f;

    // How the ids of each row are named.
    private static readonly string[] s_rows = ["One", "Two", "Sam"];

    // Whether that is what the button for the start did when the bar was last refreshed
    private bool _startStops;

    private float m_fNextKeep;
    private (int Width, int Height) _screenOfBar;
    private _POINT? _barPlace;

    public readonly string[] m_szTarget = GameDef.NewStringArray(TargetRows);
    public readonly bool[] m_bTarget = new bool[TargetRows];

    // Who has these names, whatever they are in the present language
    private readonly (int Prototype, int Kind)[] _targetKinds = new (int, int)[TargetRows];

    /// <summary>The rows that the bar shows.</summary>
    public int m_iPresetRows = 1;

    /// <summary>Puts the bar where the character left it, or else into the upper right corner of the HUD.</summary>
    public static void HudFramePlace25()
    {
        if (s_pInstance is not { } genie || s_pBar is not { } bar)
            return;
        (genie._screenOfBar, genie._barPlace) = (WindowSetUp.Screen, SavedPos(bar, BarPlace));
        var place = genie._barPlace ?? new _POINT(Math.Max(0, CHudPos25.FrameR - bar.GetWidth() - BarGap), BarGap);
        bar.SetPos(place.x, place.y);
    }

    /// <summary>Whether a row's monsters alone are hunted. In English: "target".</summary>
    public static bool MobilHedef25(int k) => s_pInstance is { } genie && (uint)k < TargetRows && genie.m_bTarget[k];

    /// <summary>Names the chosen monsters in the present language, as those in the world are.</summary>
    public static void RenewTargetNames()
    {
        if (s_pInstance is not { } genie)
            return;
        for (var row = 0; row < TargetRows; row++)
        {
            var (prototype, kind) = genie._targetKinds[row];
            if (genie.m_bTarget[row] && kind >= 0 && CGameProcMain.NpcName25(prototype, kind) is { Length: > 0 } name)
                genie.m_szTarget[row] = name;
        }
        genie.RefreshBar();
    }

    // Phones have one button for both.
    private bool StartStops => UiSets.Current == UiSet.Mobil && m_pMain.m_bGenieOn25;

    public void BarClick(string szID)
    {
        switch (szID)
        {
            case "btn_genie_start" when !StartStops:
                RequestStart();
                break;
            case "btn_genie_start" or "btn_genie_stop":
                StopAndTellServer(EndText);
                break;
            case "btn_genie_open":
                SetVisible(!m_bVisible);
                if (m_bVisible)
                    CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
                break;
            default:
                ClickRow(szID);
                break;
        }
        RefreshBar();
    }

    public void RefreshBar()
    {
        if (s_pBar is not { } bar)
            return;
        var gauge = COfflineUI.Find<CQ7UIProgress>(bar, "progress_sprits");
        gauge?.SetRange(0, Math.Max(FullGauge, m_iMinutes));
        gauge?.SetCurValue(Math.Max(0, m_iMinutes));
        COffline2622Window.Text(bar, "str_progress", m_iMinutes < 0 ? ""
            : m_iMinutes < MinutesInHour ? m_iMinutes + Q7Lang.L("m", "dk")
            : m_iMinutes / MinutesInHour + Q7Lang.L("h", "sa"));
        if (_startStops != StartStops)
            COfflineUI.Find(bar, "btn_genie_start")?.TakeNewMeaning(); // who taps twice to start does not stop
        _startStops = StartStops;
        PutDown(bar, "btn_genie_start", m_bRunning);
        PutDown(bar, "btn_genie_stop", !m_bRunning);
        for (var row = 0; row < TargetRows; row++)
            RefreshRow(bar, row);
        CGameProcMain.FitRegion25(bar); // Rows that are hidden must not take the world's clicks
        COffline2622InfoColumn.Relayout25();
    }

    /// <summary>Forgets where the character has put the bar. The next <see cref="HudFramePlace25"/> brings it back.</summary>
    internal static void ForgetBarPlace()
    {
        ForgetPos(BarPlace);
        CHudPos25.Clear(CHudPos25.GENIE);
    }

    internal static void KeepBarPlace(COffline2622GenieBar bar)
    {
        SavePos(bar, BarPlace);
        HudFramePlace25();
    }

    private void CreateBar()
    {
        var bar = new COffline2622GenieBar();
        if (!bar.TryFrom(@"ui\re_genie_sub.uif"))
        {
            bar.Dispose();
            return;
        }
        s_pBar = bar.Styled((bar.m_dwStyle | UISTYLE_HIDE_UNABLE) & ~UISTYLE_USER_MOVE_HIDE).Shown();
        RefreshBar();
        HudFramePlace25();
    }

    private void KeepBar()
    {
        if (TimeGet() < m_fNextKeep || s_pBar is not { } bar)
            return;
        m_fNextKeep = TimeGet() + SecondsBetweenUpkeeps;
        if (bar.m_pParent == null)
            bar.SetParent(CGameProcedure.s_pUIMgr);
        bar.Shown();
        if (_screenOfBar != WindowSetUp.Screen)
            HudFramePlace25();
        else if (!bar.IsMoving && _barPlace is { } place)
            bar.SetPos(place.x, place.y);
        if (m_bVisible)
            RefreshPotionCounts();
    }

    private void RefreshRow(CQ7UIBase bar, int row)
    {
        var (name, isShown) = (s_rows[row], row < m_iPresetRows);
        COffline2622Window.Text(bar, $"str_Name{name}", m_szTarget[row]);
        PutDown(bar, $"btn_Target{name}On", m_bTarget[row]);
        COffline2622Window.Show(bar, $"Target{name}", isShown);
        if (isShown)
        {
            COffline2622Window.Show(bar, $"str_Name{name}", true);
            COffline2622Window.Show(bar, $"btn_Target{name}On", true);
        }
        if (row == TargetRows - 1)
            return;
        COffline2622Window.Show(bar, $"btn_Target{name}Add", row == m_iPresetRows - 1);
        COffline2622Window.Show(bar, $"btn_Target{name}Return", row < m_iPresetRows - 1);
    }

    private void ClickRow(string id)
    {
        for (var row = 0; row < TargetRows; row++)
        {
            if (id == $"btn_Target{s_rows[row]}On")
                ClickTick(row, id);
            else if (id == $"btn_Target{s_rows[row]}Add" && m_iPresetRows == row + 1)
                AddRowAfter(row);
            else if (id == $"btn_Target{s_rows[row]}Return")
                RemoveRow(row);
        }
    }

    private void ClickTick(int row, string id)
    {
        var wasOn = m_bTarget[row];
        SwitchRow(row);
        if (m_bTarget[row] != wasOn)
            COfflineUI.Find(s_pBar, id)?.TakeNewMeaning(); // who taps twice to choose a kind does not drop it again
    }

    // The rows that are on leave no gap.
    private void SwitchRow(int row)
    {
        if (m_bTarget[row] && row < TargetRows - 1 && m_bTarget[row + 1])
        {
            TaskbarButtons.Refuse(Q7Lang.L(
                "There is another monster below this one. Use the minus beside it to take this one off the list.", "Bu satırın altında bir canavar türü daha var. Bunu listeden çıkarmak için yanındaki eksiye dokun."));
        }
        else if (m_bTarget[row])
        {
            (m_bTarget[row], m_szTarget[row]) = (false, "");
        }
        else if (row > 0 && !m_bTarget[row - 1])
        {
            TaskbarButtons.Refuse(Q7Lang.L("Choose a monster for the row above first.", "Önce üstteki satır için bir canavar seç."));
        }
        else
        {
            TakeTarget(row);
        }
    }

    private void TakeTarget(int row)
    {
        if (CGameBase.CharacterGetByID(m_pMain.ChosenTarget, true) is not { } target || !IsEnemy(target))
        {
            TaskbarButtons.Refuse(Q7Lang.L("Choose a monster first. Ridod then hunts only its kind.", "Önce bir canavar seç. Ridod o zaman yalnız onun türünü avlar."));
            return;
        }
        (m_bTarget[row], m_szTarget[row]) = (true, target.IDString());
        _targetKinds[row] = target is CPlayerNPC npc ? (npc.m_iNpcProto25, npc.m_iNpcKind85) : default;
    }

    private void AddRowAfter(int row)
    {
        if (m_bTarget[row])
            m_iPresetRows = Math.Min(row + 2, TargetRows);
        else
            SwitchRow(row);
    }

    private void RemoveRow(int row)
    {
        m_iPresetRows = Math.Max(1, m_iPresetRows - 1);
        for (var next = row + 1; next < TargetRows && m_bTarget[next]; next++)
        {
            (m_bTarget[next - 1], m_szTarget[next - 1]) = (true, m_szTarget[next]);
            _targetKinds[next - 1] = _targetKinds[next];
            (m_bTarget[next], m_szTarget[next]) = (false, "");
        }
    }
}
