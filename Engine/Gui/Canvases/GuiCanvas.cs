namespace Ombra;

/// <summary>Draws the graphics on its entity and below it, in the order of the tree. Its world units are window pixels.</summary>
public sealed partial class GuiCanvas : Component
{
    private int order;
    private bool ownOrder;
    private Camera? camera;

    /// <summary>Canvases are drawn in the order of this number.</summary>
    [Stored]
    public int Order
    {
        get => order;
        set
        {
            if (Change(ref order, value))
                GuiPass.Recompose();
        }
    }

    /// <summary>A canvas inside another one sorts by its own number, not as a part of the outer one. No mask around it cuts it then.</summary>
    [Stored]
    public bool OwnOrder
    {
        get => ownOrder;
        set
        {
            if (Change(ref ownOrder, value))
                GuiPass.Recompose();
        }
    }

    /// <summary>The outermost canvas above, or this one.</summary>
    public GuiCanvas Root
    {
        get
        {
            var root = this;
            while (root.Outer is { } outer)
                root = outer;
            return root;
        }
    }

    /// <summary>Decides where on the window the canvas lies, nothing else.</summary>
    public Camera? Camera
    {
        get => camera;
        set
        {
            if (Change(ref camera, value))
                Fit();
        }
    }

    /// <summary>Kept and read back; it changes nothing.</summary>
    [Stored] public float PlaneDistance { get; set; } = 100;

    /// <summary>Window pixels for one unit of the root canvas.</summary>
    public float ScaleFactor =>
        Root.Entity.Get<GuiScaler>() is { Enabled: true } scaler && scaler.Factor() is var factor && factor > 0 && float.IsFinite(factor) ? factor : 1;

    /// <summary>The pixels of the root canvas's camera, or the whole window.</summary>
    public RectI PixelRect => Root.camera is { Alive: true } seen ? seen.PixelRect : new RectI(0, 0, Graphics.Width, Graphics.Height);

    // Kept and read back; they change nothing.
    [Stored] public int ExtraChannels { get; set; }
    [Stored] public bool GammaColors { get; set; }
    [Stored] public bool PixelSnap { get; set; }

    /// <summary>How many canvases were packed again since the start.</summary>
    public static long Rebuilds => GuiPass.Rebuilds;

    /// <summary>Lays out and meshes everything that changed, now.</summary>
    public static void UpdateAll() => GuiPass.Run();
}
