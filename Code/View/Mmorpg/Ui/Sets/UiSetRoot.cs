using System.Numerics;

namespace Velquor.View;

/// <summary>Holds the engine's windows of one set of windows: loads them, stacks those that are open and keeps their places.</summary>
public sealed partial class UiSetRoot : Component
{
    public const float DefaultDesignW = 1024;
    public const float DefaultDesignH = 768;

    /// <summary>The layer of everything that a set makes.</summary>
    public const int UiLayerIndex = Ombra.Layers.Gui;

    // What a canvas is high, whatever the window; a low one cuts it, and the game's screen has to fit into what is left.
    private static float CanvasHeight => VelquorCanvasScaler.RefH * Math.Min(1, Graphics.Height / VelquorCanvasScaler.MinH);

    private static int s_Instances;

    // By Key.
    private readonly Dictionary<string, UiWindow> _windows = new(StringComparer.Ordinal);

    /// <summary>The size that the windows are laid out for.</summary>
    public float DesignW { get; private set; } = DefaultDesignW;

    public float DesignH { get; private set; } = DefaultDesignH;

    /// <summary>Units of the canvas for one design pixel.</summary>
    public float DesignScale => CanvasHeight / DesignH;

    public UiSet Set { get; private set; }

    /// <summary>Whose places of windows are used.</summary>
    public CharacterContext Context { get; private set; } = CharacterContext.Current;

    /// <summary>Under which the windows stand, by <see cref="UiLayer"/>.</summary>
    public RectNode[] Layers { get; } = new RectNode[UiCanvases.LayerCount];

    /// <summary>How many sets were made before this one.</summary>
    public int InstanceIndex { get; private set; }

    public int WindowCount => _windows.Values.Count(static window => window);

    private IPlatformUi? Platform => PlatformUi.For(Set);

    /// <summary>Makes a set with its layers.</summary>
    /// <param name="set">Which windows.</param>
    /// <param name="context">The character whose places count; null for the present one.</param>
    /// <param name="layerParent">Where each layer stands; null or a null from it for the set's own object.</param>
    /// <param name="name">The object's name.</param>
    /// <param name="designW">The width that the windows are laid out for.</param>
    /// <param name="designH">The height.</param>
    public static UiSetRoot Create(UiSet set, CharacterContext? context = null, Func<UiLayer, RectNode?>? layerParent = null, string? name = null, float designW = 0, float designH = 0)
    {
        var root = new Entity(name ?? $"UiSet/{set}", null, rect: true, UiLayerIndex).Add<UiSetRoot>();
        root.Set = set;
        if (designW > 0 && designH > 0)
            (root.DesignW, root.DesignH) = (designW, designH);
        root.Context = context ?? CharacterContext.Current;
        root.Context.Set ??= root;
        root.InstanceIndex = s_Instances++;
        if (set == UiSet.Mobil)
            Isit(set);
        for (var i = 0; i < root.Layers.Length; i++)
            root.AddLayer((UiLayer)i, layerParent?.Invoke((UiLayer)i) ?? root.Entity.Rect!);
        root.Platform?.OnSetRootCreated(root.Entity);
        return root;
    }

    /// <summary>Has the layers follow another size; the windows keep their places.</summary>
    public void SetDesignSize(float width, float height)
    {
        if (!(width > 0 && height > 0))
            return;
        var isScaled = Num.Near(Layers[0].Entity.LocalScale.X, CanvasHeight / height);
        if (isScaled && Num.Near(width, DesignW) && Num.Near(height, DesignH))
            return;
        (DesignW, DesignH) = (width, height);
        foreach (var layer in Layers)
            Size(layer);
    }

    /// <summary>Where a window belongs.</summary>
    public RectNode LayerFor(UiWindow window) => Layers[(int)window.Layer];

    /// <summary>The name under which a window is kept: its id, whose case does not count.</summary>
    public static string Key(string? id) => (id ?? "").ToLowerInvariant();

    /// <summary>The loaded window of an id.</summary>
    public UiWindow? Find(string? id)
    {
        // One that was never opened goes without a word.
        return _windows.GetValueOrDefault(Key(id)) is { Alive: true } window ? window : null;
    }

    public bool IsLoaded(string? id) => Find(id) != null;

    public bool IsOpen(string? id) => Find(id) is { IsOpen: true };

    protected override void OnDestroy()
    {
        ReleaseTemplates();
        if (Context.Set == this)
            Context.Set = null;
    }

    private void AddLayer(UiLayer layer, RectNode parent)
    {
        var rect = new Entity("Tasarım/" + UiCanvases.NameOf((int)layer), parent.Entity, rect: true, UiLayerIndex).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0.5f);
        Size(rect);
        var mark = rect.Entity.Add<UiSetLayer>();
        (mark.Owner, mark.Layer) = (this, layer);
        Layers[(int)layer] = rect;
    }

    private void Size(RectNode layer)
    {
        layer.Size = new Vector2(DesignW, DesignH);
        layer.Entity.LocalScale = new Vector3(DesignScale, DesignScale, 1);
    }
}
