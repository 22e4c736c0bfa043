using SkiaSharp;

namespace Velquor.Tests.Practice;

public sealed class HeroSightTests
{
    [Fact]
    public void A_crown_of_leaves_between_the_eye_and_the_hero_thins_out()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+goto 790 628"); // below a tree in autumn
        client.Wait(1.5f);
        var engine = CGameProcedure.s_pEng!;
        engine.m_fRotPitchThirdFirson = .9f;
        engine.m_fOffsetVPGod = 9;
        client.Wait(1);
        var seen = Leaves("land/hero-below-a-tree");
        TessunGame.Instance!.Entity.Get<HeroSight>()!.Enabled = false;
        client.Wait(.5f);
        Assert.InRange(seen, 0, Leaves("land/hero-hidden") / 4);

        // Around the hero, from one pixel in sixteen
        int Leaves(string name)
        {
            using var picture = client.Look(name);
            var (middle, count) = (new SKPointI(picture.Width / 2, picture.Height / 2), 0);
            for (var x = middle.X - 200; x < middle.X + 200; x += 4)
                for (var y = middle.Y - 200; y < middle.Y + 100; y += 4)
                    count += picture.GetPixel(x, y) is var color && color.Red > color.Blue + 60 ? 1 : 0;
            return count;
        }
    }
}
