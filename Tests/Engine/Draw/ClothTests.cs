/*
 * Hangs a cape on a wearer, moves both through frames and checks where the hem ends up. The
 * constructor builds the scene and the cloth, Run moves the wearer and steps the loop, and Hem
 * reads the solver's vertices. Positions are in the cape's own space, so a negative z lies behind
 * the wearer.
 */
namespace Velquor.Tests.Engine.Drawing;

// A cape of 1.2 units hangs from the shoulders of a wearer who looks along +z, seen from the side.
public class ClothTests : StageTest
{
    /// <summary>
    /// Seven rows 0.2 apart have six gaps, which gives the length of 1.2.
    /// </summary>
    private const int Rows = 7;

    private readonly Entity wearer;
    private readonly MeshRenderer cape;
    private readonly ClothSolver cloth;

    public ClothTests()
    {
        wearer = new Entity("wearer") { LocalPosition = new Vector3(0, 1.6f, 0), LocalRotation = Num.Euler(0, 70, 0) };
        Ground.Off = true;
        Graphics.TrySet("shadowMap", 0);
        // The camera hangs on an entity of its own, which Run moves along without the wearer's
        // turn.
        Camera.Entity.SetParent(new Entity("follower"));
        (Camera.Entity.LocalPosition, Camera.Entity.LocalRotation) = (new Vector3(0, 1.2f, -2.2f), Quaternion.Identity);
        cape = new Entity("cape", wearer).Add<MeshRenderer>();
        (cape.Mesh, cape.Shared) = (Strip(0.5f, new Vector3(0, -0.2f, 0), Rows), Paint(new Color(1, 0.3f, 0.2f)));
        cape.Shared.SetFloat(Shader.Id("_Cull"), 0);
        Block(default, Vector3.One, Color.White).Entity.SetParent(wearer);
        (wearer.ChildAt(1).LocalPosition, wearer.ChildAt(1).LocalScale) = (new Vector3(0, -0.7f, 0.2f), new Vector3(0.4f, 1.7f, 0.25f));
        cloth = cape.Entity.Add<ClothSolver>();
        // A row has two vertices, so i < 2 pins the top row only.
        Assert.True(cloth.Build(cape, [.. Enumerable.Range(0, 2 * Rows).Select(static i => i < 2)]));
    }

    private Vector3 Hem => (cloth.Vertices[^1] + cloth.Vertices[^2]) / 2;

    [Fact]
    public void A_cape_trails_behind_a_runner_keeps_its_length_and_settles()
    {
        Run(speed: 5, frames: 60);
        Shot("cloth-running");
        Assert.InRange(Hem.Z, -1.15f, -0.4f);
        Assert.InRange(Hem.Length(), 1, 1.25f);
        // Vertex 0 is pinned and must stay where the mesh has it, however fast the wearer runs.
        Assert.Equal(0, Vector3.Distance(cape.Mesh!.Vertices[0], cloth.Vertices[0]), 1e-4f);

        Run(speed: 0, frames: 150);
        Shot("cloth-resting");
        Assert.Equal(0, Hem.Z, 0.05f);
    }

    [Fact]
    public void Wind_lifts_it_and_the_capsule_holds_it_off_the_back()
    {
        // The wind's angle equals the wearer's turn of 70 degrees, so it pushes the hem forward,
        // towards +z.
        var wind = new Entity("wind").Add<ClothWind>();
        (wind.Strength, wind.Angle) = (9, 70);
        Run(speed: 0, frames: 60);
        Assert.True(Hem.Z > 0.15f, $"{Hem}");

        cloth.Enabled = false;
        // The centre at z = 1.05 less the radius of 1 puts the near side at 0.05, which keeps the
        // hem below the 0.15 it passed before.
        cloth.Capsule = new Entity("back", wearer) { LocalPosition = new Vector3(0, -0.7f, 1.05f) }.Add<ClothCapsule>();
        cloth.Capsule.Radius = 1;
        cloth.Capsule.Length = 1.4f;
        cloth.Enabled = true;
        Run(speed: 0, frames: 20);
        Assert.InRange(Hem.Z, -0.2f, 0.13f);
    }

    [Fact]
    public void A_jump_puts_it_back_and_unseen_it_rests()
    {
        Run(speed: 5, frames: 30);
        // At 120 the wearer moves 2 units in one frame, against 0.08 at 5; such a step counts as a
        // jump and the cape hangs straight again.
        Run(speed: 120, frames: 1);
        Assert.Equal(0, Hem.Z, 1e-3f);

        cape.Off = true;
        Run(speed: 0, frames: 2);
        Assert.False(cloth.Swinging);
    }

    [Fact]
    public void What_cannot_be_cloth_is_refused()
    {
        Assert.False(cloth.Build(cape, new bool[2 * Rows]));
        Assert.Equal(ClothResult.NoPins, cloth.Result);
        cape.Mesh!.SetIndices([0, 1, 99], false);
        // With 14 vertices the index 99 points nowhere. All are pinned here, so missing pins
        // cannot be the reason for the refusal.
        Assert.False(cloth.Build(cape, [.. Enumerable.Repeat(true, 2 * Rows)]));
        Assert.Equal(ClothResult.DamagedMesh, cloth.Result);
        // The mesh still holds the bad index, so its renderer is switched off before another frame
        // runs.
        cape.Off = true;
    }

    /// <summary>
    /// Speed is in units a second at 60 frames a second.
    /// </summary>
    private void Run(float speed, int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            wearer.LocalPosition += wearer.Forward * (speed / 60);
            Camera.Entity.Parent!.LocalPosition = wearer.LocalPosition with { Y = 0 };
            Ombra.Loop.Step();
        }
    }
}
