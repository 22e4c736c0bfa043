namespace Velquor.Core;

// The automatic looter. While the character wears a looting costume, every box is queued, opened unseen and emptied of
// what the filter wants, one request at a time. Fenwyrd and Quorran are the two costumes.
public sealed partial class CUIDroppedItemDlg
{
    public const uint OFFLINE_FENWYRD_BASE = 700039000, OFFLINE_QUORRAN_BASE = 700042000;

    private const int FairySlot = 7;
    private const float LongestFrame = 0.1f, SecondsToOpen = 2.5f, SecondsWithoutProgress = 4, SecondsBetweenBagChecks = 0.5f, SecondsBetweenRefusals = 60;

    /// <summary>Whether the items of the box are being taken one after the other.</summary>
    public bool m_bOfflineFenwyrd;

    // The boxes that wait (sıra: queue), the one that was asked to open (açılan), and whether the looter opened this one (oto).
    private readonly List<int> m_FenwyrdSira25 = [];
    private int m_iFenwyrdAcilan25;
    private bool m_bFenwyrdOto25;

    // Those of the queue that hold only what finds no room in the bag, and the slots of such things in the box that is open.
    private readonly HashSet<int> _waitForRoom = [];
    private readonly bool[] _lacksRoom = new bool[Slots];

    // Boxes whose answer has taken too long. It may still come, and would show one that nobody has opened.
    private readonly HashSet<int> _givenUp = [];

    // Seconds since the request to open (bekle: wait) and since the last progress (dur: stop).
    private float m_fFenwyrdBekle25, m_fFenwyrdDur25;

    // The bag's signature when it was found full (imza), and the seconds since the last look at it (kontrol).
    private int m_iFenwyrdDoluImza86;
    private float m_fFenwyrdDoluKontrol86;

    private bool m_bMobilTakeAll25;
    private float _refusalSaidAt = float.NegativeInfinity;

    // The box whose items the slots hold, and where it lies; the player may have asked to open the next one already.
    private int m_iShownBundle;
    private __Vector3 _place;

    /// <summary>Whether the window is open only for the looter, and so is not to be seen. In English: "silent".</summary>
    public static bool FenwyrdSessiz25 => Main?.m_pUIDroppedItemDlg.m_bFenwyrdOto25 == true;

    /// <summary>In English: "length of the queue".</summary>
    public int FenwyrdSiraSayisi25 => m_FenwyrdSira25.Count + (m_iFenwyrdAcilan25 != 0 ? 1 : 0);

    /// <summary>Whether the looter waits for room in the bag. In English: "full".</summary>
    public bool FenwyrdDolu86 { get; private set; }

    /// <summary>Whether the character lives and has something that loots for it.</summary>
    public static bool LootsAutomatically => CGameBase.s_pPlayer?.IsDead() == false && (OfflineFenwyrdWorn() || COffline2622Pet.LootingOn);

    // Whatever comes into the bag ends a trade, and nobody has asked for this.
    private static bool IsTrading => Main?.m_pSubProcPerTrade.m_ePerTradeState is not (null or SubProcPerTradeDef.PER_TRADE_STATE_NONE);

    private static uint WornFairy => CGameBase.BaseNumber(CGameBase.s_pPlayer?.m_dwOfflineCospre[FairySlot] ?? 0);

    public static bool OfflineFenwyrdWorn() => WornFairy is OFFLINE_FENWYRD_BASE or OFFLINE_QUORRAN_BASE;

    public static bool OfflineQuorranWorn() => WornFairy == OFFLINE_QUORRAN_BASE;

    /// <summary>Whether the loot filter lets an item through.</summary>
    public static bool OfflineFenwyrdWants(__IconItemSkill? item)
    {
        if (item?.pItemBasic is not { dwID: not GoldItem } basic)
            return true;
        if (item.IsStackable() && !COffline2622Option.s_bLootConsumables)
            return false;
        return item.GetSellPrice(Main?.m_byOfflinePremiumType > 0) >= COffline2622Option.s_iLootMinPrice
            && Main?.MobilLootEsyaIstenir25(basic.byClass, item.pItemExt?.byMagicOrRare ?? 0) != false;
    }

    /// <summary>Queues a box. In English: "add".</summary>
    public void FenwyrdEkle25(int bundle)
    {
        if (bundle <= 0 || bundle == m_iFenwyrdAcilan25 || m_FenwyrdSira25.Contains(bundle))
            return;
        m_FenwyrdSira25.Add(bundle);
        FenwyrdPompa25();
    }

    /// <summary>A box has been emptied, or its time is up.</summary>
    public void ForgetBox(int bundle)
    {
        m_FenwyrdSira25.Remove(bundle);
        _waitForRoom.Remove(bundle);
    }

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
        m_bFenwyrdOto25 = m_bOfflineFenwyrd = isOwn;
        (m_bMobilTakeAll25, m_fFenwyrdDur25) = (false, 0);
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
        var isInTheWay = NextBox() >= 0 && !m_bOfflineFenwyrd && !m_bSendedIconArray.Contains(true);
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
        m_bOfflineFenwyrd = m_bMobilTakeAll25 = false;
        return false;
    }

    /// <summary>Ends the taking from this box. In English: "finished".</summary>
    public void FenwyrdBitti25(bool bagFull)
    {
        var wasAutomatic = m_bFenwyrdOto25;
        // A step of the character closes the window, also under the looter's hands.
        var isCutShort = !m_bVisible || IsTrading;
        bagFull |= wasAutomatic && _lacksRoom.Contains(true);
        if (wasAutomatic && (bagFull || isCutShort && FirstWanted() >= 0) && m_iShownBundle > 0 && !m_FenwyrdSira25.Contains(m_iShownBundle))
            m_FenwyrdSira25.Insert(0, m_iShownBundle);
        if (wasAutomatic && bagFull && !isCutShort)
            _waitForRoom.Add(m_iShownBundle);
        if (wasAutomatic)
            LeaveDroppedState();
        m_bFenwyrdOto25 = m_bOfflineFenwyrd = m_bMobilTakeAll25 = false;
        m_fFenwyrdDur25 = 0;
        if (bagFull)
        {
            FenwyrdDolu86 = true;
            m_fFenwyrdDoluKontrol86 = 0;
            m_iFenwyrdDoluImza86 = CantaImza86();
        }
        else
            FenwyrdPompa25();
    }

    /// <summary>Gives up the box that the server does not open or empty, and goes on to the next.</summary>
    public void SkipBox()
    {
        m_bFenwyrdOto25 = false;
        FenwyrdBitti25(false);
    }

    public void FenwyrdTick25(float seconds)
    {
        seconds = Math.Min(seconds, LongestFrame);
        if (FenwyrdDolu86)
            LookForRoom(seconds);
        if (m_iFenwyrdAcilan25 != 0)
        {
            if ((m_fFenwyrdBekle25 += seconds) > SecondsToOpen)
            {
                _givenUp.Add(m_iFenwyrdAcilan25);
                (m_iFenwyrdAcilan25, m_bOfflineFenwyrd) = (0, false);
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
        m_bOfflineFenwyrd = m_bMobilTakeAll25 = true;
        Array.Clear(_lacksRoom);
        OfflineFenwyrdNext();
    }

    // Changes with what the bag holds. In English: "signature of the bag".
    private static int CantaImza86()
    {
        if (Inventory is not { } inventory)
            return 0;
        var signature = 17;
        foreach (var item in inventory.Bag)
            signature = unchecked(31 * signature + (item == null ? 0 : 7 * (int)item.GetItemID() + item.iCount));
        return signature;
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

    private void LookForRoom(float seconds)
    {
        if ((m_fFenwyrdDoluKontrol86 += seconds) < SecondsBetweenBagChecks)
            return;
        m_fFenwyrdDoluKontrol86 = 0;
        FenwyrdDolu86 = m_FenwyrdSira25.Count > 0 && CantaImza86() == m_iFenwyrdDoluImza86;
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

    // Where the box stands in the queue that can be opened next; -1 for none.
    private int NextBox()
    {
        for (var next = 0; next < m_FenwyrdSira25.Count; next++)
        {
            if (!FenwyrdDolu86 || !_waitForRoom.Contains(m_FenwyrdSira25[next]))
                return next;
        }
        return -1;
    }

    // Opens the next box when nothing else is going on. In English: "pump".
    private void FenwyrdPompa25()
    {
        if (NextBox() is not (>= 0 and var next) || m_iFenwyrdAcilan25 != 0 || m_bVisible || m_bFenwyrdOto25 || IsTrading)
            return;
        if (!LootsAutomatically)
        {
            m_FenwyrdSira25.Clear();
            return;
        }
        m_iItemBundleID = m_iFenwyrdAcilan25 = m_FenwyrdSira25[next];
        m_FenwyrdSira25.RemoveAt(next);
        (m_fFenwyrdBekle25, m_bOfflineFenwyrd) = (0, true);
        Bundles.Open(m_iFenwyrdAcilan25);
    }

    private void ForgetAutomaticLooting()
    {
        m_FenwyrdSira25.Clear();
        _waitForRoom.Clear();
        _givenUp.Clear();
        m_iFenwyrdAcilan25 = m_iItemBundleID = m_iShownBundle = 0;
        m_bOfflineFenwyrd = m_bFenwyrdOto25 = m_bMobilTakeAll25 = FenwyrdDolu86 = false;
    }
}
