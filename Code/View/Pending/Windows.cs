namespace Velquor.View;

// Windows of the engine and their sets: signatures only.

public enum UiLayer
{
    HudStatic,
    HudDynamic,
    Windows,
    Overlay,
    Top,
}

public abstract class UiWindow : Component
{
    public UiWindowRoot? Root;
    public UiSetRoot? Set;
    public UiLayer Layer;
}

public sealed class PortBridgeWindow : UiWindow
{
    public CQ7UIBase? Port;
}

public sealed class UiSetRoot : Component
{
    public float DesignW = 1024;
    public RectNode?[] Layers = new RectNode?[5];
    public List<UiWindow> OpenWindows = [];
}

public sealed class UiHost : Component
{
    public static UiHost? Instance;

    public UiSetRoot? NativeSet;
}
