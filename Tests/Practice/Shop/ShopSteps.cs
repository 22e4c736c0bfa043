using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Shopping, as a player does it.</summary>
internal static class ShopSteps
{
    public static CUITransactionDlg Shop => CGameProcedure.s_pProcMain!.m_pUITransactionDlg;

    /// <summary>An item that the shop sells.</summary>
    public static __IconItemSkill Ware(uint number) => Shop.m_pMyTrade.Cast<__IconItemSkill?>().First(ware => ware?.GetItemID() == number)!;

    extension(WholeClient client)
    {
        /// <summary>Talks to a merchant to whom nothing was sold yet, and asks to trade.</summary>
        public void OpenShop(short merchant)
        {
            client.TalkTo(merchant);
            client.Pick(Q7Lang.Ui("I would like to trade."));
            Assert.True(Shop.m_bVisible);
        }

        /// <summary>Right-clicks an item of the shop or the bag, and answers the question for a count when one is given.</summary>
        public void PutIntoCart(__IconItemSkill? item, int? count = null)
        {
            client.Click(item!.pUIIcon!, WholeClient.RightButton);
            if (count == null)
                return;
            client.Type($"{count}");
            client.Roll(Key.Digit0, Key.Enter);
            Assert.False(CGameProcedure.s_pProcMain!.m_pUIChatDlg.IsChatMode());
        }

        public void GoToSellTab()
        {
            client.Click("btn_tab_item_sell");
            client.Click("Btn_Yes");
        }

        /// <summary>Buys or sells the cart, without waiting for the result.</summary>
        public void CheckOut(string button)
        {
            client.Click(button);
            client.Click("btn_ok");
        }

        /// <summary>Waits until the client has the server's bag and money, and checks that each item shows in its cell.</summary>
        public void UntilBagAgrees()
        {
            var (inventory, slots) = (CGameProcedure.s_pProcMain!.m_pUIInventory, Enumerable.Range(0, Bags.Slots));
            client.Until(() => !CQ7UIBase.MustWait && !inventory.IsUnsettled && CGameBase.s_pPlayer!.m_InfoExt.iGold == client.OnServer.Character.Money
                && slots.All(slot => Bags.At(client.OnServer.Character, slot) is { } kept
                    ? inventory.BagSlot(slot) is { } shown && (shown.GetItemID(), shown.iCount, shown.iDurability) == (kept.Number, kept.Count, kept.Durability)
                    : inventory.BagSlot(slot) == null), "the bag is the server's");
            foreach (var slot in slots.Where(slot => inventory.BagSlot(slot) != null))
            {
                var icon = inventory.BagSlot(slot)!.pUIIcon!;
                Assert.Equal((inventory.BagHolder, true), (icon.m_pParent, icon.m_bVisible));
                Assert.Equal(inventory.BagCell(slot)?.m_rcRegion ?? icon.m_rcRegion, icon.m_rcRegion);
            }
        }
    }
}
