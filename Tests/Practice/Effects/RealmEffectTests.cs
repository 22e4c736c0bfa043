/*
 * Plays effects the way the game does, on an EffectStage that Enter prepares. One test goes
 * through every file of the effect table and asks that it draws, dies after a stop and causes no
 * warning. The other compares pictures before and during chosen effects, with and without bloom
 * and half size, and gathers them on a sheet for the eye.
 */
using SkiaSharp;

namespace Velquor.Tests.Practice;

public sealed class RealmEffectTests
{
    private const int Columns = 6, Width = 320, Height = 300;

    /// <summary>
    /// Read from a static table at each use, so a client must have started first. Rows that share a
    /// file give it once.
    /// </summary>
    private static IEnumerable<string> Files => CGameBase.s_pTbl_FXSource.Select(row => row.Value.szFN).Distinct();

    [Fact]
    public void Every_effect_of_the_table_loads_draws_and_ends_when_stopped()
    {
        using var client = new WholeClient().Start();
        var stage = Enter(client);
        // What was warned of while entering the zone is not held against the effects.
        var warnings = client.Warnings.Count();
        foreach (var file in Files)
        {
            var drawn = CQ7FXView.s_nRouted;
            stage.Play(file, EffectStage.OnGround(773, 622) + new __Vector3(0, 1, 0));
            client.Step(4);
            Assert.True(CQ7FXView.s_nRouted > drawn, file);
            // A gentle stop: the effect has to reach its dead state by itself, and Until waits for
            // that.
            stage.Effects[0].Stop(immediately: false);
            client.Until(() => stage.Effects[0].GetState() == Q7FXDef.FX_BUNDLE_STATE_DEAD);
            stage.Clear();
        }
        Assert.Empty(client.Warnings.Skip(warnings));
    }

    [Theory]
    [InlineData("all", false)]
    [InlineData("all-bloom-half", true)]
    public void Each_kind_of_part_shows_in_the_picture(string sheetName, bool bloomAndHalf)
    {
        (string Name, float Age)[] shown =
        [
            ("cast_fire", .6f), ("cast_frost", .6f), ("spark", .2f), ("arrow", .12f), ("hit", .1f), ("hit_twice", .24f),
            ("healed", .5f), ("level_dorvask", .7f), ("arrive_vantiel", .5f), ("lantern_fire", .5f), ("flood", .65f), ("fog", .9f),
            ("venom", .2f), ("warded", .4f), ("marker_vantiel", .4f), ("pointer_ring", .2f), ("toward_foe", .4f), ("bad_air", 1.2f),
            ("cast_storm", .6f), ("storm", .2f), ("thunderclap", .1f), ("storm_hit", .1f), ("wind_arrow", .12f), ("forged", .2f),
        ];
        using var client = new WholeClient(new ClientSetup { Size = (1024, 768) }).Start();
        var stage = Enter(client);
        if (bloomAndHalf)
            EffectStage.LookFine(bloom: true);
        FxHalfRes.Enabled = bloomAndHalf;
        using var sheet = new SKBitmap(Columns * Width, shown.Length / Columns * Height);
        using var canvas = new SKCanvas(sheet);
        foreach (var (i, (name, age)) in shown.Index())
        {
            var feet = name.StartsWith("marker") ? Slope() : EffectStage.OnGround(773, 622);
            stage.StandAt(feet);
            client.Step(2);
            // Taken anew for each effect, because the warrior may have moved to the slope or back.
            using var bare = client.Look("effects/none");
            stage.Play($@"fx\{name}.fxb", feet + new __Vector3(name is "spark" or "arrow" or "storm" or "wind_arrow" ? -3 : 0, 1, 0));
            client.Wait(age);
            using var picture = client.Look("effects/" + name);
            Assert.True(ChangedPixels(bare, picture) > 60, name);
            using var image = SKImage.FromBitmap(picture);
            var cell = SKRect.Create(i % Columns * Width, i / Columns * Height, Width, Height);
            // The cut of 480 x 450 shrinks to two thirds, 320 x 300, and keeps its proportions.
            canvas.DrawImage(image, SKRect.Create(272, 150, 480, 450), cell, new SKSamplingOptions(SKFilterMode.Linear));
            stage.Clear();
        }
        // Proves that the pictures were made in the intended mode; otherwise both cases could pass
        // with the same rendering.
        Assert.Equal((bloomAndHalf, bloomAndHalf), (FxPlayer.Hdr, FxHalfRes.LastHalf));
        using var png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(ContentSources.Repository, "artifacts", "pictures", "effects", sheetName + ".png"), png.ToArray());
    }

    // Only around the warrior: farther away the wind moves the plants.
    private static int ChangedPixels(SKBitmap before, SKBitmap after) => (
        from x in Enumerable.Range(412, 330)
        from y in Enumerable.Range(370, 170)
        select Math.Abs(after.GetPixel(x, y).Red - before.GetPixel(x, y).Red) + Math.Abs(after.GetPixel(x, y).Blue - before.GetPixel(x, y).Blue))
        .Count(change => change > 25);

    /// <summary>
    /// Goes from x = 773 down to 375 in steps of 2 and takes the first ground above 2 that rises by
    /// more than 0.7 over the next 2 units. If there is none, First throws.
    /// </summary>
    private static __Vector3 Slope() => Enumerable.Range(0, 200).Select(step => EffectStage.OnGround(773 - 2 * step, 622))
        .First(at => at.y > 2 && EffectStage.OnGround(at.x - 2, at.z).y - at.y > .7f);

    private static EffectStage Enter(WholeClient client)
    {
        var stage = client.Show(new EffectStage());
        client.Until(() => ZUZone.Active.Count == 1);
        stage.StandAt(EffectStage.OnGround(773, 622));
        client.Step(5);
        return stage;
    }
}
