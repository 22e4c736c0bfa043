/*
 * Checks the plain device path that InputHost takes when no action map can be loaded, and the two
 * tables that turn virtual keys into keys and keys into scan codes.
 */
namespace Velquor.Tests.View;

public class RawInputTests : InputTest
{
    [Fact]
    public void Without_actions_the_devices_play_as_they_are()
    {
        // Takes away the catalog added by the base constructor, so Install finds no action map and
        // falls back to the devices.
        Assets.RemoveCatalog("records");
        InputHost.Install();
        Assert.False(InputHost.UsingActions);
        Assert.Contains(Log, line => line.StartsWith("Velquor: eylem haritası yüklenemedi"));
        MoveMouse(10, 10, left: true, wheel: 120);
        Assert.Equal((true, 120), (CLocalInput.s_Input!.IsVkDown(1), InputHost.ReadWheel()));
    }

    /// <summary>
    /// Codes without a counterpart give Key.None; the function keys end at 123, which is F12.
    /// </summary>
    [Theory]
    [InlineData(12, Key.None)]
    [InlineData('I', Key.I)]
    [InlineData('0', Key.Digit0)]
    [InlineData(123, Key.F12)]
    [InlineData(124, Key.None)]
    public void Virtual_keys_are_those_that_the_game_asks_for(int virtualKey, Key key) => Assert.Equal(key, RawInput.KeyFromVk(virtualKey));

    /// <summary>
    /// A key without a scan code in the table gives 0.
    /// </summary>
    [Theory]
    [InlineData(Key.PrintScreen, 0xB7)]
    [InlineData(Key.Escape, 1)]
    [InlineData(Key.NumpadPeriod, 0x53)]
    [InlineData(Key.RightMeta, 0)]
    public void Scan_codes_are_those_of_the_keys_that_the_game_knows(Key key, int code) => Assert.Equal(code, DikTable.Of(key));
}
