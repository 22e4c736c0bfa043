/*
 * Checks how a zone loads when its files are baked, missing, damaged or cut, how file names are
 * confined to the client's folder, and how event rectangles are read. The zone tests change
 * entries of zone.Files and call Load, which may be repeated on the same zone. Complaints then
 * tells what the loader reported, and Ask puts queries to the world to show that it still answers.
 */
namespace Velquor.Tests.Core;

public sealed class ZoneFileTests
{
    /// <summary>
    /// The point is .3 short of the wall and the direction leads to it, so a check over a distance
    /// of 1 hits if wall data were loaded.
    /// </summary>
    private static readonly __Vector3 s_beforeWall = new(50, 1, SampleZone.WallZ - .3f), s_north = new(0, 0, 1);

    [Fact]
    public void The_baked_file_gives_heights_and_walls_also_when_the_others_are_missing()
    {
        using var zone = new SampleZone();
        zone.Files["z.bake"] = zone.Bake(raised: 2);
        zone.Load();
        Assert.True(zone.Shapes.m_bCollisionFromBake25);
        // The height of 2 can only come from the bake, which was raised by 2, while the three
        // shapes come from z.opd.
        Assert.Equal((2f, 3), (zone.Terrain.GetHeight(50, 50), zone.Shapes.ShapeCount()));
        Assert.NotNull(zone.Terrain.GetTileTex(16, 9));

        zone.Files.Remove("z.gtd");
        zone.Files.Remove("z.opd");
        zone.Load();
        // Without the other two files the shapes are gone, but height and wall remain because the
        // bake carries both.
        Assert.Equal((2f, 0), (zone.Terrain.GetHeight(50, 50), zone.Shapes.ShapeCount()));
        Assert.True(zone.Shapes.CheckCollision(s_beforeWall, s_north, 1));
    }

    [Fact]
    public void A_bad_baked_collision_block_is_not_used()
    {
        using var zone = new SampleZone();
        zone.Files["z.bake"] = zone.Bake(spareBytes: 4);
        // Four bytes too many leave the collision block not fully consumed, which is what the
        // Turkish complaint says.
        Assert.Contains("tam tüketilmedi", Assert.Single(zone.Load().Complaints));
        Assert.True(zone.Shapes.CheckCollision(s_beforeWall, s_north, 1));
        zone.Files.Remove("z.opd");
        // The wall found before came from z.opd. With that file gone too there is no wall, so
        // nothing of the bad block was used.
        Assert.False(zone.Load().Shapes.CheckCollision(s_beforeWall, s_north, 1));
    }

    [Theory]
    [InlineData("z.gtd")]
    [InlineData("z.opd")]
    [InlineData("z.gtt")]
    [InlineData("z.tct")]
    [InlineData("house.q7pmesh")]
    public void A_missing_file_is_named_once(string file)
    {
        using var zone = new SampleZone();
        zone.Files.Remove(file);
        // Single also rules out further complaints that merely follow from the missing file.
        Assert.Contains(file, Assert.Single(zone.Load().Complaints));
        Ask(zone);
    }

    [Theory]
    [InlineData("z.gtd", false)]
    [InlineData("z.gtd", true)]
    [InlineData("z.opd", false)]
    [InlineData("z.opd", true)]
    [InlineData("z.opdsub", false)]
    [InlineData("z.gtt", false)]
    [InlineData("z.tct", false)]
    [InlineData("z.tlt", false)]
    [InlineData("z.bake", false)]
    [InlineData("leaf.q7pmesh", false)]
    public void A_damaged_file_leaves_a_world_that_answers_and_a_cut_one_is_named(string file, bool is2720)
    {
        const int bytesOfAnyWorld = 4_000_000, linesOfBothVersions = 3;
        using var zone = new SampleZone(is2720);
        var sample = file == "z.bake" ? zone.Bake() : zone.Files[file];
        // One load before the measuring keeps one-time allocations out of the first round's count.
        zone.Load();
        foreach (var copy in Fuzz.Copies(sample, rounds: 500))
        {
            zone.Files[file] = file == "z.bake" ? SampleZone.Sealed(copy) : copy;
            var before = GC.GetAllocatedBytesForCurrentThread();
            Ask(zone.Load());
            // The counter includes memory that was freed again, so a huge array made from a
            // damaged count is noticed even if it was dropped at once.
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, bytesOfAnyWorld);

            // The last bytes of some files are spare: smaller copies of a texture, an empty marker, a mesh's count of nothing.
            if (copy.Length < sample.Length / 2 && file != "z.tlt")
                Assert.InRange(zone.Complaints.Count(line => line.Contains(file)), 1, linesOfBothVersions);
        }
    }

    [Fact]
    public void A_cut_terrain_does_not_pass_for_an_older_one()
    {
        using var zone = new SampleZone();
        // Seventeen real bytes and then zeros: long enough to be read on, but no valid terrain.
        // The height of 2 below shows that the bake was used instead.
        zone.Files["z.gtd"] = [.. zone.Files["z.gtd"][..17], .. new byte[500]];
        zone.Files["z.bake"] = zone.Bake(raised: 2);
        Assert.Equal(2, zone.Load().Terrain.GetHeight(50, 50));
    }

    /// <summary>
    /// The second name leads back into the same folder and is refused all the same, as is a full
    /// path.
    /// </summary>
    [Theory]
    [InlineData(@"Object\a.dxt", true)]
    [InlineData(@"..\game\Object\a.dxt", false)]
    [InlineData(@"E:\Object\a.dxt", false)]
    public void Names_in_a_zone_file_stay_inside_its_clients_folder(string name, bool found)
    {
        using var files = new EngineFiles();
        // An empty array stands for a file that exists, null for one that does not.
        FileIO.FileSource = path => path.StartsWith(@"D:\game\") ? [] : null;
        using (Q7Offline2720.FallbackToClientRoot(Q7Offline2720.ClientRootOf("D:/game/Zones/field.opd")))
            Assert.Equal(found, FileIO.FileSource(name) != null);
        // Disposing the fallback puts the plain source back, so the relative name is no longer
        // found.
        Assert.Null(FileIO.FileSource(name));
    }

    [Fact]
    public void The_first_event_rectangle_at_a_place_counts_and_a_cut_file_is_refused()
    {
        using var files = new EngineFiles { Content = new GevFile { Areas = { new(10, 20, 30, 40, 2), new(0, 1, 50, 50, 4) } }.ToArray() };
        using var events = new CEventManager();
        Assert.True(events.LoadFromFile("z.gev"));
        // The upper edge belongs to the rectangle by whole units: 30.9 still counts as 30 and
        // gives 2, 31 falls to the larger rectangle and gives 4, and 51 lies in neither and gives
        // -1.
        Assert.Equal([2, 4, -1], new[] { 30.9f, 31, 51 }.Select(x => (int)events.SetPos(x, 40)));
        files.Content = files.Content[..^1];
        Assert.False(events.LoadFromFile("z.gev"));
        Assert.Single(files.Log);
    }

    /// <summary>
    /// Only the terrain height is asserted to be finite; the other queries just have to return
    /// without throwing.
    /// </summary>
    private static void Ask(SampleZone zone)
    {
        zone.World.PickWideWithTerrain(400, 300, out _);
        zone.World.PickWithShape(400, 300, false);
        // Starts at 2 and goes on by 4, so that each of the 32 tiles across is asked at its
        // middle.
        for (var x = 2; x < 128; x += 4)
        {
            Assert.True(float.IsFinite(zone.World.GetHeightWithTerrain(x, 64)));
            zone.World.GetHeightWithShape(x, 64);
            zone.World.CheckCollisionWithShape(new(x, 1, 40), s_north, 50);
        }
    }
}
