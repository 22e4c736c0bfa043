/*
 * Shows a second tooltip of the same class beside the first, for the worn item that the one under
 * the pointer would replace. OfflineCompanion remembers the item and the position and shows or
 * hides the second tooltip. OnRender calls it again when the state of the key no longer matches
 * what is shown, so Alt works without the pointer moving. Hiding the first tooltip hides the
 * second and forgets the item.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// While Alt is held over an item of the bag, a second tooltip shows what is worn in its place.
public sealed partial class CUIImageTooltipDlg
{
    // The companion stands as if a pointer were there, a little inside the gap that tooltips keep from it.
    private const int CompanionInset = 22, CompanionGap = 4;

    /// <summary>Made when it is first needed.</summary>
    public CUIImageTooltipDlg? m_pOfflineCompanion;

    /// <summary>
    /// Set only in a companion; null marks the tooltip that may have one.
    /// </summary>
    private CUIImageTooltipDlg? m_pOfflineCompanionOwner;
    private __IconItemSkill? m_spOfflineCompanionItem;
    private int m_iOfflineCompanionX, m_iOfflineCompanionY;

    private bool m_bOfflineCompanion => m_pOfflineCompanionOwner != null;

    public static bool OfflineCompareKeyHeld() =>
        CGameProcedure.s_pLocalInput is { } input && (input.IsKeyDown(DInput.DIK_LMENU) || input.IsKeyDown(DInput.DIK_RMENU));

    /// <summary>The slot of the equipment with which an item of an attach point is compared; -1 for none.</summary>
    public static int OfflineSlotOfAttach(int attach, CUIInventory? inventory)
    {
        return attach switch
        {
            ITEM_POS_DUAL or ITEM_POS_RIGHTHAND or ITEM_POS_TWOHANDRIGHT => ITEM_SLOT_HAND_RIGHT,
            ITEM_POS_LEFTHAND or ITEM_POS_TWOHANDLEFT => ITEM_SLOT_HAND_LEFT,
            ITEM_POS_UPPER => ITEM_SLOT_UPPER,
            ITEM_POS_LOWER => ITEM_SLOT_LOWER,
            ITEM_POS_HEAD => ITEM_SLOT_HEAD,
            ITEM_POS_GLOVES => ITEM_SLOT_GLOVES,
            ITEM_POS_SHOES => ITEM_SLOT_SHOES,
            ITEM_POS_EAR => OfPair(ITEM_SLOT_EAR_RIGHT, ITEM_SLOT_EAR_LEFT),
            ITEM_POS_NECK => ITEM_SLOT_NECK,
            ITEM_POS_FINGER => OfPair(ITEM_SLOT_RING_RIGHT, ITEM_SLOT_RING_LEFT),
            ITEM_POS_SHOULDER => ITEM_SLOT_SHOULDER,
            ITEM_POS_BELT => ITEM_SLOT_BELT,
            _ => ITEM_SLOT_UNKNOWN,
        };

        // The left slot is taken only when it is worn and the right one is empty. With both worn,
        // both empty or no inventory it is the right.
        int OfPair(int right, int left) => inventory is { m_pMySlot: var worn } && worn[right] == null && worn[left] != null ? left : right;
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        if (!visible)
            OnHidden25();
    }

    public override void OnRender()
    {
        // A companion looks after itself: once its owner or their window is hidden, it hides in
        // place of drawing.
        if (m_pOfflineCompanionOwner is { } owner && (!owner.m_bVisible || m_pParent is { m_bVisible: false }))
        {
            SetVisible(false);
            return;
        }
        // The pattern binds tighter than the inequality, so this compares "key held" with
        // "companion shown". While the key is held and nothing is worn in that slot, they keep
        // differing and the lookup runs again at each drawing.
        if (m_bVisible && m_spOfflineCompanionItem is { } item && OfflineCompareKeyHeld() != m_pOfflineCompanion is { m_bVisible: true })
            OfflineCompanion(m_iOfflineCompanionX, m_iOfflineCompanionY, item);
        base.OnRender();
    }

    protected override void OnHidden25()
    {
        HideCompanion();
        // Without an item OnRender has nothing to bring the companion back for.
        m_spOfflineCompanionItem = null;
    }

    private void HideCompanion() => m_pOfflineCompanion?.SetVisible(false);

    private void OfflineCompanion(int x, int y, __IconItemSkill item)
    {
        // A companion is displayed by the same code, and would otherwise make one of its own.
        if (m_bOfflineCompanion)
            return;
        // Kept before the key is tested, so that a later press finds them.
        m_spOfflineCompanionItem = item;
        m_iOfflineCompanionX = x;
        m_iOfflineCompanionY = y;
        if (!OfflineCompareKeyHeld() || WornInPlaceOf(item) is not { } worn)
        {
            HideCompanion();
            return;
        }
        // Reached only with the key held, which also means that the input exists.
        CGameProcedure.s_pLocalInput!.TakeAlt();
        var card = Card;
        // To the left if the width and the gap fit there, else to the right: a width of 200 goes
        // left of a card at 205, but right of one at 204.
        var beside = GetWidth() + CompanionGap < card.left ? card.left - GetWidth() : card.right;
        (m_pOfflineCompanion ??= MakeCompanion()).DisplayTooltipsEnable(beside - CompanionInset, card.top, worn, false, true);
    }

    private __IconItemSkill? WornInPlaceOf(__IconItemSkill item)
    {
        // Only the inventory compares, and an item that is itself worn has no counterpart.
        if (m_pParent is not CUIInventory inventory || item.pItemBasic is not { } basic || Array.IndexOf(inventory.m_pMySlot, item) >= 0)
            return null;
        return OfflineSlotOfAttach(basic.byAttachPoint, inventory) is >= 0 and var slot ? inventory.m_pMySlot[slot] : null;
    }

    /// <summary>
    /// Comes back hidden; DisplayTooltipsEnable is what shows it.
    /// </summary>
    private CUIImageTooltipDlg MakeCompanion()
    {
        var companion = new CUIImageTooltipDlg { m_pOfflineCompanionOwner = this };
        companion.Init(m_pParent);
        companion.LoadFile25(COfflineUI.UITable());
        companion.InitPos();
        return companion.Hidden();
    }
}
