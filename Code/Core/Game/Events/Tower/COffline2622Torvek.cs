namespace Velquor.Core;

/// <summary>What the windows of Torvek's tower share: its messages, texts and times.</summary>
public static class COffline2622Torvek
{
    public const byte WIZ_EVENT = Packets.WIZ_EVENT;
    public const byte SUB_ENTER = 33, SUB_LIST = 34, SUB_TIMER = 35, SUB_OUT1 = 36, SUB_OUT2 = 37, SUB_TOWN = 38;

    /// <summary>The item that stands for an entrance.</summary>
    public const uint CERTIFICATE_OF_TORVEK = 810595000;

    private const int Hour = 3600;

    public static bool IsInTower => ZoneNumber.ToServer(COffline2622Window.PlayerZone()) == CGameProcMain.ZONE_TORVEK25;

    public static void Send(params byte[] body) => COffline2622Merchant.Send([WIZ_EVENT, .. body]);

    /// <summary>Takes a message from its sub-code on; false, with the packet as it was, for one that is not the tower's.</summary>
    public static bool Recv(Packet pkt)
    {
        var start = pkt.rpos;
        switch (pkt.read_byte())
        {
            case SUB_ENTER: COffline2622TorvekRank.RecvEnter(pkt); return true;
            case SUB_LIST: COffline2622TorvekRank.RecvList(pkt); return true;
            case SUB_TIMER:
                COffline2622TorvekRank.Hide();
                COffline2622TorvekChapter.RecvTimer(pkt);
                return true;
            case SUB_OUT1: COffline2622TorvekChapter.RecvOut1(); return true;
            case SUB_OUT2: COffline2622TorvekChapter.RecvOut2(pkt); return true;
            default:
                pkt.rpos = start;
                return false;
        }
    }

    /// <summary>A numbered text, or the default when the table has none.</summary>
    public static string Text(uint id, string def) => OfflineUI.TextOr(id, def);

    /// <summary>Minutes and seconds; whole hours are dropped.</summary>
    public static string Time(long sec) => EventClock.Minutes((int)(Math.Max(0, sec) % Hour));

    /// <summary>How many of an item lie in the bag.</summary>
    public static int CountInBag(uint dwID) =>
        CGameProcedure.s_pProcMain?.m_pUIInventory?.Bag.Sum(item => item?.GetItemID() == dwID ? Math.Max(1, item.iCount) : 0) ?? 0;
}
