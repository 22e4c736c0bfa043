/*
 * Tries the viewers for characters and zones, the animation recorder and the game's cloak in a
 * running client. Each test gets its own client with a ModelStage shown in it, and drives both by
 * waiting, stepping and striking keys. Doll and StateOf turn a game model into what the showcase
 * plays: a copy of its entities, and clips sampled from its animations.
 */
using System.Numerics;

namespace Velquor.Tests.Practice;

/// <summary>What developers look at characters and zones with.</summary>
public sealed class ShowcaseTests : IDisposable
{
    private const int Cut = GameDef.ANI_SWORD_BREATH_A + 1;

    private readonly WholeClient _client = new WholeClient().Start();
    private readonly ModelStage _stage;

    public ShowcaseTests() => _stage = _client.Show(new ModelStage());

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_showcase_plays_a_loop_twice_holds_it_and_goes_on_or_where_the_keys_say()
    {
        var view = Doll(out var model);
        // The empty place between the two states has to be passed over, both when the showcase
        // goes on by itself and when keys choose.
        var (run, strike) = (StateOf(model, GameDef.ANI_RUN, "Run"), StateOf(model, Cut, "Cut"));
        (view.AnimSet, strike.loop) = (new AnimSet { states = [run, null, strike] }, false);
        var showcase = view.Entity.Add<CharacterShowcase>();
        var label = showcase.label = new Entity("label") { Position = new Vector3(0, 2.1f, 0) }.Add<WorldLabel>();
        // Has no CharacterView to play, and is expected to switch itself off.
        var idle = new Entity("nobody").Add<CharacterShowcase>();
        idle.Entity.Add<ShowcaseKeys>();

        // Just short of two rounds and the hold: 30 frames at 30 a second with a hold of 1 would
        // give 2 + 1 - 0.2 = 2.8 seconds, with Run still showing.
        _client.Wait(2 * (run.frameEnd - run.frameStart) / run.framesPerSec + showcase.holdSeconds - 0.2f);
        Assert.Equal(("Run", false), (showcase.CurrentStateName, idle.Enabled));
        _client.Until(() => label.text.Contains("Strike@"));
        Assert.StartsWith($"warrior\nCut [{strike.frameStart}-{strike.frameEnd}]  Strike@", label.text);
        _client.Picture("models/showcase");

        _client.Strike(Key.C);
        // N goes from Cut, the last state, round to Run, and P below goes back round to Cut. Run
        // is still there after 5 seconds, so C has stopped the showcase from going on by itself.
        _client.Strike(Key.N);
        _client.Wait(5);
        Assert.Equal("Run", showcase.CurrentStateName);
        _client.Strike(Key.P);
        Assert.Equal("Cut", showcase.CurrentStateName);
    }

    [Fact]
    public void An_animator_holds_the_end_of_each_clip_before_the_next()
    {
        var doll = new Entity("doll");
        // Each clip has two keys at one key a second, so it moves the doll from 0 to x within a
        // second. The change to the second clip must then fall between 2.8 and 3.2 seconds, after
        // about two seconds of holding the end.
        doll.Add<ClipPlayer>().Clips =
            [.. Enumerable.Range(1, 3).Select(x => new Clip { Name = $"to {x}", Rate = 1, Tracks = [new() { Positions = [0, 0, 0, x, 0, 0] }] })];
        var animator = doll.Add<ZUCharacterAnimator>();
        doll.Add<ZUCharacterShowcase>();
        _client.Wait(2.8f);
        Assert.Equal(("to 1", 1), (animator.CurrentClipName, doll.Position.X));
        _client.Wait(0.4f);
        Assert.Equal("to 2", animator.CurrentClipName);
        // From "to 2" the first P leads to "to 1" and the second round to "to 3". Five seconds
        // would be enough to go on to another clip if Space had not stopped that.
        _client.Strike(Key.Space);
        _client.Strike(Key.P);
        _client.Strike(Key.P);
        _client.Wait(5);
        Assert.Equal(("to 3", 3), (animator.CurrentClipName, doll.Position.X));
    }

    [Fact]
    public void The_record_names_each_animation_strike_and_end_once()
    {
        var model = _stage.Add(ModelStage.Warrior(), 0);
        EquivalenceRecorder.Start("models");
        model.AniCurSet(Cut, bOnceAndFreeze: true);
        _client.Wait(3);
        EquivalenceRecorder.Stop();
        var records = File.ReadLines(Path.Combine(Files.Logs, "equiv", "models.jsonl")).Where(line => line.Contains("\"anim\""));
        // The fourth word of a record is its kind. The whole list is compared, so a strike noted
        // in two frames would fail as well as a missing one.
        Assert.Equal(["ANI", "A0", "S0", "END"], records.Select(line => line.Split(' ')[3]));
        Assert.Null(CQ7Chr.HostAnimTicked);
    }

    [Fact]
    public void A_cloak_of_the_game_falls_step_by_step_and_shows_only_in_frames_that_draw_it()
    {
        using var mesh = new CQ7PMesh();
        // The 49 vertices are numbered 0 to 48, so 48 is the last and 70 lies past the end: Render
        // has to cope with an index that has no vertex.
        mesh.Create(maxVertices: 49, maxIndices: 3);
        (mesh.m_pIndices![1], mesh.m_pIndices[2]) = (48, 70);
        var cloak = new CQ7Cloak { m_pPMesh = mesh, m_GravityForce = new __Vector3(0, -0.0005f, 0.0005f) };
        cloak.SetLOD(0);
        cloak.Tick(0, 0, Q7CloakDef.CLOAK_MOVE_RUN);
        var hem = cloak.m_pVertex![48];
        Assert.Equal((-0.0025f, 0.0014f), (MathF.Round(hem.y, 5), MathF.Round(hem.z, 5)));
        // Vertex 20 has not dropped, and the mesh keeps its own vertex 48 where it was: the fall
        // is in the cloak's vertices only.
        Assert.Equal((0, 0, 0.04f), (cloak.m_pVertex[20].y, mesh.m_pVertices![48].y, cloak.m_pParticle[0].z));

        // The anchor line comes back after two seconds, and rests for one.
        var patterns = Enumerable.Range(0, 100).Select(_ =>
        {
            // One tick for each element, and ToArray makes all hundred run here, in order. Entry
            // 55 is therefore the pattern after the 56th of these ticks.
            cloak.Tick(0, 0, Q7CloakDef.CLOAK_MOVE_WALK);
            return cloak.m_eAnchorPattern;
        }).ToArray();
        Assert.Equal([Q7CloakDef.AMP_MOVEXZ2, Q7CloakDef.AMP_NONE, Q7CloakDef.AMP_NONE, Q7CloakDef.AMP_MOVEXZ],
            [patterns[55], patterns[65], patterns[85], patterns[95]]);

        cloak.Render(__Matrix44.GetIdentity());
        var shown = World.First<MeshRenderer>()!;
        Assert.Equal((true, cloak.m_pVertex[48].V.ToEngine()), (shown.Running, shown.Mesh!.Copy().Vertices[48]));
        // A frame passes without a call of Render, which must be enough to hide the cloak.
        _client.Step();
        Assert.False(shown.Running);
        cloak.Dispose();
        // The renderer itself is the condition: it counts as false once Dispose has removed it,
        // although the variable still refers to it.
        Assert.False(shown);
    }

    [Fact]
    public void The_test_character_walks_on_the_ground_of_a_zone_and_flies_above_it()
    {
        // The assignment inside the call gives the player and the world the same zone.
        CGameBase.s_pWorldMgr!.InitWorld(CGameBase.s_pPlayer!.m_InfoExt.iZoneCur = 210);
        _client.Until(() => ZUZone.Active.Count == 1);
        Camera.Main!.Enabled = false;
        var walker = ZUTestCharacter.Create(new Vector3(773, -50, 622)).Entity;
        // Measured from the ground below the walker at the moment of the call, so slopes do not
        // matter.
        float Height() => walker.Position.Y - ZUZone.Active[0].GetHeight(walker.Position);
        _client.Wait(1);
        var start = walker.Position;
        _client.Hold(Key.W);
        _client.Hold(Key.D);
        _client.Wait(0.5f);
        _client.LetGo(Key.W);
        _client.LetGo(Key.D);
        // Two keys together must not add up their speeds: 3.3 times the square root of 2 is about
        // 4.7, which is out of range.
        Assert.InRange(Vector3.Distance(start, walker.Position), 2.9f, 3.7f);
        Assert.Equal(0, Height(), 0.01f);
        _client.Picture("models/test-character");

        _client.Strike(Key.F);
        _client.Hold(Key.Space);
        _client.Wait(0.5f);
        _client.LetGo(Key.Space);
        _client.Wait(1);
        // A second has passed since Space was let go, so the walker also has to stay up. The next
        // F ends the flight and lets it come down.
        Assert.InRange(Height(), 18, 24);
        _client.Strike(Key.F);
        _client.Wait(2);
        Assert.Equal(0, Height(), 0.01f);
    }

    // An animation of the game's files as a clip for flat bones.
    private static AnimSet.State StateOf(CQ7Chr model, int animation, string name)
    {
        // Tracks and joints are paired by position below, so the bones must be in the order of
        // m_JointRefs.
        var (data, bones) = (model.m_pAniCtrlRef!.DataGet(animation)!, ModelStage.Visual(model).Bones);
        var clip = new Clip { Tracks = [.. bones.Select(bone => new ClipTrack { Path = [bone.Name] })] };
        // Both ends are included: frames 10 to 12 give three keys.
        for (var frame = data.fFrmStart; frame <= data.fFrmEnd; frame++)
        {
            // Puts the model's own joints into the pose of this frame, so their matrices must be
            // read before the next round.
            model.m_pRootJointRef!.Tick(frame);
            foreach (var (track, joint) in clip.Tracks.Zip(model.m_JointRefs))
            {
                var (place, turn, _) = OmbraChrVisual.Decompose(joint.m_Matrix);
                // Three numbers are added for each key, and four for its rotation.
                track.Positions = [.. track.Positions, place.X, place.Y, place.Z];
                track.Rotations = [.. track.Rotations, turn.X, turn.Y, turn.Z, turn.W];
            }
        }
        return new() { name = name, clip = clip, frameStart = data.fFrmStart, frameEnd = data.fFrmEnd, strike0 = data.fFrmStrike0 };
    }

    // A warrior's entities, which the game no longer moves.
    private CharacterView Doll(out CQ7Chr model)
    {
        model = _stage.Add(ModelStage.Warrior(), 0);
        _client.Step(2);
        var doll = ModelStage.Visual(model).Root!.Clone(null, "warrior");
        // The original still ticks and renders on the stage, so it is moved far aside and only the
        // copy stands before the camera. It is kept because StateOf samples its joints.
        model.PosSet(100, 0, 0);
        return doll.Get<CharacterView>()!;
    }
}
