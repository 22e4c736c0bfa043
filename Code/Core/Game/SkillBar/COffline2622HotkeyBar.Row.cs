using System.Globalization;

namespace Velquor.Core;

// How many bars are open, and how they line up beside the main bar.
public sealed partial class COffline2622HotkeyBar
{
    /// <summary>With the main bar.</summary>
    public const int MAX_BARS = 8;

    private const int BarsInLimitedZones = 2;

    /// <summary>All that were made; those that are closed stay, hidden.</summary>
    public static readonly List<COffline2622HotkeyBar> s_Bars = [];

    private static int s_iCount = 1;

    /// <summary>The bars that are open, with the main bar.</summary>
    public static int Count => s_iCount;

    /// <summary>The main bar.</summary>
    public static CUIHotKeyDlg? Bar0() => CGameProcedure.s_pProcMain?.m_pUIHotKeyDlg;

    /// <summary>How many bars the zone allows.</summary>
    public static int Limit() => COffline2622Window.PlayerZone() is 290 or 450 or 850 or 890 ? BarsInLimitedZones : MAX_BARS;

    public static string CountKey() => "HotkeyBars_" + CHudPos25.Player;

    public static int SavedCount() => !COfflineUI.Mobil25 && int.TryParse(COption25.GetText(CountKey(), ""), CultureInfo.InvariantCulture, out var count) ? Math.Max(1, count) : 1;

    [Reset(Lifetime.Character)]
    public static void Reset()
    {
        foreach (var bar in s_Bars)
            bar.Hidden().Dispose();
        s_Bars.Clear();
        s_iCount = 1;
    }

    public static void LoadCount25(bool bVertical)
    {
        if (SavedCount() > 1)
            SetCount(SavedCount(), bVertical, false);
    }

    /// <summary>Opens as many of the player's bars as the zone allows.</summary>
    public static void ZoneLimit25()
    {
        var count = Math.Min(SavedCount(), Limit());
        if (count != s_iCount)
            SetCount(count, Bar0()?.m_bVertical25 ?? true, false);
        Bar0()?.Offline2720Apply();
    }

    public static void SetCount(int count, bool bVertical, bool bStore)
    {
        s_iCount = Math.Clamp(count, 1, Limit());
        while (s_Bars.Count < s_iCount - 1)
        {
            var bar = new COffline2622HotkeyBar { m_iBar = s_Bars.Count + 1, m_iPage = Math.Min(PAGES - 1, s_Bars.Count + 1) };
            if (!bar.Create())
                break;
            s_Bars.Add(bar);
        }
        foreach (var bar in s_Bars)
        {
            bar.ShowClose(bar.m_iBar == s_iCount - 1);
            bar.SetOrientation(bVertical);
            bar.SetVisible(bar.m_iBar < s_iCount);
        }
        if (bStore)
            COption25.SetText(CountKey(), s_iCount.ToString(CultureInfo.InvariantCulture));
        Place();
    }

    /// <summary>Turns all extra bars. The second flag has no effect.</summary>
    public static void SetOrientation(bool bVertical, bool bStore)
    {
        foreach (var bar in s_Bars)
            bar.SetOrientation(bVertical);
        Place();
    }

    /// <summary>Lines the open bars up to the right of the main bar or above it; on the other side when only that has room.</summary>
    public static void Place()
    {
        if (Bar0() is not { } main)
            return;
        var shown = main.m_bVisible ? Math.Min(s_Bars.Count, s_iCount - 1) : 0;
        foreach (var bar in s_Bars)
        {
            if (bar.m_bVisible != bar.m_iBar <= shown)
                bar.SetVisible(!bar.m_bVisible);
        }
        if (shown > 0 && s_Bars[0].m_bVertical)
            PlaceSideBySide(main.m_rcRegion, shown);
        else if (shown > 0)
            PlaceStacked(main.m_rcRegion, shown);
    }

    /// <summary>How far to the right upright bars reach between two heights; 0 when none is there.</summary>
    public static int VerticalChainRight25(int top, int bottom)
    {
        if (Bar0() is not { m_bVisible: true, m_bVertical25: true } main)
            return 0;
        var right = RightOf(main);
        foreach (var bar in s_Bars)
            right = Math.Max(right, RightOf(bar));
        return right;

        int RightOf(CQ7UIBase bar) => bar.m_bVisible && bar.m_rcRegion.top < bottom && top < bar.m_rcRegion.bottom ? bar.m_rcRegion.right : 0;
    }

    /// <summary>How far up the flat extra bars reach between two sides; <see cref="int.MaxValue"/> when none is there.</summary>
    internal static int FlatChainTop(int left, int right)
    {
        var top = int.MaxValue;
        foreach (var bar in s_Bars)
        {
            if (bar is { m_bVisible: true, m_bVertical: false, m_rcRegion: var at } && at.left < right && left < at.right)
                top = Math.Min(top, at.top);
        }
        return top;
    }

    /// <summary>The player opens or closes a bar.</summary>
    internal static void ChangeCount(int by, bool isUpright)
    {
        SetCount(s_iCount + by, isUpright, true);
        Bar0()?.Offline2720Apply();
        CGameProcedure.s_pProcMain?.ChatPlace25();
    }

    internal static void GreyAll()
    {
        foreach (var bar in s_Bars)
        {
            foreach (var record in bar.m_Icons)
                SkillSlots.Grey(record);
        }
    }

    // All extra bars have one layout, and so one size.
    private static void PlaceSideBySide(_RECT main, int shown)
    {
        var width = s_Bars[0].GetWidth();
        var goesLeft = main.right + shown * width > WindowSetUp.Screen.Width && main.left - shown * width >= 0;
        for (var i = 0; i < shown; i++)
            s_Bars[i].SetPos(goesLeft ? main.left - (i + 1) * width : main.right + i * width, main.top);
    }

    private static void PlaceStacked(_RECT main, int shown)
    {
        var height = s_Bars[0].GetHeight();
        var goesDown = main.top - shown * height < 0 && main.bottom + shown * height <= WindowSetUp.Screen.Height;
        for (var i = 0; i < shown; i++)
            s_Bars[i].SetPos(main.left, goesDown ? main.bottom + i * height : main.top - (i + 1) * height);
    }
}
