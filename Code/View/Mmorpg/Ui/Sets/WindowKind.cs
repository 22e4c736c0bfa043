namespace Velquor.View;

/// <summary>How a window stacks, and whether Escape closes it.</summary>
public enum WindowKind
{
    Hud,
    Popup,
    Modal,
    Overlay,
}
