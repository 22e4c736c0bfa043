/*
 * Draws one still view of a zone under each graphics preset, then once more with the cinematic
 * switch set, and saves each picture. It fails when a picture equals the one before it byte for
 * byte; pictures further apart are not compared.
 */
namespace Velquor.Tests.Practice;

public sealed class PresetPictureTests
{
    [Fact]
    public void Each_graphics_preset_draws_the_village_in_its_own_way()
    {
        using var zone = new ShownZone("heron_flats", draws: true);
        zone.Camera.Entity.Tag = "MainCamera";
        zone.SetHour(15.3f);
        zone.Follow(811, 603, 0, 11);
        // Water and clouds stand still, so that only the settings change the picture.
        Clock.Scale = 0;
        var graphics = VelquorSettings.Current.graphics = new VelquorGraphicsSettings();
        // Empty, so the first picture has nothing to equal.
        byte[] last = [];
        foreach (var name in VelquorGraphicsSettings.Presets.Append("cinematic"))
        {
            graphics.ApplyPreset(name, touch: false);
            graphics.cinematic = name == "cinematic";
            VelquorGraphics.Apply(true);
            zone.Picture("preset-" + name);
            var pixels = Capture.Pixels();
            Assert.False(pixels.AsSpan().SequenceEqual(last), name);
            last = pixels;
        }
        Clock.Scale = 1;
    }
}
