namespace Ombra;

/// <summary>
/// The sun's shadow map for the main camera. The view is cut into cascades by depth; each has a square of the map, and all share one
/// direction and one range of depth, so a pixel finds its place with one multiplication.
/// </summary>
internal static class SunShadow
{
    // How far towards the sun a thing may stand and still cast into the view.
    private const float CasterReach = 150;

    // Shadows fade out over this last share of their distance.
    private const float FadingShare = 0.15f;

    // Cascades end at the distance times (number / count) to this power: near ones are short, and so sharp.
    private const float SplitPower = 1.6f;

    // Texels around each square that soft shadows may read.
    private const int Margin = 3;

    private static readonly ShadowCascade[] Cascades = [new(), new(), new(), new()];
    private static GpuHandle? target, texture;
    private static Matrix4x4 turn;
    private static Plane end;
    private static int count, side;
    private static (int Width, int Height) size, made;
    private static float near, far;

    /// <summary>Whether the settings ask for shadows.</summary>
    internal static bool Wanted => Graphics.ShadowMap > 0 && Graphics.ShadowDistance > 0;

    /// <summary>What the shader of a thing in reach of the shadows must be.</summary>
    internal static ShaderVariant Receiver => Graphics.SoftShadows ? ShaderVariant.Shadows | ShaderVariant.SoftShadows : ShaderVariant.Shadows;

    internal static GpuTexture Map => new(texture!.Name, default, Array: false, Compares: true);

    /// <summary>Lays the cascades over a camera's view and tells shaders of them; false when there are no shadows.</summary>
    internal static bool Begin(Camera camera, Vector3 rays, ref LightValues values)
    {
        var view = camera.ViewMatrix;
        var distance = Math.Min(Graphics.ShadowDistance, camera.Far);
        if (!Wanted || !Matrix4x4.Invert(view, out var place) || !Matrix4x4.Invert(camera.Projection, out var back))
            return false;
        count = Graphics.ShadowCascades;
        side = Math.Max(4 * Margin, count == 1 ? Graphics.ShadowMap : Graphics.ShadowMap / 2);
        size = (count > 1 ? 2 * side : side, count > 2 ? 2 * side : side);
        turn = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Num.Look(rays, Vector3.UnitY)));
        end = new Plane(view.M13, view.M23, view.M33, view.M43 - distance);

        (near, far) = (float.MaxValue, float.MinValue);
        values.CascadeEnds = new Vector4(float.MaxValue);
        for (var i = 0; i < count; i++)
        {
            var cascade = Cascades[i];
            cascade.Fit(back, place * turn, Split(i) * distance, Split(i + 1) * distance, side, Margin);
            (near, far) = (Math.Min(near, cascade.Center.Z - cascade.Radius - CasterReach), Math.Max(far, cascade.Center.Z + cascade.Radius));
            if (i < count - 1)
                values.CascadeEnds[i] = Split(i + 1) * distance;
            values.Cascades[i] = cascade.ToMap(Square(i), size.Width, size.Height);
        }
        values.ToSun = turn * Matrix4x4.CreateTranslation(0, 0, -near) * Matrix4x4.CreateScale(1, 1, 1 / (far - near));
        values.ShadowFade = new Vector4(1 / (distance * FadingShare), 1 - 1 / FadingShare, 0.5f / size.Width, 0.5f / size.Height);
        return true;
    }

    /// <summary>Whether any of a box lies within the distance of the shadows.</summary>
    internal static bool Reaches(in Box box) => Plane.DotCoordinate(end, box.Center) < Vector3.Dot(Vector3.Abs(end.Normal), box.Half);

    /// <summary>Takes a renderer into the cascades on which its shadow may fall.</summary>
    internal static void Offer(Renderer renderer, in Box box)
    {
        var inSun = box.Transformed(turn);
        if (inSun.Max.Z < near)
            return;
        var casts = false;
        for (var i = 0; i < count; i++)
        {
            if (!Cascades[i].Touches(inSun))
                continue;
            Cascades[i].Casters.Add(renderer);
            casts = true;
        }
        if (casts)
            Profiler.Count(Counter.ShadowCasters);
    }

    internal static void Draw(CameraDrawing drawing)
    {
        // All values first, so that the card gets them in one piece.
        for (var i = 0; i < count; i++)
            Cascades[i].Prepare(drawing, turn, near, far);
        var map = Open();
        Graphics.Gpu.SetTarget(map, new RectI(0, 0, size.Width, size.Height), writesAlpha: false);
        Graphics.Gpu.Clear(null, depth: true);
        for (var i = 0; i < count; i++)
        {
            Graphics.Gpu.SetTarget(map, Square(i), writesAlpha: false);
            Cascades[i].Draw();
        }
    }

    /// <summary>Gives the map's memory back while the settings want no shadows.</summary>
    internal static void Sweep()
    {
        if (!Wanted)
            Free();
    }

    private static float Split(int cascade) => MathF.Pow((float)cascade / count, SplitPower);

    private static RectI Square(int cascade) => new(cascade % 2 * side, cascade / 2 * side, side, side);

    private static int Open()
    {
        if (target is { Current: true } && made == size)
            return target.Name;
        Free();
        var gpu = Graphics.Gpu;
        target = new GpuHandle(gpu, GpuKind.Target, gpu.CreateDepthTarget(size.Width, size.Height, out var depth), 4L * size.Width * size.Height);
        texture = new GpuHandle(gpu, GpuKind.Texture, depth);
        made = size;
        return target.Name;
    }

    private static void Free()
    {
        target?.Dispose();
        texture?.Dispose();
        (target, texture) = (null, null);
    }
}
