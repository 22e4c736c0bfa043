/*
 * Opens each window with little to show, then with much, then with little again, and demands that
 * the first and the last look are the same. The tables pair a name with its two openings, and the
 * helpers at the end fill the windows by hand through packets, lists or direct calls. Look runs
 * one opening, waits until it has settled, has Seen turn the window into lines of text and hides
 * it again. Since the looks of a case share one running client, each must leave the screen as it
 * found it, or the next one misses its window.
 */
using System.Numerics;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Windows that are used again: they must show nothing of the player, the shop or the letter that they were open for before.</summary>
public sealed class SecondTimeTests
{
    /// <summary>
    /// Twelve wares: the four ids in turn, three times over, so that slots 0, 4 and 8 hold a Sword.
    /// </summary>
    private static readonly int[] s_wares = [.. Enumerable.Repeat<uint[]>([Sword, Broth, Shield, Claw], 3).SelectMany(four => four).Select(item => (int)item)];
    /// <summary>
    /// Both run parallel to s_wares, one number per slot: 5000 to 5011, or 7 followed by eleven
    /// zeros. Static fields are set in the order they are written, so this line must stay below
    /// s_wares, which would still be null above it.
    /// </summary>
    private static readonly int[] s_many = [.. s_wares.Select((_, slot) => 5000 + slot)], s_one = [7, .. new int[11]];

    // How each is opened with much to show, and with little.
    private static readonly Dictionary<string, (Action Much, Action Little)> s_windows = new()
    {
        ["another player"] = (
            () => COffline2622UserInfo.Show(new()
            {
                Name = "IsaudeFen", ClanName = "Reedcutters", Class = 203, Level = 80, Rebirth = 3, Nation = 1, Loyalty = 12345, Str = 255, StrBonus = 125,
                Detailed = true, Worn = { (1, Helmet), (6, Staff) },
            }),
            () => COffline2622UserInfo.Show(new() { Name = "Tilda", Class = 201, Level = 1, Nation = 2, Worn = { (6, Sword) } })),
        ["a letter"] = (
            () => Main.m_pUIMailRead25!.OpenRead25(new Letter25 { Type = 2, Sender = "IsaudeFen", Subject = "Broth", ItemId = Broth, ItemCount = 12, Gold = 4500, Text = "It is warm." }),
            () => Main.m_pUIMailRead25!.OpenRead25(new Letter25 { Sender = "OdoWeir", Subject = "Boots", Text = "" })),
        ["a shop"] = (() => Main.DoCommercialTransaction(122000), () => Main.DoCommercialTransaction(101000)),
        ["a stall"] = (
            () => Main.m_pUIMerchantBuy!.Open(1, s_wares, s_many, s_many, s_many, [.. s_wares.Select(_ => true)]),
            () => Main.m_pUIMerchantBuy!.Open(2, s_wares, s_one, s_one, s_one, null)),
        ["a stall that buys"] = (
            () => Main.m_pUIBuyStoreInven25!.Open(1, s_wares, s_many, s_many, s_many), () => Main.m_pUIBuyStoreInven25!.Open(2, s_wares, s_one, s_one, s_one)),
        ["a quest"] = (
            () => COffline2622QuestView.Show(Quest(104, 3)), () => COffline2622QuestView.Show(Quest(100, 0))),
        ["rewards"] = (
            () => COffline2622Requital.Show([(900001000, 1500), (900000000, 300), (Broth, 10), (Sword, 1)]), () => COffline2622Requital.Show([(Claw, 1)])),
        ["what a monster drops"] = (() => Drops("Crab", 30), () => Drops("Wolf", 1)),
        ["stalls of the zone"] = (
            () => COffline2622MerchantList.Show([.. Enumerable.Range(1, 9).Select(i => new COffline2622MerchantList.Entry((uint)i, $"Keeper{i}", 0, [(Broth, 7), (Axe, 900)]))], false),
            () => COffline2622MerchantList.Show([new(1, "Osric", 0, [])], false)),
        ["the mail box"] = (() => Letters(9), () => Letters(1)),
        ["what was sold"] = (() => Sold(12), () => Sold(1)),
        ["words of the townsfolk"] = (() => Say(11003, 11103), () => Say(3007)),
        ["the content of a quest"] = (() => Main.m_pUIQuestContent!.Open(111), () => Main.m_pUIQuestContent!.Open(100)),
        ["a ferry"] = (() => Ferry(7), () => Ferry(1)),
        ["the other nation"] = (() => Transfer(["IsaudeFen", "OdoWeir"], face: 4, races: [11, 12, 13]), () => Transfer(["Tilda"], face: 1, races: [1])),
        ["an event"] = (() => Announce(CGameProcMain.EVENT_CHAOS25, isJoined: true), () => Announce(CGameProcMain.EVENT_BDW25, isJoined: false)),
        ["a pet's nest"] = (() =>
        {
            // Both openings begin with the same call, so only the result received afterwards can
            // make the second look differ.
            COffline2622PetUpgrade.Open2622(1);
            COffline2622PetUpgrade.Recv25(true, 610001000, "Clicker");
        }, () => COffline2622PetUpgrade.Open2622(1)),
        ["a pet"] = (() => Pet(level: 12, page: 1, Claw, Sword), () => Pet(level: 1, page: 1)),
        ["a pet's skills"] = (() => Pet(level: 70, page: 2), () => Pet(level: 1, page: 2)),
        ["the roulette"] = (() =>
        {
            // Starts as the small opening does. The pressed button, the spin and the line in the
            // log come on top, and none of them may survive the next Status(7).
            COffline2622Roulette.Status(7);
            var wheel = COffline2622Roulette.s_pInstance!;
            wheel.ReceiveMessage(COfflineUI.Find(wheel, "button_roulette")!, Q7UIDef.UIMSG_BUTTON_CLICK);
            COffline2622Roulette.Spin(true, Claw, 2);
            COffline2622Roulette.Log([(int)Claw], null, [1_790_000_000]);
        }, () => COffline2622Roulette.Status(7)),
        ["reports"] = (() => Reports(8), () => Reports(1)),
        ["the ballot"] = (() => Ballot(7), () => Ballot(1)),
        ["the market"] = (
            () => Panel(CUIMarketList25.Open25, CUIMarketList25.Recv, PanelAnswers.MarketPage),
            () => Panel(CUIMarketList25.Open25, CUIMarketList25.Recv, Extension.OfMobile(CMobil25.SYS_PAZAR, 1).U8(0).U16(0).U16(1).U32(1).U8(1)
                .U16(8).U8(1).Text16("Osk").U32(Claw).U8(0).U16(2).U32(12).U8(0).U32(0).U8(0))),
        ["past deals"] = (() => Panel(CUIMarketList25.Open25, CUIMarketList25.Recv, PanelAnswers.MarketPast), CUIMarketList25.Open25),
        ["boxes"] = (
            () => Panel(CUIBoxBatch25.Open25, CUIBoxBatch25.Recv, PanelAnswers.BatchEnds),
            () => Panel(CUIBoxBatch25.Open25, CUIBoxBatch25.Recv, Extension.OfMobile(CMobil25.SYS_KUTU, 2).U8(0).U16(1).U16(1).U32(Claw).U16(1).U8(0))),
        ["tickets"] = (
            () => Panel(CUISupport25.Open25, CUISupport25.Recv, AccountAnswers.Tickets), () => Panel(CUISupport25.Open25, CUISupport25.Recv, AccountAnswers.ManyTickets(1))),
        ["the hour's fighters"] = (
            () => Panel(CUIHourlyRank25.Open25, CUIHourlyRank25.Recv, AccountAnswers.Hour), () => Panel(CUIHourlyRank25.Open25, CUIHourlyRank25.Recv, AccountAnswers.HourOf())),
        ["gifts"] = (
            () => Panel(CUILevelGift25.Open25, CUILevelGift25.Recv, PanelAnswers.Gifts),
            () => Panel(CUILevelGift25.Open25, CUILevelGift25.Recv, Extension.OfMobile(CMobil25.SYS_HEDIYE, 1).U8(0).U8(0).U16(0).U8(1).U8(5).U8(1).U32(500).Skip(13))),
    };

    // Those that only fingers have
    private static readonly Dictionary<string, (Action Much, Action Little)> s_phoneWindows = new()
    {
        ["the lottery"] = (() => Pressed<CUIMobilCekilis25>(CUIMobilCekilis25.Open25, "btn_artir", "btn_artir"), CUIMobilCekilis25.Open25),
        ["the calendar"] = (() => Pressed<CUIMobilEtkinlik25>(CUIMobilEtkinlik25.Open25, "tab_hafta"), CUIMobilEtkinlik25.Open25),
        ["the party"] = (() => Pressed<CUIMobilParti25>(CUIMobilParti25.Open25, "tab_skor"), CUIMobilParti25.Open25),
    };

    /// <summary>
    /// Read anew at each use, because the static tables outlive a single client: each set of the
    /// theory starts its own.
    /// </summary>
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// A lazy query: each run through it reads the flags as they are at that moment, so whoever
    /// wants to keep a state must copy it.
    /// </summary>
    private static IEnumerable<CQ7UIBase> Visible => CGameProcedure.s_pUIMgr!.m_Children.Where(static window => window.m_bVisible);

    /// <summary>
    /// Runs once for each set of windows. The differences of all windows are collected first and
    /// asserted together, so one failing run names every window that remembers something.
    /// </summary>
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_window_shows_nothing_of_the_time_before(UiSet set)
    {
        using var client = new WholeClient(ClientSetup.On(set) with { FrameTime = 0.1f }).Start();
        client.EnterWorld();
        // The entries bring their own answers, for instance through Panel. With the server silent,
        // "past deals" can also be opened without any answer at all.
        client.IsServerSilent = true;
        List<string> left = [];
        // The phone windows join only for the mobile set, as the other set has no such windows to
        // open.
        foreach (var (name, (much, little)) in set == UiSet.Mobil ? s_windows.Concat(s_phoneWindows) : s_windows)
        {
            // The small opening comes first to give the measure. Beginning with the large one
            // would leave nothing to compare the later look with.
            var first = Look(little);
            Look(much);
            var second = Look(little);
            // What only the second look has was left over; what only the first has went missing.
            // If the ferry still listed "Weir 3" after its seven places, that line would be in
            // second but not in first, and would be reported under "a ferry". Except works on
            // sets, so a line that occurs twice counts once.
            left.AddRange(second.Except(first).Select(line => $"{name}: {line}"));
            left.AddRange(first.Except(second).Select(line => $"{name} lacks {line}"));
        }
        Assert.Empty(left);

        // Gives the lines of whatever the action opens. It compares with the state before, so it
        // needs no knowledge of which window belongs to an entry.
        string[] Look(Action open)
        {
            // Two snapshots are needed: this one of the game's windows, to know later which to
            // hide, and the next one of the windows on the screen, to know which to read.
            HashSet<CQ7UIBase> others = [.. Visible];
            HashSet<UiWindow> around = [.. UiHost.Instance!.NativeSet!.OpenWindows];
            open();
            client.Wait(0.3f);
            // A picture that is still loading could be absent from one look and present in the
            // other, which would pass for a difference.
            client.Until(() => !Assets.AnyLoading);
            client.Step(2); // what has come shows
            // Seen yields its lines lazily. Spreading them into an array reads them now, while the
            // window is still open.
            string[] seen = [.. UiHost.Instance.NativeSet.OpenWindows.Where(window => !around.Contains(window)).SelectMany(Seen)];
            // Without this, an entry that opens nothing would compare nothing with nothing and
            // pass.
            Assert.NotEmpty(seen);
            // Copied with ToArray because hiding changes the flag that Visible filters by. Windows
            // that were visible before stay as they are.
            foreach (var window in Visible.Where(window => !others.Contains(window)).ToArray())
                window.SetVisible(false);
            // Lets the closing finish, so that the window is not counted among those already open
            // at the next look.
            client.Wait(0.3f);
            return seen;
        }
    }

    // All texts and pictures of an open window, with their places in it.
    private static IEnumerable<string> Seen(UiWindow window)
    {
        // The list is handed over to be filled with the graphics found under the window's entity.
        var graphics = new List<GuiGraphic>();
        window.Entity.All(graphics);
        foreach (var graphic in graphics)
        {
            // An image is named by its override if it has one, otherwise by its sprite. Empty
            // texts, images without either and other graphics give null and are passed over.
            var what = graphic switch
            {
                GuiText { Text.Length: > 0 } text => $"\"{text.Text}\"",
                GuiImage image => (image.Override ?? image.Sprite)?.Name,
                _ => null,
            };
            // A graphic with an alpha of 0 cannot be seen, so whatever it still holds does not
            // count as shown.
            if (what == null || graphic.Color.A == 0)
                continue;
            // Transforming the origin gives an entity's position in the world. Subtracting the
            // window's own makes the place relative, so a window that opens elsewhere the second
            // time still gives the same lines. The format below rounds to whole units: 12.3 and
            // 12.4 both read 12.
            var place = Vector3.Transform(default, graphic.Entity.ToWorld) - Vector3.Transform(default, window.Entity.ToWorld);
            yield return $"{graphic.Entity.Parent?.Name}/{graphic.Entity.Name} {what} at {place.X:0}, {place.Y:0}";
        }
    }

    /// <summary>
    /// Opens the panel first and then hands the answer to its receiver, as the answer fills what
    /// the opening has set up.
    /// </summary>
    private static void Panel(Action open, Action<byte, Packet> receive, PacketWriter answer)
    {
        open();
        PanelAnswers.To(receive, answer);
    }

    /// <summary>
    /// Presses the named buttons in order by calling the panel's handler directly; a name given
    /// twice is pressed twice. Single demands that exactly one panel of the type exists, and each
    /// press must report true.
    /// </summary>
    private static void Pressed<T>(Action open, params string[] buttons) where T : CUIMobil25
    {
        open();
        var panel = CGameProcedure.s_pUIMgr!.m_Children.OfType<T>().Single();
        Assert.All(buttons, button => Assert.True(panel.OnSlot(button, panel.Control(button))));
    }

    /// <summary>
    /// With 3 lines the text repeats four times, each list gets three entries and the quest cannot
    /// be accepted. With 0 there is one line of text, the lists stay empty and it can be accepted.
    /// </summary>
    private static COffline2622QuestView.Data Quest(int id, int lines)
    {
        var quest = new COffline2622QuestView.Data { QuestId = id, Title = CGameBase.QuestName25(id), Text = string.Concat(Enumerable.Repeat("Crabs again.\n", 1 + lines)), CanAccept = lines == 0 };
        foreach (var list in new[] { quest.Needs, quest.Rewards, quest.Options })
            list.AddRange(Enumerable.Repeat(CGameProcMain.ExchangeLine25(Sword, 1, "0/1"), lines));
        return quest;
    }

    /// <summary>
    /// The id depends on the count, 130 for thirty drops and 101 for one, so the two openings ask
    /// for different monsters.
    /// </summary>
    private static void Drops(string monster, int count)
    {
        COffline2622DropSearch.Open(false);
        COffline2622DropSearch.Drops((ushort)(100 + count), [.. Enumerable.Repeat(new COffline2622DropSearch.Drop(Claw, 1234), count)], monster);
    }

    private static void Letters(int count)
    {
        var box = Main.m_pUIMailBox25!;
        box.Open25(CUIMailBox25.TAB_READ);
        // The letters are exchanged after the opening, behind the box's back, so Show25 has to
        // follow for them to appear.
        box.m_Letters.Clear();
        box.m_Letters.AddRange(Enumerable.Repeat(new Letter25 { Sender = "OdoWeir", Subject = $"{count} boots", Date = 51231, Days = 2 }, count));
        box.Show25();
    }

    private static void Sold(int rows)
    {
        // The number of rows goes ahead of the rows, and each row ends with its own index. Many
        // rows are Swords, a single one is Broth, so a leftover row also differs in its item.
        var list = new PacketWriter().U8(1).U8(1).U16((ushort)rows);
        for (var row = 0; row < rows; row++)
            list.U32(rows > 1 ? Sword : Broth).U32(800).U32(1_800_000_000).U8((byte)row);
        COffline2622Rebuy.Recv(list.ToArray());
    }

    private static void Say(params uint[] talks)
    {
        // The talks follow one another after a leading zero. The window gets the packet from its
        // second byte on.
        var say = talks.Aggregate(PacketWriter.Of(Packets.WIZ_NPC_SAY).U32(0), static (packet, talk) => packet.U32(talk)).ToArray();
        Main.m_pUIQuestTalk.Open(Packet.Wrap(say, 1, say.Length - 1));
    }

    /// <summary>
    /// More than one race also means nation 2, so the large opening differs from the small one in
    /// nation, face, races and number of names.
    /// </summary>
    private static void Transfer(string[] names, int face, List<int> races) => Main.m_pUINationTransfer25!.Open25(
        [.. names.Select(name => new CUINationTransfer25.Chr { name = name, nation = races.Count > 1 ? 2 : 1, cls = 101, face = face, races = races })]);

    // With so much time that it does not count down meanwhile.
    private static void Announce(int id, bool isJoined)
    {
        var entry = Main.TempleWnd25(id)!;
        entry.Show(id, 1_000_000_000, TempleEvents.NameOf(id));
        // The small opening stops here and does not call Joined(false): Show alone has to bring
        // the window back to the state of one who has not joined.
        if (!isJoined)
            return;
        entry.Joined(true);
        entry.Counts(12, 8, id == CGameProcMain.EVENT_CHAOS25);
    }

    private static void Pet(int level, int page, params uint[] items)
    {
        // The figures grow with the level: 12 gives 120, 48 and 1200 where 1 gives 10, 4 and 100.
        // They are set before the window opens, and the page is chosen last because it needs the
        // open instance.
        COffline2622Pet.UpdateExt(10 * level, 160, 4 * level, level, level, items, [.. items.Select(_ => 1)], null, -1, null);
        COffline2622Pet.Update(true, $"Clicker {level}", level, 410, 510, 100 * level, 0, 10000, COffline2622Pet.MODE_DEFENCE);
        COffline2622PetWindow.Open2622();
        COffline2622PetWindow.s_pInstance!.ShowPage(page);
    }

    private static void Reports(int count)
    {
        // Opened before the page is shown. The count also appears within each row, so even the
        // first row differs between eight reports and one.
        var list = Main.m_pUISheriffList25!;
        list.Open25();
        list.Show(new ReportPage([.. Enumerable.Range(0, count).Select(i =>
            new ReportRow($"Guest{i}", "OdoWeir", "Took my crab", count, ["IsaudeFen", "", ""], 1, ["GarrowKiln", "", ""], "2026-03-14 15:20"))], count, count));
    }

    private static void Ballot(int candidates)
    {
        // Only the slates in use are set. After a ballot of seven, one candidate sets slate 0
        // alone, so the other six must be gone without being told.
        Main.m_pUIKingVote25!.Open25();
        for (var i = 0; i < candidates; i++)
            Main.m_pUIKingVote25.SetSlate(i, $"Guest{i}");
    }

    private static void Ferry(int places)
    {
        // Reset empties the list, since InfoAdd only adds to it. UpdateList comes after the last
        // place, and only then is the window shown.
        Main.m_pUIWarp.Reset();
        for (var place = 0; place < places; place++)
            Main.m_pUIWarp.InfoAdd(new __WarpInfo { szName = $"Weir {places}", szAgreement = "Mind the toads.", iGold = 1200 });
        Main.m_pUIWarp.UpdateList();
        Main.m_pUIWarp.SetVisible(true);
    }
}
