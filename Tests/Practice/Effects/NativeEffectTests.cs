/*
 * Checks ZUFxPlayer, which plays converted effects, in three ways: against the game's own playing
 * of the same effect, in a showcase scene worked by keys, and with a small effect converted on the
 * spot. The comparison takes a picture of the bare scene and one with each way of playing, and
 * Change reduces the differences to an amount and a middle. The small effect goes through
 * ConvertedEffects, a saved package and a catalog before Player can load it.
 */
using System.Numerics;
using SkiaSharp;
using Velquor.Content.Formats;

namespace Velquor.Tests.Practice;

/// <summary>Effects that the builder converted for the engine's own player.</summary>
public sealed class NativeEffectTests
{
    /// <summary>
    /// Effects in a row of the sheet. Each takes two cells, so a row is 8 cells wide.
    /// </summary>
    private const int Columns = 4;

    // What lies before the warrior; further away the wind moves the plants.
    private static readonly SKRectI s_seen = SKRectI.Create(230, 230, 540, 538);

    [Fact]
    public void A_player_shows_an_effect_as_the_game_itself_does()
    {
        (string Name, float Age)[] shown =
        [
            ("cast_fire", .6f), ("cast_frost", .6f), ("healed", .5f), ("warded", .4f), ("arrive_vantiel", .6f), ("marker_vantiel", .4f),
            ("toward_foe", .3f), ("hit", .1f), ("lantern_fire", .5f), ("fog", .9f), ("spark", .06f), ("arrow", .04f),
        ];
        using var client = new WholeClient(new ClientSetup { Size = (1024, 768) }).Start();
        var stage = client.Show(new EffectStage());
        client.Until(() => ZUZone.Active.Count == 1);
        stage.StandAt(EffectStage.OnGround(773, 622));
        client.Step(5);
        FxHalfRes.Enabled = false; // the players always draw at full size
        // Taken once, before an effect has begun, and then compared with the pictures of all
        // twelve.
        using var bare = client.Look("effects/none");
        using var sheet = new SKBitmap(2 * Columns * s_seen.Width, shown.Length / Columns * s_seen.Height);
        using var canvas = new SKCanvas(sheet);
        foreach (var (i, (name, age)) in shown.Index())
        {
            // The three that fly begin one unit lower in x, since Player sends its effects along x
            // and they need room before the warrior.
            var place = EffectStage.OnGround(name is "spark" or "arrow" or "toward_foe" ? 771.4f : 772.4f, 620.5f) + new __Vector3(0, 1, 0);
            stage.Play($@"fx\{name}.fxb", place);
            client.Wait(age);
            using var own = client.Look("effects/one");
            // The first effect has to be gone before the player starts, or the second picture
            // would show both.
            stage.Clear();
            var player = Player(name, place.ToEngine());
            client.Wait(age);
            using var native = client.Look("effects/one");
            player.Entity.Destroy();

            foreach (var (half, picture) in new[] { own, native }.Index())
            {
                using var image = SKImage.FromBitmap(picture);
                // The game's own picture is on the left of a pair, the player's on the right. For
                // i = 5 the column is 1 and the row is 1, so they lie at x = 1080 and 1620, y =
                // 538.
                var (x, y) = ((2 * (i % Columns) + half) * s_seen.Width, i / Columns * s_seen.Height);
                canvas.DrawImage(image, s_seen, SKRect.Create(x, y, s_seen.Width, s_seen.Height), SKSamplingOptions.Default);
            }
            var ((ownChange, ownMiddle), (nativeChange, nativeMiddle)) = (Change(bare, own), Change(bare, native));
            // Particles fly as chance has it, and the fog's are few and large: they need only be there.
            if (name == "fog")
            {
                Assert.True(ownChange > 0 && nativeChange > 0);
                continue;
            }
            // If the game's own effect changed nothing, the quotient is infinite or NaN and fails
            // here as well.
            Assert.True(nativeChange / ownChange is > .7f and < 1.4f, $"{name}: {nativeChange} for {ownChange}");
            Assert.True(Vector2.Distance(ownMiddle, nativeMiddle) < 60, $"{name}: {nativeMiddle} for {ownMiddle}");
        }
        using var png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(ContentSources.Repository, "artifacts", "pictures", "effects", "own-and-native.png"), png.ToArray());
    }

    [Fact]
    public void Developers_step_through_a_scene_with_an_effect_of_each_kind()
    {
        using var client = new WholeClient(new ClientSetup { Size = (1024, 768) }).Start();
        client.Show(new ModelStage());
        Camera.Main!.Enabled = false;
        var scene = Assets.LoadScene("showcase/effects");
        client.Until(() => scene.Done);
        var (showcase, walker) = (World.First<ZUFxShowcase>()!, World.First<ZUTestCharacter>()!.Entity);
        List<GuiLabel> labels = [];
        // Searches the world anew at each call, so it returns the text as it stands after the last
        // key.
        string Label()
        {
            World.Find(labels);
            return labels.Find(label => label.Text.StartsWith("ZU FX"))!.Text;
        }
        client.Wait(.6f);
        client.Picture("effects/showcase");
        Assert.EndsWith("6 effects   [ / ] next/prev   R restart   P loop   F fly   current: -", Label());

        client.Strike(Key.LeftBracket);
        Assert.EndsWith("current: cast_fire", Label());
        client.Strike(Key.RightBracket);
        client.Strike(Key.RightBracket);
        Assert.EndsWith("current: glow_clan", Label());
        var player = showcase.players[0];
        Assert.Equal(player.Entity.Position.X, walker.Position.X);
        client.Wait(1);
        client.Strike(Key.R);
        Assert.InRange(player.Life, 0, .1f);
        // P has to reach all players, not only that of the current effect.
        client.Strike(Key.P);
        Assert.DoesNotContain(showcase.players, each => each.loop);
        client.Picture("effects/showcase-one");
        scene.Unload();
    }

    [Fact]
    public void Pictures_of_a_converted_effect_change_as_its_file_says()
    {
        string[] textures = [@"fx\signal0000.dxt", @"fx\signal0001.dxt", @"fx\signal0002.dxt"];
        Vector3[] corners = [new(-.5f, -.5f, 0), new(-.5f, .5f, 0), new(.5f, .5f, 0), new(.5f, -.5f, 0)];
        var square = Q7PMeshFile.Solid("square", corners, new Vector3[4], new Vector2[4], [0, 1, 2, 0, 2, 3]);
        var shape = new Q7Shape { Name = "sign", Parts = [new Q7SPart { MeshFile = @"fx\square.q7pmesh", Textures = textures }] };
        var effect = new FxbFile();
        effect.Parts.AddRange(
        [
            new FxBoardData { Slot = 0, Pos = new(-1, 0, 0), SizeX = .5f, SizeY = .5f, TexLoop = true },
            new FxMeshData { Slot = 1, UnitScale = new(.5f), HasUnitScale = true, ShapeFile = @"fx\sign.q7shape" },
            new FxParticleData
            {
                Slot = 2, Pos = new(1, 0, 0), NumParticle = 1, NumCreate = 1, EmitType = FxEmitType.Spread,
                LifeMin = 9, LifeMax = 9, SizeMin = .5f, SizeMax = .5f,
            },
        ]);
        // Three pictures at two a second last half a second each, so a looping round takes 1.5
        // seconds.
        foreach (var part in effect.Parts)
        {
            part.TexName = @"fx\signal";
            part.NumTex = 3;
            part.TexFPS = 2;
            part.Alpha = true;
            part.RenderFlags = Q7Material.DoubleSided;
        }
        using var folder = new TempFolder();
        var packages = new PackageWriter(Assets.PlatformFolder);
        // The three textures are plain red, green and blue, so one pixel tells which of them is
        // showing. Add fills the packages and must come before Save.
        new ConvertedEffects(packages,
        [
            new(@"fx\signal.fxb", effect.ToArray()), new(@"fx\sign.q7shape", shape.ToArray()), new(@"fx\square.q7pmesh", square.ToArray()),
            .. textures.Zip([Vector4.UnitX, Vector4.UnitY, Vector4.UnitZ], (name, color) => new DataFile(name,
                Pixmap.Paint(4, 4, (_, _) => color + Vector4.UnitW).ToTexture("signal", D3DFormat.A8R8G8B8, mips: false))),
        ]).Add([]);
        packages.Save(folder.Path);

        using var client = new WholeClient().Start();
        client.Show(new ModelStage());
        Assets.AddCatalog(folder[PackageWriter.CatalogName], "signal");
        var player = Player("signal", Vector3.UnitY);
        // Player has already started the effect along x. The new direction is set before Trigger,
        // so that the restarted effect has it from its beginning.
        player.direction = Vector3.UnitZ;
        player.Trigger();
        // Half of each wait comes before the picture and half after it, which puts the looks near
        // 0.25, 0.75, 1.25 and 1.75 seconds, far from the changes at 0.5, 1 and 1.5. The last look
        // is in the second round, hence red again.
        foreach (var expected in new[] { SKColors.Red, SKColors.Lime, SKColors.Blue, SKColors.Red })
        {
            client.Wait(.25f);
            using var picture = client.Look("effects/signal");
            Assert.All([-1, 0, 1], x =>
            {
                var at = Camera.Main!.ToScreen(new Vector3(x, 1, 0));
                // ToScreen counts y from the bottom, the bitmap from the top.
                Assert.Equal(expected, picture.GetPixel((int)at.X, picture.Height - (int)at.Y));
            });
            client.Wait(.25f);
        }
        Assets.RemoveCatalog("signal");
    }

    private static ZUFxPlayer Player(string effect, Vector3 at)
    {
        // The entity stays inactive until the bundle and the direction are set, so the player does
        // not begin without them.
        var entity = new Entity(effect, null, layer: Layers.Effects) { Position = at, Active = false };
        var player = entity.Add<ZUFxPlayer>();
        player.bundle = ContentLoader.Load<ZUFxBundleAsset>("fxplayer/" + effect);
        (player.direction, player.moveAlongDirection) = (Vector3.UnitX, true);
        entity.Active = true;
        return player;
    }

    // How much the picture has changed, and where the middle of that lies.
    private static (float Sum, Vector2 Middle) Change(SKBitmap before, SKBitmap after)
    {
        // Only red and blue count, and a pixel only when they change by more than 25 together: 20
        // and 5 are left out, 20 and 6 add 26. Stronger changes pull the middle towards them.
        var (sum, middle) = (0f, Vector2.Zero);
        for (var x = s_seen.Left; x < s_seen.Right; x++)
        {
            for (var y = s_seen.Top; y < s_seen.Bottom; y++)
            {
                SKColor old = before.GetPixel(x, y), now = after.GetPixel(x, y);
                var change = Math.Abs(now.Red - old.Red) + Math.Abs(now.Blue - old.Blue);
                if (change > 25)
                    (sum, middle) = (sum + change, middle + new Vector2(x, y) * change);
            }
        }
        // Without a change this is 0 / 0 and the middle is NaN. The caller tests the sums first,
        // so it never gets to compare such a middle.
        return (sum, middle / sum);
    }
}
