using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

/// <summary>A window of the engine. It stands on the window's root, is bound once to the set that holds it, and then opens and closes.</summary>
public abstract partial class UiWindow : Component
{
    private static readonly int s_mkEtkin88 = Profiler.Marker("Velquor.Ac.Etkinles"); // In English: "active".
    private static readonly int s_mkSet88 = Profiler.Marker("Velquor.Ac.SetAcildi");
    private static readonly int s_mkKendi88 = Profiler.Marker("Velquor.Ac.OnOpened"); // In English: "own".

    private List<Action>? _unwatch;
    private bool _bound;

    /// <summary>What the window's template says of it as a whole; null for a window that was built without one.</summary>
    public UiWindowRoot? Root { get; private set; }

    /// <summary>The set that holds the window.</summary>
    public UiSetRoot? Set { get; private set; }

    public new WindowId Id { get; private set; }

    /// <summary>Under which the set keeps the window.</summary>
    internal string Key { get; set; } = "";

    public WindowKind Kind { get; private set; } = WindowKind.Popup;

    /// <summary>Whose places of the window are kept.</summary>
    public WindowScope Scope { get; private set; }

    /// <summary>Where it stacks; follows from <see cref="Kind"/>.</summary>
    public UiLayer Layer { get; private set; } = UiLayer.Windows;

    public RectNode Rect => Entity.Rect!;

    public bool IsOpen => Entity.Active;

    /// <summary>Whose window it is.</summary>
    public CharacterContext Context => Set?.Context ?? CharacterContext.Current;

    /// <summary>How much smaller a narrow screen makes the window than it was drawn. Its texts follow, or they would leave their boxes.</summary>
    public float ScreenShare { get; set; } = 1;

    /// <summary>Whether the window always has the size of its layer.</summary>
    public virtual bool FillsLayer => false;

    /// <summary>Whether it stays in front of windows that open later.</summary>
    public virtual bool IsAlwaysTop => Root && (Root.style & UISTYLE_ALWAYSTOP) != 0;

    /// <summary>Whether it hangs on something in the world, and so lies behind all others of its layer.</summary>
    public virtual bool IsWorldAnchored => false;

    /// <summary>Whether players click on it, so that a press right after it has closed by itself may still be for it.</summary>
    protected virtual bool IsClicked => true;

    /// <summary>The kind that the UISTYLE_ bits of a layout stand for.</summary>
    public static WindowKind KindOf(uint style)
    {
        const uint hud = UISTYLE_FOCUS_UNABLE | UISTYLE_HIDE_UNABLE;
        return (style & UISTYLE_MODAL) != 0 ? WindowKind.Modal : (style & hud) == hud ? WindowKind.Hud : WindowKind.Popup;
    }

    /// <summary>Binds the window to a set.</summary>
    public void Attach(UiSetRoot set, UiWindowRoot? root)
    {
        (Set, Root) = (set, root);
        Id = new WindowId(root ? root.windowId : Name.ToLowerInvariant());
        Kind = KindOf(root ? root.style : 0);
        Scope = root ? root.scope : WindowScope.Character;
        Layer = LayerOf(Kind);
        if (_bound)
            return;
        _bound = true;
        IndexNodes();
        OnBind();
    }

    /// <summary>Changes how the window stacks, which may move it to another layer.</summary>
    public void SetKind(WindowKind kind)
    {
        if (kind == Kind)
            return;
        Kind = kind;
        Layer = LayerOf(kind);
        Set?.Relayer(this);
    }

    /// <summary>Opens the window, or brings an open one to the front.</summary>
    public virtual void Open()
    {
        using (VelquorMarkers.Sample(s_mkEtkin88))
            Entity.Active = true;
        using (VelquorMarkers.Sample(s_mkSet88))
            Set?.OnWindowOpened(this);
        using (VelquorMarkers.Sample(s_mkKendi88))
            OnOpened();
    }

    public virtual void Close()
    {
        if (!IsOpen)
            return;
        OnClosed();
        if (IsClicked)
            GuiEvents.Current?.Closes(Entity);
        Entity.Active = false;
        Set?.OnWindowClosed(this);
    }

    public void Toggle()
    {
        if (IsOpen)
            Close();
        else
            Open();
    }

    public virtual void Focus() => Set?.BringToFront(this);

    /// <summary>Offers the window the Escape key; true when it used it.</summary>
    public virtual bool OnEscape()
    {
        if (!IsOpen || Kind is not (WindowKind.Popup or WindowKind.Modal))
            return false;
        Close();
        return true;
    }

    /// <summary>Calls back whenever something of the character changes, until the window is destroyed.</summary>
    public void Watch(string topic, Action onChanged) => (_unwatch ??= []).Add(Context.Watch(topic, onChanged));

    /// <summary>Puts the window at a place that counts from the edges of the screen, and keeps it there for the next time.</summary>
    public void Dock(Edge edge, float nx, float ny, float ox, float oy) => Set?.DockWindow(this, new Dock(edge, new(nx, ny), new(ox, oy)));

    /// <summary>Called once, when the nodes can be found.</summary>
    protected virtual void OnBind()
    {
    }

    protected virtual void OnOpened()
    {
    }

    protected virtual void OnClosed()
    {
    }

    protected override void OnDestroy()
    {
        foreach (var unwatch in _unwatch ?? [])
            unwatch();
        _unwatch = null;
        Set?.OnWindowDestroyed(this);
    }

    private static UiLayer LayerOf(WindowKind kind) => kind switch
    {
        WindowKind.Hud => UiLayer.HudDynamic,
        WindowKind.Overlay => UiLayer.Overlay,
        _ => UiLayer.Windows,
    };
}
