/*
 * Checks custom render passes, a camera rendered by hand into its own target, and the memory use
 * of a steady frame. A pass is handed to Pipeline.Enqueue with a camera and a stage, and its Run
 * is called while that camera draws. An entry holds for one rendering, so a pass that should act
 * again has to be queued again. HalfSize serves both as the effect under test and as a part of the
 * busy frame.
 */
namespace Velquor.Tests.Engine.Drawing;

public class PassTests : WorldTest
{
    /// <summary>Draws one thing at half the size of the picture and adds it, as costly effects are drawn.</summary>
    private sealed class HalfSize(Mesh mesh, Matrix4x4 place, Material material) : RenderPass
    {
        private readonly Material steps = new(Shader.Find("Hidden/Velquor/FxHalfRes"));

        /// <summary>
        /// The size of the last temporary target, known once Run has been called; the test reads it
        /// after its shot.
        /// </summary>
        internal (int, int) Size { get; private set; }

        public override void Run(PassContext context)
        {
            var (color, depth) = (context.Color, context.Depth);
            // Halves are rounded up, so an odd side of 25 gives 13 and a side of 1 does not drop
            // to 0.
            var half = context.Temp((color.Width + 1) / 2, (color.Height + 1) / 2, color);
            Size = (half.Width, half.Height);
            steps.SetVector(Shader.Id("_VelquorFxSrcTexel"), new Vector4(1f / depth.Width, 1f / depth.Height, 0, 0));
            context.SetTarget(half);
            // The whole target is added to the picture at the end, so whatever was left in it
            // would show up there.
            context.Clear(Color.Clear, depth: true);
            // Carries the camera's depth over to the small target. It has to come before the mesh,
            // which would otherwise show through things that stand in front of it.
            context.Blit(depth, steps);
            context.Mesh(mesh, 0, place, material);
            // Null leads back to the camera's own target, where the second step of the material
            // adds the small picture.
            context.SetTarget(null);
            context.Blit(half, steps, 1);
        }
    }

    [Fact]
    public void A_pass_draws_at_half_size_behind_what_the_camera_has_drawn_and_adds_it()
    {
        var solid = new Material(Shader.Find("Lit"));
        Draw.Mesh(Square(color: new Color32(0, 0, 100)), 0, At(10, 10), solid);
        Draw.Mesh(Square(color: new Color32(0, 0, 100)), 0, At(50, 10, 8), solid);
        var light = Effect(blends: true);
        light.SetFloat(Shader.Id("_DstBlend"), 1);
        var pass = new HalfSize(Square(60, new Color32(100, 0, 0)), At(10, 10, 5), light);
        Pipeline.Enqueue(Camera, PassStage.AfterTransparent, pass);

        var shot = Shot();

        Assert.Equal((100, 50), pass.Size);
        // The effect lies at depth 5. The first solid square is nearer and hides it, the second at
        // depth 8 is behind it and gets 100 red added to its 100 blue, and at (40, 40) there is
        // the effect alone.
        Assert.Equal([new(0, 0, 100), new(100, 0, 100), new(100, 0, 0), Black], [shot[20, 20], shot[60, 20], shot[40, 40], shot[90, 20]]);
        // Without a new Enqueue the pass does not run again.
        Assert.Equal(Black, Shot()[40, 40]);
    }

    /// <summary>Puts the interface under the last step of a camera.</summary>
    private sealed class Interface : RenderPass
    {
        public override void Run(PassContext context) => context.DrawGui();
    }

    [Fact]
    public void A_camera_drawn_by_hand_shows_its_own_canvases_once_even_when_a_pass_draws_them()
    {
        static GuiImage Veil(string name)
        {
            var canvas = new Entity(name, rect: true).Add<GuiCanvas>();
            var image = new Entity("veil", canvas.Entity, rect: true).Add<GuiImage>();
            image.Entity.Rect!.Fill();
            return image;
        }
        Veil("own").Color = new Color(1, 1, 1, 0.5f);
        Veil("other").Color = new Color(1, 0, 0);
        var picture = new RenderTarget(100, 100);
        Camera.Target = picture;
        Camera.View = new RectF(0, 0.25f, 1, 0.5f);
        Camera.Background = new Color(0, 0, 0, 1);
        // Keeps the camera out of the normal loop, so that the target changes through Render
        // alone.
        Camera.Enabled = false;
        World.First<GuiCanvas>()!.Camera = Camera;
        // No frame of the loop runs here, so the canvases are brought up to date by hand before
        // the first Render.
        GuiCanvas.UpdateAll();

        Camera.Render();
        var plain = new Picture(picture.Pixels()!, 100, 100);
        Pipeline.Enqueue(Camera, PassStage.AfterAll, new Interface());
        Camera.Render();
        var passed = new Picture(picture.Pixels()!, 100, 100);

        // The view covers rows 25 to 74 and the rows outside stay untouched. White at half alpha
        // over black gives 128; a second drawing would give about 192, and the canvas without this
        // camera would bring in red.
        Assert.Equal([default, new(128, 128, 128), new(128, 128, 128), default], [plain[50, 24], plain[50, 25], plain[50, 74], plain[50, 75]]);
        Assert.Equal(plain.Pixels, passed.Pixels);
    }

    [Fact]
    public void A_steady_frame_with_everything_in_it_allocates_nothing()
    {
        var mesh = Square();
        var lit = new Material(Shader.Find("Lit"));
        var block = new MaterialBlock();
        var renderer = new Entity("box").Add<MeshRenderer>();
        (renderer.Mesh, renderer.Shared) = (mesh, lit);
        var line = new Entity("line").Add<LineRenderer>();
        line.Shared = Material.Gui.Copy();
        line.SetPoints([new(20, 50, 5), new(80, 50, 5)]);
        var preview = new Entity("preview").Add<Camera>();
        preview.Target = new RenderTarget(20, 20);
        var pass = new HalfSize(mesh, At(10, 10, 5), Effect());
        new FlatCanvas().Quad(new RectF(0, 0, 100, 100), null).Show();
        Graphics.TrySet("renderScale", 0.5f);
        void Frame()
        {
            // A value that changes with the frame keeps the material block from being the same in
            // each one.
            block.SetFloat(Shader.Id("_Cutoff"), Clock.Frame);
            renderer.Block = block;
            Draw.Mesh(mesh, 0, Matrix4x4.Identity, lit, block: block);
            Draw.Picture(new RectF(0, 0, 10, 10), Texture.White, Color.White);
            Pipeline.Enqueue(Camera, PassStage.AfterTransparent, pass);
            Ombra.Loop.Step();
        }
        // The first frames may fill caches and pools, so they run before the measuring starts.
        for (var i = 0; i < 30; i++)
            Frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            Frame();
        var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        // Set back before the assertion, so that a failing count does not leave the scale at 0.5.
        Graphics.TrySet("renderScale", 1f);
        Assert.InRange(allocated, 0, 99); // the runtime may do something of its own once, but no frame allocates
    }
}
