/*
 * Taps through the magic bag's pages on the phone client, in two languages. A tap on an item is
 * refused as long as no magic bag is worn for the page, and moves the item once one is. Afterwards
 * the item is fetched back, and four items are tapped without a pause.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>The magic bag's pages for fingers, which show where there is no VIP storage.</summary>
public sealed class PhoneExtraTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_tap_moves_an_item_between_the_bag_and_a_page(string language)
    {
        using var play = new BagPlay(ClientSetup.Phone with { Language = language });
        var (client, inventory) = (play.Client, play.Inventory);
        play.OpenBagWith(ItemMoves.MagicBag, Claw);
        Assert.True(CUIMobilEkstra25.Gecis25());
        client.Wait(0.5f);
        Assert.False(inventory.m_bVisible);
        // Turns to the second page, so the magic bag worn below must go into holder 1, counted
        // from 0.
        client.Tap("btn_sonraki");
        client.Tap($"canta_{play.PositionOf(Claw)}");
        var refusal = language == "EN" ? "No magic bag is worn for this page." : "Bu sayfanın büyülü çantası takılı değil.";
        client.Until(() => client.InfoLines.Concat(client.ChatLines).Any(line => Q7Lang.Plain(line) == refusal));

        var bag = play.PositionOf(ItemMoves.MagicBag);
        Assert.True(inventory.Offline2622Move(inventory.BagSlot(bag), Q7UIWndBaseDef.UIWND_DISTRICT_INVENTORY_INV, bag, CUIInventory.UIWND_DISTRICT_BAG_SLOT, 1));
        play.Settle();
        client.Tap($"canta_{play.PositionOf(Claw)}");
        play.Settle();
        client.Wait(0.3f);
        client.Picture($"inventory/phone-extra-{language}");
        // The second page's first slot has the number MAGIC_BAG_PAGE, as the pages share one
        // numbering.
        Assert.Equal(Claw, inventory.MobilBuyulu25(CUIInventory.MAGIC_BAG_PAGE)?.GetItemID());
        // The name ekstra_0 stands for another slot on each page; only after turning forward again
        // does it mean the one that holds Claw.
        client.Tap("btn_onceki");
        client.Tap("ekstra_0"); // empty on this page
        client.Tap("btn_sonraki");
        client.Tap("ekstra_0");
        play.Settle();
        Assert.True(play.PositionOf(Claw) >= 0);

        // Each tap counts, also while the server has not answered the one before.
        play.Give(Helmet, Shield, Axe);
        foreach (var item in (uint[])[Claw, Helmet, Shield, Axe])
            client.Tap($"canta_{play.PositionOf(item)}");
        // Settling only after the fourth tap leaves the earlier moves open while the next is
        // tapped; the items must still fill the page in the order of the taps.
        play.Settle();
        Assert.Equal([Claw, Helmet, Shield, Axe], Enumerable.Range(CUIInventory.MAGIC_BAG_PAGE, 4).Select(slot => inventory.MobilBuyulu25(slot)?.GetItemID() ?? 0));

        // The same call that hid the bag and showed the pages now swaps them back.
        Assert.True(CUIMobilEkstra25.Gecis25());
        client.Wait(0.5f);
        Assert.Equal((true, false), (inventory.m_bVisible, client.Shows("ekstra_0")));
    }
}
