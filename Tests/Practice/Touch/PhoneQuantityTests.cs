/*
 * Plays the quantity question of the phone interface with a simulated finger and checks what the
 * bag, the storage or the trade holds afterwards. In the shop and the storage, Ask taps an item
 * and the button on its card to raise the question; in a trade a drag does so, and money has a
 * button of its own. Answer then types a number or cancels, and makes sure that the question is
 * gone. Cancelling comes before the number, so the check between the two shows that a cancelled
 * question moved nothing.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Questions for a quantity: each is cancelled by finger, then answered.</summary>
public sealed class PhoneQuantityTests
{
    [Fact]
    public void An_open_question_ends_with_its_character()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        client.EnterWorld();
        // Both callbacks do nothing, because the question is never answered: it has to vanish when
        // the character leaves the world.
        CMobilSecim83.AdetSor!("Eels", "How many?", 9, _ => "", _ => { });
        Assert.True(MobilSecimKutu.IsOpen);
        CGameProcedure.s_pProcMain!.RequestExit();
        client.Step(3);
        client.Find("btn_chr").NotifyParent25(Q7UIDef.UIMSG_BUTTON_CLICK); // the question lies over the menu
        client.Until<CGameProcCharacterSelect>();
        Assert.False(MobilSecimKutu.IsOpen);
    }

    [Fact]
    public void A_proposed_number_is_replaced_also_by_who_touches_it_first()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        string? answer = null;
        COffline2622Prompt.Ask("Stall", "How many?", "20", text => answer = text);
        play.Client.Wait(0.7f);
        // The touch has to leave the proposed 20 ready to be replaced. If the 5 were merely added
        // to it, the answer would be 205.
        play.Client.Click(CQ7UIBase.s_pFocusedEdit!);
        play.Client.Enter("5");
        play.Client.Until(() => answer != null);
        Assert.Equal("5", answer);
    }

    [Fact]
    public void Goods_are_bought_and_sold_by_the_number()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        play.World.Bags.GiveMoney(play.OnServer, 5000);
        play.Settle();
        client.Tap(client.TalkButton(client.StandBefore(NpcSteps.Grocer)));
        client.Pick(Q7Lang.Ui("I would like to trade."));
        var shop = play.Main.m_pUITransactionDlg;
        client.Until(() => shop.m_bVisible);

        Ask(client, shop.m_pMyTrade.OfType<__IconItemSkill>().First(ware => ware.GetItemID() == Broth));
        Answer(client, null);
        // The bag holds ten before anything is bought, so a cancelled purchase leaves ten. The
        // later counts build on this: 10 + 3 = 13, 13 + 1 = 14, 14 - 4 = 10.
        Assert.Equal(10, play.CountOf(Broth));
        Ask(client, shop.m_pMyTrade.OfType<__IconItemSkill>().First(ware => ware.GetItemID() == Broth));
        Answer(client, "5");
        // Who taps a ware while the shop still asks is asked about that one.
        Ask(client, shop.m_pMyTrade.OfType<__IconItemSkill>().First(ware => ware.GetItemID() == Broth));
        Answer(client, "3");
        // The number is followed by a confirmation. The second question took the place of the
        // first, so 3 are bought and not 5 + 3, which would make 18.
        client.Click("Btn_Yes");
        client.Until(() => !CQ7UIBase.s_bWaitFromServer && play.Inventory.GetCountInInvByID(Broth) == 13);

        Ask(client, shop.m_pMyTrade.OfType<__IconItemSkill>().First(ware => ware.GetItemID() == Broth));
        Answer(client, "0");
        // Zero closes the question like any other number, which is why Answer passes; the refusal
        // shows in the last info line, and the next count proves that nothing was bought.
        Assert.Equal("Enter a number of at least 1.", client.InfoLines[^1]);
        Ask(client, shop.m_pMyTrade.OfType<__IconItemSkill>().First(ware => ware.GetItemID() == Broth));
        client.Tap("btn_ok"); // one is proposed
        client.Click("Btn_Yes");
        client.Until(() => !CQ7UIBase.s_bWaitFromServer && play.Inventory.GetCountInInvByID(Broth) == 14);

        // From here the item comes from the player's own bag, so the same two steps sell instead
        // of buying.
        Ask(client, play.At(play.SlotOf(Broth))!);
        Answer(client, null);
        Ask(client, play.At(play.SlotOf(Broth))!);
        Answer(client, "4");
        client.Click("Btn_Yes");
        client.Until(() => !CQ7UIBase.s_bWaitFromServer && play.Inventory.GetCountInInvByID(Broth) == 10);
        Assert.Equal(10, play.CountOf(Broth));
    }

    [Fact]
    public void Items_and_money_go_into_the_storage_by_the_number()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        play.World.Bags.GiveMoney(play.OnServer, 5000);
        play.Settle();
        client.Tap(client.TalkButton(client.StandBefore(StorageSteps.Innkeeper)));
        client.Pick(Q7Lang.Ui("Use storage."));
        // The window is the client's side and the vault the server's: items are picked in the one,
        // and the results are read from the other.
        var (storage, vault) = (play.Main.m_pUIWareHouseDlg, play.OnServer.Account.Warehouse);
        client.Until(() => storage.m_bVisible);
        client.Wait(0.5f);

        Ask(client, storage.m_pMyWareInv.First(item => item?.GetItemID() == Broth)!);
        client.Picture("touch/quantity");
        Answer(client, null);
        Assert.Empty(vault.Items);
        Ask(client, storage.m_pMyWareInv.First(item => item?.GetItemID() == Broth)!);
        Answer(client, "3");
        // Looks for a stack of exactly three in any cell, since the cell in which it lands does
        // not matter here.
        client.Until(() => vault.Items.Values.Any(item => item.Count == 3));
        play.Settle();

        client.Tap("btn_gold");
        Answer(client, null);
        client.Tap("btn_gold");
        Answer(client, "1200");
        client.Until(() => vault.Money == 1200);
        play.Settle();
    }

    [Fact]
    public void Items_and_money_are_offered_in_a_trade_by_the_number()
    {
        using var talk = new Talk(ClientSetup.Phone);
        var (client, world) = (talk.Client, talk.Client.Server.World);
        talk.See(talk.Bob);
        world.Bags.GiveMoney(talk.Own, 1000);
        talk.Main.MiniMenuCommand25(Talk.OtherName, UICmdListDef.CMD_TRADE);
        client.Until(() => world.Trades.SideOf(talk.Bob) != null);
        // The other player's consent is sent straight as a packet; without it the trade window
        // would not open.
        talk.Other.Send(Trades.Message(EXCHANGE_AGREE).U8(1));
        var window = talk.Main.m_pSubProcPerTrade.m_pUIPerTradeDlg!;
        client.Until(() => window.m_bVisible);
        client.Wait(0.5f);

        Offer();
        Answer(client, null);
        // The side exists as soon as the trade does, so an empty list here means that the
        // cancelled offer added nothing.
        Assert.Empty(world.Trades.SideOf(talk.Own)!.Items);
        Offer();
        Answer(client, "4");
        client.Until(() => world.Trades.SideOf(talk.Own)!.Items.Count == 1);

        client.Tap("mobil_para_dokun");
        client.Wait(0.3f);
        client.Picture("touch/quantity-money");
        Answer(client, null);
        client.Tap("mobil_para_dokun");
        Answer(client, "150");
        client.Until(() => world.Trades.SideOf(talk.Own)!.Money == 150);

        // Drags from the first cell of the bag area to the first cell of the own offer, and the
        // drop raises the question.
        void Offer() => client.Drag(window.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_PER_TRADE_INV, 0)!, window.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_PER_TRADE_MY, 0)!);
    }

    // Taps an item, and the button on its card.
    private static void Ask(WholeClient client, __IconItemSkill item)
    {
        // The waits give the card time to appear before its button is tapped, and the question
        // time to appear before Answer reads it.
        client.Click(item.pUIIcon!);
        client.Wait(0.2f);
        client.Tap("btn_kusan");
        client.Wait(0.3f);
    }

    // Types a quantity with the device's keyboard, or cancels.
    private static void Answer(WholeClient client, string? quantity)
    {
        client.Wait(0.3f);
        var question = client.Shown("edit_trade").Up<UiWindow>()!;
        var field = MobilPencereDuzen.Yer(client.Shown("edit_trade"), question.Entity);
        // Left, top, width and height of the field within its window, rounded to whole units.
        // Every question answered here must show it at this same place.
        Assert.Equal((78, 58, 200, 42), (MathF.Round(field.X), MathF.Round(field.Y), MathF.Round(field.Width), MathF.Round(field.Height)));
        if (quantity != null)
        {
            client.Tap("edit_trade");
            client.Type(quantity);
        }
        // The button is searched for inside the question's own window, because the window beneath
        // may have one of the same name.
        client.Tap(MobilPencereDuzen.Bul(question.Entity, quantity == null ? "btn_cancel" : "btn_ok")!);
        client.Step(3);
        Assert.False(client.Shows("edit_trade"));
    }
}
