namespace Velquor.Core;

// What the requests of all these windows share. Their answers name positions in the bag, so they hold the lock of the item windows
// until then, also when their own window is closed.
public partial class CUIItemUpgrade
{
    /// <summary>A request is out, or its animation runs: the slots stay as they are.</summary>
    public bool m_bUpgradeInProgress;

    public bool m_bUpgradeSucceeded;

    private bool _holdsLock;

    /// <summary>Takes some of an item out of the bag, if it still lies at the position.</summary>
    protected static void Deduct25(ItemPosPair place, int count) =>
        ChangeBagItem(place.Pos, item => item.GetItemID() != place.ID || item.IsStackable() && (item.iCount -= Math.Min(count, item.iCount)) > 0);

    /// <summary>Changes the bag's record at a position; the change tells whether it stays.</summary>
    protected static void ChangeBagItem(int position, Func<__IconItemSkill, bool> change)
    {
        if (!CUIInventory.InRange25(position, BagSlots) || Inventory?.TakeBagSlot(position) is not { } item)
            return;
        if (change(item))
            Inventory.SetBagSlot(position, item);
        else
            item.ReleaseIcon();
        Main!.GreyUnusableSkills();
    }

    protected PacketWriter Request() => PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(m_byOfflineUpgradeOpcode);

    protected ItemPosPair PairAt(int position) => new(CopyAt(position)?.GetItemID() ?? 0, (sbyte)position);

    /// <summary>Sends a request and locks the window; false when another answer is awaited.</summary>
    protected bool Ask(PacketWriter request)
    {
        if (m_bUpgradeInProgress || Inventory?.MayAsk() != true)
            return false;
        m_bUpgradeInProgress = _holdsLock = s_bWaitFromServer = true;
        s_WaitExpired25 += GiveUpRequest;
        CGameProcMain.Send(request);
        return true;
    }

    /// <summary>Opens the lock of the item windows for an answer that has come.</summary>
    protected void NoteAnswer()
    {
        if (!_holdsLock)
            return;
        ForgetRequest();
        Inventory?.TasimaYanitiSonrasi82();
    }

    /// <summary>Called when no answer came in time.</summary>
    protected virtual void OnUnanswered() => ResetUpgradeInventory();

    private void ForgetRequest()
    {
        if (_holdsLock)
            _holdsLock = s_bWaitFromServer = false;
        s_WaitExpired25 -= GiveUpRequest;
    }

    // The answer may still come. The bag's list comes after it, and holds either way.
    private void GiveUpRequest()
    {
        if (!_holdsLock)
            return;
        ForgetRequest();
        OnUnanswered();
        Main?.MsgOutput(Q7Lang.L("The server did not answer. Look into your bag before you try again.",
            "Sunucu yanıt vermedi. Yeniden denemeden önce çantana bak."), RefusalColor);
        Inventory?.Settle();
    }

    /// <summary>An item by its number and its position in the bag; 0 and -1 for none.</summary>
    protected readonly record struct ItemPosPair(uint ID, sbyte Pos)
    {
        public const int Size = 5;

        public static ItemPosPair Read(Packet pkt) => pkt.BytesLeft >= Size ? new(pkt.read_uint(), pkt.read_sbyte()) : new(0, None);

        public PacketWriter WriteTo(PacketWriter request) => request.U32(ID).I8(Pos);
    }
}
