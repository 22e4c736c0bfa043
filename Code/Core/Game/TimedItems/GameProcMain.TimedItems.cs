using Row = Velquor.Core.COffline2622ItemList.Row;

namespace Velquor.Core;

// Items with a time limit. The player's record tells of those behind the bag; the server's list, which follows, of all.
public partial class CGameProcMain
{
    private const float SecondsForTimedItems = 10;

    // Where the groups begin among the slots as the server counts them, and the magic bag among the slots behind the bag.
    private const int FirstBagPos = 14, FirstCostumePos = 42, FirstMagicBagPos = 54, FirstMagicBagExtra = FirstMagicBagPos - FirstCostumePos;

    /// <summary>When the list was asked for on behalf of its window; -1 when no answer is awaited.</summary>
    public float m_fTempAsk25 = -1;

    /// <summary>The rows as the window takes them; null for none.</summary>
    public static byte[]? ItemListBytes25(IReadOnlyList<Row> rows)
    {
        if (rows.Count == 0)
            return null;
        var body = new COffline2622Seal.Buf().W(rows.Count);
        foreach (var row in rows)
            body.B(row.Area).B(row.Index).D(row.Item).D(row.Expires);
        return body.ToArray();
    }

    /// <summary>When an item behind the bag ends, 0 for never. In English: "mobile: item's end".</summary>
    public uint MobilEsyaBitis25(uint item) => item == 0 ? 0 : Array.Find(m_aItem25Extra, own => own.nNum == item && own.nExpireTime != 0).nExpireTime;

    /// <summary>Asks for the server's list, and gives the client's meanwhile.</summary>
    public byte[]? ItemList25Rows()
    {
        m_fTempAsk25 = TimeGet();
        Send(Hook(HOOK_TEMPITEMS));
        List<Row> rows = [];
        foreach (var (index, item) in m_aItem25Extra.Index())
        {
            if (item.nNum == 0 || ItemTime.SecondsUntil(item.nExpireTime) <= 0)
                continue;
            rows.Add(index < FirstMagicBagExtra
                ? new Row(COffline2622ItemList.Costume, (byte)index, item.nNum, item.nExpireTime)
                : new Row(COffline2622ItemList.MagicBag, (byte)(index - FirstMagicBagExtra), item.nNum, item.nExpireTime));
        }
        return ItemListBytes25(rows);
    }

    /// <summary>Shows the server's list, when the window has asked for it a moment ago.</summary>
    public void ItemList25_Temp(IEnumerable<CUIExitMenu.TempItem>? list)
    {
        if (m_fTempAsk25 < 0 || list == null || TimeGet() - m_fTempAsk25 > SecondsForTimedItems)
            return;
        m_fTempAsk25 = -1;
        if (ItemListBytes25([.. list.Select(RowOf).OfType<Row>()]) is { } body)
            COffline2622ItemList.Recv(new COffline2622Seal.Rd(body));
    }

    // What lies in a storage has no row.
    private static Row? RowOf(CUIExitMenu.TempItem item)
    {
        return item.Place switch
        {
            _ when item.IsWorn => In(COffline2622ItemList.Equipped, 0),
            0 => In(COffline2622ItemList.InBag, FirstBagPos),
            1 => In(COffline2622ItemList.Costume, FirstCostumePos),
            2 => In(COffline2622ItemList.MagicBag, FirstMagicBagPos),
            _ => null,
        };

        Row In(byte area, int first) => new(area, (byte)Math.Max(0, item.Pos - first), item.Item, item.Expire);
    }

    [Wiring(WiringGroup.Windows)]
    private void WireTimedItems()
    {
        m_fTempAsk25 = -1;
        COffline2622ItemList.HostLocal25 = ItemList25Rows;
        COffline2622ItemList.ResetForEntry();
    }
}
