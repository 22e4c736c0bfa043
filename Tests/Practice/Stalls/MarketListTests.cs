/*
 * Drives the client's market list against a server in the same process, on which the tests open
 * stalls with known goods. A test opens the panel, waits until the offers have arrived, and then
 * clicks, types and reads the rows in the order in which they stand on the screen. Several tests
 * change a stall, a purse or a bag on the server between the question and the yes, to see that
 * nobody pays for what he was not shown. Settle comes before values of client and server are
 * compared.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Buying from stalls without going there.</summary>
public sealed class MarketListTests
{
    /// <summary>
    /// The zone in which the keepers stand. No test here sends the player there, so his purchases
    /// reach across zones.
    /// </summary>
    private const ushort DrownedWood = 71;

    private static readonly Spot s_jetty = new(131, 80);

    private static CUIMarketList25 Panel => CUIMarketList25.Get()!;

    private static string Info => Panel.TextOf("txt_bilgi");

    /// <summary>
    /// One story in which keeper, purse and bag are carried from step to step, so the steps cannot
    /// be reordered: a purchase that succeeds, then the refusals one after another.
    /// </summary>
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Goods_of_another_zone_are_found_and_bought_for_the_price_that_was_shown(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var client = play.Client;
        // Ten above the axe's number is the same axe at grade +10.
        var keeper = Open(play, new(Broth, 30, 15), new(Axe + 10, 1, 900), new(Sword, 1, 40), new(Helmet, 1, 60));
        play.World.Bags.GiveMoney(play.OnServer, 1000);
        play.Settle();
        // What the player owns before the purchase; the checks below go by the difference.
        var (money, broth) = (Me.m_InfoExt.iGold, play.CountOf(Broth));

        play.OpenPanel(set, "pazar", "auc");
        client.Until(() => Rows().Length == 4);
        client.Click(Panel.Control("btn_sira_3"));
        client.Until(() => Names()[0] == "Nettle Broth");
        // The order is that of rising prices: 15, 40, 60 and 900.
        Assert.Equal(["Nettle Broth", "Ferryman's Sword", "Kiln Helmet", "Peat Axe (+10)"], Names());
        Assert.Equal(("+10", "Marla"), (Rows()[^1].TextOf("txt_derece"), Rows()[^1].TextOf("txt_satici")));
        Assert.False(COfflineUI.Find(Rows()[^1], "txt_derece")!.m_bVisible, "The name tells the grade already.");
        client.Picture($"market/list-{set}");

        // What is sold there tells what it is.
        if (set == UiSet.PC)
            client.Point(Rows()[3].Control("yuva_esya"));
        else
            client.Click(Rows()[3].Control("yuva_esya"));
        client.Step(2);
        client.Picture($"market/told-{set}");
        // The tooltip must show the graded axe, ten above the plain one's number, and mark its
        // wear as unknown.
        Assert.Equal((Axe + 10, __IconItemSkill.UnknownWear), (CUIImageTooltipDlg.s_spMobilSon82?.GetItemID(), CUIImageTooltipDlg.s_spMobilSon82?.iDurability));

        // 31 is one more than the stall holds. The refusal ends the attempt, so the next one
        // starts with a new click.
        client.Click(Rows()[0].Control("btn_satin_al"));
        Replace(client, "31");
        Assert.Equal("Invalid request.", Info);
        client.Click(Rows()[0].Control("btn_satin_al"));
        Replace(client, "3");
        Assert.Contains("Buy 3 x Nettle Broth from Marla for 45 Crell?", ((CQ7UIString)client.Find("Text_Message")).m_szString, StringComparison.Ordinal);
        client.Picture($"market/question-{set}");
        client.Click("Btn_Yes");
        // Either sign will do, because the line of text may already have given way to the renewed
        // list, whose row then shows 30 - 3 = 27.
        client.Until(() => Info == "Bought. Left on the stall: 27" || Rows()[0].TextOf("txt_adet") == "27");
        play.Settle();
        Assert.Equal((money - 45, broth + 3, 27), (Me.m_InfoExt.iGold, play.CountOf(Broth), Bags.CountOf(keeper.Character, Broth)));
        Assert.Contains("Bought 3 x Nettle Broth.", client.ChatLines.Concat(client.InfoLines));

        // What it costs now was not shown: nobody pays that unasked.
        client.Wait(1); // the list comes anew after a purchase
        play.World.Players.Leave(keeper);
        // The same keeper comes back with broth at ten times the price while the list still shows
        // 15. The yes belongs to the old offer and must fail, and only then does the row show 150.
        keeper = Open(play, new(Broth, 30, 150), new(Axe + 10, 1, 900));
        client.Click(Rows()[0].Control("btn_satin_al"));
        Replace(client, "1");
        client.Click("Btn_Yes");
        client.Answer("The stall closed or the item was sold.");
        client.Until(() => Rows().Length == 2 && Rows()[0].TextOf("txt_fiyat") == "150");
        Assert.Equal((uint)money - 45, play.OnServer.Character.Money);

        // Each refusal in words, in Turkish too.
        Q7Lang.SetLanguage(1);
        client.Until(() => Q7Lang.FromGame(Names()[0]) == "Isırgan Çorbası"); // the names come later than the texts
        client.Click(Rows()[1].Control("btn_satin_al"));
        // The axe leaves the keeper's bag while the question is open, so the refusal comes with
        // the yes and the row goes afterwards.
        play.World.Bags.Take(keeper, Axe + 10);
        client.Click("Btn_Yes");
        client.Answer("Satın alma reddedildi.");
        client.Until(() => Rows().Length == 1);
        client.Picture($"market/list-{set}-TR");
        Q7Lang.SetLanguage(0);
        while (Bags.FreeSlots(play.OnServer.Character) > 0)
            play.World.Bags.Give(play.OnServer, Earring);
        // More broth could join a stack even in a full bag. So the stack goes, and another earring
        // takes the slot it leaves.
        play.World.Bags.Take(play.OnServer, Broth, Bags.CountOf(play.OnServer.Character, Broth));
        play.World.Bags.Give(play.OnServer, Earring);
        play.Settle();
        BuyOne();
        client.Answer("Your bag is full.");
        // Leaves 149, one less than the broth costs. The bag is still full, so this answer also
        // shows that the purse is looked at before the bag.
        play.World.Bags.SpendMoney(play.OnServer, play.OnServer.Character.Money - 149);
        BuyOne();
        client.Answer("Not enough Crell.");
        var stall = play.World.Stalls.Of(keeper)!;
        var lot = Array.FindIndex(stall.Lots, one => one?.Item.Number == Broth);
        // The lot is changed on the server alone, so the price turns to TC on the screen only
        // after the list is asked for again. The player has 149 TC for a price of 150, again one
        // too few.
        stall.Lots[lot] = stall.Lots[lot]! with { InTc = true };
        play.World.Store.Of(play.OnServer).Tc = 149;
        Panel.Iste(0);
        client.Until(() => Rows()[0].TextOf("txt_fiyat").Contains("TC", StringComparison.Ordinal));
        BuyOne();
        client.Answer("Not enough TC.");
        play.Settle();
        // None of the refusals took money or goods: the 149 Crell and the keeper's 30 broths are
        // still there.
        Assert.Equal((149, 30), (Me.m_InfoExt.iGold, Bags.CountOf(keeper.Character, Broth)));

        client.Click(Panel.Control("btn_gecmis"));
        client.Until(() => Info == "Purchase / sale history");
        // The history has the one purchase that went through, with the price of a single piece,
        // 15, and not the 45 paid. The refusals leave no entry.
        Assert.Equal(["Bought from Marla 3 15"], Rows().Select(row => $"{row.TextOf("txt_satici")} {row.TextOf("txt_adet")} {row.TextOf("txt_fiyat")}"));
        client.Picture($"market/history-{set}");
        // The same button leads back to the offers, of which the broth alone is left.
        client.Click(Panel.Control("btn_gecmis"));
        client.Until(() => Info == "1 item on open stalls");

        // Asks for one piece of the top row and says yes; the caller then waits for the refusal it
        // expects.
        void BuyOne()
        {
            client.Click(Rows()[0].Control("btn_satin_al"));
            Replace(client, "1");
            client.Click("Btn_Yes");
        }
    }

    /// <summary>
    /// The list is renewed while a question stands open, once with another price and once without
    /// the offer. The yes must count for what the question said and not for what the list holds by
    /// then.
    /// </summary>
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Nobody_pays_a_price_that_has_come_behind_the_question(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var client = play.Client;
        var keeper = Open(play, new StallPlan.Ware(Axe, 1, 900));
        play.World.Bags.GiveMoney(play.OnServer, 9000);
        play.Settle();
        play.OpenPanel(set, "pazar", "auc");
        client.Until(() => Rows().Length == 1);

        // A single piece is asked about at once, without a box for the count, hence no Replace
        // here.
        client.Click(Rows()[0].Control("btn_satin_al"));
        var lots = play.World.Stalls.Of(keeper)!.Lots;
        var slot = Array.FindIndex(lots, lot => lot != null);
        lots[slot] = lots[slot]! with { Price = 5000 };
        Panel.Iste(0); // as after every purchase
        client.Until(() => Rows()[0].TextOf("txt_fiyat") == "5,000");
        client.Picture($"market/behind-{set}");
        client.Click("Btn_Yes");
        client.Answer("The price has changed. Nothing was bought.");

        client.Click(Rows()[0].Control("btn_satin_al"));
        play.World.Players.Leave(keeper);
        Panel.Iste(0);
        client.Until(() => Rows().Length == 0);
        client.Click("Btn_Yes");
        client.Answer("This offer is no longer on the list. Nothing was bought.");
        play.Settle();
        Assert.Equal(0, play.CountOf(Axe));
    }

    /// <summary>
    /// A drag that starts on an icon scrolls the list and must not count as a tap, so no tooltip
    /// may be there afterwards.
    /// </summary>
    [Fact]
    public void A_tapped_item_is_told_also_after_the_list_was_scrolled()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        Open(play, [.. new[] { Broth, Axe, Sword, Helmet, Shield, Claw, Earring, Staff }.Select(item => new StallPlan.Ware(item, 1, 5))]);
        play.OpenPanel(UiSet.Mobil, "", "auc");
        client.Until(() => Rows().Length == 8);
        client.Drag(Icon(3), Icon(1));
        client.Wait(0.5f);
        Assert.Null(CUIImageTooltipDlg.s_spMobilSon82);
        // The row is hit where it lies after the scrolling. Were the click matched with the places
        // from before, another item would be told.
        client.Click(Icon(5));
        client.Step(2);
        client.Picture("market/scrolled");
        Assert.Equal(Names()[5], CUIMobil25.ItemName(CUIImageTooltipDlg.s_spMobilSon82!.GetItemID()));

        static CQ7UIBase Icon(int row) => Rows()[row].Control("yuva_esya");
    }

    [Fact]
    public void A_search_goes_by_names_in_both_languages_and_kinds_are_chosen_from_a_list_that_drops_down()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        Open(play, new(Broth, 30, 15), new(Axe, 1, 900), new(Sword, 1, 40), new(Helmet, 1, 60), new(Shield, 1, 70));
        play.OpenPanel(UiSet.Mobil, "", "auc");
        client.Until(() => Rows().Length == 5);

        client.Click(Panel.Control("sel_silah_turu"));
        client.Wait(0.3f);
        client.Picture("market/kinds");
        client.Tap("secenek_2");
        Assert.Equal(["Ferryman's Sword"], Names());
        client.Click(Panel.Control("sel_silah_turu"));
        client.Step(2);
        Assert.True(Velquor.UI.Mobil.MobilAcilirListe.AcikMi);
        client.Tap("mobil_acilir"); // beside the rows
        Assert.False(Velquor.UI.Mobil.MobilAcilirListe.AcikMi);
        client.Click(Panel.Control("sel_silah_turu"));
        client.Step(2);
        client.Strike(Key.Escape); // the phone's way back
        Assert.Equal((false, true), (Velquor.UI.Mobil.MobilAcilirListe.AcikMi, Panel.m_bVisible));
        client.Click(Panel.Control("sel_silah_turu"));
        client.Step(2);
        // Entry 0 lifts the choice of a weapon, so that the armour is chosen from all five goods.
        client.Tap("secenek_0");
        client.Click(Panel.Control("sel_zirh_turu"));
        client.Step(2);
        client.Tap("secenek_6");
        Assert.Equal(["Barrel Lid"], Names());
        client.Click(Panel.Control("sel_zirh_turu"));
        client.Step(2);
        // Closing the panel with the list dropped down must take that list along.
        Panel.Close();
        client.Step(2);
        Assert.False(Velquor.UI.Mobil.MobilAcilirListe.AcikMi);

        play.OpenPanel(UiSet.Mobil, "", "auc");
        client.Click(Panel.Control("sel_zirh_turu"));
        client.Step(2);
        // The choice of armour is lifted as well; otherwise the searches below could not find all
        // five goods.
        client.Tap("secenek_0");
        client.Click(Panel.Control("btn_ara"));
        Replace(client, "kiln");
        client.Until(() => Names() is ["Kiln Helmet"]);
        client.Click(Panel.Control("btn_ara"));
        Replace(client, "MARLA"); // no item's name, so it is the seller's
        client.Until(() => Names().Length == 5);
        client.Click(Panel.Control("btn_ara"));
        Replace(client, "nobody");
        client.Until(() => Info == "No open stall sells this.");
    }

    /// <summary>
    /// Both languages sort the same three goods. By bare character codes Ç and Ö would come after
    /// P, so the Turkish row passes only with the rules of that alphabet.
    /// </summary>
    [Theory]
    [InlineData("EN", "Anvil Charm", "Fair-day Hat", "Pedlar's Pack")]
    [InlineData("TR", "Çerçi Heybesi", "Örs Muskası", "Panayır Şapkası")]
    public void Names_are_sorted_as_the_player_reads_them(string language, params string[] names)
    {
        const uint charm = 379031000, pack = 700011000;
        using var play = new BagPlay(new ClientSetup { Language = language });
        // The account on the server gets the language too, not just the client.
        play.OnServer.Account.Language = language;
        // Neither this order nor that of the prices is one of the expected orders, so the test
        // cannot pass without sorting by name.
        Open(play, new(Hat, 1, 5), new(pack, 1, 6), new(charm, 1, 7));
        play.OpenPanel(UiSet.PC, "market", "");
        play.Client.Until(() => Rows().Length == 3);
        play.Client.Click(Panel.Control("btn_sira_0"));
        play.Client.Until(() => names.SequenceEqual(Names().Select(Q7Lang.FromGame)));
    }

    /// <summary>
    /// Sixty offers come from the server as pages of 40 and 20. The window shows 8 at a time and so
    /// cuts them into five parts and three.
    /// </summary>
    [Fact]
    public void Pages_of_the_server_are_cut_into_those_of_the_window()
    {
        using var play = new BagPlay();
        var client = play.Client;
        for (var i = 0; i < 5; i++)
            OpenAs(play, $"Keeper{i}", [.. Enumerable.Repeat(new StallPlan.Ware(Claw, 1, 5), 12)]);
        play.OpenPanel(UiSet.PC, "market", "");
        client.Until(() => Panel.TextOf("txt_sayfa") == "1 / 2 (1/5)");
        // Four clicks go through the parts of the first page; the fifth asks the server for the
        // second.
        for (var part = 0; part < 5; part++)
            client.Click(Panel.Control("btn_sonraki"));
        client.Until(() => Panel.TextOf("txt_sayfa") == "2 / 2 (1/3)");
        // Going back leads to the last part of the page before, not to its first.
        client.Click(Panel.Control("btn_onceki"));
        client.Until(() => Panel.TextOf("txt_sayfa") == "1 / 2 (5/5)");
        Assert.Equal(8, Rows().Length);
    }

    private static Visitor Open(BagPlay play, params StallPlan.Ware[] wares) => OpenAs(play, "Marla", wares);

    /// <summary>
    /// Opens a stall straight on the server's market. The keeper is returned so that a test can
    /// reach his bag and his lots, or make him leave.
    /// </summary>
    private static Visitor OpenAs(BagPlay play, string name, StallPlan.Ware[] wares) =>
        play.Client.Server.Market.Open(new StallPlan(new ResidentPlan(name, 12, 201, 20, DrownedWood, [s_jetty]), wares));

    /// <summary>
    /// Hidden rows are left out, and the rest are ordered by their height on the screen, so that
    /// index 0 is the top row whatever the order of the children.
    /// </summary>
    private static CQ7UIBase[] Rows() => [.. Panel.Control("lst_pazar").m_Children.Where(row => row.m_bVisible).OrderBy(row => row.m_rcRegion.top)];

    private static string[] Names() => [.. Rows().Select(row => row.TextOf("txt_ad"))];

    // Types over what the question suggests.
    private static void Replace(WholeClient client, string text)
    {
        // The box has to be open and focused before its text can be cleared, hence the step first.
        client.Step(2);
        CQ7UIBase.s_pFocusedEdit!.SetString("");
        client.Step(2);
        client.Enter(text);
    }
}
