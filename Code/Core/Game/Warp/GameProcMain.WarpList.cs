/*
 * Handles the server's packets about warp gates: one kind fills and shows the warp window, the
 * other tells how a request to travel ended. ReadWarpsOfEitherForm lets ParseWarpList25 try the
 * bytes as destinations without positions and, unless that fits exactly, once more with them.
 * ReadWarp rejects implausible entries, which helps to expose the wrong form.
 */
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// Where a warp gate leads, and why it may refuse.
public partial class CGameProcMain
{
    private const byte WarpListEntries = 1, WarpListResult = 2;
    /// <summary>
    /// The order of the values matters: ReadWarpsOfEitherForm compares them, and the higher one is
    /// the better fit.
    /// </summary>
    private const int WarpsMalformed = 0, WarpsWithRest = 1, WarpsExact = 2;

    /// <summary>Reads destinations into a list: 0 when they make no sense, 1 when bytes are left over, 2 when the packet ends with them.</summary>
    public static int ParseWarpList25(Packet pkt, int count, bool positioned, List<__WarpInfo> list)
    {
        for (var i = 0; i < count; i++)
        {
            if (ReadWarp(pkt, positioned) is not { } warp)
                return WarpsMalformed;
            // Entries read before a malformed one stay in the list, so the caller must discard it
            // on WarpsMalformed.
            list.Add(warp);
        }
        return pkt.BytesLeft == 0 ? WarpsExact : WarpsWithRest;
    }

    [GameMessage(Packets.WIZ_WARP_LIST)]
    public void MsgRecv_WarpList(Packet pkt)
    {
        var subCode = pkt.read_byte();
        if (subCode == WarpListEntries)
            ShowWarps(pkt);
        else if (subCode == WarpListResult)
            MsgRecv_WarpList_Error(pkt);
    }

    public void MsgRecv_WarpList_Error(Packet pkt)
    {
        var code = pkt.read_byte();
        if (code is Packets.WARP_LIST_ERROR_WRONG_LEVEL_DLW or Packets.WARP_LIST_ERROR_DO_NOT_QUALIFY)
        {
            var reason = code == Packets.WARP_LIST_ERROR_WRONG_LEVEL_DLW ? IDS_WARP_LEVEL_30_TO_50 : IDS_WARP_DO_NOT_QUALIFY;
            MessageBoxPost(fmt.format_text_resource(reason), "", Q7UIDef.MB_OK, GameDef.BEHAVIOR_NOTHING);
            return;
        }
        // Only the matching arm runs, so the further byte with the level is read for
        // WARP_LIST_ERROR_MIN_LEVEL alone.
        var line = code switch
        {
            Packets.WARP_LIST_ERROR_SUCCESS => fmt.format_text_resource(IDS_WARP_ARRIVED_AT, Q7Lang.Ui(m_szWarpDestination)),
            Packets.WARP_LIST_ERROR_MIN_LEVEL => fmt.format_text_resource(IDS_WARP_MIN_LEVEL, (int)pkt.read_sbyte()),
            Packets.WARP_LIST_ERROR_NOT_DURING_CSW => fmt.format_text_resource(IDS_WARP_NOT_DURING_CSW),
            Packets.WARP_LIST_ERROR_NOT_DURING_WAR => fmt.format_text_resource(IDS_WARP_NOT_DURING_WAR),
            Packets.WARP_LIST_ERROR_NEED_LOYALTY => fmt.format_text_resource(IDS_WARP_NEED_LOYALTY),
            _ => Q7Lang.L("You cannot travel there now.", "Oraya şu an gidemezsin."),
        };
        MsgOutput(line, LineColor.Yellow);
    }

    private void ShowWarps(Packet pkt)
    {
        if (m_pUIWarp is not { } window)
            return;
        window.Reset();
        var warps = ReadWarpsOfEitherForm(pkt, pkt.read_short());
        // Empty when none were sent or neither form made sense. Reset has already cleared the
        // window, so one still open is hidden.
        if (warps.Count == 0)
        {
            if (window.m_bVisible)
                window.SetVisible(false);
            return;
        }
        foreach (var warp in warps)
            window.InfoAdd(warp);
        window.UpdateList();
        window.SetVisible(true);
    }

    // Nothing in the packet says whether destinations have a position: the form that fits better is taken.
    private static List<__WarpInfo> ReadWarpsOfEitherForm(Packet pkt, int count)
    {
        List<__WarpInfo> plain = [], positioned = [];
        var start = pkt.rpos;
        var plainFit = ParseWarpList25(pkt, count, false, plain);
        if (plainFit == WarpsExact)
            return plain;
        pkt.rpos = start;
        // One destination with a position, read plainly, leaves its three last shorts over and
        // scores 1; read again from the start with the position it ends exactly and scores 2, so
        // it wins. A tie keeps the plain form.
        if (ParseWarpList25(pkt, count, true, positioned) > plainFit)
            return positioned;
        return plainFit == WarpsMalformed ? [] : plain;
    }

    private static __WarpInfo? ReadWarp(Packet pkt, bool positioned)
    {
        const int LongestName = 64, LongestAgreement = 1024, HighestZone = 300;
        var warp = new __WarpInfo { iID = pkt.read_short() };
        int length = pkt.read_ushort();
        // The length is checked before the string is read, so an absurd one ends the attempt at
        // once.
        if (length > LongestName)
            return null;
        warp.szName = pkt.readString(length);
        length = pkt.read_ushort();
        if (length > LongestAgreement)
            return null;
        warp.szAgreement = pkt.readString(length);
        warp.iZone = pkt.read_short();
        warp.iMaxUser = pkt.read_short();
        warp.iGold = pkt.read_uint();
        if (positioned)
        {
            var x = pkt.read_short();
            var z = pkt.read_short();
            var y = pkt.read_short();
            warp.vPos = Places.OfTenths(x, y, z);
        }
        // One test after all the reads covers a packet that ended too early. The zone must be 1 to
        // 300: 0 or 301 rejects the entry.
        return pkt.BytesLeft >= 0 && warp.iZone is >= 1 and <= HighestZone ? warp : null;
    }
}
