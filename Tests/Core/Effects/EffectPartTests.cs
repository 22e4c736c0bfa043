/*
 * Plays boards, ground boards, meshes and particle emitters in memory and compares the vertices
 * they draw with places worked out by hand. A test builds an effect, mostly through FxRig.Start,
 * moves it on with FxRig.Run and reads FxRig.Drawn, which holds the last frame. A frame lasts .125
 * s and the eye stands at z = -5, and the expected numbers rest on both. Near compares places with
 * a tolerance of .001.
 */
using System.Numerics;

namespace Velquor.Tests.Core;

public sealed class EffectPartTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no case works with the rig of another.
    /// </summary>
    private readonly FxRig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_board_waits_fades_in_and_out_and_ends_its_effect(bool blended)
    {
        // The four quarter seconds make 1 s, which is 8 frames: seven are recorded and the eighth
        // leaves the effect dead.
        var effect = _rig.Start(new FxBoardData { Alpha = blended, StartTime = .25f, FadeIn = .25f, Life = .25f, FadeOut = .25f });
        var alphas = new List<int>();
        // The state is looked at after the tick, so a dead effect adds no entry. An entry is the
        // top byte of the colour, or -1 when the frame did not draw exactly one board with the
        // wanted blending.
        for (_rig.Run(effect); effect.GetState() != Q7FXDef.FX_BUNDLE_STATE_DEAD; _rig.Run(effect))
            alphas.Add(_rig.Drawn is [var board] && board.Blended == blended ? (int)(board.Vertices[0].color >> 24) : -1);
        Assert.Equal([-1, 127, 255, 255, 255, 127, -1], alphas);
    }

    [Theory]
    [InlineData(false, false, false, -1, 2, -1)] // pulled toward the camera
    [InlineData(false, false, true, -1, 4.01f, -1)]
    [InlineData(true, false, true, -1, 4.01f, -1)]
    [InlineData(false, true, false, -1, 2, -4.2965f)] // just behind the near plane
    public void A_board_lies_where_its_kind_says(bool upright, bool screen, bool onGround, float x, float y, float z)
    {
        _rig.Run(_rig.Start(new FxBoardData { SizeX = 2, SizeY = 4, Radius = 1, RotateOnlyY = upright, OnScreen = screen, OnGround = onGround }));
        Near(new(x, y, z), _rig.Drawn[0].Corners[0]);
    }

    [Fact]
    public void A_ground_board_follows_a_slope_and_asks_again_only_when_it_moves()
    {
        // The ground is x / 2 high, so with a gap of .5 the corner at x = 8 lies at 8 / 2 + .5 =
        // 4.5 and the one at x = 12 at 6.5. The effect's own height of 99 leaves no trace.
        var (effect, board) = (new CQ7FXBundle(), new OnSlope { m_fSizeX = 4, m_fSizeZ = 2, m_fGap = .5f, m_iNumTex = 1, m_bTexLoop = true });
        effect.SetPart(0, board);
        effect.Init();
        effect.m_vPos.Set(10, 99, 20);
        effect.Trigger(0, -1, -1, -1);
        _rig.Run(effect, 3);
        Near(new(8, 4.5f, 19), _rig.Drawn[0].Corners[1]);
        Near(new(12, 6.5f, 21), _rig.Drawn[0].Corners[5]);
        // The effect stood still for three frames; the same questions in each of them would give a
        // multiple of three.
        Assert.Equal(10, board.Asked);
    }

    [Fact]
    public void A_mesh_turns_with_its_effect_fades_to_full_and_loses_detail_far_away()
    {
        var effect = _rig.Start(new FxMeshData { Alpha = true, ShapeFile = FxRig.Shape, UnitScale = new(2), FadeIn = .2f });
        effect.m_vDir.Set(1, 0, 0);
        _rig.Run(effect, 3);
        Assert.Equal((9, 0xFFFFFFFF), (_rig.Drawn[0].Corners.Length, _rig.Drawn[0].Vertices[0].color));
        // Corner 7 uses point 4 of the rig's mesh, (0, 2, 2). Doubled it is (0, 4, 4), and turning
        // z into the direction x gives (4, 4, 0).
        Near(new(4, 4, 0), _rig.Drawn[0].Corners[7]);
        // The eye is now 65 away, and of three triangles one is left.
        effect.m_vPos.z = 60;
        _rig.Run(effect);
        Assert.Equal(3, _rig.Drawn[0].Corners.Length);
    }

    [Theory]
    [InlineData(FxEmitType.Spread, 1, .5f, 0)] // along the direction, less the fall
    [InlineData(FxEmitType.Gather, .5f, 0, 0)]
    public void A_particle_flies_and_falls(FxEmitType type, float x, float y, float z)
    {
        // Emitter sets each minimum equal to its maximum, so chance does not move the particle.
        // Speed 2 over two steps of .125 s gives .5, and the fall is (1 + 2) / 64, since the
        // falling speed grows by 1 / 8 a step.
        _rig.Run(_rig.Start(Emitter(1, type)), 3);
        Near(new(x, y - 3 / 64f, z), _rig.Drawn[0].Corners.Aggregate(Vector3.Add) / 4);
    }

    [Theory]
    [InlineData(5, 1, 30)]
    [InlineData(10, 1, 20)]
    [InlineData(40, 1, 10)]
    [InlineData(5, .45f, 13)]
    public void Distance_and_detail_thin_the_particles_out(float distance, float detail, int count)
    {
        // None has died when the particles are counted, since 40 frames are 5 s and a particle
        // lives 9 s.
        var effect = _rig.Start(Emitter(30, FxEmitType.Spread));
        (effect.m_vPos.z, CQ7FXPartParticles.s_fParticleScale25) = (distance - 5, detail);
        _rig.Run(effect, 40);
        // One more than the limit is drawn, unless the emitter has no more: 30 times .45 is 13.5,
        // the limit is 13, and 14 appear.
        Assert.Equal(Math.Min(count + 1, 30), _rig.Drawn.Count);
    }

    [Theory]
    [InlineData(false, @"fx\t0000.dxt", FxRig.Shape)]
    [InlineData(true, @"fx\bright0000.dxt", FxRig.SecondShape)]
    public void A_used_copy_plays_as_a_new_one_and_allocates_nothing(bool bloom, string texture, string shape)
    {
        var emitter = Emitter(9, FxEmitType.Spread);
        emitter.EmitAngle = 60;
        emitter.PtRotVelocity = 3;
        emitter.AnimKey = true;
        emitter.ShapeFile = FxRig.Shape;
        emitter.LifeMin = 0;
        var mesh = new FxMeshData { ShapeFile = FxRig.Shape, ShapeFile2 = FxRig.SecondShape, TextureMoveDir = 1, U = 1, Pos = Vector3.One };
        var origin = _rig.Start(new FxBoardData { TexName2 = @"fx\bright", ScaleVelX = 1 }, mesh, emitter, new FxBottomBoardData { ScaleVelX = 1 });
        // Set after the origin was loaded and before the copy is made, so the choice between the
        // two textures and shapes has to fall later than loading.
        CQ7FXView.HostPostFxOn = bloom;
        var copy = new CQ7FXBundle();
        var first = Play(out _);
        Assert.Equal((texture, shape), (copy.GetPart(0)!.Tex(0)!.m_szFileName, ((CQ7FXPartMesh)copy.GetPart(1)!).m_pShape!.m_szFileName));
        Assert.Equal(first, Play(out _));
        Play(out var bytes);
        // Bytes are judged at the third play; the first two may still allocate.
        Assert.Equal(0, bytes);

        (Vector3, float, uint)[] Play(out long allocated)
        {
            // The same seed repeats the random numbers, without which lives between 0 and 9 s
            // would make two plays differ.
            CGameBase.srand(1);
            var before = GC.GetAllocatedBytesForCurrentThread();
            copy.Recycle();
            origin.Duplicate(copy);
            copy.Trigger(0, -1, -1, -1);
            copy.m_vPos.x = 1;
            for (var i = 0; i < 9; i++)
                copy.Tick();
            // Taken before Run, because the rig copies vertices into new arrays.
            allocated = GC.GetAllocatedBytesForCurrentThread() - before;
            _rig.Run(copy);
            return [.. _rig.Drawn.SelectMany(drawn => drawn.Corners.Zip(drawn.Vertices, (corner, vertex) => (corner, vertex.u, vertex.color)))];
        }
    }

    [Fact]
    public void The_view_gets_what_the_arrays_hold_and_bad_draws_are_counted()
    {
        var (device, vertices) = (CQ7Base.s_lpD3DDev, new __VertexT1[10]);
        // A fan of 4 triangles needs 4 + 2 = 6 vertices, but 5 are to be had here, and those 5
        // reach the view.
        CQ7FXView.DrawPrimitiveUP(device, D3D9.D3DPT_TRIANGLEFAN, 4, vertices, 5);
        CQ7FXView.DrawPrimitiveUP(device, 7, 4, vertices);
        CQ7FXView.DrawPrimitiveUP(device, D3D9.D3DPT_POINTLIST, 1, (Array)new int[1]);
        CQ7FXView.DrawPrimitiveUP(null, D3D9.D3DPT_POINTLIST, 1, vertices);
        // Of the last three calls two count as undrawn, and none reaches the view.
        CQ7FXView.HostShadowSuppress25 = (_, _) => true;
        CQ7FXView.DrawShadowIndexedUP(device, D3D9.D3DPT_TRIANGLELIST, 0, 10, 1, [0, 1, 2], vertices);
        // Index 10 lies past the vertices 0 to 9. These draws count as bad and not as suppressed,
        // although the hook still says yes.
        for (var i = 0; i < 12; i++)
            CQ7FXView.DrawShadowIndexedUP(device, D3D9.D3DPT_TRIANGLELIST, 0, 10, 1, [0, 1, 10], vertices);
        Assert.Equal(5, Assert.Single(_rig.Drawn).Corners.Length);
        Assert.Equal((2L, 1L, 12L, 12), (CQ7FXView.Undrawn, CQ7FXView.s_nShadowSuppressed25, CQ7FXView.s_nBadIndex, _rig.Log.Count));
    }

    // Its particles appear 1 m to the right.
    private static FxParticleData Emitter(int count, FxEmitType type) => new()
    {
        Alpha = true, NumParticle = count, NumCreate = 1, SizeMin = 1, SizeMax = 1, LifeMin = 9, LifeMax = 9, EmitType = type,
        PtEmitDir = Vector3.UnitY, PtVelocity = 2, PtGravity = 1, MinCreateRange = Vector3.UnitX, MaxCreateRange = Vector3.UnitX,
    };

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < .001f, $"{actual} for {expected}");

    private sealed class OnSlope : CQ7FXPartBottomBoard
    {
        public int Asked { get; private set; }

        public override float GetGroundHeight(float x, float z)
        {
            Asked++;
            return x / 2;
        }
    }
}
