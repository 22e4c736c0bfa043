/*
 * Takes an item and an eight-character password, and sends the operation that fits the item's
 * flag. A click on OK goes through ReceiveMessage, which checks the password and passes it with
 * SealOp25's choice to SendSeal25. The password is typed into an invisible edit that EnsureEdit25
 * makes on first need, while Tick writes one star for each character into the visible text.
 * Opening, sending and hiding the window each empty the edit.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Seals an item with the player's password, unseals it, or releases its binding: the item's flag tells which.</summary>
public sealed partial class CUIItemSeal25 : CUIItemUpgrade
{
    private const int PasswordLength = 8, ReleaseItemSlots = 3;
    private const uint WrongLengthText = 15125;

    private CQ7UIEdit? m_pEditPw25;
    private CQ7UIString? m_pMask25;
    /// <summary>
    /// The length that the stars show now; -1 makes the next Tick write them even for an empty
    /// password.
    /// </summary>
    private int m_iMaskLen25 = -1;

    public CUIItemSeal25() => m_byOfflineUpgradeOpcode = ITEM_SEAL25;

    /// <summary>The flag of the target, -1 without one.</summary>
    public int SelectedFlag25 => Target?.byFlag25 ?? -1;

    public void Open25(int npcId)
    {
        m_iNpcID = npcId;
        SetPassword25("");
        SetVisible(true);
    }

    public void SetPassword25(string text)
    {
        EnsureEdit25();
        m_pEditPw25?.SetString(text);
    }

    /// <summary>What OK would do with the target, 0 without one.</summary>
    public byte SealOp25() => SelectedFlag25 switch
    {
        -1 => 0,
        FLAG_SEALED25 => SEAL_UNLOCK25,
        FLAG_BOUND25 => SEAL_UNBOUND25,
        _ => SEAL_LOCK25,
    };

    public override bool YukseltHazir80() => Target != null;

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK || sender?.HasId("btn_ok") != true)
            return base.ReceiveMessage(sender, message);
        // The click is used up without effect while a request is out, so a second one cannot be
        // sent over it.
        if (m_bUpgradeInProgress || Target == null)
            return true;
        // The length must be exactly eight. A missing edit gives null and ends in the same message
        // as a wrong length.
        if (m_pEditPw25?.GetString() is { Length: PasswordLength } password)
        {
            SendSeal25(SealOp25(), password);
            m_pEditPw25.SetString("");
        }
        else
        {
            Tell(WrongLengthText, RefusalColor);
        }
        return true;
    }

    public override void Tick()
    {
        base.Tick();
        // Three characters give "***". The new length is stored within the argument, so without a
        // mask text it is not stored either.
        if (m_pEditPw25?.GetString().Length is { } length && length != m_iMaskLen25)
            m_pMask25?.SetString(new string('*', m_iMaskLen25 = length));
    }

    public override void Release()
    {
        m_pEditPw25 = null;
        m_pMask25 = null;
        m_iMaskLen25 = -1;
        base.Release();
    }

    protected override void BindSlots()
    {
        Q7_VERIFY_UI_COMPONENT(out m_pAreaUpgrade, GetChildByID<CQ7UIArea>("area_upgrade"));
        Q7_VERIFY_UI_COMPONENT(out m_pAreaResult, GetChildByID<CQ7UIArea>("area_result"));
        for (var slot = 0; slot < ReleaseItemSlots; slot++)
            m_pSlotArea[slot] = Numbered<CQ7UIArea>("area_item", slot);
    }

    protected override bool TakesTarget(__IconItemSkill item, __TABLE_ITEM_BASIC basic) =>
        basic.byContable == 0 && item.byFlag25 is not (FLAG_RENTED25 or FLAG_CHAR_SEAL25 or FLAG_DUPLICATE25);

    /// <summary>
    /// Materials go in only beside a bound target, and only the one item that releases a binding.
    /// </summary>
    protected override bool TakesMaterial(__IconItemSkill item, __TABLE_ITEM_BASIC basic) =>
        Target?.byFlag25 == FLAG_BOUND25 && item.GetItemID() == ITEM_BINDING25;

    protected override string WhyRefused(__IconItemSkill item) => CannotBePlaced;

    protected override void YerlesimDuzelt80() => ArrangeCopies();

    protected override void OnHidden25()
    {
        base.OnHidden25();
        m_pEditPw25?.SetString("");
    }

    // The layout has a text in the place of the field. An unseen copy of the warehouse's edit takes the keys.
    private void EnsureEdit25()
    {
        // Makes the edit once; later calls leave at the first test. A layout without "str_id" gets
        // no edit, and OK then sends nothing.
        if (m_pEditPw25 != null || COfflineUI.Find(this, "str_id") is not { m_rcRegion: var region } place)
            return;
        var search = COfflineUI.Find<CQ7UIEdit>(Main?.m_pUIWareHouseDlg, "Edt_search");
        if (COfflineUI.CloneAt(search, this, region.left, region.top, "edit_seal_pw25") is not CQ7UIEdit edit)
            return;
        edit.SetStyle(edit.m_dwStyle | UISTYLE_EDIT_PASSWORD);
        edit.SetMaxString(PasswordLength);
        // The edit covers the text's own region, so a tap on the stars lands on it.
        edit.SetRegion(region);
        edit.SetVisible(true);
        // The children are hidden so that nothing of the copied field is drawn over the stars.
        foreach (var child in edit.m_Children)
            child.SetVisible(false);
        (m_pEditPw25, m_pMask25) = (edit, place as CQ7UIString);
        COfflineUI.Find(this, "str_finname")?.SetVisible(false);
    }
}
