using System.Numerics;

namespace Velquor.View;

/// <summary>Covers the screen while a finger drags something, but for the surroundings of that finger and the joystick, which belongs to another one.</summary>
public sealed class UiDragBlocker81 : Component, IHitFilter
{
    // Of the window's height.
    private const float Surroundings = 0.07f;

    /// <summary>The finger; without one nothing is covered. In English: "finger".</summary>
    public PointerEvent? Parmak;

    public static UiDragBlocker81 Create(RectNode layer)
    {
        var rect = new Entity("SürüklemeEngeli", layer.Entity, rect: true, UiSetRoot.UiLayerIndex).Rect!;
        rect.Fill();
        rect.Entity.Add<GuiImage>().Color = Color.Clear;
        return rect.Entity.Add<UiDragBlocker81>();
    }

    public bool Accepts(Vector2 pixel) =>
        Parmak != null && Vector2.Distance(pixel, Parmak.Position) > Surroundings * AppWindow.Size.Height && !IsJoystick(pixel);

    private static bool IsJoystick(Vector2 pixel) => TouchInput.Overlay is { } overlay && overlay.Hit(pixel, out var joystick) && joystick;
}
