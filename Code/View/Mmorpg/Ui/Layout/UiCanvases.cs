using System.Numerics;

namespace Velquor.View;

/// <summary>The canvases of the windows, one for each <see cref="UiLayer"/>.</summary>
public sealed class UiCanvases
{
    public const int LayerCount = 5;

    /// <summary>The canvas of the texts in the world, which lies behind all others.</summary>
    public const string WorldTextName = "WorldText";
    public const int WorldTextOrder = 100;

    private static readonly string[] s_Names = ["HudStatic", "HudDynamic", "Windows", "Overlay", "Top"];
    private static readonly int[] s_Orders = [120, 130, 140, 150, 160];

    private Camera? _cam;
    private float _plane = -1;

    public GuiCanvas[] Canvas { get; } = new GuiCanvas[LayerCount];

    /// <summary>What stands on the game's screen, counted from its bottom left.</summary>
    public RectNode[] Port { get; } = new RectNode[LayerCount];

    /// <summary>What fills the canvas.</summary>
    public RectNode[] Widgets { get; } = new RectNode[LayerCount];

    public bool Enabled { get; private set; } = true;

    /// <summary>Makes the canvases below a parent.</summary>
    public static UiCanvases Create(Entity parent, int uiLayer)
    {
        var canvases = new UiCanvases();
        for (var i = 0; i < LayerCount; i++)
            canvases.Add(i, new Entity(s_Names[i], parent, rect: true, uiLayer));
        return canvases;
    }

    public static string NameOf(int layer) => s_Names[layer];

    public static int OrderOf(int layer) => s_Orders[layer];

    /// <summary>Has the canvases lie where a camera draws.</summary>
    public void SyncCamera(Camera? camera, float plane)
    {
        if (ReferenceEquals(camera, _cam) && plane == _plane)
            return;
        (_cam, _plane) = (camera, plane);
        foreach (var canvas in Canvas)
            (canvas.Camera, canvas.PlaneDistance) = (camera, plane);
    }

    /// <summary>Gives the game's screen its size and scale on all canvases.</summary>
    public void SyncPortScreens(Vector2 size, Vector3 scale)
    {
        foreach (var port in Port)
        {
            (port.Pos, port.Size) = (default, size);
            port.Entity.LocalScale = scale;
        }
    }

    /// <summary>Shows or hides everything.</summary>
    public void SetEnabled(bool on)
    {
        Enabled = on;
        foreach (var canvas in Canvas)
            canvas.Enabled = on;
    }

    private void Add(int layer, Entity entity)
    {
        var canvas = Canvas[layer] = entity.Add<GuiCanvas>();
        (canvas.Order, canvas.GammaColors) = (s_Orders[layer], true);
        entity.Add<VelquorCanvasScaler>();
        entity.Add<GuiHits>();

        var port = Port[layer] = new Entity("Port", entity, rect: true).Rect!;
        port.AnchorMin = port.AnchorMax = port.Pivot = default;
        var widgets = Widgets[layer] = new Entity("Widgets", entity, rect: true).Rect!;
        widgets.Fill();
    }
}
