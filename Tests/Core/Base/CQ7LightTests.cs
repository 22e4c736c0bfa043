/*
 * Checks the values CQ7Light derives for a point light, what Apply hands to the device, and what
 * its file keeps. The device test puts its own device in the static field and clears it
 * afterwards.
 */
namespace Velquor.Tests.Core;

public class CQ7LightTests
{
    [Fact]
    public void A_point_light_reaches_four_times_its_range()
    {
        CQ7Light.__Light light = default;
        light.InitPoint(2, new(1, 2, 3), new(0.5f, 1, 0, 1), 32, 0.5f);
        Assert.Equal((2, true, 1), (light.nNumber, light.bOn, light.Type));
        // Range is 4 times 32. The attenuation 0.5 is divided by 1, by 32 and by 32 squared, and
        // the ambient colour is 0.7 of the given one, so 0.5 becomes 0.35.
        Assert.Equal((128f, 0.5f, 0.5f / 32, 0.5f / 1024), (light.Range, light.Attenuation0, light.Attenuation1, light.Attenuation2));
        Assert.Equal((0.35f, 0.7f, 0f), (light.Ambient.r, light.Ambient.g, light.Ambient.b));
    }

    [Fact]
    public void The_device_gets_a_copy_while_the_light_is_on()
    {
        CQ7Base.s_lpD3DDev = new IDirect3DDevice9();
        try
        {
            var light = new CQ7Light();
            light.m_Data.InitDirection(3, new(0, -1, 0), 1, 1, 1, 1);
            light.PosSet(7, 0, 0);
            light.Apply();
            // Applying a light that is off disables it without sending its data, so the device
            // still reports type 3 and not the 1 set here.
            light.m_Data.bOn = false;
            light.m_Data.Type = 1;
            light.Apply();

            CQ7Base.s_lpD3DDev.GetLightEnable(3, out var on);
            CQ7Base.s_lpD3DDev.GetLight(3, out var applied);
            Assert.Equal((false, 3, 7f, -1f), (on, applied.Type, applied.Position.x, applied.Direction.y));
        }
        finally
        {
            CQ7Base.s_lpD3DDev = null;
        }
    }

    [Fact]
    public void Its_file_keeps_every_value_and_a_number_out_of_range()
    {
        using var files = new EngineFiles();
        var source = new CQ7Light();
        // Number 9 causes a warning on loading but is kept, as the comparison of the whole m_Data
        // shows.
        source.m_Data.InitPoint(9, new(1, 2, 3), new(1, 1, 1, 1), 10, 0.25f);
        source.m_Data.Phi = 0.5f;
        var light = files.Reload(source);
        Assert.Equal(source.m_Data, light.m_Data);
        Assert.Equal("warn Light Loading Warning - Light number out of range.", string.Join('\n', files.Log));
        files.Damage(source);
    }
}
