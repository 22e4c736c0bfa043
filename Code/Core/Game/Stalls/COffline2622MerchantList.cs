/*
 * Shows the stalls of a zone four at a time and lets the player ask to be taken to one. Recv
 * decodes a packet into entries and Show puts them in the single window, s_pInstance. Refresh then
 * draws the rows from m_List, m_iTop and m_iSel, so whatever changes one of these must call it
 * afterwards. The OK button hands the chosen owner's id to HostMove, which has to be set from
 * outside.
 */
namespace Velquor.Core;

/// <summary>The stalls of the zone, as the market-board scroll lists them. The player may ask to be taken to one.</summary>
public sealed class COffline2622MerchantList : COffline2622Window
{
    public const uint ITEM_DRAVOSAS_LIST = 810166000;
    public const byte MERCHANT_DRAVOSA_LIST25 = 48;
    public const int ROWS = 4, MERCH_ITEMS = 12;

    private const int MoveBar = 30, BackdropInset = 4, ItemsNamed = 4;
    private const uint BackdropColor = 0xFF181818, SelectedColor = 0xFFFFFF80;

    public static COffline2622MerchantList? s_pInstance;

    /// <summary>Asks the server to take the player to the stall of an owner.</summary>
    public static Action<int>? HostMove;

    public readonly List<Entry> m_List = [];
    /// <summary>
    /// Both are indexes into m_List, not rows on the screen; m_iSel is -1 when nothing is chosen.
    /// </summary>
    public int m_iTop, m_iSel = -1;

    // The names of the rows, then their summaries
    private readonly CQ7UIString?[] _texts = new CQ7UIString?[2 * ROWS];
    private CQ7UIScrollBar? m_pScroll;

    public static void Recv(Packet pkt)
    {
        // The shortest record is an owner id of 4 bytes, a name length of 1 and a state of 1, with
        // no name and no items.
        const int shortestHead = 3, shortestRecord = 6;
        if (pkt.BytesLeft < shortestHead)
            return;
        if ((pkt.read_byte(), pkt.read_byte()) is not (1, 2))
        {
            StallUi.Warn(Q7Lang.L("The merchant list is not available here.", "Tezgâh listesi burada kullanılamıyor."));
            return;
        }
        // A number above 1 adds to the list that is already there; 1 or less begins a new one.
        var (appends, count) = (pkt.read_sbyte() > 1, pkt.read_byte());
        List<Entry> entries = [];
        // Stops at the announced count, at too few bytes or at the first record that cannot be
        // read; entries read before that are still shown.
        while (entries.Count < count && pkt.BytesLeft >= shortestRecord && ReadEntry(pkt) is { } entry)
            entries.Add(entry);
        Show(entries, appends);
    }

    public static void Show(List<Entry> entries, bool append)
    {
        if ((s_pInstance = Made(s_pInstance, @"ui\co_buystoreindex_us.uif", MoveBar)) is not { } window)
            return;
        if (!append)
            window.m_List.Clear();
        window.m_List.AddRange(entries);
        // An empty page that is to be appended gives no message.
        if (window.m_List.Count == 0 && !append)
            SystemMsg(Q7Lang.L("There are no merchants in this zone.", "Bu bölgede açık tezgâh yok."));
        (window.m_iTop, window.m_iSel) = (0, window.m_List.Count > 0 ? 0 : -1);
        window.Refresh();
        window.Open();
    }

    public static string Summary(Entry entry)
    {
        if (entry.Items.Count == 0)
            return Q7Lang.L("(empty stall)", "(boş tezgâh)");
        // Six items give the first four with their prices and then "+2 more".
        var named = string.Join(", ", entry.Items.Take(ItemsNamed).Select(offer => $"{ItemName(offer.Item)} {Num(offer.Price)}"));
        return entry.Items.Count > ItemsNamed ? $"{named} +{entry.Items.Count - ItemsNamed}{Q7Lang.L(" more", " daha")}" : named;
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        FixShortStrings(this);
        // Layouts without a "list" child hold the texts in the window itself.
        var body = GetChildByID("list") ?? this;
        GetChildByID("main")?.SetVisible(false);
        m_pScroll = Find<CQ7UIScrollBar>("scroll");
        StallUi.Bind(body, _texts, "text");
        var box = body.m_rcRegion;
        Backdrop25(new _RECT(box.left + BackdropInset, box.top + BackdropInset, box.right - BackdropInset, box.bottom - BackdropInset),
            BackdropColor);
        foreach (var text in body.m_Children.OfType<CQ7UIString>())
            Relabel(text);
        return true;
    }

    public void Refresh()
    {
        // The last page stays full: 10 stalls allow a top of at most 6, and 3 stalls only 0. The
        // top is clamped before the scroll bar gets it.
        var lastTop = Math.Max(0, m_List.Count - ROWS);
        m_iTop = Math.Min(m_iTop, lastTop);
        m_pScroll?.SetRange(0, lastTop);
        m_pScroll?.SetCurrentPos(m_iTop);
        for (var row = 0; row < ROWS; row++)
        {
            var (entry, isSelected) = (m_List.ElementAtOrDefault(m_iTop + row), m_iTop + row == m_iSel);
            // Row 2 has its name in _texts[2] and its summary in _texts[6].
            var (name, summary) = (_texts[row], _texts[ROWS + row]);
            name?.SetVisible(entry != null);
            summary?.SetVisible(entry != null);
            if (entry == null)
                continue;
            name?.SetString($"{(isSelected ? "> " : "")}{entry.Name}  ({entry.Items.Count}{Q7Lang.L(" items)", " eşya)")}");
            name?.SetColor(isSelected ? SelectedColor : LineColor.White);
            summary?.SetString(Summary(entry));
        }
    }

    public override bool OnScroll(CQ7UIScrollBar bar)
    {
        if (bar != m_pScroll)
            return false;
        m_iTop = bar.GetCurrentPos();
        Refresh();
        return true;
    }

    public override bool OnStringClick(CQ7UIString text)
    {
        var index = Array.IndexOf(_texts, text);
        // The remainder makes name and summary of a row equal: text 6 is row 2, and with m_iTop at
        // 3 that is stall 5. A click on an empty row changes nothing but still counts as handled.
        if (index >= 0 && m_iTop + index % ROWS < m_List.Count)
        {
            m_iSel = m_iTop + index % ROWS;
            Refresh();
        }
        return index >= 0;
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (sender.HasId("btn_msg_cancle"))
        {
            Close();
            return true;
        }
        if (!sender.HasId("btn_msg_ok"))
            return base.OnButton(id, sender);
        // The window closes only when the request was passed on; otherwise it stays open with the
        // message.
        if (m_List.ElementAtOrDefault(m_iSel) is { } stall && HostMove != null)
        {
            HostMove((int)stall.Id);
            Close();
        }
        else
        {
            SystemMsg(Q7Lang.L("Choose a stall first.", "Önce bir tezgâh seç."));
        }
        return true;
    }

    private static Entry? ReadEntry(Packet pkt)
    {
        const int pairSize = 8;
        // Arguments are evaluated from left to right, which is the order on the wire: id, name
        // length, name, state.
        var entry = new Entry(pkt.read_uint(), Q7Lang.WireToGame(pkt.readString(pkt.read_byte())), pkt.read_byte(), []);
        for (var i = 0; i < MERCH_ITEMS && pkt.BytesLeft >= pairSize; i++)
        {
            // Both numbers are read before the test, so an empty place with item 0 still uses up
            // its 8 bytes and the next pair is read from the right position.
            if ((pkt.read_uint(), pkt.read_uint()) is (not 0, _) offer)
                entry.Items.Add(offer);
        }
        // A record that ran past the end of the packet is dropped, and its null ends the loop in
        // Recv.
        return pkt.rpos <= pkt.size ? entry : null;
    }

    // The game's data may have the wish list's layout under this name.
    private static void Relabel(CQ7UIString text)
    {
        // Only captions matched here are replaced; "Wish" may stand anywhere in the text, while
        // the button captions must match exactly.
        var caption = (text.m_szStringUif ?? text.m_szString).Trim();
        if (caption.Contains("Wish", StringComparison.OrdinalIgnoreCase))
            text.SetString(Q7Lang.L("Merchant List", "Tezgâh Listesi"));
        else if (caption is "O  K" or "OK")
            text.SetString(Q7Lang.L("Go", "Git"));
        else if (caption == "Cancel")
            text.SetString(Q7Lang.L("Close", "Kapat"));
    }

    [Reset(Lifetime.Character)]
    private static void ResetList() => WindowSetUp.Drop(ref s_pInstance);

    /// <summary>
    /// The hook is reset under the client's lifetime and the window under the character's, so
    /// dropping the window leaves HostMove set.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ResetHook() => HostMove = null;

    /// <summary>A stall by its owner, with its items and their unit prices.</summary>
    public sealed record Entry(uint Id, string Name, byte State, List<(uint Item, uint Price)> Items);
}
