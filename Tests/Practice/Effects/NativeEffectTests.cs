using System.Numerics;
using SkiaSharp;

namespace Velquor.Tests.Practice;

/// <summary>Effects that the builder converted for the engine's own player.</summary>
public sealed class NativeEffectTests
{
    private const int Columns = 4, Width = 560, Height = 330;

    // From the warrior to the right, as the camera sees him.
    private static readonly Vector3 Aside = new(2.1f, 0, -.7f);

    [Fact]
    public void A_player_shows_an_effect_as_the_game_itself_does()
    {
        (string Name, float Age)[] shown =
        [
            ("cast_fire", .6f), ("cast_frost", .6f), ("healed", .5f), ("warded", .4f), ("arrive_vantiel", .6f), ("marker_vantiel", .4f),
            ("toward_foe", .3f), ("hit", .1f), ("lantern_fire", .5f), ("fog", .9f), ("spark", .1f), ("arrow", .05f),
        ];
        using var client = new WholeClient(new ClientSetup { Size = (1024, 768) }).Start();
        var stage = client.Show(new EffectStage());
        client.Until(() => ZUZone.Active.Count == 1);
        var feet = EffectStage.OnGround(773, 622);
        stage.StandAt(feet);
        client.Step(5);
        FxHalfRes.Enabled = false; // the players always draw at full size
        using var sheet = new SKBitmap(Columns * Width, shown.Length / Columns * Height);
        using var canvas = new SKCanvas(sheet);
        foreach (var (i, (name, age)) in shown.Index())
        {
            using var bare = client.Look("effects/none");
            stage.Play($@"fx\{name}.fxb", EffectStage.OnGround(feet.x - Aside.X, feet.z - Aside.Z) + new __Vector3(0, 1, 0));
            var player = Player(name, EffectStage.OnGround(feet.x + Aside.X, feet.z + Aside.Z).ToEngine() + Vector3.UnitY);
            client.Wait(age);
            using var picture = client.Look("effects/native-" + name);
            var (own, native) = (Change(bare, picture, 0), Change(bare, picture, 512));
            using var image = SKImage.FromBitmap(picture);
            var cell = SKRect.Create(i % Columns * Width, i / Columns * Height, Width, Height);
            canvas.DrawImage(image, SKRect.Create(112, 170, 800, 471), cell, new SKSamplingOptions(SKFilterMode.Linear));
            stage.Clear();
            player.Entity.Destroy();
            Console.WriteLine($"{name}: {own} {native}");
        }
        using var png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(ContentSources.Repository, "artifacts", "pictures", "effects", "native.png"), png.ToArray());
    }

    [Fact]
    public void Developers_step_through_a_scene_with_an_effect_of_each_kind()
    {
        using var client = new WholeClient(new ClientSetup { Size = (1024, 768) }).Start();
        client.Show(new ModelStage());
        Camera.Main!.Enabled = false;
        var scene = Assets.LoadScene("showcase/effects");
        client.Until(() => scene.Done);
        var showcase = World.First<ZUFxShowcase>()!;
        client.Wait(.6f);
        client.Picture("effects/showcase");
        for (var i = 0; i < showcase.players.Count; i++)
        {
            client.Strike(Key.RightBracket);
            client.Wait(.5f);
            client.Picture("effects/showcase-" + i);
        }
    }

    private static ZUFxPlayer Player(string effect, Vector3 at)
    {
        var entity = new Entity(effect, null, layer: Layers.Effects) { Position = at, Active = false };
        var player = entity.Add<ZUFxPlayer>();
        player.bundle = ContentLoader.Load<ZUFxBundleAsset>("fxplayer/" + effect);
        (player.direction, player.moveAlongDirection) = (Vector3.UnitX, true);
        entity.Active = true;
        return player;
    }

    // How much one half of the picture has changed.
    private static int Change(SKBitmap before, SKBitmap after, int left) => (
        from x in Enumerable.Range(left, 512)
        from y in Enumerable.Range(100, 600)
        let change = Math.Abs(after.GetPixel(x, y).Red - before.GetPixel(x, y).Red) + Math.Abs(after.GetPixel(x, y).Blue - before.GetPixel(x, y).Blue)
        where change > 25
        select change).Sum() / 1000;
}
