/*
 * Checks that the game's own option list and the graphics settings stay in step in both
 * directions. The constructor loads the option file, chooses the preset yuksek and applies the
 * boot settings, so each test starts with both sides agreeing. Tests then change options with
 * COption25.Set, and nothing reaches the settings before COption25.Apply.
 */
namespace Velquor.Tests.View;

/// <summary>The game's own options against the graphics settings.</summary>
public class GraphicsOptionTests : SettingsTest
{
    public GraphicsOptionTests()
    {
        OmbraOptionWindow.LoadOptionIni();
        VelquorGraphics.SetPreset("yuksek");
        OmbraOptionWindow.ApplyBootSettings();
    }

    /// <summary>
    /// 30 goes to step 0 and 500 to step 3, the nearest ones. Zero and below do not count as few
    /// players but have step 4 to themselves.
    /// </summary>
    [Theory]
    [InlineData(100, 2)]
    [InlineData(30, 0)]
    [InlineData(500, 3)]
    [InlineData(0, 4)]
    [InlineData(-7, 4)]
    public void A_count_of_players_becomes_the_nearest_step(int players, int step) => Assert.Equal(step, VelquorGraphics.GorunenDizin88(players));

    [Fact]
    public void Options_that_are_applied_unchanged_change_nothing()
    {
        // Were unchanged options written back as rounded values, the preset would turn into ozel
        // here.
        COption25.Apply();
        Assert.Equal((512, 144, "yuksek"), (Graphics.viewDist, Settings.frameLimit, Graphics.preset));
        Assert.Equal((3, 2, 8, 2), (Graphics.shadowQuality, Graphics.bloom, Graphics.aniso, Graphics.weaponFx));
    }

    [Fact]
    public void What_the_player_changes_there_is_taken_over_and_saved()
    {
        // One option can move several settings: effects at 0 switch off both bloom and vignette.
        // Step 1 of the visible players stands for 40.
        COption25.Set("Graphic2/Effect", 0);
        COption25.Set("DXType/SHADOW", 0);
        COption25.Set("Velquor/VisiblePlayers", 1);
        COption25.Set("WeaponEffect/EffectVisible", 0);
        COption25.Apply();
        // Restarting drops what is in memory, so the values below must come from the saved files.
        Restart();
        Assert.Equal((0, false, 0, 40, 0), (Graphics.bloom, Graphics.vignette, Graphics.shadowQuality, Graphics.visiblePlayers, Graphics.weaponFx));

        COption25.Set("Velquor/GPreset", 1);
        COption25.Apply();
        // The preset brings its own limit of 60, and that is written back to the options.
        Assert.Equal(("dusuk", 60, 60), (Graphics.preset, Settings.frameLimit, COption25.Get("Frame/SecPerFrame")));

        // A preset and single options changed together: the preset is laid down first and the
        // others on top, so view distance 512 comes from it while 40 and 90 stay. The mixture is
        // named ozel.
        COption25.Set("Velquor/GPreset", 3);
        COption25.Set("Velquor/VisiblePlayers", 1);
        COption25.Set("Frame/SecPerFrame", 90);
        COption25.Apply();
        Assert.Equal(("ozel", 512, 40, 90), (Graphics.preset, Graphics.viewDist, Graphics.visiblePlayers, Settings.frameLimit));
    }

    [Fact]
    public void No_limit_of_frames_stays_until_the_player_chooses_one()
    {
        // Ultra sets no limit, which the settings hold as 0 and the loop as -1. An Apply without
        // changes must not turn that into a number from the list.
        VelquorGraphics.SetPreset("ultra");
        VelquorGraphics.ToOption25();
        COption25.Apply();
        Assert.Equal((0, -1), (Settings.frameLimit, Loop.TargetRate));
        COption25.Set("Frame/SecPerFrame", 60);
        COption25.Apply();
        Assert.Equal((60, 60), (Settings.frameLimit, Loop.TargetRate));
        // MoreFrames is the entry of the list that leads back to no limit.
        COption25.Set("Frame/SecPerFrame", COption25.MoreFrames);
        COption25.Apply();
        Assert.Equal((0, -1), (Settings.frameLimit, Loop.TargetRate));
    }

    [Fact]
    public void The_volumes_of_the_options_are_those_of_the_settings()
    {
        (Settings.musicVolume, Settings.sfxVolume) = (0.4f, 0.7f);
        VelquorGraphics.ToOption25();
        Assert.Equal((40, 70), (COption25.Get("Sound/BGMVolume"), COption25.Get("Sound/EffectVolume")));
        // The options have one volume for effects, which sets that of the interface too; music
        // keeps its 0.4.
        COption25.Set("Sound/EffectVolume", 20);
        COption25.Apply();
        Assert.Equal((0.4f, 0.2f, 0.2f), (Settings.musicVolume, Settings.sfxVolume, Settings.uiVolume));

        // As an older client left them, which multiplied both
        File.WriteAllText(SettingsFile, """{ "musicVolume": 0.5, "sfxVolume": 1 }""");
        COption25.Write(OptionFile, ("Sound", "BGMVolume", "50"), ("Sound", "EffectVolume", "30"));
        // Loading folds both into one value: 0.5 * 50 % gives 0.25 and 1 * 30 % gives 0.3.
        VelquorSettings.Load();
        Assert.Equal((0.25f, 0.3f), (Settings.musicVolume, Settings.sfxVolume));
    }

    [Fact]
    public void Shadows_of_the_options_window_keep_their_level()
    {
        // The window knows shadows only as on or off. Left on, they keep level 2; switched off and
        // on again, they come back as level 1, since the old level is gone.
        CUIOption.HostAfterSave25!(300, 1, 1);
        Assert.Equal((300, 2, 1, 1), (Graphics.viewDist, Graphics.charShadow, Graphics.texWorld, Graphics.texChar));
        CUIOption.HostAfterSave25(300, 0, 0);
        Assert.Equal((0, 0), (Graphics.charShadow, Graphics.texWorld));
        CUIOption.HostAfterSave25(300, 1, 0);
        Assert.Equal(1, Graphics.charShadow);
        CUIQuenbyHelper25.HostLowestPreset25!();
        Assert.Equal(("cokdusuk", 0), (Graphics.preset, COption25.Get("Velquor/GPreset")));
    }

    [Fact]
    public void Finished_changes_stand_in_the_option_file_too()
    {
        VelquorSettings.ApplyExpensive();
        var ini = CIni.Read(OptionFile);
        // With GraphicsMigrated at 1, the next start does not take the older options over again.
        Assert.Equal(("512", "1", "1"), (ini.GetRaw("ViewPort", "Distance"), ini.GetRaw("Shadow", "Use"), ini.GetRaw("Velquor", "GraphicsMigrated")));
    }
}
