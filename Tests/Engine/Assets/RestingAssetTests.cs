/*
 * Checks what assets still yield after they rested, changed in part or were loaded without their
 * largest level. The mesh, template and array tests take the same path: fill a PackageWriter,
 * Publish it, then Load and Wait through Ombra.Assets. The last test works on PageSkyline alone
 * and needs no package.
 */
namespace Velquor.Tests.Engine.Assets;

/// <summary>Assets let go of what hardly anybody needs again, and read it once more from their package for those who do.</summary>
public sealed class RestingAssetTests : AssetsTest
{
    [Fact]
    public void A_mesh_has_its_vertices_for_who_asks_and_keeps_them_when_one_attribute_changes()
    {
        var source = new Mesh();
        source.SetVertices([new(1, 2, 3), new(4, 5, 6), new(7, 8, 10)]);
        source.SetUv(0, [new(0, 0), new(1, 0), new(0, 1)]);
        source.SetIndices([0, 1, 2], wide: false);
        source.RecalcBox();
        var writer = new PackageWriter(Ombra.Assets.PlatformFolder);
        writer.Add("mesh", AssetKind.Mesh, source.ToBytes());
        Publish(writer);
        var mesh = Ombra.Assets.Load<Mesh>("mesh").Wait()!;
        Assert.Equal(source.ToBytes(), mesh.ToBytes());

        // Geometry runs before and after SetUv, so the check below sees a published position
        // beside a uv that was set later.
        mesh.Geometry();
        mesh.SetUv(0, [new(5, 5), new(6, 6), new(7, 7)]);
        mesh.Geometry();
        Assert.Equal((new Vector3(4, 5, 6), new Vector2(6, 6)), (mesh.Vertices[1], mesh.Uv(0)[1]));
    }

    [Fact]
    public void A_template_that_rests_makes_the_same_copy_again()
    {
        var window = new TemplateWriter("window");
        window.Component(0, nameof(GuiImage), ("pixelScale", 3f));
        var writer = new PackageWriter(Ombra.Assets.PlatformFolder);
        writer.Add("window", AssetKind.Template, window.Save());
        Publish(writer);
        var template = Ombra.Assets.Load<Template>("window").Wait()!;
        // The second round is the one that matters: its Spawn starts from a template that already
        // rests.
        for (var copy = 0; copy < 2; copy++)
        {
            var made = template.Spawn();
            template.Rest();
            Assert.Equal(("window", true, 3f), (made.Name, template.Rests, made.Get<GuiImage>()!.PixelScale));
        }
        // Two copies taken in a row must not share components: 5 written to the second leaves 3 in
        // the first.
        var (first, second) = (template.Take(), template.Take());
        Assert.False(first.Active);
        Assert.Equal(World.Main, first.Scene);
        second.Get<GuiImage>()!.PixelScale = 5;
        Assert.Equal(3, first.Get<GuiImage>()!.PixelScale);
    }

    [Fact]
    public void An_array_takes_no_memory_for_levels_that_its_group_leaves_out()
    {
        // Four bytes a pixel give 64 for 4 x 4, 16 for 2 x 2 and 4 for 1 x 1.
        var layer = new TextureSource(4, 4, TextureFormat.Rgba8, new byte[64], new byte[16], new byte[4]) { Group = "Ground" };
        var writer = new PackageWriter(Ombra.Assets.PlatformFolder);
        writer.Add("ground", AssetKind.TextureArray, TextureSource.SaveArray([layer, layer]));
        Publish(writer);
        // Only the growth from here is compared, so textures that exist already do not count.
        var before = Graphics.TextureBytes;
        // The limit has to stand before the load. It drops the 64 bytes of the top level, which
        // leaves 2 * 20 = 40 for both layers.
        Graphics.SetMipLimit("Ground", 1);
        var array = Ombra.Assets.Load<TextureArray>("ground").Wait();
        Assert.Equal(2 * (16 + 4), Graphics.TextureBytes - before);
        Graphics.SetMipLimit("Ground", 0);
        // With the limit back at 0, the full 2 * 84 = 168 bytes are expected once the array has
        // been read.
        Texture.Read(array, null, array: true);
        Assert.Equal(2 * (64 + 16 + 4), Graphics.TextureBytes - before);
    }

    [Fact]
    public void Pictures_of_all_sizes_share_a_page_and_none_covers_another()
    {
        var room = new PageSkyline(64);
        var taken = new bool[64, 64];
        var random = new Random(3);
        for (var i = 0; i < 200; i++)
        {
            int width = random.Next(1, 20), height = random.Next(1, 20);
            // A refused size is no failure here; the share of filled pixels checked at the end
            // limits how much may be refused.
            if (!room.TryPlace(width, height, out var place))
                continue;
            for (var x = place.X; x < place.X + width; x++)
            {
                for (var y = place.Y; y < place.Y + height; y++)
                {
                    // A place beyond the page fails as well, as the index then leaves the 64 x 64
                    // array.
                    Assert.False(taken[x, y]);
                    taken[x, y] = true;
                }
            }
        }
        // More than 3072 of the 4096 pixels must be covered, so a packer that wastes room fails
        // even without an overlap.
        Assert.True(taken.Cast<bool>().Count(static pixel => pixel) > 64 * 64 * 3 / 4);
    }
}
