namespace Ombra;

/// <summary>The drawing of one camera, from its first clear to its last pass. One that draws while another does gets its own.</summary>
internal sealed partial class CameraDrawing
{
    private readonly PassContext context;
    private readonly SceneLights lights = new();
    private RenderTarget target = null!;
    private RectI part;
    private int view, globals;
    private bool outOfTurn, guiDrawn;

    internal CameraDrawing() => context = new PassContext(this);

    internal DrawQueue Queue { get; } = new();

    internal BoneMatrices Bones { get; } = new();

    internal Camera Camera { get; private set; } = null!;

    /// <summary>Where the camera stands and looks.</summary>
    internal Vector3 Eye { get; private set; }
    internal Vector3 Forward { get; private set; }

    /// <summary>What draws go into now, unless a pass chose something else.</summary>
    internal RenderTarget Target => target;

    internal RectI Part => part;

    /// <summary>Draws everything that the camera sees; out of the frame's turn, its own canvases too.</summary>
    internal void Draw(Camera camera, bool outOfTurn)
    {
        Camera = camera;
        this.outOfTurn = outOfTurn;
        guiDrawn = false;
        // What a listener changes now counts for this camera.
        Pipeline.CameraBegin.Raise(camera);
        if (!camera)
            return;

        (target, part) = SceneTarget.For(camera, showsWorld: false);
        if (part.Width > 0 && part.Height > 0)
            DrawAll(camera);
        if (outOfTurn && !guiDrawn)
            DrawGui();
        Pipeline.Forget(camera);
        Pipeline.CameraEnd.Raise(camera);
    }

    /// <summary>Has draws go where the camera's own go, as it sees the world.</summary>
    internal void Enter()
    {
        target.Enter(part, writesAlpha: Camera.Target);
        BindView();
    }

    /// <summary>Has shaders see what the camera sees again.</summary>
    internal void BindView()
    {
        CameraBlock.Bind(view);
        Globals.Bind(globals);
        lights.Bind();
    }

    /// <summary>Draws the frame's canvases over everything so far. Out of turn these are only the camera's own.</summary>
    internal void DrawGui()
    {
        guiDrawn = true;
        Pipeline.DrawGui(target, outOfTurn ? Camera : null);
    }

    private void DrawAll(Camera camera)
    {
        globals = Globals.Bind();
        Measure(camera);
        Bones.Clear();
        lights.Gather(camera, Eye);
        Gather(camera);
        Queue.Prepare();
        var sky = camera.Clear == ClearMode.Sky && SceneLook.SkyMaterial;
        var showsWorld = sky || !Queue.IsEmpty || HasPass(PassStage.AfterOpaque) || HasPass(PassStage.AfterTransparent);
        (target, part) = SceneTarget.For(camera, showsWorld);
        view = CameraBlock.Bind(camera, part);
        lights.Finish(this);

        Enter();
        Graphics.Gpu.Clear(camera.Clear is ClearMode.Sky or ClearMode.Color ? camera.Background : null, camera.Clear != ClearMode.Nothing);
        if (ReferenceEquals(camera, Camera.Main))
            DrawBehind();

        Queue.Draw(0, DrawQueue.FirstTransparent - 1);
        if (Graphics.Ssao && !Queue.IsEmpty && !camera.Target)
            Occlude();
        if (sky)
            FullPicture.Draw(SceneLook.SkyMaterial!);
        Run(PassStage.AfterOpaque);
        Queue.Draw(DrawQueue.FirstTransparent, DrawQueue.LastQueue);
        Run(PassStage.AfterTransparent);
        (target, part) = SceneTarget.Finish(camera, target, part);
        Enter();
        Run(PassStage.AfterAll);
    }

    private bool HasPass(PassStage stage) => Pipeline.PassAt(Camera, stage, 0) is not null;

    private void Occlude()
    {
        AmbientOcclusion.Draw(Camera, new PicturePart(target, part));
        Enter();
    }

    // These lie on the whole window, wherever on it the camera draws.
    private void DrawBehind()
    {
        if (Ombra.Draw.Behind.Count == 0)
            return;
        target.Enter(new RectI(0, 0, target.Width, target.Height), writesAlpha: false);
        Ombra.Draw.Behind.Draw(Graphics.Width, Graphics.Height);
        Enter();
    }

    private void Run(PassStage stage)
    {
        for (var i = 0; Pipeline.PassAt(Camera, stage, i) is { } pass; i++)
        {
            try
            {
                pass.Run(context);
            }
            catch (Exception e)
            {
                Faults.Report(e, pass, "A render pass");
            }
            Enter();
        }
    }
}
