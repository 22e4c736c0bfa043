/*
 * Checks the graphics settings against a probe that reports, for each key, the value in effect and
 * the value expected as text. One test walks the rows of the page on two presets and compares
 * every key after each change, so a setting that disturbs another is caught. The others pin the
 * probe itself: it must read the engine rather than the settings object, and name the right places
 * in the option file.
 */
namespace Velquor.Tests.Practice;

/// <summary>Every value of the settings panel's graphics page takes effect in engine and game.</summary>
public sealed class GraphicsProbeTests
{
    // What no text can tell, since it shows in the picture alone.
    private static readonly string[] s_Unknown =
    [
        "g_meshLod", "g_terrainDetail", "g_skyDetail", "g_waterQuality", "g_shadowCasters", "g_charDetail", "g_visiblePlayers", "g_hidePlayers",
        "g_nameMax", "g_texWorld", "g_texChar", "g_otherPlayerFx", "g_npcFx", "g_envFx", "g_fxDetail", "g_gpuDriven", "g_occlusion", "g_shaderWarmup",
    ];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void For_every_key_what_is_in_effect_is_what_was_set(bool touch)
    {
        using var client = new WholeClient(new ClientSetup { Touch = touch, Size = (2400, 1440) }).Start();
        var graphics = VelquorGraphics.G!;
        string[] presets = ["cokdusuk", "ultra"];
        foreach (var preset in presets)
        {
            VelquorGraphics.SetPreset(preset);
            foreach (var row in GraphicsPage.Rows.Where(row => !row.IsHeader))
            {
                foreach (var value in GraphicsPage.MobileValues(row))
                {
                    // Nothing is put back between rows, so each row's last value stays set while
                    // the following ones are tried.
                    row.Set(graphics, value);
                    VelquorGraphics.Apply(false);
                    CompareAll($"{preset}, {row.Key} {value}");
                }
            }
        }

        void CompareAll(string after)
        {
            foreach (var key in GraphicsPage.Rows.Where(row => !row.IsHeader).Select(row => row.Key))
            {
                var (found, wanted) = (VelquorGraphicsProbe.Runtime(key), VelquorGraphicsProbe.Expected(key));
                // Two conditions: the value in effect is the expected one, and it is empty for
                // exactly the keys in s_Unknown. A key that becomes readable must therefore leave
                // that list.
                Assert.True(found == wanted && s_Unknown.Contains(key) == (found.Length == 0), $"After {after}: {key} is \"{found}\", not \"{wanted}\".");
            }
        }
    }

    [Fact]
    public void The_probe_reads_what_the_settings_really_changed()
    {
        using var client = new WholeClient(new ClientSetup { Touch = true, Size = (2400, 1440) }).Start();
        var graphics = VelquorGraphics.G!;
        graphics.renderScale = 100;
        graphics.viewDist = 256;
        graphics.objectDist = 25;
        VelquorGraphics.Apply(false);
        Assert.Equal(("75", "60", ""), (VelquorGraphicsProbe.Runtime("g_renderScale"), VelquorGraphicsProbe.Runtime("g_objectDist"), VelquorGraphicsProbe.Runtime("g_meshLod")));
        // Changes engine and setting apart, with no Apply between, so the two answers have to
        // differ.
        Graphics.Aniso = 0;
        graphics.aniso = 4;
        Assert.Equal(("0", "on"), (VelquorGraphicsProbe.Runtime("g_aniso"), VelquorGraphicsProbe.Expected("g_aniso")));
    }

    [Fact]
    public void The_option_file_has_the_settings_that_the_probe_finds_there()
    {
        using var client = new WholeClient().Start();
        var graphics = VelquorGraphics.G!;
        graphics.weaponFx = 0;
        graphics.brightness = 7;
        graphics.viewDist = 250;
        graphics.aniso = 0;
        graphics.colorFilter = 2;
        graphics.targetFx = false;
        graphics.charShadow = 0;
        graphics.earthquake = false;
        VelquorSettings.ApplyExpensive();
        var ini = new CIni();
        Assert.True(ini.LoadFile(OmbraOptionWindow.IniPath));
        // Rows with no place in the option file give null, which OfType drops.
        var mirrored = GraphicsPage.Rows.Select(row => VelquorGraphicsProbe.IniMirror(row.Key)).OfType<(string Section, string Key, string Value)>().ToArray();
        Assert.All(mirrored, place => Assert.Equal(place.Value, ini.GetRaw(place.Section, place.Key)));
        // Assert.All passes on an empty array, so the count has to be checked as well.
        Assert.Equal(8, mirrored.Length);
    }
}
