/*
 * Plays looting, trading, wearing and storing on the phone layout, with taps and drags on the
 * client and checks against the server. Start builds the BagPlay that the tests share with the
 * helpers, so it has to run before anything else touches Client or _play. Most steps have the same
 * shape: tap an item, tap a button on its card or on the window, then wait until client and server
 * agree. Several tests hold the server's answers back with IsServerSilent, to see whether a card,
 * a drag or a question outlives an answer that comes late.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Core.CGameBase;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Monsters, townsfolk and goods, with nothing but a finger.</summary>
public sealed class PhoneGoodsTests : IDisposable
{
    private const short Crab = 101;

    /// <summary>
    /// Null until Start has run; Dispose allows for that, so a test that fails while starting does
    /// not fail again on the way out.
    /// </summary>
    private BagPlay _play = null!;

    private WholeClient Client => _play.Client;

    private static UiWindow Hud => UiHost.Instance!.NativeSet!.Find(MobilRefHud.HudId)!;

    public void Dispose() => _play?.Dispose();

    [Theory]
    [InlineData(1920, 0, "EN")]
    [InlineData(2400, 100, "TR")]
    public void A_monster_is_looted_and_goods_are_bought_worn_used_sold_and_stored(int width, int left, string language)
    {
        var folder = $"touch/goods-{width}";
        Start(width, left, language);
        var main = _play.Main;

        // Two claws are dropped because one is sold alone further down and the other together with
        // broths.
        Fight((Bags.Money, 12), (Claw, 2));
        Client.Wait(0.7f);
        Client.Picture($"{folder}/loot");
        Client.Tap("sandik_topla_0");
        Client.Until(() => main.m_pUIDroppedItemDlg.m_bVisible);
        Client.Picture($"{folder}/box");
        // The box is read afresh on each round, since taking an item changes it. Waiting until
        // that very object is gone keeps the next click from hitting the same icon twice.
        while (main.m_pUIDroppedItemDlg.m_pMyDroppedItem.FirstOrDefault(item => item != null) is { } item)
        {
            Client.Click(item.pUIIcon!);
            Client.Until(() => !main.m_pUIDroppedItemDlg.m_pMyDroppedItem.Contains(item));
        }
        _play.Settle();

        var button = Client.TalkButton(Client.StandBefore(NpcSteps.Grocer));
        Client.Picture($"{folder}/grocer");
        Assert.StartsWith(Q7Lang.LUnicode("Open", "Aç"), button.Down<GuiText>()!.Text);
        Client.Tap(button);
        Client.Pick(Q7Lang.Ui("I would like to trade."));
        var shop = main.m_pUITransactionDlg;
        Client.Choose(shop.m_pMyTrade.OfType<__IconItemSkill>().First(ware => ware.GetItemID() == Broth), Q7Lang.LUnicode("Buy", "Satın al"), $"{folder}/buy");
        Client.Count(3);
        Client.Picture($"{folder}/question");
        Client.Click("Btn_Yes");
        // Three broths are bought on top of ten already carried. The later counts build on this:
        // 13 + 1 = 14, then 14 - 2 = 12.
        UntilCarried(Broth, 13);

        Client.Choose(_play.At(_play.SlotOf(Claw))!, Q7Lang.LUnicode("Sell", "Sat"), $"{folder}/sell");
        Client.Count(1);
        Client.Click("Btn_Yes");
        UntilCarried(Claw, 1);

        // What is chosen is named beside its picture, and the window's own button takes it too.
        var chosen = shop.m_pMyTrade.OfType<__IconItemSkill>().First(ware => ware.GetItemID() == Broth).pUIIcon!;
        Client.Click(chosen);
        Client.Wait(0.2f);
        // The picture in the shop's detail pane must be the same sprite as the one on the chosen
        // ware, so a pane left over from an earlier choice fails here.
        Assert.Equal(((Entity)UiNative25.Nodes!.Of(chosen)!).Get<GuiImage>()!.Sprite, Client.Shown("div.tipic").Get<GuiImage>()?.Sprite);
        Client.Tap("btn_buy");
        Client.Count(1);
        Client.Click("Btn_Yes");
        UntilCarried(Broth, 14);

        // Several at once, without a card, and with nothing where the button to buy was.
        var buy = WholeClient.Middle(Client.Shown("btn_buy"));
        Client.Tap("btn_coklu_sec");
        Client.Click(_play.At(_play.SlotOf(Claw))!.pUIIcon!);
        Client.Click(_play.At(_play.SlotOf(Broth))!.pUIIcon!);
        // Only the broth is a pile whose number is asked for; the one claw left goes as it is.
        Client.Count(2);
        Client.Wait(0.2f);
        Client.Picture($"{folder}/several");
        // The click goes to the coordinates noted before the mode changed, because the button
        // itself can no longer be looked up there. No question may follow.
        Client.Click(buy.X, buy.Y);
        Client.Wait(0.2f);
        Assert.False(Client.Shows("Btn_Yes"));
        Client.Tap("btn_hepsini_sat");
        Client.Click("Btn_Yes");
        UntilCarried(Claw, 0);
        UntilCarried(Broth, 12);
        Client.Tap("btn_close");

        _play.OpenBagWith(Helmet, Wings);
        Client.Picture($"{folder}/bag");
        Client.Choose(_play.At(_play.SlotOf(Helmet))!, Q7Lang.LUnicode("Equip", "Kuşan"), $"{folder}/wear");
        // The worn slot is read only after settling, as the move counts once the server has
        // answered.
        _play.Settle();
        Assert.Equal(Helmet, _play.At(WornSlot.Head)?.GetItemID());
        Client.Choose(_play.At(WornSlot.Head)!, Q7Lang.LUnicode("Unequip", "Çıkar"), $"{folder}/take-off");
        _play.Settle();
        Assert.Null(_play.At(WornSlot.Head));
        Client.Choose(_play.At(_play.SlotOf(Broth))!, Q7Lang.LUnicode("Use", "Kullan"), $"{folder}/use");
        Client.Picture($"{folder}/used");
        Client.Tap("btn_open_cos");
        Client.Wait(0.2f);
        Client.Choose(_play.At(_play.SlotOf(Wings))!, Q7Lang.LUnicode("Equip", "Kuşan"), $"{folder}/costume");
        _play.Settle();
        Client.Picture($"{folder}/costumes");
        Assert.Equal(Wings, _play.Inventory.m_pMyCos[0]?.GetItemID());
        Client.Tap("btn_close");

        Client.Tap(Client.TalkButton(Client.StandBefore(StorageSteps.Innkeeper)));
        Client.Pick(Q7Lang.Ui("Use storage."));
        Client.Until(() => main.m_pUIWareHouseDlg.m_bVisible);
        Client.Choose(_play.At(_play.SlotOf(Helmet))!, Q7Lang.LUnicode("Deposit", "Yatır"), $"{folder}/store");
        // The server's own warehouse is asked, not the window, so the deposit is known to have
        // arrived before the item is withdrawn.
        Client.Until(() => _play.OnServer.Account.Warehouse.Items.Values.Any(item => item.Number == Helmet));
        Client.Choose(main.m_pUIWareHouseDlg.Stored(0)!, Q7Lang.LUnicode("Withdraw", "Çek"), $"{folder}/withdraw");
        Client.Until(() => _play.OnServer.Account.Warehouse.Items.Count == 0);
        _play.Settle();
    }

    /// <summary>
    /// Each card must tell its purpose between asterisks. The card's lines are joined with spaces
    /// first, so a sentence that is wrapped over two lines is still found.
    /// </summary>
    [Fact]
    public void Cards_tell_what_things_are_for()
    {
        (uint Item, string Purpose)[] things =
        [
            (800442000, "Seven days of the VIP storage"), (379006000, "A priest raises the fallen with it"), (389590000, "Pets: a whole meal"), (810001000, "For looks alone"),
        ];
        Start(1920, 0, "EN");
        _play.OpenBagWith([.. things.Select(static thing => thing.Item)]);
        foreach (var (item, purpose) in things)
        {
            Client.Click(_play.At(_play.SlotOf(item))!.pUIIcon!);
            Client.Wait(0.3f);
            Client.Picture($"touch/card-{item}");
            Assert.Contains($"*{purpose}*", string.Join(' ', _play.Inventory.m_pUITooltipDlg!.m_pstdstr), StringComparison.Ordinal);
        }
    }

    /// <summary>
    /// A card opened while an earlier move is unanswered must survive that answer, and its button
    /// must still act on the item it shows.
    /// </summary>
    [Fact]
    public void The_card_of_an_item_that_was_tapped_before_an_answer_stays_and_works()
    {
        Start(1920, 0, "EN");
        _play.OpenBagWith(Helmet, Shield);
        Client.Choose(_play.At(_play.SlotOf(Helmet))!, "Equip");
        // Silence begins after the helmet's request has gone out, so the tap on the shield falls
        // into the time of waiting.
        Client.IsServerSilent = true;
        Client.Click(_play.At(_play.SlotOf(Shield))!.pUIIcon!);
        Client.Wait(0.2f);
        Client.IsServerSilent = false;
        Client.Until(() => !CQ7UIBase.s_bWaitFromServer);
        Client.Wait(0.2f);
        Client.Tap("btn_kusan");
        _play.Settle();
        Assert.Equal((Helmet, Shield), (_play.At(WornSlot.Head)?.GetItemID(), _play.At(WornSlot.LeftHand)?.GetItemID()));
    }

    /// <summary>
    /// Here two moves are under way at once. The card of the ring has to outlast the helmet's
    /// answer and the shield's turn after it.
    /// </summary>
    [Fact]
    public void It_stays_too_when_the_answer_is_the_turn_of_another_item()
    {
        Start(1920, 0, "EN");
        _play.OpenBagWith(Helmet, Shield, ReedRing);
        Client.IsServerSilent = true;
        Client.Choose(_play.At(_play.SlotOf(Helmet))!, "Equip");
        Client.Choose(_play.At(_play.SlotOf(Shield))!, "Equip");
        Client.Click(_play.At(_play.SlotOf(ReedRing))!.pUIIcon!);
        Client.Wait(0.2f);
        Client.IsServerSilent = false;
        // MustWait is watched here rather than s_bWaitFromServer, since a second move is still
        // queued behind the first.
        Client.Until(() => !CQ7UIBase.MustWait);
        Client.Wait(0.2f);
        Client.Tap("btn_kusan");
        _play.Settle();
        // Slots below ItemSlot.Bag are the worn ones, so this asks that all three items have left
        // the bag.
        Assert.All([Helmet, Shield, ReedRing], item => Assert.True(_play.SlotOf(item) < ItemSlot.Bag));
    }

    /// <summary>
    /// A fresh bag replaces the item objects, so a card that held on to its old object would lose
    /// its item.
    /// </summary>
    [Fact]
    public void It_stays_too_when_the_whole_bag_comes_anew_as_after_loot()
    {
        Start(1920, 0, "EN");
        _play.OpenBagWith(Helmet);
        var (slot, before) = (_play.SlotOf(Helmet), _play.At(_play.SlotOf(Helmet)));
        Client.Click(before!.pUIIcon!);
        _play.Inventory.EsitlemeIste82();
        // The comparison is by object: the same helmet in the same slot counts as reloaded once
        // another instance stands there.
        Client.Until(() => _play.At(slot) != before);
        Client.Wait(0.2f);
        Client.Tap("btn_kusan");
        _play.Settle();
        Assert.Equal(Helmet, _play.At(WornSlot.Head)?.GetItemID());
    }

    [Fact]
    public void Nor_does_the_bar_of_a_new_target_close_it()
    {
        Start(1920, 0, "EN");
        var grocer = Client.StandBefore(NpcSteps.Grocer);
        // Standing before the grocer may leave her selected. Clearing the target first makes the
        // later TargetSelect a real change that brings up the bar.
        _play.Main.TargetSelect(-1, false);
        _play.OpenBagWith(Helmet);
        Client.Click(_play.At(_play.SlotOf(Helmet))!.pUIIcon!);
        _play.Main.TargetSelect(grocer);
        Client.Wait(0.5f);
        Client.Tap("btn_kusan");
        _play.Settle();
        Assert.Equal(Helmet, _play.At(WornSlot.Head)?.GetItemID());
    }

    /// <summary>
    /// With the shop open, the same card button sells instead of equipping, which is why btn_kusan
    /// leads to a question and the helmet ends at zero.
    /// </summary>
    [Fact]
    public void So_does_the_card_of_one_that_was_tapped_before_the_last_was_sold()
    {
        Start(1920, 0, "EN");
        _play.Give(Claw, Helmet);
        Client.OpenShop(NpcSteps.Grocer);
        Client.Wait(0.5f);
        Client.Choose(_play.At(_play.SlotOf(Claw))!, "Sell");
        Client.Until(() => Client.Shows("Btn_Yes"));
        // The server falls silent before the sale is confirmed, so the helmet is tapped while the
        // claw's sale is still open.
        Client.IsServerSilent = true;
        Client.Click("Btn_Yes");
        Client.Click(_play.At(_play.SlotOf(Helmet))!.pUIIcon!);
        Client.Wait(0.2f);
        Client.IsServerSilent = false;
        Client.Until(() => !CQ7UIBase.s_bWaitFromServer);
        Client.Wait(0.2f);
        Client.Tap("btn_kusan");
        Client.Until(() => Client.Shows("Btn_Yes"));
        Client.Click("Btn_Yes");
        UntilCarried(Helmet, 0);
    }

    /// <summary>
    /// The shield's drag starts while the helmet's move is unanswered and ends after the answer.
    /// The refresh in between must neither drop the dragged icon nor send it back.
    /// </summary>
    [Fact]
    public void An_item_comes_to_where_it_is_dragged_also_when_that_began_before_the_last_answer()
    {
        Start(1920, 0, "EN");
        _play.OpenBagWith(Helmet, Shield);
        Client.IsServerSilent = true;
        _play.Drag(_play.SlotOf(Helmet), ItemSlot.Bag + 14);
        Client.Point(_play.Cell(_play.SlotOf(Shield)));
        Client.Press();
        // The finger moves to a first cell while the server is still silent, so the drag is truly
        // under way when the answer arrives; the release at cell 20 decides where the shield
        // lands.
        Client.Point(_play.Cell(ItemSlot.Bag + 15));
        Client.IsServerSilent = false;
        Client.Until(() => !CQ7UIBase.MustWait);
        Client.Point(_play.Cell(ItemSlot.Bag + 20));
        Client.Release();
        _play.Settle();
        Assert.Equal((ItemSlot.Bag + 14, ItemSlot.Bag + 20), (_play.SlotOf(Helmet), _play.SlotOf(Shield)));
    }

    [Fact]
    public void The_list_of_stalls_is_read_from_its_item()
    {
        Start(1920, 0, "EN");
        _play.OpenBagWith(COffline2622MerchantList.ITEM_DRAVOSAS_LIST);
        Client.Choose(_play.At(_play.SlotOf(COffline2622MerchantList.ITEM_DRAVOSAS_LIST))!, "Use");
        Client.Until(() => Client.InfoLines.Contains("There are no merchants in this zone."));
    }

    [Fact]
    public void Items_go_to_a_page_of_the_magic_bag_and_back()
    {
        // The first four are the results MobilBuyuluyeKoy25 is expected to give. Page 1 begins at
        // index MAGIC_BAG_PAGE, because page 0 takes up the indices from 0 to MAGIC_BAG_PAGE - 1.
        const int moved = 0, refused = 1, noBag = 2, full = 3, page = 1, first = CUIInventory.MAGIC_BAG_PAGE;
        Start(1920, 0, "EN");
        _play.Give(ItemMoves.MagicBag, Claw);
        // The inventory counts bag cells from zero while SlotOf counts the worn slots too, hence
        // the subtraction of ItemSlot.Bag.
        var (inventory, bag) = (_play.Inventory, _play.SlotOf(ItemMoves.MagicBag) - ItemSlot.Bag);
        var claw = _play.SlotOf(Claw) - ItemSlot.Bag;
        // No magic bag is in place yet, but cell 27 is answered with refused and not with noBag:
        // the cell is judged before the bag is.
        Assert.Equal((refused, noBag), (inventory.MobilBuyuluyeKoy25(27, page), inventory.MobilBuyuluyeKoy25(claw, page)));
        Assert.True(inventory.Offline2622Move(inventory.BagSlot(bag), Q7UIWndBaseDef.UIWND_DISTRICT_INVENTORY_INV, bag, CUIInventory.UIWND_DISTRICT_BAG_SLOT, page));
        _play.Settle();

        // The second call comes before the first has been settled, so the same claw must not be
        // sent twice.
        Assert.Equal((moved, refused), (inventory.MobilBuyuluyeKoy25(claw, page), inventory.MobilBuyuluyeKoy25(claw, page)));
        _play.Settle();
        Assert.Equal(Claw, inventory.MobilBuyulu25(first)?.GetItemID());
        Assert.True(inventory.MobilCantayaAl25(first));
        _play.Settle();

        // The claw's cell is looked up again, since nothing promises that it came back to the one
        // it left.
        claw = _play.SlotOf(Claw) - ItemSlot.Bag;
        // The page is filled on the client only, with one item repeated, which is enough for the
        // check for a free cell. It is emptied again below so that these false entries do not
        // outlive the test.
        Array.Fill(inventory.m_pMyMagicBag, inventory.BagSlot(claw), first, CUIInventory.MAGIC_BAG_PAGE);
        Assert.Equal(full, inventory.MobilBuyuluyeKoy25(claw, page));
        Array.Fill(inventory.m_pMyMagicBag, null, first, CUIInventory.MAGIC_BAG_PAGE);
    }

    /// <summary>
    /// Buying several wares in a row shows that the shop is ready again after each answer. The
    /// wares are put into a list first, so the loop does not depend on the shop's array while it
    /// buys.
    /// </summary>
    [Fact]
    public void The_jewellers_goods_are_bought_one_after_the_other()
    {
        Start(1920, 0, "EN");
        _play.World.Bags.GiveMoney(_play.OnServer, 5_000_000);
        Client.TalkTo(ItemCreatorTests.Jeweller);
        Client.Pick("Let us talk business.");
        Client.Pick("I would like to trade.");
        var shop = _play.Main.m_pUITransactionDlg;
        Client.Until(() => shop.m_bVisible && shop.m_pMyTrade.OfType<__IconItemSkill>().Any());
        foreach (var ware in shop.m_pMyTrade.OfType<__IconItemSkill>().Take(10).ToList())
        {
            Client.Choose(ware, "Buy");
            Client.Click("Btn_Yes");
            // Expects exactly one, so this also fails if an earlier tap bought the same ware
            // twice.
            UntilCarried(ware.GetItemID(), 1);
        }
    }

    [Fact]
    public void The_shop_deals_in_what_its_question_names()
    {
        Start(1920, 0, "EN");
        _play.Give(Claw, Helmet, ReedRing);
        // The number of broths at the start is kept, because the checks below are about
        // differences: none after the claw's sale, one more after the purchase.
        var broths = _play.Inventory.GetCountInInvByID(Broth);
        Client.OpenShop(NpcSteps.Grocer);
        var shop = _play.Main.m_pUITransactionDlg;
        Client.Until(() => shop.m_bVisible && shop.m_pMyTrade.OfType<__IconItemSkill>().Any());

        // How many broths is still open when the claw is chosen.
        Client.Choose(_play.At(_play.SlotOf(Broth))!, "Sell");
        Client.Until(() => CQ7UIWndBase.s_pCountableItemEdit!.m_bVisible);
        Client.Choose(_play.At(_play.SlotOf(Claw))!, "Sell");
        Client.Until(() => Client.Shows("Btn_Yes"));
        // Choosing the claw must put away the count asked for the broths; otherwise the
        // confirmation could belong to either item.
        Assert.False(CQ7UIWndBase.s_pCountableItemEdit!.m_bVisible);
        Client.Click("Btn_Yes");
        UntilCarried(Claw, 0);
        UntilCarried(Broth, broths);

        // A second tap on the button below the question.
        Client.Choose(shop.m_pMyTrade.OfType<__IconItemSkill>().First(ware => ware.GetItemID() == Broth), "Buy");
        Client.Count(1);
        Client.Until(() => Client.Shows("Btn_Yes"));
        // The question is already open when the button is tapped again. One Yes must still buy one
        // broth, not two and not none.
        Client.Tap("btn_buy");
        Client.Click("Btn_Yes");
        UntilCarried(Broth, broths + 1);
        AskToSell(Helmet, ReedRing);
        // The same second tap with several items chosen: the question must keep both of them.
        Client.Tap("btn_hepsini_sat");
        Client.Click("Btn_Yes");
        UntilCarried(Helmet, 0);
        UntilCarried(ReedRing, 0);
    }

    [Fact]
    public void The_shops_question_goes_with_what_it_asks_about()
    {
        Start(1920, 0, "EN");
        _play.Give(Claw, Helmet);
        Client.OpenShop(NpcSteps.Grocer);
        Client.Wait(0.5f);
        AskToSell(Claw, Helmet);
        // The claw is taken by the server, behind the client's back. A question that names an item
        // no longer carried has to close by itself.
        Assert.True(_play.World.Bags.Take(_play.OnServer, Claw));
        Client.Until(() => !Client.Shows("Btn_Yes"));

        // The rest is still chosen.
        Client.Tap("btn_hepsini_sat");
        Client.Until(() => Client.Shows("Btn_Yes"));
        // This time the question is open when the shop closes, and it must not stay behind on the
        // screen.
        Client.Tap("btn_close");
        Client.Until(() => !_play.Main.m_pUITransactionDlg.m_bVisible);
        Client.Wait(0.2f);
        Assert.False(Client.Shows("Btn_Yes"));
    }

    [Fact]
    public void One_more_item_joins_those_about_which_the_shop_asks_already()
    {
        Start(1920, 0, "EN");
        _play.Give(Claw, Helmet, ReedRing);
        Client.OpenShop(NpcSteps.Grocer);
        Client.Wait(0.5f);
        AskToSell(Helmet, ReedRing);
        // Several items are still being chosen, so the tap adds the claw to the other two. The
        // open question no longer matches the choice and has to go; the next one covers all three.
        Client.Click(_play.At(_play.SlotOf(Claw))!.pUIIcon!);
        Client.Until(() => !Client.Shows("Btn_Yes"));
        Client.Wait(0.6f);
        Client.Picture("touch/goods-one-more");
        Client.Tap("btn_hepsini_sat");
        Client.Click("Btn_Yes");
        foreach (var item in (ReadOnlySpan<uint>)[Claw, Helmet, ReedRing])
            UntilCarried(item, 0);
    }

    [Fact]
    public void Whoever_pushes_the_joystick_at_his_stall_is_asked_once()
    {
        Start(1920, 0, "EN");
        _play.Give(Axe);
        var axe = _play.SlotOf(Axe);
        // The lot holds the item, its price of 40 and its cell in the bag, counted from zero like
        // the other bag cells.
        _play.World.Stalls.Open(_play.OnServer, "Axes", [(0, new Stall.Lot(_play.OnServer.Character.Items[axe], 40, axe - ItemSlot.Bag))]);
        Client.Until(() => _play.Main.m_bOfflineMerchant);
        Client.Wait(1);
        // The stick is not steered back before the test ends, so the push goes on while the
        // question is open and after it is answered. That is what could raise it a second time.
        Client.Steer(0, 1);
        Client.Until(() => Client.Shows("Btn_Yes"));
        Client.Wait(1.2f);
        Client.InOneFrame(() => Client.Click("Btn_Yes"));
        Client.Until(() => !_play.Main.m_bOfflineMerchant);
        Client.Wait(1.5f);
        Assert.False(Client.Shows("Btn_Yes"));
    }

    /// <summary>
    /// Needs an open shop. Turns on the choice of several, taps the items and leaves the question
    /// open for the caller to answer, so the choice is still on when it returns.
    /// </summary>
    private void AskToSell(params uint[] items)
    {
        Client.Tap("btn_coklu_sec");
        foreach (var item in items)
            Client.Click(_play.At(_play.SlotOf(item))!.pUIIcon!);
        Client.Wait(0.2f);
        Client.Tap("btn_hepsini_sat");
        Client.Until(() => Client.Shows("Btn_Yes"));
    }

    /// <summary>
    /// Waits for three things together: no answer is outstanding, the client's count is right, and
    /// both purses hold the same gold. The count alone could be reached before the money has been
    /// brought up to date.
    /// </summary>
    private void UntilCarried(uint item, int count) => Client.Until(() => !CQ7UIBase.s_bWaitFromServer && _play.Inventory.GetCountInInvByID(item) == count
        && _play.OnServer.Character.Money == s_pPlayer!.m_InfoExt.iGold, $"{count} of {item}");

    /// <summary>
    /// Left is the width cut out of the screen's left edge, 100 on the wide phone and 0 otherwise.
    /// </summary>
    private void Start(int width, int left, string language) => _play = new BagPlay(ClientSetup.Phone with { Size = (width, 1080), Language = language, CutOut = (left, 0) });

    // Chooses a crab by a tap on it and strikes until it falls.
    private void Fight(params (uint, ushort)[] loot)
    {
        // Putting off the next step of all creatures keeps the crab where it is while it is aimed
        // at and struck.
        foreach (var creature in _play.OnServer.Zone.Creatures)
            creature.NextStep = double.MaxValue;
        var crab = Client.StandBefore(Crab);
        // The server's creature is fetched while the crab still lives, because the loot is dropped
        // from it after the fall.
        var body = (Creature)_play.OnServer.Zone.Find((uint)crab.IDNumber())!;
        var (x, y) = Client.PointOn(crab);
        Client.Click(x, y);
        Assert.Equal(crab.IDNumber(), s_pPlayer!.m_iIDTarget);
        Client.Tap("btn_saldir");
        Client.Until(() => s_pOPMgr!.CorpseGetByID(crab.IDNumber()) != null);
        var bundle = _play.World.Loot.Drop(body, _play.OnServer, [.. loot]);
        // The box can be opened only when the client has tied the bundle to the corpse, so the
        // caller may look for it from here on.
        Client.Until(() => crab.m_iDroppedItemID == bundle);
    }
}
