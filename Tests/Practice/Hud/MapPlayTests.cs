/*
 * Checks the minimap, the zone map and the quest map against the world they depict, and the
 * walking that starts from them. Most checks turn a control's pixels into metres by the width of
 * the zone, or the other way round, and allow a few pixels of error. Map x runs right from the
 * left edge and z runs up from the bottom, while screen and texture coordinates run down, hence
 * the reversed vertical sums. Helpers enter the world, compare both maps with the player's place,
 * find an NPC's mark and catch what the minimap overlay draws.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>The minimap and the zone map, in the practice server's world.</summary>
public sealed class MapPlayTests
{
    /// <summary>
    /// Looked up at each use, so a test that restarts the client does not hold on to a bar from
    /// before.
    /// </summary>
    private static CUIStateBar Bar => CGameProcedure.s_pProcMain!.m_pUIStateBarAndMiniMap;

    /// <summary>
    /// Needs the map to exist already; the tests open it before they read this.
    /// </summary>
    private static COffline2622GlobalMap Map => COffline2622GlobalMap.s_pInstance!;

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void Both_maps_show_both_zones_and_where_the_player_is(string language)
    {
        using var client = Enter(language);
        ShowMaps(client, @"Minimap\heron_flats.dxt", $"flats-{language}");

        var world = client.Server.World;
        world.Travel.Send(world.Players.InWorld.Single(), world.Zones[1], new Spot(126, 100));
        // Asks both sides: the client must have changed its zone and the server must have the
        // player in play again.
        client.Until(() => s_pPlayer!.m_InfoExt.iZoneCur == 710 && world.Players.InWorld.Any(player => player.Stage == Stage.Playing));
        ShowMaps(client, @"Minimap\drowned_wood.dxt", $"wood-{language}");
    }

    [Fact]
    public void Both_maps_of_a_quest_mark_whom_it_leads_to()
    {
        using var client = new WholeClient().Start();
        client.EnterFullWorld();
        client.TakeQuest(QuestSteps.Nan, QuestSteps.Errand);
        client.Strike(Key.M);
        client.Wait(1);
        client.Picture("bars/map-quest");
        var guard = AssertMarked(NpcSteps.Guard);

        COffline2622QuestMap.ShowQuest(QuestSteps.Errand, NpcSteps.Guard, 21);
        var window = COffline2622QuestMap.s_pInstance!;
        var (picture, point) = (window.Find<CQ7UIImage>("img_map")!, window.Find("img_point")!);
        client.Until(() => point.m_bVisible);
        var (shown, spot, part, size) = (picture.m_rcRegion, point.m_rcRegion, picture.m_frcUVRect, ACT_WORLD!.GetWidthByMeterWithTerrain());
        // The middle of the point as a share of the picture, 0 to 1 from its left and top.
        var (across, down) = (((spot.left + spot.right) / 2f - shown.left) / picture.GetWidth(), ((spot.top + spot.bottom) / 2f - shown.top) / picture.GetHeight());
        Assert.Equal(guard.x, size * across, 2 * size / picture.GetWidth());
        // The picture may show only a part of the texture's height, so the share is first taken
        // into that part and then reversed. With a part from 0.25 to 0.75 and a share of 0.5, 1 -
        // 0.25 - 0.25 gives half the zone. The tolerance is two pixels of the picture.
        Assert.Equal(guard.z, size * (1 - part.top - down * (part.bottom - part.top)), 2 * size / picture.GetHeight());
    }

    [Fact]
    public void The_map_marks_who_takes_the_first_class_as_the_hint_of_level_ten_names_him()
    {
        const short vorlane = 13004;
        using var pupil = new Pupil(level: 10);
        pupil.LogInAgain();
        pupil.Client.Until(() => QuestSteps.Tracked is ["1st job change"]);
        pupil.Client.Strike(Key.M);
        pupil.Client.Wait(1);
        pupil.Client.Picture("bars/map-vorlane");
        AssertMarked(vorlane);
    }

    [Fact]
    public void The_minimap_zooms_has_north_above_and_never_shows_beyond_the_zone()
    {
        using var client = Enter();
        client.Click("Btn_ZoomIn");
        Assert.Equal(6, Bar.m_fZoom);
        for (var i = 0; i < 8; i++)
            client.Click("Btn_ZoomOut");
        Assert.Equal(2.583f, Bar.m_fZoom, 0.001f);
        s_pPlayer!.RotateTo(MathF.PI / 2, true);
        client.Wait(0.5f);
        client.Picture("bars/minimap-far-east");

        Bar.ZoomSet(4);
        // Zoom 4 shows a quarter of the zone each way. Centred on a player this near the corner it
        // would reach outside, so it has to stop at 0 to 0.25 across and 0.75 to 1 down.
        Bar.UpdatePosition(1, 0, 2, 0);
        Bar.Tick();
        var shown = Bar.m_pImage_Map!.m_frcUVRect;
        // Adding 0 turns a rounded -0 into 0.
        Assert.Equal([0, 0.75f, 0.25f, 1], new[] { shown.left, shown.top, shown.right, shown.bottom }.Select(side => MathF.Round(side, 3) + 0));
        Assert.Equal("1.0, 2.0", Bar.m_pText_Position!.m_szString);

        var (drawn, map) = (new UiDrawList(16, 16), Bar.m_pImage_Map.m_rcRegion);
        Bar.UpdatePosition(400, 0, 400, 0);
        Bar.Tick();
        Bar.PositionInfoClear();
        // One dot lies 30 metres north and one 30 metres east of the player. The list is cleared
        // first so that these two are the first points drawn.
        Bar.PositionInfoAdd(1, 400, 0, 430, LineColor.White, bDrawTop: false);
        Bar.PositionInfoAdd(2, 430, 0, 400, LineColor.White, bDrawTop: false);
        Draw(drawn);
        var (x, y) = ((map.left + map.right) / 2f, (map.top + map.bottom) / 2f);
        // Metres to pixels at zoom 4: on a map 200 pixels wide for a zone of 1000 metres, 4 * 30 *
        // 200 / 1000 = 24 pixels.
        var (across, up) = (4 * 30 * (map.right - map.left) / ACT_WORLD!.GetWidthByMeterWithTerrain(), 4 * 30 * (map.bottom - map.top) / ACT_WORLD.GetWidthByMeterWithTerrain());
        // Zip ends with the four expected numbers, so anything drawn after the two dots is not
        // compared.
        Assert.All(drawn.FrontXY.Zip([x, y - up, x + across, y]), static place => Assert.Equal(place.Second, place.First, 1.01f));
    }

    [Fact]
    public void The_list_marks_the_nearest_inn_until_the_map_is_folded()
    {
        using var client = Enter();
        client.Click("btn_NpcListopen");
        client.Strike(Key.Escape);
        Assert.False(COfflineUI.Find(Bar.m_pMiniMap25, "Group_NpcList")!.m_bVisible);
        client.DoubleClick(client.Find("btn_NpcListopen"));
        client.DoubleClick(client.Find("btn_paper"));
        client.Click("str_NpcName_2");
        client.Wait(0.3f);
        // Single also proves that the row has marked one NPC and no more.
        Assert.Equal("[Inn Hostess, Warehouse, Power-ups] Dorrit", s_pOPMgr!.NPCGetByID(Assert.Single(Bar.m_PositionsTop).iID, true)!.IDString());
        client.Picture("bars/minimap-tools");
        var drawn = new UiDrawList(16, 16);
        Draw(drawn);
        Assert.Equal(UiOpKind.TooltipFrame, drawn.Front[drawn.FrontCount - 1].Kind); // larger than any dot

        client.DoubleClick(client.Find("btn_StateBar"));
        // Folding the map must drop the mark as well; -1 stands for nobody marked.
        Assert.Equal((false, -1), (Bar.Offline2622MapOpen, CUIStateBar.Offline2622MarkedNpc));
        client.Picture("bars/minimap-folded");
        client.Wait(0.5f);
        client.Click("btn_StateBar");
        client.Click("btn_paper_re");
        // The list was left open and the note has just been closed, and the options must say so:
        // folding does not count as closing the list.
        Assert.Equal(("1", "0"), (COption25.GetText("Map_Tilda_NpcList", ""), COption25.GetText("Map_Tilda_Note", "")));
    }

    /// <summary>
    /// Sends the overlay's drawing into the given list by exchanging the shared sink, then puts the
    /// former sink back. Swap makes what was drawn readable as the list's front.
    /// </summary>
    private static void Draw(UiDrawList list)
    {
        var sink = UiDraw.Sink;
        UiDraw.Sink = list;
        Bar.RenderMiniMapOverlay();
        UiDraw.Sink = sink;
        list.Swap();
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void The_list_finds_the_traders_of_the_realm(string language)
    {
        using var client = Enter(language);
        client.Click("btn_NpcListopen");
        // The index is the row. A trader with several trades has several rows, as Dorrit has 2 and
        // 4, and the names are the same in both languages.
        string[] names = ["Quill", "Pim", "Dorrit", "Merel", "Dorrit", "Merel", "Merel", "Quill", "Tumbel", "Tansy", "Ibbet", "Tumbel"];
        foreach (var (row, name) in names.Index())
        {
            client.Click($"str_NpcName_{row}");
            // The name is compared at the end, because an NPC's title can begin with its trades in
            // brackets.
            Assert.EndsWith(name, s_pOPMgr!.NPCGetByID(CUIStateBar.Offline2622MarkedNpc, true)?.IDString());
            Assert.Contains($"{name}: ", client.InfoLines[^1]);
        }
    }

    [Fact]
    public void A_character_finds_minimap_and_state_bar_as_it_left_them_and_another_does_not()
    {
        using var client = Enter();
        var usual = Bar.m_pMiniMap25!.GetPos();
        client.Click("btn_battle_a");
        client.Click("btn_battle_p");
        var scroll = client.Find("scroll_Alpah_line").m_rcRegion;
        client.Click(scroll.left + 5, scroll.top + 6);
        // Held 10 pixels below its top and released at 210, the minimap ends with its top at 200.
        client.Drag(usual.x + 40, usual.y + 10, 540, 210);
        Assert.Equal((new _POINT(usual.x + 500, 200), true), (Bar.m_pMiniMap25.GetPos(), Bar.Offline2622MapOpen));
        // The state bar starts at 0, 0, so a drag by 800 and 300 gives its new place directly.
        client.Drag(100, 15, 900, 315);
        client.Wait(1);

        client.Restart();
        client.EnterWorld();
        Assert.Equal(new _POINT(800, 300), Bar.GetPos());
        Assert.Equal((2, 0xE6FFFFFF), (CUIStateBar.Offline2622PlayerFilter, Bar.m_pImage_Map!.m_Color));
        Assert.Equal(new _POINT(usual.x + 500, 200), Bar.m_pMiniMap25!.GetPos());

        client.Restart();
        client.EnterWorld("Joris", "Joris");
        // Another character gets the usual places and no filter, so the settings belong to the
        // character and not to the client.
        Assert.Equal((usual, default, 0), (Bar.m_pMiniMap25!.GetPos(), Bar.GetPos(), CUIStateBar.Offline2622PlayerFilter));
    }

    [Theory]
    [InlineData("EN", "Blacksmith", "Ferry", "Healer · none in zone")]
    [InlineData("TR", "Demirci", "Sal", "Şifacı · bölgede yok")]
    public void A_layout_with_rows_lists_the_trades_that_the_server_knows_of(string language, string smith, string ferry, string missing)
    {
        using var client = Enter(language);
        // Opened once so that the map exists, then closed, so that the next opening finds the rows
        // added here.
        COffline2622GlobalMap.Open(false);
        Map.Close();
        // Only rows 0 and 1 are made here, 20 pixels apart; the others read below, up to row 13,
        // have to come from the map.
        foreach (var row in (int[])[0, 1])
        {
            var control = new CQ7UIBase();
            control.Init(Map);
            control.m_szID = $"satir_{row}";
            control.SetRegion(new _RECT(200, 300 + 20 * row, 500, 320 + 20 * row));
            COfflineUI.CloneAt(Map.Str("text_north"), control, 200, 300 + 20 * row);
        }
        var level = s_pPlayer!.m_InfoBase.iLevel;
        s_pPlayer.m_InfoBase.iLevel = 0; // nobody has a quest for it
        // With the client's own NPCs gone, the list can be filled only from what the server tells
        // of the zone.
        s_pOPMgr!.ReleaseNPCs();
        COffline2622GlobalMap.Open(true);
        client.Until(() => COffline2622GlobalMap.s_BolgeNpc25.Count > 0);
        Assert.Matches($@"^{ferry} · Una  \(\d+ m\)$", Row(10));

        // A quest moves nobody but the last one.
        string[] trades = [.. Enumerable.Range(0, 14).Select(Row)];
        // At the real level there is a quest again. Refreshing must change row 13 and leave rows 0
        // to 12 as they were.
        s_pPlayer.m_InfoBase.iLevel = level;
        Assert.True(Map.MobilButton25("btn_npc_goster", ""));
        Assert.Equal(trades[..^1], Enumerable.Range(0, 13).Select(Row));
        Assert.NotEqual(trades[^1], Row(13));
        s_pPlayer.m_InfoBase.iLevel = 0;

        // Where nobody has a ferry, the list tells what else is missing.
        COffline2622GlobalMap.s_BolgeNpc25.RemoveAll(npc => npc.Ad.StartsWith($"[{ferry}", StringComparison.Ordinal));
        Assert.True(Map.MobilButton25("btn_npc_goster", ""));
        Assert.Matches($@"^{smith} · Merel  \(\d+ m\)$", Row(6));
        // Single fails for none as well as for two: exactly one of the 14 rows may lack a
        // distance.
        Assert.Equal(missing, Assert.Single(Enumerable.Range(0, 14).Select(Row), row => !row.Contains(" m)")));

        // Rows end at 13, so 14 is refused.
        Assert.False(Map.MobilButton25("", "mapsel:14"));
        // A row must be chosen before the button is pressed. For row 9 both calls are handled, yet
        // the map stays open; for row 6, the smith, it closes and an NPC is marked.
        Assert.True(Map.MobilButton25("satir_9", "") && Map.MobilButton25("btn_hedefe_git", ""));
        Assert.True(Map.m_bVisible);
        Assert.True(Map.MobilButton25("", "mapsel:6") && Map.MobilButton25("btn_hedefe_git", ""));
        Assert.Equal((false, true), (Map.m_bVisible, CUIStateBar.Offline2622MarkedNpc >= 0));

        static string Row(int row) => Q7Lang.Plain(COffline2622GlobalMap.SatirYazi25(Map.Find($"satir_{row}"))!.m_szString);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(6, true)]
    public void A_sitting_character_walks_to_a_place_unless_it_is_there(float metres, bool walks)
    {
        using var client = Enter();
        var (main, me) = (CGameProcedure.s_pProcMain!, s_pPlayer!);
        main.CommandSitDown(false, true, true);
        var place = me.Position();
        place.z += metres;

        main.WalkTo25(place);
        // A goal 1 metre away leaves the player sitting; one 6 metres away makes him stand up and
        // walk.
        Assert.Equal((walks, !walks), (me.IsMovingNow(), me.m_bSitDown));
        client.Until(() => !me.IsMovingNow());
        // Holds in both cases: whoever stayed seated is 1 metre from the place, which is within
        // 1.5.
        Assert.InRange((place - me.Position()).Magnitude(), 0, 1.5f);
    }

    [Fact]
    public void A_way_round_a_wall_does_not_turn_back_to_the_closed_gate_that_the_camera_has_left_behind()
    {
        using var field = new Field(Field.Warrior);
        var (client, yard) = (field.Client, new __Vector3(129.6f, 0, 151.6f));
        field.GoToWood(new Spot(115, 143.3f)); // at the end of the wall
        // Turns the player away from the yard, so that the camera does not have the gate in view
        // when the way is sought.
        Field.Me.RotateTo(MathUtils.DegreesToRadians(270), true);
        client.Wait(1);
        COffline2622GlobalMap.WalkTo(yard, isMonster: false);
        // The straight line is about 16.8 metres, and the limit of 7 bounds how long the way round
        // may take.
        client.Within(7, () => WayFinder.Away(Field.Me.Position(), yard) < 2);
    }

    [Fact]
    public void A_way_along_the_hills_leads_round_narrow_strips_that_are_too_steep()
    {
        using var field = new Field(Field.Warrior);
        var goal = new __Vector3(207.5f, 0, 192.3f);
        field.GoToWood(new Spot(192.5f, 205.2f));
        COffline2622GlobalMap.WalkTo(goal, isMonster: false);
        // Here the straight line is about 19.8 metres, under the same limit.
        field.Client.Within(7, () => WayFinder.Away(Field.Me.Position(), goal) < 2);
    }

    [Fact]
    public void The_state_of_the_kingdom_has_an_election_only_when_all_of_it_has_come()
    {
        using var client = Enter();
        var main = CGameProcedure.s_pProcMain!;
        var bytes = new PacketWriter().U8(0).Text16("").Text16("Osk").U32(uint.MaxValue).U8(0).U32(0).U8(5).U8(6)
            .U8(2).U16(2030).U8(0).U8(0).U8(20).U8(30).U8(1).U8(1).U8(3).U8(9).U8(1).ToArray();

        // One byte short: the king and his treasury are taken, with the treasury held to the
        // largest int, but the election stays at -1. This has to come first, as the whole packet
        // sets the election.
        COffline2622GlobalMap.RecvNpcList25(2, Packet.Wrap(bytes, 0, bytes.Length - 1));
        Assert.Equal(("Osk", int.MaxValue, 6, -1), (main.m_szOfflineKingName, main.m_iOfflineKingTreasury, main.m_iKingExpEvent25, main.m_iKralAsama25));
        COffline2622GlobalMap.RecvNpcList25(2, Packet.Wrap(bytes, 0, bytes.Length));
        // Month 0 and day 0 in the packet become the first of January.
        Assert.Equal((2, new DateTime(2030, 1, 1, 20, 30, 0), 9), (main.m_iKralAsama25, main.m_KralSecim25, main.m_iKralAzilGereken25));
    }

    /// <summary>
    /// The caller owns the client and must dispose of it.
    /// </summary>
    private static WholeClient Enter(string language = "EN")
    {
        var client = new WholeClient(new ClientSetup { Language = language }).Start();
        client.EnterFullWorld();
        client.Wait(0.5f);
        return client;
    }

    // Gives the place of the NPC.
    private static __Vector3 AssertMarked(short prototype)
    {
        // First throws if the client does not have the NPC, so call this only when it has
        // appeared.
        var npc = s_pOPMgr!.m_NPCs.Values.First(npc => npc.m_iNpcProto25 == prototype).Position();
        var map = Map.m_pMap!.m_rcRegion;
        var metres = ACT_WORLD!.GetWidthByMeterWithTerrain() / (map.right - map.left);
        Assert.Contains(Map.m_Children.OfType<CQ7UIImage>().Where(static image => image is { m_bVisible: true, m_szTexFN: @"ui\question.dxt" }), mark =>
        {
            // The middle of the mark in metres: at 2 metres a pixel, 100 pixels from the left edge
            // is x = 200. A mark counts when it is less than three pixels' worth from the NPC.
            var (x, z) = (((mark.m_rcRegion.left + mark.m_rcRegion.right) / 2f - map.left) * metres, (map.bottom - (mark.m_rcRegion.top + mark.m_rcRegion.bottom) / 2f) * metres);
            return float.Hypot(npc.x - x, npc.z - z) < 3 * metres;
        });
        return npc;
    }

    private static void ShowMaps(WholeClient client, string file, string picture)
    {
        // Until the dots and the zone's texture are there, the minimap would be judged before it
        // is complete.
        client.Until(() => Bar.m_Positions.Count > 0 && UiIcons.Get(PortBridge.ResolveAddress(file).Address) != null);
        client.Wait(1);
        Assert.Equal(file, Bar.m_pImage_Map!.m_szTexFN, ignoreCase: true);
        client.Picture($"bars/minimap-{picture}");

        client.Strike(Key.M);
        client.Wait(0.5f);
        var map = Map.m_pMap!.m_rcRegion;
        var mark = Map.m_pMark!.m_rcRegion;
        var place = s_pPlayer!.Position();
        var metres = ACT_WORLD!.GetWidthByMeterWithTerrain() / (map.right - map.left);
        Assert.Equal(file, Map.m_pMap.m_szTexFN, ignoreCase: true);
        // The player's point is taken 20 pixels in from the mark's left and top.
        Assert.Equal(place.x, (mark.left + 20 - map.left) * metres, 2 * metres);
        Assert.Equal(place.z, (map.bottom - mark.top - 20) * metres, 2 * metres);
        client.Picture($"bars/map-{picture}");
        // The same key closes the map, so the next call finds it closed and its first key press
        // opens it.
        client.Strike(Key.M);
        Assert.False(Map.m_bVisible);
    }
}
