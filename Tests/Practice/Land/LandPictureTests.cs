/*
 * Draws zones from chosen places and stores the pictures, and holds the minimaps against the
 * heights of the ground. The drawing tests open a ShownZone, set the hour, place the camera and
 * take a picture; they assert nothing themselves, so a failure has to come out of the calls they
 * make. The minimap test opens no zone and works on the files alone.
 */
using System.Numerics;
using Velquor.Content.Formats;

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
            ("village-low", 811, 603, 0, 11, 15.3f), ("village", 811, 603, 0, 25, 15.3f), ("landing", 814, 586, 60, 25, 15.3f),
            ("yard", 773, 622, 340, 25, 12),
            ("bridge", 815, 553, 70, 25, 9), ("weir", 822, 668, 100, 25, 15.3f), ("bog", 762, 545, 230, 25, 15.3f), ("dawn", 813, 597, 60, 11, 6.3f),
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

    [Theory]
    [InlineData("dorvask_intro"), InlineData("vantiel_intro")]
    public void A_stage_where_the_flights_end(string name)
    {
        using var zone = new ShownZone(name, draws: true);
        zone.SetHour(14);
        // The camera takes degrees: .96 radians are about 55.
        zone.Camera.Fov = float.RadiansToDegrees(.96f);
        for (var place = 0; place < StageFiles.Places.Length; place++)
        {
            // Flights count from 1. Flights 2, 3 and 4 end at places 1, 2 and 3, as the table in
            // LandTests shows, hence place + 1.
            var flight = LandTests.Flight(place + 1);
            zone.Camera.Entity.Position = flight.KeyPos.Vectors![^1];
            // The last look is a point, so the camera's own position is taken off to get a
            // direction.
            zone.Camera.Entity.Look(flight.KeyRot.Vectors![^1] - flight.KeyPos.Vectors[^1], Vector3.UnitY);
            zone.Picture($"{name}-{place}");
        }
    }

    [Theory]
    [InlineData("heron_flats"), InlineData("drowned_wood")]
    public void A_minimap_has_north_at_the_top(string name)
    {
        var (texture, ground) =
            (ShownZone.Files.Read<Q7TextureFile>($@"Minimap\{name}.dxt"), ShownZone.Files.Read<GtdFile>(LandFiles.OfZone(name, "gtd")));
        var map = new Pixmap(texture.Width, texture.Height);
        texture.DecodeRgba32(0).CopyTo(map.Rgba, 0);
        File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(ShownZone.Pictures).FullName, name + "-map.png"), map.ToPng());

        // Heights lie column by column: with a MapSize of 129, point 260 is x 2 and z 2. The z is
        // negated because north is up in the picture.
        var deep = Enumerable.Range(0, ground.Heights.Length).Where(point => ground.Heights[point] < -.9f)
            .Select(point => map.At(new Vector2(point / ground.MapSize, -(point % ground.MapSize)) / ground.CellCount)).ToArray();
        // The 1 on top keeps an empty selection from passing. Of 1000 deep points, at least 851
        // must have a third channel more than .15 above the first.
        Assert.InRange(deep.Count(color => color.Z > color.X + .15f), deep.Length * .85f + 1, deep.Length); // bridges and houses hide the rest
    }
}
