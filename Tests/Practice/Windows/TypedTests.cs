/*
 * Types into the windows as a player would and checks what they make of it. BagPlay supplies a
 * running client with its server and bag, and xUnit builds the class anew for each test, so no
 * test sees the windows of another. The first tests cover amounts, through the keyboard up to the
 * number that a window reads or the server stores. The last one runs four spellings of a word
 * through each search and compares the number of finds.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What players type into the windows: amounts with their separators, and names with whichever of the four letters i.</summary>
public sealed class TypedTests : IDisposable
{
    private const uint PikeBroth = 389163000;

    private readonly BagPlay _play = new(new ClientSetup { IsLively = true });

    private WholeClient Client => _play.Client;

    private CGameProcMain Main => _play.Main;

    public void Dispose() => _play.Dispose();

    /// <summary>
    /// Pairs each edit with a way to read its amount. Some windows give the number directly; the
    /// rental and the two clan windows must first be made to take it over, so their readers do that
    /// before they look.
    /// </summary>
    [Fact]
    public void Every_amount_may_have_separators()
    {
        var donated = 0;
        COffline2622ClanPoint.Open2622();
        var points = COffline2622ClanPoint.s_pInstance!;
        // Catches the donated amount instead of passing it on. The points set next, 2,000,000,
        // exceed the largest amount typed.
        COffline2622ClanPoint.HostDonate = amount => donated = amount;
        (Me.m_iOfflineKnightsFlag, Me.m_InfoExt.iRealmPoint) = (CUIClanPoint25.FirstAccreditedFlag, 2_000_000);
        Main.m_pUIRentalCount!.Open();
        var count = CQ7UIWndBase.s_pCountableItemEdit!;
        var money = Main.m_pSubProcPerTrade.m_pUITradeEditDlg!;
        var price = Main.m_pUIOfflineMerchant!.m_pUIPrice!;
        (string Window, CQ7UIEdit Edit, Func<int> Read)[] windows =
        [
            ("count", EditOf(count, "edit_trade"), count.GetQuantity),
            ("trade", EditOf(money, "edit_trade"), money.GetQuantity),
            ("stall", price.m_pEdit!, price.Value),
            ("wish", EditOf(Main.m_pUIBuyStoreFind25!, "edit_crell"), () => CUIBuyStoreFind25.Num(EditOf(Main.m_pUIBuyStoreFind25!, "edit_crell"))),
            ("rental", EditOf(Main.m_pUIRentalCount, "crell"), () =>
            {
                Lending.TakeFee();
                return Main.m_iRentalFee;
            }),
            ("clan", EditOf(points, "edit_point"), () =>
            {
                points.OnEditReturn(EditOf(points, "edit_point"));
                return donated;
            }),
            ("clan's fund", EditOf(Main.m_pUIClanPoint25, "edit_point"), () =>
            {
                Main.m_pUIClanPoint25.Push("btn_save");
                return (int)Main.m_pUIClanPoint25.m_dwPending25;
            }),
        ];
        // Each text goes through all windows before the next. The dots are separators, not
        // decimals, and letters do not count: "12abc" is 12.
        foreach (var (typed, amount) in new[] { ("1000", 1000), ("1.000.000", 1_000_000), ("12abc", 12) })
        {
            Assert.All(windows, window =>
            {
                // Emptied first, or "1.000.000" would be added to the "1000" of the round before.
                // The keys go to whichever edit has the focus.
                window.Edit.SetString("");
                window.Edit.SetFocus();
                Client.Type(typed);
                // The window's name is on both sides only so that a failure tells which one it
                // was.
                Assert.Equal((window.Window, amount), (window.Window, window.Read()));
            });
        }
    }

    [Fact]
    public void Materials_may_be_counted_with_separators_too()
    {
        _play.Give(Forge.Scrap);
        var scrap = _play.PositionOf(Forge.Scrap);
        // Put straight into the server's bag, past the usual limit. The client learns of it
        // through TellGain, and the test waits until its bag shows 1200 too.
        _play.World.Bags.Replace(_play.OnServer, scrap, new Item(Forge.Scrap, 1200, 1)); // more than anybody carries
        Bags.TellGain(_play.OnServer, scrap);
        Client.Until(() => _play.Inventory.BagSlot(scrap)!.iCount == 1200);
        var anvil = _play.AskFor(AnvilSteps.ForCombining, Main.m_pUICombine25);
        // "1.000" is read as 1000 but placed as 999. With 1200 at hand, it is the window's limit
        // that shows here and not the end of the supply.
        foreach (var (typed, placed) in new[] { ("250", 250), ("1.000", 999), ("12abc", 12) })
        {
            _play.Place(anvil, Forge.Scrap);
            Client.Enter(typed);
            // Only the first entry matters: slot and count of the scrap just placed. ResetAll25
            // then clears the anvil, so the next amount is the first entry again.
            Assert.Equal($"-1|{scrap}:{placed}", anvil.Slots25.Split(',')[0]);
            anvil.ResetAll25();
        }
        anvil.Close();

        COffline2622Combinate.Open2622(0);
        var crafting = COffline2622Combinate.s_pInstance!;
        Client.Step(2);
        foreach (var (typed, placed) in new[] { ("250", "250"), ("1.2", "12"), ("12a", "12") }) // it takes three letters
        {
            // The click on the bag's slot brings up the input, whose proposed amount is cleared
            // before typing. The click at the end of the round takes the material off again, so
            // that the next one also lands in place 0.
            Client.Click(crafting.Control($"a_slot_{scrap}"));
            EditOf(crafting, "edit_input").SetString("");
            Client.Enter(typed);
            Assert.Equal(placed, crafting.TextOf("m_count_0"));
            Client.Click(crafting.Control("area_m_0"));
        }
    }

    [Fact]
    public void The_keypad_answers_like_the_other_Enter()
    {
        _play.Give(Axe);
        Client.AskInnkeeper("Use storage.", Main.m_pUIWareHouseDlg);
        _play.RightClick(ItemSlot.Bag);
        Client.Type("4");
        Client.Strike(Key.NumpadEnter);
        _play.Settle();
        // Read from the server's warehouse, so the key must have confirmed the dialog and the
        // deposit must have arrived, not merely the edit have changed.
        Assert.Equal(4, _play.OnServer.Account.Warehouse.Items[0].Count);
    }

    [Fact]
    public void A_look_at_another_program_changes_nothing_about_what_is_typed()
    {
        _play.Give(Axe);
        Client.AskInnkeeper("Use storage.", Main.m_pUIWareHouseDlg);
        _play.RightClick(ItemSlot.Bag);
        // The proposed amount is selected at this point. Were the selection lost by looking away,
        // "14" would be added to it and not replace it.
        LookAway();
        Client.Type("14"); // in place of the amount that is proposed
        // Puts the caret between 1 and 4, where the 0 must land: 104. A caret that jumped to the
        // end would give 140, and a text selected anew would give 0.
        Client.Strike(Key.LeftArrow);
        LookAway();
        Client.Type("0");
        Assert.Equal(104, CQ7UIWndBase.s_pCountableItemEdit!.GetQuantity());

        void LookAway()
        {
            Client.TurnTo(game: false);
            Client.TurnTo(game: true);
        }
    }

    [Fact]
    public void Every_search_takes_the_four_letters_i_as_one()
    {
        _play.Give(PikeBroth);
        Client.Say("/powerup");
        // Waits for both the window and its goods, since the pattern also fails while there is no
        // instance.
        Client.Until(() => COffline2622PowerUpStore.s_pInstance is { m_View.Count: > 0 });
        var store = COffline2622PowerUpStore.s_pInstance!;
        store.m_iCat = 1; // the supplies
        Assert.True(COfflinePusStore.OpenStore());
        COffline2622DropSearch.Open(false);
        var drops = COffline2622DropSearch.s_pInstance!;
        var warehouse = Main.m_pUIWareHouseDlg;
        // Laid directly into the window's slot 5, without the server, so that the storage search
        // has something to find.
        warehouse.AddItemInWare(PikeBroth, 1, 1, 5);
        warehouse.InitIconUpdate();
        (string Field, Func<string, int> Find)[] searches =
        [
            ("bag", text =>
            {
                // Opens the prompt that Enter then answers. The bag has no list of results, so the
                // newest info line tells whether the broth was found.
                _play.Inventory.SearchItems25();
                Client.Enter(text);
                return Client.InfoLines[^1].StartsWith("Found: Pike Broth", StringComparison.Ordinal) ? 1 : 0;
            }),
            ("storage", text =>
            {
                EditOf(warehouse, "Edt_search").SetString(text);
                // Removes the highlight of the spelling before, which would otherwise count as a
                // find for this one.
                warehouse.Stored(5)!.pUIIcon!.SetStyle(0);
                warehouse.ReceiveMessage(warehouse, Q7UIDef.UIMSG_EDIT_RETURN);
                return (warehouse.Stored(5)!.pUIIcon!.m_dwStyle & Q7UIDef.UISTYLE_ICON_HIGHLIGHT) != 0 ? 1 : 0;
            }),
            ("wish", Main.m_pUIBuyStoreFind25!.Search),
            ("power-up store", text =>
            {
                EditOf(store, "edit_search").SetString(text);
                // Stands for the Enter key in the search field; the goods left in the view are
                // then counted.
                store.OnEditReturn(EditOf(store, "edit_search"));
                return store.m_View.Count;
            }),
            ("premium store", text =>
            {
                COfflinePusStore.s_pInstance!.m_szSearch = text;
                return COfflinePusStore.s_pInstance.SearchResult().Count;
            }),
            ("drops", text =>
            {
                EditOf(drops, "edit_search").SetString(text);
                drops.OnEditReturn(EditOf(drops, "edit_search"));
                return drops.Find<CQ7UIList>("Drop_list")!.GetCount();
            }),
            ("market", text => CUIMarketList25.TurkceAra(text, 50).Count),
        ];
        foreach (var (field, find) in searches)
        {
            // The spellings cover i, I, İ and ı. A search that only ignores case by the usual
            // rules would miss some of them.
            int[] found = [.. new[] { "pike", "PIKE", "PİKE", "pıke" }.Select(find)];
            // Equal counts are not enough, as four zeros would be equal too, so the first must
            // have found something. A failure reads like "bag: 1 1 0 1", in the order of the
            // spellings.
            Assert.True(found[0] > 0 && found.Distinct().Count() == 1, $"{field}: {string.Join(' ', found)}");
        }
    }

    /// <summary>
    /// The ! checks nothing at run time: a null would only surface where the edit is used.
    /// </summary>
    private static CQ7UIEdit EditOf(CQ7UIBase window, string id) => COfflineUI.Find<CQ7UIEdit>(window, id)!;
}
