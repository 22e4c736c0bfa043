/*
 * Checks what presets put into the settings record, how a record gets its name, and what a start
 * makes of missing or older files. Tests write the settings and option files themselves and call
 * Restart, which reads them as a new start would.
 */
namespace Velquor.Tests.View;

public class GraphicsPresetTests : SettingsTest
{
    // Of each preset: scale, view, objects, shadows, their kind, lights, smoothing, bloom, background limit, names
    [Theory]
    [InlineData("cokdusuk", false, "cokdusuk", 60, 256, 25, 0, 1, 0, 0, 0, 5, 0)]
    [InlineData("orta", false, "orta", 90, 400, 100, 2, 2, 2, 2, 1, 15, 0)]
    [InlineData("ultra", false, "ultra", 100, 512, 100, 4, 2, 2, 5, 2, 30, 0)]
    [InlineData("cokdusuk", true, "cokdusuk", 75, 100, 60, 0, 1, 0, 0, 0, 0, 40)]
    [InlineData("dusuk", true, "dusuk", 75, 100, 80, 0, 1, 1, 0, 0, 0, 40)]
    [InlineData("orta", true, "orta", 90, 100, 100, 2, 1, 1, 0, 0, 0, 40)]
    [InlineData("ultra", true, "yuksek", 100, 100, 100, 2, 2, 1, 3, 2, 0, 40)]
    public void A_preset_fills_the_record(string name, bool touch, string preset, params int[] values)
    {
        // Brightness belongs to no preset, so the 7 has to survive.
        var record = new VelquorGraphicsSettings { brightness = 7 };
        record.ApplyPreset(name, touch);
        Assert.Equal((preset, 7), (record.preset, record.brightness));
        int[] filled =
        [
            record.renderScale, record.viewDist, record.objectDist, record.shadowQuality, record.charShadow, record.addLights,
            record.antiAlias, record.bloom, record.bgFrameLimit, record.nameMax,
        ];
        Assert.Equal(values, filled);
        // Names are matched by case: "Orta" is unknown and leaves the record as it was.
        record.ApplyPreset("Orta", touch);
        Assert.Equal(preset, record.preset);
    }

    [Fact]
    public void Settings_are_named_after_the_preset_whose_values_they_have()
    {
        VelquorGraphics.SetPreset("dusuk");
        (Graphics.aniso, Graphics.perfHud) = (4, 2);
        // The name follows from comparing values. Setting aniso back to 2 is enough to be dusuk
        // again although perfHud is still 2, so the display is not compared.
        VelquorGraphics.MarkCustom();
        Assert.Equal("ozel", Graphics.preset);
        Graphics.aniso = 2;
        VelquorGraphics.MarkCustom();
        Assert.Equal("dusuk", Graphics.preset);
    }

    [Fact]
    public void A_file_without_graphics_takes_them_from_the_older_options()
    {
        File.WriteAllText(SettingsFile, """{"quality":"orta"}""");
        File.WriteAllText(OptionFile, "[ViewPort]\r\nDistance=350\r\n[Shadow]\r\nUse=0\r\n[Graphic2]\r\nBright=99\r\n");
        Restart();
        // The quality orta gives the base, such as the render scale of 90. The options then
        // replace the view distance and the shadow, and Bright=99 is cut to 10, so the result is
        // ozel.
        Assert.Equal(("ozel", 350, 0, 10, 90), (Graphics.preset, Graphics.viewDist, Graphics.charShadow, Graphics.brightness, Graphics.renderScale));

        // With this mark the same options no longer count, and orta keeps its own view distance of
        // 400.
        File.AppendAllText(OptionFile, "[Velquor]\r\nGraphicsMigrated=1\r\n");
        Restart();
        Assert.Equal(("orta", 400), (Graphics.preset, Graphics.viewDist));
    }

    [Fact]
    public void Older_records_are_made_new()
    {
        // A record of schema 1 is dropped whole: the older quality decides, not the preset inside
        // it.
        File.WriteAllText(SettingsFile, """{"quality":"dusuk","graphics":{"schema":1,"preset":"ultra"}}""");
        Restart();
        Assert.Equal(("dusuk", 2), (Graphics.preset, Graphics.schema));

        // Under a preset's name its own values win, so the 7 becomes ultra's 512.
        File.WriteAllText(SettingsFile, """{"graphics":{"preset":"ultra","viewDist":7}}""");
        Restart();
        Assert.Equal(("ultra", 512, 1, true), (Graphics.preset, Graphics.viewDist, Graphics.gpuDriven, Graphics.zuEqMigrated));

        // An ozel record keeps its name, but on a touch device its view distance is cut to 100 and
        // automatic resolution and preloading are switched off.
        File.WriteAllText(SettingsFile, """{"graphics":{"preset":"ozel","viewDist":300,"autoResolution":true,"fxPreload":true}}""");
        MobileBoot.TouchPlatform = true;
        Restart();
        Assert.Equal(("ozel", 100, false, false), (Graphics.preset, Graphics.viewDist, Graphics.autoResolution, Graphics.fxPreload));
    }

    [Fact]
    public void The_first_start_chooses_by_the_machine()
    {
        // The expected values are asked from the same detection, so the test holds on any machine.
        Assert.Equal(VelquorHardwareDetect.Classify().Preset, Graphics.preset);
        Assert.Equal((Graphics.preset, VelquorHardwareDetect.DeviceKey()), (Graphics.detected, Graphics.deviceKey));
        Assert.Equal(VelquorGraphicsSettings.PresetFrameLimit(Graphics.preset, false), Settings.frameLimit);

        // A touch device starts with orta and its lower limits of 30 frames and view distance 100.
        MobileBoot.TouchPlatform = true;
        Restart();
        Assert.Equal(("orta", 30, 100), (Settings.quality, Settings.frameLimit, Graphics.viewDist));
    }
}
