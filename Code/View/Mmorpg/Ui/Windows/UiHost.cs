namespace Velquor.View;

/// <summary>Hosts everything that the engine shows of the windows: the canvases, the windows of the engine, toasts and tooltips.</summary>
/// <remarks>The game's windows reach it through <see cref="UiHostLink"/>, the game's procedures through the hooks that it installs.</remarks>
[Order(late: -90)]
public sealed partial class UiHost : Component, IUiHost
{
    /// <summary>The HUD's frame, as wide as on the screens for which it was drawn.</summary>
    public const float HudAspect = 4f / 3;

    public static UiHost? Instance { get; private set; }

    public UiCanvases Canvases { get; private set; } = null!;

    public TooltipHost Tooltips { get; private set; } = null!;

    public Toast Toasts { get; private set; } = null!;

    public VelquorEventSystem Events { get; private set; } = null!;

    /// <summary>The engine's windows, null until <see cref="EnsureNativeSet"/>.</summary>
    public UiSetRoot? NativeSet { get; private set; }

    public bool HasOpenWindow => NativeSet && NativeSet.HasOpenWindow;

    public int OpenWindowCount => NativeSet ? NativeSet.OpenWindows.Count(static window => window.Kind != WindowKind.Hud) : 0;

    /// <summary>The host; made below an owner when there is none.</summary>
    public static UiHost Ensure(Entity owner, int uiLayer)
    {
        if (Instance)
            return Instance;
        var host = new Entity("UiHost", owner, rect: true, uiLayer).Add<UiHost>();
        host.Init(uiLayer);
        return host;
    }

    /// <summary>The engine's windows, made at the first call. From then on the game's windows show as windows of the engine.</summary>
    public UiSetRoot EnsureNativeSet()
    {
        if (NativeSet)
            return NativeSet;
        var set = UiSets.Current;
        NativeSet = UiSetRoot.Create(set, CharacterContext.Current, layer => Canvases.Widgets[(int)layer], $"UiSet/{set}", VirtualScreen.VirtualW, VirtualScreen.VirtualH);
        PortBridge.Install(NativeSet);
        return NativeSet;
    }

    protected override void OnDestroy()
    {
        if (!ReferenceEquals(Instance, this))
            return;
        Instance = null;
        RemoveHooks();
        WindowLayoutStore.Instance.Flush();
        if (NativeSet is null)
            return;
        PortBridge.Uninstall();
        NativeSet.Entity.Destroy();
        NativeSet = null;
    }

    private void Init(int uiLayer)
    {
        Instance = this;
        Canvases = UiCanvases.Create(Entity, uiLayer);
        var safe = new Entity("SafeArea", Canvases.Widgets[(int)UiLayer.HudStatic].Entity, rect: true, uiLayer).Add<SafeArea>();
        safe.hudFrame = true;
        var overlay = Canvases.Widgets[(int)UiLayer.Overlay];
        Tooltips = TooltipHost.Create(overlay, uiLayer);
        Toasts = Toast.Create(overlay, uiLayer);
        Events = VelquorEventSystem.Ensure(Entity, uiLayer);
        InstallHooks();
        safe.Refresh();
        RelayoutHud();
    }
}
