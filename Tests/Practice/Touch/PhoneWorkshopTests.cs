/*
 * Works the anvil, the tables for combining, sealing and breaking up, the boxes of the bag, the
 * daily reward and the relic panel with taps on a phone client. Nearly all of it goes through the
 * card of an item, whose button btn_kusan changes its caption with the place: "Place", "Take back"
 * or "Use". Put and Use do these taps for the tests, and BagPlay gives the items, finishes the
 * panels and counts what the player holds. Each test has to set _play, mostly by Start, before it
 * touches Client.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Tests.Practice.AnvilSteps;
using static Velquor.Tests.Practice.BagPlay;
using static Velquor.Tests.Practice.CraftingPlay;

namespace Velquor.Tests.Practice;

/// <summary>The anvil, boxes of the bag and the daily rewards, by finger.</summary>
public sealed class PhoneWorkshopTests : IDisposable
{
    /// <summary>
    /// Null until a test sets it, which is why Dispose checks for null in spite of the type.
    /// </summary>
    private BagPlay _play = null!;

    private WholeClient Client => _play.Client;

    public void Dispose() => _play?.Dispose();

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_sword_is_tempered_and_the_anvil_shines(string language)
    {
        Start(language);
        _play.World.Bags.GiveMoney(_play.OnServer, 5000);
        // Chance is taken out: each attempt succeeds, so the result can be stated exactly.
        _play.World.Forge.Wins = _ => true;
        _play.Give(Tempered, Upgrades.Scroll);
        const uint forUpgrades = 3200;
        // The entry of the menu is found by its words, which are read from the table by number and
        // not written out here.
        var anvil = _play.AskFor(CGameBase.s_pTbl_QuestMenu.Find(forUpgrades)!.szMenu, _play.Main.m_pUIItemUpgrade, "upgrade_1");
        Client.Wait(0.5f);
        Put(anvil, Tempered, $"touch/anvil-{language}-card");
        Put(anvil, Upgrades.Scroll, null);
        Client.Picture($"touch/anvil-{language}");
        foreach (var slot in (CQ7UIArea[])[anvil.m_pAreaUpgrade!, anvil.m_pSlotArea[0]!])
        {
            Client.Click(slot); // what lies there is not placed again
            Client.Wait(0.2f);
            // The card opens and can be closed, but it offers no button to place the thing a
            // second time.
            Assert.Equal((true, false), (Client.Shows("btn_kapat"), Client.Shows("btn_kusan")));
            Client.Tap("btn_kapat");
        }
        Client.Tap("btn_ok");
        Client.Wait(0.5f);
        // The first answer is "No", and the sword must still be there untempered; only the second
        // question is agreed to.
        Client.Click("Btn_No");
        Assert.Equal(1, _play.CountOf(Tempered));
        Client.Tap("btn_ok");
        Client.Wait(0.5f);
        Client.Click("Btn_Yes");

        foreach (var frame in new[] { 5, 12, 20 })
        {
            // The wait ends only when the counter stands at this very frame, so each picture shows
            // the same moment in every run. The cover ortu has to lie over the panel at all three.
            Client.Until(() => anvil.MobilFxKare25 == frame, $"frame {frame}");
            Client.Step();
            Client.Picture($"touch/anvil-{language}-{frame}");
            Assert.True(Client.Shows("ortu"));
        }
        _play.Finish(anvil);
        Client.Wait(0.2f);
        Assert.False(Client.Shows("ortu"));
        Client.Click(anvil.m_pAreaResult!);
        Client.Wait(0.2f);
        Client.Picture($"touch/anvil-{language}-result");
        Assert.Equal(Q7Lang.LUnicode("Take back", "Geri al"), Client.Shown("btn_kusan").Down<GuiText>()!.Text);
        // The tempered sword has the next item number, and the scroll is used up.
        Assert.Equal((1, 0), (_play.CountOf(Tempered + 1), _play.CountOf(Upgrades.Scroll)));
    }

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1024, 768)]
    public void The_card_of_an_item_leaves_those_beside_it_free_for_the_next_tap(int width, int height)
    {
        _play = new BagPlay(ClientSetup.Phone with { Size = (width, height) });
        uint[] items = [Tempered, Upgrades.Scroll, Axe, Parcel, Casket, Chest];
        _play.Give(items);
        const uint forUpgrades = 3200;
        var anvil = _play.AskFor(CGameBase.s_pTbl_QuestMenu.Find(forUpgrades)!.szMenu, _play.Main.m_pUIItemUpgrade, "upgrade_1");
        Client.Wait(0.5f);
        // The areas are listed in the order of items, so neighbours in this array are the ones
        // treated as lying side by side in the bag.
        var row = Array.ConvertAll(items, number => anvil.m_pAreaInv[_play.PositionOf(number)]!);
        for (var i = 0; i < row.Length; i++)
        {
            // The card of the previous item is not closed first, so this click also shows that the
            // next item can be reached past an open card.
            Client.Click(row[i]);
            Client.Wait(0.3f);
            Client.Picture($"touch/anvil-cards-{width}-{i}");
            Assert.True(Client.Shows("btn_kapat"));
            // The range holds the item and its neighbours, cut off at both ends: for i = 0 it is 0
            // and 1, for i = 2 it is 1 to 3, and for i = 5, the last, 4 and 5.
            foreach (var beside in row[Math.Max(0, i - 1)..Math.Min(row.Length, i + 2)])
            {
                Assert.True(PortBridge.Current!.TryGetNode(beside, out var slot));
                // Asks what a tap in the middle of the slot would hit. It must be the slot or
                // something inside it; if nothing is hit, the result is null and fails as well.
                Assert.True(GuiEvents.Current!.Top(Thumbs.Middle(slot))?.IsUnder(slot), $"The card of item {i} covers one beside it.");
            }
        }
    }

    [Fact]
    public void The_anvils_question_goes_with_the_anvil()
    {
        Start("EN");
        _play.Give(Tempered, Upgrades.Scroll);
        const uint forUpgrades = 3200;
        var anvil = _play.AskFor(CGameBase.s_pTbl_QuestMenu.Find(forUpgrades)!.szMenu, _play.Main.m_pUIItemUpgrade, "upgrade_1");
        Client.Wait(0.5f);
        Put(anvil, Tempered, null);
        Put(anvil, Upgrades.Scroll, null);
        Client.Tap("btn_ok");
        Client.Until(() => Client.Shows("Btn_Yes"));
        // The anvil is closed while its question is still unanswered. A question left behind could
        // be agreed to with no anvil open.
        Client.Tap("btn_close");
        Client.Until(() => !anvil.m_bVisible);
        Client.Wait(0.5f);
        Assert.False(Client.Shows("Btn_Yes"));
    }

    [Fact]
    public void Materials_are_placed_and_taken_back_by_their_cards()
    {
        Start("EN");
        _play.Give(Axe);
        _play.Settle();
        COffline2622Combinate.Open2622(0);
        var table = COffline2622Combinate.s_pInstance!;
        Client.Wait(0.5f);
        var axe = table.m_pBag[_play.PositionOf(Axe)]!;
        Press(axe, "Place");
        // The axe already lies on the table, so its card in the bag must open without the button
        // for placing.
        Client.Click(axe.pUIIcon!);
        Client.Wait(0.3f);
        Assert.Equal((true, false), (Client.Shows("btn_kapat"), Client.Shows("btn_kusan")));
        Press(table.m_pMat[0], "Take back");
        Assert.Null(table.m_pMat[0]);

        // Checks the caption before it taps, because the same button places or takes back
        // depending on where the item lies.
        void Press(__IconItemSkill? item, string action)
        {
            Client.Click(item!.pUIIcon!);
            Client.Wait(0.3f);
            Assert.Equal(action, Client.Shown("btn_kusan").Down<GuiText>()!.Text);
            Client.Tap("btn_kusan");
            Client.Wait(0.3f);
        }
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void Things_are_combined_broken_up_and_sealed(string language)
    {
        // One run through three tables, each using what the one before left: the axe is combined
        // to the next grade, that axe is sealed, and the scrap left over is counted again after
        // the breaking up. The fee for the seal is given at the start.
        Start(language);
        _play.World.Forge.Wins = _ => true;
        _play.World.Bags.GiveMoney(_play.OnServer, ItemSeals.Fee);
        _play.World.Bags.Give(_play.OnServer, Forge.Scrap, 12);
        _play.Give(Axe);
        _play.Settle();
        var npc = Client.StandBefore(Forgemaster).IDNumber();
        var combining = _play.Main.m_pUICombine25;
        combining.Open25(npc);
        Client.Wait(0.5f);
        Put(combining, Axe, null);
        Put(combining, Forge.Scrap, null);
        Client.Picture($"touch/combine-{language}-count");
        Client.Type("2");
        // The panel has a btn_ok too, so the button is taken from the box for the count.
        Client.Tap(Client.Shown("Input_count").Child("btn_ok")!);
        Client.Wait(0.3f);
        Client.Picture($"touch/combine-{language}");
        Client.Click(combining.GetChildByID("btn_ok")!);
        _play.Finish(combining);
        Client.Wait(0.3f);
        Client.Picture($"touch/combine-{language}-result");
        // Two of twelve pieces of scrap were used, which leaves 10, and the axe has moved up by
        // one number.
        Assert.Equal((1, 10), (_play.CountOf(Axe + 1), _play.CountOf(Forge.Scrap)));
        Client.Tap("btn_close");

        var sealing = _play.Main.m_pUIItemSeal25;
        sealing.Open25(0);
        Client.Wait(0.5f);
        Put(sealing, Axe + 1, null);
        Client.Click("edit_seal_pw25");
        Client.Type(_play.SealCode);
        Client.Wait(0.3f);
        Client.Picture($"touch/seal-{language}");
        Client.Click(sealing.GetChildByID("btn_ok")!);
        // Here any frame after the ninth will do, as the picture only needs the stamp to be under
        // way.
        Client.Until(() => sealing.MobilFxKare25 > 9);
        Client.Picture($"touch/seal-{language}-stamp");
        _play.Finish(sealing);
        Client.Wait(0.3f);
        Client.Picture($"touch/seal-{language}-result");
        // The flag selected after the sealing is the one for a sealed item.
        Assert.Equal(CUIItemUpgrade.FLAG_SEALED25, sealing.SelectedFlag25);
        Client.Tap("btn_close");

        _play.Give(Tempered + 1);
        var dividing = _play.Main.m_pUIItemDivide25;
        dividing.Open25(npc);
        Client.Wait(0.5f);
        Put(dividing, Tempered + 1, null);
        Client.Picture($"touch/divide-{language}");
        Client.Tap("btn_start");
        _play.Finish(dividing);
        Client.Wait(0.3f);
        Client.Picture($"touch/divide-{language}-result");
        // Breaking up the sword adds three pieces of scrap to the 10 that were left, and the sword
        // itself is gone.
        Assert.Equal((0, 13), (_play.CountOf(Tempered + 1), _play.CountOf(Forge.Scrap)));
    }

    [Fact]
    public void The_card_of_an_item_that_is_to_be_broken_up_is_as_large_as_its_frame()
    {
        Start("EN");
        _play.Give(Tempered);
        var table = _play.Main.m_pUIItemDivide25;
        table.Open25(Client.StandBefore(Forgemaster).IDNumber());
        Client.Wait(0.5f);
        Client.Click(table.m_pMyUpgradeInv[_play.PositionOf(Tempered)]!.pUIIcon!);
        Client.Wait(0.5f);
        Client.Picture("touch/break-up-card");
        var card = UiHost.Instance!.NativeSet!.Find("re_itemdivide")!.Entity.Child("re_newtooltip")!;
        // The background has to be exactly the size of the card; both are read from the card
        // inside the window for breaking up.
        Assert.Equal(card.Rect!.Rect.Size, card.Child("img_back")!.Rect!.Rect.Size);
    }

    [Fact]
    public void A_parcel_and_a_casket_are_opened_from_the_bag()
    {
        Start("EN");
        // Counted beforehand, since only the growth by 5 matters and not what the player owns at
        // the start.
        var broths = _play.CountOf(Broth);
        _play.OpenBagWith(Parcel, Casket);
        Use(Parcel);
        Client.Until(() => COffline2622RightExchange.MobilAdet25 > 0);
        Client.Wait(0.5f);
        Client.Picture("touch/box-parcel");
        Assert.Equal("All of these will be given.", Client.Shown("mobil_kutu_ayrinti").Get<GuiText>()!.Text);
        // Up finds the window that holds the detail text, so that its own btn_close is tapped and
        // not one of the bag's. Looking into the parcel and closing it must not use it up.
        Client.Tap(Client.Shown("mobil_kutu_ayrinti").Up<UiWindow>()!.Entity.Child("btn_close")!);
        Assert.Equal(1, _play.CountOf(Parcel));

        Use(Parcel);
        Client.Until(() => COffline2622RightExchange.MobilAdet25 > 0);
        Client.Tap("btn_exchange");
        _play.UntilLine("The box was opened.");
        _play.Settle();
        Assert.Equal((0, broths + 5), (_play.CountOf(Parcel), _play.CountOf(Broth)));

        Use(Casket);
        // The casket lists several things, so the wait asks for more than one entry where a single
        // one was enough for the parcel.
        Client.Until(() => COffline2622RightExchange.MobilAdet25 > 1);
        Client.Wait(0.5f);
        Client.Picture("touch/box-casket");
        Client.Tap("btn_exchange");
        _play.UntilLine("The box was opened: ");
        _play.Settle();
        Assert.Equal(0, _play.CountOf(Casket));
    }

    [Fact]
    public void A_weapon_is_chosen_out_of_a_chest()
    {
        Start("EN");
        _play.OpenBagWith(Chest);
        Use(Chest);
        Client.Until(() => COffline2622RightExchange.MobilAdet25 == 8);
        Client.Wait(0.5f);
        // Nothing has been chosen yet, so the tap brings only the line that asks for a choice, and
        // the chest stays closed.
        Client.Tap("btn_exchange");
        Client.Step(2);
        Assert.Equal("Select a reward first.", Client.InfoLines[^1]);
        Client.Tap("item_8");
        Client.Wait(0.5f);
        Client.Picture("touch/box-chest");
        Assert.Equal(Q7Lang.Plain(COffline2622Window.ItemName(Staff)), Client.Shown("mobil_kutu_ayrinti").Get<GuiText>()!.Text);
        Client.Tap("btn_exchange");
        _play.UntilLine("The box was opened: ");
        _play.Settle();
        // The chest is used up and exactly the chosen staff has come out of it.
        Assert.Equal((0, 1), (_play.CountOf(Chest), _play.CountOf(Staff)));
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void The_reward_of_the_day_is_looked_at_and_taken(string language)
    {
        Start(language, waitsForReward: true);
        Client.Until(() => Client.Shows("btn_odul_al"));
        Client.Wait(0.5f);
        // Closing the window does not take the reward; it can be opened again from the menu.
        Client.Tap("btn_close");
        Assert.False(Client.Shows("btn_odul_al"));
        Client.Tap("btn_menu");
        Client.Step(2);
        Client.Tap("btn_m_gunluk_odul");
        Client.Until(() => Client.Shows("btn_odul_al"));
        Client.Wait(0.5f);
        Client.Picture($"touch/reward-{language}");

        // Its card has nothing to wear.
        Client.Tap(Client.Shown("group_daily_reward_1").Child("img_item_reward")!);
        Client.Wait(0.3f);
        Client.Picture($"touch/reward-{language}-card");
        Assert.True(Client.Shows("btn_kapat"));
        Assert.False(Client.Shows("btn_kusan"));
        Client.Tap("btn_kapat");

        var broth = _play.CountOf(Broth);
        Client.Tap("btn_odul_al");
        // The second tap comes before the first is answered. It must neither give a second broth
        // nor bring the line that refuses the reward.
        Client.Tap("btn_odul_al"); // a nervous finger
        Client.Until(() => _play.CountOf(Broth) == broth + 1);
        _play.Settle();
        Client.Wait(0.5f);
        Client.Picture($"touch/reward-{language}-taken");
        Assert.DoesNotContain(Client.InfoLines, line => line == Q7Lang.LUnicode("The attendance reward cannot be taken now.", "Yoklama ödülü şu an alınamaz."));
        Assert.Equal(Q7Lang.LUnicode("Come back tomorrow", "Yarın tekrar gel"), Client.Shown("btn_odul_al").Down<GuiText>()!.Text);
        Assert.Equal("alındı", Client.Shown("group_daily_rewards").Up<UiWindow>()!.Entity.Get<MobilGunlukOdul>()!.Durum(0));
        // A tap after the reward has been taken changes nothing: the count stays at one more than
        // before.
        Client.Tap("btn_odul_al");
        Client.Step(5);
        Assert.Equal(broth + 1, _play.CountOf(Broth));
    }

    [Fact]
    public void What_a_panel_says_of_price_and_chance_never_shows_small_for_a_moment()
    {
        Start("EN");
        _play.Give(TalismanTests.Talisman + 4, TalismanTests.Resin);
        _play.OpenPanel(UiSet.Mobil, "relic", "upg_relic");
        var panel = CUITalisman25.Get()!;
        Client.Wait(0.5f);
        var note = Client.Shown("txt_bilgi").Get<GuiText>()!;
        // The size at rest is the yardstick for each frame in which the words have just changed.
        var size = note.Size;
        var sizes = new List<float>();
        // Placing the relic and taking it back by turns changes the words eight times in all, so a
        // short slip has several chances to show.
        for (var change = 0; change < 4; change++)
        {
            _play.Tap(panel, TalismanTests.Talisman + 4);
            Watch("chance");
            Client.Click(panel.Control("btn_iptal"));
            Watch("Tap the relic");
        }
        Assert.All(sizes, seen => Assert.Equal(size, seen, 0.5f));

        // Goes on frame by frame, because a longer wait could pass over a single frame with small
        // letters. Only frames that already show the new words are noted, and the check at the end
        // makes sure that there was at least one, so the list of sizes cannot stay empty.
        void Watch(string words)
        {
            for (var frame = 0; frame < 25; frame++)
            {
                Client.Step();
                if (note.Text.Contains(words, StringComparison.Ordinal))
                    sizes.Add(note.Size);
            }
            Assert.Contains(words, note.Text, StringComparison.Ordinal);
        }
    }

    // Taps an item of the bag and "Use" on its card.
    private void Use(uint number)
    {
        // The slot is looked up at each call, since opening an earlier box may have changed the
        // bag.
        Client.Click(_play.At(_play.SlotOf(number))!.pUIIcon!);
        Client.Wait(0.2f);
        Client.Picture($"touch/box-{number}");
        Client.Tap("btn_kusan");
        Client.Wait(0.2f);
    }

    /// <summary>
    /// Sets _play for the test. Waiting for the reward switches on IsLively and Board and sets the
    /// level to 2; the other tests leave both off and pass level 0.
    /// </summary>
    private void Start(string language, bool waitsForReward = false) =>
        _play = new BagPlay(ClientSetup.Phone with { Language = language, IsLively = waitsForReward, Board = waitsForReward, Level = (byte)(waitsForReward ? 2 : 0) });

    // Taps an item of the anvil's bag and "Place" on its card.
    private void Put(CUIItemUpgrade anvil, uint number, string? picture)
    {
        // Serves the tables for combining, sealing and breaking up as well, which are passed in as
        // the same type. PositionOf gives the index among the areas of the bag, so the item must
        // be in the bag already.
        Client.Click(anvil.m_pAreaInv[_play.PositionOf(number)]!);
        Client.Wait(0.2f);
        if (picture != null)
            Client.Picture(picture);
        // Makes sure that the tap will place the item, as the same button would take back one that
        // lies on the table.
        Assert.Equal(Q7Lang.LUnicode("Place", "Koy"), Client.Shown("btn_kusan").Down<GuiText>()!.Text);
        Client.Tap("btn_kusan");
        Client.Wait(0.2f);
    }
}
