/*
 * Gives the item shuffle its finger actions: cards, drags, the shop, the storage and the basket of
 * the store. Each action takes its choices from the shuffle's Dice or Pick, and acts on the client
 * through BagPlay, clicks or button messages. Some actions then compare what was there before and
 * after, and write a fate only if the change really came about; those names must match the ones in
 * Deeds. Occupied and Visible choose among icons that can be seen, and TapCard and Answer see to
 * whatever a tap brings up, so that no question is left open for the next action.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Tests.Practice.ShopSteps;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Tests.Practice;

/// <summary>What a finger adds to the <see cref="ItemShuffle"/>: items are moved by the button on their card, or dragged.</summary>
internal static class FingerShuffle
{
    /// <summary>What must have happened. Those that did are among the fates.</summary>
    public static readonly string[] Deeds = ["worn", "taken off", "onto a page", "off a page", "basket sold"];

    /// <summary>
    /// Time between the tap on an item and the look at which buttons its card has.
    /// </summary>
    private const float CardSeconds = 0.1f;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIWebView25 PhoneStore => Main.m_pUIPowerUp25!;

    [ShuffleAction(30, By = ShuffleHand.Finger)]
    public static void UseCard(ItemShuffle shuffle)
    {
        if (Occupied(shuffle) is not { } slot)
            return;
        // Read before the tap, because afterwards the slot may be empty or hold something else.
        var (worn, before) = (slot < ItemSlot.Bag || slot is >= ItemSlot.Costumes and < ItemSlot.Holders, shuffle.Play.At(slot));
        TapCard(shuffle, before!);
        // The same item still in its slot means that the card offered nothing or the move was
        // refused, so no fate is noted.
        if (shuffle.Play.At(slot) == before)
            return;
        shuffle.Fates[worn ? "taken off" : slot >= ItemSlot.MagicBag ? "off a page" : "worn"] = 1;
    }

    [ShuffleAction(30, By = ShuffleHand.Finger)]
    public static void DragItem(ItemShuffle shuffle)
    {
        if (Occupied(shuffle) is not { } from)
            return;
        var to = shuffle.Play.AnySlot(shuffle.Dice);
        // Slots of the magic bag are counted through its pages, and the drag must end on the page
        // that is shown. On page 1, MagicBag + 2 becomes MagicBag + MagicBagPage + 2; on page 0 it
        // stays as it is.
        if (to >= ItemSlot.MagicBag)
            to += shuffle.Play.Inventory.m_iBagPage * ItemSlot.MagicBagPage;
        shuffle.Note($"    from slot {from} to {to}");
        var isFree = shuffle.Play.At(to) == null;
        shuffle.Play.Drag(from, to);
        // Counts only if the slot was free before, since one that was filled already would prove
        // nothing.
        if (isFree && to >= ItemSlot.MagicBag && shuffle.Play.At(to) != null)
            shuffle.Fates["onto a page"] = 1;
    }

    [ShuffleAction(4, By = ShuffleHand.Finger)]
    public static void FitBag(ItemShuffle shuffle)
    {
        Show(shuffle);
        var slot = Array.FindIndex(shuffle.Play.Inventory.Bag, item => item?.GetItemID() == ItemMoves.MagicBag);
        // FindIndex gives -1 if he has no magic bag, and then nothing is dragged. The index counts
        // from the start of the bag, so ItemSlot.Bag is added.
        if (slot >= 0)
            shuffle.Play.Drag(ItemSlot.Bag + slot, ItemSlot.Holders + shuffle.Play.Inventory.m_iBagPage);
    }

    [ShuffleAction(10, By = ShuffleHand.Finger)]
    public static void BuyOrSell(ItemShuffle shuffle)
    {
        ShopShuffle.Enter(shuffle);
        shuffle.Client.Step(2);
        // One time in two he buys, otherwise he sells. An empty cell drops out by itself, because
        // a null price is not less than 200.
        var offered = shuffle.Dice.Next(2) == 0 ? Enumerable.Range(0, 24).Select(cell => Shop.m_pMyTrade[0, cell]).Where(ware => ware?.GetBuyPrice() < 200) : Shop.m_pMyTradeInv;
        if (Visible(shuffle, offered) is { } item)
            TapCard(shuffle, item);
        ShopShuffle.Leave(shuffle);
    }

    [ShuffleAction(6, By = ShuffleHand.Finger)]
    public static void SellSeveral(ItemShuffle shuffle)
    {
        ShopShuffle.Enter(shuffle);
        shuffle.Client.Step(2);
        Shop.MobilButton25("btn_coklu_sec", "");
        for (var taps = 1 + shuffle.Dice.Next(4); taps > 0; taps--)
        {
            // A turn without a pick is used up like any other, so the loop ends even if nothing
            // can be seen.
            if (Visible(shuffle, Shop.m_pMyTradeInv) is not { } item)
                continue;
            shuffle.Client.Click(item.pUIIcon!);
            Answer(shuffle);
        }
        // Comes between the choice and the sale, so that the sale has to cope with whatever has
        // changed since.
        BagShuffle.Disturb(shuffle);
        Shop.MobilButton25("btn_hepsini_sat", "");
        Answer(shuffle);
        ShopShuffle.Leave(shuffle);
    }

    [ShuffleAction(12, By = ShuffleHand.Finger)]
    public static void UseStorage(ItemShuffle shuffle)
    {
        var storage = StorageShuffle.Enter(shuffle, isCompact: false);
        // One to three moves, but none once the storage has closed in between.
        for (var moves = 1 + shuffle.Dice.Next(3); moves > 0 && storage.m_bVisible; moves--)
        {
            var stored = Enumerable.Range(0, 24).Select(storage.Stored);
            if (Visible(shuffle, shuffle.Dice.Next(2) == 0 ? stored : storage.m_pMyWareInv) is { } item)
                TapCard(shuffle, item);
            BagShuffle.Disturb(shuffle);
        }
        StorageShuffle.Leave(shuffle, storage);
    }

    [ShuffleAction(4, By = ShuffleHand.Finger)]
    public static void BuyBasket(ItemShuffle shuffle)
    {
        var account = shuffle.Play.World.Store.Of(shuffle.Play.OnServer);
        // Raises the account to 5000 if it has less, so that the basket can be paid for. A larger
        // sum stays.
        account.Tc = Math.Max(account.Tc, 5000);
        if (!PhoneStore.m_bVisible)
            PhoneStore.MobilMagazaAc25();
        shuffle.RoundTrip();
        PhoneStore.MobilButton25("btn_tab_onerilen", "");
        for (var units = 1 + shuffle.Dice.Next(3); units > 0; units--)
        {
            PhoneStore.MobilButton25($"btn_sepete_ekle_{shuffle.Dice.Next(4)}", "");
            Answer(shuffle);
        }
        PhoneStore.MobilButton25("btn_tab_sepet", "");
        // Both are noted before the purchase, for the comparison after the round trip.
        var (rows, before) = (PhoneStore.MobilSepetGorunen25, account.Tc);
        PhoneStore.MobilButton25("btn_sepet_al", "");
        Answer(shuffle);
        BagShuffle.Disturb(shuffle);
        shuffle.RoundTrip();
        // Needs fewer rows and less money together. Going from 2 rows and 5000 to no rows and 4800
        // counts, while rows that vanish without payment do not.
        if (rows > PhoneStore.MobilSepetGorunen25 && account.Tc < before)
            shuffle.Fates["basket sold"] = 1;
        PhoneStore.MobilMagazaAc25();
    }

    /// <summary>
    /// Brings up the bag and the costumes, because Occupied passes over items whose icons are
    /// hidden.
    /// </summary>
    private static void Show(ItemShuffle shuffle)
    {
        shuffle.Play.OpenBag();
        if (!shuffle.Play.Inventory.m_bCosOpen)
            shuffle.Play.Inventory.Offline2622ShowCos(true);
        shuffle.Client.Step(2);
    }

    private static int? Occupied(ItemShuffle shuffle)
    {
        Show(shuffle);
        int[] slots = [.. Enumerable.Range(0, ItemSlot.End).Where(slot => shuffle.Play.At(slot)?.pUIIcon?.m_bVisible == true)];
        return slots.Length == 0 ? null : shuffle.Pick(slots);
    }

    /// <summary>
    /// The null in front makes the choice never empty, and lets an action do nothing now and then:
    /// with three items in sight there are four choices.
    /// </summary>
    private static __IconItemSkill? Visible(ItemShuffle shuffle, IEnumerable<__IconItemSkill?> items) =>
        shuffle.Pick([null, .. items.Where(item => item?.pUIIcon is { m_bVisible: true })]);

    // Some items have nothing on their card but a way to close it.
    private static void TapCard(ItemShuffle shuffle, __IconItemSkill item)
    {
        var client = shuffle.Client;
        client.Click(item.pUIIcon!);
        client.Wait(CardSeconds);
        if (client.Shows("btn_kusan"))
            client.Tap("btn_kusan");
        else if (client.Shows("btn_kapat"))
            client.Tap("btn_kapat");
        // Asked after either button and also after none, since the tap itself may have raised a
        // question.
        Answer(shuffle);
    }

    // Whatever is asked: how many, or whether.
    private static void Answer(ItemShuffle shuffle)
    {
        if (CQ7UIWndBase.s_pCountableItemEdit is { m_bVisible: true } count)
        {
            // From 0 to 4, so a count of nothing, or of more than there is, comes up too.
            count.SetQuantity(shuffle.Dice.Next(5));
            BagShuffle.Disturb(shuffle);
            // Looked at anew after the disturbance, which may have closed the question. If OK
            // leaves it open, the cancel below closes it.
            if (count.m_bVisible)
                count.ReceiveMessage(count.Control("btn_ok"), Q7UIDef.UIMSG_BUTTON_CLICK);
            if (count.m_bVisible)
                count.ReceiveMessage(count.Control("btn_cancel"), Q7UIDef.UIMSG_BUTTON_CLICK);
        }
        // A name that is listed more often is picked more often, so most questions are agreed to
        // and a few declined.
        if (MobilSecimKutu.IsOpen)
            shuffle.Client.Tap(shuffle.Pick("btn_tamam", "btn_tamam", "btn_iptal"));
        if (CGameProcedure.s_pUIMgr!.m_Children.OfType<COffline2622Prompt>().FirstOrDefault() is { m_bVisible: true } question)
            question.Push(shuffle.Pick("Btn_Yes", "Btn_Yes", "Btn_Yes", "Btn_No"));
    }
}
