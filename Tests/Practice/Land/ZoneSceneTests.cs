/*
 * Compares loaded scenes with the files they were made from: drawn ground against walked ground,
 * and shape nodes against the shape list. Two more tests step the loop to see that sails turn,
 * lamps follow the hour and a tree's crown moves between frames. Each test opens its own
 * ShownZone, which also fails on engine warnings; only the one that compares pixels has it draw.
 */
using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Tests.Practice;

/// <summary>The scenes that the builder makes, loaded by the engine.</summary>
public sealed class ZoneSceneTests
{
    [Theory]
    [InlineData("heron_flats"), InlineData("drowned_wood")]
    public void What_is_drawn_is_what_is_walked_on(string name)
    {
        using var shown = new ShownZone(name, draws: false);
        var ground = ShownZone.Files.Read<GtdFile>(LandFiles.OfZone(name, "gtd"));
        var renderers = new List<MeshRenderer>();
        shown.Zone.Entity.Child("Terrain")!.All(renderers);
        var chunks = renderers.ConvertAll(renderer => (renderer.WorldBox, Corners: CornersOf(renderer)));
        var random = new Random(1);
        for (var i = 0; i < 10_000; i++)
        {
            var at = new Vector2(random.NextSingle(), random.NextSingle()) * ground.WorldSize;
            // Half.X serves for both axes, so chunks must be square on the ground. On a shared
            // edge the first match wins; with no chunk or no triangle at the place, HeightAt gives
            // null and the test throws.
            var chunk = chunks.Find(chunk =>
                Math.Max(Math.Abs(at.X - chunk.WorldBox.Center.X), Math.Abs(at.Y - chunk.WorldBox.Center.Z)) <= chunk.WorldBox.Half.X);
            var drawn = Triangles.HeightAt(chunk.Corners, at)!.Value;
            Assert.Equal(ground.GetHeight(at.X, at.Y), drawn, .005f);
            Assert.Equal(shown.Zone.GetHeight(new Vector3(at.X, 0, at.Y)), drawn, .005f);
        }
    }

    [Fact]
    public void The_game_finds_each_shape_with_its_parts()
    {
        using var shown = new ShownZone("drowned_wood", draws: false);
        var objects = shown.Zone.Entity.Child("Objects")!;
        var shapes = ShownZone.Files.Read<OpdFile>(LandFiles.OfZone("drowned_wood", "opd")).Shapes;
        Assert.Equal([(7101, 1, 2), (7102, 12, 1)],
            shapes.Where(shape => shape.IsExtra).Select(shape => (shape.EventID, shape.EventType, shape.Parts.Length)));
        foreach (var (index, shape) in shapes.Index())
        {
            // Nodes must stand in the file's order: the index is part of their name and is what
            // EventObject keeps.
            var node = objects.ChildAt(index);
            Assert.Equal(($"{shape.Name}_{index}", shape.Position), (node.Name, node.Position));
            Entity?[] parts = [.. shape.Parts.Select((_, part) => node.Child($"part{part}"))];
            Assert.All(parts, part => Assert.True(part!.Get<MeshRenderer>() is { Mesh.VertexCount: > 0, Shared.Main: not null }));
            // For a plain shape null is expected, so an EventObject on its node fails the test.
            Assert.Equal(shape.IsExtra ? index : null, node.Get<EventObject>()?.shapeIndex);
            Assert.Equal(shape.IsExtra ? parts : null, node.Get<EventObject>()?.parts);
        }
    }

    [Fact]
    public void The_sails_turn_about_their_axle_and_lamps_burn_only_at_night()
    {
        using var shown = new ShownZone("vantiel_intro", draws: false);
        var (sails, lamp) = (shown.Zone.Entity.Down<KeyedTurn>()!.Entity, shown.Zone.Entity.Down<DuskLamp>()!.Entity.Get<Light>()!);
        var (axle, up) = (sails.Forward, sails.Upward);
        shown.SetHour(15);
        // At 30 steps a second this is 11 seconds, after which the sails stand upside down (dot
        // -1) while their axle points as before (dot 1).
        for (var frame = 0; frame < 11 * 30; frame++)
            Loop.Step();
        Assert.Equal(1, Vector3.Dot(axle, sails.Forward), .001f);
        Assert.Equal(-1, Vector3.Dot(up, sails.Upward), .01f);
        Assert.False(lamp.Enabled);
        shown.SetHour(23);
        Loop.Step();
        Assert.True(lamp is { Enabled: true, Intensity: > 1 });
    }

    [Fact]
    public void A_crown_sways_while_its_trunk_stands()
    {
        using var shown = new ShownZone("heron_flats", draws: true);
        var objects = shown.Zone.Entity.Child("Objects")!;
        var tree = Enumerable.Range(0, objects.ChildCount).Select(objects.ChildAt)
            .First(node => node.Name.StartsWith("alder_", StringComparison.Ordinal));
        // Freed from its parent, the tree stays when the zone is switched off, so nothing else of
        // the zone can move in the picture.
        tree.SetParent(null, keepWorld: true);
        shown.Zone.Entity.Active = false;
        (shown.Camera.Clear, shown.Camera.Entity.Position) = (ClearMode.Color, tree.Position + new Vector3(0, 4, -15));
        SceneLook.Sky = SceneLook.Equator = Color.White;
        bool Moves()
        {
            Loop.Step();
            var before = Capture.Pixels();
            Loop.Step();
            return !before.AsSpan().SequenceEqual(Capture.Pixels());
        }
        Assert.True(Moves());
        // With this part gone, two equal frames show that the movement came from it and not from
        // the trunk.
        tree.Child("part1")!.Active = false;
        Assert.False(Moves());
    }

    /// <summary>
    /// Follows the index buffer, so that three corners in a row form a triangle, as HeightAt reads
    /// them, in world space.
    /// </summary>
    private static Vector3[] CornersOf(MeshRenderer renderer) =>
        [.. Enumerable.Range(0, renderer.Mesh!.IndexCount)
            .Select(i => Vector3.Transform(renderer.Mesh.Vertices[renderer.Mesh.IndexAt(i)], renderer.Entity.ToWorld))];
}
