/*
 * Enters the world at many window sizes and checks by geometry that the parts of the HUD stay on
 * the screen, apart from one another and out of the way of the mouse, and that they keep or give
 * up the places they were dragged to. Most tests call Fill to put up a crowded fight, change
 * something, wait for the layout to settle and call AssertAllApart. Both that check and the
 * measuring tests rest on Drawn, which reduces a window to the controls that show something, so a
 * window's empty area counts as free. The windows are read from static managers after the client
 * has entered the world.
 */
namespace Velquor.Tests.Practice;

/// <summary>The HUD as a whole.</summary>
public sealed class HudLayoutTests
{
    private const int Buffs = 8;

    private static CGameProcMain Game => CGameProcedure.s_pProcMain!;

    // A stall's goods and the signs over heads hang in the world, behind every part.
    private static IEnumerable<CQ7UIBase> Windows =>
        CGameProcedure.s_pUIMgr!.m_Children.Where(window => window is not (CUIMerchantItemDisplay or COffline2622QuestMarks));

    [Theory]
    [InlineData(1024, 768, "EN")]
    [InlineData(1024, 768, "TR")]
    [InlineData(1920, 1080, "EN")]
    [InlineData(1920, 1080, "TR")]
    [InlineData(2400, 1080, "EN")]
    [InlineData(2400, 1080, "TR")]
    public void No_part_covers_another_or_leaves_the_screen(int width, int height, string language)
    {
        using var client = new WholeClient(new ClientSetup { Size = (width, height), Language = language, IsLively = true }).Start();
        client.EnterWorld();
        Fill(client);
        client.Picture($"hud/{width}x{height}-{language}");
        // The layout is checked in three states that build on each other: as it comes, with the
        // hotkey bar turned level by btn_change and night fallen, and then with a second hotkey
        // bar.
        AssertAllApart();

        client.Click("btn_change");
        Assert.False(Game.m_pUIHotKeyDlg.m_bVertical25);
        client.Server.World.Sky.SetTime(0, 0);
        client.Wait(5);
        client.Picture($"hud/{width}x{height}-{language}-night");
        AssertAllApart();

        client.Click("btn_open");
        Assert.Equal(2, COffline2622HotkeyBar.Count);
        client.Picture($"hud/{width}x{height}-{language}-bars");
        AssertAllApart();
    }

    [Theory]
    [InlineData(1280, 800)]
    [InlineData(1920, 1080)]
    public void As_they_come_the_parts_leave_three_quarters_of_the_picture(int width, int height)
    {
        // One point stands for 4 by 4 pixels. At 1280 by 800 that makes 320 * 200 = 64,000 points,
        // of which at least 48,000 must be free.
        const int Step = 4;
        // Fill is left out on purpose here, since the share is measured on the HUD a player meets,
        // plus one quest.
        using var client = new WholeClient(new ClientSetup { Size = (width, height), IsLively = true }).Start();
        client.EnterWorld();
        client.Until(() => CGameBase.s_pOPMgr!.m_NPCs.Count > 0 && CMobil25.Known && CGorevKapat79.Etkin);
        client.Hear(PacketWriter.Of(Packets.WIZ_QUEST).U8(1).U16(1).U16(100).U8(QuestState.InProgress));
        client.Wait(5);
        client.Picture($"hud/share-{width}x{height}");
        Assert.True(COffline2622QuestMiniTip.s_pInstance!.m_bVisible);

        var screen = CQ7Base.s_CameraData.vp;
        var parts = Windows.SelectMany(window => Drawn(window).Select(control => (Window: window, At: control.m_rcRegion))).ToList();
        // A point counts once, for the first part found on it, even where parts overlap. When none
        // is found, Find gives the default tuple, whose window is null, and the point falls under
        // the empty name.
        var places =
            from x in Enumerable.Range(0, screen.Width / Step).Select(i => i * Step)
            from y in Enumerable.Range(0, screen.Height / Step).Select(i => i * Step)
            select parts.Find(part => x >= part.At.left && x < part.At.right && y >= part.At.top && y < part.At.bottom).Window?.GetType().Name ?? "";
        var shares = places.CountBy(static name => name).ToDictionary(count => count.Key, count => (float)count.Value * Step * Step / (screen.Width * screen.Height));
        // On failure the share of each kind of window is listed, which shows what has grown.
        Assert.True(shares[""] >= 0.75f, string.Join('\n', shares.Select(share => $"{share.Key} {share.Value:P1}")));
    }

    [Theory]
    [InlineData("rage", 710)]
    [InlineData("moon war", 640)]
    [InlineData("border war", 840)]
    [InlineData("tower", 950)]
    [InlineData("tournament", 960)]
    [InlineData("siege", COffline2622Siege.ZONE_MIRVANE)]
    public void What_an_event_shows_keeps_clear_of_the_other_parts(string name, int zone)
    {
        using var client = new WholeClient(new ClientSetup { Size = (1024, 768), IsLively = true }).Start();
        client.EnterWorld();
        Fill(client);
        (CGameBase.s_pPlayer!.m_InfoExt.iZoneCur, CGameBase.s_pPlayer.m_InfoBase.iLevel) = (zone, 60);
        // Each case hears the same five messages, so what differs between the cases comes from the
        // zone set above and, for the siege, from the steps below.
        client.Hear(PacketWriter.Of(Packets.WIZ_KELVARET).U8(2).U32(600));
        client.Hear(PacketWriter.Of(Packets.WIZ_MAP_EVENT).U8(2).U16(1250).U16(980));
        client.Hear(PacketWriter.Of(Packets.WIZ_EVENT).U8(3).U32(1250).U32(980));
        client.Hear(PacketWriter.Of(Packets.WIZ_EVENT).U8(35).Skip(2).U16(1).U16(0).I32(600).U32(0));
        client.Hear(PacketWriter.Of(Packets.WIZ_BATTLE_EVENT).U8(18).U8(0).U16(12).U16(9).U32(600));
        if (COffline2622Siege.InMirvane)
        {
            client.Click("btn_NpcListopen");
            COffline2622Siege.OnTimer25(600);
            AssertAllApart();
            (COffline2622Siege.s_pWindow!.m_bVisible, COffline2622Siege.s_pSituation!.m_bVisible) = (true, false);
        }
        client.Wait(1);
        client.Picture($"hud/event {name}");
        AssertAllApart();
    }

    [Fact]
    public void The_open_list_of_events_has_room()
    {
        using var client = new WholeClient(new ClientSetup { Size = (1024, 768), IsLively = true }).Start();
        client.EnterWorld();
        Fill(client);
        // Fill seats a full party; it is dismissed so that the list is checked for room alone. The
        // next test has a party and the list together.
        Game.m_pUIPartyOrForce.MemberDestroy();
        CUIScheduler25.Toggle25();
        client.Wait(1);
        client.Picture("hud/events");
        AssertAllApart();
    }

    [Fact]
    public void A_party_makes_way_for_the_open_list_of_events()
    {
        using var client = new WholeClient(new ClientSetup { Size = (1280, 800) }).Start();
        client.EnterWorld();
        var party = Game.m_pUIPartyOrForce;
        // Seat 0 has the player's own number and seat 1 a number 100 higher, so the party holds
        // the player and one other.
        for (var seat = 0; seat < 2; seat++)
            party.MemberAdd(CGameBase.s_pPlayer!.IDNumber() + 100 * seat, $"Member{seat}", 5, 201, 60, 100, 40, 100);
        client.Wait(1);
        var top = party.m_rcRegion.top;
        // A double click opens the list, and the single click near the end closes it again.
        client.DoubleClick(client.Find("btn_normal"));
        client.Wait(1);
        client.Picture("hud/events-and-party");
        Assert.True(party.m_rcRegion.top >= CUIScheduler25.List!.m_rcRegion.bottom);
        COffline2622InfoColumn.SetFlash(2, 20, 30); // pushes the list down
        client.Wait(1);
        // The party must follow the list's present bottom edge, not just make room once when the
        // list opens.
        Assert.True(party.m_rcRegion.top >= CUIScheduler25.List!.m_rcRegion.bottom);
        COffline2622InfoColumn.SetFlash(0, 0, 0);
        client.Wait(1);
        client.Click("btn_normal");
        client.Wait(1);
        // With the flash cleared and the list closed nothing pushes the party, so it must be back
        // exactly where it began.
        Assert.Equal(top, party.m_rcRegion.top);
    }

    [Fact]
    public void No_part_takes_the_mouse_where_it_shows_nothing()
    {
        const int Step = 12, Margin = 10;
        using var client = new WholeClient(new ClientSetup { Size = (1024, 768), IsLively = true }).Start();
        client.EnterWorld();
        Fill(client);
        var faults =
            from window in CGameProcedure.s_pUIMgr!.m_Children
            where window.m_bVisible
            let shown = Drawn(window).Select(control => control.m_rcRegion).ToList()
            from x in Enumerable.Range(0, window.GetWidth() / Step).Select(i => window.m_rcRegion.left + i * Step)
            from y in Enumerable.Range(0, window.GetHeight() / Step).Select(i => window.m_rcRegion.top + i * Step)
            where !shown.Exists(at => x > at.left - Margin && x < at.right + Margin && y > at.top - Margin && y < at.bottom + Margin)
            where (window.MouseProc(0, new _POINT(x, y), new _POINT(x, y)) & Q7UIDef.UI_MOUSEPROC_INREGION) != 0
            select window.GetType().Name;
        Assert.Empty(faults.Distinct().ToList());
    }

    [Fact]
    public void The_parts_follow_the_size_of_the_window_and_the_frame()
    {
        using var client = new WholeClient(new ClientSetup { Size = (2400, 1080), IsLively = true }).Start();
        client.EnterWorld();
        Fill(client);
        // The window starts large, shrinks and grows again, so that a place squeezed by the small
        // size must not stay behind in the large one.
        foreach (var (width, height) in new[] { (1024, 768), (2400, 1080) })
        {
            AppWindow.Resize(width, height);
            client.Wait(1);
            AssertAllApart();
        }

        // The flag, the host and the layout are told in this order, so that RelayoutHud already
        // works with the frame switched on.
        CHudPos25.s_bFrameEnabled25 = true;
        UiHost.SetHudFrame(true);
        UiHost.RelayoutHud();
        client.Server.World.Sky.SetTime(0, 0);
        client.Wait(5);
        client.Picture("hud/framed-by-night");
        AssertAllApart();
        // If the frame had no width, the comparison of edges below could pass with a taskbar that
        // ignores it.
        Assert.True(CHudPos25.FrameL > 0);
        Assert.Equal((CHudPos25.FrameL, CHudPos25.FrameR), (Game.m_pUITaskbar25!.m_rcRegion.left, Game.m_pUITaskbar25.m_rcRegion.right));
    }

    [Fact]
    public void They_keep_apart_after_the_window_was_tall_and_the_interface_smaller()
    {
        using var client = new WholeClient(new ClientSetup { Size = (1000, 1400), IsLively = true }).Start();
        client.EnterWorld();
        Fill(client);
        // Each smaller scale is followed by 100 again, so both shrinking and growing are tried at
        // both sizes, after a start in a tall window.
        foreach (var (width, height, percent) in new[] { (1920, 1080, 100), (1920, 1080, 70), (1920, 1080, 100), (1024, 768, 80), (1024, 768, 100) })
        {
            AppWindow.Resize(width, height);
            CUIOption.HostSetUIScale!(percent);
            client.Wait(1);
            client.Picture($"hud/then-{width}x{height}-{percent}");
            AssertAllApart();
        }
    }

    [Fact]
    public void They_keep_apart_when_the_state_bar_comes_back()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        foreach (var shows in new[] { 0, 1 })
        {
            COption25.Change("SubHpBar/MainHpbar", shows);
            CUIQuenbyHelper25.SaveAndApplyAll25();
            // The width differs by one pixel between the rounds, so each Resize is a real change
            // of size while the bar is hidden or shown.
            AppWindow.Resize(1229 + shows, 768);
            client.Wait(1);
            AssertAllApart();
        }
        // The first half switches the bar in a running client. This half restarts with the bar
        // hidden, so its first appearance comes after the other parts have been laid out.
        COption25.Change("SubHpBar/MainHpbar", 0);
        CUIQuenbyHelper25.SaveAndApplyAll25();
        client.Restart();
        client.EnterWorld();
        COption25.Change("SubHpBar/MainHpbar", 1);
        CUIQuenbyHelper25.SaveAndApplyAll25();
        client.Wait(1);
        client.Picture("hud/bar-again");
        AssertAllApart();
    }

    [Fact]
    public void They_keep_apart_when_the_map_unfolds_in_a_window_of_another_size()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.Strike(Key.N);
        // The size changes while the map is folded, so a place worked out before folding is out of
        // date when it unfolds.
        AppWindow.Resize(1300, 800);
        client.Wait(1);
        AssertAllApart();
        client.Strike(Key.N);
        client.Wait(1);
        client.Picture("hud/map-again");
        AssertAllApart();
    }

    [Fact]
    public void They_keep_apart_on_a_narrow_screen_without_the_information_window()
    {
        using var client = new WholeClient(new ClientSetup { Size = (1059, 795), IsLively = true }).Start();
        client.EnterWorld();
        Fill(client);
        COption25.Change("UserOption/HideInfo", 1);
        CUIQuenbyHelper25.SaveAndApplyAll25();
        client.Wait(1);
        client.Picture("hud/no-information");
        AssertAllApart();
    }

    [Fact]
    public void Moved_parts_stay_where_each_character_left_them_until_the_layout_is_reset()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var usual = Places();
        var strip = Game.m_pUIMiniMap25!.GetChildByID("btn_StateBar")!.GetPos();
        // The strip is held 8 pixels inside its corner and pulled 400 to the right and 100 down.
        client.Drag(strip.x + 8, strip.y + 8, strip.x + 408, strip.y + 108);
        Game.m_pUIChatDlg.MoveOffset(90, -120);
        // MoveOffset stands in for a drag of the chat, so the place is saved by hand; ChatPlace25
        // then arranges what belongs to the chat.
        CHudPos25.Save(CHudPos25.CHAT, Game.m_pUIChatDlg);
        Game.ChatPlace25();
        var moved = Places();
        // The message window is among the places and was not moved itself, so this also shows that
        // it follows the chat.
        Assert.All(usual.Zip(moved), place => Assert.NotEqual(place.First, place.Second));

        client.Restart();
        client.EnterWorld("Odo", "Sedge");
        // Another character must find the usual places, which shows that they are saved for each
        // character and not for the whole game.
        Assert.Equal(usual, Places());

        client.Restart();
        client.EnterWorld();
        Assert.Equal(moved, Places());
        Game.ParseChattingCommand("/hudreset");
        Assert.Equal(usual, Places());

        // The windows are looked up at each call, because those from before a restart no longer
        // belong to the running game.
        static _POINT[] Places() => [Game.m_pUIMiniMap25!.GetPos(), Game.m_pUIChatDlg.GetPos(), Game.m_pUIMsgDlg.GetPos()];
    }

    [Fact]
    public void Whatever_was_dragged_goes_back_when_the_layout_is_reset()
    {
        using var client = new WholeClient(new ClientSetup { Size = (1920, 1080), IsLively = true }).Start();
        client.EnterWorld();
        COption25.Change("SubHpBar/ViewOnOff", 1);
        // The small bar does not move while its place is locked, and then the check that each part
        // has moved would fail.
        COption25.Change("SubHpBar/PosLock", 0);
        CUIQuenbyHelper25.SaveAndApplyAll25();
        Fill(client);
        client.Say("/drop");
        client.Until(() => COffline2622DropSearch.s_pInstance is { m_bVisible: true });
        var effect = Game.m_pUIStateBarAndMiniMap.m_pMagic[0].pIcon;
        CQ7UIBase[] parts = [COffline2622DropSearch.s_pInstance!, COffline2622Genie.s_pBar!, COffline2622QuestMiniTip.s_pInstance!, COffline2622SubHpBar.s_pInstance!, effect];
        var usual = Places();
        var (x, y) = WholeClient.Middle(effect);
        client.Drag(x, y, x - 60, y + 200);
        // The effect is last in the list and left out here: it was pulled by its middle above,
        // while the others are held by their movable strip.
        foreach (var part in parts[..^1])
        {
            var strip = part.m_rcMovable;
            // This moves the part by 40 to the left and 30 down.
            client.Drag(strip.left + 8, strip.top + 6, strip.left - 32, strip.top + 36);
            // The pointer goes away from the part and some time passes, so that the next drag
            // begins on its own.
            client.Point(700, 500);
            client.Wait(0.5f);
        }
        client.Picture("hud/reset-1-dragged");
        Assert.All(usual.Zip(Places()), place => Assert.NotEqual(place.First, place.Second));

        Game.ParseChattingCommand("/hudreset");
        client.Wait(1);
        client.Picture("hud/reset-2-back");
        Assert.Equal(usual, Places());

        _POINT[] Places() => [.. parts.Select(part => part.GetPos())];
    }

    [Fact]
    public void What_is_dragged_to_the_edge_stays_within_reach_and_pushes_nothing_off_the_screen()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        Fill(client);
        var screen = CQ7Base.s_CameraData.vp;
        foreach (var part in (CQ7UIBase[])[COffline2622Genie.s_pBar!, COffline2622QuestMiniTip.s_pInstance!])
        {
            var strip = part.m_rcMovable;
            // The drag ends 40 pixels below the screen, so the part has to be stopped at the edge.
            // Sideways it follows freely: held 8 pixels in, its left side comes to about 8 left of
            // the middle.
            client.Drag(strip.left + 8, strip.top + 6, screen.Width / 2, screen.Height + 40);
            client.Point(300, 300);
            client.Wait(0.5f);
            Assert.InRange(part.m_rcRegion.left, screen.Width / 2 - 20, screen.Width / 2);
        }
        client.Picture("hud/dragged-down");
        // Both parts were pulled to the same place, so one may push the other; the check covers
        // the controls of the other windows as well.
        Assert.All(Windows.SelectMany(Drawn), control => Assert.InRange(control.m_rcRegion.bottom, 0, screen.Height));
    }

    // All that can stand on the screen during a fight. The bonus's notice lies over the side column until it is closed.
    private static void Fill(WholeClient client)
    {
        client.Until(() => CGameBase.s_pOPMgr!.m_NPCs.Count > 0 && CMobil25.Known && CGorevKapat79.Etkin); // which follows the server's own quests
        var own = CGameBase.s_pPlayer!;
        // The nearest NPC is selected so that the target bar shows.
        Game.TargetSelect(CGameBase.s_pOPMgr!.m_NPCs.Select(entry => entry.Value).MinBy(npc => npc.Distance(own.Position())));
        var skills = Enumerable.Range(0, CGameBase.s_pTbl_Skill.GetSize()).Select(i => CGameBase.s_pTbl_Skill.GetIndexedData(i)!);
        foreach (var skill in skills.Take(Buffs))
            Game.m_pUIStateBarAndMiniMap.AddMagic(skill, 600);
        client.Hear(PacketWriter.Of(Packets.WIZ_PREMIUM).U8(1).U8(2).U8(7).U16(700).U8(5).U16(20).U8(7));
        client.Hear(PacketWriter.Of(Packets.WIZ_PREMIUM).U8(2).U8(1).U32(600));
        client.Hear(PacketWriter.Of(Packets.WIZ_NOTICE).U8(4).U8(1).Text16("Exp +50").Text16("remaining time 30"));
        for (var seat = 0; seat < CUIPartyOrForce.Rows; seat++) // as its leader, who has the commander's bar
            Game.m_pUIPartyOrForce.MemberAdd(own.IDNumber() + 100 * seat, $"Member{seat}", 5, 201, 60, 100, 40, 100);
        // The count of 6 must match the quests from 100 up to and including 105 that are appended
        // below.
        var quests = PacketWriter.Of(Packets.WIZ_QUEST).U8(1).U16(6);
        for (ushort quest = 100; quest <= 105; quest++)
            quests.U16(quest).U8(QuestState.InProgress);
        client.Hear(quests);
        client.Hear(PacketWriter.Of(Packets.WIZ_PET).U8(1).U8(5).U8(1).U16(0).U32(1).Text16("Clicker").U8(0).U8(7).U16(42)
            .U16(100).U16(80).U16(50).U16(40).I16(9000).U16(130).U16(60).Skip(6));
        client.Wait(2);
        Assert.True(COffline2622QuestMiniTip.s_pInstance!.m_bVisible);
        // This comes after the wait, when the notice has been put up; hidden earlier, it could
        // open again.
        Game.m_pUINotice.SetVisible(false);
        // 200 wide letters make a text that a narrow window cannot hold in full.
        COffline2622TopNotice.Set(new string('W', 200));
        client.Wait(1);
    }

    private static void AssertAllApart()
    {
        var screen = CQ7Base.s_CameraData.vp;
        var drawn = Windows
            .SelectMany(window => Drawn(window).Select(control => (Window: window, Name: $"{window.GetType().Name}/{control.m_szID}", At: control.m_rcRegion)))
            .ToList();
        // The right and bottom edges lie just outside a control, so a control may end exactly at
        // the screen's width or height.
        var outside = drawn.Where(one => one.At.left < 0 || one.At.top < 0 || one.At.right > screen.Width || one.At.bottom > screen.Height);
        var covering =
            from one in drawn
            from other in drawn.TakeWhile(other => other.Window != one.Window)
            where one.At.left < other.At.right && other.At.left < one.At.right && one.At.top < other.At.bottom && other.At.top < one.At.bottom
            group $"{other.Name} {other.At} covers {one.Name} {one.At}" by (one.Window, other.Window) into pair
            select pair.First();
        string[] faults = [.. outside.Select(one => $"{one.Name} {one.At} leaves the screen"), .. covering];
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// A hidden control hides its children too. A picture, button, progress bar or text that is not
    /// empty counts as a whole if it has a width, and is not looked into further. Anything else, an
    /// empty text included, shows nothing itself and is replaced by what its children draw.
    /// </summary>
    private static IEnumerable<CQ7UIBase> Drawn(CQ7UIBase control) =>
        !control.m_bVisible ? []
        : control is CQ7UIImage or CQ7UIButton or CQ7UIProgress or CQ7UIString { m_szString.Length: > 0 } && control.GetWidth() > 0 ? [control]
        : control.m_Children.SelectMany(Drawn);
}
