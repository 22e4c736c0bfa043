/*
 * Drives the settings panel in a whole client and checks that changed rows reach the engine, the
 * game or the server and outlive a restart. A test starts a WholeClient, opens the panel through
 * PanelHands, changes rows by clicks and drags or straight through the panel's binder, and reads
 * back texts, binder values or static fields of the game. After Restart the panel is opened again
 * and its binder is fetched anew from PanelHands.Panel. Effect ties a row's key to the value that
 * shows its effect, and s_readLater lists the keys that have none to read.
 */
using System.Numerics;

namespace Velquor.Tests.Practice;

/// <summary>The settings panel as players use it. The pictures stay in artifacts/pictures/settings.</summary>
public sealed class SettingsPanelTests
{
    /// <summary>
    /// A run that starts in one language ends in the other, so both directions are tried on both
    /// sets of windows.
    /// </summary>
    [Theory]
    [InlineData(UiSet.PC, "EN")]
    [InlineData(UiSet.PC, "TR")]
    [InlineData(UiSet.Mobil, "EN")]
    [InlineData(UiSet.Mobil, "TR")]
    public void The_panel_opens_from_the_log_in_and_keeps_what_is_changed(UiSet set, string language)
    {
        using var client = new WholeClient(new ClientSetup { Set = set, Language = language }).Start();
        var hands = new PanelHands(client);
        hands.Open();
        Keep("1-display");
        hands.Click("g_bloom_up");
        Keep("2-display-below");

        hands.Click("tab_audio");
        // The drag need not land on exactly 25, so a range is allowed and the value really reached
        // is kept. It gives the expected gain (25 becomes 0.25) and is asked for again after the
        // restart.
        hands.Drag("music", 0.25f);
        var music = PanelHands.Panel.Binder.GetValue("music");
        Assert.InRange(music, 22, 28);
        Assert.Equal(music / 100f, AudioSystem.BusGain(AudioBus.Bgm), 0.001f);
        Keep("3-sound");

        hands.Click("tab_game");
        Assert.Throws<InvalidOperationException>(() => PanelHands.Node("resetlayout")); // there is no character yet
        Keep("4-game");
        // English goes up to Turkish and Turkish goes down to English, so the click changes the
        // language in either run.
        hands.Click(language == "EN" ? "language_up" : "language_down");
        Assert.Equal(language == "EN" ? "Ayarlar" : "Settings", PanelHands.Text("title"));
        hands.Click("tab_keys");
        Keep("5-keys-other-language");
        hands.Close();
        Assert.False(CUIOption.IsOpen);

        client.Restart();
        // The language was switched before the restart, so a run that began in "EN" must now be
        // Turkish.
        Assert.Equal(language == "EN", Q7Lang.IsTurkish);
        hands.Open();
        Assert.Equal((music, 1), (PanelHands.Panel.Binder.GetValue("music"), PanelHands.Panel.Binder.GetValue("g_bloom")));

        void Keep(string name) => client.Picture($"settings/{set}-{language}-{name}");
    }

    [Fact]
    public void A_finger_that_begins_on_a_control_scrolls_with_every_quick_stroke()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        new PanelHands(client).Open();
        // Without inertia only the finger moves the list, and the start at 0.7 leaves it room to
        // scroll.
        var (nodes, view) = PanelHands.Shown();
        (view.Inertia, view.Place) = (false, new(0, 0.7f));
        client.Step(2);
        var (middle, top) = (WholeClient.Middle(view.Entity).Y, WholeClient.Middle(PanelHands.Node("title")).Y);
        // The controls that share the most common X form one column of the list. X is equal within
        // that group, so Order sorts them by Y, from top to bottom.
        var column = nodes.Where(node => node.Get<GuiSelectable>() != null && node.IsUnder(view.Content!.Entity))
            .Select(WholeClient.Middle).GroupBy(static at => at.X).MaxBy(static column => column.Count())!.Order().ToArray();
        // The row must lie below the point halfway between the title and the middle of the view:
        // with the title at 100 and the middle at 500, below 300. The three controls after it must
        // follow within 210, so the strokes meet neighbouring rows without a wide gap. Stopping at
        // Length - 3 keeps row + 3 inside the array.
        var row = Enumerable.Range(0, column.Length - 3).First(row => column[row].Y > middle - (middle - top) / 2 && column[row + 3].Y - column[row].Y < 210);
        var (above, below) = (column[row], column[row + 1]); // the next one comes to where the stroke began
        for (var stroke = 0; stroke < 2; stroke++)
        {
            // The finger moves up, which must lower Place.Y. It is read anew for each stroke, so
            // the second cannot pass on what the first has moved.
            var before = view.Place.Y;
            client.Drag(below.X, below.Y, above.X, above.Y);
            Assert.True(view.Place.Y < before, $"Stroke {stroke} moved nothing.");
        }
    }

    [Fact]
    public void The_touch_that_stops_the_list_changes_no_setting()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        new PanelHands(client).Open();
        var (nodes, view) = PanelHands.Shown();
        var (x, y) = WholeClient.Middle(view.Entity);
        var arrows = nodes.FindAll(static node => node.Name.EndsWith("_up", StringComparison.Ordinal) && node.Get<GuiButton>() != null);
        // After 0.8 s the list still glides, and the touch may only stop it. After 4 s the same
        // touch has to change a value, which shows that it does land on a working arrow.
        Assert.Equal("", Changed(0.8f));
        Assert.NotEqual("", Changed(4));

        // What the touch on the first arrow in sight has changed, so long after a stroke.
        string Changed(float seconds)
        {
            // Both calls start from the same end of the list, whatever the call before has
            // scrolled.
            view.Place = Vector2.UnitY;
            client.Drag(x, y + 100, x, y - 100);
            client.Wait(seconds);
            var before = Values();
            // An arrow counts only if the topmost thing at its position belongs to it, which
            // passes over those that are scrolled away or covered. The search comes after the wait
            // because the stroke has moved the arrows.
            var arrow = arrows.First(arrow => GuiEvents.Current!.Top(new(arrow.Position.X, arrow.Position.Y))?.IsUnder(arrow) == true);
            var at = WholeClient.Middle(arrow);
            client.Point(at.X, at.Y);
            client.ClickAtOnce();
            client.Wait(0.5f);
            // Only pairs that were not there before remain: if g_bloom goes from 0 to 1, the
            // result is "g_bloom=1". With no change it is empty.
            return string.Join(' ', Values().Except(before));
        }

        static string[] Values() => [.. PanelHands.Panel.Binder.Keys.Select(static key => $"{key}={PanelHands.Panel.Binder.GetValue(key)}")];
    }

    [Fact]
    public void In_the_world_the_language_changes_and_the_windows_go_back_to_their_places()
    {
        using var client = new WholeClient().Start();
        var map = client.EnterWorld().m_pUIMiniMap25!;
        var place = map.GetPos();
        // The map is moved and its place saved, so that the reset below has both a position and a
        // saved entry to undo.
        map.SetPos(place.x + 300, place.y + 100);
        CHudPos25.Save(CHudPos25.MAP, map);
        var hands = new PanelHands(client);
        hands.Open();
        client.Picture("settings/world-1-EN");
        PanelHands.Panel.Binder.SetValue("g_playerMotion", 2);
        // The row works on the server, so the test waits until the server's own player shows it.
        // The numbers run against each other: value 2 gives 0 skipped steps, and value 0 gives 2.
        client.Until(() => client.Server.World.Zones[0].Players[0].SkippedSteps == 0);
        PanelHands.Panel.Binder.SetValue("g_playerMotion", 0);
        client.Until(() => client.Server.World.Zones[0].Players[0].SkippedSteps == 2);
        hands.Click("tab_game");
        hands.Click("language_up");
        hands.Click("resetlayout");
        // The map must stand where it was before the move, and its saved place must be gone too,
        // not merely overwritten.
        Assert.Equal(((place.x, place.y), false), ((map.GetPos().x, map.GetPos().y), CHudPos25.Has(CHudPos25.MAP)));
        hands.Click("tab_video");
        hands.Click("g_detect");
        client.Picture("settings/world-2-TR");
        hands.Close();
        client.Picture("settings/world-3-closed");
    }

    [Fact]
    public void Without_effects_of_the_surroundings_the_village_has_no_halos_but_its_fires_burn()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        // The renderers are collected before any value changes, so all later checks look at the
        // same ones. Fires are taken out of the boards because a fire may be in both lists, and it
        // must stay visible at 0.
        var fires = ZUTextureFlipbook.s_Active.ConvertAll(static fire => fire.Entity.Get<Renderer>()!);
        var boards = ZUBillboardY.s_Active.ConvertAll(static board => board.Entity.Get<Renderer>()!).Except(fires).ToList();
        new PanelHands(client).Open();
        PanelHands.Panel.Binder.SetValue("g_envFx", 2);
        client.Step(2);
        // At 2 no board is off. More than 10 are asked for so that the next step, where some but
        // not all must be off, has enough to tell apart.
        Assert.Equal((true, 0), (boards.Count > 10, boards.Count(static board => board.Off)));
        PanelHands.Panel.Binder.SetValue("g_envFx", 1);
        client.Step(2);
        Assert.InRange(boards.Count(static board => board.Off), 1, boards.Count - 1);
        PanelHands.Panel.Binder.SetValue("g_envFx", 0);
        client.Step(2);
        Assert.All(boards, static board => Assert.True(board.Off));
        Assert.NotEmpty(fires);
        Assert.All(fires, static fire => Assert.False(fire.Off));

        // A zone may also hang effects of the game on its things.
        PanelHands.Panel.Binder.SetValue("g_envFx", 2);
        // g_envFx also sets the effect range of CQ7Shape, so it is back at 2 before this shape
        // gets its effect. The shape stands outside the zone, so its effect is ticked by hand
        // until it is live.
        using var torch = new CQ7Shape();
        torch.OfflineSetFX(@"fx\hunting.fxb", new __Quaternion(0, 0, 0, 1), default, 1);
        for (var frame = 0; frame < 10; frame++)
            torch.m_pOfflineFX!.Tick();
        Assert.True(torch.m_pOfflineFX!.m_dwState == Q7FXDef.FX_BUNDLE_STATE_LIVE);
    }

    [Fact]
    public void Behind_the_open_panel_nothing_turns_and_nobody_walks()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var (me, camera) = (CGameBase.s_pPlayer!, CGameProcedure.s_pEng!);
        Assert.Equal(GameEngDef.VP_THIRD_PERSON, camera.ViewPoint());
        // W goes down before the panel opens and is not let go, so the panel has to stop a walk
        // that is already under way, not just refuse a new one.
        client.Hold(Key.W);
        client.Wait(0.5f);
        new PanelHands(client).Open();
        client.Step(2);
        // Taken only after the panel has had two frames to halt the player. From here on neither
        // the keys nor the pointer at the edge may change the position or an angle.
        var before = View();
        client.Hold(Key.D);
        client.Hold(Key.Home);
        client.Point(0, 300); // the edge of the screen
        client.Wait(1);
        Assert.Equal(before, View());

        (__Vector3, float, float, float) View() => (me.Position(), me.Yaw(), camera.m_fRotYawVPGod, camera.m_fRotPitchThirdFirson);
    }

    [Fact]
    public void Fingers_use_the_panel_of_the_log_in_and_find_what_suits_their_device()
    {
        using var client = new WholeClient(new ClientSetup { Set = UiSet.Mobil, Touch = true }).Start();
        var hands = new PanelHands(client);
        hands.Open();
        client.Picture("settings/touch-1-display");
        var binder = PanelHands.Panel.Binder;
        // SetValue returns the value that was really taken, so 9 comes back as the highest one
        // this device offers: 3 for the preset and 2 for the frame limit.
        Assert.Equal((false, false, 3, 2), (binder.Has("vsync"), binder.Has("g_cinematic"), binder.SetValue("g_preset", 9), binder.SetValue("framelimit", 9)));
        Assert.Equal("60 fps", PanelHands.Text("framelimit_value"));
        hands.Click("g_viewDist_up");
        Assert.Equal("160 m", PanelHands.Text("g_viewDist_value"));
        hands.Click("tab_audio");
        hands.Drag("master", 0.5f);
        Assert.InRange(binder.GetValue("master"), 45, 55);
        hands.Click("tab_game");
        client.Picture("settings/touch-2-game");
        hands.Close();
        // The step up on the panel must have reached the game's own options, not only the text of
        // the row.
        Assert.Equal(160, CQ7Base.s_Options!.iViewDist);
    }

    [Fact]
    public void Every_row_puts_something_into_effect_and_outlives_a_restart()
    {
        using var client = new WholeClient().Start();
        var hands = new PanelHands(client);
        hands.Open();
        var binder = PanelHands.Panel.Binder;
        binder.SetValue("g_preset", 3);
        // Buttons hold no value that could be changed or compared after the restart.
        var settings = binder.Keys.Where(key => binder.KindOf(key) != SettingsBinder.Kind.Button).ToArray();
        var dead = new List<string>();
        foreach (var key in settings.Where(key => key != "g_preset"))
        {
            // The effect is read before the row changes, as Effect gives only the present state.
            var (value, effect) = (binder.GetValue(key), Effect(key));
            // One step down, or up to 1 from 0: 3 becomes 2 and 0 becomes 1. So a row that is
            // already at its lowest value changes too.
            Assert.NotEqual(value, binder.SetValue(key, value > 0 ? value - 1 : 1));
            if (Equals(effect, Effect(key)))
                dead.Add(key);
        }
        // The lists must match exactly and in the order of the binder's keys. A row that loses its
        // effect fails here, and so does a listed one whose effect can now be read.
        Assert.Equal(s_readLater, dead);

        // Read again after all changes, because setting one row may have moved another.
        var chosen = settings.Select(binder.GetValue).ToArray();
        client.Restart(); // at once, without closing the panel
        hands.Open();
        // Each value is paired with its key, so a failure names the row that was not kept.
        Assert.Equal(settings.Zip(chosen), settings.Zip(settings.Select(PanelHands.Panel.Binder.GetValue)));
    }

    // These reach nothing that can be read here: the coming frames, only the shaders (sky and water), only the server, the next start, and the server again.
    private static readonly string[] s_readLater = ["g_autoResolution", "g_skyDetail", "g_waterQuality", "g_playerMotion", "g_shaderWarmup", "g_telemetry"];

    // What the game or the engine really goes by.
    private static object? Effect(string key) => key switch
    {
        "powersave" => Loop.RenderEvery,
        "g_renderScale" => Graphics.RenderScale,
        "g_upscaler" => Graphics.Sharpness,
        "g_bgFrameLimit" => VelquorFrameRate.BackgroundLimit,
        "g_viewDist" => CQ7Base.s_Options!.iViewDist,
        "g_objectDist" => Graphics.LodBias,
        "g_meshLod" => Graphics.MeshLod,
        "g_terrainDetail" => VelquorWorldRules.TerrainDetail,
        "g_weather" => WeatherSystem.RateScale,
        "g_shadowQuality" => Graphics.ShadowMap,
        "g_shadowDistance" => Graphics.ShadowDistance,
        "g_charShadow" => CharacterView.ShadowMode,
        "g_shadowCasters" => CharacterView.ShadowMaxCasters,
        "g_addLights" => Graphics.AddLights,
        "g_charDetail" => CPlayerOtherMgr.s_iMinLODDelta25,
        "g_visiblePlayers" => CPlayerOtherMgr.s_iVisiblePlayers25,
        "g_hidePlayers" => CPlayerOtherMgr.s_iHidePlayers25,
        "g_cloth" => CloakCloth.MaxCount,
        "g_nameDistance" => CPlayerBase.s_fNameDistance25,
        "g_nameMax" => CPlayerOtherMgr.s_iNameMax25,
        "g_previewScale" => OmbraUIChrCameras.Supersample,
        "g_texWorld" => Graphics.MipLimit("World"),
        "g_texChar" => Graphics.MipLimit("Character"),
        "g_aniso" => Graphics.Aniso,
        "g_cinematic" => Graphics.Ssao,
        "g_otherPlayerFx" => CQ7FXMgr.s_iOtherPlayerFx25,
        "g_npcFx" => CQ7FXMgr.s_bNpcFx25,
        "g_envFx" => CQ7Shape.s_fOfflineFxRange25,
        "g_fxDetail" => CQ7FXPartParticles.s_fParticleScale25,
        "g_fxResolution" => FxHalfRes.Enabled,
        "g_weaponFx" => CQ7Chr.s_iTraceMaxSteps25,
        "g_earthquake" => CGameProcMain.s_bOfflineEarthquake,
        "g_targetFx" => CGameProcMain.s_bOfflineTargetFx,
        "g_fxPreload" => CQ7FXMgr.s_bSkillFxPreload25,
        "g_perfHud" => VelquorPerfHost.OverlayMode,
        _ => VelquorSettingsPanel.RuntimeValue(key) is { Length: > 0 } value ? value : OmbraPostFx.State(key),
    };

    [Fact]
    public void Damaged_and_unknown_values_show_as_the_nearest_ones()
    {
        // Numbers far outside their ranges, a preset that does not exist, and texts and lists that
        // do not fit. The client must start with all of them.
        const string wild = """
            { "frameLimit": -2147483648, "masterVolume": 1e30, "musicVolume": -5, "inputBindings": "{ broken", "news": [1],
              "graphics": { "schema": 2, "preset": "gold", "detected": null, "renderScale": 2147483647, "viewDist": -2147483648, "shadowQuality": 99, "charShadow": -9,
                "shadowCasters": -3, "addLights": 7, "meshLod": 50, "cloth": -1, "previewScale": 900, "aniso": 2147483647, "antiAlias": 2147483647, "bloom": -2147483648,
                "colorFilter": 12, "brightness": -80, "perfHud": 7, "fxDetail": 44, "weather": 100000, "texWorld": -4 } }
            """;
        using var client = new WholeClient(new ClientSetup { Files = { ["settings.json"] = wild } }).Start();
        var hands = new PanelHands(client);
        hands.Open();
        // An unknown preset shows as "Custom". Numbers go to the nearest end: the render scale
        // from far above to 100 %, the view distance from far below to 100 m, and shadow quality
        // 99 to "Ultra".
        Assert.Equal(["Custom", "100 %", "100 m", "Ultra"], new[] { "g_preset", "g_renderScale", "g_viewDist", "g_shadowQuality" }.Select(key => PanelHands.Text(key + "_value")));
        hands.Click("g_default");
        Assert.Equal("Medium", PanelHands.Text("g_preset_value"));
        hands.Click("tab_audio");
        // The volumes are cut to their ends, 1e30 to 100 % and -5 to 0 %. They are read after the
        // click on g_default, so that button must leave the sound alone.
        Assert.Equal(("100 %", "0 %"), (PanelHands.Text("master_value"), PanelHands.Text("music_value")));
        hands.Click("tab_keys");
        Assert.Equal("W", PanelHands.Text("key Move/Forward", "key"));
        hands.Close();
        // Nothing is compared here: the test passes if the world can be entered and drawn without
        // a fault.
        client.EnterWorld();
        client.Draw();
    }
}
