/*
 * Runs a loop of request and answer that breaks up one item after another. Start notes the
 * target's number and sends the first request; MsgRecvDivide25 takes the item from the bag, shows
 * the results and starts a pause. Tick counts the pause down and calls DivideNext, which makes the
 * next copy of that number the target and sends again. The loop lives on m_bAuto and on the
 * inherited m_bUpgradeInProgress, which tells whether a request is out. A refusal, a missing
 * answer, hiding the window, the stop and cancel buttons or a lack of copies end it.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Breaks an item up, then all others of its number one after the other, and shows what came of the last.</summary>
public class CUIItemDivide25 : CUIItemUpgrade
{
    private const int Divided = 1, BagFull = 2, TooHeavy = 3;
    /// <summary>
    /// The bytes of one result: an ItemPosPair, then a count of two bytes.
    /// </summary>
    private const int ResultSize = 7;

    public bool m_bAuto;

    /// <summary>The result of the last answer, and how many items it announced.</summary>
    public int m_iLastError25 = -1, m_iLastRoll25;

    /// <summary>
    /// The three arrays go by the same index: area, count text and icon of one result.
    /// </summary>
    private readonly CQ7UIArea?[] m_pResultArea = new CQ7UIArea?[MaterialSlots];
    private readonly CQ7UIString?[] m_pResultCount = new CQ7UIString?[MaterialSlots];
    private readonly __IconItemSkill?[] m_pResultIcon = new __IconItemSkill?[MaterialSlots];
    private CQ7UIString? m_pInfo;
    /// <summary>
    /// The number is kept apart from the target, because the target is gone from the bag when the
    /// next copy is looked for.
    /// </summary>
    private uint m_iAutoItem;
    private float m_fAutoTimer;
    /// <summary>
    /// Starts at -1, which no real sum equals, so the first visible Tick writes the gold.
    /// </summary>
    private long m_iGoldShown25 = -1;

    public CUIItemDivide25() => m_byOfflineUpgradeOpcode = ITEM_OLDMAN_EXCHANGE25;

    /// <summary>Number and count of each result.</summary>
    public string Results25 => string.Concat(m_pResultIcon.OfType<__IconItemSkill>().Select(item => $"{item.GetItemID()}x{item.iCount},"));

    protected virtual string MainAreaID25 => "a_crash";

    protected virtual string InfoID25 => "txt_itemcrash";

    /// <summary>The seconds between an answer and the next request.</summary>
    protected virtual float AutoDelay25 => 1.1f;

    public void Open25(int npcId)
    {
        (m_iNpcID, m_bAuto) = (npcId, false);
        ClearResults25();
        SetVisible(true);
    }

    public void ClearResults25()
    {
        m_pInfo?.SetString("");
        for (var i = 0; i < MaterialSlots; i++)
        {
            ClearIcon25(ref m_pResultIcon[i]);
            ShowCount(m_pResultCount[i], 0);
        }
    }

    /// <summary>
    /// Sends nothing without a target. Start and DivideNext read m_bUpgradeInProgress afterwards to
    /// learn whether a request went out.
    /// </summary>
    public void SendDivide25()
    {
        if (Target != null)
            Ask(PairAt(m_iUpgradeItemSlotInvPos).WriteTo(Request()).I32(m_iNpcID));
    }

    /// <summary>Takes the answer, from behind its sub-code. The results come into the bag by messages of their own.</summary>
    public void MsgRecvDivide25(Packet pkt)
    {
        NoteAnswer();
        (m_bUpgradeInProgress, m_iLastError25) = (false, pkt.read_ushort());
        if (m_iLastError25 != Divided)
        {
            var text = m_iLastError25 is BagFull or TooHeavy
                ? fmt.format_text_resource(TextResources.IDS_INV_ITEM_FULL)
                : Q7Lang.L("This item cannot be broken up.", "Bu eşya parçalanamaz.");
            // Any refusal ends the loop, else Tick would ask again for an item that was just
            // refused.
            m_bAuto = false;
            m_pInfo?.SetString(text);
            Main?.MsgOutput(text, RefusalColor);
            return;
        }
        var divided = ItemPosPair.Read(pkt);
        m_iLastRoll25 = pkt.read_ushort();
        // The callback gives false only while the place still holds the number in the answer, so a
        // different item there is not taken for the broken one.
        ChangeBagItem(divided.Pos, item => item.GetItemID() != divided.ID);
        ClearResults25();
        // Stops at the announced number, at the last cell or when less than a whole result is
        // left. An announced 3 with 14 bytes left shows two, while m_iLastRoll25 stays 3. The pair
        // must be read before the count, and the order of the arguments sees to that.
        for (var i = 0; i < Math.Min(m_iLastRoll25, MaterialSlots) && pkt.BytesLeft >= ResultSize; i++)
            ShowResult25(i, ItemPosPair.Read(pkt).ID, pkt.read_ushort());
        // DivideNext searches these copies, so they must be renewed after the bag has changed.
        CopyInventoryItems();
        m_fAutoTimer = AutoDelay25;
    }

    public override bool YukseltHazir80() => Target != null;

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null || message != UIMSG_BUTTON_CLICK)
            return base.ReceiveMessage(sender, message);
        // Stopping only prevents the next request; one that is already out is still answered and
        // shown.
        if (sender.HasId("btn_start"))
            Start();
        else if (sender.HasId("btn_stop"))
            m_bAuto = false;
        else if (sender.HasId("btn_cancel"))
            Cancel();
        else
            return base.ReceiveMessage(sender, message);
        return true;
    }

    public override void Tick()
    {
        base.Tick();
        if (m_bVisible && CGameBase.s_pPlayer is { } me && me.m_InfoExt.iGold != m_iGoldShown25)
        {
            m_iGoldShown25 = me.m_InfoExt.iGold;
            GoldUpdate();
        }
        // The pause runs down only while the loop is on and no request is out, since the earlier
        // conditions cut the subtraction off.
        if (m_bAuto && !m_bUpgradeInProgress && (m_fAutoTimer -= s_fSecPerFrm) <= 0)
            DivideNext();
    }

    public override void Release()
    {
        Array.Clear(m_pResultArea);
        Array.Clear(m_pResultCount);
        Array.Clear(m_pResultIcon);
        m_pInfo = null;
        m_bAuto = false;
        m_iGoldShown25 = -1;
        base.Release();
    }

    /// <summary>
    /// Both the first request and the later ones go through here, so a derived window can change
    /// what is sent and keep the loop.
    /// </summary>
    protected virtual void SendExchange25() => SendDivide25();

    protected override bool TakesTarget(__IconItemSkill item, __TABLE_ITEM_BASIC basic) => basic.byContable == 0;

    protected override bool TakesMaterial(__IconItemSkill item, __TABLE_ITEM_BASIC basic) => false;

    protected override string WhyRefused(__IconItemSkill item) => CannotBePlaced;

    protected override void YerlesimDuzelt80() => ArrangeCopies();

    protected override void BindSlots()
    {
        // One area serves as place of the target and of the result. The results are cleared last,
        // when their count texts are bound.
        Q7_VERIFY_UI_COMPONENT(out m_pAreaUpgrade, GetChildByID<CQ7UIArea>(MainAreaID25));
        (m_pAreaResult, m_pInfo) = (m_pAreaUpgrade, GetChildByID<CQ7UIString>(InfoID25));
        for (var i = 0; i < MaterialSlots; i++)
            (m_pResultArea[i], m_pResultCount[i]) = (Numbered<CQ7UIArea>("a_m_", i), Numbered<CQ7UIString>("r_count_", i));
        ClearResults25();
    }

    // Hidden windows are ticked too, and nothing may be broken up unseen.
    protected override void OnHidden25()
    {
        base.OnHidden25();
        m_bAuto = false;
    }

    protected override void OnUnanswered()
    {
        base.OnUnanswered();
        m_bAuto = false;
    }

    private void Start()
    {
        if (m_bUpgradeInProgress || !HasTarget() || Target is not { } target)
            return;
        (m_iAutoItem, m_fAutoTimer) = (target.GetItemID(), 0);
        SendExchange25();
        // The loop goes on only if the request really went out.
        m_bAuto = m_bUpgradeInProgress;
    }

    private void Cancel()
    {
        m_bAuto = false;
        // With a request out, target and results stay as they are for the answer.
        if (!m_bUpgradeInProgress)
        {
            ResetUpgradeInventory();
            ClearResults25();
        }
        if (ClosesOnCancel)
            Close();
    }

    private void DivideNext()
    {
        // The timer stays at or below zero, so Tick tries again in the next frame.
        if (s_bWaitFromServer)
            return;
        var position = Array.FindIndex(m_pMyUpgradeInv, copy => copy?.GetItemID() == m_iAutoItem);
        if (position != None)
        {
            ResetUpgradeInventory();
            RightClickInv25(position);
            SendExchange25();
        }
        // Without another copy nothing was sent, the flag is still false, and the loop ends here.
        m_bAuto = m_bUpgradeInProgress;
    }

    private void ShowResult25(int i, uint number, int count)
    {
        var result = new __IconItemSkill { iCount = count };
        // A cell that the layout lacks, or a number that Become does not accept, leaves this
        // result undrawn.
        if (m_pResultArea[i] is not { } area || !Become(result, number))
            return;
        result.ShowIcon(this, area, greyWhenWornOut: false);
        m_pResultIcon[i] = result;
        ShowCount(m_pResultCount[i], count);
    }
}
