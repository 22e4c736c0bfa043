/*
 * Checks how a machine's data lead to a graphics preset, and when a running game is told that a
 * lower one would suit it. The first half gives HardwareFacts and rules to Classify and compares
 * the preset. The second half feeds frame times to Tick by hand, so no real time passes, and reads
 * what the Suggested event brought to Hear. Settings and folder come fresh from SettingsTest.
 */
namespace Velquor.Tests.View;

public class HardwareDetectTests : SettingsTest
{
    /// <summary>
    /// xUnit makes a new instance for every test case, so this list starts empty each time.
    /// </summary>
    private readonly List<string> _suggested = [];

    public HardwareDetectTests() => VelquorHardwareDetect.Suggested += Hear;

    public override void Dispose()
    {
        // The event is static: an instance that stayed subscribed would live on and hear the
        // suggestions of later tests.
        VelquorHardwareDetect.Suggested -= Hear;
        base.Dispose();
    }

    /// <summary>
    /// The order of the rules shows in the LLVMPIPE and BlueStacks rows: 12000 of video memory and
    /// 16 cores would do for ultra, yet an earlier rule gives cokdusuk.
    /// </summary>
    [Theory]
    [InlineData("Intel(R) UHD Graphics 620", "PC", 0, 16000, 4, "OpenGL", false, "dusuk")]
    [InlineData("Intel(R) UHD Graphics 620", "PC", 0, 4000, 4, "OpenGL", false, "cokdusuk")]
    [InlineData("Big Card", "PC", 12000, 32000, 8, "OpenGL", false, "ultra")]
    [InlineData("Big Card", "PC", 12000, 32000, 6, "OpenGL", false, "yuksek")]
    [InlineData("Apple M1", "PC", 0, 8192, 8, "OpenGL", false, "orta")]
    [InlineData("Apple M2 Pro", "PC", 0, 16384, 10, "OpenGL", false, "yuksek")]
    [InlineData("LLVMPIPE (256 bits)", "PC", 12000, 32000, 16, "OpenGL", false, "cokdusuk")]
    [InlineData("Fine Card", "BlueStacks 5", 12000, 32000, 16, "Vulkan", true, "cokdusuk")]
    [InlineData("Phone", "P", 0, 8000, 8, "OpenGL ES", true, "dusuk")]
    [InlineData("Phone", "P", 0, 8000, 8, "Vulkan", true, "orta")]
    public void The_first_rule_that_fits_the_machine_chooses_the_preset(
        string gpu, string model, int video, int memory, int cores, string api, bool touch, string preset)
    {
        MobileBoot.TouchPlatform = touch;
        var machine = new HardwareFacts(gpu, model, video, memory, cores, api);
        Assert.Equal(preset, VelquorHardwareDetect.Classify(machine, VelquorHardwareRules.Find()).Preset);
    }

    [Fact]
    public void Rules_can_come_with_the_content()
    {
        Assets.Put(nameof(VelquorHardwareRules), new VelquorHardwareRules { rules = [new() { preset = "ultra", requireGpu = ["NONE"] }] });
        Assert.Equal("ultra", VelquorHardwareDetect.Classify().Preset);
        // The only rule now asks for another card, so none fits and Classify falls back to orta.
        Assets.Put(nameof(VelquorHardwareRules), new VelquorHardwareRules { rules = [new() { preset = "ultra", requireGpu = ["other"] }] });
        Assert.Equal("orta", VelquorHardwareDetect.Classify().Preset);
    }

    // Milliseconds of frame and graphics card
    [Theory]
    [InlineData("yuksek", 60, 16.7, 9, null)] // keeps its limit exactly
    [InlineData("yuksek", 60, 25, 9, "orta")]
    [InlineData("yuksek", 60, 16.7, 15, "orta")]
    [InlineData("yuksek", 144, 16.7, 9, null)] // the screen shows no more than 60
    [InlineData("ozel", 60, 40, 0, "yuksek")]
    [InlineData("cokdusuk", 30, 90, 0, null)]
    public void A_machine_that_does_not_keep_up_hears_of_a_lower_preset_once(string preset, int limit, double frame, double gpu, string? suggestion)
    {
        Graphics.preset = preset;
        Graphics.detected = "ultra";
        Graphics.deviceKey = "";
        Settings.frameLimit = limit;
        VelquorHardwareDetect.BeginValidation();
        var start = Clock.Real;
        // Times count from BeginValidation. This terrible frame at 1 second must be ignored, or
        // even the rows that expect no suggestion would get one.
        VelquorHardwareDetect.Tick(start + 1, 5000, 900); // it warms up
        VelquorHardwareDetect.Tick(start + 5, frame, gpu);
        Assert.Empty(_suggested);
        // The verdict is due between 5 and 14 seconds. At a limit of 60 a frame may take 1000 / 60
        // = 16.7 ms, so 25 ms lowers yuksek to orta.
        VelquorHardwareDetect.Tick(start + 14, frame, gpu);
        Assert.Equal(suggestion is null ? [] : [suggestion], _suggested);

        Loop.Init(new LoopOptions { Headless = true }); // the next run
        VelquorHardwareDetect.BeginValidation();
        // Recorders that stay off show that the second run measures nothing.
        Assert.False(VelquorPerfStats.RecordersOn);
    }

    private void Hear(string preset, string reason) => _suggested.Add(preset);
}
