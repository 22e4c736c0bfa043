using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// Keeping the slots equal to the server's. The server answers in order, so whatever it writes before a move's answer
// was written before the move. One that is overtaken so is taken back until its answer comes. One that is not answered
// in time is taken back too, and the bag's list is asked for: the answer, if there is one, comes before that list and
// makes the move again.
public sealed partial class CUIInventory
{
    /// <summary>The bag's list is to be asked for when the awaited answer has come. In English: "synchronising waits".</summary>
    public bool m_bEsitleBekle82;

    /// <summary>Breaks off the drag of a finger; false when there is none.</summary>
    public static Func<bool>? HostCancelDrag;

    private const double ListPatience = 8;

    private PendingMove? _overdueMove;

    // How long the list that tells may take, and whether it was asked for once more.
    private double _listDeadline;
    private bool _isLastChance;

    private AwaitedLists _lists;

    // A list has come since a move was given up, and the move's answer has not.
    private bool _isListedWithoutAnswer;

    /// <summary>The bag may differ from the server's, and the list that tells has not come yet.</summary>
    public bool IsUnsettled { get; private set; }

    /// <summary>The next answer to a move is for one that was given up.</summary>
    public bool AwaitsOverdueMove => IsUnsettled && _overdueMove != null;

    /// <summary>Asks for the bag's list, now or after the awaited answer. In English: "ask for synchronising".</summary>
    public void EsitlemeIste82()
    {
        m_bEsitleBekle82 = s_bWaitFromServer;
        if (!m_bEsitleBekle82)
            AskForList(ITEM_RESEND);
    }

    /// <summary>Notes that something else was asked for whose answer is the bag's list.</summary>
    public void ExpectList() => _lists.Ask();

    /// <summary>Asks for the list that is owed. In English: "after the move's answer".</summary>
    public void TasimaYanitiSonrasi82()
    {
        if (m_bEsitleBekle82)
            EsitlemeIste82();
    }

    /// <summary>Called before loot is put into a slot of the bag. In English: "the server writes a slot".</summary>
    /// <remarks>Whoever drags something meanwhile goes on, unless the bag turns out to differ from the server's.</remarks>
    public void SunucuYuvaYaziyor82(int slot, uint item)
    {
        BeforeServerWrites(InBag, slot);
        var differs = BagSlot(slot) is { } there && there.GetItemID() != item;
        if (!differs)
            return;
        CancelDrag();
        EsitlemeIste82();
    }

    /// <summary>Empties a slot of the bag. In English: "empty the slot".</summary>
    public void YuvaBosalt82(int slot) => SetBagSlot(slot, null);

    /// <summary>Ends what a new list of the bag would cross. In English: "before the full list".</summary>
    public void TamListeOncesi82()
    {
        CancelDrag();
        Main?.m_pUITransactionDlg.TakeBackMove();
        CUIWareHouseDlg.TakeBackMove();
        Main?.m_pSubProcPerTrade.NoteBagChange();
        m_bEsitleBekle82 = false;
        if (m_Pending?.Dir == DIR_INV_TO_INV)
            GiveUpMove();
    }

    /// <summary>Replaces what the bag holds by the server's list.</summary>
    /// <param name="records">The list.</param>
    /// <param name="hasFlags">Without them, an item that stays in its slot keeps what is known of it: it may be moved before a better list comes.</param>
    public void ReplaceInventory25(__IconItemSkill?[] records, bool hasFlags = true)
    {
        var isOld = _lists.Take();
        if (!isOld && AwaitsOverdueMove && !BagEquals(records))
            MakeIfListShowsIt(_overdueMove!, records);

        // The server also sends lists unasked. One that is older than the move's answer cannot be told from the one that was
        // asked for, so the first list without the move does not tell how that ended.
        IsUnsettled &= isOld || (AwaitsOverdueMove && !_isListedWithoutAnswer);
        _isListedWithoutAnswer |= !isOld;
        var asksAgain = IsUnsettled; // this may have been the awaited one, if an earlier one never came
        TamListeOncesi82();
        if (asksAgain)
            Settle();
        var wasShown = ShowMove(false);
        if (!hasFlags)
            KeepFlags(records);
        KeepChosenIcon(records);
        EmptySlots(InBag);
        records.AsSpan(0, Math.Min(records.Length, BagSlots)).CopyTo(Bag);
        ShowSlots(InBag);
        ShowMove(wasShown);
        Main?.GreyUnusableSkills();
    }

    private void KeepFlags(__IconItemSkill?[] records)
    {
        foreach (var (record, known) in records.Zip(Bag))
        {
            if (record != null && record.GetItemID() == known?.GetItemID())
                (record.byFlag25, record.pUnique25, record.Expires) = (known.byFlag25, known.pUnique25, known.Expires);
        }
    }

    // The card of what a finger has chosen hangs on the icon: it would vanish under the finger that is about to tap on it.
    private void KeepChosenIcon(__IconItemSkill?[] records)
    {
        foreach (var (record, known) in records.Zip(Bag))
        {
            if (record != null && known?.pUIIcon is { } icon && (icon.m_dwStyle & UISTYLE_ICON_HIGHLIGHT) != 0
                && record.GetItemID() == known.GetItemID() && record.iDurability == 0 == (known.iDurability == 0))
                (record.pUIIcon, known.pUIIcon) = (icon, null);
        }
    }

    private void AskForList(byte subCode)
    {
        _lists.Ask();
        CGameProcMain.Send(PacketWriter.Of(Packets.WIZ_ITEM_MOVE).U8(subCode));
    }

    /// <summary>Whether a new request may go out. Until the list has come its answer could be taken for that of the one before.</summary>
    public bool MayAsk()
    {
        if (s_bWaitFromServer)
            return false;
        GiveUpRequests(); // somebody else has opened the lock
        if (!IsUnsettled)
        {
            _lists.BeginRequest();
            _overdueMove = null;
            return true;
        }
        Warn(Q7Lang.L("The server has not answered yet. Try again in a moment.", "Sunucu henüz yanıt vermedi. Birazdan yeniden dene."));
        EsitlemeIste82();
        return false;
    }

    private void BeforeServerWrites(byte district, int slot)
    {
        Main?.m_pUITransactionDlg.TakeBackMove();
        CUIWareHouseDlg.TakeBackMove();
        Main?.m_pSubProcPerTrade.NoteBagChange();
        if (m_Pending?.Slots.Contains((district, slot)) == true)
            ShowMove(false);
    }

    private void OnWaitExpired()
    {
        if (m_Pending != null || m_bSilmeBekliyor80)
            Warn(Q7Lang.L("The server did not answer. The item is back in its place.", "Sunucu yanıt vermedi. Eşya yerine döndü."));
        GiveUpRequests();
        TasimaYanitiSonrasi82();
    }

    private void GiveUpRequests()
    {
        CUIWareHouseDlg.GiveUpMove();
        GiveUpMove();
        if (!m_bSilmeBekliyor80)
            return;
        m_bSilmeBekliyor80 = false;
        PutDoomedBack();
        Settle();
    }

    private void GiveUpMove()
    {
        if (m_Pending is not { } move)
            return;
        ShowMove(false);
        EndMove();
        (_overdueMove, _isListedWithoutAnswer) = (move, false);
        Settle();
    }

    /// <summary>Asks for the list when the bag may differ from the server's, and holds new requests back until it has come.</summary>
    public void Settle()
    {
        (IsUnsettled, _isLastChance, _listDeadline) = (true, false, Utilities.RealTime() + ListPatience);
        EsitlemeIste82();
    }

    [EachFrame(480)]
    private static void TickBag() => CGameProcedure.s_pProcMain!.m_pUIInventory.TickSettling();

    /// <summary>Asks once more for a list that stays out. When that does not help, the player may go on without it.</summary>
    public void TickSettling()
    {
        if (!IsUnsettled || Utilities.RealTime() < _listDeadline || s_bWaitFromServer)
            return;
        if (!_isLastChance)
        {
            (_isLastChance, _listDeadline) = (true, Utilities.RealTime() + ListPatience);
            EsitlemeIste82();
            return;
        }
        Warn(Q7Lang.L("The server did not send the contents of your bag. You can play on, but the bag may show some items wrongly.",
            "Çantanın içeriği sunucudan alınamadı. Devam edebilirsin, ama çantan bazı eşyaları yanlış gösterebilir."));
        IsUnsettled = false;
        _overdueMove = null;
        _lists = default;
    }

    private void TakeLateAnswer(bool isDone)
    {
        var move = _overdueMove;
        _overdueMove = null;
        if (!isDone)
        {
            WarnOfRefusal();
            return;
        }
        if (move == null)
        {
            Settle();
            return;
        }
        CancelDrag();
        Exchange(move);
        Confirm(move);
    }

    // The list has only the bag, but that tells whether a move between it and other slots was made without an answer.
    private void MakeIfListShowsIt(PendingMove move, __IconItemSkill?[] list)
    {
        Exchange(move);
        if (!BagEquals(list))
        {
            TakeBack(move);
            return;
        }
        _overdueMove = null;
        Confirm(move);
    }

    private bool BagEquals(__IconItemSkill?[] list) => Bag.Select(item => item?.GetItemID()).SequenceEqual(list.Select(item => item?.GetItemID()));

    private void CancelDrag()
    {
        HostCancelDrag?.Invoke();
        if (m_eState == UI_STATE_ICON_MOVING)
        {
            IconRestore();
            Rest();
        }
        if (s_sSelectedIconInfo.UIWndSelect.UIWnd == UIWND_INVENTORY)
            s_sSelectedIconInfo.pItemSelect = null;
    }

    private void ForgetRequests()
    {
        if (m_Pending != null || m_bSilmeBekliyor80)
            s_bWaitFromServer = false;
        m_Pending = null;
        m_QueuedMove = null;
        _overdueMove = null;
        _doomed = null;
        _lists = default;
        m_bEsitleBekle82 = IsUnsettled = m_bSilmeBekliyor80 = m_bDestoyDlgAlive = false;
    }

    [Reset(Lifetime.Host)]
    private static void ResetHooks() => HostCancelDrag = null;
}
