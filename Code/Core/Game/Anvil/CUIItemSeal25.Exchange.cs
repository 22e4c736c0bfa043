namespace Velquor.Core;

// Sealing on the wire. The newer seal windows ask with the same message, and their answers come here too.
public sealed partial class CUIItemSeal25
{
    private const byte Done = 1, TooPoor = 3, WrongPassword = 4, LacksReleaseItem = 5;
    private const uint LacksReleaseItemText = 15105, WrongPasswordText = 15113, TooPoorText = 15114;
    private const uint NotSealedText = 15115, NotUnsealedText = 15116, SealedText = 15117;

    // For each request that is out, oldest first, whether a newer window sent it. The answers come in that order.
    private static readonly List<bool> s_askers = [];

    /// <summary>The operation that was last sent or answered, and its result: -1 while it is out.</summary>
    public int m_iLastOp25 = -1, m_iLastSeal25 = -1;

    /// <summary>The next answer is for a newer seal window.</summary>
    public static bool s_b2622Pending25 => s_askers is [true, ..];

    /// <summary>Notes that a newer seal window has sent a request.</summary>
    public static void Await2622Answer() => s_askers.Add(true);

    public static void MsgRecvSeal2622_25(Packet pkt)
    {
        var type = pkt.read_byte();
        var result = pkt.read_byte();
        var item = ItemPosPair.Read(pkt);
        if (result == Done)
            SetFlag(item, type);
        COffline2622ItemSeal.OnResult(type, result, item.ID, item.Pos);
        if (result == Done)
            Inventory?.GoldUpdate();
    }

    public void SendSeal25(byte operation, string password)
    {
        if (Target == null || !Ask(PairAt(m_iUpgradeItemSlotInvPos).WriteTo(Request().U8(operation).U32(0)).Text16(password)))
            return;
        (m_iLastOp25, m_iLastSeal25) = (operation, -1);
        s_askers.Add(false);
    }

    /// <summary>Takes an answer, from behind its sub-code.</summary>
    public void MsgRecvSeal25(Packet pkt)
    {
        var isForNewerWindow = s_b2622Pending25;
        s_askers.Remove(isForNewerWindow);
        if (isForNewerWindow)
        {
            MsgRecvSeal2622_25(pkt);
            return;
        }
        NoteAnswer();
        (m_iLastOp25, m_iLastSeal25) = (pkt.read_byte(), pkt.read_byte());
        if (m_iLastSeal25 == Done)
            TakeSuccess(ItemPosPair.Read(pkt));
        else
            TakeRefusal();
    }

    protected override void OnUnanswered()
    {
        base.OnUnanswered();
        s_askers.Remove(false);
    }

    private static void SetFlag(ItemPosPair place, int operation) => ChangeBagItem(place.Pos, item =>
    {
        if (item.GetItemID() == place.ID)
            item.byFlag25 = FlagAfter(operation);
        return true;
    });

    private static byte FlagAfter(int operation) =>
        operation switch { SEAL_LOCK25 => FLAG_SEALED25, SEAL_BOUND25 => FLAG_BOUND25, SEAL_UNBOUND25 => FLAG_NOT_BOUND25, _ => 0 };

    private void TakeSuccess(ItemPosPair item)
    {
        SetFlag(item, m_iLastOp25);
        if (m_bVisible)
        {
            RetakeTarget(item.Pos, m_pAreaUpgrade);
            Animate(succeeded: true);
        }
        if (m_iLastOp25 == SEAL_LOCK25)
            Tell(SealedText, SuccessColor);
        GoldUpdate();
    }

    private void TakeRefusal()
    {
        m_bUpgradeInProgress = false;
        Tell(m_iLastSeal25 switch
        {
            TooPoor => TooPoorText,
            WrongPassword => WrongPasswordText,
            LacksReleaseItem => LacksReleaseItemText,
            _ => m_iLastOp25 == SEAL_LOCK25 ? NotSealedText : NotUnsealedText,
        }, RefusalColor);
    }

    [Reset(Lifetime.Character)]
    private static void ForgetAskers() => s_askers.Clear();
}
