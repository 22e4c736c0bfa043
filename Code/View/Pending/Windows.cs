namespace Velquor.View;

// What the engine's windows are made of besides: signatures only.

public sealed class UiSlot : Component;

public sealed class UiSlotGrid : Component;

public sealed class PortListRow : Component;

/// <summary>Makes a window its own handle.</summary>
public sealed class UiWindowDrag : Component
{
    public static UiWindowDrag? Attach(UiWindow window, Entity? handle) => null;
}

/// <summary>Gives the game's window the taps on its background.</summary>
public sealed class PortTapForwarder : Component
{
    public PortBridgeWindow? Window;
}

/// <summary>Keeps the caret of a box on its line.</summary>
public sealed class UiImlecEsitle : Component
{
    public static void Kur(GuiInput? field)
    {
    }
}

/// <summary>Translates the labels of a window for small screens.</summary>
public static class MobilEtiketDil
{
    public static void Attach(Entity root)
    {
    }
}
