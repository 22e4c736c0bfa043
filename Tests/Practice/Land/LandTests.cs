/*
 * Checks what LandMaker builds from the text sources of zones. One test builds the files anew and
 * compares them with those that ShownZone.Files reads, another feeds it broken sources and looks
 * at the SourceFault. The others read finished files and test their geometry: water in the
 * hollows, the ends of the camera flights and the floor under the characters. Flight serves
 * LandPictureTests too.
 */
using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Tests.Practice;

/// <summary>What the builder makes of the sources of zones.</summary>
public sealed class LandTests
{
    private static string Sources => Path.Combine(ContentSources.Folder, "zones");

    /// <summary>
    /// In the data returned, KeyPos holds where the camera is and KeyRot the points it looks at,
    /// not angles. The callers rely on both.
    /// </summary>
    internal static Q7TransformData Flight(int number)
    {
        var flight = new Q7TransformData();
        flight.ReadTransform(new ZUReader(ShownZone.Files.Bytes($@"ChrSelect\Data\camera{number}.q7camera"), "flight"));
        return flight;
    }

    [Fact]
    public void The_same_sources_give_the_same_bytes()
    {
        var made = new LandMaker(Sources).Recipes().Where(recipe => recipe.Name != "land/heron_flats").SelectMany(recipe => recipe.Make()).ToArray();
        // Assert.All passes on an empty list, so without this line a builder that makes nothing
        // would pass.
        Assert.NotEmpty(made);
        Assert.All(made, file => Assert.True(file.Content.AsSpan().SequenceEqual(ShownZone.Files.Bytes(file.Name)), file.Name));
    }

    [Theory]
    [InlineData("zone points=64 sky=flats", 1, "a power of two and one more")]
    [InlineData("put cottage | 0 0", 1, "begins with \"zone\"")]
    [InlineData("zone points=33 sky=mars", 1, "no sky \"mars\"")]
    [InlineData("zone points=33 sky=flats\n\nput castle | 0 0", 3, "no thing \"castle\"")]
    [InlineData("zone points=33 sky=flats\nput cottage | 0 900", 2, "outside of the zone")]
    [InlineData("zone points=33 sky=flats\nput cottage | 0 north", 2, "\"north\" is no number")]
    [InlineData("zone points=33 sky=flats\nput gate | 0 0", 2, "needs an \"id\"")]
    [InlineData("zone points=33 sky=flats\nriver | 0 0 3", 2, "needs two places")]
    [InlineData("zone points=33 sky=flats\nsow grass", 2, "\"every\"")]
    [InlineData("zone points=33 sky=flats\nhills form=3", 2, "knows no \"form=3\"")]
    public void A_fault_is_told_with_file_and_line(string source, int line, string what)
    {
        using var folder = new TempFolder();
        Directory.CreateDirectory(folder["zones"]);
        // The models and the common sources are linked from the real folder, so that the only
        // fault is the one in moor.txt. The zones folder must exist before the second link can be
        // put into it.
        Directory.CreateSymbolicLink(folder["models"], Path.Combine(ContentSources.Folder, "models"));
        Directory.CreateSymbolicLink(folder["zones/common"], Path.Combine(Sources, "common"));
        File.WriteAllText(folder["zones/moor.txt"], source);
        // Recipes and Make both run inside the lambda, so it does not matter which of them finds
        // the fault.
        var fault = Assert.Throws<SourceFault>(() => new LandMaker(folder["zones"]).Recipes().First().Make());
        Assert.Equal(("moor.txt", line), (Path.GetFileName(fault.File), fault.Line));
        Assert.Contains(what, fault.Message);
    }

    [Theory]
    [InlineData("heron_flats"), InlineData("drowned_wood"), InlineData("vantiel_intro")]
    public void Every_hollow_has_water_and_only_one(string name)
    {
        var ground = ShownZone.Files.Read<GtdFile>(LandFiles.OfZone(name, "gtd"));
        // Replaces each index by the position it points to, which gives every river and pond as a
        // plain list of triangle corners for HeightAt.
        Vector3[][] surfaces =
        [
            .. ground.Rivers.Select(river => Array.ConvertAll(river.BuildIndices(), index => river.Vertices[index].Pos)),
            .. ground.Ponds.Select(pond => Array.ConvertAll(pond.BuildIndices(), index => pond.Vertices[index].Pos)),
        ];
        // The fixed seed tries the same places in each run, so a failure can be repeated.
        var random = new Random(1);
        var places = Enumerable.Range(0, 100_000).Select(_ => new Vector2(random.NextSingle(), random.NextSingle()) * ground.WorldSize);
        // Ground at -.01 is passed over as shore; ground at -.5 must lie under exactly one
        // surface. None means a dry hollow, two mean waters that overlap.
        foreach (var at in places.Where(at => ground.GetHeight(at.X, at.Y) < -.02f))
            Assert.True(surfaces.Count(corners => Triangles.HeightAt(corners, at) != null) == 1, $"{at}");
    }

    /// <summary>
    /// Four places give twelve ordered pairs, and the flights 2 to 13 each serve one of them.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 2), InlineData(0, 2, 8), InlineData(0, 3, 9), InlineData(1, 0, 7), InlineData(1, 2, 3), InlineData(1, 3, 10)]
    [InlineData(2, 0, 13), InlineData(2, 1, 6), InlineData(2, 3, 4), InlineData(3, 0, 12), InlineData(3, 1, 11), InlineData(3, 2, 5)]
    public void A_flight_leads_from_one_character_to_another(int from, int to, int number)
    {
        var looks = Flight(number).KeyRot.Vectors!;
        // Compares x and z exactly and leaves the height out, since At has only two coordinates.
        Assert.Equal((StageFiles.Places[from].At, StageFiles.Places[to].At),
            (new Vector2(looks[0].X, looks[0].Z), new Vector2(looks[^1].X, looks[^1].Z)));
    }

    [Theory]
    [InlineData("dorvask_intro"), InlineData("vantiel_intro")]
    public void The_characters_of_a_stage_stand_where_the_camera_looks(string name)
    {
        var ground = ShownZone.Files.Read<GtdFile>(LandFiles.OfZone(name, "gtd"));
        Assert.All(StageFiles.Places, place => Assert.Equal(StageFiles.Floor, ground.GetHeight(place.At.X, place.At.Y), .2f));
    }
}
