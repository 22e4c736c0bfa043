/*
 * Drives a whole client set up as a phone with drags, taps and typing, and checks where the HUD's
 * parts stand afterwards. Each test calls Start, which keeps the client in _client for Dispose,
 * and then Enter; only then can Window and BoxOf find the windows, because they read the UI root
 * of the running UiHost and not the client. Boxes are measured against the first layer with Y
 * growing downwards, and their points serve as screen positions for Pull and TapIn. Enter, Pull
 * and TapIn wait after acting, so the next measurement sees the new layout; direct calls into game
 * objects need a client.Wait of their own.
 */
using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>Where the parts of the phone's HUD stand, and how each character arranges them with a finger.</summary>
public sealed class HudPlacesTests : IDisposable
{
    private const string Chat = "re_chatting_box", Info = "re_information_box", Hunt = "re_genie_sub";

    /// <summary>
    /// Drag distances in pixels. s_grown is a gain in width and height, so it is multiplied by (1,
    /// -1) before it is used as a pull: the handle sits at the upper right corner, and up is
    /// negative. The other two are pulls as they stand.
    /// </summary>
    private static readonly Vector2 s_grown = new(60, 90), s_moved = new(-150, -200), s_outOfTheWay = new(-100, -690);

    /// <summary>
    /// Null until Start has returned, hence the ?. in Dispose. xUnit makes a new instance for each
    /// test case, so cases do not share it.
    /// </summary>
    private WholeClient? _client;

    /// <summary>
    /// Looked up at each use, so no helper holds on to a root across client.Restart().
    /// </summary>
    private static UiSetRoot Set => UiHost.Instance!.NativeSet!;

    public void Dispose() => _client?.Dispose();

    [Fact]
    public void Chat_and_information_stay_as_the_character_left_them()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        var (chat, info) = (BoxOf(Chat), BoxOf(Info));
        // Kept apart because info is reassigned below, while the other character at the end is
        // compared with the box before any drag.
        var untouched = info;

        Pull(client, MiddleOf(Chat, "btn_buyut"), s_grown * new Vector2(1, -1));
        // The lower left corner stays: pulled by (60, -90), the box starts 90 higher and is 90
        // taller, so its lower edge does not move, and it is 60 wider.
        Near(new RectF(chat.X, chat.Y - s_grown.Y, chat.Width + s_grown.X, chat.Height + s_grown.Y), BoxOf(Chat));
        // The information keeps its size and is pushed right by just what the chat gained.
        Near(info with { X = info.X + s_grown.X }, BoxOf(Info));
        Pull(client, MiddleOf(Info, "btn_buyut"), new Vector2(60, -40));
        // From here on info is the box as it would be beside a chat of the usual width; the push
        // of 60 is added in each comparison.
        info = new RectF(info.X, info.Y - 40, info.Width + 60, info.Height + 40);
        Near(info with { X = info.X + s_grown.X }, BoxOf(Info));
        // The frame inside has to follow the window's new size, not only the window itself.
        Near(BoxOf(Info), BoxOf(Window(Info).Node("base_msgwnd")!));
        Pull(client, MiddleOf(Info, "btn_katla"), s_moved);
        var (grown, moved) = (BoxOf(Chat), BoxOf(Info));
        // Push and drag add up: 60 - 150 puts the box 90 left of info.X, and 200 higher.
        Near(info with { X = info.X + s_grown.X + s_moved.X, Y = info.Y + s_moved.Y }, moved);
        client.Say("It is a fine evening, and the frogs sing as if they were paid for it by the hour.");
        COffline2622Window.SystemMsg("The ferry leaves when the bell has rung three times.");
        client.Wait(1);
        client.Picture("touch/hud-arranged");
        AssertLinesIn(CGameProcedure.s_pProcMain!.m_pUIChatDlg, Chat);
        AssertLinesIn(CGameProcedure.s_pProcMain.m_pUIMsgDlg, Info);

        TapIn(client, Chat, "btn_katla");
        // Said while the chat is folded, so the button that opens it again has something new to
        // announce.
        client.Say("Is anybody there?");
        client.Wait(2);
        client.Picture("touch/hud-folded");
        Assert.EndsWith("new)", client.Shown("duzen_sohbet_ac").Down<GuiText>()!.Text);
        client.Tap("btn_serit");
        client.ReenterWorld();
        client.Wait(1);
        Assert.Equal("▼", client.Shown("btn_serit").Down<GuiText>()!.Text);
        // Entering the world again keeps the boxes and also the folding, which is why the chat is
        // still hidden here.
        Near(grown, BoxOf(Chat));
        Near(moved, BoxOf(Info));
        Assert.False(Shows(Chat));
        client.Tap("duzen_sohbet_ac");
        Assert.True(Shows(Chat));
        // Folded once more so that the restart begins with a folded chat: the boxes outlast a
        // restart, but the chat must be open again after it.
        TapIn(client, Chat, "btn_katla");

        client.Restart();
        Enter(client, "Tilda");
        Near(grown, BoxOf(Chat));
        Near(moved, BoxOf(Info));
        Assert.True(Shows(Chat));

        client.Restart();
        // Another character, on another account, must find the boxes as they were before Tilda
        // touched them.
        Enter(client, "Bruna", "Odo");
        Near(chat, BoxOf(Chat));
        Near(untouched, BoxOf(Info));
    }

    /// <summary>
    /// The two cases take the two ways to a reset: the button in the settings, or the command typed
    /// into the chat. Both must end in the same places.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Everything_goes_back_when_the_layout_is_reset(bool isInSettings)
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        var usual = Places();
        Pull(client, MiddleOf(Chat, "btn_buyut"), s_grown * new Vector2(1, -1));
        Pull(client, MiddleOf(Info, "btn_katla"), s_moved);
        Pull(client, BoxOf(client.Shown("btn_menu")).Center, new Vector2(300, 400));
        client.Picture("touch/hud-reset-1-moved");
        // Makes sure that all three parts really left their places; otherwise the comparison after
        // the reset would pass even if the reset did nothing.
        Assert.All(usual.Zip(Places()), place => Assert.NotEqual(place.First, place.Second));
        if (isInSettings)
        {
            CGameProcedure.s_pProcMain!.MobilPencere25("opt");
            client.Wait(0.5f);
            client.Tap("btn_yerlesim");
            client.Wait(0.3f);
            client.Picture("touch/hud-reset-settings");
            client.Tap("btn_close");
        }
        else
        {
            client.Say("/hudreset");
        }
        client.Wait(1);
        client.Picture("touch/hud-reset-2-back");
        AssertUsual();
        // The reset itself has to be kept: after a restart the dragged places must not return.
        client.Restart();
        Enter(client, "Tilda");
        AssertUsual();

        // Zip pairs by position, so Places must return its boxes in the same order on each call.
        void AssertUsual() => Assert.All(usual.Zip(Places()), place => Near(place.First, place.Second));

        RectF[] Places() => [BoxOf(Chat), BoxOf(Info), BoxOf(client.Shown("btn_menu"))];
    }

    [Fact]
    public void The_bar_of_the_hunt_covers_nothing_when_it_is_dragged_away_and_back()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        string[] beside = ["btn_srv", "btn_yaklastir", "btn_uzaklastir", "btn_arkaya"];
        var usual = BoxOf(client.Shown("btn_srv"));
        // The bar goes left and down, and the buttons named in beside have to give way: btn_srv
        // must rise by more than 50.
        Pull(client, MiddleOf(Hunt, "progress_sprits"), new Vector2(-500, 150));
        client.Picture("touch/hunt-bar-away");
        Assert.True(BoxOf(client.Shown("btn_srv")).Y < usual.Y - 50);
        AssertFree();
        // The pulls follow one another without a return between them. Counted from the usual
        // place, and if nothing holds the bar back, they ask for (-20, 20), (-20, 80) and (-20,
        // 200).
        foreach (var by in (ReadOnlySpan<Vector2>)[new(480, -130), new(0, 60), new(0, 120)])
        {
            Pull(client, MiddleOf(Hunt, "progress_sprits"), by);
            client.Picture($"touch/hunt-bar-back-{by.Y}");
            AssertFree();
        }

        void AssertFree() => Assert.All(beside, name => Assert.True(IsOnTop(client.Shown(name)), name));
    }

    /// <summary>
    /// The pull outwards asks for more width than the box can get, so its corner stops early. The
    /// pull back is just as long but starts from where the corner stopped, and must still end at
    /// the first size, not below it.
    /// </summary>
    [Fact]
    public void A_box_that_was_enlarged_as_far_as_it_goes_is_made_smaller_by_the_same_corner()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        foreach (var box in (ReadOnlySpan<string>)[Info, Chat])
        {
            var before = BoxOf(box);
            // Each round has to end at before, since the next one starts from there.
            foreach (var up in (ReadOnlySpan<float>)[-60, -150, -700])
            {
                var pull = new Vector2(900, up);
                Pull(client, MiddleOf(box, "btn_buyut"), pull);
                // Without this check a box that ignored both pulls would pass.
                Assert.True(BoxOf(box).Width > before.Width + 20);
                client.Picture($"touch/hud-{box}{up}");
                Pull(client, MiddleOf(box, "btn_buyut"), -pull);
                Near(before, BoxOf(box));
            }
        }
    }

    /// <summary>
    /// The size a player chose has to outlast the pet: while the pet is out the box gives way, and
    /// once it has gone the box has its old size again. This is checked for a wide box, for a tall
    /// one, and with the bag open when the pet comes.
    /// </summary>
    [Theory]
    [InlineData(2400, 1080)]
    [InlineData(1024, 768)]
    public void An_enlarged_box_leaves_the_pet_its_room(int width, int height)
    {
        var client = Start(ClientSetup.Phone with { Size = (width, height) });
        Enter(client, "Tilda");
        Pull(client, MiddleOf(Info, "btn_buyut"), new Vector2(900, -350));
        // Measured with the pet away, as the size that must come back.
        var large = BoxOf(Info);
        CallPet(isOut: true);
        client.Picture($"touch/hud-info-pet-{width}");
        Assert.True(IsOnTop(Window(Info).Node("btn_buyut")!));
        CallPet(isOut: false);
        Near(large, BoxOf(Info));
        CallPet(isOut: true);
        // Pulled up while the pet is out, the box must stop where its handle can still be touched.
        Pull(client, MiddleOf(Info, "btn_buyut"), new Vector2(0, -500));
        Assert.True(IsOnTop(Window(Info).Node("btn_buyut")!));
        CallPet(isOut: false);
        // The same pull without the pet gives the height that alone records for the last
        // comparison.
        Pull(client, MiddleOf(Info, "btn_buyut"), new Vector2(0, -500));
        var alone = BoxOf(Info);
        client.Tap("btn_06");
        client.Wait(1);
        CallPet(isOut: true); // by a whistle of the bag
        client.Tap("btn_06");
        client.Wait(1);
        Assert.True(IsOnTop(Window(Info).Node("btn_buyut")!));
        CallPet(isOut: false);
        Near(alone, BoxOf(Info));

        const int read = 2;
        Pull(client, MiddleOf(Chat, "btn_buyut"), new Vector2(0, -60));
        for (var line = 0; line < 12; line++)
            client.Say($"{line} frogs sing.");
        var chat = CGameProcedure.s_pProcMain!.m_pUIChatDlg;
        // The end of the scroll range must lie beyond position 2, so that the chat is read from
        // somewhere above its newest line when the pet arrives.
        client.Until(() => chat.m_pScrollbar!.GetMaxPos() > read);
        chat.MobilKonum25(read);
        CallPet(isOut: true);
        // The pet has the HUD laid out again; a chat that someone is reading must not jump to
        // another line because of it.
        Assert.Equal(read, chat.m_pScrollbar!.GetCurrentPos());

        // Tells the pet code directly that the pet is out or away, then waits until the HUD has
        // made or taken back the room.
        void CallPet(bool isOut)
        {
            COffline2622Pet.Update(isOut, "Wilhelmina", 12, 410, 510, 6300, 42, 100, COffline2622Pet.MODE_ATTACK);
            client.Wait(1);
        }
    }

    /// <summary>
    /// The information is first pulled as wide as it goes, then squeezed by the wider chat. The
    /// squeeze must not replace the chosen width, or the box would stay narrow after the chat has
    /// shrunk.
    /// </summary>
    [Fact]
    public void The_information_has_its_width_again_when_the_chat_gives_the_room_back()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        var pull = new Vector2(200, -60);
        Pull(client, MiddleOf(Info, "btn_buyut"), new Vector2(900, -300));
        var wide = BoxOf(Info);
        Pull(client, MiddleOf(Chat, "btn_buyut"), pull);
        client.Picture("touch/hud-both-wide");
        // The margin of 20 shows that the chat really took room, so the last comparison is not met
        // by a box that never changed.
        Assert.True(BoxOf(Info).Width < wide.Width - 20);
        Pull(client, MiddleOf(Chat, "btn_buyut"), -pull);
        Near(wide, BoxOf(Info));
    }

    [Theory]
    [InlineData(1440, 1)]
    [InlineData(1728, 1)]
    [InlineData(1920, 1.3f)]
    public void Lines_are_broken_for_the_size_in_which_they_show(int width, float textSize)
    {
        var client = Start(ClientSetup.Phone with { Size = (width, 1080) });
        Enter(client, "Tilda");
        // The factor is set in the running client and before the lines are added, so they are
        // broken for letters of the new size.
        UiYaziStandardi.CarpanAyarla(textSize);
        client.Wait(0.5f);
        client.Say("It is a fine evening, and the frogs sing as if they were paid for it by the hour.");
        COffline2622Window.SystemMsg("The ferry leaves when the bell has rung three times, and not a moment before.");
        client.Wait(1);
        client.Picture($"touch/hud-lines-{width}");
        var main = CGameProcedure.s_pProcMain!;
        // Empty rows are left out because they have no text to measure.
        Assert.All(main.m_pUIChatDlg.m_ppUILines.Concat(main.m_pUIMsgDlg.m_ppUILines).Where(line => line.m_szString.Length > 0), line =>
        {
            // The console's line is only the game's object; TryGetNode gives the entity that draws
            // it, whose text and rectangle are what the player sees.
            Assert.True(PortBridge.Current!.TryGetNode(line, out var row));
            var (text, room) = (row.Down<GuiText>()!, row.Rect!.Rect.Size);
            // With endless room the text is measured unbroken, which gives the width it needs on
            // one row. Spaces at the end are cut off because a break between words leaves one
            // there that nobody sees.
            var needed = text.Preferred(text.Text.TrimEnd(), float.PositiveInfinity, float.PositiveInfinity);
            Assert.True(needed.X <= room.X + 1 && text.Size <= room.Y, $"{text.Text}: {needed}, {text.Size} high, in {room}");
        });
    }

    // What fights tell again and again. The button beside the box keeps its place at the ring.
    [Theory]
    [InlineData(1920, 1080, "TR")]
    [InlineData(1024, 768, "EN")]
    public void The_largest_letters_break_no_word_of_a_fight(int width, int height, string language)
    {
        var client = Start(ClientSetup.Phone with { Size = (width, height), Language = language, FontSize = "130" });
        Enter(client, "Tilda");
        CGameProcedure.s_pProcMain!.MsgOutput(OfflineUI.Text(TextResources.IDS_MSG_ATTACK_START, "Boar"), LineColor.Cyan);
        // Runs through consecutive resource numbers, both ends included, and fills each text with
        // a number of five digits. A resource put between the two is tested too and has to accept
        // such a number.
        for (var text = TextResources.IDS_MSG_FMT_EXP_GET; text <= TextResources.IDS_MSG_FMT_MP_USE; text++)
            CGameProcedure.s_pProcMain.MsgOutput(OfflineUI.Text(text, 12345), LineColor.Gain);
        client.Wait(0.5f);
        client.Picture($"touch/hud-fight-lines-{width}");
        // A row broken between words ends in its space, and the last row of a message in its full
        // stop. A row cut inside a word or number, such as "123" before "45", ends in neither and
        // fails.
        Assert.All(CGameProcedure.s_pProcMain.m_pUIMsgDlg.m_LineBuffer, line => Assert.Matches("[ .]$", line.szChat));
        var (box, button) = (BoxOf(Info), BoxOf(client.Shown("btn_serit")));
        // The button must stand wholly to the right of the box and reach at most 1 below its lower
        // edge.
        Assert.True(button.X > box.Max.X && button.Max.Y <= box.Max.Y + 1, $"{button} beside {box}");
    }

    /// <summary>
    /// Taps go to the middle of the buttons on the screen, so the test also fails when something
    /// lies over a tab, the edit field or the send button.
    /// </summary>
    [Fact]
    public void A_finger_chooses_the_channel_and_sends_what_was_typed()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        var chat = CGameProcedure.s_pProcMain!.m_pUIChatDlg;
        TapIn(client, Chat, "btn_shout");
        Assert.Equal(GameDef.Q7_CHAT_SHOUT, chat.m_eChatMode);
        TapIn(client, Chat, "btn_sekme_sunucu");
        client.Picture("touch/hud-server-tab");
        // The choice is checked in the chat's own flag and in what the tabs show, since the two
        // could drift apart; the tab chosen before has to go out.
        Assert.Equal((true, true, false), (chat.m_bMobilSunucu25, IsLit("btn_sekme_sunucu"), IsLit("btn_shout")));
        TapIn(client, Chat, "btn_normal");
        Assert.Equal((false, true, false), (chat.m_bMobilSunucu25, IsLit("btn_normal"), IsLit("btn_sekme_sunucu")));
        TapIn(client, Chat, "edit0");
        client.Type("Who has bread?");
        TapIn(client, Chat, "btn_gonder");
        client.Until(() => client.ChatLines.Any(line => line.Contains("Who has bread?")));

        // The tab that hides what is said goes out with the first line.
        TapIn(client, Chat, "btn_sekme_sunucu");
        TapIn(client, Chat, "edit0");
        client.Type("Or cheese?");
        TapIn(client, Chat, "btn_gonder");
        client.Until(() => client.ChatLines.Any(line => line.Contains("Or cheese?")));
        Assert.Equal((true, false), (IsLit("btn_normal"), IsLit("btn_sekme_sunucu")));

        // Compares the sprite now drawn with the one the tab's MobilRefAction keeps for its chosen
        // state, so it tells what the player sees and not which mode the chat is in.
        static bool IsLit(string tab) => Window(Chat).Node(tab)!.Get<GuiImage>()!.Sprite == Window(Chat).Node(tab)!.Get<MobilRefAction>()!.seciliSprite;
    }

    /// <summary>
    /// The same spot serves two gestures: a swipe that starts on the lowest line must scroll
    /// without opening the input, and a tap there must open it.
    /// </summary>
    [Fact]
    public void A_swipe_from_the_lowest_line_on_scrolls_the_chat_and_a_tap_there_types()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        var chat = CGameProcedure.s_pProcMain!.m_pUIChatDlg;
        for (var line = 0; line < 9; line++)
            client.Say($"{line} frogs sing.");
        // Waits for a range long enough to measure a swipe in: with a maximum of 5, the check
        // below accepts positions 0 to 2.
        client.Until(() => chat.m_pScrollbar!.GetMaxPos() > 4);
        var lines = BoxOf(Window(Chat).Node("govde")!);
        var lowest = new Vector2(lines.Center.X, lines.Max.Y - 20);
        Pull(client, lowest, new Vector2(0, -120));
        Assert.InRange(chat.m_pScrollbar!.GetCurrentPos(), 0, chat.m_pScrollbar.GetMaxPos() - 3);
        Assert.False(chat.IsChatMode());

        // A finger seldom hits the slim bar itself.
        var (box, bar) = (BoxOf(Chat), BoxOf(Window(Chat).Entity.Child("mobil_sohbet_cubuk")!));
        foreach (var beside in (ReadOnlySpan<float>)[-22, 22])
        {
            // Starts 10 above the bar's lower end and goes up by its whole length, so the finger
            // ends 10 beyond the upper end and the position must be exactly 0. The pull down
            // mirrors this.
            Pull(client, new Vector2(bar.Center.X + beside, bar.Max.Y - 10), new Vector2(0, -bar.Height));
            Assert.Equal(0, chat.m_pScrollbar.GetCurrentPos());
            Pull(client, new Vector2(bar.Center.X + beside, bar.Y + 10), new Vector2(0, bar.Height));
            Assert.Equal(chat.m_pScrollbar.GetMaxPos(), chat.m_pScrollbar.GetCurrentPos());
        }
        // Drags beside the bar must scroll only, and neither carry nor resize the chat.
        Near(box, BoxOf(Chat));

        // The second tap falls on an input that is already open and must not clear it, so both
        // pieces arrive as one line, "Frogs? Frogs?".
        for (var tap = 0; tap < 2; tap++)
        {
            client.Click((int)lowest.X, (int)lowest.Y);
            client.Type("Frogs? ");
        }
        TapIn(client, Chat, "btn_gonder");
        client.Until(() => client.ChatLines.Any(static line => line.Contains("Frogs? Frogs?")));
        // This tap, 30 below the upper edge of the lines, is away from the lowest line and must
        // not open the input.
        client.Click((int)lowest.X, (int)lines.Y + 30);
        Assert.False(chat.IsChatMode());
    }

    [Fact]
    public void The_menu_button_is_dragged_and_sticks_to_its_usual_place()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        var home = client.Shown("btn_menu");
        var first = BoxOf(home);
        Pull(client, first.Center, new Vector2(300, 400));
        Near(first with { X = first.X + 300, Y = first.Y + 400 }, BoxOf(home));
        // After a drag the button must still answer a plain tap at its new place.
        client.Tap("btn_menu");
        Assert.True(client.Shown("menu_liste").Active);
        client.Picture("touch/hud-menu-moved");
        client.Strike(Key.Escape);
        client.Restart();
        Enter(client, "Tilda");
        Near(first with { X = first.X + 300, Y = first.Y + 400 }, BoxOf(client.Shown("btn_menu")));
        client.Restart();
        Enter(client, "Bruna", "Odo");
        Near(first, BoxOf(client.Shown("btn_menu")));
        client.Restart();
        Enter(client, "Tilda");
        // Misses the usual place on purpose: 300 - 293 leaves 7 to the right, 400 - 404 leaves 4
        // above. That is more than Near allows, so the check passes only if the button sticks to
        // its place.
        Pull(client, BoxOf(client.Shown("btn_menu")).Center, new Vector2(-293, -404));
        Near(first, BoxOf(client.Shown("btn_menu")));
        // The place it stuck to has to be kept as well, not the earlier one.
        client.Restart();
        Enter(client, "Tilda");
        Near(first, BoxOf(client.Shown("btn_menu")));
    }

    [Fact]
    public void What_is_dragged_onto_the_ring_of_skills_stays_beside_it_within_reach()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        var menu = BoxOf(client.Shown("btn_menu"));
        // The button duzen_sohbet_ac stands for a folded chat, so the chat is folded before that
        // button can be dragged.
        TapIn(client, Chat, "btn_katla");
        client.Wait(0.5f);
        PullOnto(client, "5", client.Shown("duzen_sohbet_ac"));
        // Checked at once, because the next part is dropped on the same slot.
        Assert.True(IsOnTop(client.Shown("duzen_sohbet_ac")));
        PullOnto(client, "5", Window("re_hpbar").Entity);
        PullOnto(client, "6", client.Shown("btn_menu"));
        client.Picture("touch/hud-beside-ring");
        AssertInReach();

        client.Restart();
        Enter(client, "Tilda");
        AssertInReach();
        var there = BoxOf(client.Shown("btn_menu"));
        // The pull is worked out from where the button came to rest, as that is beside the slot
        // and not on it.
        Pull(client, there.Center, menu.Center - there.Center);
        Near(menu, BoxOf(client.Shown("btn_menu")));

        void AssertInReach()
        {
            Assert.True(IsOnTop(client.Shown("btn_menu")));
            Assert.True(IsOnTop(Window("re_hpbar").Entity));
        }
    }

    [Fact]
    public void An_event_that_was_put_away_is_in_reach_also_beside_a_menu_button_at_the_ring()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        Pull(client, MiddleOf(Info, "btn_katla"), s_outOfTheWay);
        PullOnto(client, "6", client.Shown("btn_menu"));
        var entry = CGameProcedure.s_pProcMain!.m_pUIBdwEnter25!;
        entry.Show(CGameProcMain.EVENT_BDW25, 128, "Border war");
        // Puts the event's window away, which leaves a symbol to tap. With the menu button beside
        // the ring, the symbol must still find a place where the tap brings the window back.
        entry.Kucult79();
        client.Wait(1);
        client.Picture("touch/hud-event-beside-ring");
        client.Tap("mobil_etkinlik_simge");
        Assert.True(entry.m_bVisible);
    }

    [Fact]
    public void Enlarged_boxes_leave_each_other_room_beside_the_ring_also_on_a_smaller_screen()
    {
        var client = Start(ClientSetup.Phone with { Size = (2400, 1080) });
        Enter(client, "Tilda");
        Pull(client, MiddleOf(Chat, "btn_buyut"), new Vector2(1400, -500));
        Pull(client, MiddleOf(Info, "btn_buyut"), new Vector2(900, -300));
        var (chat, info) = (BoxOf(Chat), BoxOf(Info));
        AssertRoom();
        // The smaller screen squeezes both boxes, but the sizes chosen on the large one must be
        // kept, so that the way back restores chat and info.
        AppWindow.Resize(1024, 768);
        client.Wait(1);
        client.Picture("touch/hud-enlarged-then-small");
        AssertRoom();
        AppWindow.Resize(2400, 1080);
        client.Wait(1);
        Near(chat, BoxOf(Chat));
        Near(info, BoxOf(Info));

        // Besides the handles being within reach, the information must begin no further left than
        // where the chat ends.
        void AssertRoom()
        {
            Assert.True(IsOnTop(client.Shown("btn_serit")));
            Assert.True(IsOnTop(Window(Chat).Node("btn_buyut")!));
            Assert.True(IsOnTop(Window(Info).Node("btn_buyut")!));
            Assert.True(BoxOf(Info).X >= BoxOf(Chat).Max.X);
        }
    }

    [Fact]
    public void The_information_goes_back_beside_a_chat_that_has_grown_meanwhile()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        var info = BoxOf(Info);
        var grip = MiddleOf(Info, "btn_katla");
        Pull(client, grip, s_outOfTheWay);
        Pull(client, MiddleOf(Chat, "btn_buyut"), new Vector2(60, 0));
        // The handle now stands at grip plus s_outOfTheWay, so this pull of (166, 690) ends at
        // grip plus (66, 0). The chat has grown by 60, which moves the usual place by 60 too: the
        // box is let go 6 beside it and must stick there. Without sticking, the 6 would exceed
        // what Near allows.
        Pull(client, grip + s_outOfTheWay, new Vector2(66, 0) - s_outOfTheWay); // near enough to stick there
        Near(info with { X = info.X + 60 }, BoxOf(Info));
    }

    [Fact]
    public void The_information_is_carried_sideways_by_its_lines_which_scroll_up_and_down()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        for (var line = 0; line < 20; line++)
            COffline2622Window.SystemMsg($"The bell rings {line} times.");
        client.Wait(1);
        var (before, console) = (BoxOf(Info), CGameProcedure.s_pProcMain!.m_pUIMsgDlg);
        // The rows are joined into one string, so that a scroll shows as a different text while
        // the box stays the same.
        var (lines, shown) = (BoxOf(MobilPencereDuzen.Bul(Window(Info).Entity, "mobil_sohbet_surukle")!).Center, string.Join('|', WholeClient.Rows(console)));
        client.Picture("touch/information-before");
        // Almost straight up, so the lines scroll, and the 10 to the side must not move the box.
        Pull(client, lines, new Vector2(10, -110));
        client.Picture("touch/information-scrolled");
        Near(before, BoxOf(Info));
        Assert.NotEqual(shown, string.Join('|', WholeClient.Rows(console)));
        // Mostly sideways, so the box is carried; then the 60 upwards counts as well.
        Pull(client, lines, new Vector2(-240, -60));
        client.Picture("touch/information-carried");
        Near(before with { X = before.X - 240, Y = before.Y - 60 }, BoxOf(Info));
    }

    [Fact]
    public void A_wide_chat_takes_fingers_again_once_the_bag_has_pushed_the_ring_over_it_and_closed()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        // Takes the information out of the way first, so that the chat can become 400 wider.
        Pull(client, MiddleOf(Info, "btn_katla"), s_outOfTheWay);
        Pull(client, MiddleOf(Chat, "btn_buyut"), new Vector2(400, 0));
        client.Tap("btn_06");
        client.Wait(1);
        Assert.False(Shows(Chat));
        // Has to happen while the bag is open: the layout then runs with the chat hidden and the
        // ring pushed over its place. What that layout sets must not last once the bag is closed.
        CGameProcedure.s_pProcMain!.m_pUIPartyOrForce.MemberAdd(9000, "Garrow", 20, 201, 400, 400, 300, 300); // has the HUD laid out
        client.Wait(1);
        client.Tap("btn_06");
        client.Wait(1);
        Assert.True(Shows(Chat));
        // A real click on the button's place; if the chat did not take it, the mode would stay as
        // it was.
        TapIn(client, Chat, "btn_shout");
        Assert.Equal(GameDef.Q7_CHAT_SHOUT, CGameProcedure.s_pProcMain.m_pUIChatDlg.m_eChatMode);
    }

    [Fact]
    public void Messages_that_were_pulled_wide_beside_the_bag_are_not_below_the_ring_once_it_has_gone()
    {
        var client = Start(ClientSetup.Phone with { Size = (1920, 1080) });
        Enter(client, "Tilda");
        client.Tap("btn_06");
        client.Wait(1);
        // Beside the open bag there is room where the ring usually stands. The width gained here
        // must shrink again when the ring returns, or the handle would end up below it.
        Pull(client, MiddleOf(Info, "btn_buyut"), new Vector2(900, 0));
        client.Picture("touch/hud-info-wide-beside-bag");
        Assert.False(TouchJoystick.Instance!.Obscured);
        client.Tap("btn_06");
        client.Wait(1);
        client.Picture("touch/hud-info-after-bag");
        Assert.True(IsOnTop(Window(Info).Node("btn_buyut")!));
    }

    [Theory]
    [InlineData(1920)]
    [InlineData(2400)]
    public void Beside_the_bag_the_messages_leave_the_menu_free_also_when_the_chat_was_enlarged(int width)
    {
        var client = Start(ClientSetup.Phone with { Size = (width, 1080) });
        Enter(client, "Tilda");
        // The chat keeps its height from the first round, so in the second round both boxes are
        // enlarged.
        foreach (var box in (ReadOnlySpan<string>)[Chat, Info])
        {
            Pull(client, MiddleOf(box, "btn_buyut"), new Vector2(0, -500));
            client.Tap("btn_06");
            client.Wait(1);
            client.Picture($"touch/hud-bag-{width}-high-{box}");
            Assert.True(IsOnTop(client.Shown("btn_menu")));
            // Only in the first round must the information show beside the bag; with both boxes
            // enlarged it may be hidden until the bag is closed.
            Assert.True(box == Info || Shows(Info));
            client.Tap("btn_06");
            client.Wait(1);
            Assert.True(Shows(Chat) && Shows(Info));
        }
    }

    [Fact]
    public void The_joystick_stays_in_the_lower_corner_when_the_interface_gets_smaller()
    {
        var client = Start(ClientSetup.Phone);
        Enter(client, "Tilda");
        // 100 comes last, so that the way back to the full size is checked too.
        foreach (var percent in (ReadOnlySpan<int>)[80, 60, 100])
        {
            CUIOption.HostSetUIScale!(percent);
            client.Wait(1);
            client.Picture($"touch/joystick-{percent}");
            var place = TouchJoystick.Instance!.BaseScreenRect;
            // BaseScreenRect counts Y from the lower edge, unlike BoxOf, so small values mean the
            // lower left corner. The gap to each edge must stay below half the joystick's own
            // size: one 300 wide has to start before 150.
            Assert.True(place.X < place.Width / 2 && place.Y < place.Height / 2, $"at {percent} % it is at {place}");
        }
    }

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1024, 768)]
    public void The_menu_leaves_its_button_free_wherever_that_stands(int width, int height)
    {
        var client = Start(ClientSetup.Phone with { Size = (width, height) });
        Enter(client, "Tilda");
        var screen = Set.Layers[0].Rect.Size;
        // Reserved once outside the loop, because stackalloc memory is given back only when the
        // method ends.
        Span<Vector3> corners = stackalloc Vector3[4]; // from the lower left one on
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(0.3f, 0.25f), (0.5f, 0.25f), (0.65f, 0.25f), (0.3f, 0.5f), (0.5f, 0.5f), (0.65f, 0.5f)])
        {
            var button = BoxOf(client.Shown("btn_menu"));
            // The fractions give the button's target: on a layer of 1920 by 1080, (0.3, 0.25) is
            // the point (576, 270).
            Pull(client, button.Center, screen * new Vector2(x, y) - button.Center);
            client.Tap("btn_menu");
            client.Wait(0.6f);
            // Measured again, as the button may have come to rest elsewhere than asked.
            button = BoxOf(client.Shown("btn_menu"));
            var list = BoxOf(client.Shown("menu_liste"));
            client.Picture($"touch/menu-{width}-{list.X:0}-{list.Y:0}");
            // Two boxes overlap only if they do so on both axes; edges that merely touch are
            // allowed.
            Assert.False(list.X < button.Max.X && button.X < list.Max.X && list.Y < button.Max.Y && button.Y < list.Max.Y, $"{list} covers {button}");
            Assert.True(list is { X: >= -1, Y: >= -1 } && list.Max.X <= screen.X + 1 && list.Max.Y <= screen.Y + 1, $"{list} on {screen}");
            var joystick = TouchJoystick.Instance!;
            client.Shown("menu_liste").Rect!.Corners(corners);
            // Corners and BaseScreenRect both count from the lower left. As the joystick sits in
            // that corner, comparing the list's lower left corner with the joystick's upper right
            // one is enough to tell an overlap, and Obscured must be true in just that case.
            Assert.Equal(corners[0].X < joystick.BaseScreenRect.Max.X && corners[0].Y < joystick.BaseScreenRect.Max.Y, joystick.Obscured);
            client.Tap("btn_menu");
            client.Wait(0.3f);
            Assert.False(joystick.Obscured);
        }
    }

    [Theory]
    [InlineData(1920, 1080, 0, 0, "EN")]
    [InlineData(2400, 1080, 100, 0, "TR")]
    [InlineData(2400, 1080, 0, 100, "EN")]
    [InlineData(1024, 768, 0, 0, "TR")]
    public void Nothing_lies_on_another_part_or_below_the_cut_out(int width, int height, int left, int right, string language)
    {
        var client = Start(ClientSetup.Phone with { Size = (width, height), Language = language, CutOut = (left, right) });
        Enter(client, "Tilda");
        for (var quest = 100; quest <= 103; quest++)
            CUIQuest.s_Quests[quest] = QuestState.InProgress;
        // The quests were written straight into the table, so the tip has to be told to read them.
        COffline2622QuestMiniTip.Refresh25();
        var party = CGameProcedure.s_pProcMain!.m_pUIPartyOrForce;
        for (var i = 0; i < 8; i++)
            party.MemberAdd(9000 + i, "Garrow" + i, 20, 201, 400 - i * 40, 400, 100 + i * 20, 300);
        client.Wait(2);
        // Two cases share the size 2400x1080; the suffix keeps the second from writing over the
        // pictures of the first.
        var name = $"touch/places-{width}x{height}{(right > 0 ? "-right" : "")}";
        client.Picture(name);
        // ToList matters: Faults examines the windows only when it is enumerated, which would
        // otherwise happen after the boxes have been folded.
        var faults = Faults().ToList();
        TapIn(client, Chat, "btn_katla");
        TapIn(client, Info, "btn_katla");
        client.Tap("btn_srv");
        client.Wait(1);
        client.Picture(name + "-folded");
        client.Tap("btn_srv");
        client.Wait(1);
        faults.AddRange(Faults());
        client.Tap("btn_menu");
        client.Picture(name + "-menu");
        // The whole HUD is smaller at 4:3.
        faults.RemoveAll(fault => TouchExceptions.Allows(fault) || width * 3 <= height * 4 && fault.Contains("for a finger", StringComparison.Ordinal));
        // Faults of both states are gathered and reported together; Distinct drops those found
        // open as well as folded. The allowance for small buttons covers 1024 by 768, where 1024 *
        // 3 equals 768 * 4, and no wider screen.
        if (faults.Count > 0)
            Assert.Fail(string.Join('\n', faults.Distinct()));
    }

    /// <summary>
    /// The party must stand from the start where it will stand beside a quest tip, so that it does
    /// not jump when the first quest is taken.
    /// </summary>
    [Fact]
    public void A_party_stands_in_its_place_before_the_first_quest()
    {
        var client = Start(ClientSetup.Phone with { Size = (1920, 1080) });
        Enter(client, "Tilda");
        for (var i = 0; i < 8; i++)
            CGameProcedure.s_pProcMain!.m_pUIPartyOrForce.MemberAdd(9000 + i, "Garrow" + i, 20, 201, 400, 400, 300, 300);
        client.Wait(1);
        client.Picture("touch/places-first-party");
        var first = BoxOf("re_party");

        CUIQuest.s_Quests[100] = QuestState.InProgress;
        COffline2622QuestMiniTip.Refresh25();
        client.Wait(1);
        // Shows that the tip really has something to display; otherwise equal boxes would prove
        // nothing.
        Assert.True(COffline2622QuestMiniTip.HasEntries);
        Near(BoxOf("re_party"), first);
    }

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(2400, 1080)]
    [InlineData(1024, 768)]
    public void Nothing_covers_a_member_of_a_full_party(int width, int height)
    {
        var client = Start(ClientSetup.Phone with { Size = (width, height) });
        Enter(client, "Tilda");
        for (var quest = 100; quest <= 103; quest++)
            CUIQuest.s_Quests[quest] = QuestState.InProgress;
        COffline2622QuestMiniTip.Refresh25();
        for (var i = 0; i < 8; i++)
            CGameProcedure.s_pProcMain!.m_pUIPartyOrForce.MemberAdd(9000 + i, "Garrow" + i, 20, 201, 400, 400, 300, 300);
        // A private message from another player, fed in as a packet, opens a whisper window, one
        // more part that must stay off the members.
        client.Hear(new PacketWriter().U8(Packets.WIZ_CHAT).U8(GameDef.Q7_CHAT_PRIVATE).U8(2).I32(77).Text8("Cleo").Text16("Where are you all?"));
        client.Wait(1);
        client.Picture($"touch/party-free-{width}");
        AssertMembersFree();
        TapIn(client, Chat, "btn_katla");
        TapIn(client, Info, "btn_katla");
        client.Picture($"touch/party-free-{width}-folded");
        AssertMembersFree();
        client.Tap("duzen_sohbet_ac");
        client.Tap("duzen_bilgi_ac");
        client.Wait(0.5f);
        // The whisper window is hidden first, so the last check is about the enlarged chat.
        COffline2622Whisper.s_Windows[0].SetVisible(false);
        Pull(client, MiddleOf(Chat, "btn_buyut"), new Vector2(0, -400));
        client.Picture($"touch/party-free-{width}-chat");
        AssertMembersFree();
    }

    [Theory]
    [InlineData(1920, 0, "EN")]
    [InlineData(2400, 100, "TR")]
    public void A_pet_and_several_monsters_to_hunt_find_room(int width, int left, string language)
    {
        var client = Start(ClientSetup.Phone with { Size = (width, 1080), Language = language, CutOut = (left, 0) });
        Enter(client, "Tilda");
        COffline2622Pet.Update(isOut: true, "Wilhelmina", 12, 410, 510, 6300, 42, 100, COffline2622Pet.MODE_ATTACK);
        var hunt = COffline2622Genie.s_pInstance!;
        // The targets are written into the fields directly, so the bar shows them only after
        // RefreshBar.
        for (var row = 0; row < 3; row++)
            (hunt.m_bTarget[row], hunt.m_szTarget[row]) = (true, "Reed Wolf");
        hunt.m_iPresetRows = 3;
        hunt.RefreshBar();
        client.Wait(1);
        client.Picture($"touch/places-pet-{width}");
        var faults = Faults().Where(fault => !TouchExceptions.Allows(fault)).Distinct().ToArray();
        if (faults.Length > 0)
            Assert.Fail(string.Join('\n', faults));

        client.Tap("btn_change");
        Assert.True(COffline2622Pet.s_pHotkey!.m_bVertical);
        // The tap must reach the pet's bar, which then opens the pet's own window; the pattern
        // below also fails if that window was never made.
        TapIn(client, "re_pet_hpbar", "Progress_HP");
        Assert.True(COffline2622PetWindow.s_pInstance is { m_bVisible: true });
    }

    /// <summary>
    /// Needs a party of eight, since it looks up the rows Base_Party0 to Base_Party7. The party's
    /// window is not compared with itself, and the HUD's window is replaced by its children, as its
    /// own box says nothing about where its buttons are. Windows tied to the world or fully
    /// transparent do not count.
    /// </summary>
    private static void AssertMembersFree()
    {
        var others = Set.OpenWindows.Where(static window => window.Id.Value is not ("re_party" or MobilRefHud.HudId) && !window.IsWorldAnchored && window.Entity.Get<GuiGroup>() is not { Alpha: 0 })
            .Select(static window => window.Entity).ToList();
        foreach (var part in Window(MobilRefHud.HudId).Entity)
            others.Add(part);
        foreach (var other in others.Where(static other => other.ActiveInTree))
        {
            var box = BoxOf(other);
            if (box.Width > Set.DesignW * 0.9f) // the layer of the buttons over townsfolk, which make way
                continue;
            for (var row = 0; row < 8; row++)
            {
                var member = BoxOf(Window("re_party").Node($"Base_Party{row}")!);
                // An overlap counts only if it is deeper than 1 on both axes, so parts that stand
                // edge to edge pass in spite of rounding.
                Assert.False(box.X < member.Max.X - 1 && member.X < box.Max.X - 1 && box.Y < member.Max.Y - 1 && member.Y < box.Max.Y - 1, $"{other.Name} at {box} covers member {row} at {member}");
            }
        }
    }

    /// <summary>
    /// Picks the visible HUD windows at the call, but examines them one by one and against each
    /// other only while the result is enumerated. Callers must enumerate before they change the
    /// HUD.
    /// </summary>
    private static IEnumerable<string> Faults()
    {
        UiWindow[] open = [.. Set.OpenWindows.Where(window => MobilRefHud.Instance!.IsHudPart(window) && window.Entity.ActiveInTree && window.Entity.Get<GuiGroup>() is not { Alpha: 0 })];
        return open.SelectMany(TouchFaults.Of).Concat(TouchFaults.Between(open));
    }

    // Whether a finger in the middle of an object gets it.
    private static bool IsOnTop(Entity node) => GuiEvents.Current!.Top(Thumbs.Middle(node))?.IsUnder(node) == true;

    private static void AssertLinesIn(CUIConsole console, string box)
    {
        var lines = console.m_ppUILines.Where(line => line.m_szString.Length > 0).ToArray();
        // Assert.All passes on an empty set, so a console without text has to fail here.
        Assert.NotEmpty(lines);
        var around = BoxOf(box);
        Assert.All(lines, line =>
        {
            Assert.True(PortBridge.Current!.TryGetNode(line, out var shown));
            var at = BoxOf(shown);
            Assert.True(around.Contains(at.Min) && around.Contains(at.Max), $"{line.m_szString}: {at} in {around}");
        });
    }

    private static void Enter(WholeClient client, string character, string account = WholeClient.Account)
    {
        client.EnterWorld(character, account);
        client.Wait(1);
    }

    /// <summary>
    /// Single throws if no open window has the id, or more than one, so a missing window fails here
    /// and not in a later comparison.
    /// </summary>
    private static UiWindow Window(string id) => Set.OpenWindows.Single(window => window.Id.Value == id);

    /// <summary>
    /// A folded or hidden box is still among the open windows and still has its place; only its
    /// alpha of 0 tells that it is not seen.
    /// </summary>
    private static bool Shows(string id) => Window(id).Entity.Get<GuiGroup>()!.Alpha > 0;

    private static RectF BoxOf(string id) => BoxOf(Window(id).Entity);

    /// <summary>
    /// Measured against the first layer whatever the node's parent is, so boxes from different
    /// windows can be compared.
    /// </summary>
    private static RectF BoxOf(Entity node) => MobilPencereDuzen.Yer(node, Set.Layers[0].Entity);

    private static Vector2 MiddleOf(string window, string node) => BoxOf(Window(window).Node(node)!).Center;

    private static void TapIn(WholeClient client, string window, string node)
    {
        var at = MiddleOf(window, node);
        client.Click((int)at.X, (int)at.Y);
        client.Wait(0.3f);
    }

    /// <summary>
    /// Pulls from centre to centre, so the part is let go right on top of the slot.
    /// </summary>
    private static void PullOnto(WholeClient client, string slot, Entity part) =>
        Pull(client, BoxOf(part).Center, BoxOf(Thumbs.Part(slot)).Center - BoxOf(part).Center);

    private static void Pull(WholeClient client, Vector2 from, Vector2 by)
    {
        // Start and end are cut to whole pixels separately, so the way can differ from by by
        // almost one: from 100.6 by 60.5 the finger goes from 100 to 161, which is 61.
        client.Drag((int)from.X, (int)from.Y, (int)(from.X + by.X), (int)(from.Y + by.Y));
        client.Wait(0.5f);
    }

    // A finger knows whole pixels of the screen, which are a little larger.
    private static void Near(RectF expected, RectF actual)
    {
        const float pixels = 3;
        // Comparing both corners covers place and size at once. The limit is the straight
        // distance: off by (2, 2) is 2.83 and passes, off by (3, 1) is 3.16 and fails.
        if (Vector2.Distance(expected.Min, actual.Min) > pixels || Vector2.Distance(expected.Max, actual.Max) > pixels)
            Assert.Fail($"Expected {expected}, but it is {actual}.");
    }

    private WholeClient Start(ClientSetup setup) => _client = new WholeClient(setup).Start();
}
