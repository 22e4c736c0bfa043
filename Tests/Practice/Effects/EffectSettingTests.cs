/*
 * Checks that drawing effects at half size changes their cost and not their look, by the light
 * they add to a picture. For each bloom setting the test takes one bare picture, then AddedLight
 * plays the same four effects at full and at half size and measures both against it. Half size
 * comes last because FxHalfRes then tells how the latest picture was drawn.
 */
using SkiaSharp;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

public sealed class EffectSettingTests
{
    private const int FireInHand = 23030, LanternFire = 23036, Flood = 23038, Raised = 23045, RightHand = 8;

    [Fact]
    public void Effects_of_skills_look_alike_at_full_and_half_size_with_and_without_bloom()
    {
        using var field = new Field(Wizard);
        field.Client.Until(() => TessunGame.Instance!.ZoneSceneActive && !Assets.AnyLoading); // all pictures have the same ground
        foreach (var bloom in (bool[])[false, true])
        {
            EffectStage.LookFine(bloom);
            var name = bloom ? "effects/skills-bloom" : "effects/skills";
            using var bare = field.Client.Look("effects/none");
            var full = AddedLight(field, bare, name, half: false);
            var half = AddedLight(field, bare, name + "-half", half: true);
            Assert.Equal((bloom, true), (FxPlayer.Hdr, FxHalfRes.LastHalf && FxHalfRes.LastQueued > 0));
            // Some light has to be there first, as a ratio of two values near zero would say
            // nothing.
            Assert.True(full > 2, $"{name}: {full}");
            Assert.InRange(half / full, 0.85, 1.15);
        }
    }

    // The mean rise of red and blue around the character.
    private static double AddedLight(Field field, SKBitmap bare, string name, bool half)
    {
        var (id, place) = (Me.IDNumber(), Me.Position());
        FxHalfRes.Enabled = half;
        // The same seed before both runs gives the effects the same random numbers, so the size of
        // drawing is what differs.
        CGameBase.srand(1);
        Effects.TriggerBundle(id, RightHand, FireInHand, id, RightHand);
        Effects.TriggerBundle(id, 0, LanternFire, place + new __Vector3(-2.5f, 0.5f, 1));
        Effects.TriggerBundle(id, 0, Raised, place + new __Vector3(2.5f, 0.5f, 1));
        Effects.TriggerBundle(id, 0, Flood, place + new __Vector3(0, 0, 7));
        field.Client.Wait(0.55f);
        using var picture = field.Client.Look(name);
        // Ends the effects before the next picture, which would otherwise hold their light too.
        Effects.StopMine();
        // Covers 520 by 250 pixels. A pixel whose red goes from 100 to 104 and whose blue goes
        // from 50 to 51 adds 5; one that grows darker counts as negative.
        return (from x in Enumerable.Range(380, 520)
                from y in Enumerable.Range(230, 250)
                let after = picture.GetPixel(x, y)
                let before = bare.GetPixel(x, y)
                select after.Red - before.Red + after.Blue - before.Blue).Average();
    }
}
