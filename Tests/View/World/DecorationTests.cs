/*
 * Checks the decorations that move with camera and time, the distances at which things vanish, and
 * the fog that the sky sets. The loop runs headless with a fixed step of an eighth of a second, so
 * results do not hang on the real clock. Most tests put a component on a bare entity, set camera
 * or hour, step the loop and read what the component changed.
 */
using System.Numerics;

namespace Velquor.Tests.View;

public sealed class DecorationTests : IDisposable
{
    private readonly Camera _camera;

    public DecorationTests()
    {
        Loop.Init(new LoopOptions { Headless = true, FixedStep = .125f });
        _camera = new Entity("camera") { Tag = "MainCamera" }.Add<Camera>();
    }

    [Fact]
    public void Boards_face_the_camera_flipbooks_turn_their_pages_and_flags_wave_from_a_still_pole()
    {
        var board = new Entity("board").Add<ZUBillboardY>();
        var page = new Entity("fire").Add<MeshRenderer>();
        var book = page.Entity.Add<ZUTextureFlipbook>();
        book.frames = [.. Enumerable.Range(0, 4).Select(_ => new Material(null))];
        var flag = new Entity("flag").Add<ZUFlag>().Entity.Get<MeshRenderer>()!.Mesh!;
        _camera.Entity.Position = new Vector3(5, 9, 0);
        Loop.Step();
        Loop.Step();
        // The camera stands 9 higher, but the board turns about the vertical axis alone, so its
        // forward lies flat along x.
        Assert.Equal(1, board.Entity.Forward.X, .001f);
        Assert.Same(book.frames[2], page.Shared);
        // The vertices run in rows of nine: 9 begins the second row at the pole and stays at 0,
        // while 8 ends the first row at the loose edge and has moved.
        Assert.Equal((45, 0, true), (flag.VertexCount, flag.Vertices[9].Z, flag.Vertices[8].Z != 0));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(4, true)]
    [InlineData(40, false)]
    public void Halos_shine_as_far_away_as_the_player_wants_effects(float range, bool isOff)
    {
        var halo = new Entity("halo").Add<MeshRenderer>();
        halo.Entity.Add<ZUBillboardY>().isHalo = true;
        _camera.Entity.Position = new Vector3(5, 9, 0);
        Loop.Step();
        Assert.False(halo.Off);
        // The camera is about 10.3 away, or 5 without the height: 4 is too short and 40 is enough.
        // A range of 0 hides halos and does not mean unlimited.
        CQ7Shape.s_fOfflineFxRange25 = range;
        Loop.Step();
        Assert.Equal(isOff, halo.Off);
    }

    [Theory]
    [InlineData(100, 100, 60, 100, .35f)]
    [InlineData(1000, 50, 175, 350, .9765625f)]
    [InlineData(1000, 10, 87.5f, 175, .48828125f)]
    public void Small_things_go_out_of_sight_first(int view, int percent, float small, float medium, float bias)
    {
        // Small things vanish at half the medium distance, but half of 100 is raised to 60. The
        // bias halves with the medium distance from 350 to 175; at 100 it would be 0.28 and is
        // held at 0.35.
        VelquorWorldRules.ApplyCullDistances(_camera, view, percent);
        // A range leaves out its end, so the + 1 brings in WorldLarge, whose distance is 0.
        Assert.Equal([small, medium, 0], _camera.CullDistances[Layers.WorldSmall..(Layers.WorldLarge + 1)]);
        Assert.Equal(bias, Graphics.LodBias);
    }

    [Fact]
    public void A_sky_without_the_game_begins_the_day_with_yesterdays_last_change()
    {
        var sky = new Entity("sky").Add<ZUSky>();
        // Times are seconds of the day, and colours have alpha first. At 3 no change of the day
        // has come yet, so the blue of 20 o'clock still holds; at 13 the red of 6 does.
        sky.changes = [new() { type = 1, when = 6 * 3600, p1 = 0xFFFF0000 }, new() { type = 1, when = 20 * 3600, p1 = 0xFF0000FF }];
        foreach (var (hour, fog) in new[] { (3, new Color(0, 0, 1)), (13, new Color(1, 0, 0)) })
        {
            sky.gameHour = hour;
            Loop.Step();
            Assert.Equal(fog, SceneLook.FogColor);
        }
    }

    public void Dispose()
    {
        Loop.Quit();
        Loop.Step();
    }
}
