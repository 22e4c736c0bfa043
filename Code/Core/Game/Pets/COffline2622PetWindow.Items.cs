/*
 * Handles the item page, where things pass between the bag and the pet. FindItemCells sorts the
 * layout's controls into pet and bag slots once, and FillItems puts icons into them and notes the
 * bag's signature. A press goes through PressItem, which waits with OnceAnswered and then calls
 * HandOver or TakeBack; both end in Move, which asks the host. Food takes another way: HandOver
 * shows a question, and Feed sends the request when it is confirmed.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The bag beside the pet's own slots. A click hands an item over, and food is fed.
public sealed partial class COffline2622PetWindow
{
    /// <summary>
    /// Controls less than 150 below the page's top belong to the pet. Attach points are compared by
    /// their remainder after 100, so 26 and 126 both count as a pet's item.
    /// </summary>
    private const int PetSlotsWithin = 150, PetAttachPoint = 26, AttachPoints = 100;

    /// <summary>What pets eat.</summary>
    public static readonly uint[] FOODS = [389570000, 389580000, 389590000];

    /// <summary>Copies of what lies in the bag.</summary>
    public readonly __IconItemSkill?[] m_pBag = new __IconItemSkill?[CUIInventory.BagSlots];

    /// <summary>
    /// The four arrays below are indexed by slot number; an area or count is null where the layout
    /// has none.
    /// </summary>
    public readonly __IconItemSkill?[] m_pPetItems = new __IconItemSkill?[CUIInventory.PetSlots];
    public readonly CQ7UIArea?[] m_pPetAreas = new CQ7UIArea?[CUIInventory.PetSlots];
    public readonly CQ7UIArea?[] m_pBagAreas = new CQ7UIArea?[CUIInventory.BagSlots];
    public readonly CQ7UIString?[] m_pBagCounts = new CQ7UIString?[CUIInventory.BagSlots];

    /// <summary>Asks whether to feed the pet.</summary>
    public CQ7UIBase? m_pFeedMsg;

    /// <summary>The bag's slot of the food that is asked about, -1 for none.</summary>
    public int m_iFeedPos = -1;
    /// <summary>
    /// Set and cleared together with m_iFeedPos.
    /// </summary>
    public uint m_dwFeedItem;
    /// <summary>
    /// The signature at the last filling; OnRender refills the page when the bag's present one
    /// differs.
    /// </summary>
    public int m_iBagSig;

    public override bool TakesEarlyPresses => true;

    private static CUIInventory? Inventory => CGameProcedure.s_pProcMain?.m_pUIInventory;

    public static bool IsFood(uint item) => Array.IndexOf(FOODS, item) >= 0;

    /// <summary>The first empty slot of the bag, -1 when it is full.</summary>
    public static int FreeBagSlot() => Inventory?.FirstFreeInv() ?? -1;

    /// <summary>A number that changes with what lies in the bag.</summary>
    public static int BagSignature()
    {
        if (Inventory is not { } inventory)
            return 0;
        // Each slot multiplies by 31 before adding, so an item that moves changes the number too.
        // The count is shifted by 20 bits and XORed with the ID: ID 5 with count 2 gives 2097157,
        // and in the first slot 17 * 31 + 2097157 = 2097684. An empty slot adds 0. Overflow wraps,
        // and two different bags could in rare cases share a number.
        var signature = 17;
        foreach (var item in inventory.Bag)
            signature = unchecked(signature * 31 + (item?.pItemBasic is { } basic ? (int)basic.dwID ^ item.iCount << 20 : 0));
        return signature;
    }

    /// <summary>The pet's first empty slot, -1 when it carries all that it can.</summary>
    public int FreePetSlot() => Array.IndexOf(COffline2622Pet.State.ItemIds, 0u);

    public void FillItems()
    {
        if (m_pPageItem == null)
            return;
        // The old icons must go before their places in the arrays are overwritten.
        DropItems();
        m_iBagSig = BagSignature();
        for (var slot = 0; slot < m_pBag.Length; slot++)
        {
            var item = Inventory?.BagSlot(slot);
            // A count is written only for a stackable item with more than one piece; otherwise the
            // text is emptied, so that no old number remains.
            m_pBagCounts[slot]?.SetString(item is { iCount: > 1 } && item.IsStackable() ? item.iCount.ToString(CultureInfo.InvariantCulture) : "");
            m_pBag[slot] = m_pBagAreas[slot].ShowCopy(item);
        }
        var pet = COffline2622Pet.State;
        // The pet's items are known only by ID and count, with ID 0 for an empty slot.
        for (var slot = 0; slot < m_pPetItems.Length; slot++)
            m_pPetItems[slot] = pet.ItemIds[slot] == 0 ? null : m_pPetAreas[slot].ShowItem(pet.ItemIds[slot], pet.ItemCounts[slot]);
    }

    /// <summary>
    /// Asks for the same icons that PressItem acts on: those in the bag are placed, those at the
    /// pet are taken back.
    /// </summary>
    public PlacingAction? ActionOf(CQ7UIBase icon) =>
        m_pBag.IndexOfIcon(icon) >= 0 ? PlacingAction.Place : m_pPetItems.IndexOfIcon(icon) >= 0 ? PlacingAction.TakeBack : PlacingAction.None;

    public override __IconItemSkill? OfflineTooltipItem(CQ7UIIcon icon) =>
        m_pBag.IndexOfIcon(icon) is >= 0 and var slot ? m_pBag[slot]
        : m_pPetItems.IndexOfIcon(icon) is >= 0 and var carried ? m_pPetItems[carried] : null;

    /// <summary>A press on an item already counts: with each answer the icons are made anew, and a click that lasts longer would be lost with them.</summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous) =>
        m_bVisible && m_iPage == ItemPage && (flags & (UI_MOUSE_LBCLICK | UI_MOUSE_RBCLICK)) != 0 && PressItemAt(current)
            ? UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION
            : base.MouseProc(flags, current, previous);

    // The pet's slots and the bag's have the same ids: the upper ones are the pet's.
    private void FindItemCells()
    {
        m_pFeedMsg = COfflineUI.Find(m_pPageItem, "feeding_message");
        m_pFeedMsg?.SetVisible(false);
        foreach (var child in m_pPageItem?.m_Children ?? [])
        {
            // NumberStyles.None refuses signs and spaces, so a parsed slot cannot be negative and
            // only the upper bound is checked below.
            if (!int.TryParse(child.m_szID, NumberStyles.None, CultureInfo.InvariantCulture, out var slot))
                continue;
            // Measured from the page's top, so the window's place does not matter: an offset of
            // 149 is the pet's, 150 the bag's.
            var isPets = child.m_rcRegion.top - m_pPageItem!.m_rcRegion.top < PetSlotsWithin;
            if (child is CQ7UIArea area && slot < (isPets ? m_pPetAreas : m_pBagAreas).Length)
                (isPets ? m_pPetAreas : m_pBagAreas)[slot] = area;
            else if (child is CQ7UIString count && !isPets && slot < m_pBagCounts.Length)
                m_pBagCounts[slot] = count;
        }
    }

    private void DropItems()
    {
        for (var slot = 0; slot < m_pBag.Length; slot++)
            DropIcon(ref m_pBag[slot]);
        for (var slot = 0; slot < m_pPetItems.Length; slot++)
            DropIcon(ref m_pPetItems[slot]);
    }

    private bool PressItem(CQ7UIBase icon) => PressItem(m_pBag.IndexOfIcon(icon), m_pPetItems.IndexOfIcon(icon));

    // False when no item lies there, or the question about food does.
    private bool PressItemAt(_POINT point) =>
        !(m_pFeedMsg is { m_bVisible: true } question && question.IsIn(point.x, point.y)) && PressItem(m_pBag.IndexAt(point), m_pPetItems.IndexAt(point));

    // In the bag or at the pet; -1 for neither.
    private bool PressItem(int slot, int carried)
    {
        if (slot >= 0)
        {
            // The action may run later, when the bag has changed. It goes ahead only if the slot
            // still holds the same item ID.
            var number = m_pBag[slot]!.GetItemID();
            OnceAnswered(() =>
            {
                if (Inventory?.BagSlot(slot) is { } item && item.GetItemID() == number)
                    HandOver(slot, item);
            });
            return true;
        }
        if (carried < 0)
            return false;
        // The same check for the pet's slot, against its state at the time the action runs.
        var thing = m_pPetItems[carried]!.GetItemID();
        OnceAnswered(() =>
        {
            if (COffline2622Pet.State.ItemIds[carried] == thing)
                TakeBack(carried);
        });
        return true;
    }

    private void HandOver(int slot, __IconItemSkill item)
    {
        // Food comes first, as it is not carried but asked about. Then the item must be made for
        // pets, its class must not be carried already, and a slot must be free; the first rule
        // that fails gives the message.
        if (IsFood(item.GetItemID()) && m_pFeedMsg != null)
        {
            (m_iFeedPos, m_dwFeedItem) = (slot, item.GetItemID());
            m_pFeedMsg.SetVisible(true);
        }
        else if (item.pItemBasic is not { } basic || basic.byAttachPoint % AttachPoints != PetAttachPoint || CarriesClass(basic.byClass))
            SystemMsg(Q7Lang.Ui("Not a Familiar item"));
        else if (FreePetSlot() is not (>= 0 and var free))
            SystemMsg(Q7Lang.Ui("The pet's slots are full."));
        else
            Move(toPet: true, slot, free);
    }

    private static void TakeBack(int slot)
    {
        if (FreeBagSlot() is >= 0 and var free)
            Move(toPet: false, slot, free);
        else
            SystemMsg(Q7Lang.Ui("There is no free cell in the bag."));
    }

    private static void Move(bool toPet, int from, int to)
    {
        // Moves in both directions need the pet to be out; the slots are the bag's and the pet's,
        // in the order that toPet tells.
        if (!COffline2622Pet.State.Out)
            SystemMsg(Q7Lang.Ui("The item could not be moved (the pet must be out)."));
        else if (COffline2622Pet.Host(COffline2622Pet.HostItemMove, "item"))
            COffline2622Pet.HostItemMove!(toPet, from, to);
    }

    /// <summary>
    /// Item ID 0 is an empty slot, and an item that the tables do not know counts as no class.
    /// </summary>
    private static bool CarriesClass(byte itemClass) =>
        Array.Exists(COffline2622Pet.State.ItemIds, item => item != 0 && ItemTables(item, out var basic, out _) && basic!.byClass == itemClass);

    private void Feed()
    {
        // Needs a remembered food slot, so a confirmation without a question sends nothing.
        if (m_iFeedPos >= 0 && COffline2622Pet.Host(COffline2622Pet.HostFeed, "feed"))
        {
            if (COffline2622Pet.State.Out)
                COffline2622Pet.HostFeed!(COffline2622Seal.FindBag(m_dwFeedItem, m_iFeedPos), m_dwFeedItem);
            else
                SystemMsg(Q7Lang.Ui("The pet cannot eat this now."));
        }
        // The question closes whether or not a request went out.
        ForgetFood();
    }

    /// <summary>
    /// Runs on a page change too, so that a question does not outlast the page it belongs to.
    /// </summary>
    private void ForgetFood()
    {
        m_pFeedMsg?.SetVisible(false);
        (m_iFeedPos, m_dwFeedItem) = (-1, 0);
    }
}
