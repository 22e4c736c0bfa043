namespace Ombra;

public static partial class Pipeline
{
    private static readonly List<Camera> Cameras = [];

    // One for each camera that draws while another does; nearly always the first is free.
    private static readonly List<CameraDrawing> Drawings = [];
    private static int depth;
    private static bool guiDrawn;

    /// <summary>The last frame that was drawn.</summary>
    internal static int LastFrame { get; private set; } = -1;

    /// <summary>All cameras, those with a target of their own first, then the GUI.</summary>
    internal static void DrawFrame()
    {
        FrameValues.Begin();
        Graphics.Gpu.Time(true);
        LastFrame = Clock.Frame;
        guiDrawn = false;
        FrameBegin.Raise();

        var screen = Graphics.Screen;
        screen.Enter(new RectI(0, 0, screen.Width, screen.Height), writesAlpha: false);
        Graphics.Gpu.Clear(Color.Black, true);
        // The main camera draws them between its clear and everything else.
        if (!Camera.Main)
            DrawFlat(Ombra.Draw.Behind);
        Gather();
        foreach (var camera in Cameras)
            DrawInTurn(camera);
        if (!guiDrawn)
            DrawGui(screen);
        DrawFlat(Ombra.Draw.Front);

        FrameEnd.Raise();
        Passes.Clear();
        TargetPool.Return(screen.Width, screen.Height);
        SunShadow.Sweep();
        GuiDrawing.Sweep();
        Graphics.Gpu.Time(false);
    }

    /// <summary>Draws one camera, at its turn in the frame or, with its canvases, whenever code wants it.</summary>
    internal static void Draw(Camera camera, bool outOfTurn)
    {
        // It would draw on the window instead.
        if (camera.Target is { Alive: false })
            return;
        if (depth == Drawings.Count)
            Drawings.Add(new CameraDrawing());
        var drawing = Drawings[depth++];
        try
        {
            drawing.Draw(camera, outOfTurn);
        }
        finally
        {
            drawing.Queue.Clear();
            depth--;
        }
    }

    /// <summary>The canvases on the whole target: all of them, once a frame, or those of one camera.</summary>
    internal static void DrawGui(RenderTarget target, Camera? only = null)
    {
        guiDrawn |= only is null;
        target.Enter(new RectI(0, 0, target.Width, target.Height), writesAlpha: !ReferenceEquals(target, Graphics.Screen));
        Globals.Bind();
        GuiDrawing.Draw(GuiFrame.Current, target.Width, target.Height, only);
    }

    private static void DrawFlat(FlatList list)
    {
        var screen = Graphics.Screen;
        if (list.Count == 0)
            return;
        screen.Enter(new RectI(0, 0, screen.Width, screen.Height), writesAlpha: false);
        list.Draw(screen.Width, screen.Height);
    }

    // One that fails takes nothing from the others.
    private static void DrawInTurn(Camera camera)
    {
        try
        {
            if (camera.Running)
                Draw(camera, outOfTurn: false);
        }
        catch (Exception e)
        {
            Faults.Report(e, camera, "Drawing");
        }
    }

    private static void Gather()
    {
        Cameras.Clear();
        var living = ComponentType<Camera>.Info.Living;
        for (var i = 0; i < living.Count; i++)
            if (living.Items[i] is Camera { Running: true } camera)
                Cameras.Add(camera);
        Cameras.Sort(static (a, b) =>
        {
            var order = (a.Target ? 0 : 1).CompareTo(b.Target ? 0 : 1);
            if (order == 0)
                order = a.Depth.CompareTo(b.Depth);
            return order != 0 ? order : a.Id.CompareTo(b.Id);
        });
    }
}
