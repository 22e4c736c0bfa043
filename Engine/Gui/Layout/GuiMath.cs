namespace Ombra;

/// <summary>Between window pixels and rectangles. The cameras are ignored: a GUI's world units are window pixels.</summary>
public static class GuiMath
{
    /// <summary>A window pixel in the rectangle's own space; false when the node has no inverse, as with a scale of 0.</summary>
    public static bool ScreenToLocal(RectNode node, Vector2 pixel, Camera? ignored, out Vector2 local)
    {
        var ok = Matrix4x4.Invert(node.Entity.ToWorld, out var toLocal);
        var point = ok ? Vector3.Transform(new Vector3(pixel, node.Entity.Position.Z), toLocal) : default;
        local = new Vector2(point.X, point.Y);
        return ok;
    }

    public static Vector2 ToScreen(Camera? ignored, Vector3 world) => new(world.X, world.Y);

    public static bool Contains(RectNode node, Vector2 pixel, Camera? ignored) =>
        ScreenToLocal(node, pixel, ignored, out var local) && node.Rect.Contains(local);
}
