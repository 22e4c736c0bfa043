/*
 * Tests which capes swing, which vertices are pinned, and when failed or outdated builds are tried
 * again. Cape makes a cape of one triangle on the z axis, seen from a camera at the origin; Run
 * then ticks all capes and steps the loop, at 30 frames a second. The counts and settings of
 * CloakCloth are static, so the constructor sets up the loop and the setting anew for each test.
 */
using System.Numerics;

namespace Velquor.Tests.View;

public sealed class CloakClothTests : IDisposable
{
    private readonly List<CloakCloth> _capes = [];

    public CloakClothTests()
    {
        Loop.Init(new LoopOptions { Headless = true, FixedStep = 1 / 30f });
        new Entity("camera") { Tag = "MainCamera" }.Add<Camera>();
        CloakCloth.ApplySetting(2);
    }

    public void Dispose()
    {
        Loop.Quit();
        Loop.Step();
    }

    /// <summary>
    /// Only the start of the file name counts, in any case, not that of a folder.
    /// </summary>
    [Theory]
    [InlineData(@"item\Cloak_002.q7cplug", true)]
    [InlineData("CLOAK_", true)]
    [InlineData("cloak_old/sword.q7cplug", false)]
    [InlineData(null, false)]
    public void Capes_are_known_by_their_files(string? file, bool isCape) => Assert.Equal(isCape, CloakCloth.IsCloakPlug(file));

    [Fact]
    public void The_nearest_swing_and_one_is_built_in_a_frame()
    {
        for (var distance = 25; distance > 0; distance--)
            Cape(distance);
        Run(4); // the first finds only one cape drawn, and that too far
        Assert.Equal(3, CloakCloth.BuildCount);
        Run(30);
        // The list begins with the farthest at 25, so [5..] is the twenty from 20 down to 1.
        Assert.Equal(_capes[5..], _capes.FindAll(cape => cape.IsSimulating));

        _capes[^1].PlugObject!.Layer = Layers.Previews;
        _capes[^2].PlugObject!.Destroy();
        Run(10);
        // The two nearest drop out, and their places go to those at 22 and 21. The one on the
        // preview layer is still counted, the destroyed one is not.
        Assert.Equal(_capes[3..^2], _capes.FindAll(cape => cape.IsSimulating));
        Assert.Equal(24, CloakCloth.Count);
        CloakCloth.ApplySetting(0);
        Run(10);
        Assert.DoesNotContain(_capes, cape => cape.IsSimulating);
    }

    /// <summary>
    /// At 31 the swinging cape stays while a newcomer is refused, and at 34.5 it has to stop. With
    /// one place, the cape at 10 holds it against one at 9.5.
    /// </summary>
    [Theory]
    [InlineData(20, 31, 31, true)]
    [InlineData(20, 34.5f, 31, false)]
    [InlineData(1, 10, 9.5f, true)]
    public void A_cape_that_swings_keeps_its_place_a_little_longer(int places, float goesTo, float newcomerAt, bool keeps)
    {
        CloakCloth.MaxCount = places;
        var cape = Cape(5);
        Run(1);
        cape.PlugObject!.Position = Vector3.UnitZ * goesTo;
        var newcomer = Cape(newcomerAt);
        Run(10);
        Assert.Equal((keeps, false), (cape.IsSimulating, newcomer.Allowed));
    }

    /// <summary>
    /// A vertex 0.01 below the top is in the band; one at half height is not, but is pinned as the
    /// second highest to make two.
    /// </summary>
    [Theory]
    [InlineData(0, -0.01f, -1, "1 1 0")]
    [InlineData(0, -1, -0.5f, "1 0 1")]
    [InlineData(0, 0, 0, "1 1 1")]
    public void The_top_band_is_pinned_and_at_least_two_vertices(float a, float b, float c, string pins)
    {
        var cape = Cape(5, a, b, c);
        Run(1);
        Assert.Equal(pins, string.Join(' ', Enumerable.Range(0, 3).Select(i => cape.IsFixedVertex(i) ? 1 : 0)));
    }

    [Fact]
    public void A_failed_build_is_tried_once_more_and_then_only_with_another_mesh()
    {
        var cape = Cape(5);
        // Index 9 with only three vertices makes the build fail.
        cape.DisplayedMesh!.SetIndices([0, 1, 9], wide: false);
        Run(55);
        Assert.Equal((1, false), (CloakCloth.FailCount, cape.Failed));
        Run(150);
        Assert.Equal((2, true), (CloakCloth.FailCount, cape.Failed));

        cape.DisplayedMesh.SetIndices([0, 1, 2], wide: false);
        cape.MeshChanged();
        Run(35);
        Assert.True(cape.IsSimulating);
        // A cape that already swings is rebuilt only after a wait, here between 25 and 35 frames.
        // The build that followed the failures was not counted as a rebuild.
        cape.MeshChanged();
        Run(25);
        Assert.Equal(0, CloakCloth.RebuildCount);
        Run(10);
        Assert.Equal(1, CloakCloth.RebuildCount);
    }

    private CloakCloth Cape(float distance, float a = 0, float b = 0, float c = -1)
    {
        var renderer = new Entity("cape") { Position = Vector3.UnitZ * distance }.Add<MeshRenderer>();
        renderer.Mesh = new Mesh();
        renderer.Mesh.SetVertices([new(-0.2f, a, 0), new(0.2f, b, 0), new(0, c, -0.2f)]);
        renderer.Mesh.SetIndices([0, 1, 2], wide: false);
        _capes.Add(new CloakCloth());
        _capes[^1].Bind(renderer, renderer.Entity, null, null);
        return _capes[^1];
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            _capes.ForEach(cape => cape.Tick());
            Loop.Step();
        }
    }
}
