using System.Globalization;
using System.Text;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// Combining on the wire.
public sealed partial class CUICombine25
{
    private const int Nothing = 0, Combined = 1;
    private const int NumberDigits = 9, CountDigits = 3;

    /// <summary>The item of the last answer, 0 when it gave none.</summary>
    public uint m_iLastGive25;

    // What the last request uses up. The answer does not name it, and the slots may be empty by then.
    private (ItemPosPair Item, int Count)[] _spent = [];

    public void SendCombine25()
    {
        (ItemPosPair Item, int Count)[] used = [.. Enumerable.Range(0, SLOTS).Where(slot => m_iReqCount[slot] > 0)
            .Select(slot => (PairAt(m_iRequirementSlotInvPos[slot]), m_iReqCount[slot]))];
        if (used.Length == 0)
        {
            COffline2622Window.SystemMsg(Q7Lang.L("Put in first what is to be combined.", "Önce birleşecek eşyaları koy."));
            return;
        }
        var shadow = PairAt(m_iShadowPos);
        var request = Request().I32(m_iNpcID).U32(shadow.ID).I8(Math.Max(shadow.Pos, (sbyte)0)).U8((byte)used.Length);
        foreach (var (item, _) in used)
            request.I8(item.Pos);
        request.U8(0);
        foreach (var (item, count) in used)
            request.Bytes(Digits(item.ID, NumberDigits)).Bytes(Digits((uint)count, CountDigits));
        if (!Ask(request))
            return;
        CloseInput25();
        (_spent, m_iLastResult25) = ([.. used, (shadow, int.MaxValue)], -1);
    }

    /// <summary>Takes the answer, from behind its sub-code. The new item is in the bag already.</summary>
    public void MsgRecvCombine25(Packet pkt)
    {
        NoteAnswer();
        var spent = _spent;
        (_spent, m_iLastResult25) = ([], pkt.read_byte());
        if (m_iLastResult25 == Nothing)
        {
            // The answer does not say whether the things do not go together or one cannot carry what comes of them: the server tells.
            CGameProcedure.s_pProcMain!.MsgOutput(Q7Lang.L("Nothing was combined.", "Hiçbir şey birleşmedi."), RefusalColor);
            ResetAll25();
            return;
        }
        pkt.read_uint();
        var isCombined = m_iLastResult25 == Combined;
        var made = isCombined ? ItemPosPair.Read(pkt) : PairAt(None);
        m_iLastGive25 = made.ID;
        foreach (var (item, count) in spent)
            Deduct25(item, count);
        ResetAll25();
        if (CopyAt(made.Pos) is { } copy && copy.GetItemID() == made.ID)
        {
            m_pResultIcon = MakeIcon25(copy, m_pAreaResult, copy.iCount);
            ShowCount(m_pResultCount, copy.iCount);
        }
        Tell(isCombined ? IDS_ITEM_UPGRADE_SUCCEEDED : IDS_ITEM_UPGRADE_FAILED, isCombined ? SuccessColor : RefusalColor);
        GoldUpdate();
    }

    private static byte[] Digits(uint value, int least) => Encoding.ASCII.GetBytes(value.ToString(CultureInfo.InvariantCulture).PadLeft(least, '0'));
}
