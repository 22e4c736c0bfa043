/*
 * Lets the player lay out items for combining and keeps track of what was taken from the displayed
 * bag. Place25 puts an item into a slot, or first opens a question for the count that InputOk25
 * answers; both ways end in Finish25. The OK button then calls SendCombine25, which reads
 * m_iRequirementSlotInvPos, m_iReqCount and m_iShadowPos. Until the answer comes,
 * m_bUpgradeInProgress blocks placing and cancelling. Cancelling, an answer or a missing one goes
 * through ResetAll25, which empties the slots and copies the bag anew.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Combines up to nine stacks, and a shadow piece, into an item that the server chooses.</summary>
public sealed partial class CUICombine25 : CUIItemUpgrade
{
    public const int SLOTS = MaterialSlots;

    /// <summary>
    /// The largest count that fits the three digits the request has for it.
    /// </summary>
    private const int LargestCount = 999;

    /// <summary>
    /// 0 marks an unused slot; SendCombine25 sends only slots with a count above 0. Goes with
    /// m_iRequirementSlotInvPos, index for index.
    /// </summary>
    private readonly int[] m_iReqCount = new int[SLOTS];
    private readonly CQ7UIString?[] m_pCount = new CQ7UIString?[SLOTS];
    private CQ7UIArea? m_pAreaShadow, m_pInputIcon;
    private CQ7UIBase? m_pInputBox;
    private CQ7UIEdit? m_pInputEdit;
    private CQ7UIString? m_pResultCount;
    private __IconItemSkill? m_pShadowIcon, m_pInputPreview, m_pResultIcon;
    /// <summary>
    /// The pending pair is the item and slot that the open question is about, None while there is
    /// no question.
    /// </summary>
    private int m_iShadowPos = None, m_iPendingSrc = None, m_iPendingDst = None;

    public CUICombine25() => m_byOfflineUpgradeOpcode = SPECIAL_PART_SEWING25;

    public bool InputVisible25 => m_pInputBox?.m_bVisible == true;

    /// <summary>The position of the shadow piece, then position and count of each slot.</summary>
    public string Slots25 =>
        string.Concat(m_iRequirementSlotInvPos.Zip(m_iReqCount, (position, count) => $"{position}:{count},").Prepend($"{m_iShadowPos}|"));

    public void Open25(int npcId)
    {
        m_iNpcID = npcId;
        SetVisible(true);
        ResetAll25();
    }

    public void ResetAll25()
    {
        // Slots are emptied first, so that the fresh copies of the bag start with nothing taken
        // from them.
        EmptySlots();
        CopyInventoryItems();
    }

    /// <summary>Puts the item at a position of the bag into a slot, or with -1 into the first free one. It may ask how many.</summary>
    public bool Place25(int position, int slot)
    {
        if (m_bUpgradeInProgress || CopyAt(position) is not { iCount: > 0 } copy)
            return false;
        // A new placing ends the show of the last result and drops a question left open.
        ClearResult();
        CloseInput25();
        // The shadow piece has a place of its own, so the slot asked for does not matter.
        if (copy.GetItemID() == ITEM_SHADOW_PIECE25)
            return PlaceShadowPiece(position, copy);
        if (slot == None)
            slot = Array.IndexOf(m_iRequirementSlotInvPos, None);
        // With all slots taken, IndexOf gives -1, which the range check refuses before the array
        // is read with it.
        if (IsMaterial(position) || !CUIInventory.InRange25(slot, SLOTS) || m_iRequirementSlotInvPos[slot] != None)
            return false;
        // Only a stack of two or more raises the question; without an input box in the layout, one
        // piece is placed. True is returned while the question is still open.
        if (copy.IsStackable() && copy.iCount > 1 && m_pInputBox != null)
            OpenInput25(position, slot, copy);
        else
            Finish25(position, slot, 1);
        return true;
    }

    /// <summary>Ends the question for a count; anything but a number above 0 places nothing.</summary>
    public void InputOk25(string text)
    {
        // Read before CloseInput25, which sets both to None.
        var (position, slot) = (m_iPendingSrc, m_iPendingDst);
        CloseInput25();
        if (position != None && TypedAmount.Of(text) is > 0 and var count)
            Finish25(position, slot, count);
    }

    public override bool YukseltHazir80() => true;

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        var isClick = message == UIMSG_BUTTON_CLICK;
        var isOk = isClick && sender?.HasId("btn_ok") == true;
        // OK or Enter inside the box answers the question. The main OK button, while the box is
        // open, only puts the question again, so nothing is sent with a count undecided.
        if (m_pInputBox != null && sender?.IsBelow25(m_pInputBox) == true && (isOk || message == UIMSG_EDIT_RETURN))
            InputOk25(m_pInputEdit?.GetString() ?? "");
        else if (isOk && InputVisible25)
            m_pInputEdit?.Ask(); // what is still being counted belongs to it
        else if (isOk)
            SendCombine25();
        else if (isClick && sender?.HasId("btn_cancel") == true)
            Cancel();
        else
            return base.ReceiveMessage(sender, message);
        return true;
    }

    public override void Release()
    {
        // The control references go first, so EmptySlots then resets only state and icons and no
        // longer writes to these labels.
        Array.Clear(m_pCount);
        m_pAreaShadow = null;
        m_pInputIcon = null;
        m_pInputBox = null;
        m_pInputEdit = null;
        m_pResultCount = null;
        _spent = [];
        EmptySlots();
        base.Release();
    }

    protected override void BindSlots()
    {
        Q7_VERIFY_UI_COMPONENT(out m_pAreaResult, GetChildByID<CQ7UIArea>("area_m_result"));
        (m_pAreaUpgrade, m_pAreaShadow) = (m_pAreaResult, GetChildByID<CQ7UIArea>("area_m_10"));
        for (var slot = 0; slot < SLOTS; slot++)
            (m_pSlotArea[slot], m_pCount[slot]) = (Numbered<CQ7UIArea>("area_m_", slot), Numbered<CQ7UIString>("m_count_", slot));
        GetChildByID<CQ7UIString>("m_count_9")?.SetString("");
        GetChildByID<CQ7UIString>("m_count_10")?.SetString("");
        (m_pResultCount, m_pInputBox) = (GetChildByID<CQ7UIString>("m_count_result"), GetChildByID("Input_count"));
        (m_pInputEdit, m_pInputIcon) = (COfflineUI.Find<CQ7UIEdit>(m_pInputBox, "edit_input"), COfflineUI.Find<CQ7UIArea>(m_pInputBox, "area_icon"));
        EmptySlots();
    }

    protected override bool RightClick25(CQ7UIBase icon)
    {
        Place25(IndexOfIcon(m_pMyUpgradeInv, icon), None);
        return true;
    }

    protected override bool Drop25(int position, _POINT point)
    {
        // Dropping on the shadow area passes None, so an ordinary item dropped there goes to the
        // first free slot. A drop on neither area is left to the caller.
        var slot = Array.FindLastIndex(m_pSlotArea, area => Covers(area, point));
        if (slot == None && !Covers(m_pAreaShadow, point))
            return false;
        Place25(position, slot);
        return true;
    }

    protected override void YerlesimDuzelt80()
    {
        // Each placing puts its icons by itself.
    }

    protected override void OnHidden25()
    {
        base.OnHidden25();
        EmptySlots();
    }

    /// <summary>
    /// Without an answer the slots are given up and the bag is shown whole again.
    /// </summary>
    protected override void OnUnanswered() => ResetAll25();

    /// <summary>
    /// Changes only the copy on display, so the player sees what is left; a stack used up is
    /// hidden. The real items are deducted when the answer comes.
    /// </summary>
    private static void TakeFromInv25(__IconItemSkill copy, int count)
    {
        if ((copy.iCount -= count) <= 0)
            copy.pUIIcon?.SetVisible(false);
    }

    private void Cancel()
    {
        // While a request is out, its slots must stay until the answer settles them.
        if (m_bUpgradeInProgress)
            return;
        ResetAll25();
        if (ClosesOnCancel)
            Close();
    }

    private void EmptySlots()
    {
        ResetUpgradeInventory();
        Array.Clear(m_iReqCount);
        Array.ForEach(m_pCount, label => ShowCount(label, 0));
        ClearIcon25(ref m_pShadowIcon);
        m_iShadowPos = None;
        ClearResult();
        CloseInput25();
    }

    private void ClearResult()
    {
        ClearIcon25(ref m_pResultIcon);
        ShowCount(m_pResultCount, 0);
    }

    private bool PlaceShadowPiece(int position, __IconItemSkill copy)
    {
        // Takes a single piece, and only while none is in place.
        if (m_iShadowPos != None || m_pAreaShadow == null)
            return false;
        (m_pShadowIcon, m_iShadowPos) = (MakeIcon25(copy, m_pAreaShadow, 1), position);
        TakeFromInv25(copy, 1);
        return true;
    }

    private void OpenInput25(int position, int slot, __IconItemSkill copy)
    {
        (m_iPendingSrc, m_iPendingDst) = (position, slot);
        m_pInputBox!.SetVisible(true);
        if (m_pInputIcon != null)
        {
            m_pInputPreview = MakeIcon25(copy, m_pInputIcon, copy.iCount);
            // Hung under the box, so that the preview belongs to it rather than to the window.
            m_pInputPreview.pUIIcon?.SetParent(m_pInputBox);
        }
        COfflineUI.Find<CQ7UIString>(m_pInputBox, "text_title")?.SetString(copy.pItemBasic!.szName);
        COfflineUI.Find<CQ7UIString>(m_pInputBox, "text_count")?.SetStringAsInt(copy.iCount);
        m_pInputEdit?.SetString("");
        m_pInputEdit?.Ask();
    }

    private void CloseInput25()
    {
        m_pInputBox?.SetVisible(false);
        ClearIcon25(ref m_pInputPreview);
        m_iPendingSrc = m_iPendingDst = None;
    }

    private void Finish25(int position, int slot, int count)
    {
        // The stack is looked up again, since it may have changed while the question was open.
        if (CopyAt(position) is not { iCount: > 0 } copy)
            return;
        // Limited to what is there and to 999: 50 typed for a stack of 40 places 40, and 1200 for
        // a stack of 1500 places 999.
        m_iReqCount[slot] = count = Math.Clamp(count, 1, Math.Min(copy.iCount, LargestCount));
        SetRequirementItemSlot(MakeIcon25(copy, null, count), position, slot);
        ShowCount(m_pCount[slot], count);
        // Taken off last, because the limit above needs the full count.
        TakeFromInv25(copy, count);
    }
}
