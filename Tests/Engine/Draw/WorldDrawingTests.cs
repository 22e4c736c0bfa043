/*
 * Draws small scenes through cameras and checks single pixels of the result. Meshes come either
 * from entities with renderers, which stay from picture to picture, or from Draw.Mesh; Shot then
 * draws and returns the window, while preview cameras draw into a RenderTarget that is read by
 * itself. In WorldDrawingTests a unit is a pixel, so expected places can be read off the
 * positions. Globals, Graphics settings and Pipeline listeners are shared between tests, so a test
 * that leans on one usually puts it back before its asserts, where a failure can't skip that.
 */
namespace Velquor.Tests.Engine.Drawing;

public class WorldDrawingTests : WorldTest
{
    /// <summary>
    /// The first colour fills v from 0 to 0.5 and the second the rest. Point and Clamp keep the two
    /// from mixing, so a test can compare exact colours.
    /// </summary>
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

        // The square of 20 covers x 30 to 49 and y 40 to 59, so the samples lie just inside and
        // just outside its edges.
        Assert.Equal([Red, Red, Black, Black], [shot[30, 40], shot[49, 59], shot[29, 40], shot[50, 59]]);
        Assert.True(renderer.Visible);

        // This takes away bit 0, the layer on which the entity was made. Visible tells of the last
        // picture, so it is read only after another Shot.
        Camera.Mask = ~1u;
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
        // The square runs from y 10 to 29, and its upper corners have v = 0, which is the first
        // row. So y 28 shows red and y 12 blue.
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
        // With u from 0 to 2 across 40 pixels, each texel is 10 wide. Repeat starts again at pixel
        // 20, while Clamp stays on the last texel, green. The sampler handed to the draw decides,
        // not the wrap of the texture.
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
        // Red is farther and must be drawn first although it comes second. A sort key rounded to
        // hundredths would make the two equal, keep the order of the calls and leave red on top.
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
        // 0 hides no side, 1 hides the front and 2 the back, as the expected values above tell.
        material.SetFloat(Shader.Id("_Cull"), cull);
        Draw.Mesh(Square(), 0, At(10, 10), material);
        // Scaling comes first and the move second, so the square covers x 40 to 60. Mirroring
        // turns the winding round, and unless the renderer makes up for that, the culling would
        // take the wrong side.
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
        var preview = PreviewOnto(target);
        var ambient = Shader.Id("_ZUAmbient");
        void Begin(Camera c)
        {
            // The keyword is set for both cameras but the ambient only for the preview. The main
            // camera draws later, because its depth is higher, and has to find the white of the
            // scene again without help from the listener.
            Globals.Keyword("_ZU_D3DLIGHTS", c == preview);
            if (c == preview)
                Globals.Set(ambient, new Vector4(1, 0, 0, 1));
        }
        Pipeline.CameraBegin.Add(Begin);
        var material = new Material(Shader.Find("Velquor/Object"));
        Draw.Mesh(Square(), 0, At(0, 0), material, Layers.Previews);
        Draw.Mesh(Square(), 0, At(50, 10), material);

        var shot = Shot();
        // The listener and the keyword would otherwise stay for the tests that follow.
        Pipeline.CameraBegin.Remove(Begin);
        Globals.Keyword("_ZU_D3DLIGHTS", false);

        Assert.Equal(White, shot[55, 15]);
        Assert.Equal([255, 0, 0, 255], target.Pixels()!.AsSpan(0, 4).ToArray());
    }

    [Fact]
    public void Under_the_bright_lamp_of_a_preview_red_hair_does_not_turn_blond()
    {
        var target = new RenderTarget(20, 20);
        PreviewOnto(target);
        Globals.Keyword("_ZU_D3DLIGHTS", true);
        // Light of 2 times the colour, cut off at 255, would give 255, 204, 102 and so shift the
        // hue. The expected 204, 102, 51 is the plain colour times 255: light above 1 must not
        // brighten it.
        Globals.Set(Shader.Id("_ZUAmbient"), new Vector4(2, 2, 2, 1));
        var hair = new Material(Shader.Find("Velquor/Object"));
        foreach (var id in (string[])["_BaseColor", "_ZUMtlAmbient"])
            hair.SetVector(Shader.Id(id), new Vector4(0.8f, 0.4f, 0.2f, 1));
        Draw.Mesh(Square(), 0, At(0, 0), hair, Layers.Previews);

        Shot();
        Globals.Keyword("_ZU_D3DLIGHTS", false);

        Assert.Equal([204, 102, 51, 255], target.Pixels()!.AsSpan(0, 4).ToArray());
    }

    [Fact]
    public void Equal_things_are_one_draw_and_each_keeps_its_place_and_its_own_values()
    {
        var mesh = Square(4);
        var material = new Material(Shader.Find("Lit"));
        for (var i = 0; i < 10; i++)
        {
            var renderer = new Entity("box") { LocalPosition = new Vector3(i * 10, 10, 0) }.Add<MeshRenderer>();
            (renderer.Mesh, renderer.Shared) = (mesh, material);
            // Only the sixth box gets a block of its own; the other nine show the material as it
            // is.
            if (i != 5)
                continue;
            renderer.Block = new MaterialBlock();
            renderer.Block.SetColor(Shader.Id("_BaseColor"), new Color(0, 1, 0));
        }
        string[] counters = ["standard", "instanced", "triangles", "states"];
        foreach (var counter in counters)
            Profiler.Start(counter);

        var shot = Shot();
        // Select runs late, so ToArray is what reads the counters now, after the picture and
        // before they are stopped.
        var counted = counters.Select(Profiler.Read).ToArray();
        foreach (var counter in counters)
            Profiler.Stop(counter);

        for (var i = 0; i < 10; i++)
            Assert.Equal(i == 5 ? Green : White, shot[i * 10 + 2, 12]);
        // Ten separate draws would fail here. The sum of both counters leaves open by which way
        // the green box is drawn, and the triangles, 10 boxes of 2, prove that none was left out.
        Assert.InRange(counted[0] + counted[1], 2, 3);
        Assert.Equal(20, counted[2]);
        Assert.InRange(counted[3], 2, 3);
    }

    [Fact]
    public void A_line_keeps_its_width_and_faces_the_view()
    {
        var line = new Entity("line").Add<LineRenderer>();
        line.World = true;
        line.Width = 4;
        // A copy, so that nothing done to the line's material reaches the shared Gui material.
        line.Shared = Material.Gui.Copy();
        line.Start = new Color(0, 1, 0);
        line.End = new Color(0, 1, 0);
        line.SetPoints([new(20, 50, 5), new(80, 50, 5)]);
        var shot = Shot();
        // Width 4 around y = 50 covers the pixels 48 to 51, and 47 and 52 stay black.
        Assert.Equal([Black, Green, Green, Black], [shot[50, 47], shot[50, 48], shot[50, 51], shot[50, 52]]);
    }

    [Fact]
    public void Every_way_of_showing_a_picture_shows_it_upright()
    {
        static GuiPicture Show(Entity canvas, float x, Texture texture, RectF uv)
        {
            var picture = new Entity("picture", canvas, rect: true).Add<GuiPicture>();
            Place(picture.Entity, x);
            (picture.Texture, picture.Uv) = (texture, uv);
            return picture;
        }
        static void Place(Entity node, float x)
        {
            // With anchors and pivot at zero, Pos is the distance from the lower left corner of
            // the canvas to that of the node, so these pixels match those of the meshes.
            node.Rect!.AnchorMin = default;
            node.Rect.AnchorMax = default;
            node.Rect.Pivot = default;
            node.Rect.Pos = new Vector2(x, 10);
            node.Rect.Size = new Vector2(20, 20);
        }

        // Old files begin with the top row, sprites and everything that was drawn with the bottom one.
        var old = TwoRows(Red, Blue);
        var material = Effect();
        material.Main = old;
        Draw.Mesh(Square(), 0, At(10, 10), material);
        var canvas = new Entity("canvas", rect: true).Add<GuiCanvas>().Entity;
        var sprite = new Entity("sprite", canvas, rect: true).Add<GuiImage>();
        Place(sprite.Entity, 40);
        // The rows are handed over the other way round, since a sprite's first row is its bottom
        // one. The old picture below keeps its order and is turned by a negative height in its uv
        // instead.
        sprite.Sprite = new Sprite(TwoRows(Blue, Red), new RectF(0, 0, 1, 2), default);
        Show(canvas, 70, old, new RectF(0, 1, 1, -1));
        var target = new RenderTarget(20, 20);
        var preview = new Entity("preview") { LocalPosition = new Vector3(10, 10, -10) }.Add<Camera>();
        preview.Target = target;
        preview.Ortho = true;
        preview.OrthoSize = 10;
        // Without only, the main camera would draw this square too. It would cover x and y 0 to
        // 20, and with them the sample at (15, 12), where its upper half is red and blue is
        // expected.
        Draw.Mesh(Square(), 0, At(0, 0), material, only: preview);
        Show(canvas, 100, target, new RectF(0, 0, 1, 1));

        var shot = Shot();

        foreach (var x in (int[])[15, 45, 75, 105])
            Assert.Equal([Red, Blue], [shot[x, 28], shot[x, 12]]);
    }

    [Theory]
    [InlineData("msaa", 4)]
    [InlineData("renderScale", 0.5f)]
    [InlineData("hdr", true)]
    public void The_world_lies_in_its_place_whatever_the_settings_do_to_its_size_and_colours(string setting, object value)
    {
        // The setting is shared, so its old value is kept and set again before the assert.
        var before = Graphics.Get(setting)!;
        Assert.True(Graphics.TrySet(setting, value));
        Camera.Msaa = true;
        Camera.Hdr = true;
        Camera.View = new RectF(0.25f, 0, 0.5f, 1);
        Camera.Background = new Color(0, 0, 1);
        Draw.Mesh(Square(40, Green), 0, At(80, 20), new Material(Shader.Find("Lit")));
        new FlatCanvas().Quad(new RectF(0, 0, 10, 10), null, Red).Show();
        var shot = Shot();
        Graphics.TrySet(setting, before);
        // The view begins between x 48 and 52 and ends before 152, and the square covers x 80 to
        // 119 and y 20 to 59. Samples keep about two pixels from each edge, where smoothing or
        // half the resolution may mix colours. The red quad lies outside the view, as a canvas is
        // not bound to it.
        Assert.Equal([Black, Blue, Green, Green, Blue, Black, Red], [shot[48, 50], shot[52, 50], shot[82, 22], shot[117, 57], shot[82, 62], shot[152, 50], shot[5, 5]]);
    }

    [Fact]
    public void A_picture_of_an_array_is_chosen_by_the_draw_or_by_the_vertices()
    {
        var array = new TextureArray(1, 1, 4);
        Color32[] colors = [Red, Green, Blue, White];
        for (var i = 0; i < colors.Length; i++)
            array.Set(i, [colors[i].R, colors[i].G, colors[i].B, 255]);
        var material = Effect();
        material.Keyword("_USE_FRAME_ARRAY", true);
        material.SetTexture(Shader.Id("_BaseArray"), array);
        var block = new MaterialBlock();
        // The block overrides the frame for its own draw, so the first square still shows layer 0.
        // The half alpha of the tint changes nothing, because Effect sets the blend factors to one
        // and zero.
        block.SetFloat(Shader.Id("_Frame"), 1);
        block.SetColor(Shader.Id("_Tint"), new Color(1, 1, 1, 0.5f));
        var second = Square();
        // The x of the second uv channel picks the layer for each vertex, here 2, which is blue.
        second.SetUv3(1, [new(2, 0, 0), new(2, 0, 0), new(2, 0, 0), new(2, 0, 0)]);
        Draw.Mesh(Square(), 0, At(10, 10), material);
        Draw.Mesh(Square(), 0, At(40, 10), material, block: block);
        Draw.Mesh(second, 0, At(70, 10), material);
        var shot = Shot();
        Assert.Equal([Red, Green, Blue], [shot[15, 15], shot[45, 15], shot[75, 15]]);
    }

    [Fact]
    public void One_block_serves_several_renderers()
    {
        var mesh = Square();
        var block = new MaterialBlock();
        var renderers = new MeshRenderer[2];
        for (var i = 0; i < renderers.Length; i++)
        {
            renderers[i] = new Entity("box") { LocalPosition = new Vector3(10 + 30 * i, 10, 0) }.Add<MeshRenderer>();
            (renderers[i].Mesh, renderers[i].Shared) = (mesh, new Material(Shader.Find("Lit")));
            // The block is emptied and filled again while the first renderer already has it. That
            // one must stay red, so setting Block has to take over the values rather than follow
            // the object.
            block.Clear();
            block.SetColor(Shader.Id("_BaseColor"), i == 0 ? new Color(1, 0, 0) : new Color(0, 1, 0));
            renderers[i].Block = block;
        }
        var shot = Shot();
        Assert.Equal([Red, Green], [shot[15, 15], shot[45, 15]]);
        renderers[0].Block = null;
        Assert.Equal(White, Shot()[15, 15]);
    }

    [Fact]
    public void A_camera_whose_target_is_gone_does_not_turn_to_the_window()
    {
        var target = new RenderTarget(20, 20);
        var preview = new Entity("preview").Add<Camera>();
        preview.Target = target;
        preview.Clear = ClearMode.Color;
        preview.Background = new Color(1, 0, 0);
        preview.Depth = 5;
        Assert.Equal(Black, Shot()[5, 5]);
        // A destroyed target is not the same as none: the camera must draw nothing, and only an
        // explicit null sends it to the window. With depth 5 it would then cover the main camera's
        // picture in red.
        target.Destroy();
        Assert.Equal(Black, Shot()[5, 5]);
        preview.Target = null;
        Assert.Equal(Red, Shot()[5, 5]);
    }

    [Fact]
    public void A_group_hides_its_renderers_where_they_look_too_small()
    {
        Camera.Ortho = false;
        Camera.Fov = 60;
        Camera.Entity.LocalPosition = default;
        var box = new Entity("box").Add<MeshRenderer>();
        (box.Mesh, box.Shared) = (Square(), new Material(Shader.Find("Lit")));
        var group = box.Entity.Add<CullGroup>();
        group.Renderers = [box];
        // Just as high as it looks at a distance of 200.
        group.Threshold = group.WorldSize / (200 * 2 * MathF.Tan(MathF.PI / 6));
        // Hides the At of the base class. The offset of -10 puts the middle of the square on the
        // camera's axis, so z is its distance. At 200 the view is 2 * 200 * tan(30°), about 231
        // units high, and the threshold is the group's share of that; one unit nearer shows it,
        // one farther hides it.
        bool At(float z)
        {
            box.Entity.LocalPosition = new Vector3(-10, -10, z);
            Shot();
            return box.Visible;
        }
        Assert.Equal([true, false], [At(199), At(201)]);
        // Twice the bias doubles the distance, from 200 to 400. It is shared, so it goes back to 1
        // below.
        Graphics.LodBias = 2;
        Assert.Equal([true, false], [At(399), At(401)]);
        Graphics.LodBias = 1;
        group.Enabled = false;
        Assert.True(At(900));
    }

    /// <summary>
    /// Makes a camera that sees only the Previews layer. Half a height of 10 around (10, 10) shows
    /// the units 0 to 20, one for each pixel of a target of 20 by 20, and the depth of -50 has it
    /// drawn before the main camera.
    /// </summary>
    private static Camera PreviewOnto(RenderTarget target)
    {
        var preview = new Entity("preview").Add<Camera>();
        preview.Target = target;
        preview.Mask = 1u << Layers.Previews;
        preview.Clear = ClearMode.Color;
        preview.Depth = -50;
        (preview.Ortho, preview.OrthoSize) = (true, 10);
        preview.Entity.LocalPosition = new Vector3(10, 10, -10);
        return preview;
    }
}

/// <summary>A window that is wider than the picture of the game.</summary>
public class LetterboxTests : DrawingTest
{
    public LetterboxTests() : base(1500, 900) { }

    [Fact]
    public void A_camera_fills_its_part_of_the_window_and_leaves_the_rest_black()
    {
        var camera = new Entity("camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Clear = ClearMode.Color;
        camera.Background = new Color(1, 1, 1);
        // The f makes this a float division; 300 / 1500 in whole numbers would be 0. The view
        // covers the columns 300 to 1199, and the samples lie on both sides of each edge.
        camera.View = new RectF(300f / 1500, 0, 900f / 1500, 1);
        Assert.Equal(new RectI(300, 0, 900, 900), camera.PixelRect);
        var shot = Shot();
        Color32 white = new(255, 255, 255), black = new(0, 0, 0);
        Assert.Equal([black, white, white, black], [shot[299, 500], shot[300, 0], shot[1199, 899], shot[1200, 500]]);
    }
}
