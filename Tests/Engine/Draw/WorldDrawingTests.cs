namespace Velquor.Tests.Engine.Drawing;

public class WorldDrawingTests : DrawingTest
{
    private static readonly Color32 Red = new(255, 0, 0), Green = new(0, 255, 0), Blue = new(0, 0, 255), White = new(255, 255, 255), Black = new(0, 0, 0);

    private readonly Camera camera;

    public WorldDrawingTests()
    {
        camera = new Entity("camera") { Tag = "MainCamera" }.Add<Camera>();
        (camera.Ortho, camera.OrthoSize, camera.Clear) = (true, Height / 2f, ClearMode.Color);
        camera.Entity.LocalPosition = new Vector3(Width / 2f, Height / 2f, -10);
        SceneLook.Sky = SceneLook.Equator = SceneLook.Ground = Color.White;
    }

    // One unit is one pixel, counted from the bottom left; the top row of the picture comes first, as in old files.
    private static Mesh Square(float size = 20, Color32? color = null)
    {
        var c = color ?? White;
        var mesh = new Mesh();
        mesh.SetVertices([new(0, 0, 0), new(0, size, 0), new(size, size, 0), new(size, 0, 0)]);
        mesh.SetColors([c, c, c, c]);
        mesh.SetUv(0, [new(0, 1), new(0, 0), new(1, 0), new(1, 1)]);
        mesh.SetIndices([0, 1, 2, 0, 2, 3], false);
        mesh.RecalcBox();
        return mesh;
    }

    private static Material Effect(bool blends = false, int queue = 3000)
    {
        var material = new Material(Shader.Find("Velquor/FX")) { Queue = queue };
        if (blends) return material;
        material.SetFloat(Shader.Id("_SrcBlend"), 1);
        material.SetFloat(Shader.Id("_DstBlend"), 0);
        return material;
    }

    private static Matrix4x4 At(float x, float y, float z = 0) => Matrix4x4.CreateTranslation(x, y, z);

    private static Texture TwoRows(Color32 first, Color32 second)
    {
        var texture = new Texture(1, 2) { Filter = TextureFilter.Point, Wrap = TextureWrap.Clamp };
        texture.Set([first.R, first.G, first.B, first.A, second.R, second.G, second.B, second.A]);
        return texture;
    }

    [Fact]
    public void A_renderer_is_drawn_where_its_entity_stands_while_its_layer_is_seen()
    {
        var renderer = new Entity("box") { LocalPosition = new Vector3(30, 40, 0) }.Add<MeshRenderer>();
        renderer.Mesh = Square();
        renderer.Shared = new Material(Shader.Find("Lit"));
        renderer.Shared.SetColor(Shader.Id("_BaseColor"), new Color(1, 0, 0));

        var shot = Shot();

        Assert.Equal([Red, Red, Black, Black], [shot[30, 40], shot[49, 59], shot[29, 40], shot[50, 59]]);
        Assert.True(renderer.Visible);

        camera.Mask = ~1u;
        Assert.Equal(Black, Shot()[30, 40]);
        Assert.False(renderer.Visible);
    }

    [Fact]
    public void An_old_picture_stands_upright_on_a_mesh()
    {
        var material = Effect();
        material.Main = TwoRows(Red, Blue);
        Draw.Mesh(Square(), 0, At(10, 10), material);
        var shot = Shot();
        Assert.Equal([Red, Blue], [shot[15, 28], shot[15, 12]]);
    }

    [Fact]
    public void One_picture_is_clamped_and_repeated_in_the_same_frame()
    {
        var texture = new Texture(2, 1) { Filter = TextureFilter.Point };
        texture.Set([255, 0, 0, 255, 0, 255, 0, 255]);
        var material = Effect();
        material.Main = texture;
        var mesh = Square(40);
        mesh.SetUv(0, [new(0, 0), new(0, 1), new(2, 1), new(2, 0)]);
        Draw.Mesh(mesh, 0, At(0, 0), material, sampler: new SamplerState(TextureWrap.Repeat, TextureWrap.Repeat, TextureFilter.Point));
        Draw.Mesh(mesh, 0, At(0, 50), material, sampler: new SamplerState(TextureWrap.Clamp, TextureWrap.Clamp, TextureFilter.Point));

        var shot = Shot();

        Assert.Equal([Red, Green, Red, Green], [shot[5, 5], shot[15, 5], shot[25, 5], shot[35, 5]]);
        Assert.Equal([Red, Green, Green, Green], [shot[5, 55], shot[15, 55], shot[25, 55], shot[35, 55]]);
    }

    [Fact]
    public void Transparent_things_are_drawn_from_far_to_near_and_a_thousandth_counts()
    {
        var blends = Effect(blends: true);
        // Handed over in the wrong order, with centres that differ by a thousandth.
        Draw.Mesh(Square(color: Green), 0, At(10, 10, 49.999f), blends);
        Draw.Mesh(Square(color: Red), 0, At(10, 10, 50), blends);
        // At the same depth the later one lies over the earlier.
        Draw.Mesh(Square(color: Red), 0, At(50, 10, 50), blends);
        Draw.Mesh(Square(color: Blue), 0, At(50, 10, 50), blends);
        // A higher queue lies over a lower one, whatever the depth.
        Draw.Mesh(Square(color: Green), 0, At(90, 10, 90), Effect(blends: true, queue: 3900));
        Draw.Mesh(Square(color: Red), 0, At(90, 10, 5), blends);
        var shot = Shot();
        Assert.Equal([Green, Blue, Green], [shot[15, 15], shot[55, 15], shot[95, 15]]);
    }

    [Theory]
    [InlineData(0, true, true)]
    [InlineData(1, false, true)]
    [InlineData(2, true, false)]
    public void A_mirrored_matrix_shows_the_same_side(int cull, bool front, bool back)
    {
        var material = Effect();
        material.SetFloat(Shader.Id("_Cull"), cull);
        Draw.Mesh(Square(), 0, At(10, 10), material);
        Draw.Mesh(Square(), 0, Matrix4x4.CreateScale(-1, 1, 1) * At(60, 10), material);
        // Half a turn shows the back.
        Draw.Mesh(Square(), 0, Matrix4x4.CreateRotationY(MathF.PI) * At(90, 10), material);
        var shot = Shot();
        Assert.Equal([front, front, back], [shot[15, 15] == White, shot[45, 15] == White, shot[75, 15] == White]);
    }

    [Fact]
    public void What_a_listener_sets_for_one_camera_does_not_reach_the_next()
    {
        var target = new RenderTarget(20, 20);
        var preview = new Entity("preview").Add<Camera>();
        (preview.Target, preview.Mask, preview.Clear, preview.Depth) = (target, 1u << Layers.Previews, ClearMode.Color, -50);
        (preview.Ortho, preview.OrthoSize) = (true, 10);
        preview.Entity.LocalPosition = new Vector3(10, 10, -10);
        int ambient = Shader.Id("_ZUAmbient");
        void Begin(Camera c)
        {
            Globals.Keyword("_ZU_D3DLIGHTS", c == preview);
            if (c == preview) Globals.Set(ambient, new Vector4(1, 0, 0, 1));
        }
        Pipeline.CameraBegin.Add(Begin);
        var material = new Material(Shader.Find("Velquor/Object"));
        Draw.Mesh(Square(), 0, At(0, 0), material, Layers.Previews);
        Draw.Mesh(Square(), 0, At(50, 10), material);

        var shot = Shot();
        Pipeline.CameraBegin.Remove(Begin);
        Globals.Keyword("_ZU_D3DLIGHTS", false);

        Assert.Equal(White, shot[55, 15]);
        Assert.Equal([255, 0, 0, 255], target.Pixels()!.AsSpan(0, 4).ToArray());
    }

    [Fact]
    public void Equal_things_are_one_draw_and_each_keeps_its_place_and_its_own_values()
    {
        var mesh = Square(4);
        var material = new Material(Shader.Find("Lit"));
        for (int i = 0; i < 10; i++)
        {
            var renderer = new Entity("box") { LocalPosition = new Vector3(i * 10, 10, 0) }.Add<MeshRenderer>();
            (renderer.Mesh, renderer.Shared) = (mesh, material);
            if (i != 5) continue;
            renderer.Block = new MaterialBlock();
            renderer.Block.SetColor(Shader.Id("_BaseColor"), new Color(0, 1, 0));
        }
        string[] counters = ["standard", "instanced", "triangles"];
        foreach (string counter in counters) Profiler.Start(counter);

        var shot = Shot();
        var counted = counters.Select(Profiler.Read).ToArray();
        foreach (string counter in counters) Profiler.Stop(counter);

        for (int i = 0; i < 10; i++) Assert.Equal(i == 5 ? Green : White, shot[i * 10 + 2, 12]);
        Assert.InRange(counted[0] + counted[1], 2, 3);
        Assert.Equal(20, counted[2]);
    }

    [Fact]
    public void A_line_keeps_its_width_and_faces_the_view()
    {
        var line = new Entity("line").Add<LineRenderer>();
        (line.World, line.Width, line.Shared, line.Start, line.End) = (true, 4, Material.Gui.Copy(), new Color(0, 1, 0), new Color(0, 1, 0));
        line.SetPoints([new(20, 50, 5), new(80, 50, 5)]);
        var shot = Shot();
        Assert.Equal([Black, Green, Green, Black], [shot[50, 47], shot[50, 48], shot[50, 51], shot[50, 52]]);
    }
}
