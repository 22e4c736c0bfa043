using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>Dealing with another player as people do it, with a finger or with mouse and keys.</summary>
internal static class HandSteps
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIPerTradeDlg Trade => Main.m_pSubProcPerTrade.m_pUIPerTradeDlg!;

    extension(WholeClient client)
    {
        /// <summary>Chooses another player in the world.</summary>
        public void ChoosePlayer(string name)
        {
            client.Until(() => Named(name) != null);
            var player = Named(name)!;
            var (x, y) = client.PointOn(player);
            client.Click(x, y);
            client.Until(() => s_pPlayer!.m_iIDTarget == player.IDNumber(), $"{name} is chosen.");
        }

        /// <summary>Taps a player who is chosen already, and a button of the menu that opens.</summary>
        public void AskMenu(string name, string button)
        {
            var (x, y) = client.PointOn(Named(name));
            client.Click(x, y);
            client.Until(() => Main.m_pUIMiniMenu25 is { m_bVisible: true });
            client.Wait(0.5f);
            client.Tap(button);
        }

        public void AskToTrade(string name)
        {
            client.ChoosePlayer(name);
            if (!client.Setup.Touch)
            {
                client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_TRADE]);
                return;
            }
            client.Tap("btn_menu");
            client.Step(2);
            client.Tap("btn_m_takas");
        }

        public void AgreeToTrade()
        {
            client.Until(() => client.Message != null);
            client.Click("Btn_Yes");
        }

        /// <summary>Offers an item of the bag; of a stack so many.</summary>
        public void Offer(uint item, int count = 1)
        {
            client.Until(() => Trade.m_bVisible);
            client.Wait(0.5f);
            var cell = Array.FindIndex(Main.m_pUIInventory.Bag, record => record?.GetItemID() == item);
            var isStack = Main.m_pUIInventory.Bag[cell] is { iCount: > 1 } record && record.IsStackable();
            if (client.Setup.Touch)
            {
                client.Click(Main.m_pUIInventory.BagCell(cell)!);
                client.Wait(0.3f);
                client.Tap("btn_kusan");
            }
            else
            {
                client.Drag(Main.m_pUIInventory.BagCell(cell)!, Trade.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_PER_TRADE_MY, 5)!);
            }
            if (isStack)
                client.TypeCount(count);
            client.Until(() => !CQ7UIBase.s_bWaitFromServer);
        }

        public void OfferMoney(int amount)
        {
            if (client.Setup.Touch)
                client.Tap("mobil_para_dokun");
            else
                client.Click("btn_gold");
            client.TypeCount(amount);
            client.Until(() => !CQ7UIBase.s_bWaitFromServer);
        }

        /// <summary>Opens an own stall with one kind of item.</summary>
        public void KeepStall(uint item, int count, int price, string sign)
        {
            var window = Main.m_pUIOfflineMerchant!;
            if (client.Setup.Touch)
            {
                client.Tap("btn_menu");
                client.Step(2);
                client.Tap("btn_m_komutlar");
                client.Wait(0.5f);
                client.Tap("btn_pazar_ac");
            }
            else
            {
                client.Say("/stall");
                client.Click("btn_sell");
            }
            client.Until(() => window.m_bVisible);
            client.Wait(0.5f);
            var cell = Array.FindIndex(window.m_Inv, record => record?.GetItemID() == item);
            client.Click(window.m_pAreaInv[cell]!);
            if (window.m_Inv[cell]!.IsStackable())
                client.Write(count);
            client.Write(price);
            client.Until(() => window.m_Confirmed25[0]);
            client.Click("edit_message");
            client.Wait(0.3f);
            client.Type(sign);
            client.Wait(0.3f);
            client.Picture($"hands/stall-{client.Setup.Set}");
            client.Click("btn_ok");
            client.Until(() => Main.m_bOfflineMerchant);
        }

        /// <summary>Goes to the stall of somebody near by, and buys of its first item.</summary>
        public void BuyAtStall(string keeper, int count)
        {
            var (window, touch) = (Main.m_pUIMerchantBuy!, client.Setup.Touch);
            client.Until(() => Named(keeper) is { } player && Main.m_OfflineStalls.ContainsKey(player.IDNumber()));
            var (x, y) = client.PointOn(Named(keeper));
            client.Click(x, y);
            client.Click(x, y, touch ? WholeClient.LeftButton : WholeClient.RightButton);
            client.Until(() => window.m_bVisible);
            client.Wait(0.5f);
            client.Picture($"hands/goods-{client.Setup.Set}");
            client.Click(window.m_pAreaSlot[0]!);
            client.Wait(0.3f);
            if (touch)
                client.Tap("btn_kusan");
            client.Write(count);
            client.Wait(0.3f);
            client.Picture($"hands/question-{client.Setup.Set}");
            if (touch)
                client.Tap("Btn_Yes");
            else
                client.Click(window.m_pUIConfirm!.m_pBtn_Ok!);
        }

        /// <summary>Types over the number that a stall's question proposes, and agrees.</summary>
        public void Write(int number)
        {
            client.Wait(0.3f);
            if (client.Setup.Touch)
                client.Tap("Edit_Common");
            client.Type($"{number}");
            if (client.Setup.Touch)
                client.Tap("Btn_Ok");
            else
                client.Strike(Key.Enter);
        }

        /// <summary>Types over the number that a trade's question proposes, and agrees.</summary>
        public void TypeCount(int count)
        {
            client.Wait(0.3f);
            if (client.Setup.Touch)
            {
                client.Tap("edit_trade");
                client.Type($"{count}");
                client.Tap("btn_ok");
                return;
            }
            client.Click("edit_trade"); // which has the keyboard already
            client.Type($"{count}");
            client.Strike(Key.Enter);
        }
    }

    private static CPlayerOther? Named(string name) => s_pOPMgr!.m_UPCs.Values.FirstOrDefault(player => player.IDString() == name);
}
