namespace Velquor.Tests.View;

public sealed class SharedMaterialTests : IDisposable
{
    public SharedMaterialTests() => Loop.Init(new LoopOptions { Headless = true });

    public void Dispose()
    {
        Loop.Quit();
        Loop.Step();
    }

    [Theory]
    [InlineData(0, false, "notex_f4_1298", 2450, 0, 1, 4, 0)]
    [InlineData(0, true, "notex_f0_1298", 2450, 2, 1, 4, 0)]
    [InlineData(0x501, true, "notex_f501_b5_6_1298", 3000, 2, 0, 8, 10)]
    [InlineData(0x501, false, "notex_f1_b5_6_1298", 3000, 2, 1, 4, 10)]
    public void The_flags_of_a_material_decide_how_it_is_drawn(
        int flags, bool shape, string name, int queue, int cull, int writes, int test, int blend)
    {
        __Material mtl = default;
        mtl.Init();
        mtl.nRenderFlags = flags;

        var material = OmbraChrVisual.GetMaterial(null, mtl, sp: shape);

        Assert.Equal((name, queue), (material.Name, material.Queue));
        Assert.Equal([cull, writes, test, blend],
            new[] { "_Cull", "_ZWrite", "_ZTest", "_DstBlend" }.Select(id => (int)material.GetFloat(Shader.Id(id))));
        Assert.Same(material, OmbraChrVisual.GetMaterial(null, mtl, new CQ7Texture(), sp: shape)); // an overlay that the engine lacks
    }

    [Fact]
    public void A_material_gets_a_texture_that_was_made_anew()
    {
        OmbraHostHooks.Install();
        var texture = new CQ7Texture();
        texture.Create(1, 1, D3D9.D3DFMT_A8R8G8B8, 1);
        texture.FileNameSet(@"Chr\A\Body.dxt");
        OmbraHostHooks.CreateFromRgba(texture.m_lpTexture!, new byte[4], 1, 1);
        var material = OmbraChrVisual.GetMaterial(texture, default);

        OmbraHostHooks.CreateFromRgba(texture.m_lpTexture!, new byte[16], 2, 2);

        Assert.Same(material, OmbraChrVisual.GetMaterial(texture, default));
        Assert.Equal(("chr_a_body_f4_1298", 2), (material.Name, material.Main!.Width));
    }
}
