/*
 * Plays upgrading, combining, dividing and sealing through a whole client that talks to a practice
 * server. A test gives items on the server, opens a window through the forgemaster or directly,
 * and then works with Place, Confirm and Finish. The order matters: items have to be in the bag
 * before they are placed, and Finish has to run before counts are compared, because it waits until
 * both sides agree. Chance is taken out by World.Forge.Wins, which decides how a try ends.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CUIItemUpgrade;
using static Velquor.Tests.Practice.AnvilSteps;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

public sealed class AnvilPlayTests : IDisposable
{
    private const uint Scroll = Upgrades.Scroll, Scrap = Forge.Scrap;

    private readonly BagPlay _play = new();

    /// <summary>
    /// xUnit makes a new instance for each test case, so this money and the winning forge are the
    /// start of each. A test that needs a loss replaces Wins before it sends its request.
    /// </summary>
    public AnvilPlayTests()
    {
        _play.World.Bags.GiveMoney(_play.OnServer, 5000);
        _play.World.Forge.Wins = _ => true;
    }

    private WholeClient Client => _play.Client;

    private CGameProcMain Main => _play.Main;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_bought_scroll_raises_a_sword_and_the_next_try_breaks_it()
    {
        _play.Give(Tempered);
        Client.TalkTo(Forgemaster);
        Client.Picture("anvil/forgemaster");
        Client.Pick("Let us talk business.");
        Client.Pick("I would like to trade.");
        // Two scrolls are bought, one for the try that wins and one for the try that loses.
        Client.PutIntoCart(ShopSteps.Shop.m_pMyTrade[0, 0], 2);
        Client.CheckOut("btn_buy");
        Client.UntilBagAgrees();
        Client.Picture("anvil/goods");
        ShopSteps.Shop.LeaveTransactionState();

        // The gold is read after the purchase, so the 200 missing later are the price of the
        // upgrade alone.
        var (anvil, money) = (OpenAnvil(), Me.m_InfoExt.iGold);
        _play.Place(anvil, Tempered);
        // A sword without a scroll is not enough to start, so OK stays disabled.
        Assert.Equal(Q7UIDef.UI_STATE_BUTTON_DISABLE, Client.Find("btn_ok").m_eState);
        _play.Place(anvil, Scroll);
        Client.Click("btn_review");
        // The next grade of an item is its number plus one, which is what the preview has to show.
        Client.Until(() => anvil.PreviewItemId25 == Tempered + 1);
        Client.Click("btn_ok");
        Client.Picture("anvil/question");
        Assert.False(Client.Sends(Packets.WIZ_ITEM_UPGRADE, () => Client.Strike(Key.Enter))); // it may cost the sword
        // Enter must not fall through to the chat line either while the question is open.
        Assert.False(CGameProcedure.s_pProcMain!.m_pUIChatDlg.IsChatMode());
        // Confirm would click the window's OK first, but here the question is already open, so it
        // is answered directly.
        anvil.ConfirmOk25();
        // The frames are waited for in the order in which the animation shows them. All of this
        // has to come before Finish, which returns only when the animation is over.
        Watch(anvil, "img_s_load_4", "strike");
        Watch(anvil, "img_s_load_15", "won");
        Client.Until(() => anvil.m_eAnimationState == AnimationState.CoverOpening);
        Client.Wait(.2f);
        Client.Picture("anvil/covers");
        _play.Finish(anvil);
        Assert.Equal((1, 1, money - 200, "It worked."), (_play.CountOf(Tempered + 1), _play.CountOf(Scroll), Me.m_InfoExt.iGold, _play.LastLine));
        // The icon lies in the result area, although its record already has a place in the bag.
        Assert.Equal(anvil.m_pAreaResult!.m_rcRegion, anvil.m_pMyUpgradeInv[_play.PositionOf(Tempered + 1)]!.pUIIcon!.m_rcRegion);
        Client.Point(anvil.m_pAreaResult);
        Client.Picture("anvil/result");

        // By dragging, and with the last scroll of its stack.
        _play.World.Forge.Wins = _ => false;
        // The right click sends the sword back to its bag cell, where the drag below picks it up.
        Client.Click(anvil.m_pAreaResult, WholeClient.RightButton);
        // The scroll goes in before the sword this time, and into the second slot, so neither the
        // order nor the first slot may be required.
        Client.Drag(anvil.m_pAreaInv[_play.PositionOf(Scroll)]!, anvil.m_pSlotArea[1]!);
        Client.Drag(anvil.m_pAreaInv[_play.PositionOf(Tempered + 1)]!, anvil.m_pAreaUpgrade!);
        _play.Confirm(anvil);
        Watch(anvil, "img_f_load_15", "lost");
        _play.Finish(anvil);
        // A loss without a charm takes the sword as well as the scroll.
        Assert.Equal((0, 0, "It failed."), (_play.CountOf(Tempered + 1), _play.CountOf(Scroll), _play.LastLine));

        _play.Give(Axe);
        // Only the client hears this message, so the server's bag stays as it is. The item number
        // is 0, and the client has to find the name by the bag position, which is the slot less
        // ItemSlot.Bag.
        Client.Hear(PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(Packets.ITEM_UPGRADE_PROCESS).U8(1).U8(0).U8(0)
            .U32(0).U8((byte)(_play.SlotOf(Axe) - ItemSlot.Bag))); // the place without the number
        Assert.Contains(ContentText.ItemName(Axe) + " broke.", Client.InfoLines);
    }

    [Theory]
    [InlineData(true, 10101)]
    [InlineData(false, 10100)]
    public void Whoever_stands_by_sees_how_it_ends(bool wins, int effect)
    {
        _play.World.Forge.Wins = _ => wins;
        _play.Give(Tempered, Scroll);
        var anvil = OpenAnvil();
        _play.Place(anvil, Tempered, Scroll);
        // Bob has to enter before the upgrade is confirmed, or he would not be there when its end
        // is announced.
        using var other = new Player(Client.Server);
        other.Enter("bob", "Bob");
        _play.Confirm(anvil);
        Client.Wait(10);
        Assert.False(Plays());

        // Bob's copy of the announcement is written anew for the first client, so one client can
        // show what a bystander sees. The calls in the chain run from left to right, which keeps
        // the fields in their order.
        var seen = other.NextOf(Packets.WIZ_OBJECT_EVENT);
        CQ7FXMgr.s_bNpcFx25 = true; // the preset for software drawing leaves out such effects
        Client.Hear(PacketWriter.Of(Packets.WIZ_OBJECT_EVENT).U8(seen.read_byte()).U8(seen.read_byte()).U32(seen.read_uint()));
        Assert.True(Plays());
        anvil.Close();
        Client.Wait(.3f);
        Client.Picture($"anvil/seen-{wins}");

        bool Plays() => CGameProcedure.s_pFX!.m_ListBundle.Exists(bundle => bundle.m_iID == effect);
    }

    [Fact]
    public void A_charm_saves_the_item_and_a_refusal_takes_nothing()
    {
        // Three tries follow on one open window: one that the server refuses, one that fails with
        // a charm, and one without money.
        _play.World.Forge.Wins = _ => false;
        _play.Give(Sword, Tempered + 2, Scroll, Scroll, Scroll, Upgrades.Charm);
        var anvil = OpenAnvil();
        var target = _play.PositionOf(Tempered + 2);
        var scroll = _play.PositionOf(Scroll);
        var charm = _play.PositionOf(Upgrades.Charm);
        _play.Place(anvil, Sword);
        Assert.StartsWith("Only gear of +1 or higher can be upgraded here.", _play.LastLine);
        _play.Place(anvil, Tempered + 2, Scroll, Scroll, Upgrades.Charm);
        // Three scrolls were given. The first click takes one of them off the window's copy, the
        // second is refused, and so the copy counts 2.
        Assert.Equal(($"{target}|{scroll}|None|False", 2), (anvil.State25, anvil.m_pMyUpgradeInv[scroll]!.iCount));
        // The request has ten entries of five bytes, each an item number and a bag position. The
        // target, the charm and the scroll fill three, with the charm ahead of the scroll although
        // it was placed later. The other seven are number 0 with position FF.
        var expected = PacketWriter.Of(91).U8(2).U8(1).I32(anvil.m_iNpcID).U32(Tempered + 2).U8((byte)target)
            .U32(Upgrades.Charm).U8((byte)charm).U32(Scroll).U8((byte)scroll);
        Assert.Equal(Convert.ToHexString(expected.Written) + string.Concat(Enumerable.Repeat("00000000FF", 7)),
            Client.SentBy(anvil.SendToServerUpgradeMsg));
        Client.Hear(PacketWriter.Of(91).U8(2).U8(1).U8(255));
        // A refusal empties the slots but leaves the items in the bag, so the same ones can be
        // placed again below.
        Assert.Equal(("-1|-1|None|False", "This item cannot be improved."), (anvil.State25, _play.LastLine));

        _play.Place(anvil, Tempered + 2, Scroll, Upgrades.Charm);
        _play.Confirm(anvil);
        _play.Finish(anvil);
        // With the charm a loss costs one grade instead of the item: Tempered + 2 becomes Tempered
        // + 1. The charm is used up, and so is one of the three scrolls.
        Assert.Equal((1, 0, 2), (_play.CountOf(Tempered + 1), _play.CountOf(Upgrades.Charm), _play.CountOf(Scroll)));

        // With no money left the server turns the request down before anything is taken, so item
        // and scrolls keep their counts.
        _play.World.Bags.SpendMoney(_play.OnServer, _play.OnServer.Character.Money);
        _play.Place(anvil, Tempered + 1, Scroll);
        _play.Confirm(anvil);
        _play.Finish(anvil);
        Assert.Equal((1, 2, "You have too little Crell."), (_play.CountOf(Tempered + 1), _play.CountOf(Scroll), _play.LastLine));
    }

    [Fact]
    public void Whoever_is_called_away_leaves_the_anvil()
    {
        _play.Give(Tempered);
        var anvil = OpenAnvil();
        _play.Place(anvil, Tempered);
        _play.World.Travel.Send(_play.OnServer, _play.World.Zones[1], new Spot(126, 100));
        // Both sides have to arrive first: the client must know its new zone, and the server must
        // have the player in play again.
        Client.Until(() => Me.m_InfoExt.iZoneCur == 710 && _play.OnServer.Stage == Stage.Playing);
        Assert.False(anvil.m_bVisible);
    }

    [Fact]
    public void Three_rings_become_a_better_one()
    {
        _play.Give(ReedRing, ReedRing, ReedRing, ReedRing, Earring, Upgrades.AccessoryScroll);
        var anvil = _play.AskFor(ForUpgrades, Main.m_pUIRingUpgrade!, "upgrade_2");
        var (first, scroll) = (_play.PositionOf(ReedRing), _play.PositionOf(Upgrades.AccessoryScroll));
        _play.Place(anvil, ReedRing, Earring, Upgrades.AccessoryScroll, ReedRing, ReedRing, ReedRing);
        // The first ring lies in the main slot and is not listed here. The nine numbers are bag
        // positions, with -1 for an empty slot. The Earring does not match and the fourth ring
        // finds no room, so neither appears, and the scroll comes third although it was clicked
        // before the other rings.
        Assert.Equal($"{first + 1},{first + 2},{scroll},-1,-1,-1,-1,-1,-1", anvil.ReqSlots25);
        Client.Picture("anvil/rings");
        _play.Confirm(anvil);
        Client.Until(() => anvil.GetChildByID<CQ7UIProgress>("UpgradeGage")!.Ratio25 > .5f);
        Client.Picture("anvil/gauge");
        _play.Finish(anvil);
        // Three of the four rings are used up for the better one.
        Assert.Equal((1, 1, true), (_play.CountOf(ReedRing + 1), _play.CountOf(ReedRing), anvil.GetChildByID("img_result_Effect")!.m_bVisible));
    }

    // What is right-clicked one after the other, and what is said of the last.
    public static TheoryData<bool, uint[], string> Refusals => new()
    {
        { true, [Sword + 11], "Magic and rare items cannot be upgraded." },
        { true, [ReedRing], "Accessories are upgraded on their own anvil" },
        { true, [Broth], "This item cannot be upgraded. Only weapons" },
        { true, [Tempered, Axe + 1], "There is already an item in the upgrade slot." },
        { true, [Tempered, Scroll, Scroll], "This material does not fit what lies here, or one of its kind is already placed." },
        { false, [Sword], "Only accessories and their compound scroll can be placed here." },
        { false, [Upgrades.AccessoryScroll], "Place an accessory into the first slot at the left." },
        { false, [ReedRing, Earring], "All three accessories must be the same, with the same grade." },
        { false, [ReedRing, ReedRing, ReedRing, ReedRing], "The material slots are full or this item is already placed." },
    };

    [Fact]
    public void Both_anvils_tell_truly_what_keeps_a_thing_off_them()
    {
        // All rows share this bag, so it holds as many of each item as the longest row clicks,
        // such as four ReedRings.
        _play.Give(Sword, Sword + 11, Tempered, Axe + 1, ReedRing, ReedRing, ReedRing, ReedRing, Earring, Broth, Scroll, Scroll, Upgrades.AccessoryScroll);
        foreach (var (isForGear, clicked, why) in Refusals.Select(static row => row.Data))
        {
            var anvil = isForGear ? Main.m_pUIItemUpgrade : Main.m_pUIRingUpgrade!;
            // Refusals are decided in the window, so it is opened without asking the forgemaster.
            // It is closed after each row so that the next one starts with empty slots.
            anvil.SetVisible(true);
            _play.Place(anvil, clicked);
            Assert.StartsWith(why, _play.LastLine, StringComparison.Ordinal);
            anvil.Close();
        }
    }

    [Fact]
    public void A_plain_sword_is_tempered_with_scrap_and_a_failed_recipe_costs_its_materials()
    {
        _play.World.Bags.Give(_play.OnServer, Scrap, 12);
        _play.Give(Axe, Oil, Forge.ShadowPiece);
        var window = _play.AskFor(ForCombining, Main.m_pUICombine25);
        var scrap = _play.PositionOf(Scrap);
        // 400 is more than the bag holds. The request ends in text, the nine digits of the item
        // and three for the count, and its 012 shows that the count was cut down to the 12 pieces
        // there.
        Count(window, 400);
        var expected = PacketWriter.Of(91).U8(11).I32(window.m_iNpcID).U32(0).U8(0).U8(1).U8((byte)scrap).U8(0).Bytes("379030000012"u8);
        Assert.Equal(Convert.ToHexString(expected.Written), Client.SentBy(window.SendCombine25));
        Client.Hear(PacketWriter.Of(91).U8(11).U8(0));
        // The refusal has to give the pieces back to the window's copy as well.
        Assert.Equal(12, window.m_pMyUpgradeInv[scrap]!.iCount);

        _play.Place(window, Axe, Forge.ShadowPiece);
        Count(window, 2, "anvil/combine-count");
        Client.Picture("anvil/combine");
        _play.Confirm(window);
        _play.Finish(window);
        Client.Picture("anvil/combined");
        // Two of the 12 pieces are used, which leaves 10, and the Axe and the ShadowPiece are
        // gone.
        Assert.Equal((Axe + 1, 0, 10, 0), (window.m_iLastGive25, _play.CountOf(Axe), _play.CountOf(Scrap), _play.CountOf(Forge.ShadowPiece)));

        // The answer finds the window closed.
        _play.World.Forge.Wins = _ => false;
        Client.Drag(window.m_pAreaInv[_play.PositionOf(Oil)]!, window.m_pSlotArea[7]!);
        Count(window, 4);
        // The request is sent directly and the window closed at once. The materials are still
        // lost, 4 of the 10 pieces and the Oil, and the player is still told.
        window.SendCombine25();
        window.Close();
        _play.Settle();
        Assert.Equal((6, 0, "It failed."), (_play.CountOf(Scrap), _play.CountOf(Oil), _play.LastLine));
    }

    /// <summary>
    /// The amount of scrap also chooses the item: 2 go with the Axe, any other amount with Oil. The
    /// second case has a full bag too, yet it is told about the recipe, so the recipe is judged
    /// before the room.
    /// </summary>
    [Theory]
    [InlineData(true, false, 2, "The bag of Tilda has no room for ")]
    [InlineData(true, false, 3, "These things do not go together.")]
    [InlineData(false, true, 2, " is too heavy for Tilda.")]
    public void When_nothing_is_combined_the_player_is_told_why(bool isBagFull, bool isLaden, int scrap, string why)
    {
        _play.World.Bags.Give(_play.OnServer, Scrap, 12);
        _play.Give(scrap == 2 ? Axe : Oil);
        if (isBagFull)
            _play.FillBag();
        var window = _play.AskFor(ForCombining, Main.m_pUICombine25);
        _play.Place(window, scrap == 2 ? Axe : Oil);
        Count(window, scrap);
        // The limit drops to exactly what is carried now, so nothing may be added.
        if (isLaden)
            _play.OnServer.Values = _play.OnServer.Values with { MaxWeight = _play.OnServer.Values.Weight };
        window.SendCombine25();
        // The reason arrives as a chat line, while the last info line only says that nothing was
        // combined, so both are checked.
        Client.Until(() => Client.ChatLines.Any(line => line.Contains(why, StringComparison.Ordinal)), why);
        Assert.Equal((12, "Nothing was combined."), (_play.CountOf(Scrap), _play.LastLine));
        Client.Picture("anvil/not-combined");
    }

    [Fact]
    public void Dividing_goes_on_with_the_like_items_but_not_behind_a_closed_window()
    {
        _play.Give(Tempered + 1, Tempered + 1, ReedRing, ReedRing);
        var window = _play.AskFor(ForDividing, Main.m_pUIItemDivide25);
        _play.Place(window, Tempered + 1);
        Client.Click("btn_start");
        _play.Finish(window);
        // Finish returns after the first item, while the second is still in the bag.
        Assert.Equal(($"{Scrap}x3,{Forge.ShadowPiece}x1,", 1), (window.Results25, _play.CountOf(Tempered + 1)));
        Client.Picture("anvil/divided");
        // The window goes on by itself with the like item and then drops m_bAuto. Two items at 3
        // pieces each make the 6.
        Client.Until(() => !window.m_bAuto);
        Assert.Equal((0, 6), (_play.CountOf(Tempered + 1), _play.CountOf(Scrap)));

        _play.Place(window, ReedRing);
        Client.Click("btn_start");
        _play.Finish(window);
        Client.Strike(Key.Escape);
        // Closing the window has to stop the series: no request follows within three seconds, and
        // the second ring stays.
        Assert.False(Client.Sends(Packets.WIZ_ITEM_UPGRADE, () => Client.Wait(3)));
        Assert.Equal((false, 1), (window.m_bVisible, _play.CountOf(ReedRing)));
    }

    [Fact]
    public void An_item_is_sealed_unsealed_and_released_with_the_code()
    {
        _play.World.Bags.GiveMoney(_play.OnServer, ItemSeals.Fee);
        _play.Give(Axe, ItemSeals.ReleaseItem);
        var (window, axe) = (Main.m_pUIItemSeal25, _play.PositionOf(Axe));
        Main.m_pUIInn.SetVisible(true);
        Client.Click("btn_seal");
        _play.Place(window, Axe);
        // The five characters stay in the field, so typing 678 below completes them to eight. The
        // length is then accepted, and the answer is about the code itself.
        Seal("12345");
        Assert.Equal(("*****", "The seal code has eight characters."), (COffline2622Window.Str(window, "str_id")!.m_szString, _play.LastLine));
        Client.Picture("anvil/seal-code");
        Seal("678");
        Assert.Equal((0, "That is not your seal code."), (window.SelectedFlag25, _play.LastLine));
        Seal(_play.SealCode, "anvil/sealing");
        Client.Point(window.m_pAreaResult!);
        Client.Picture("anvil/sealed");
        // The seal has to be known on both sides, in the client's bag and in the server's.
        Assert.Equal((FLAG_SEALED25, ItemFlag.Sealed), (_play.Inventory.BagSlot(axe)!.byFlag25, Bags.At(_play.OnServer.Character, axe)!.Flag));

        window.Close();
        var divide = _play.AskFor(ForDividing, Main.m_pUIItemDivide25);
        _play.Place(divide, Axe);
        Client.Click("btn_start");
        _play.Finish(divide);
        // A sealed item cannot be divided, and the series has to end there instead of trying
        // again.
        Assert.Equal((1, false), (_play.CountOf(Axe), divide.m_bAuto));

        window.Open25(0);
        _play.Place(window, Axe);
        // The same steps on a sealed item unseal it, because the window chooses the operation by
        // the state of the item.
        Seal(_play.SealCode);
        Assert.Equal(0, window.SelectedFlag25);

        window.Close();
        // The command counts bag places from one, while positions here start at zero.
        _play.World.TryingWords.Take(_play.OnServer, $"+bind {axe + 1}");
        Client.Until(() => _play.Inventory.BagSlot(axe)!.byFlag25 == FLAG_BOUND25);
        // The window is opened only when the client knows that the Axe is bound, since releasing
        // it needs the extra item.
        window.Open25(0);
        _play.Place(window, Axe, ItemSeals.ReleaseItem);
        Seal(_play.SealCode);
        Assert.Equal((FLAG_NOT_BOUND25, 0), (window.SelectedFlag25, _play.CountOf(ItemSeals.ReleaseItem)));
    }

    [Fact]
    public void Seal_answers_go_to_the_windows_in_the_order_of_their_requests()
    {
        _play.World.Bags.GiveMoney(_play.OnServer, ItemSeals.Fee);
        _play.Give(Axe, Helmet);
        var window = Main.m_pUIItemSeal25;
        window.Open25(0);
        _play.Place(window, Axe);
        // Two requests leave without a wait between them, the first from the window and the second
        // past it. If their answers were mixed up, the window would report the Helmet's success
        // instead of its own refusal, 4.
        window.SendSeal25(CUIItemSeal25.SEAL_LOCK25, "00000000");
        Main.MsgSend_ItemSeal25(CUIItemSeal25.SEAL_LOCK25, Helmet, _play.PositionOf(Helmet), _play.SealCode);
        Client.Until(() => _play.Inventory.BagSlot(_play.PositionOf(Helmet))!.byFlag25 == FLAG_SEALED25);
        Assert.Equal((4, false, false), (window.m_iLastSeal25, window.m_bUpgradeInProgress, CUIItemSeal25.s_b2622Pending25));
    }

    [Fact]
    public void Without_an_answer_the_anvil_is_free_again_and_a_stranger_has_none()
    {
        _play.Give(Tempered, Scroll);
        var anvil = Main.m_pUIItemUpgrade.Shown();
        _play.Place(anvil, Tempered, Scroll);
        Assert.True(Client.Sends(Packets.WIZ_ITEM_UPGRADE, anvil.SendToServerUpgradeMsg));
        // Nine seconds are enough for the window to give up waiting, and it must take the same
        // items again afterwards.
        Client.Wait(9);
        Assert.StartsWith("The server did not answer.", _play.LastLine);
        _play.Settle();

        _play.Place(anvil, Tempered, Scroll);
        _play.Confirm(anvil);
        _play.Finish(anvil);
        // The window was shown without a forgemaster, so the request is turned down as trading and
        // the sword is kept.
        Assert.Equal((ITEM_UPGRADE_RESULT_TRADING, 1), (anvil.m_iLastResult25, _play.CountOf(Tempered)));
    }

    private CUIItemUpgrade OpenAnvil() => _play.AskFor(ForUpgrades, Main.m_pUIItemUpgrade, "upgrade_1");

    private void Watch(CUIItemUpgrade anvil, string frame, string picture)
    {
        Client.Until(() => anvil.GetChildByID(frame)!.m_bVisible, frame);
        Client.Picture("anvil/" + picture);
    }

    /// <summary>
    /// Placing scrap opens a question for the amount. Until Enter answers it, the window's OK must
    /// not send anything.
    /// </summary>
    private void Count(CUICombine25 window, int scrap, string? picture = null)
    {
        _play.Place(window, Scrap);
        Assert.False(Client.Sends(Packets.WIZ_ITEM_UPGRADE, () => Client.Click(window.GetChildByID("btn_ok")!))); // too soon
        Assert.True(window.InputVisible25);
        Client.Type($"{scrap}");
        if (picture != null)
            Client.Picture(picture);
        Client.Strike(Key.Enter);
        Assert.False(window.InputVisible25);
    }

    /// <summary>
    /// Expects the seal window to be open with its item placed. The code is added to whatever the
    /// field still holds.
    /// </summary>
    private void Seal(string code, string? picture = null)
    {
        var window = Main.m_pUIItemSeal25;
        Client.Click("edit_seal_pw25");
        Client.Type(code);
        _play.Confirm(window);
        if (picture != null)
        {
            // The picture has to be taken while the animation runs, so this comes before Finish.
            Client.Until(() => window.MobilFxKare25 > 9);
            Client.Picture(picture);
        }
        _play.Finish(window);
    }
}
