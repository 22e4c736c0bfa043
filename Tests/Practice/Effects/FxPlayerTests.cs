/*
 * Hands primitives and effects to FxPlayer.Instance in a running client and checks what a frame
 * makes of them. DrawPrimitive puts a primitive into a queue; a following Draw, Step or Look turns
 * the queue into draws, and only then are the static counters such as LastDraws, or the pixels, of
 * any use. FxHalfRes.Enabled and Pipeline.CameraBegin are static, so they have to be set before
 * the frame that shall show their effect.
 */
using System.Numerics;
using SkiaSharp;
using static Velquor.Core.D3D9;

namespace Velquor.Tests.Practice;

/// <summary>Primitives of effects on their way to the picture, around a figure.</summary>
public sealed class FxPlayerTests : IDisposable
{
    private const uint Orange = 0xFFFF8020, Blue = 0xFF3070FF;

    private readonly WholeClient _client = new WholeClient(new ClientSetup { Size = (1280, 768) }).Start();
    private readonly ModelStage _stage;

    public FxPlayerTests() => _stage = _client.Show(new ModelStage());

    private static FxPlayer Player => FxPlayer.Instance!;

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// Five vertices become separate points, lines or triangles, and those left over at the end of
    /// a list fall away. The strip turns its second triangle to 2 1 3 so that it faces the same way
    /// as its neighbours. An infinite or NaN vertex takes along whatever touches it: without 2 the
    /// line strip keeps 0-1 and 3-4, without 1 the fan loses the triangle 0 1 2.
    /// </summary>
    [Theory]
    [InlineData(D3DPT_POINTLIST, -1, "0 1 2 3 4")]
    [InlineData(D3DPT_LINELIST, -1, "0 1 2 3")]
    [InlineData(D3DPT_LINESTRIP, 2, "0 1 3 4")]
    [InlineData(D3DPT_TRIANGLELIST, -1, "0 1 2")]
    [InlineData(D3DPT_TRIANGLESTRIP, -1, "0 1 2 2 1 3 2 3 4")]
    [InlineData(D3DPT_TRIANGLEFAN, 1, "0 2 3 0 3 4")]
    public void Primitives_become_lists_without_what_has_no_place(int type, int lost, string indices)
    {
        var vertices = new D3DVertex[5];
        if (lost >= 0)
            vertices[lost].y = lost == 1 ? float.NaN : float.PositiveInfinity;
        Assert.True(Player.DrawPrimitive(Light(type), vertices, 5));
        Assert.Equal(indices, string.Join(' ', Player.Geometry.Indices.ToArray()));
        _client.Draw();
        // The line strip loses two segments and still counts 1, so LastNaNSkipped does not count
        // lost lines.
        Assert.Equal((1, lost < 0 ? 0 : 1), (FxPlayer.LastDraws, FxPlayer.LastNaNSkipped));
    }

    [Fact]
    public void Neighbours_that_look_alike_share_a_draw()
    {
        var vertices = new D3DVertex[1300];
        int Draws(params (FxPrimState State, int Count)[] primitives)
        {
            foreach (var (state, count) in primitives)
                Player.DrawPrimitive(state, vertices, count);
            _client.Step();
            return FxPlayer.LastDraws;
        }
        FxPrimState light = Light(), clamped = Light(), moved = Light(), solid = Light(), broken = Light();
        clamped.AddressV = D3DTADDRESS_CLAMP;
        solid.AlphaBlend = false;
        broken.World[1, 1] = float.NaN;
        moved.World.PosSet(1, 0, 0);

        // The fan and the list share a draw because both have become triangle lists, with 1200
        // vertices together; the empty primitive adds nothing.
        Assert.Equal(1, Draws((light, 600), (Light(D3DPT_TRIANGLELIST), 600), (light, 0)));
        // With 600 + 601 = 1201 vertices the two no longer fit into one draw.
        Assert.Equal(2, Draws((light, 600), (light, 601)));
        Assert.Equal(2, Draws((light, 1300), (light, 10)));
        // The third state equals the first, but the clamped one lies between them, and joining
        // across it would change the order. Another world matrix parts neighbours too.
        Assert.Equal(4, Draws((light, 3), (clamped, 3), (light, 3), (moved, 3)));
        Assert.Equal(2, Draws((solid, 3), (solid, 3)));
        // Direct3D 9 numbers its primitive types from 1 to 6, so 0 and 7 are the two rejected
        // below, and the NaN in the matrix is the one under nan.
        Assert.Equal(0, Draws((Light(0), 3), (Light(7), 3), (broken, 3)));
        Assert.StartsWith("fx=ombra prims=0 draws=0 verts=0 nan=1 rejected=2 handles=0 pool(mesh=1 mat=3 ", FxPlayer.Describe());
    }

    [Fact]
    public void Translucent_things_lie_over_each_other_in_the_order_in_which_they_came_and_pixels_stay_pixels()
    {
        FxPrimState first = Light(), second = Light();
        first.DestBlend = second.DestBlend = D3DBLEND_INVSRCALPHA;
        // Another address mode keeps the squares out of a common draw, so the order between draws
        // is tested.
        second.AddressU = D3DTADDRESS_CLAMP;
        Player.DrawPrimitive(first, Square(100, 0.1f, 0xFFFF0000), 4);
        Player.DrawPrimitive(second, Square(150, 0.9f, 0xFF0000FF), 4);
        using var picture = _client.Look("effects/order");
        // The squares reach from 100 to 200 and from 150 to 250. At 175 both lie, and blue must
        // win because it came later, although its z of 0.9 is farther away than 0.1. 255 is just
        // outside and must look like the background.
        Assert.Equal([SKColors.Red, SKColors.Blue, SKColors.Blue], new[] { 105, 175, 245 }.Select(at => picture.GetPixel(at, at)));
        Assert.Equal(picture.GetPixel(10, 10), picture.GetPixel(255, 255));
    }

    [Fact]
    public void Water_comes_over_the_shadows_on_its_ground()
    {
        var shadow = Light();
        (shadow.Shadow, shadow.DestBlend) = (true, D3DBLEND_INVSRCALPHA);
        Player.DrawPrimitive(shadow, Square(100, 0.1f, 0xFFFF0000), 4);
        var camera = Camera.Main!;
        var water = new Mesh();
        water.SetVertices([.. new[] { (-9, -9), (-9, 9), (9, 9), (9, -9) }
            .Select(corner => camera.Entity.Position + camera.Entity.Forward * 5 + camera.Entity.Right * corner.Item1 + camera.Entity.Upward * corner.Item2)]);
        water.SetIndices([0, 1, 2, 0, 2, 3], wide: false);
        Draw.Mesh(water, 0, Matrix4x4.Identity, new Material(Shader.Find("Velquor/Water")), Layers.World, camera);
        using var picture = _client.Look("effects/water");
        // The opaque red square alone would give 255 here, so at most 200 shows that the water
        // came over it.
        Assert.InRange(picture.GetPixel(150, 150).Red, 0, 200);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Light_at_half_size_looks_as_it_does_at_full_size(bool bloom, bool bars)
    {
        _stage.Add(ModelStage.Warrior(), 0);
        EffectStage.LookFine(bloom);
        var (name, light) = ($"effects/light{(bloom ? "-bloom" : "")}{(bars ? "-bars" : "")}", Light());
        D3DVertex[][] glows = [Glow(new(0, 1.2f, -0.6f), Orange), Glow(new(0.9f, 0.8f, 0.5f), Blue), Glow(new(1.1f, 1, 0.5f), Orange)];
        // A frame uses up the queue and two pictures are taken, so the glows are handed in anew at
        // each step.
        _client.Stepping += () => Array.ForEach(glows, glow => Player.DrawPrimitive(light, glow, glow.Length));
        if (bars)
            Pipeline.CameraBegin.Add(Narrow);
        try
        {
            using var full = _client.Look(name);
            FxHalfRes.Enabled = true;
            using var half = _client.Look(name + "-half");
            // Without this the comparison would also pass if half size had never been used.
            Assert.EndsWith("half=1/yarim q=1 cull=0", FxPlayer.Describe());
            var differences = full.Pixels.Zip(half.Pixels, (a, b) => Math.Abs(a.Red - b.Red)).ToArray();
            // Red may differ by more than 12 in one pixel of 200, which is 4915 pixels at 1280 x
            // 768.
            Assert.InRange(differences.Count(difference => difference > 12), 0, differences.Length / 200);
            Assert.True(half.Pixels.Count(pixel => pixel.Red > 200) > 2000);
        }
        finally
        {
            // CameraBegin is static and outlives the test, so the handler has to go even when an
            // assertion fails.
            Pipeline.CameraBegin.Remove(Narrow);
        }

        static void Narrow(Camera camera) => camera.View = new RectF(0.2f, 0, 0.7f, 1);
    }

    [Fact]
    public void What_cannot_be_halved_is_drawn_whole_and_what_is_out_of_sight_not_at_all()
    {
        FxHalfRes.Enabled = Camera.Main!.Msaa = true;
        Assert.True(Graphics.TrySet("msaa", 4));
        var (glow, behind) = (Glow(new(0, 0.9f, 0), Orange), Light());
        behind.World.PosSet(0, 0, 50);
        Player.DrawPrimitive(Light(), glow, glow.Length);
        Player.DrawPrimitive(behind, glow, glow.Length);
        using var picture = _client.Look("effects/light-samples");
        // Half size is switched on, but the multisampled camera draws at full size. The light
        // moved to z = 50 is the one culled.
        Assert.EndsWith("half=1/tam q=1 cull=1", FxPlayer.Describe());
        Assert.True(picture.GetPixel(640, 384).Red > 240);
    }

    [Fact]
    public void Light_around_a_figure_in_a_window_stays_in_that_window()
    {
        _stage.Previews.AddRange([(ModelStage.Warrior(), new _RECT(100, 100, 500, 600)), (ModelStage.Warrior(), new _RECT(700, 100, 1100, 600))]);
        _client.Step(2);
        using var before = _client.Look("effects/windows-dark");
        var device = CQ7Base.s_lpD3DDev!;
        var glow = Glow(new(0, 1, 0.5f), Orange);
        var light = Light();
        light.UiCharacter = true;
        // The viewport at the time of DrawPrimitive decides to which window the light belongs: 400
        // x 500 at (100, 100) is the first. It is set back before the picture is drawn.
        device.SetViewport(new __D3DViewport9(100, 100, 400, 500));
        Player.DrawPrimitive(light, glow, glow.Length);
        device.SetViewport(CQ7Base.s_CameraData.vp);
        using var after = _client.Look("effects/windows");
        var columns = before.Pixels.Zip(after.Pixels).Index().Where(pixel => pixel.Item.First != pixel.Item.Second)
            .Select(pixel => pixel.Index % 1280);
        // The change must reach past the middle of the first window, 300, but not beyond its edge
        // at 500. Without any change Max throws, so a missing glow fails too.
        Assert.InRange(columns.Max(), 300, 500);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_steady_frame_allocates_nothing(bool half)
    {
        (FxHalfRes.Enabled, _client.IsServerSilent) = (half, true); // the server shares the thread
        var (glow, light) = (Glow(default, Orange), Light());
        void Frames(int count)
        {
            for (var frame = 0; frame < count; frame++)
            {
                for (var i = 0; i < 200; i++)
                    Player.DrawPrimitive(light, glow, 4);
                Player.Stop(Player.Play("fx\\hit.fxb", default, default, 1, -1), immediately: true);
                _client.Draw();
            }
        }
        // These frames may allocate while code is compiled and pools fill; only the next ten are
        // measured.
        Frames(10);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Frames(10);
        Assert.Equal((0, 200, 1), (GC.GetAllocatedBytesForCurrentThread() - before, FxPlayer.LastPrims, FxPlayer.LastDraws));
    }

    [Fact]
    public void An_effect_of_the_catalog_plays_from_its_template_which_is_used_again()
    {
        using var folder = new TempFolder();
        Directory.CreateDirectory(folder["catalog"]);
        File.WriteAllText(folder["catalog/fx.json"], """
            { "type": "FxCatalogRecord", "entries": [
                { "name": "Spring", "address": "spring", "loop": true, "scale": 2, "sortingFudge": 80 }, { "name": "Lost", "address": "lost" }] }
            """);
        File.WriteAllText(folder["spring.json"], """
            { "name": "spring", "kids": [{ "name": "drops", "components": [{ "type": "Particles", "World": true, "Rate": 300, "Lifetime": 0.9,
                "Speed": 2, "Gravity": 0.8, "Size": 0.03, "Noise": 1, "ShapeSize": [0.2, 0, 0.2], "ShapeAngles": [-80, 90, 0] }] }] }
            """);
        Assets.AddFolder(folder.Path, "effects");
        FxCatalog.Clear();
        _stage.Add(ModelStage.Warrior(), 0);
        CQ7FXMgr.s_fnGorunumIsit87!(@"fx\spring.fxb");
        CQ7FXMgr.s_fnGorunumIsit87(@"fx\spring.fxb");
        Assert.Equal((1, 1), (ParticleFxAdapter.Instantiated, ParticleFxAdapter.PooledCount));

        var handle = Player.Play(@"fx\spring.fxb", default, default, 0, -1);
        Player.SetPosition(handle, new __Vector3(1, 0, 0), default);
        var spring = ParticleFxAdapter.Instance!.Get(handle - FxPlayer.ParticleBit)!;
        var drops = spring.Down<Particles>()!;
        // The scale of 2 comes from the catalog, whose sortingFudge of 80 arrives here as 50.
        Assert.Equal((Vector3.UnitX, 2, 50, FxPlayer.FxLayer), (spring.Position, spring.LocalScale.Y, drops.SortShift, drops.Entity.Layer));
        _client.Wait(1);
        _client.Picture("effects/template");
        Assert.True(drops.Visible);

        Player.Stop(handle, immediately: false);
        _client.Wait(0.5f);
        // Even this stop lets the particles that are out live on. Half a second after the first
        // stop the effect is still active; after another half, past their Lifetime of 0.9, it is
        // back in the pool.
        Player.Stop(handle, immediately: true);
        _client.Step();
        Assert.Equal((false, 1), (drops.Playing, ParticleFxAdapter.ActiveCount));
        _client.Wait(0.5f);
        Assert.Equal((0, 1), (ParticleFxAdapter.ActiveCount, ParticleFxAdapter.PooledCount));
        Assert.Equal((handle, 1), (Player.Play(@"fx\spring.fxb", default, default, 1, -1), ParticleFxAdapter.Instantiated));

        // Without its template an effect is the game's own.
        Player.Stop(Player.Play(@"fx\lost.fxb", default, default, 1, -1), immediately: true);
        Assert.Equal((0, 1), (Player.Play(@"fx\lost.fxb", default, default, 1, -1), FxPlayer.ActiveHandles));
        // Lost is played twice and may warn only once.
        Assert.Single(_client.Warnings, line => line.Contains("yüklenemedi lost (Lost)"));
        Assets.RemoveCatalog("effects");
    }

    /// <summary>
    /// By default the light adds its colour times its alpha to what is there. Tests in which one
    /// thing has to cover another set DestBlend to D3DBLEND_INVSRCALPHA.
    /// </summary>
    private static FxPrimState Light(int type = D3DPT_TRIANGLEFAN) => new()
    {
        PrimitiveType = type, AlphaBlend = true, SrcBlend = D3DBLEND_SRCALPHA, DestBlend = D3DBLEND_ONE, ZEnable = true, Cull = D3DCULL_NONE,
        ColorOp = D3DTOP_MODULATE, AlphaOp = D3DTOP_MODULATE, World = __Matrix44.GetIdentity(),
    };

    // On the screen, with its upper left corner at a point.
    private static D3DVertex[] Square(float at, float z, uint color) =>
        [.. new[] { (0, 0), (100, 0), (100, 100), (0, 100) }.Select(corner =>
            new D3DVertex { x = at + corner.Item1, y = at + corner.Item2, z = z, color = color, hasColor = true, transformed = true })];

    // A disc that fades towards its rim.
    private static D3DVertex[] Glow(Vector3 at, uint color) =>
    [
        new() { x = at.X, y = at.Y, z = at.Z, color = color, hasColor = true },
        .. Enumerable.Range(0, 25).Select(i => at + 0.8f * new Vector3(float.CosPi(i / 12f), float.SinPi(i / 12f), 0))
            .Select(rim => new D3DVertex { x = rim.X, y = rim.Y, z = at.Z, color = color & 0xFFFFFF, hasColor = true }),
    ];
}
