/*
 * Checks how a character model moves on from frame to frame, and that its joint matrices come out
 * alike by either way of posing. Each test loads models from the in-memory files of SampleModel
 * and drives them by Tick alone or by Frame, which ticks, begins the joint batch, renders and ends
 * the batch. The batch counters are static and tell how a model was posed: JointTaken25 by the
 * batch, JointSync25 on the spot. Frame time, job host and detail settings are static as well, so
 * a test sets those it depends on.
 */
using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Tests.Core.SampleModel;

namespace Velquor.Tests.Core;

public sealed class ModelAnimationTests : IDisposable
{
    private readonly SampleModel _files = new();

    public void Dispose() => _files.Dispose();

    /// <summary>
    /// A tick lasts 0.125 s, so Walk at 20 frames a second moves on by 2.5. From 7.5 it would reach
    /// 10, which is 2 past its end at 8, and so goes on at 2. Swing moves by 2 and Sway by 3. The
    /// loop count also rises with each tick that a frozen animation spends at its end, hence 4 in
    /// the second case.
    /// </summary>
    [Theory]
    [InlineData(Walk, false, 0f, new[] { 2.5f, 5, 7.5f, 2, 4.5f, 7, 1.5f }, 2)] // wraps
    [InlineData(Walk, true, 0f, new[] { 2.5f, 5, 7.5f, 8, 8, 8, 8 }, 4)] // stays at its end
    [InlineData(Walk, false, 0.2f, new[] { 2.5f, 5, 7.5f, 8, 8, 2.5f, 5 }, 2)] // waits there
    [InlineData(Swing, false, 0f, new[] { 10f, 10, 10, 12, 14, 16, 18 }, 0)] // stands still while it blends in
    [InlineData(Sway, false, 0f, new[] { 30f, 30, 33, 35, 30, 30, 33 }, 0)] // blends back to its start
    public void An_animation_goes_through_its_frames(int animation, bool once, float freeze, float[] frames, int loops)
    {
        var model = _files.Load();
        model.AniCurSet(animation, once, fFreezeTime: freeze);

        Assert.Equal(frames, frames.Select(_ => Next(model)));
        Assert.Equal(loops, model.m_FrmCtrl.iAniLoop);
        // Setting the animation that already runs is refused with -1, and so is 3, as the model
        // has only 0 to 2.
        Assert.Equal((-1, -1), (model.AniCurSet(animation), model.AniCurSet(3)));
    }

    [Fact]
    public void The_upper_body_strikes_while_the_legs_walk_on_and_then_joins_them_again()
    {
        var (model, walker) = (_files.Load(), _files.Load());
        model.AniCurSet(Walk);
        walker.AniCurSet(Walk);
        model.AniUpperSet(Swing);
        var events = new List<string>();
        for (var frame = 1; frame <= 14; frame++)
        {
            Frame(model, walker);
            // The walker never strikes and serves as the measure: the legs must match it in each
            // frame, the arm only once the strike has blended out in frame 14.
            Assert.Equal(walker.MatrixGet(Leg), model.MatrixGet(Leg));
            Assert.Equal(frame == 14, walker.m_MtxJoints[Arm].Equals(model.m_MtxJoints[Arm]));
            // Swing moves by 2 frames a tick and so lands exactly on its strike frames 16 and 18.
            // Each must be reported in one frame only.
            if (model.NeedStrike0() || model.NeedStrike1())
                events.Add($"{(model.NeedStrike0() ? "first" : "second")} at {model.m_FrmCtrlUpper.fFrmCur}");
        }
        Assert.Equal(["first at 16", "second at 18"], events);
    }

    [Fact]
    public void Who_leaves_the_picture_while_he_strikes_does_not_strike_in_every_frame()
    {
        var model = _files.Load();
        model.AniCurSet(Swing);
        // Stops in the very frame of the strike, so that the flag is set when the model leaves the
        // view.
        while (!model.NeedStrike0())
            Frame(model);
        model.PosSet(new __Vector3(0, 0, -100)); // behind the camera
        Frame(model);
        Assert.False(model.NeedStrike0());
    }

    [Fact]
    public void A_blend_goes_from_the_pose_before_to_the_new_one()
    {
        var model = _files.Load();
        // Poses the model at frame 4, where the root is at x = 0.04, since it moves 0.01 a frame.
        // Swing starts at frame 10, so at 0.10. One frame of 0.125 s is a quarter of the blend
        // time, which gives 0.04 * 0.75 + 0.10 * 0.25 = 0.055.
        model.Tick(4);
        model.AniCurSet(Swing, fBlendTime: 0.5f);

        Frame(model);

        Assert.Equal(0.04f * 0.75f + 0.10f * 0.25f, model.m_MtxJoints[0].Pos().x, 5);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_batch_gives_exactly_the_matrices_of_the_joints(bool onThreads)
    {
        CQ7Chr.HostJointJobs = onThreads ? new ThreadedJobs() : null;
        // The fixed seed makes a failure repeatable.
        var random = new Random(1);
        var models = Enumerable.Range(0, 300).Select(_ => _files.Load()).ToArray();
        for (var frame = 0; frame < 40; frame++)
        {
            CQ7Base.s_fSecPerFrm = random.NextSingle() / 10;
            foreach (var model in models)
            {
                // Only 0 to 2 exist, so most of the random numbers are refused and the animation
                // runs on; the rest start blends at uneven moments.
                model.AniCurSet(frame == 0 ? Walk : random.Next(20), bStopUpperAnimation: random.Next(2) == 0);
                model.AniUpperSet(random.Next(1, 30));
            }
            Frame(models);
            Assert.Equal((300, 300, 0), (CQ7Chr.JointBatchItems25, CQ7Chr.JointTaken25, CQ7Chr.JointSync25));
            foreach (var model in models)
            {
                // ToArray takes the batch's result out before TickJoints writes the same matrices
                // anew. They are compared without a tolerance, so both ways must calculate in the
                // same order down to the last bit.
                var batch = model.m_MtxJoints.Select(matrix => matrix.Simd).ToArray();
                model.TickJoints();
                Assert.Equal(model.m_MtxJoints.Select(matrix => matrix.Simd), batch);
            }
        }
        // All 300 models share one skeleton, so the batch keeps a single copy of it, and gives it
        // up with its blocks when the files are forgotten.
        Assert.Single(CQ7Chr.s_JointSkels25);
        _files.Dispose();
        Assert.Equal((0, 0), (CQ7Chr.s_JointSkels25.Count, CQ7Chr.s_JointBlocks25.Count));
    }

    /// <summary>
    /// The numbers are the joint count, then the first and last joint of the lower and of the upper
    /// body. In the second case joints 0, 8 to 15 and 23 belong to neither; in the third 6 to 8
    /// belong to both.
    /// </summary>
    [Theory]
    [InlineData(21, 13, 20, 1, 12)]
    [InlineData(24, 1, 7, 16, 22)] // joints in neither range
    [InlineData(9, 2, 8, 6, 8)] // ranges that overlap
    public void The_batch_also_agrees_on_a_large_skeleton_with_tracks_of_all_sorts(int count, int firstLow, int lastLow, int firstUp, int lastUp)
    {
        var random = new Random(count);
        var joints = new List<Q7Joint>();
        for (var i = 0; i < count; i++)
        {
            joints.Add(new() { Position = Point(), KeyPos = Track(false), KeyRot = Track(true), KeyScale = Track(false), KeyOrient = Track(true) });
            // One joint in three hangs on the root and the others on the joint before, which gives
            // long chains as well as branches.
            if (i > 0)
                joints[random.Next(3) == 0 ? 0 : i - 1].Add(joints[i]);
        }
        // Must be replaced before Load, which reads the skeleton from here.
        _files["a.q7joint"] = new Q7JointFile(joints[0]).ToArray();
        var model = _files.Load();
        model.JointPartSet(0, firstLow, lastLow);
        model.JointPartSet(1, firstUp, lastUp);
        for (var frame = 0; frame < 400; frame++)
        {
            CQ7Base.s_fSecPerFrm = random.NextSingle() / 10;
            model.AniCurSet(frame == 0 ? Walk : random.Next(20));
            model.AniUpperSet(frame == 0 ? -1 : random.Next(1, 30));
            model.Tick();
            // Runs the batch for this model alone and without rendering, so neither distance nor
            // view can keep it from being posed.
            CQ7Chr.TickJointsBatchForTest25([model]);
            Assert.Equal(1, CQ7Chr.JointTaken25);
            var batch = model.m_MtxJoints.Select(matrix => matrix.Simd).ToArray();
            model.TickJoints();
            Assert.Equal(model.m_MtxJoints.Select(matrix => matrix.Simd), batch);
        }

        Vector3 Point() => new(0.8f + random.NextSingle() / 3, 0.8f + random.NextSingle() / 3, 0.8f + random.NextSingle() / 3);

        // Turns by small and large steps, some of them written the long way round
        Q7AnimKey Track(bool turns)
        {
            // Rates of 15 or 30 and 41 or 42 keys; a third of the tracks are empty. A quaternion
            // times -1 is the same turn, but blending towards it unchecked would go the long way
            // round.
            var (rate, step) = (15 * random.Next(1, 3), random.NextSingle() / 4);
            var keys = Enumerable.Range(0, 41 + random.Next(2));
            return random.Next(3) == 0 ? new Q7AnimKey()
                : turns ? new(rate, keys.Select(key => Quaternion.CreateFromYawPitchRoll(key * step, step, 1) * (random.Next(2) * 2 - 1)).ToArray())
                : new(rate, keys.Select(_ => Point()).ToArray());
        }
    }

    [Fact]
    public void A_joint_whose_keys_end_before_the_animation_stays_where_it_was()
    {
        // Four joints as in the sample, because its body ranges, skin and plug refer to joints up
        // to Leg.
        var joints = Enumerable.Range(0, Leg + 1).Select(static _ => new Q7Joint()).ToArray();
        // Key n puts the root at x = n, and the last key is 11. Two frames of Walk lead to frame 5
        // and so to x = 5; Sway starts at frame 30, where this track has nothing, and the root
        // must keep the 5.
        joints[0].KeyPos = new(30, [.. Enumerable.Range(0, 12).Select(static key => new Vector3(key, 0, 0))]);
        foreach (var joint in joints[1..])
            joints[0].Add(joint);
        _files["a.q7joint"] = new Q7JointFile(joints[0]).ToArray();
        var model = _files.Load();
        model.AniCurSet(Walk);
        Frame(model);
        Frame(model);
        Assert.Equal(5, model.m_MtxJoints[0].Pos().x, 4);

        model.AniCurSet(Sway, fBlendTime: 0);

        for (var frame = 0; frame < 3; frame++)
        {
            Frame(model);
            Assert.Equal((1, 5f), (CQ7Chr.JointTaken25, MathF.Round(model.m_MtxJoints[0].Pos().x, 4)));
        }
    }

    [Fact]
    public void A_model_that_changes_after_the_batch_began_is_posed_on_the_spot()
    {
        var model = _files.Load();
        model.AniCurSet(Walk);
        model.Tick();
        CQ7Chr.BeginJointBatch25();
        // The batch has already begun with the pose of Walk. Render must notice the change and
        // pose the model itself, at the first frame of Swing: 10 * 0.01 = 0.1.
        model.AniCurSet(Swing, fBlendTime: 0);
        model.Render();
        CQ7Chr.EndJointBatch25();

        Assert.Equal((0, 1), (CQ7Chr.JointTaken25, CQ7Chr.JointSync25));
        Assert.Equal(0.1f, model.m_MtxJoints[0].Pos().x, 5);
    }

    [Fact]
    public void What_the_batch_refuses_is_posed_joint_by_joint_and_a_shutdown_is_survived()
    {
        var model = _files.Load();
        model.AniCurSet(Walk);
        Frame(model);
        CQ7Chr.ShutdownJoints25();
        Frame(model);
        Assert.Equal(1, CQ7Chr.JointTaken25);

        // An end of 99 lies far beyond the four joints, so the batch leaves the model out, and it
        // counts as neither taken nor late. The root still follows Walk, whose third frame is 7.5,
        // hence 0.075.
        model.m_nJointPartEnds[1] = 99;
        model.AniUpperSet(Swing);
        Frame(model);

        Assert.Equal((0, 0), (CQ7Chr.JointTaken25, CQ7Chr.JointSync25));
        Assert.Equal(0.075f, model.m_MtxJoints[0].Pos().x, 5);
    }

    [Theory]
    [InlineData(0f, 0, 0, 8)]
    [InlineData(6f, 0, 1, 4)]
    [InlineData(6f, 3, 3, 2)]
    [InlineData(30f, 0, 2, 2)]
    [InlineData(200f, 0, 4, 0)] // too small
    [InlineData(-50f, 0, -1, 0)] // behind the camera
    public void Far_models_are_coarser_and_posed_less_often(float z, int mode, int level, int posesInEightFrames)
    {
        var model = _files.Load();
        model.AniCurSet(Walk);
        model.PosSet(0, 0, z);
        (CQ7Chr.s_iAnimThin25, CQ7Chr.s_iLODDelta) = (2, mode);
        var poses = 0;
        // The first four frames let level and rhythm settle and are not counted. Of the eight
        // after them, level 0 is posed in all, level 1 in every second and levels 2 and 3 in every
        // fourth.
        for (var frame = -4; frame < 8; frame++)
        {
            Frame(model);
            poses += frame >= 0 ? CQ7Chr.JointTaken25 : 0;
        }
        // At level 4 the animation still runs on without poses; behind the camera it stays at
        // frame 0.
        Assert.Equal((level, posesInEightFrames, level >= 0), (model.m_nLOD, poses, model.FrmCur() > 0));
    }

    [Theory]
    [InlineData(0f, 30, 30)]
    [InlineData(0f, 10, 10)]
    [InlineData(30f, 30, 15)]
    [InlineData(80f, 30, 8)]
    public void A_swing_leaves_a_trail_from_the_blade_backwards(float z, int mostSteps, int steps)
    {
        var model = _files.Load();
        var strips = new List<(float Frame, int Vertices)>();
        CQ7Chr.s_iTraceMaxSteps25 = mostSteps;
        // Called when the alpha manager renders, not while the model does. The checks in here
        // count only because the list of strips is compared at the end.
        CQ7AlphaPrimitiveManager.HostDraw = (_, strip) =>
        {
            strips.Add((model.FrmCur(), strip.nVertexCount));
            var trail = (__VertexXyzColorT1[])strip.pVertices!;
            // Vertices come in pairs of inner point and tip, the newest pair first. The tip lies
            // at 1 along the blade, in the place of the arm in this frame.
            var tip = new __Vector3(0, 1, 0) * model.m_MtxJoints[Arm];
            Assert.Equal((tip.x, tip.y, tip.z), (trail[1].x, trail[1].y, trail[1].z));
            // The inner point has a quarter of the tip's red, green and blue and the same alpha:
            // F0 becomes 3C.
            Assert.Equal((0x803C1E0Fu, 0x80F0783Cu), (trail[0].color, trail[1].color));
            // The trail darkens towards its end: with 30 steps the last tip has a red of 240 / 30
            // = 8.
            Assert.Equal((uint)(0xF0 / steps), trail[steps * 2 - 1].color >> 16 & 0xFF);
            Assert.NotEqual(trail[1].z, trail[3].z);
        };
        model.PosSet(0, 0, z);
        model.AniCurSet(Swing, fBlendTime: 0);
        for (var frame = 0; frame < 7; frame++)
        {
            Frame(model);
            CQ7Base.s_AlphaMgr.Render();
        }
        // The trail lasts from frame 12 to 22, so the seventh frame, 24, draws no strip.
        Assert.Equal(new float[] { 12, 14, 16, 18, 20, 22 }.Select(frame => (frame, steps * 2)), strips);
    }

    [Fact]
    public void A_textured_trail_glows_on_after_the_swing_and_fades()
    {
        var model = _files.Load();
        var plug = model.Plug(0)!;
        plug.m_pOfflineTraceTex[0] = new CQ7Texture();
        // Freezing at the end keeps the swing from starting over, which would bring a new trail
        // into the fading.
        model.AniCurSet(Swing, bOnceAndFreeze: true, fBlendTime: 0);
        var alphas = new List<int>();
        for (var frame = 0; frame < 12; frame++)
        {
            Frame(model);
            alphas.Add(plug.m_iOfflineGlowAlpha);
        }
        // The glow is at 210 in frames 20 and 22, then loses 45 a frame until it stops at 0.
        Assert.Equal([0, 0, 0, 0, 210, 210, 165, 120, 75, 30, 0, 0], alphas);
    }

    private static float Next(CQ7Chr model)
    {
        model.Tick();
        return model.FrmCur();
    }

    private sealed class ThreadedJobs : IJointJobHost
    {
        /// <summary>
        /// Holds only the last task, so each Start needs its Complete before the next one.
        /// </summary>
        private Task? _running;

        public bool Start(JointJob25 job, int count, int unit)
        {
            // Returns while the items still run, so the caller really works alongside them. The
            // unit is ignored.
            _running = Task.Run(() => Parallel.For(0, count, job.Execute));
            return true;
        }

        /// <summary>
        /// Wait also passes on what a job threw, so that it fails the test.
        /// </summary>
        public void Complete() => _running!.Wait();
    }
}
