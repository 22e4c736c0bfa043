using System.Numerics;

namespace Velquor.Tests.View;

public sealed class FxMaterialTests
{
    // Which brings the shader of effects.
    static FxMaterialTests() => ComponentTypes.Register(typeof(FxPool).Assembly);

    [Theory]
    [InlineData(false, false, 0, 2000, 1)]
    [InlineData(true, false, 0, 3000, 0)]
    [InlineData(true, false, 0, 2999, 1)]
    [InlineData(true, true, 63, 3000, 0)]
    [InlineData(true, true, 64, 3000, 1)]
    public void Only_what_is_solid_hides_what_lies_behind_it(bool blends, bool tests, int least, int queue, int writes)
    {
        var state = FxMaterials.World(blends, D3D9.D3DBLEND_SRCALPHA, D3D9.D3DBLEND_ONE, D3D9.D3DTOP_SELECTARG1, D3D9.D3DTA_TEXTURE, 0,
            D3D9.D3DTOP_MODULATE, 0, 0, tests, least, true, true, D3D9.D3DCULL_CCW, Matrix4x4.Identity, false, queue, true);
        Assert.Equal(new FxMatState(blends ? 5 : 1, blends ? 1 : 0, 2, 0, 4, writes, tests ? least : -1, 2, false), state);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    [InlineData(6, 10)]
    [InlineData(11, 9)]
    [InlineData(12, 1)]
    public void Factors_of_the_old_device(int theirs, int ours) => Assert.Equal(ours, FxMaterials.MapBlend(theirs));

    [Theory]
    [InlineData(1, 0, 0, 2, 2)]
    [InlineData(2, 2, 0, 1, 1)]
    [InlineData(3, 2, 0x10, 2, 2)]
    [InlineData(5, 0, 0, 4, 0)]
    [InlineData(7, 0, 0, 3, 0)]
    [InlineData(99, 0, 0, 0, 0)]
    public void Operations_of_the_old_device(int op, int arg1, int arg2, int color, int alpha) =>
        Assert.Equal((color, alpha), (FxMaterials.MapOp(op, arg1, arg2, false), FxMaterials.MapOp(op, arg1, arg2, true)));

    [Fact]
    public void A_mirrored_thing_hides_its_other_faces()
    {
        Assert.Equal(1, FxMaterials.OmbraCullOf(D3D9.D3DCULL_CCW, Matrix4x4.CreateScale(1, -1, 1)));
        Assert.Equal(0, FxMaterials.OmbraCullOf(D3D9.D3DCULL_NONE, Matrix4x4.CreateScale(-1)));
    }

    [Fact]
    public void What_comes_later_lies_nearer_and_stays_inside_its_box()
    {
        var previous = float.MaxValue;
        var far = new Box(new Vector3(0, 0, 10), Vector3.One);
        Assert.Equal(far, FxMaterials.KeepSubmitOrder(far, default, Vector3.UnitZ, ref previous));
        var behind = new Box(new Vector3(0, 0, 12), Vector3.One);
        var moved = FxMaterials.KeepSubmitOrder(behind, default, Vector3.UnitZ, ref previous);
        Assert.Equal(9.999f, moved.Center.Z, 1e-4f);
        Assert.True(moved.Max.Z >= behind.Max.Z - 1e-4f && moved.Min.Z <= behind.Min.Z);
        Assert.Equal(9.999f, previous, 1e-4f);
    }

    [Fact]
    public void Each_setting_has_one_material()
    {
        using var pool = new FxPool();
        var material = pool.Get(5, 1, 0, 0, true, 4, 0, -1, 3000, 0)!;
        Assert.Same(material, pool.Get(5, 1, 0, 0, true, 4, 0, -1, 3000, 0));
        Assert.Equal(("VelquorFx_BB80000240025", 3000), (material.Name, material.Queue));
        Assert.Equal(-1, material.GetFloat(Shader.Id("_AlphaRef")));
        Material?[] others =
        [
            pool.Get(2, 1, 0, 0, true, 4, 0, -1, 3000, 0), pool.Get(5, 2, 0, 0, true, 4, 0, -1, 3000, 0), pool.Get(5, 1, 1, 0, true, 4, 0, -1, 3000, 0),
            pool.Get(5, 1, 0, 1, true, 4, 0, -1, 3000, 0), pool.Get(5, 1, 0, 0, false, 4, 0, -1, 3000, 0), pool.Get(5, 1, 0, 0, true, 8, 0, -1, 3000, 0),
            pool.Get(5, 1, 0, 0, true, 4, 1, -1, 3000, 0), pool.Get(5, 1, 0, 0, true, 4, 0, 0, 3000, 0), pool.Get(5, 1, 0, 0, true, 4, 0, -1, 3001, 0),
            pool.Get(5, 1, 0, 0, true, 4, 0, -1, 3000, 2),
        ];
        Assert.Distinct(others.Append(material));

        var mesh = pool.NextMesh();
        Assert.NotSame(mesh, pool.NextMesh());
        pool.BeginFrame();
        Assert.Same(mesh, pool.NextMesh());
        pool.Dispose();
        Assert.Equal((false, false, 0, 0), (material.Alive, mesh.Alive, pool.MaterialCount, pool.MeshCount));
    }
}
