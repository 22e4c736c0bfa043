/*
 * Works the phone's settings panel by taps and checks options, game state and what lasts. Tests
 * open it through the menu for leaving or by MobilPencere25("opt"), which closes it when it is
 * open. A tap on a row changes the option in memory at once, and "btn_kaydet" saves it; several
 * tests depend on the time between the two. Rows and category buttons are found by the beginning
 * of their names and used by position, so their order in the tree matters. Effect gives what the
 * game goes by for an option, to compare before and after a save.
 */
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>The settings for fingers, which stand behind "Options" in the menu for leaving too.</summary>
public sealed class PhoneSettingsTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient(ClientSetup.Phone).Start();

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Single fails when no panel is open, and also when two are.
    /// </summary>
    private static CUIMobilAyar25 Panel => CGameProcedure.s_pUIMgr!.m_Children.OfType<CUIMobilAyar25>().Single();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Every_setting_has_its_effect_once_it_is_saved_and_outlives_a_restart()
    {
        _client.EnterWorld();
        Main.RequestExit();
        _client.Wait(0.5f);
        _client.Tap("btn_option");
        _client.Wait(0.5f);
        List<string> ids = [], dead = [];
        // Positions count from 0, so the first category button is left out.
        foreach (var category in Enumerable.Range(1, 8))
        {
            _client.Tap(Categories()[category]);
            // The position of an option in Satir has to be that of its row on the screen, as
            // Change finds the row by this number.
            foreach (var (row, option) in Panel.Secili.Satir.Index())
            {
                var (value, effect) = (COption25.Get(option.Id), Effect(option.Id));
                // Goes up, except from the top: in a range of 0 to 3 a 1 becomes 2 and a 3 becomes
                // 2. Otherwise an option at its maximum could not change. A row without a stepper
                // ignores the direction.
                Change(row, value == COption25.DefOf(option.Id)!.Max);
                // The id is the same on both sides, so only the value can differ; it is there to
                // name the option when this fails.
                Assert.NotEqual((option.Id, value), (option.Id, COption25.Get(option.Id)));
                _client.Tap("btn_kaydet");
                _client.Step(2);
                ids.Add(option.Id);
                // Collected rather than asserted here, so that a single run names all options
                // without effect. An id that Effect does not list falls back to the option itself
                // and cannot end up here.
                if (Equals(effect, Effect(option.Id)))
                    dead.Add(option.Id);
            }
            _client.Wait(1);
            _client.Picture($"settings/phone-{category}");
            // Not each category needs a description; where one is shown, no row may reach into it.
            if (_client.Shows("txt_aciklama"))
                Assert.All(Rows(), row => Assert.True(Box(row).Max.Y <= Box(_client.Shown("txt_aciklama")).Y));
        }
        Assert.Empty(dead);
        Assert.Contains(_client.InfoLines.Concat(_client.ChatLines), line => line.StartsWith("Settings saved.", StringComparison.Ordinal));

        // Read after all the changes, because a later row can move an earlier one, as the paired
        // rows for shadow and water do.
        var chosen = ids.Select(COption25.Get).ToArray();
        _client.Restart();
        _client.EnterWorld();
        Assert.Equal(ids.Zip(chosen), ids.Zip(ids.Select(COption25.Get)));
    }

    [Theory]
    [InlineData("Graphic2/Shadow", "DXType/SHADOW")]
    [InlineData("DXType/SHADOW", "Graphic2/Shadow")]
    [InlineData("Graphic2/Water", "DXType/WATER")]
    [InlineData("DXType/WATER", "Graphic2/Water")]
    public void Two_rows_for_one_thing_are_never_one_on_and_one_off(string id, string same)
    {
        _client.EnterWorld();
        Assert.True(Main.MobilPencere25("opt"));
        _client.Wait(0.5f);
        // The search itself taps the categories one after another and stops at the first that has
        // the option, so that category is left open for the taps below.
        var category = Enumerable.Range(1, 8).First(category =>
        {
            _client.Tap(Categories()[category]);
            return Panel.Secili.Satir.Any(option => option.Id == id);
        });
        var row = Array.FindIndex(Panel.Secili.Satir, option => option.Id == id);
        var (least, most) = (COption25.DefOf(id)!.Min, COption25.DefOf(id)!.Max);
        var steps = new List<(int, bool)>();
        // As many taps as the range is long reach each end from any start. With 0 to 3 and a start
        // at 2, down gives 1 and 0 with one tap to spare, and up then gives 1, 2 and 3. A switch
        // simply goes over and back.
        foreach (var down in new[] { true, false })
        {
            for (var step = least; step < most; step++)
            {
                Change(row, down);
                steps.Add((COption25.Get(id), COption25.On(same)));
            }
        }
        // Makes sure that both ends were really visited, without which the next check could pass
        // on a few middle steps.
        Assert.Equal((least, most), (steps.Min(step => step.Item1), steps.Max(step => step.Item1)));
        Assert.All(steps, step => Assert.Equal(step.Item1 > 0, step.Item2));
    }

    [Fact]
    public void Loot_is_chosen_in_groups_and_by_a_price_that_is_typed()
    {
        _client.EnterWorld();
        _client.Until(() => Main.m_bLootKnown25);
        Main.m_bLootKnown25 = false; // as if its answer were late
        Assert.True(Main.MobilPencere25("opt"));
        _client.Wait(0.5f);
        // Must change nothing while the answer is missing: the same row is tapped again below, and
        // two changes would cancel each other.
        _client.Tap(Rows()[0]);
        Assert.Contains("Loot settings are loading, try again.", _client.InfoLines.Concat(_client.ChatLines));
        // Puts the state back to before the first request, so that the loot settings can become
        // known again.
        Main.m_bLootAsked25 = false;
        _client.Until(() => Main.MobilLootBilinir25());
        _client.Tap(Rows()[0]);
        _client.Tap(Rows()[4]);
        // Row 4 switches number 3, so rows and loot numbers do not run alike. Number 1 was not
        // tapped and shows that the others keep their state.
        Assert.Equal((false, true, false), (Main.MobilLootAcik25(0), Main.MobilLootAcik25(1), Main.MobilLootAcik25(3)));

        _client.Tap("edt_deger");
        _client.Strike(Key.Backspace);
        _client.Type("1.500.000");
        _client.Picture("settings/phone-price");
        // The longest price typed here, with its dots, must still end inside the field.
        Assert.True(Box(_client.Shown("edt_deger").Get<GuiInput>()!.TextPart!.Entity).Max.X < Box(_client.Shown("edt_deger")).Max.X);
        _client.Tap("btn_kaydet");
        _client.Wait(1);
        Assert.Equal(1_500_000u, Main.m_dwLootPrice25);
        _client.Tap("edt_deger");
        _client.Type("2000"); // in place of what stands there
        _client.Tap("btn_kaydet");
        _client.Until(() => Main.m_dwLootPrice25 == 2000);

        _client.ReenterWorld();
        _client.Until(() => Main.m_bLootKnown25);
        Assert.Equal((2000u, false), (Main.m_dwLootPrice25, Main.MobilLootAcik25(0)));
        Main.MobilPencere25("opt");
        _client.Wait(0.5f);
        _client.Tap("btn_sifirla");
        // The reset sets the price among the options to 0, while the loot that was switched off
        // stays off.
        Assert.Equal((0, false), (COption25.Get("PetOption/PetLootMoney"), Main.MobilLootAcik25(0)));
    }

    [Fact]
    public void Whispers_that_were_blocked_but_not_saved_can_be_let_in_again()
    {
        _client.EnterWorld();
        Main.MobilPencere25("opt");
        _client.Wait(0.5f);
        _client.Tap("btn_kat_pm_engeli");
        _client.Tap(Rows()[0]);
        Assert.True(COption25.RejectWhisper25());
        Main.MobilPencere25("opt");
        Main.MobilPencere25("pm");
        _client.Wait(0.5f);
        // Whispers are blocked at this point without a save, so the first tap has to let them in.
        // A button that went by the saved state would block them once more.
        foreach (var isBlocked in new[] { false, true, false })
        {
            _client.Tap("btn_pm_acik");
            Assert.Equal(isBlocked, COption25.RejectWhisper25());
        }
    }

    [Fact]
    public void What_one_character_has_not_saved_does_not_reach_the_next_one()
    {
        _client.EnterWorld();
        _client.Until(() => Main.m_bLootKnown25);
        Main.MobilPencere25("opt");
        _client.Wait(0.5f);
        _client.Tap("edt_deger");
        _client.Type("5000");
        _client.Tap("btn_kat_pm_engeli");
        _client.Tap(Rows()[0]);
        Assert.Equal((5000, true), (COption25.Get("PetOption/PetLootMoney"), COption25.RejectWhisper25()));
        Main.MobilPencere25("opt");
        _client.BackToCharacters();
        // Leaving the world has to drop the unsaved block, though the panel was closed without any
        // question.
        Assert.False(COption25.RejectWhisper25());
        _client.StartSelected();
        _client.UntilInWorld();
        _client.Until(() => Main.m_bLootKnown25);
        Main.LootCommand25("price 70"); // as if this one had it so at the server
        // The 5000 typed before must not stand in the way of the price that comes from the server.
        _client.Until(() => COption25.Get("PetOption/PetLootMoney") == 70);
    }

    [Fact]
    public void A_page_that_is_reset_keeps_its_language()
    {
        _client.EnterWorld();
        Assert.False(Q7Lang.IsTurkish);
        Main.MobilPencere25("opt");
        _client.Wait(0.5f);
        _client.Tap("btn_kat_grafik2");
        _client.Tap(Rows()[0].Down<UiKademeli>()!.Entity.Child("arti")!);
        var changed = COption25.Get("Mouse/RoateSpeed");
        _client.Tap("btn_sifirla");
        _client.Tap("btn_kaydet");
        _client.Step(2);
        // Checks two things at once: the tap must have moved this option, and the reset must have
        // moved it away from there.
        Assert.NotEqual(changed, COption25.Get("Mouse/RoateSpeed"));
        Assert.False(Q7Lang.IsTurkish);
        Assert.Contains("\"Graphics 2\" is reset. Tap \"Save\" to keep it so.", _client.InfoLines.Concat(_client.ChatLines));
    }

    [Fact]
    public void A_panel_that_was_open_when_its_size_and_that_of_its_texts_were_saved_looks_as_it_does_when_it_opens()
    {
        _client.EnterWorld();
        Main.MobilPencere25("opt");
        _client.Wait(0.5f);
        _client.Tap("btn_kat_grafik2");
        COption25.Change("UIScale/Scale", 60);
        COption25.Change("Velquor/FontScale", 130);
        _client.Tap("btn_kaydet");
        _client.Wait(1);
        _client.Picture("settings/phone-saved");
        // Taken before the panel is closed, as the shape of the live panel is what the newly
        // opened one is compared with.
        var saved = new WindowShape(UiHost.Instance!.NativeSet!, null);
        // The first call closes the panel and the second, after a pause, opens it anew with the
        // saved sizes.
        Main.MobilPencere25("opt");
        _client.Wait(0.5f);
        Main.MobilPencere25("opt");
        _client.Wait(0.5f);
        _client.Tap("btn_kat_grafik2");
        _client.Wait(1);
        _client.Picture("settings/phone-opened-again");
        var faults = WindowShape.Differences(new WindowShape(UiHost.Instance!.NativeSet!, null), saved).Select(static fault => $"{fault.Path} {fault.What}").ToArray();
        if (faults.Length > 0)
            Assert.Fail(string.Join('\n', faults));
    }

    private static void Change(WholeClient client, Entity row, bool down)
    {
        var stepper = row.Down<UiKademeli>();
        // A row without a stepper is a switch: a tap on the row itself turns it over, whichever
        // direction was asked for.
        client.Tap(stepper == null ? row : stepper.Entity.Child(down ? "eksi" : "arti")!);
    }

    /// <summary>
    /// Looks the rows up for each tap, so no node is held from before a change of page.
    /// </summary>
    private void Change(int row, bool down) => Change(_client, Rows()[row], down);

    private static RectF Box(Entity node) => MobilPencereDuzen.Yer(node, node.Up<UiWindow>()!.Entity);

    private Entity[] Rows() => Named("satir_onay");

    private Entity[] Categories() => Named("btn_kat_");

    private Entity[] Named(string beginning)
    {
        var nodes = new List<Entity>();
        // Starts from the save button to reach the window it stands in, then takes active nodes
        // only. Rows of a hidden page would otherwise shift the positions that the callers use.
        _client.Shown("btn_kaydet").Up<UiWindow>()!.Entity.Tree(nodes, inactive: false);
        return [.. nodes.Where(node => node.Name.StartsWith(beginning, StringComparison.Ordinal))];
    }

    // What the game or the engine really goes by; the option itself where that is asked each time.
    private static object? Effect(string id) => id switch
    {
        "WeaponEffect/EffectVisible" => COption25.s_bWeaponEffect,
        "NpcFx/Use" => CQ7FXMgr.s_bNpcFx25,
        "TargetFx/Use" => CGameProcMain.s_bOfflineTargetFx,
        "LocalEffect/EffectVisible" => CQ7FXMgr.s_iOtherPlayerFx25,
        "EarthQuake/Use" => CGameProcMain.s_bOfflineEarthquake,
        "Velquor/GPreset" => VelquorGraphics.G!.preset,
        "Velquor/RenderScale" => Graphics.RenderScale,
        "Velquor/TexQuality" => Graphics.MipLimit("World"),
        "Frame/SecPerFrame" => VelquorSettings.Current.frameLimit,
        "ViewPort/Distance" => CQ7Base.s_Options!.iViewDist,
        "Graphic2/Effect" => OmbraPostFx.State("g_bloom"),
        "Graphic2/Bright" => OmbraPostFx.State("g_brightness"),
        "Graphic2/ColorFilter" => OmbraPostFx.State("g_colorFilter"),
        "Velquor/HudInfo" => COption25.s_bHudBilgi86,
        "Mouse/RoateSpeed" => CHaldrethMain.s_iMouseSensitivity,
        "UIScale/Scale" => OmbraOptionWindow.UIScalePercent,
        "Velquor/FontScale" => UiYaziStandardi.Carpan,
        "Language/LanguageSelect" => Q7Lang.IsTurkish,
        "DXType/SHADOW" or "Graphic2/Shadow" => VelquorGraphics.G!.shadowQuality,
        "DXType/WATER" or "Graphic2/Water" => VelquorGraphics.G!.waterQuality,
        "Velquor/CharDetail" => CPlayerOtherMgr.s_iMinLODDelta25,
        "Graphic2/Trr" => VelquorWorldRules.TerrainDetail,
        "Velquor/FxDetail" => CQ7FXPartParticles.s_fParticleScale25,
        "Velquor/VisiblePlayers" => CPlayerOtherMgr.s_iVisiblePlayers25,
        "Sound/Bgm" => CQ7Base.s_Options!.bSndBgmEnable,
        "Sound/Effect" => CQ7Base.s_Options!.bSndEffectEnable,
        "Sound/BGMVolume" => AudioSystem.BusGain(AudioBus.Bgm),
        "Sound/EffectVolume" => AudioSystem.BusGain(AudioBus.Sfx),
        _ => COption25.Get(id),
    };
}
