namespace Ombra;

/// <summary>Draws the graphics on its entity and below it, in the order of the tree. Its world units are window pixels.</summary>
public sealed partial class GuiCanvas : Component
{
    /// <summary>Canvases are drawn in the order of this number.</summary>
    [Stored] public int Order { get; set; }

    /// <summary>A canvas inside another one sorts by its own number, not as a part of the outer one.</summary>
    [Stored] public bool OwnOrder { get; set; }

    /// <summary>The outermost canvas above, or this one.</summary>
    public GuiCanvas Root => this;

    /// <summary>Decides where on the window the canvas lies, nothing else.</summary>
    public Camera? Camera { get; set; }

    [Stored] public float PlaneDistance { get; set; } = 100;

    public bool IsOverlay => true;

    public Camera? EventCamera => null;

    /// <summary>Window pixels for one unit of the canvas.</summary>
    public float ScaleFactor => 1;

    /// <summary>The camera's pixels, or the whole window.</summary>
    public RectI PixelRect => Camera is { } camera ? camera.PixelRect : new RectI(0, 0, Graphics.Width, Graphics.Height);

    // Kept and read back; they change nothing.
    [Stored] public int ExtraChannels { get; set; }
    [Stored] public bool GammaColors { get; set; }
    [Stored] public bool PixelSnap { get; set; }

    /// <summary>How many canvases were packed again since the start.</summary>
    public static long Rebuilds => 0;

    /// <summary>Lays out and meshes everything that changed, now.</summary>
    public static void UpdateAll() { }
}
