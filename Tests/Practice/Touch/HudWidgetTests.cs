/*
 * Drives the widgets of the phone's HUD through a whole client and checks what they show and do.
 * The client is started and brought into the world before a test body runs, and disposed after it.
 * A test then taps or drags by control name, lets game time pass with Wait or Step, and reads the
 * nodes, texts or game state that result. Several tests set static game state directly, such as
 * quests, Premium or the storage count, so that the widget has something to show without a
 * server's message.
 */
using Velquor.UI.Mobil;
using Column = Velquor.Core.COffline2622InfoColumn;

namespace Velquor.Tests.Practice;

/// <summary>The small things of the phone's HUD, under a finger.</summary>
public sealed class HudWidgetTests : IDisposable
{
    /// <summary>
    /// Started by the field's initializer, so it already runs when the constructor body enters the
    /// world. xUnit makes a new instance per test, which gives each test its own client.
    /// </summary>
    private readonly WholeClient _client = new WholeClient(ClientSetup.Phone).Start();

    public HudWidgetTests()
    {
        _client.EnterWorld();
        _client.Wait(1);
    }

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Looked up at each use and not kept, so the test reads the window that the host holds at that
    /// moment.
    /// </summary>
    private static UiWindow Hud => UiHost.Instance!.NativeSet!.Find(MobilRefHud.HudId)!;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void An_event_that_was_put_away_stands_beside_the_menu_button()
    {
        var entry = Main.m_pUIBdwEnter25!;
        entry.Show(CGameProcMain.EVENT_BDW25, 128, "Border war");
        // Puts the entry away; only then does the icon stand in the HUD, and a tap on it brings
        // the entry back.
        entry.Kucult79();
        _client.Wait(1);
        _client.Picture("touch/hud-event");
        var icon = _client.Shown("mobil_etkinlik_simge");
        Assert.Equal("BDW", icon.Child("ad")!.Get<GuiText>()!.Text);
        // The 128 given to Show are seconds, 02:08. They run on during the waits, so only the
        // front of the text is fixed.
        Assert.StartsWith("02:0", icon.Child("sure")!.Get<GuiText>()!.Text);
        _client.Tap("mobil_etkinlik_simge");
        Assert.True(entry.m_bVisible);
        // The entry is visible right after the tap, while the icon's name is looked at one step
        // later.
        _client.Step();
        Assert.False(icon.Child("ad")!.Active);
    }

    [Fact]
    public void The_entry_to_an_event_is_dragged_out_of_the_way_and_stays_there()
    {
        var entry = Main.m_pUIBdwEnter25!;
        Announce();
        _client.Picture("touch/event-entry");
        var (x, y) = Title();
        // Moves the title 300 to the left and 150 in y. The check below allows under 30 on either
        // axis, as the window need not land exactly where the finger ends.
        _client.Drag(x, y, x - 300, y + 150);
        var moved = Title();
        _client.Picture("touch/event-entry-moved");
        Assert.Equal((true, true, true), (entry.m_bVisible, Math.Abs(x - 300 - moved.X) < 30, Math.Abs(y + 150 - moved.Y) < 30));
        _client.Tap("btn_close");
        Announce();
        // Compared without tolerance, and with the place reached, not the one aimed at: closing
        // and announcing again must not shift the entry at all.
        Assert.Equal(moved, Title());

        void Announce()
        {
            entry.Show(CGameProcMain.EVENT_BDW25, 128, "Border war");
            _client.Wait(1);
        }

        (int X, int Y) Title() => WholeClient.Middle(_client.Shown("str_title"));
    }

    [Fact]
    public void The_servers_box_tells_what_goes_on_and_takes_the_cameras_place()
    {
        Assert.True(Hud.Node("kamera")!.Active);
        _client.Tap("btn_srv");
        // Without Premium the first badge shows the bare word. The fourth badge is inactive and so
        // is missing from the list.
        Assert.Collection(Badges(), text => Assert.Equal("Premium", text), text => Assert.StartsWith("CR · 00:", text), text => Assert.Equal("Events", text));
        Main.m_byPremiumInUse25 = 3;
        (CMobil25.SaatlikEtkin, CMobil25.Known) = (true, false);
        // 3728 seconds are 1 h 2 min 8 s, so the badge begins at 01:02:08. The 1.2 s of waiting
        // change just the last digit, which the expected prefix leaves out.
        CMobil25.SaatlikSayac(3728);
        _client.Wait(1.2f);
        Assert.Collection(Badges(), text => Assert.Equal(CGameProcMain.PremiumName25(3) + " Premium", text), text => Assert.StartsWith("CR · 01:02:0", text), text => Assert.Equal("Events", text));
        Assert.False(Hud.Node("kamera")!.Active);
        _client.Tap("btn_srv");
        Assert.Empty(Badges());
        Assert.True(Hud.Node("kamera")!.Active);

        // The tap above has folded the box. Four badges after two steps therefore mean that a
        // flash unfolds it without a finger, and adds the fourth badge.
        Column.SetFlash(1, 15, 2);
        _client.Step(2);
        Assert.Equal(4, Badges().Length);
        _client.Picture("touch/hud-server");
        // The bag opens in front of them.
        _client.Tap("btn_06");
        _client.Wait(0.5f);
        _client.Picture("touch/hud-server-bag");
        // A button inside the bag must still react while the badges are unfolded behind it.
        _client.Tap("btn_open_cos");
        _client.Until(() => _client.Shows("base_cos"));
    }

    [Fact]
    public void What_the_servers_box_unfolds_lies_behind_the_bag()
    {
        _client.Tap("btn_srv");
        _client.Tap("btn_06");
        _client.Wait(1);
        _client.Picture("touch/hud-server-bag");
        Assert.True(PortBridge.Current!.TryGetNode(Main.m_pUIInventory, out var bag));
        // The middle of a badge that the bag covers. The topmost node there must belong to the
        // bag; if nothing is hit, the null fails Assert.True as well.
        var place = Thumbs.Middle(Hud.Node("btn_srv_cr")!);
        Assert.True(GuiEvents.Current!.Top(place)?.IsUnder(bag));
    }

    [Fact]
    public void A_held_button_is_pressed_again_and_again_and_not_once_more_when_let_go()
    {
        MobilBasiliTekrar.Kur(Hud, ["btn_uzaklastir"]);
        var presses = 0;
        // Counts at the button's own Clicked, so repeats while held and plain taps go into the
        // same number.
        Hud.Node("btn_uzaklastir")!.Get<GuiButton>()!.Clicked.Add(() => presses++);
        _client.Tap("btn_uzaklastir");
        Assert.Equal(1, presses);
        // Press takes no place: the finger goes down where the tap before has left it.
        _client.Press();
        // One tap is counted so far. After 0.4 s of holding nothing is added; after 1 s in all the
        // count is 6 to 10, so 5 to 9 repeats fall into the last 0.6 s.
        _client.Wait(0.4f);
        Assert.Equal(1, presses);
        _client.Wait(0.6f);
        Assert.InRange(presses, 6, 10);
        var held = presses;
        // Letting go must not count as a click of its own, and the next tap must count once, which
        // shows that the repeating has ended.
        _client.Release();
        Assert.Equal(held, presses);
        _client.Tap("btn_uzaklastir");
        Assert.Equal(held + 1, presses);
    }

    [Fact]
    public void The_bag_tells_how_much_waits_in_the_systems_storage_and_opens_it()
    {
        _client.Tap("btn_06");
        _client.Wait(0.5f);
        var badge = _client.Shown("btn_sistem").Child("mobil_rozet")!;
        Assert.False(badge.Active);
        // The count is set directly, without a deposit. 100 no longer fits into two digits and
        // shows as "99+", while 5 shows as it is.
        CUIWareHouseDlg.s_iSistemDolu79 = 100;
        _client.Step();
        Assert.Equal("99+", badge.Down<GuiText>()!.Text);
        CUIWareHouseDlg.s_iSistemDolu79 = 5;
        _client.Step(2);
        _client.Picture("touch/bag-badge");
        Assert.Equal("5", badge.Down<GuiText>()!.Text);
        _client.Tap("btn_sistem");
        _client.Until(() => Main.m_pUISistemWare79.m_bVisible);
        _client.Wait(0.5f);
        _client.Picture("touch/system-storage");
        // The bag's button also leads back: it opens the bag and closes the storage, so the two
        // are not open together.
        _client.Tap("btn_06");
        _client.Until(() => Main.m_pUIInventory.m_bVisible);
        Assert.False(Main.m_pUISistemWare79.m_bVisible);
    }

    [Fact]
    public void A_finger_folds_the_party_and_brings_it_back()
    {
        // Eight members, Garrow0 to Garrow7 with the ids 9000 to 9007, are added straight to the
        // party window and fill the rows Base_Party0 to Base_Party7.
        for (var i = 0; i < 8; i++)
            Main.m_pUIPartyOrForce.MemberAdd(9000 + i, "Garrow" + i, 20, 201, 400, 400, 300, 300);
        _client.Wait(1);
        _client.Picture("touch/party");
        // The party starts unfolded, so the first tap must hide the names and the second must
        // bring them back.
        foreach (var shows in new[] { false, true })
        {
            _client.Tap("btn_parti_katla");
            _client.Wait(1);
            if (!shows)
                _client.Picture("touch/party-folded");
            // Shown finds a row even while the party is folded, so what is compared is whether the
            // name's text is enabled.
            for (var row = 0; row < 8; row++)
                Assert.Equal(shows, _client.Shown($"Base_Party{row}").Child("str_name")!.Get<GuiText>()!.Enabled);
        }
    }

    [Fact]
    public void A_finger_scrolls_the_quests_by_rows_and_folds_them_away()
    {
        // Six quests, 100 to 105, are more than the list needs to be able to scroll by two.
        // Refresh25 must follow, as the quests are written past the list.
        for (var quest = 100; quest <= 105; quest++)
            CUIQuest.s_Quests[quest] = QuestState.InProgress;
        COffline2622QuestMiniTip.Refresh25();
        _client.Wait(1);
        Assert.Contains("kay 0", COffline2622QuestMiniTip.Durum81());
        // A drag from y 400 to 290 takes the status text from "kay 0" to "kay 2": the list moves
        // on by whole rows, not by the 110 of the finger's way.
        _client.Drag(150, 400, 150, 290);
        Assert.Contains("kay 2", COffline2622QuestMiniTip.Durum81());
        _client.Tap("btn_gorev_katla");
        _client.Wait(0.6f);
        _client.Picture("touch/hud-quests-folded");
        Assert.False(_client.Shown("szText").Get<GuiText>()!.Enabled);
        _client.Tap("btn_gorev_katla");
        Assert.True(_client.Shown("szText").Get<GuiText>()!.Enabled);
    }

    [Fact]
    public void A_quests_title_shows_no_tags_on_a_screen_that_has_turned()
    {
        CUIQuest.s_Quests[100] = QuestState.InProgress;
        COffline2622QuestMiniTip.Refresh25();
        _client.Wait(1);
        // The window changes its size while the title is already shown, so the title has to come
        // through a new layout.
        AppWindow.Resize(1024, 768);
        _client.Wait(1);
        _client.Picture("touch/hud-quest-turned");
        var title = _client.Shown("szText").Get<GuiText>()!;
        // The text itself keeps its size tag. Only with Rich on is the tag applied and not
        // printed, so the two checks belong together.
        Assert.StartsWith("<size", title.Text);
        Assert.True(title.Rich);
    }

    [Fact]
    public void The_second_of_two_quick_taps_does_not_undo_the_first()
    {
        CUIQuest.s_Quests[100] = QuestState.InProgress;
        COffline2622QuestMiniTip.Refresh25();
        _client.Wait(1);
        (string Button, Func<bool> IsOn)[] buttons =
        [
            ("btn_menu", () => _client.Shows("btn_m_klan")),
            ("btn_srv", () => Badges().Length > 0),
            ("btn_gorev_katla", () => !_client.Shown("szText").Get<GuiText>()!.Enabled),
            ("btn_serit", () => _client.Shown("btn_serit").Down<GuiText>()!.Text == "▲"),
            ("btn_otur", () => CGameBase.s_pPlayer!.m_bSitDown),
        ];
        // Two quick taps must count as one: the first pair switches on, the second off. If both
        // taps of a pair counted, isOn would already be false after the first pair. The button's
        // name is the message of a failure.
        foreach (var (button, isOn) in buttons)
        {
            TapTwice(button);
            Assert.True(isOn(), button);
            TapTwice(button);
            Assert.False(isOn(), button);
        }
        _client.Tap("btn_06");
        _client.Wait(0.6f);
        // The same rule for a button in the bag that opens a window: the second tap must leave it
        // open.
        TapTwice("mobil_capraz");
        Assert.True(CUICrossExchange25.Get()!.IsShown);

        void TapTwice(string button)
        {
            // The second click falls on the same spot 0.1 s after the first. The 0.6 s at the end
            // keep the next pair from being taken for a part of this one.
            _client.Tap(button);
            _client.Wait(0.1f);
            _client.ClickAtOnce();
            _client.Wait(0.6f);
        }
    }

    [Fact]
    public void Who_has_folded_the_chat_reads_all_the_same_when_he_leaves_a_fight()
    {
        // Folds the chat, so the notices have to reach the player in another way than through its
        // lines.
        _client.Tap(UiHost.Instance!.NativeSet!.Find("re_chatting_box")!.Node("btn_katla")!);
        // The blow comes before the request to leave and puts the hero into a fight, which is why
        // leaving then counts down from 6 s. The second blow breaks it off.
        Blow();
        Main.RequestExit();
        _client.Wait(0.6f);
        _client.Tap("btn_chr");
        _client.Until(() => _client.Notices.Contains("You leave in 6 s."));
        _client.Picture("touch/hud-leaving");
        Blow();
        Assert.Contains("You were attacked and stay.", _client.Notices);

        // Hands the client an attack packet as if the server had sent it: two bytes of 1, the
        // attacker's id, then the hero's. First() needs at least one creature known to the client
        // and throws otherwise.
        void Blow() => _client.Hear(PacketWriter.Of(Packets.WIZ_ATTACK).U8(1).U8(1).I32(CGameBase.s_pOPMgr!.m_NPCs.Keys.First()).I32(CGameBase.s_pPlayer!.IDNumber()));
    }

    [Fact]
    public void It_follows_the_language_and_the_size_of_texts()
    {
        // The hero sits down first, since the text "Oturuyor" checked below is shown for one who
        // sits.
        _client.Tap("btn_otur");
        _client.Until(() => CGameBase.s_pPlayer!.m_bSitDown);
        // Size and language are both changed in a running client, so texts that already stand
        // there have to follow too.
        UiYaziStandardi.CarpanAyarla(1.3f);
        Gallery.Speak(_client, "TR");
        _client.Wait(2);
        _client.Tap("btn_menu");
        _client.Picture("touch/hud-large-texts");
        Assert.InRange(_client.Shown("npc_ac_0").Down<GuiText>()!.Size, 30, 45);
        Assert.Equal("Başarımlar", _client.Shown("btn_m_basarim").Down<GuiText>()!.Text);
        Assert.Equal("Oturuyor", _client.Shown("txt_oturuyor").Down<GuiText>()!.Text);
        var status = new[] { "txt_fps", "txt_ping", "txt_saat" }.Select(id => Hud.Txt(id)!).ToArray();
        // Enlarged texts must not outgrow their boxes: the width a text would like to have is at
        // most that of its rectangle.
        Assert.All(status, text => Assert.True(text.Preferred().X <= text.Entity.Rect!.Rect.Width, text.Text));
    }

    /// <summary>
    /// The texts of the active badges in the fixed order Premium, CR, events, channel. The tests
    /// rely on that order; a folded box gives an empty array.
    /// </summary>
    private static string[] Badges() =>
    [
        .. new[] { "btn_srv_premium", "btn_srv_cr", "btn_srv_etkinlik", "btn_srv_kanal" }.Select(id => Hud.Node(id)!)
            .Where(badge => badge.Active).Select(badge => badge.Down<GuiText>()!.Text),
    ];
}
