namespace Ombra;

/// <summary>From window pixels to rectangles. A GUI's world units are window pixels.</summary>
public static class GuiMath
{
    /// <summary>A window pixel in the rectangle's own space; false when the node has no inverse, as with a scale of 0.</summary>
    public static bool ScreenToLocal(RectNode node, Vector2 pixel, out Vector2 local)
    {
        var ok = Matrix4x4.Invert(node.Entity.ToWorld, out var toLocal);
        var point = ok ? Vector3.Transform(new Vector3(pixel, node.Entity.Position.Z), toLocal) : default;
        local = new Vector2(point.X, point.Y);
        return ok;
    }

    public static bool Contains(RectNode node, Vector2 pixel) =>
        ScreenToLocal(node, pixel, out var local) && node.Rect.Contains(local);
}
