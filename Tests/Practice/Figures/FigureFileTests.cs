/*
 * Loads the models of the practice realm through the client's tables and loaders and checks that
 * they are complete, within their triangle budgets and steady in motion. Each test but the byte
 * comparison starts a WholeClient first, because it reads the tables kept in static fields of
 * CGameBase. Figures puts a model together from a table row, and its assertions are part of the
 * checks made here. The motion tests share Frames, which steps a model through a clip and copies
 * its joint matrices for comparison.
 */
using System.Numerics;

namespace Velquor.Tests.Practice;

/// <summary>The figures of the practice realm, as the client's own loaders find them by its tables.</summary>
public sealed class FigureFileTests
{
    private const int RightToe = 19, LeftToe = 23;

    [Fact]
    public void The_same_sources_give_the_same_bytes()
    {
        var recipes = new FigureMaker(Path.Combine(ContentSources.Folder, "figures")).Recipes().ToList();
        // ToDictionary throws if two recipes make a file of the same name, so names are unique
        // from here on.
        var kept = RecipeCache.Shared.Get(recipes).ToDictionary(file => file.Name, file => file.Content);

        var again = recipes.AsParallel().SelectMany(recipe => recipe.Make()).ToList();

        // The next line walks only the files made anew, so a file that is only among the kept ones
        // shows in the count alone.
        Assert.Equal(kept.Count, again.Count);
        Assert.Empty(again.Where(file => !file.Content.AsSpan().SequenceEqual(kept[file.Name])).Select(file => file.Name));
    }

    [Fact]
    public void Every_race_can_wear_and_hold_every_item_and_has_all_faces_hair_and_capes()
    {
        using var client = new WholeClient().Start();
        foreach (var (race, looks) in CGameBase.s_pTbl_UPC_Looks)
        {
            using var model = Figures.Of(looks);
            Assert.Equal((153, 1.8f), (model.AniCtrl()!.Count, MathF.Round(model.Height(), 3)));
            foreach (var item in CGameBase.s_pTbl_Items_Basic.Select(row => row.Value).Where(item => item.byAttachPoint <= GameDef.ITEM_POS_SHOES))
                Figures.Wear(model, looks, item.dwID);
            // The remainder runs 0, 1, 2, 0, 1, so five faces also cover the three kinds of hair.
            for (var number = 0; number <= 4; number++)
                Figures.Face(model, looks, number, hair: number % 3);
            // The race takes two digits after the type: type 0 of race 1 is Cloak_001.q7cplug.
            for (var type = 0; type < 3; type++)
                Assert.NotNull(model.PlugSet(2, $@"Item\Cloak_{type}{race:00}.q7cplug")!.PMesh());
        }
    }

    [Fact]
    public void Every_cape_and_costume_of_the_tables_has_its_files()
    {
        using var client = new WholeClient().Start();
        var (capes, costumes) = (new CQ7TableBase<__TABLE_CLOAK25>(), new CQ7TableBase<__TABLE_CHRTYPEPART25>());
        Assert.True(CQ7TableBaseImpl.LoadFromFile(capes, @"Data\Cloak.tbl") && CQ7TableBaseImpl.LoadFromFile(costumes, @"Data\chrtypepartitem.tbl"));

        // Without this an empty table would pass, since the loop below would check nothing.
        Assert.NotEmpty(capes);
        // One id names two files: 20403 would need Cloak_C_03.dxt and Cloak_M_204.dxt, while 7
        // would need Cloak_C_07.dxt and, by the lower limit of 1, Cloak_M_01.dxt.
        foreach (var (id, _) in capes)
            Assert.True(FileIO.Exists($@"Item\Cloak_C_{id % 100:00}.dxt") && FileIO.Exists($@"Item\Cloak_M_{Math.Max(1, id / 100):00}.dxt"),
                $"cape {id}");
        Assert.NotEmpty(costumes);
        foreach (var (id, row) in costumes)
        {
            using var model = new CQ7Chr();
            Assert.True(model.LoadFromFile(row.szFN) && model.Part(0)!.Skins() != null && model.AniCtrl()!.Count > 0, row.szFN);
            Assert.NotNull(CGameBase.s_pTbl_Items_Basic.Find(id));
        }
    }

    [Fact]
    public void Figures_keep_their_budgets_at_every_level()
    {
        using var client = new WholeClient().Start();
        var looks = CGameBase.s_pTbl_UPC_Looks.Find(1)!;
        using var model = Figures.Of(looks);
        foreach (var set in Figures.Sets)
        {
            Figures.Dress(model, looks, set);
            // Three indices make a triangle. A hand without a mesh counts as 0, and the arms weigh
            // only on the budget of level 0.
            var arms = Enumerable.Range(0, 2).Sum(slot => model.Plug(slot)!.PMesh()?.GetMaxNumIndices() / 3 ?? 0);
            Assert.InRange(Triangles(model, 0) + arms, 1, 3000);
            Assert.InRange(Triangles(model, 1), 1, 1800);
            Assert.InRange(Triangles(model, 2), 1, 900);
            Assert.InRange(Triangles(model, 3), 1, 500);
        }
        foreach (var (id, other) in CGameBase.s_pTbl_NPC_Looks)
        {
            using var figure = Figures.Of(other);
            Assert.InRange(Triangles(figure, 0), 1, id > 100 ? 1500 : 3000);
            // The coarsest level must have at most half the triangles of the finest, whatever the
            // size of the figure.
            Assert.InRange(Triangles(figure, 3), 1, Triangles(figure, 0) / 2);
        }
    }

    [Fact]
    public void Every_attack_strikes_and_sounds_and_no_clip_jerks()
    {
        using var client = new WholeClient().Start();
        // The range runs from 32 to 103 and leaves out every third entry from 32 on, so 33, 34,
        // 36, 37 and so on up to 102 and 103 remain.
        int[] playerAttacks = [14, 15, 27, .. Enumerable.Range(32, 72).Where(entry => (entry - 32) % 3 != 0)];
        foreach (var (_, looks) in CGameBase.s_pTbl_UPC_Looks)
            Check(looks, playerAttacks);
        foreach (var (_, looks) in CGameBase.s_pTbl_NPC_Looks)
            Check(looks, [4, 5]);

        static void Check(__TABLE_PLAYER_LOOKS looks, int[] attacks)
        {
            using var model = Figures.Of(looks);
            // Strike and sound must lie at least one frame inside the clip; on its first or last
            // frame they fail.
            foreach (var attack in attacks.Select(entry => model.AniCtrl()!.DataGet(entry)!))
                Assert.All([attack.fFrmStrike0, attack.fFrmSound0], frame => Assert.InRange(frame, attack.fFrmStart + 1, attack.fFrmEnd - 1));

            // A knee or an elbow that snaps to its other side turns half round from one frame to the next.
            var jerks = Enumerable.Range(0, model.AniCtrl()!.Count).Select(entry => model.AniCtrl()!.DataGet(entry)!).DistinctBy(clip => clip.szName)
                .Select(clip => (looks.szName, Clip: clip.szName, Degrees: LargestTurn(model, clip))).Where(step => step.Degrees > 80);
            // The query is lazy and poses the model only now, so it must be read before the model
            // is disposed of. Entries that share a clip are measured once.
            Assert.Empty(jerks);
        }
    }

    /// <summary>
    /// The clips run on the spot, so a standing toe must slide back as fast as the game moves the
    /// figure forward. At a speed of 4.5 and 30 frames a second that is -.15 along Z for each
    /// frame, and adding speed / fFrmPerSec brings the sum to about 0. A negative speed is a step
    /// backward, and at 0 the foot must not slide.
    /// </summary>
    [Theory]
    [InlineData(1, 1.5f)]
    [InlineData(2, 4.5f)]
    [InlineData(3, -1.5f)]
    [InlineData(33, 0)]
    [InlineData(52, 0)]
    public void A_foot_on_the_ground_stays_there_at_the_speed_of_the_game(int entry, float speed)
    {
        using var client = new WholeClient().Start();
        foreach (var (_, looks) in CGameBase.s_pTbl_UPC_Looks)
        {
            using var model = Figures.Of(looks);
            var clip = model.AniCtrl()!.DataGet(entry)!;
            var frames = Frames(model, clip);
            foreach (var toe in new[] { RightToe, LeftToe })
            {
                // A toe stands if it is below .034 in both of two neighbouring frames; steps in
                // which it lands or lifts off are left out.
                var standing = frames.Zip(frames.Skip(1), (from, to) => (From: from[toe].Translation, To: to[toe].Translation))
                    .Where(step => step.From.Y < .034f && step.To.Y < .034f).ToList();
                // Too few standing steps would let the check below pass with little or nothing to
                // look at.
                Assert.True(standing.Count >= 4, $"{looks.szName}: joint {toe} stands for {standing.Count} frames");
                Assert.All(standing, step => Assert.InRange((step.To - step.From + Vector3.UnitZ * speed / clip.fFrmPerSec).Length(), 0, .01f));
            }
        }
    }

    [Theory]
    [InlineData(51)]
    [InlineData(52)]
    [InlineData(75)]
    [InlineData(76)]
    public void The_second_hand_stays_on_the_weapon(int entry)
    {
        using var client = new WholeClient().Start();
        foreach (var (_, looks) in CGameBase.s_pTbl_UPC_Looks)
        {
            using var model = Figures.Of(looks);
            foreach (var joints in Frames(model, model.AniCtrl()!.DataGet(entry)!))
            {
                // The turn in the fist comes first and the joint second, as row vectors are
                // multiplied; the inverse then takes a point of the model into the space of the
                // weapon.
                Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(Posture.InFist) * joints[looks.iJointRH], out var toWeapon);
                // With Y set to 0 only the distance from the weapon's long axis counts, so the
                // hand may slide along the shaft.
                Assert.InRange((Vector3.Transform(joints[looks.iJointLH].Translation, toWeapon) with { Y = 0 }).Length(), 0, .05f);
            }
        }
    }

    /// <summary>
    /// Counts the parts only, not what is in the hands. A slot without a skin at this level adds 0.
    /// </summary>
    private static int Triangles(CQ7Chr model, int level) =>
        Enumerable.Range(0, model.PartCount()).Sum(slot => model.Part(slot)!.Skin(level)?.FaceCount() ?? 0);

    private static float LargestTurn(CQ7Chr model, __AnimData clip)
    {
        var frames = Frames(model, clip);
        // The angle between two turns is twice the arc cosine of their dot product: .7071 gives 90
        // degrees, above the limit of 80. Abs is needed because q and -q are the same turn, and
        // Min because rounding above 1 would give NaN. A clip of a single frame has no pairs, and
        // Max would throw.
        return frames.Zip(frames.Skip(1)).SelectMany(pair => pair.First.Zip(pair.Second))
            .Max(pair => 2 * MathF.Acos(Math.Min(1, MathF.Abs(Quaternion.Dot(Turn(pair.First), Turn(pair.Second))))) / KitMath.Degree);

        static Quaternion Turn(Matrix4x4 joint) => Quaternion.CreateFromRotationMatrix(joint);
    }

    /// <summary>
    /// Both ends are included, so a clip from 10 to 12 gives three frames. The model is left at the
    /// last of them.
    /// </summary>
    private static List<Matrix4x4[]> Frames(CQ7Chr model, __AnimData clip)
    {
        var frames = new List<Matrix4x4[]>();
        for (var frame = clip.fFrmStart; frame <= clip.fFrmEnd; frame++)
        {
            model.m_FrmCtrl.fFrmCur = frame;
            // The joints follow the frame set above only after this call, so it must come before
            // they are copied.
            model.TickJoints();
            frames.Add([.. model.m_MtxJoints.Select(joint => System.Runtime.CompilerServices.Unsafe.BitCast<__Matrix44, Matrix4x4>(joint))]);
        }
        return frames;
    }
}
