/*
 * Fetches the list of time-limited items once per entry and shows it three rows at a time. Tick
 * waits three seconds, then takes the rows from HostLocal25 or, without that hook, sends a
 * request. Recv reads and sorts the rows, reuses or creates the window and opens it; Fill draws
 * the rows from m_iTop on, again after each scroll. CGameProcMain sets the hook and calls Recv
 * once more when the server's list arrives in time, which replaces the rows shown.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The window that reminds a player, soon after entering, of the items whose time runs out.</summary>
public sealed class COffline2622ItemList : COffline2622Window
{
    public const int ROWS = 3;
    /// <summary>
    /// Values of Row.Area, written by CGameProcMain and read by PlaceText, where MagicBag falls
    /// under the default case.
    /// </summary>
    public const byte Equipped = 0, InBag = 1, Costume = 2, MagicBag = 3;

    /// <summary>
    /// A row takes 1 + 1 + 4 + 4 = 10 bytes: area, index, item and end. It has to change together
    /// with Recv and ItemListBytes25.
    /// </summary>
    private const int RowBytes = 10, MoveStrip = 60;
    private const float SecondsBeforeAsking = 3;
    private const byte ChannelFamily = 9, ChannelItemList = 49;

    public static COffline2622ItemList? s_pInstance;

    /// <summary>Gives the list as far as the client knows it, null for an empty one.</summary>
    public static Func<byte[]?>? HostLocal25;

    private static bool s_bAsked;
    /// <summary>
    /// Negative means that the wait has not begun; the next Tick then sets the moment.
    /// </summary>
    private static float s_fAskAt = -1;

    /// <summary>
    /// Indexed by the visible row, not by the place in m_Rows.
    /// </summary>
    private readonly __IconItemSkill?[] m_pIcons = new __IconItemSkill?[ROWS];
    private Row[] m_Rows = [];
    private CQ7UIScrollBar? m_pScroll;
    private int m_iTop;
    private bool m_bToday;

    /// <summary>An item, where it lies, and its end in seconds since 1970 (UTC).</summary>
    public readonly record struct Row(byte Area, byte Index, uint Item, long Expires);

    public static string Today => DateTime.Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>
    /// Five rows give 2, so that the last page is full; three or fewer give 0, and nothing scrolls.
    /// </summary>
    private int LastTop => Math.Max(0, m_Rows.Length - ROWS);

    public static void ResetForEntry() => (s_bAsked, s_fAskAt) = (false, -1);

    [EachFrame(245)]
    public static new void Tick()
    {
        if (s_fAskAt < 0)
            s_fAskAt = TimeGet() + SecondsBeforeAsking;
        if (s_bAsked || TimeGet() < s_fAskAt)
            return;
        // Set before the request, so an empty answer does not lead to asking again in the next
        // frame.
        s_bAsked = true;
        if (HostLocal25 == null)
            COffline2622Seal.Raw(new COffline2622Seal.Buf().B(ChannelFamily).B(ChannelItemList));
        else if (HostLocal25() is { } body)
            Recv(new COffline2622Seal.Rd(body));
    }

    /// <summary>Shows a list, unless it is empty.</summary>
    public static void Recv(COffline2622Seal.Rd reader)
    {
        List<Row> rows = [];
        // The length check ends a body shorter than its count: a count of 5 with 25 bytes left
        // yields two rows. The reads must keep the order in which ItemListBytes25 writes.
        for (int count = reader.W(); rows.Count < count && reader.Left >= RowBytes;)
            rows.Add(new Row(reader.B(), reader.B(), reader.D(), reader.D()));
        // An empty list leaves a window that is already open as it is. An instance without a
        // parent is replaced by a new one.
        if (rows.Count == 0 || (s_pInstance = s_pInstance?.m_pParent != null ? s_pInstance : Make()) is not { } window)
            return;
        // The soonest end comes first; equal ends keep the order received.
        window.m_Rows = [.. rows.OrderBy(row => row.Expires)];
        window.m_iTop = 0;
        window.m_bToday = false;
        window.Text("title_notice",
            Q7Lang.L("The time-limited items in your inventory and magic bags.", "Çantandaki ve sihirli çantalarındaki süreli eşyalar."));
        window.Find<CQ7UIButton>("btn_today")?.SetState(UI_STATE_BUTTON_NORMAL);
        window.Fill();
        window.Open();
    }

    /// <summary>In English: "mobile: scroll".</summary>
    public void MobilKaydir79(int rows)
    {
        var top = Math.Clamp(m_iTop + rows, 0, LastTop);
        // Also ends the circle if Fill's setting of the scroll bar should come back as a scroll
        // message, since the difference is then 0.
        if (top == m_iTop)
            return;
        m_iTop = top;
        Fill();
    }

    public override __IconItemSkill? OfflineTooltipItem(CQ7UIIcon icon)
    {
        foreach (var item in m_pIcons)
        {
            if (item?.pUIIcon == icon)
                return item;
        }
        return null;
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id == "btn_today")
        {
            m_bToday = !m_bToday;
            (sender as CQ7UIButton)?.SetState(m_bToday ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
            return true;
        }
        return base.OnButton(id == "close" ? "btn_close" : id, sender);
    }

    public override bool OnScroll(CQ7UIScrollBar bar)
    {
        if (bar != m_pScroll)
            return false;
        // The bar gives an absolute position, while the method takes a step: from top 1 to
        // position 2 is a step of 1.
        MobilKaydir79(bar.GetCurrentPos() - m_iTop);
        return true;
    }

    public override void Close()
    {
        // The choice is saved only on closing, so it can be taken back until then.
        if (m_bToday)
            SetText("itemlist_hidden_day", Today);
        for (var i = 0; i < ROWS; i++)
            DropIcon(ref m_pIcons[i]);
        base.Close();
    }

    private static COffline2622ItemList? Make()
    {
        var window = new COffline2622ItemList();
        if (!window.Create(@"ui\re_itemlist.uif", MoveStrip))
            return null;
        window.Text("title_notice2", "");
        window.ShowAll(false, "title_notice2", "btn_today");
        window.m_pScroll = window.Find<CQ7UIScrollBar>("scroll");
        return window;
    }

    /// <summary>
    /// Indexes count from 0 and are shown from 1; in a magic bag, the first index of the second
    /// page gives 2.
    /// </summary>
    private static string PlaceText(Row row) => row.Area switch
    {
        Equipped => Q7Lang.L("Equipped", "Kuşanılmış"),
        InBag => $"{Q7Lang.L("Inventory", "Çanta")} {row.Index + 1}",
        Costume => Q7Lang.L("Costume", "Kostüm"),
        _ => $"{Q7Lang.L("Magic bag", "Sihirli çanta")} {row.Index / CUIInventory.MAGIC_BAG_PAGE + 1}",
    };

    private void Fill()
    {
        m_pScroll?.SetRange(0, LastTop);
        m_pScroll?.SetCurrentPos(Math.Min(m_iTop, LastTop));
        for (var i = 0; i < ROWS; i++)
        {
            DropIcon(ref m_pIcons[i]);
            Show($"ItemInfo_{i}", m_iTop + i < m_Rows.Length);
            if (m_iTop + i < m_Rows.Length)
                FillRow(i, m_Rows[m_iTop + i]);
        }
    }

    private void FillRow(int i, Row row)
    {
        // Taken at each filling, so the time shown stands still until the list is scrolled or
        // received again. 86399 seconds give the red bar, 86400 the normal one; an expired item is
        // red too.
        var left = ItemTime.SecondsUntil(row.Expires);
        Show($"redbar_{i}", left < ItemTime.Day);
        Show($"normalbar_{i}", left >= ItemTime.Day);
        Text($"str_name_{i}", ItemName(row.Item));
        Text($"str_pos_{i}", PlaceText(row));
        Text($"str_time_{i}", ItemTime.LeftText(left));
        if (Find($"area_icon_{i}") is { } area)
            m_pIcons[i] = ItemIcon(row.Item, 1, this, area.m_rcRegion);
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        ResetForEntry();
        WindowSetUp.Drop(ref s_pInstance);
    }

    [Reset(Lifetime.Client)]
    private static void ResetHook() => HostLocal25 = null;
}
