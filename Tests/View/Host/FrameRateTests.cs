/*
 * Checks which frame limit and vertical sync the loop gets from the settings, heat, idleness,
 * focus and a screen that stands still. These inputs are static, so Dispose puts them back before
 * the next test.
 */
namespace Velquor.Tests.View;

public class FrameRateTests : SettingsTest
{
    public override void Dispose()
    {
        Platform.Thermal = -1;
        VelquorFrameRate.SetIdle(false);
        VelquorFrameRate.SetStaticScreen(false);
        VelquorFrameRate.SetFocus(true);
        base.Dispose();
    }

    /// <summary>
    /// The lowest limit wins, and a wanted 0 means none: a hot device is held to 30, but a wanted
    /// 25 stays 25. Vertical sync goes off as soon as the limit is not the player's own.
    /// </summary>
    [Theory]
    [InlineData(0, false, 0, false, -1, 1)]
    [InlineData(0, true, 0, false, 60, 0)]
    [InlineData(90, false, 0, false, 90, 1)]
    [InlineData(0, false, 1, false, 30, 0)] // hot
    [InlineData(25, false, 1, false, 25, 1)]
    [InlineData(0, false, 0, true, 20, 0)] // idle
    [InlineData(15, false, 0, true, 15, 1)]
    public void The_limit_follows_settings_heat_and_idleness(int wanted, bool touch, int heat, bool idle, int limit, int vsync)
    {
        Settings.frameLimit = wanted;
        Graphics.autoResolution = true;
        MobileBoot.TouchPlatform = touch;
        Platform.Thermal = heat;
        // Heat and idleness have to be in place before Apply works out the limit.
        VelquorThermal.Poll(force: true);
        VelquorFrameRate.SetIdle(idle);
        VelquorFrameRate.Apply();
        Assert.Equal((limit, limit, vsync), (VelquorFrameRate.Effective, Loop.TargetRate, Loop.VSync));
    }

    /// <summary>
    /// Limits below 5 are raised to 5, while 0 lifts the limit altogether. Vertical sync is off
    /// until the focus returns.
    /// </summary>
    [Theory]
    [InlineData(3, 5)]
    [InlineData(15, 15)]
    [InlineData(0, -1)]
    public void A_desktop_s_window_without_the_focus_has_a_limit_of_its_own(int background, int limit)
    {
        VelquorFrameRate.BackgroundLimit = background;
        VelquorFrameRate.SetFocus(false);
        Assert.Equal((limit, 0), (Loop.TargetRate, Loop.VSync));
        VelquorFrameRate.SetFocus(true);
        Assert.Equal(1, Loop.VSync);
    }

    [Fact]
    public void Saving_power_draws_every_second_frame_where_nothing_moves()
    {
        Settings.powerSave = true;
        VelquorFrameRate.SetStaticScreen(true);
        Assert.Equal(2, Loop.RenderEvery);
        VelquorFrameRate.SetStaticScreen(false);
        Assert.Equal(1, Loop.RenderEvery);
    }

    [Fact]
    public void A_device_that_nobody_touches_saves_power()
    {
        Settings.powerSave = true;
        Settings.frameLimit = 60;
        MobileBoot.TouchPlatform = true;
        // Pressing and releasing leaves a time of last input with nothing held, since a held key
        // would itself count as input.
        Input.Queue(Keyboard.Current!, new KeyboardState(Key.W));
        Input.Queue(Keyboard.Current!, new KeyboardState());
        Loop.Step();
        var last = Keyboard.Current!.LastUpdate;
        // Times are given relative to that input, so the border of five seconds is tested without
        // waiting.
        VelquorFrameRate.TickIdle(last + 4.9);
        Assert.False(VelquorFrameRate.Idle);
        VelquorFrameRate.TickIdle(last + 5.1);
        Assert.Equal((true, 20), (VelquorFrameRate.Idle, Loop.TargetRate));
        // A screen that stands still ends idleness, and the player's 60 applies again.
        VelquorFrameRate.SetStaticScreen(true);
        Assert.Equal((false, 60), (VelquorFrameRate.Idle, Loop.TargetRate));
    }

    [Fact]
    public void Whatever_is_held_is_input()
    {
        var keyboard = Keyboard.Current!;
        VelquorFrameRate.LastInputTime(out var held);
        Assert.False(held);
        Input.Queue(keyboard, new KeyboardState(Key.W));
        Loop.Step();
        Assert.Equal(keyboard.LastUpdate, VelquorFrameRate.LastInputTime(out held));
        Assert.True(held);
    }
}
