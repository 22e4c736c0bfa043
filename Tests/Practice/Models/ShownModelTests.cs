/*
 * Puts models on a ModelStage inside a started client and compares what is drawn with the joints
 * that the game computes. The tests stage models in the world or in preview rectangles, step the
 * client, and then look at renderers, bones, materials or pixels. Play checks the bones after each
 * step, so a test that uses it verifies the pose along with its own asserts. ClipsOf turns a
 * model's joints into an animation set, which lets the clip path be held against the joint path.
 * The shadow settings and the pose batch are reached through static members, not through the
 * stage.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using static Velquor.Tests.Practice.ModelStage;

namespace Velquor.Tests.Practice;

/// <summary>Models in the real client.</summary>
public sealed class ShownModelTests : IDisposable
{
    private const int AxeStrike = GameDef.ANI_AXE_BREATH_A + 1;

    private readonly WholeClient _client = new WholeClient().Start();
    private readonly ModelStage _stage;

    /// <summary>
    /// The field initialiser has already started the client when this body runs, and the preset is
    /// applied before the stage is shown.
    /// </summary>
    public ShownModelTests()
    {
        VelquorGraphics.SetPreset("yuksek");
        VelquorGraphics.Apply(true);
        _stage = _client.Show(new ModelStage());
    }

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Bones_follow_the_joints_from_the_first_frame_while_the_gear_changes()
    {
        var runner = _stage.Add(Warrior(), 2.6f, yaw: -60);
        var both = _stage.Add(Warrior(), 0.9f, yaw: -60);
        var striker = _stage.Add(Warrior(1), -0.8f, yaw: -30);
        _stage.Add(Crab(), -2.4f, yaw: 20);
        runner.AniCurSet(GameDef.ANI_RUN);
        both.AniCurSet(GameDef.ANI_RUN);
        both.AniUpperSet(AxeStrike);
        striker.AniCurSet(GameDef.ANI_SWORD_BREATH_A + 1);
        // Play compares the bones from its first step on, so a pose that is one frame late fails
        // here.
        Play(14);
        _client.Picture("models/run-and-strike");
        // Four models are on the stage and the batch counts four. With clips, in the last test, it
        // counts none.
        Assert.Equal(4, PoseBatch.Count);

        var looks = CGameBase.s_pTbl_UPC_Looks.Find(2)!;
        Figures.Dress(runner, looks, Figures.Sets[3]);
        Figures.Dress(both, looks, Figures.Sets[5]);
        striker.PlugSet(1, "");
        striker.PartSet(5, "");
        Play(4);
        _client.Picture("models/other-gear");

        foreach (var model in _stage.Models)
        {
            // A part without skins and a plug without a mesh have nothing to draw, so no renderer
            // is expected for them.
            var parts = model.m_Parts.Where(part => part.Skins() != null).Select(part => part.m_szFileName);
            var plugs = model.m_Plugs.Where(plug => plug.PMesh() != null).Select(plug => plug.m_szFileName);
            // A renderer's name has the file name as its second word, after one such as part0.
            // Both sides are sorted: the order does not matter, but a missing or doubled renderer
            // does.
            Assert.Equal(parts.Concat(plugs).Order(), Drawn(model).Select(renderer => renderer.Name.Split(' ')[1]).Order());
        }
        Assert.All(_stage.Models.SelectMany(Drawn), renderer => Assert.True(renderer.Shared!.Main));
        Assert.Empty(_client.Warnings);
    }

    [Fact]
    public void Equal_models_share_meshes_and_materials_also_when_one_is_tinted_and_all_fade()
    {
        var (plain, tinted) = (_stage.Add(Warrior(), 0.7f), _stage.Add(Warrior(), -0.7f));
        tinted.Part(0)!.m_Mtl.Diffuse = new(1, 0.2f, 0.2f, 1);
        _client.Step();
        // These opaque materials are the measure for the tinted model now and for the same model
        // after its fade.
        var opaque = Drawn(plain).ConvertAll(renderer => renderer.Shared);
        Assert.Equal(opaque, Drawn(tinted).Select(renderer => renderer.Shared));
        Assert.Equal(Drawn(plain).OfType<SkinnedRenderer>().Select(part => part.Mesh),
            Drawn(tinted).OfType<SkinnedRenderer>().Select(part => part.Mesh));
        // The tint lives in a property block on top of the shared material. Single demands exactly
        // one block among the renderers of both models, and it must be on part 0 of either.
        Assert.StartsWith("part0", Assert.Single(Drawn(plain).Concat(Drawn(tinted)), renderer => renderer.Block != null).Name);

        _stage.Alpha = 0.5f;
        _client.Picture("models/fading");
        // A fading model takes its transparency from the alpha in the block, so here each renderer
        // needs a block, tinted or not.
        Assert.All(Drawn(plain), renderer =>
            Assert.Equal((3000, 0.5f), (renderer.Shared!.Queue, renderer.Block!.GetColor(Shader.Id("_BaseColor")).A)));

        // Back at full alpha the blocks must be gone and the very materials from before the fade
        // must be in use again.
        _stage.Alpha = 1;
        _client.Step();
        Assert.Equal(opaque, Drawn(plain).Select(renderer => renderer.Shared));
        Assert.All(Drawn(plain), renderer => Assert.Null(renderer.Block));
    }

    [Fact]
    public void Who_is_not_rendered_vanishes_at_once_the_nearest_cast_shadows_and_the_slots_of_the_gone_are_reused()
    {
        (CharacterView.ShadowMode, CharacterView.ShadowMaxCasters) = (2, 2);
        // Model i is placed at -i, so the twenty stand one unit apart. With two casters allowed,
        // numbers 0 and 1 are expected to get the shadows.
        var models = Enumerable.Range(0, 20).Select(i => _stage.Add(Warrior(), 0, -i)).ToArray();
        Play(10);
        // All is true for an empty list, so a model with no renderers would be counted too. The
        // exact result [0, 1] therefore also proves that the other eighteen are drawn.
        Assert.Equal([0, 1], Enumerable.Range(0, 20).Where(i => Drawn(models[i]).All(renderer => renderer.Shadow == Shadow.On)));
        // The first point is beside model 1, which casts. The second is the very place of model 2,
        // which does not.
        Assert.Equal((true, false), (CharacterView.RealShadowAt25(0.75f, -1), CharacterView.RealShadowAt25(0, -2)));

        // Leaving the list is not disposal: the models stay alive, and one step must be enough to
        // make them vanish. Model 0 then returns to show that it can be drawn again.
        _stage.Models.RemoveRange(0, 15);
        Play(1);
        Assert.Empty(Drawn(models[0]));
        _stage.Models.Add(models[0]);
        Play(1);
        Assert.NotEmpty(Drawn(models[0]));

        // The root is fetched before the disposal, because afterwards it is the root itself that
        // has to test as false.
        var root = Visual(models[1]).Root;
        Array.ForEach(models[1..15], model => model.Dispose());
        Play(3);
        Assert.False(root);
        // Models 15 to 19 and the returned model 0 make six, so the slots are six times the joints
        // of one model, with no holes left by the fourteen that were disposed.
        Assert.Equal((1, 0, 6 * models[0].m_JointRefs.Count), (PoseBatch.Rebuilds, PoseBatch.Holes, PoseBatch.Slots));
    }

    [Fact]
    public void A_model_outlives_its_entities_and_takes_another_skeleton()
    {
        var model = _stage.Add(Warrior(), 0);
        Play(2);
        // Only the visual's root is destroyed here, not the model. The next Play asks for the
        // visual again and finds its bones in place only if they have been rebuilt.
        Visual(model).Root!.Destroy();
        Play(2);
        // Play matches bones and joints by index, so after this change the bones have to be those
        // of the new skeleton.
        model.JointSet(CGameBase.s_pTbl_UPC_Looks.Find(1)!.szJointFN);
        Play(2);
        Assert.Equal((8, 1), (Drawn(model).Count, PoseBatch.Count));
    }

    [Theory]
    [InlineData(240)]
    [InlineData(300)]
    public void Two_windows_show_their_own_models_only_also_right_after_a_resize(int secondWidth)
    {
        var inWorld = _stage.Add(Warrior(3), 0);
        (CQ7Chr, _RECT)[] previews = [(Warrior(), new(40, 100, 280, 460)), (Crab(), new(720, 100, 720 + secondWidth, 460))];
        // Holds the pixels of each preview shown alone, in the order of previews. Later pictures
        // with both windows are measured against them.
        var alone = new List<SKColor[]>();
        foreach (var preview in previews)
        {
            _stage.Previews.Clear();
            _stage.Previews.Add(preview);
            _client.Step(2);
            using var picture = _client.Look("models/one-window");
            alone.Add(Pixels(picture, preview.Item2));
            // More than a hundred colours prove that a model is in the picture. Without this, two
            // blank rectangles would pass as equal later.
            Assert.True(alone[^1].Distinct().Count() > 100);
        }

        // The loop leaves only the second preview on the stage, so adding the first one shows
        // both, in reverse order. The comparison goes by rectangle and does not mind.
        _stage.Previews.Add(previews[0]);
        ShowTheSameTogether("models/two-windows");

        // The game has its smaller screen a frame before the host.
        CHaldrethMain.OnViewportChanged(1100, 768);
        // Asked while the game already has the width 1100 and the window does not: an empty
        // viewport must not be taken for that of a preview.
        __D3DViewport9 viewport = default;
        Assert.False(OmbraUIChrCameras.IsUIViewport(ref viewport));
        // The game gets the width 1229 before the window is really resized, so that the resize
        // brings it a change to 1100. Even the wider second preview ends at 720 + 300 = 1020 and
        // still fits.
        CHaldrethMain.OnViewportChanged(1229, 768);

        AppWindow.Resize(1100, 768);
        // Each of the three frames after the resize is compared by itself, since a single wrong
        // one would be seen as a flicker.
        for (var frame = 0; frame < 3; frame++)
        {
            ShowTheSameTogether("models/two-windows-resized");
            Assert.All(Drawn(inWorld), renderer => Assert.Equal(Layers.World, renderer.Entity.Layer));
        }
        Assert.Equal(1100, VirtualScreen.VirtualW);

        // The world behind them changes by a shade.
        void ShowTheSameTogether(string name)
        {
            // Only the blue channel is compared, and a pixel counts as changed when it differs by
            // more than 16. A difference of 16 passes, one of 17 fails.
            using var picture = _client.Look(name);
            foreach (var (before, (_, place)) in alone.Zip(previews))
                Assert.Equal(0, before.Zip(Pixels(picture, place)).Count(pair => Math.Abs(pair.First.Blue - pair.Second.Blue) > 16));
        }
    }

    [Fact]
    public void Clips_made_of_a_skeleton_move_the_bones_as_its_joints_do()
    {
        // This model never goes on the stage. It lends its joints and animation timing to the
        // clips, and ClipsOf moves those joints about.
        using var source = Warrior();
        var set = ClipsOf(source);
        // The catalog has to be in use before the model takes the name hero.q7chr, whose stem is
        // the catalog's key.
        VisualCatalogs.Use(new CharacterCatalog { models = [new() { key = "hero", animFile = "hero.q7anim", animPath = 1, animSet = set }] }, null);
        var model = _stage.Add(Warrior(), 0);
        model.FileNameSet("hero.q7chr");
        model.AniCtrlSet("hero.q7anim"); // there is no such file: the set gives the timing
        Assert.Equal(source.AniCtrl()!.Count, model.AniCtrl()!.Count);

        // Without a blend time the walk starts at once. The run and the strike after it use the
        // defaults, so blending is compared as well. The tolerance is ten times the usual one: the
        // clips hold keys for whole frames only, and the poses between them are interpolated.
        model.AniCurSet(GameDef.ANI_WALK, fBlendTime: 0);
        Play(5, 0.01f);
        model.AniCurSet(GameDef.ANI_RUN);
        Play(12, 0.01f);
        model.AniUpperSet(AxeStrike);
        Play(14, 0.01f);

        Assert.True(Visual(model) is { OmbraAnimPath: true, View.NestedBones: true });
        // The clips move nested bones by themselves, so this model takes no place in the batch.
        Assert.Equal(0, PoseBatch.Count);
    }

    /// <summary>
    /// Samples the joints of a model into one timeline that all its animations share. Each state is
    /// then a range of frames on that timeline with its own speed. The model's joints are left at
    /// the last frame sampled.
    /// </summary>
    private static AnimSet ClipsOf(CQ7Chr model)
    {
        var joints = model.m_JointRefs;
        var animations = Enumerable.Range(0, model.AniCtrl()!.Count).Select(i => model.AniCtrl()!.DataGet(i)!).ToList();
        // IndexOf gives -1 for a joint whose parent is not in the list, which is how a root is
        // marked.
        var set = new AnimSet
        {
            timeline = new Clip(), jointNames = joints.ConvertAll(joint => joint.m_szName),
            jointParents = joints.ConvertAll(joint => joints.IndexOf(joint.m_pParent!)),
            states = [.. animations.Select(data =>
                new AnimSet.State { frameStart = data.fFrmStart, frameEnd = data.fFrmEnd, framesPerSec = data.fFrmPerSec })],
        };
        foreach (var (index, joint) in joints.Index())
        {
            // Frame 0 and the last frame both get a key: if the latest animation ends at frame
            // 120, there are 121 keys.
            var keys = Enumerable.Range(0, (int)animations.Max(data => data.fFrmEnd) + 1).Select(frame =>
            {
                // TickAnimationKey writes the pose into the joint itself, so place and turn have
                // to be read before the next frame overwrites them. ToArray runs the whole query
                // here, while the joint is still at hand.
                joint.TickAnimationKey(frame);
                return (Place: joint.m_vPos, Turn: joint.m_qRot * joint.m_qOrient);
            }).ToArray();
            // Cast lays the structs out as plain floats, so they must hold nothing but their
            // components in the order that the track expects.
            set.timeline.Tracks.Add(new ClipTrack
            {
                Path = CharacterView.BonePath(index, set.jointNames, set.jointParents).Split('/'),
                Positions = MemoryMarshal.Cast<__Vector3, float>(Array.ConvertAll(keys, key => key.Place).AsSpan()).ToArray(),
                Rotations = MemoryMarshal.Cast<__Quaternion, float>(Array.ConvertAll(keys, key => key.Turn).AsSpan()).ToArray(),
            });
        }
        return set;
    }

    /// <summary>
    /// The subset refers to the memory of the whole picture, but Pixels returns an array of its
    /// own, which remains usable after both bitmaps are disposed.
    /// </summary>
    private static SKColor[] Pixels(SKBitmap whole, _RECT place)
    {
        using var part = new SKBitmap();
        whole.ExtractSubset(part, new SKRectI(place.left, place.top, place.right, place.bottom));
        return part.Pixels;
    }

    // After each frame a point on every bone is where the game has it.
    private void Play(int frames, float tolerance = 0.001f)
    {
        // The point lies off the bone's origin with three different coordinates, so a wrong turn
        // or swapped axes move it just as a wrong place does.
        var point = new Vector3(0.1f, 0.2f, 0.3f);
        for (var frame = 0; frame < frames; frame++)
        {
            _client.Step();
            foreach (var model in _stage.Models)
            {
                foreach (var (index, bone) in Visual(model).Bones.Index())
                {
                    // The joint's matrix comes first and the model's second, which carries the
                    // point from bone to model to world. ToOmbra then converts the product for
                    // comparison with the drawn bone.
                    var wanted = Vector3.Transform(point, OmbraChrVisual.ToOmbra(model.m_MtxJoints[index] * model.m_Matrix));
                    Assert.InRange(Vector3.Distance(wanted, Vector3.Transform(point, bone.ToWorld)), 0, tolerance);
                }
            }
        }
    }
}
