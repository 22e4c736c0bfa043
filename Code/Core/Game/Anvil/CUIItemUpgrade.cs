/*
 * Runs the anvil window: its controls, visibility, buttons and the question before an upgrade.
 * Load finds the controls by id, and showing the window copies the bag's items anew and refreshes
 * the gold. Clicks are handled in ReceiveMessage, and other messages go on to ReceiveIconMessage.
 * The OK button leads through AskToConfirm to a question, and only a yes to it reaches
 * SendToServerUpgradeMsg. Tick watches the shared server lock and keeps the OK button in step with
 * what has been placed. Hiding puts the placed copies back and withdraws an open question.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>
/// The anvil: an item of the bag, the target, is improved with materials. The windows that combine, divide and seal are built on it.
/// All that it shows are copies; the bag changes only by the server's answers.
/// </summary>
public partial class CUIItemUpgrade : CQ7UIBase, IPlacingWindow
{
    public const byte ITEM_SEAL25 = 8, SPECIAL_PART_SEWING25 = 11, ITEM_OLDMAN_EXCHANGE25 = 13;
    public const byte SEAL_LOCK25 = 1, SEAL_UNLOCK25 = 2, SEAL_BOUND25 = 3, SEAL_UNBOUND25 = 4;
    public const byte FLAG_RENTED25 = 1, FLAG_CHAR_SEAL25 = 2, FLAG_DUPLICATE25 = 3, FLAG_SEALED25 = 4, FLAG_NOT_BOUND25 = 7, FLAG_BOUND25 = 8;
    public const int CHILD_UI_MSGBOX_OKCANCEL = 1;
    /// <summary>
    /// The bag size comes from the inventory, so that a position here means the same slot there.
    /// </summary>
    public const int BagSlots = CUIInventory.BagSlots, MaterialSlots = 9;

    protected const uint RefusalColor = 0xFFFF00FF, SuccessColor = 0xFF8080FF;

    private const uint HintColor = 0xFFFF8080;
    /// <summary>
    /// Confirmed and Declined are the flags with which the question answers in CallBackProc.
    /// </summary>
    private const int QuestionAboveMiddle = 80, Confirmed = 1, Declined = 2;

    /// <summary>
    /// 0 means that no NPC is known; ReturnToTalk then only closes the window.
    /// </summary>
    public int m_iNpcID;
    public CQ7UIArea? m_pAreaUpgrade, m_pAreaResult;
    public readonly CQ7UIArea?[] m_pAreaInv = new CQ7UIArea?[BagSlots];

    /// <summary>The material slots; null for one that the layout lacks.</summary>
    public readonly CQ7UIArea?[] m_pSlotArea = new CQ7UIArea?[MaterialSlots];

    /// <summary>
    /// Derived windows put their own opcode here in the constructor, as the accessory anvil does.
    /// </summary>
    protected byte m_byOfflineUpgradeOpcode = Packets.ITEM_UPGRADE_PROCESS;
    protected CQ7UIString? m_pStrMyGold;

    private readonly CQ7UIString?[] m_pStrInv = new CQ7UIString?[BagSlots];
    private CQ7UIButton? m_pBtnClose, m_pBtnOk, m_pBtnCancel;
    private CUIImageTooltipDlg? m_pUITooltipDlg;
    private CUIMsgBoxOkCancel? m_pUIMsgBoxOkCancel;

    protected static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    protected static CUIInventory? Inventory => Main?.m_pUIInventory;

    /// <summary>Small screens have no other way out than the cancel button.</summary>
    protected bool ClosesOnCancel => COfflineUI.Mobil25 && IsNative25;

    public void SetNpcID(int npcId) => m_iNpcID = npcId;

    /// <summary>
    /// Without a player the text keeps its last value, which is "0" after loading.
    /// </summary>
    public void GoldUpdate()
    {
        if (CGameBase.s_pPlayer is { } me)
            m_pStrMyGold?.SetString(CGameBase.FormatNumber(me.m_InfoExt.iGold));
    }

    /// <summary>
    /// Passes no refocus, so the branch that gives up the focus is not taken, unlike with Escape or
    /// the close button.
    /// </summary>
    public void Close() => SetVisibleWithNoSound(false, work: m_bVisible);

    /// <summary>Answers the question with OK, when it is open.</summary>
    public void ConfirmOk25()
    {
        // The click is sent to the box as if the player had pressed its button, so both ways of
        // answering share one path. A hidden box, or one without an OK button, is left alone.
        if (m_pUIMsgBoxOkCancel is { m_bVisible: true, m_pBtn_OK: { } ok } question)
            question.ReceiveMessage(ok, UIMSG_BUTTON_CLICK);
    }

    // What the layouts of the derived windows lack as a rule is looked up without a word in the log.
    public override bool Load(FileReader? reader)
    {
        // The base has to load the layout first, since the lookups below search the children that
        // it creates.
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtnClose, GetChildByID<CQ7UIButton>("btn_close"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnCancel, GetChildByID<CQ7UIButton>("btn_cancel"));
        Q7_VERIFY_UI_COMPONENT(out m_pStrMyGold, GetChildByID<CQ7UIString>("text_gold"));
        m_pBtnOk = GetChildByID<CQ7UIButton>("btn_ok");
        COfflineUI.Find(this, "text_hint")?.SetVisible(!COfflineUI.Mobil25); // a finger only taps
        m_pStrMyGold?.SetString("0");
        // Slot and counter share a number: position 3 binds a_slot_3 and s_count_3. The counters
        // start hidden.
        for (var position = 0; position < BagSlots; position++)
        {
            Q7_VERIFY_UI_COMPONENT(out m_pAreaInv[position], Numbered<CQ7UIArea>("a_slot_", position));
            Q7_VERIFY_UI_COMPONENT(out m_pStrInv[position], Numbered<CQ7UIString>("s_count_", position));
            m_pStrInv[position]?.SetVisible(false);
        }
        BindSlots();
        BindAnimations();
        MakeTooltipAndQuestion();
        return true;
    }

    /// <summary>
    /// The request, the animations and the copies are dropped first, while the areas and controls
    /// are still referenced. Only then are the references cleared and the base released. The last
    /// result and type go back to -1, not to 0.
    /// </summary>
    public override void Release()
    {
        ForgetRequest();
        ForgetAnimations();
        DropCopies();
        m_bUpgradeSucceeded = false;
        m_iNpcID = 0;
        m_iLastResult25 = -1;
        m_iLastType25 = -1;
        m_bLastZivad25 = false;
        m_pBtnClose = null;
        m_pBtnOk = null;
        m_pBtnCancel = null;
        m_pStrMyGold = null;
        m_pAreaUpgrade = null;
        m_pAreaResult = null;
        (m_pUITooltipDlg, m_pUIMsgBoxOkCancel) = (null, null);
        Array.Clear(m_pAreaInv);
        Array.Clear(m_pStrInv);
        Array.Clear(m_pSlotArea);
        base.Release();
    }

    /// <summary>
    /// Each call with true copies the bag again, even when the window is already open, so changes
    /// since the last copy show up.
    /// </summary>
    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        if (visible)
        {
            CopyInventoryItems();
            GoldUpdate();
        }
        this.PassFocus(visible);
    }

    /// <summary>
    /// Showing goes through SetVisible as well, for without it the bag would not be copied nor the
    /// gold updated. Hiding gives up the focus only when refocus asks for it.
    /// </summary>
    public override void SetVisibleWithNoSound(bool visible, bool work = false, bool refocus = false)
    {
        base.SetVisibleWithNoSound(visible, work, refocus);
        if (visible)
            SetVisible(true);
        else if (refocus)
            this.PassFocus(false);
    }

    public override bool OnKeyPress(int key)
    {
        if (key != DInput.DIK_ESCAPE)
            return base.OnKeyPress(key);
        SetVisibleWithNoSound(false, refocus: true);
        return true;
    }

    /// <summary>
    /// A null sender is the only case that this method itself reports as unhandled; a click counts
    /// as handled even if no button matches. Buttons that the layout lacks are null and so can't
    /// equal the sender.
    /// </summary>
    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null)
            return false;
        if (message != UIMSG_BUTTON_CLICK)
            return ReceiveIconMessage(sender, message);
        if (sender.HasId("btn_review"))
            AskForPreview();
        else if (sender.HasId("btn_conversation"))
            ReturnToTalk();
        else if (sender == m_pBtnClose)
            SetVisibleWithNoSound(false, refocus: true);
        else if (sender == m_pBtnCancel && !m_bUpgradeInProgress)
            ResetUpgradeInventory();
        else if (sender == m_pBtnOk)
            AskToConfirm();
        return true;
    }

    /// <summary>
    /// Declining only hides the question; what has been placed stays, so the player can change it
    /// or ask again.
    /// </summary>
    public override void CallBackProc(int id, int flag)
    {
        if (id == CHILD_UI_MSGBOX_OKCANCEL && flag == Confirmed)
            SendToServerUpgradeMsg();
        else if (id == CHILD_UI_MSGBOX_OKCANCEL && flag == Declined)
            m_pUIMsgBoxOkCancel?.SetVisible(false);
    }

    public override void Tick()
    {
        // The lock is static and shared, while _holdsLock is this window's own claim to it. The
        // check stands before the one for visibility, so that a hidden window gives up a stale
        // claim too.
        if (_holdsLock && !s_bWaitFromServer)
            GiveUpRequest(); // somebody else has opened the lock
        if (!m_bVisible)
            return;
        if (m_eState != UI_STATE_ICON_MOVING)
            CancelIconDrop(); // the icon has lost the mouse
        YerlesimDuzelt80();
        // The state is set only when it disagrees with readiness. Ready and disabled gives normal,
        // not ready and not disabled gives disabled. A ready button in any other state is left as
        // it is, so this doesn't wipe out a press each tick. During an upgrade nothing is changed
        // here.
        if (m_pBtnOk is { } ok && !m_bUpgradeInProgress && YukseltHazir80() is var isReady && isReady == (ok.m_eState == UI_STATE_BUTTON_DISABLE))
            ok.SetState(isReady ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DISABLE);
        TickAnimation();
        base.Tick();
    }

    protected static void Tell(uint text, uint color) => Main?.MsgOutput(fmt.format_text_resource(text), color);

    /// <summary>
    /// Joins prefix and number independently of the system's culture, so "a_m_" and 2 give "a_m_2".
    /// </summary>
    protected T? Numbered<T>(string id, int number) where T : CQ7UIBase => GetChildByID<T>(FormattableString.Invariant($"{id}{number}"));

    /// <summary>Finds the areas of the target, the result and the materials.</summary>
    protected virtual void BindSlots()
    {
        Q7_VERIFY_UI_COMPONENT(out m_pAreaUpgrade, GetChildByID<CQ7UIArea>("a_upgrade"));
        Q7_VERIFY_UI_COMPONENT(out m_pAreaResult, GetChildByID<CQ7UIArea>("a_result"));
        // Binds a_m_0 to a_m_8 without a check, since a layout may have fewer; the missing ones
        // stay null.
        for (var slot = 0; slot < MaterialSlots; slot++)
            m_pSlotArea[slot] = Numbered<CQ7UIArea>("a_m_", slot);
    }

    protected override void OnHidden25()
    {
        HideTooltip();
        CancelIconDrop();
        ResetUpgradeInventory();
        AnimClose();
        // The prompt is shared, so it is withdrawn only if it asks this window's own Question. A
        // prompt with another text stays open.
        if (COffline2622Prompt.IsAsking(Question))
            COffline2622Prompt.Withdraw();
    }

    /// <summary>What the player agrees to before an upgrade.</summary>
    protected virtual string Question => fmt.format_text_resource(TextResources.IDS_ITEM_UPGRADE_CONFIRM);

    private void MakeTooltipAndQuestion()
    {
        // Without the layout table both tooltip and question stay null, and AskToConfirm then has
        // no box to show.
        if (COfflineUI.UITable() is not { } layouts)
            return;
        m_pUITooltipDlg = CUIImageTooltipDlg.Of(this);

        var box = m_pUIMsgBoxOkCancel = new CUIMsgBoxOkCancel().PageOf(this, layouts.szMsgBoxOkCancel).Hidden();
        // Centres the box, then lifts it by 80. In a window at top 50 with height 500, a box of
        // height 100 lands at 50 + 200 - 80 = 170.
        box.SetPos(m_rcRegion.left + (GetWidth() - box.GetWidth()) / 2, m_rcRegion.top + (GetHeight() - box.GetHeight()) / 2 - QuestionAboveMiddle);
    }

    private void ReturnToTalk()
    {
        SetVisibleWithNoSound(false, refocus: true);
        if (m_iNpcID > 0)
            Main?.MsgSend_NPCEvent(m_iNpcID);
    }

    /// <summary>
    /// Checks readiness first, because only that refusal is explained to the player; a running
    /// upgrade is passed over silently. The mobile prompt calls SendToServerUpgradeMsg directly,
    /// while the box answers through CallBackProc.
    /// </summary>
    private void AskToConfirm()
    {
        if (!YukseltHazir80())
        {
            var hint = Q7Lang.L("Place the item and its upgrade material first.", "Önce yükseltilecek eşyayı ve malzemesini yuvalara koyun.");
            Main?.MsgOutput(hint, HintColor);
            return;
        }
        if (m_bUpgradeInProgress)
            return;
        if (COfflineUI.Mobil25)
        {
            COffline2622Prompt.Choose(Q7Lang.L("Confirm", "Onay"), Question, SendToServerUpgradeMsg, null);
        }
        else if (m_pUIMsgBoxOkCancel is { m_pBtn_OK: not null } box)
        {
            box.SetText(Question);
            box.ShowWindow(CHILD_UI_MSGBOX_OKCANCEL, this);
        }
    }
}
