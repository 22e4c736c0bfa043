namespace Ombra;

/// <summary>A slice of the view as the sun sees it, with what casts shadows on it. Places count in the sun's space: z runs along its rays.</summary>
internal sealed class ShadowCascade
{
    // The radius grows in such steps only, or rounding would change the size of the texels from frame to frame.
    private const float RadiusStep = 0.25f;

    private readonly DrawQueue queue = new();
    private int view;

    // The box around the slice; it is narrower than the ball, and nothing beside it can cast on the slice.
    private Box slice;

    internal List<Renderer> Casters { get; } = [];

    /// <summary>The ball around the slice. Its size stays when the camera turns and it moves by whole texels, so edges do not crawl.</summary>
    internal Vector3 Center { get; private set; }
    internal float Radius { get; private set; }

    internal void Fit(in Matrix4x4 clipToView, in Matrix4x4 viewToSun, float from, float to, int texels, int margin)
    {
        Casters.Clear();
        Span<Vector3> corners = stackalloc Vector3[8];
        Vector3 middle = default;
        for (var i = 0; i < corners.Length; i++)
        {
            corners[i] = OnEdge(clipToView, (i & 1) == 0 ? -1 : 1, (i & 2) == 0 ? -1 : 1, i < 4 ? from : to);
            middle += corners[i] / corners.Length;
        }
        // A slice widens, so the smallest ball lies nearer to its far end.
        var widening = (corners[4] - middle).LengthSquared() - (corners[0] - middle).LengthSquared();
        middle.Z = Math.Min(to, middle.Z + widening / (2 * (to - from)));

        float radius = 0;
        foreach (ref var corner in corners)
        {
            radius = Math.Max(radius, Vector3.Distance(corner, middle));
            corner = Vector3.Transform(corner, viewToSun);
        }
        Radius = MathF.Ceiling(radius / RadiusStep) * RadiusStep * texels / (texels - 2 * margin);
        var texel = 2 * Radius / texels;
        Center = Vector3.Round(Vector3.Transform(middle, viewToSun) / texel) * texel;
        slice = Box.Around(corners);
        slice = slice with { Half = slice.Half + new Vector3(margin * texel) };
    }

    /// <summary>Factors and offsets from the sun's x and y to a square of the map.</summary>
    internal Vector4 ToMap(RectI square, int width, int height)
    {
        var map = new Vector2(width, height);
        var factor = new Vector2(square.Width / (2 * Radius)) / map;
        var offset = new Vector2(square.X + square.Width / 2f, square.Y + square.Height / 2f) / map - new Vector2(Center.X, Center.Y) * factor;
        return new Vector4(factor, offset.X, offset.Y);
    }

    internal bool Touches(in Box box)
    {
        var apart = Vector3.Abs(box.Center - slice.Center) - box.Half - slice.Half;
        return apart.X <= 0 && apart.Y <= 0 && box.Min.Z <= slice.Max.Z;
    }

    internal void Prepare(CameraDrawing drawing, in Matrix4x4 turn, float near, float far)
    {
        queue.Clear();
        var place = new DrawPlace(drawing, queue, 0, ShaderVariant.Caster);
        foreach (var caster in Casters)
            caster.Emit(place);
        Casters.Clear();
        queue.Prepare();
        var projection = Matrix4x4.CreateOrthographicLeftHanded(2 * Radius, 2 * Radius, near, far);
        view = CameraBlock.Bind(turn * Matrix4x4.CreateTranslation(-Center.X, -Center.Y, 0), projection, drawing.Eye, 1, 1);
    }

    internal void Draw()
    {
        CameraBlock.Bind(view);
        queue.Draw(0, DrawQueue.LastQueue);
        queue.Clear();
    }

    // The point at a depth on an edge of the view.
    private static Vector3 OnEdge(in Matrix4x4 clipToView, float x, float y, float depth)
    {
        Vector4 a = Vector4.Transform(new Vector4(x, y, 0, 1), clipToView), b = Vector4.Transform(new Vector4(x, y, 0.5f, 1), clipToView);
        Vector3 first = (a / a.W).AsVector3(), second = (b / b.W).AsVector3();
        return first + (second - first) * ((depth - first.Z) / (second.Z - first.Z));
    }
}
