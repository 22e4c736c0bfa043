namespace Velquor.View;

/// <summary>The layers of the screen, the front one last.</summary>
public enum UiLayer
{
    HudStatic,
    HudDynamic,
    Windows,
    Overlay,
    Top,
}
