/*
 * Checks that settings.json survives restarts, a second running game, damage, a locked file and a
 * killed process, and that command line switches and safe mode act on top of it. Tests change the
 * current settings, Save them, and call Restart to see what the file alone brings back. For the
 * crash test this same program is started again as a child, and SaveUntilKilled takes that process
 * over before any test runs.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;

namespace Velquor.Tests.View;

public class SettingsFileTests : SettingsTest
{
    /// <summary>
    /// The environment variable that turns a process into the saving child; its value is the data
    /// folder to write to.
    /// </summary>
    private const string SaveLoop = "VELQUOR_TEST_SETTINGS_LOOP";

    [Fact]
    public void Settings_and_keys_outlive_a_restart()
    {
        Settings.frameLimit = 90;
        Settings.musicVolume = 0.25f;
        Settings.inputBindings = """{"bindings":[{"path":"<Keyboard>/ı"}]}""";
        (Graphics.bloom, Graphics.preset) = (2, "ozel");
        VelquorSettings.Save();
        var stored = File.ReadAllText(SettingsFile);
        Restart();
        Assert.Equal((90, 0.25f, """{"bindings":[{"path":"<Keyboard>/ı"}]}"""), (Settings.frameLimit, Settings.musicVolume, Settings.inputBindings));
        Assert.Equal((2, "ozel"), (Graphics.bloom, Graphics.preset));

        var json = JsonNode.Parse(stored)!.AsObject();
        Assert.Equal(["version", "quality", "vsync", "frameLimit"], json.Take(4).Select(entry => entry.Key));
        Assert.Equal(["schema", "preset", "detected", "deviceKey"], json["graphics"]!.AsObject().Take(4).Select(entry => entry.Key));
        // A setting added to or removed from the file changes these counts, so they must be
        // adjusted with it.
        Assert.Equal((16, 59), (json.Count, json["graphics"]!.AsObject().Count));
    }

    [Fact]
    public void Of_two_games_at_once_each_keeps_what_was_changed_in_it()
    {
        // Both games start from this file, and each later change is measured against it.
        VelquorSettings.Save();
        Restart();
        var first = File.ReadAllText(SettingsFile);
        (Settings.inputBindings, Graphics.bloom) = ("keys", 2);
        VelquorSettings.Save();
        var other = File.ReadAllText(SettingsFile);

        // Putting the first file back before the restart makes this process the second game, which
        // loaded before the other one saved.
        File.WriteAllText(SettingsFile, first);
        Restart();
        // The other game's save arrives behind the back of this one. Saving must now merge: own
        // changes are written, the rest is taken from the file.
        File.WriteAllText(SettingsFile, other);
        (Settings.musicVolume, Graphics.viewDist) = (0.25f, 300);
        VelquorSettings.Save();
        // A second change to the same setting has to win over the 0.25 this game wrote itself.
        Settings.musicVolume = 1;
        VelquorSettings.Save();
        Restart();
        Assert.Equal(("keys", 2, 300, 1), (Settings.inputBindings, Graphics.bloom, Graphics.viewDist, Settings.musicVolume));
    }

    [Theory]
    [InlineData("{\"frameLimit\": 45, \"inputBindings\"")]
    [InlineData("{\"frameLimit\": \"many\"}")]
    [InlineData("\0\0\0\0")]
    public void A_damaged_file_is_kept_and_the_player_is_told(string damaged)
    {
        File.WriteAllText(SettingsFile, damaged);
        Restart();
        // These are the defaults. The 45 in the cut-off file is not used, although it stands
        // before the break.
        Assert.Equal((0, "yuksek"), (Settings.frameLimit, Graphics.preset));
        VelquorSettings.Save();
        Assert.Equal(damaged, File.ReadAllText(SettingsFile + ".damaged"));
        Assert.StartsWith("settings.json", LostSettings.TakeNotice());
        // Taking the notice removes it, so the player is told once.
        Assert.Null(LostSettings.TakeNotice());

        // The save has replaced the damaged file with a whole one, and loading that gives no new
        // notice.
        Restart();
        Assert.Null(LostSettings.TakeNotice());
    }

    [Fact]
    public void A_file_that_cannot_be_read_is_not_written_either()
    {
        using (var held = new FileStream(SettingsFile, FileMode.Create, FileAccess.Write, FileShare.None))
        {
            held.Write("{\"frameLimit\":45}"u8);
            held.Flush();
            // Must happen while the stream is open: FileShare.None makes the reading fail, though
            // the content is fine.
            Restart();
        }
        Assert.NotEqual(45, Settings.frameLimit);
        // Writing defaults now would destroy settings that were only unreadable for a moment.
        VelquorSettings.Save();
        Assert.Equal("{\"frameLimit\":45}", File.ReadAllText(SettingsFile));
        Assert.NotNull(LostSettings.TakeNotice());
    }

    /// <summary>Another process of this program saves without a pause and is killed at some moment.</summary>
    [Fact]
    public void A_crash_while_settings_are_saved_leaves_whole_ones()
    {
        for (var i = 0; i < 4; i++)
        {
            // Without this, the wait below would end at the file of the previous round, before the
            // new child has saved.
            File.Delete(SettingsFile);
            var start = new ProcessStartInfo(Environment.ProcessPath!) { Environment = { [SaveLoop] = Files.Data } };
            using var process = Process.Start(start)!;
            Patience.Until(() => File.Exists(SettingsFile));
            // 0, 7, 14 and 21 ms let the kill fall at different points of a save.
            Thread.Sleep(7 * i);
            process.Kill();
            // Kill does not wait; the child must be gone before its file is read.
            process.WaitForExit();

            Restart();
            Assert.Null(LostSettings.TakeNotice());
            // The child changes both values together, so a file mixing two saves would show
            // different numbers.
            Assert.Equal($"keys {Settings.frameLimit}", Settings.inputBindings);
        }
    }

    /// <summary>
    /// A module initializer runs when the assembly is loaded, thus in the normal test run too,
    /// where the missing variable makes it return at once. In the child it never returns.
    /// </summary>
    [ModuleInitializer]
    internal static void SaveUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(SaveLoop) is not { } folder)
            return;
        Files.Data = folder;
        for (var i = 1; ; i++)
        {
            (Settings.frameLimit, Settings.inputBindings) = (i, $"keys {i}");
            VelquorSettings.Save();
        }
    }

    [Theory]
    [InlineData("-quality orta -fpscap 45", "orta", 45)]
    [InlineData("-fpscap 45 -QUALITY orta", "orta", 60)]
    [InlineData("-graphics YUKSEK -fpscap -3", "yuksek", 0)]
    [InlineData("-graphics none -fpscap many", "orta", 60)]
    [InlineData("-quality -vsync 0", "yuksek", 144)]
    [InlineData("-fpscap 50 -quality", "orta", 50)]
    public void The_command_line_has_the_last_word(string commandLine, string preset, int frameLimit)
    {
        // Sets a frame limit of 60, which is what the rows with unusable values still show.
        VelquorGraphics.SetPreset("orta");
        // Switches act in order: orta after -fpscap 45 brings its own 60 back. A negative cap
        // becomes 0. A bare -quality before another switch gives yuksek with 144, at the end of
        // the line it does nothing.
        VelquorSettings.ApplySwitches(commandLine.Split(' '));
        Assert.Equal((preset, frameLimit), (Graphics.preset, Settings.frameLimit));
        Assert.Equal(!commandLine.Contains("-vsync 0"), Settings.vsync);
    }

    [Fact]
    public void Switches_keep_to_the_range_of_their_setting()
    {
        VelquorSettings.ApplySwitches(["-renderscale", "20", "-charshadow", "5"]);
        Assert.Equal((50, 2), (Graphics.renderScale, Graphics.charShadow));
        VelquorSettings.ApplySwitches(["-renderscale", "150", "-charshadow", "-1"]);
        Assert.Equal((100, 0), (Graphics.renderScale, Graphics.charShadow));
    }

    [Fact]
    public void Safe_mode_runs_with_the_lowest_graphics_and_keeps_the_file()
    {
        VelquorGraphics.SetPreset("ultra");
        VelquorSettings.Save();
        // Unlike -QUALITY, this switch must be written in small letters.
        VelquorSettings.ApplySwitches(["-SafeMode"]);
        Assert.False(VelquorSettings.SafeMode);
        VelquorSettings.ApplySwitches(["-safemode"]);
        VelquorSettings.Apply();
        // In safe mode this must leave the file alone, or the lowest graphics would replace the
        // player's ultra.
        VelquorSettings.Save();
        Assert.Equal(("cokdusuk", 0, false), (Graphics.preset, Graphics.bloom, Graphics.vignette));

        // The flag is static and Restart does not clear it, so it has to be switched off by hand.
        VelquorSettings.SafeMode = false;
        Restart();
        Assert.Equal("ultra", Graphics.preset);
    }
}
