namespace Velquor.Core;

// The automatic looter. While the character wears a looting costume, every box is queued, opened unseen and emptied of
// what the filter wants, one request at a time. Fenwyrd and Quorran are the two costumes.
public sealed partial class CUIDroppedItemDlg
{
    public const uint OFFLINE_FENWYRD_BASE = 700039000, OFFLINE_QUORRAN_BASE = 700042000;

    private const int FairySlot = 7;
    private const float LongestFrame = 0.1f, SecondsToOpen = 2.5f, SecondsWithoutProgress = 4, SecondsBetweenRefusals = 60;

    private readonly LootQueue _queue = new();

    // The box that the looter has asked to open (açılan: opened).
    private int m_iFenwyrdAcilan25;

    // Who empties the box that shows: the looter (oto), or the player with one tap for all.
    private bool m_bFenwyrdOto25, m_bMobilTakeAll25;

    // The slots whose things find no room in the bag.
    private readonly bool[] _lacksRoom = new bool[Slots];

    // Boxes whose answer has taken too long. It may still come, and would show one that nobody has opened.
    private readonly HashSet<int> _givenUp = [];

    // Seconds since the request to open (bekle: wait) and since the last progress (dur: stop).
    private float m_fFenwyrdBekle25, m_fFenwyrdDur25;

    private float _refusalSaidAt = float.NegativeInfinity;

    // The box whose items the slots hold, and where it lies; the player may have asked to open the next one already.
    private int m_iShownBundle;
    private __Vector3 _place;

    /// <summary>Whether the window is open only for the looter, and so is not to be seen. In English: "silent".</summary>
    public static bool FenwyrdSessiz25 => Main?.m_pUIDroppedItemDlg.m_bFenwyrdOto25 == true;

    /// <summary>Whether the items of the box are being taken one after the other.</summary>
    public bool m_bOfflineFenwyrd => m_bFenwyrdOto25 || m_bMobilTakeAll25;

    /// <summary>In English: "length of the queue".</summary>
    public int FenwyrdSiraSayisi25 => _queue.Count + (m_iFenwyrdAcilan25 != 0 ? 1 : 0);

    /// <summary>Whether the looter waits for room in the bag. In English: "full".</summary>
    public bool FenwyrdDolu86 => _queue.IsBagFull;

    /// <summary>Whether the character lives and has something that loots for it.</summary>
    public static bool LootsAutomatically => CGameBase.s_pPlayer?.IsDead() == false && (OfflineFenwyrdWorn() || COffline2622Pet.LootingOn);

    // Whatever comes into the bag ends a trade, and nobody has asked for this.
    private static bool IsTrading => Main?.m_pSubProcPerTrade.m_ePerTradeState is not (null or SubProcPerTradeDef.PER_TRADE_STATE_NONE);

    // Near enough for a share in what he finds
    private static bool IsAmongFriends
    {
        get
        {
            const float SharesWithin = 50;
            var own = CGameBase.s_pPlayer!.Position();
            return Main?.m_pUIPartyOrForce.MemberGetByNearst(own.x, own.y, own.z) is { } friend && friend.Distance(own) < SharesWithin;
        }
    }

    private static uint WornFairy => CGameBase.BaseNumber(CGameBase.s_pPlayer?.m_dwOfflineCospre[FairySlot] ?? 0);

    public static bool OfflineFenwyrdWorn() => WornFairy is OFFLINE_FENWYRD_BASE or OFFLINE_QUORRAN_BASE;

    public static bool OfflineQuorranWorn() => WornFairy == OFFLINE_QUORRAN_BASE;

    /// <summary>Whether the loot filter lets an item through. Money is wanted as long as a purse can hold it: a party shares it.</summary>
    public static bool OfflineFenwyrdWants(__IconItemSkill? item)
    {
        if (item?.pItemBasic is not { } basic)
            return true;
        if (basic.dwID == GoldItem)
            return CGameBase.s_pPlayer!.m_InfoExt.iGold + (long)item.iCount <= CUITransactionDlg.MostMoney || IsAmongFriends;
        if (item.IsStackable() && !COffline2622Option.s_bLootConsumables)
            return false;
        return item.GetSellPrice(Main?.m_byOfflinePremiumType > 0) >= COffline2622Option.s_iLootMinPrice
            && Main?.MobilLootEsyaIstenir25(basic.byClass, item.pItemExt?.byMagicOrRare ?? 0) != false;
    }

    /// <summary>Queues a box. In English: "add".</summary>
    public void FenwyrdEkle25(int bundle)
    {
        if (bundle <= 0 || bundle == m_iFenwyrdAcilan25)
            return;
        _queue.Add(bundle);
        FenwyrdPompa25();
    }

    /// <summary>A box has been emptied, or its time is up.</summary>
    public void ForgetBox(int bundle) => _queue.Remove(bundle);

    /// <summary>Whether the looter waits for this box to open.</summary>
    public bool IsOpening(int bundle) => bundle != 0 && bundle == m_iFenwyrdAcilan25;

    /// <summary>Whether an answer for a box comes too late: the looter has given it up, and nobody has asked for it since.</summary>
    public bool IsTooLate(int bundle) => _givenUp.Contains(bundle);

    /// <summary>The box is asked for, so its answer is wanted, also when it had been given up.</summary>
    public void Await(int bundle) => _givenUp.Remove(bundle);

    /// <summary>The server has answered a request to open a box; true when it was the looter's. In English: "answer".</summary>
    public bool FenwyrdYanit25(int bundle)
    {
        var isOwn = IsOpening(bundle);
        if (isOwn)
            (m_iFenwyrdAcilan25, m_iItemBundleID) = (0, bundle);
        else if (m_bFenwyrdOto25 && m_iShownBundle > 0)
            _queue.PutBack(m_iShownBundle, lacksRoom: false); // the player opens another one under the looter's hands
        (m_bFenwyrdOto25, m_bMobilTakeAll25, m_fFenwyrdDur25) = (isOwn, false, 0);
        return isOwn;
    }

    /// <summary>Tells the window which box the items are from that it gets next.</summary>
    public void BeginBox(int bundle)
    {
        m_iItemBundleID = m_iShownBundle = bundle;
        _place = CGameBase.s_pOPMgr?.HolderOf(bundle)?.Position() ?? CGameBase.s_pPlayer!.Position();
    }

    /// <summary>
    /// While Ridod hunts, a box that the player has opened stays open. It closes where he has gone too far on to empty it, and for the
    /// automatic looter, who would wait for that.
    /// </summary>
    public void StayBesideHunt()
    {
        const float StillNear = 11;
        var isInTheWay = _queue.HasNext && !m_bOfflineFenwyrd && !m_bSendedIconArray.Contains(true);
        if (!m_bVisible || m_bFenwyrdOto25 || (!isInTheWay && CGameBase.s_pPlayer!.Distance(_place) <= StillNear))
            return;
        TakeNewMeaning();
        LeaveDroppedState();
    }

    /// <summary>Asks for the next item that is wanted; false when the taking has ended.</summary>
    public bool OfflineFenwyrdNext()
    {
        if (!m_bOfflineFenwyrd)
            return false;
        if (m_bVisible && m_bSendedIconArray.Contains(true))
            return true;
        if (m_bVisible && !(m_bFenwyrdOto25 && IsTrading) && FirstWanted(untried: true) is >= 0 and var slot)
        {
            AskFor(slot);
            m_fFenwyrdDur25 = 0;
            return true;
        }
        m_bMobilTakeAll25 = false;
        return false;
    }

    /// <summary>Ends the taking from this box. In English: "finished".</summary>
    public void FenwyrdBitti25(bool bagFull)
    {
        var wasAutomatic = m_bFenwyrdOto25;
        // A step of the character closes the window, also under the looter's hands.
        var isCutShort = !m_bVisible || IsTrading;
        bagFull |= wasAutomatic && _lacksRoom.Contains(true);
        if (wasAutomatic && (bagFull || isCutShort && FirstWanted() >= 0) && m_iShownBundle > 0)
            _queue.PutBack(m_iShownBundle, lacksRoom: bagFull && !isCutShort);
        if (wasAutomatic)
            LeaveDroppedState();
        (m_bFenwyrdOto25, m_bMobilTakeAll25, m_fFenwyrdDur25) = (false, false, 0);
        if (bagFull)
            _queue.WaitForRoom();
        else
            FenwyrdPompa25();
    }

    /// <summary>Gives up the box that the server does not open or empty, and goes on to the next.</summary>
    public void SkipBox()
    {
        m_bFenwyrdOto25 = false;
        FenwyrdBitti25(false);
    }

    [EachFrame(340)]
    private static void TickAutomatic() => CGameProcedure.s_pProcMain!.m_pUIDroppedItemDlg.FenwyrdTick25(s_fSecPerFrm);

    public void FenwyrdTick25(float seconds)
    {
        seconds = Math.Min(seconds, LongestFrame);
        _queue.Tick(seconds);
        if (m_iFenwyrdAcilan25 != 0)
        {
            if ((m_fFenwyrdBekle25 += seconds) > SecondsToOpen)
            {
                _givenUp.Add(m_iFenwyrdAcilan25);
                m_iFenwyrdAcilan25 = 0;
            }
        }
        else if (m_bFenwyrdOto25 && (m_fFenwyrdDur25 += seconds) > SecondsWithoutProgress)
        {
            LeaveDroppedState();
            SkipBox();
        }
        FenwyrdPompa25();
    }

    /// <summary>Takes everything in the box that shows.</summary>
    public void MobilTakeAll25()
    {
        if (!m_bVisible)
            return;
        m_bMobilTakeAll25 = true;
        Array.Clear(_lacksRoom);
        OfflineFenwyrdNext();
    }

    // A full bag still has room for money, and for what joins a stack: so everything is tried once.
    private int FirstWanted(bool untried = false)
    {
        for (var slot = 0; slot < Slots; slot++)
        {
            if (m_pMyDroppedItem[slot] is { pUIIcon: not null } item && !(untried && _lacksRoom[slot]) && (m_bMobilTakeAll25 || OfflineFenwyrdWants(item)))
                return slot;
        }
        return -1;
    }

    // The looter tries again whenever the bag changes, as with every potion.
    private bool IsRefusalNews()
    {
        if (!m_bFenwyrdOto25)
            return !m_bMobilTakeAll25 || !_lacksRoom.Contains(true);
        if (TimeGet() - _refusalSaidAt < SecondsBetweenRefusals)
            return false;
        _refusalSaidAt = TimeGet();
        return true;
    }

    // Opens the next box when nothing else is going on. In English: "pump".
    private void FenwyrdPompa25()
    {
        if (!_queue.HasNext || m_iFenwyrdAcilan25 != 0 || m_bVisible || m_bFenwyrdOto25 || IsTrading)
            return;
        if (!LootsAutomatically)
        {
            _queue.Clear();
            return;
        }
        m_iItemBundleID = m_iFenwyrdAcilan25 = _queue.Take();
        m_fFenwyrdBekle25 = 0;
        Bundles.Open(m_iFenwyrdAcilan25);
    }

    private void ForgetAutomaticLooting()
    {
        _queue.Clear();
        _givenUp.Clear();
        m_iFenwyrdAcilan25 = m_iItemBundleID = m_iShownBundle = 0;
        m_bFenwyrdOto25 = m_bMobilTakeAll25 = false;
    }
}
