/*
 * Checks that models cope with missing, cut, damaged or contradictory files, and that they find
 * picks and return shared resources. SampleModel serves the files from memory, so a test replaces
 * or removes an entry and then loads a model. Use afterwards drives that model through animation,
 * posing, drawing, picking and mesh building, where bad data would show. LogLines collects what
 * was logged meanwhile, as a fault should be told once and not in each frame.
 */
using Velquor.Content.Formats;
using static Velquor.Tests.Core.SampleModel;

namespace Velquor.Tests.Core;

public sealed class ModelFileTests : IDisposable
{
    private readonly SampleModel _files = new();

    public void Dispose() => _files.Dispose();

    [Theory]
    [InlineData("a.q7joint", "skin plug animations")]
    [InlineData("a.q7cpart", "skeleton plug animations")]
    [InlineData("a.q7cskins", "skeleton plug animations")]
    [InlineData("a.q7cplug", "skeleton skin animations")]
    [InlineData("a.q7anim", "skeleton skin plug")]
    public void A_file_that_is_missing_or_cut_short_gives_one_line_and_a_model_without_it(string file, string left)
    {
        // The order matters: cutting reads the entry, which is gone after the removal.
        Action[] damages = [() => _files[file] = _files[file][..(_files[file].Length / 2)], () => _files.Remove(file)];
        foreach (var damage in damages)
        {
            damage();
            using var log = new LogLines();
            var model = _files.Load();
            Use(model);

            Assert.Contains(file, Assert.Single(log));
            // Part and plug exist even without their files, so their contents are looked at: the
            // skins, and the trace step, which is above 0 only when the plug was read.
            string?[] has =
            [
                model.Joint() != null ? "skeleton" : null, model.Part(0)!.Skins() != null ? "skin" : null,
                model.Plug(0)!.m_nTraceStep > 0 ? "plug" : null, model.AniCtrl() != null ? "animations" : null,
            ];
            Assert.Equal(left, string.Join(' ', has.OfType<string>()));
        }
    }

    [Theory]
    [InlineData("a.q7chr")]
    [InlineData("a.q7joint")]
    [InlineData("a.q7cpart")]
    [InlineData("a.q7cskins")]
    [InlineData("a.q7cplug")]
    [InlineData("a.q7anim")]
    public void Whatever_is_left_of_a_damaged_file_is_safe_to_use(string file)
    {
        using var log = new LogLines(LogLevel.error);
        Fuzz.Run<Q7RuntimeError>(_files[file], damaged =>
        {
            _files[file] = damaged;
            Use(_files.Load());
            // Has the managers forget the file, or the next round would get the copy read before
            // instead of the new damage.
            _files.Dispose();
        }, rounds: 600);
    }

    [Fact]
    public void A_skeleton_without_an_end_and_a_plug_that_carries_itself_are_refused()
    {
        var joint = new Q7JointFile(new Q7Joint()).ToArray();
        // The count is the last four bytes, lowest first, so each joint now claims one child.
        // Repeated, that is a chain 100,000 deep whose last child is missing; reading it by plain
        // recursion could exhaust the stack.
        joint[^4] = 1; // its number of children
        _files["a.q7joint"] = [.. Enumerable.Repeat(joint, 100_000).SelectMany(bytes => bytes)];
        // The plug names a character that carries the same plug. The first level is still loaded,
        // and the repetition within it is refused with one line; the second line is for the
        // skeleton.
        _files["loop.q7chrplug"] = new CPlugFile { CharacterFile = "loop.q7chr" }.ToArray();
        _files["loop.q7chr"] = new Q7ChrFile { PlugFiles = { "loop.q7chrplug" } }.ToArray();
        using var log = new LogLines();

        var model = _files.Load();
        Assert.NotNull(model.PlugSet(0, "loop.q7chrplug")!.m_pChr25);

        Assert.Null(model.Joint());
        Assert.Equal(2, log.Count);
        Assert.Null(model.PlugSet(0, "a.q7cplug")!.m_pChr25);
    }

    /// <summary>
    /// The file name stays the one asked for, although only the skins were found.
    /// </summary>
    [Fact]
    public void A_part_without_its_file_is_made_of_the_skins_beside_it()
    {
        _files["b.q7cskins"] = Skins(0);
        using var log = new LogLines();

        var part = _files.Load().PartSet(0, "b.q7cpart")!;

        Assert.Equal(("b.q7cpart", "b.q7cskins"), (part.m_szFileName, part.Skins()!.m_szFileName));
    }

    [Fact]
    public void What_hangs_on_a_missing_joint_is_left_out_and_told_once()
    {
        _files["a.q7cskins"] = Skins(40);
        var model = _files.Load();
        model.Plug(0)!.m_nJointIndex = 9;
        using var log = new LogLines();

        Use(model);
        Use(model);

        // Sorted, so that it does not matter which was told first. Using the model twice must not
        // repeat a line.
        Assert.Equal(
            ["warn Velquor: part a.q7chr / a.q7cpart uses joint 40 of 4", "warn plug eklem indeksi disarida: 9 >= 4 (a.q7cplug)"],
            log.Order().Reverse());
        // One vertex hangs half on the root, which exists, yet the whole skin stays at zero.
        Assert.All(model.Part(0)!.Skin(0)!.Vertices()!, vertex => Assert.Equal((0, 0, 0), (vertex.x, vertex.y, vertex.z)));
    }

    [Fact]
    public void A_pick_finds_the_posed_skin_and_of_a_far_model_the_box()
    {
        var (model, hit) = (_files.Load(), default(__Vector3));
        model.PosSet(0, 0, 1);
        model.Tick(0);
        // The middle of the 100 by 100 picture looks along y = 1 and meets the triangle, moved to
        // z = 1, at (0, 1, 1).
        Assert.Equal(0, model.CheckCollisionPrecisely(50, 50, new(ref hit)));
        Assert.Equal(0, (hit - new __Vector3(0, 1, 1)).Magnitude(), 4);

        // At frame 20 the root is at x = 0.2. At that height the triangle is only 0.1 wide to
        // either side, so the ray passes it.
        model.Tick(20); // the root has gone aside, and the skin with it
        Assert.Equal(-1, model.CheckCollisionPrecisely(50, 50));
        model.m_nLOD = 3;
        // From level 3 the box answers, with 1 for a hit instead of a part's number.
        Assert.Equal((1, -1), (model.CheckCollisionPrecisely(50, 50), model.CheckCollisionPrecisely(5, 50)));
    }

    [Fact]
    public void Models_give_back_all_that_they_borrowed()
    {
        _files["b.q7cplug"] = new CPlugFile { FxMesh = new Q7PMeshFile() }.ToArray();
        var model = _files.Load();
        model.PlugSet(0, "b.q7cplug");
        Assert.Equal(1, CQ7Base.s_MngPMesh.Count);
        model.PlugSet(0, "a.q7cplug");
        Assert.Equal(0, CQ7Base.s_MngPMesh.Count);
        // Loading over a loaded model must give back the first set, or the counts below would not
        // reach 0.
        model.LoadFromFile("a.q7chr");

        _files.Dispose();

        Assert.Equal((0, 0, 0), (CQ7Base.s_MngJoint.Count, CQ7Base.s_MngSkins.Count, CQ7Base.s_MngAniCtrl.Count));
    }

    private static void Use(CQ7Chr model)
    {
        model.AniCurSet(Swing, fBlendTime: 0);
        for (var frame = 0; frame < 6; frame++)
        {
            Frame(model);
            // Goes from -3 to 2, so that numbers below the range are tried too. It takes effect in
            // the next frame.
            model.AniUpperSet(frame - 3);
        }
        model.CheckCollisionPrecisely(50, 50);
        model.BuildMesh(0);
    }
}
