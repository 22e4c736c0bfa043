using System.Numerics;

namespace Velquor.View;

/// <summary>Moves a window by a handle, but never out of the screen.</summary>
public sealed class UiWindowDrag : Component, IPointerDown, IDragBegin, IDrag, IDragEnd
{
    private UiWindow? _w;

    // Where the window and the pointer were when the drag began, as their layer counts.
    private Vector2 _start, _pressLocal;

    /// <summary>The window only goes to the side. In English: "horizontal only".</summary>
    public bool YalnizYatay;

    // In English: "is being carried".
    public bool Tasiniyor { get; private set; }

    /// <summary>Makes an object the handle of a window; without one it is the window itself.</summary>
    public static UiWindowDrag Attach(UiWindow window, Entity? handle)
    {
        if (!handle)
            handle = window.Entity;
        var drag = handle.GetOrAdd<UiWindowDrag>();
        drag._w = window;
        if (!handle.Get<GuiGraphic>())
            handle.Add<GuiImage>().Color = Color.Clear;
        return drag;
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (_w)
            _w.Focus();
    }

    public void OnDragBegin(PointerEvent e)
    {
        if (!_w || _w.Kind == WindowKind.Hud || e.Button != PointerButton.Left || !TryPoint(e.Position, out _pressLocal))
            return;
        (_start, Tasiniyor) = (_w.Rect.Pos, true);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!Tasiniyor || !_w || _w.Set is not { } set || !TryPoint(e.Position, out var point))
            return;
        var size = _w.Rect.Rect.Size * Vector2.Abs(new Vector2(_w.Entity.LocalScale.X, _w.Entity.LocalScale.Y));
        var wanted = _start + point - _pressLocal;
        _w.Rect.Pos = new Vector2(
            Math.Clamp(wanted.X, 0, Math.Max(0, set.DesignW - size.X)),
            YalnizYatay ? _start.Y : Math.Clamp(wanted.Y, -Math.Max(0, set.DesignH - size.Y), 0));
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (!Tasiniyor)
            return;
        Tasiniyor = false;
        if (!_w || _w.Rect.Pos == _start)
            return;
        _w.Set?.OnUserMoved(_w);
        (_w as PortBridgeWindow)?.OnDragged();
    }

    private bool TryPoint(Vector2 pixel, out Vector2 point)
    {
        point = default;
        return _w?.Entity.Parent?.Rect is { } layer && GuiMath.ScreenToLocal(layer, pixel, out point);
    }
}
