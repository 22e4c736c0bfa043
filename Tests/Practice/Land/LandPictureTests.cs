namespace Velquor.Tests.Practice;

/// <summary>Draws the zones for the eye, and fails when the engine or the driver complains.</summary>
public sealed class LandPictureTests
{
    [Fact]
    public void The_heron_flats()
    {
        using var zone = new ShownZone("heron_flats", draws: true);
        (string Name, float X, float Z, float Yaw, float Pitch, float Hour)[] views =
        [
            ("village-low", 811, 603, 0, 11, 15.3f), ("village", 811, 603, 0, 25, 15.3f), ("landing", 814, 586, 60, 25, 15.3f), ("yard", 773, 622, 340, 25, 12),
            ("bridge", 815, 553, 70, 25, 9), ("weir", 822, 668, 100, 25, 15.3f), ("bog", 762, 545, 230, 25, 15.3f), ("dawn", 811, 603, 60, 11, 6.3f),
            ("dusk", 815, 603, 290, 11, 17.3f), ("night", 811, 603, 0, 11, 22), ("hills", 600, 500, 40, 15, 12),
        ];
        foreach (var view in views)
        {
            zone.SetHour(view.Hour);
            zone.Follow(view.X, view.Z, view.Yaw, view.Pitch);
            zone.Picture(view.Name);
        }
    }

    [Fact]
    public void The_drowned_wood()
    {
        using var zone = new ShownZone("drowned_wood", draws: true);
        zone.SetHour(16);
        foreach (var (name, z, pitch) in new[] { ("wood", 80, 25), ("wood-gate", 132, 14), ("wood-lift", 154, 10) })
        {
            zone.Follow(128, z, 0, pitch);
            zone.Picture(name);
        }
    }
}
