/*
 * Checks that Graphics.TrySet converts a value that fits and returns true, and returns false for
 * the others while the setting keeps what it had.
 */
namespace Velquor.Tests.Engine.Drawing;

public class GraphicsTests : EngineTest
{
    [Theory]
    [InlineData("renderScale", 0.75, 0.75f)]
    [InlineData("msaa", "4", 4)]
    [InlineData("softShadows", 0, false)]
    [InlineData("renderScale", float.NaN, null)]
    [InlineData("msaa", 64, null)]
    [InlineData("gpuDriven", true, null)]
    [InlineData("shadowMap", "much", null)]
    [InlineData("reflections", 1, null)]
    public void A_setting_takes_what_fits_it_and_tells_the_rest_apart(string name, object value, object? expected)
    {
        var before = Graphics.Get(name);
        Assert.Equal(expected is not null, Graphics.TrySet(name, value));
        Assert.Equal(expected ?? before, Graphics.Get(name));
        // The settings are static, so the former value goes back for the tests that follow.
        if (before is not null)
            Graphics.TrySet(name, before);
    }
}
