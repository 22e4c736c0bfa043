/*
 * Checks what is drawn on and around the player's own figure, partly by the state of the renderers
 * and partly by comparing pixels of two pictures. The constructor enters the world and sets the
 * camera, whose turn is given relative to the figure's own so that a test can look at its side or
 * back. The tests of the capes share Measure, which works on any set of vertices, and Swing, which
 * lets the cloth move first. Blades, wings and capes are put on in the client directly.
 */
using System.Numerics;
using SkiaSharp;
using static Velquor.Core.GameDef;

namespace Velquor.Tests.Practice;

/// <summary>What is drawn on and around a figure in the world: shadow, trail, glow, wings and cape.</summary>
public sealed class FigureEffectTests : IDisposable
{
    private const uint Wings = 810100000, Burning = 18, Freezing = 28;
    private const int Clan = 7, PatternedCape = 20403;

    private readonly WholeClient _client = new WholeClient(new ClientSetup { Size = (1280, 720) }).Start();

    public FigureEffectTests()
    {
        _client.EnterWorld();
        // The pictures need the ground, so nothing goes on until a zone is there.
        _client.Until(() => ZUZone.Active.Count == 1);
        (Eng.m_fOffsetVPGod, Eng.m_fRotYawVPGod) = (3.5f, Own.Yaw() + 2.2f);
        _client.Wait(2);
    }

    private static CPlayerMySelf Own => Arena.Own;

    private static CGameEng Eng => CGameProcedure.s_pEng!;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_shadow_darkens_the_ground_at_the_feet()
    {
        CQ7Base.s_Options!.iUseShadow = 0;
        using var bare = _client.Look("effects/no-shadow");
        // Tells of the latest picture, so it has to be read before the next one is taken.
        Assert.Equal(0, FxPlayer.LastShadowDraws);
        CQ7Base.s_Options.iUseShadow = 1;
        using var shaded = _client.Look("effects/shadow");
        Assert.True(FxPlayer.LastShadowDraws > 0);
        // Counts the pixels that lost more than 15 of green. Of the 921,600 in the picture at
        // least 2000 must have done so, or there is no shadow, and at most 50,000, or more than
        // the ground at the feet went dark.
        Assert.InRange(bare.Pixels.Zip(shaded.Pixels).Count(pixel => pixel.First.Green - pixel.Second.Green > 15), 2000, 50_000);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(Burning)]
    [InlineData(Freezing)]
    public void A_blade_draws_a_trail_and_one_of_an_element_glows(uint grade)
    {
        // The grade is added to the item number of the plain sword; 0 leaves it plain, without a
        // glow.
        Arena.Wear(Own, Arena.Sword + grade);
        _client.Wait(1);
        _client.Picture($"effects/blade-{grade}");
        var blade = Own.Plug(PLUG_POS_RIGHTHAND)!;
        Assert.Equal(grade != 0, blade.m_pFXPart != null);
        Assert.True(grade == 0 || FxPlayer.LastPrims >= 3);

        Own.AnimationAdd(ANI_SWORD_BREATH_A + 1, bImmediately: true);
        _client.Until(() => blade.m_bRenderTrace);
        // The blade has just begun its trail; a few frames more give it a length that can be
        // drawn.
        _client.Step(3);
        _client.Picture($"effects/trail-{grade}");
        // A trail has two vertices for each of its steps, so this many at least must have been
        // drawn.
        Assert.True(blade.m_bRenderTrace && FxPlayer.LastVerts >= 2 * blade.m_iOfflineTraceSteps);
        Assert.Equal(0, CQ7FXView.Undrawn);
    }

    [Theory]
    [InlineData(2, 30)]
    [InlineData(1, 10)]
    [InlineData(0, 0)]
    public void The_trail_is_as_long_as_the_player_wants_it(int choice, int steps)
    {
        Arena.Wear(Own, Arena.Sword);
        VelquorGraphics.G!.weaponFx = choice;
        VelquorGraphics.ApplyGame();
        Own.AnimationAdd(ANI_SWORD_BREATH_A + 1, bImmediately: true);
        var blade = Own.Plug(PLUG_POS_RIGHTHAND)!;
        // The blade reports a trail even for choice 0; what the setting changes is the number of
        // steps, down to none.
        _client.Until(() => blade.m_bRenderTrace);
        _client.Picture($"effects/trail-choice-{choice}");
        Assert.Equal(steps, blade.m_iOfflineTraceSteps);
    }

    [Fact]
    public void Wings_sit_on_the_back()
    {
        Own.OfflineCospreSet(PlayerBaseDef.OFFLINE_COSP_WINGS, Wings);
        Eng.m_fRotYawVPGod = Own.Yaw() + 0.5f;
        _client.Wait(1);
        _client.Picture("effects/wings");
        Assert.Contains(ModelStage.Drawn(Own.m_OfflineCosChrs.Chr(COfflineCosChrs.Wings)!), renderer => renderer.Visible);
    }

    [Fact]
    public void A_painted_cape_hangs_at_rest_and_flies_in_a_run()
    {
        CloakCloth.ApplySetting(1);
        Own.KnightsInfoSet(Clan, "Herons", 4, 0);
        CPlayerBase.s_OfflineClanPaint[Clan] = CPlayerBase.OfflinePaint(60, 110, 255);
        Own.m_iOfflineCape = PatternedCape;
        Own.OfflineCapeApply();
        Eng.m_fRotYawVPGod = Own.Yaw() - 0.5f;
        _client.Until(() => CloakCloth.Get(0) is { IsSimulating: true });
        _client.Wait(1);
        var cape = CloakCloth.Get(0)!.PlugObject!;
        // The mesh holds the cape as it was modelled, the solver holds it as it hangs, so the
        // stiff shape serves as the measure for the moving one.
        var (stiff, resting) = (Measure(cape, cape.Get<MeshRenderer>()!.Mesh!.Vertices), Swing(cape, "effects/cape"));
        Own.ActionMove(PSM_RUN);
        var running = Swing(cape, "effects/cape-running");
        // At rest the cape may lie up to 8 cm closer to the back than the stiff one, and must
        // reach at least 10 cm less far than in a run. With 0.30 m stiff and 0.60 m running,
        // resting has to be between 0.22 and 0.50 m.
        Assert.InRange(resting.Behind, stiff.Behind - 0.08f, running.Behind - 0.1f);
        // Guards against cloth that has crumpled into a narrow strip.
        Assert.True(running.Width > 0.7f * stiff.Width, $"{running.Width} of {stiff.Width} m");
    }

    [Fact]
    public void A_cape_shows_the_crest_of_a_great_clan_upright_and_unmirrored()
    {
        const int side = 32, half = side / 2, version = 3, flagWithCrest = 2;
        uint[] colors = [0xFFFF0000, 0xFF00FF00, 0xFF0000FF, 0xFFFFFFFF];
        Own.KnightsInfoSet(Clan, "Herons", 1, 0);
        Own.m_iOfflineCape = PatternedCape;
        Own.m_iOfflineKnightsFlag = flagWithCrest;
        Own.m_iOfflineMarkVersion = version;
        Own.OfflineCapeApply();
        Eng.m_fRotYawVPGod = Own.Yaw();
        _client.Wait(1);
        // Taken before the crest is registered, so that pixels which had one of its colours anyway
        // can be left out.
        using var plain = _client.Look("effects/cape-before-crest");

        // Paints four quarters, numbered by row and then column: i = 20 lies in row 0, column 20
        // and gets colour 1, green; i = 512 starts row 16 and gets colour 2, blue; i = 528 gets
        // colour 3, white.
        var quarters = Enumerable.Range(0, side * side).Select(i => colors[i / side / half * 2 + i % side / half]);
        OfflineUI.RegisterTexture(CGameProcMain.OfflineMarkTexName(Clan), side, side, [.. quarters]);
        // The same version as the player's own, so that the registered picture counts as the
        // current one when the cape is applied again.
        CGameProcedure.s_pProcMain!.m_OfflineMarkVersions[Clan] = version;
        Own.OfflineCapeApply();
        using var marked = _client.Look("effects/cape-crest");
        var topLeft = Middle(color => color is { Red: > 80, Green: < 25, Blue: < 25 });
        var topRight = Middle(color => color is { Red: < 25, Green: > 80, Blue: < 25 });
        var bottomLeft = Middle(color => color is { Red: < 25, Green: < 25, Blue: > 60 });
        // Red has to lie left of green and, as y grows downwards, above blue. A mirrored crest
        // breaks the first condition, one that is upside down the second.
        Assert.True(topLeft.X < topRight.X && topLeft.Y < bottomLeft.Y, $"{topLeft} {topRight} {bottomLeft}");

        // Of the new pixels of a colour below the head; the name has the crest beside it too.
        Vector2 Middle(Func<SKColor, bool> has)
        {
            // In a picture 720 high this is row 288; across, the 200 columns around the middle are
            // searched.
            var top = marked.Height * 2 / 5;
            var places = (from y in Enumerable.Range(top, marked.Height - top)
                          from x in Enumerable.Range(marked.Width / 2 - 100, 200)
                          where has(marked.GetPixel(x, y)) && !has(plain.GetPixel(x, y))
                          select new Vector2(x, y)).ToList();
            // Too few pixels mean that the quarter is missing, too many that something else has
            // the colour. The lower bound also keeps the division below from meeting zero.
            Assert.InRange(places.Count, 20, 2000);
            return places.Aggregate(Vector2.Add) / places.Count;
        }
    }

    // How far a cape reaches behind its wearer, and how wide it is.
    private static (float Behind, float Width) Measure(Entity cape, ReadOnlySpan<Vector3> vertices)
    {
        // The width is taken in the cape's own space, so it does not depend on where the figure
        // faces.
        var across = vertices.ToArray().Select(vertex => vertex.X).ToArray();
        // Projects the way from a vertex to the wearer on the direction he faces, which is
        // positive behind him. If he stands at z = 10 facing +z, a vertex at z = 9.6 gives 0.4;
        // the farthest one counts.
        return (vertices.ToArray().Max(vertex => (Own.Position() - Vector3.Transform(vertex, cape.ToWorld).ToCore()).Dot(Own.Direction())),
            across.Max() - across.Min());
    }

    // Cloth moves only while it is drawn.
    private (float Behind, float Width) Swing(Entity cape, string picture)
    {
        for (var frame = 0; frame < 24; frame++)
            _client.Draw();
        _client.Picture(picture);
        // Makes sure that the cloth is being simulated, as the solver's vertices would otherwise
        // say nothing about its movement.
        Assert.Contains("running=True", CloakCloth.Get(0)!.Diag());
        return Measure(cape, cape.Get<ClothSolver>()!.Vertices);
    }
}
