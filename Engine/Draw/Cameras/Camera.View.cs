namespace Ombra;

public sealed partial class Camera
{
    /// <summary>Holds instead of the entity's place.</summary>
    public Matrix4x4? ViewOverride { get; set; }

    /// <summary>Holds instead of the camera's own numbers; depth runs from 0 to w.</summary>
    public Matrix4x4? ProjectionOverride { get; set; }

    /// <summary>From the world to the camera, which looks along +z; a scale of the entity changes nothing.</summary>
    public Matrix4x4 ViewMatrix
    {
        get
        {
            if (ViewOverride is { } view)
                return view;
            var turn = Quaternion.Conjugate(Entity.Rotation);
            return Matrix4x4.CreateTranslation(-Entity.Position) * Matrix4x4.CreateFromQuaternion(turn);
        }
    }

    public Matrix4x4 Projection
    {
        get
        {
            if (ProjectionOverride is { } projection)
                return projection;
            var pixels = PixelRect;
            var aspect = pixels.Height > 0 && pixels.Width > 0 ? (float)pixels.Width / pixels.Height : 1;
            // Numbers that give no picture may stand for a moment while code sets them one by one.
            float near = Math.Max(Near, Ortho ? float.MinValue : 1e-4f), far = Math.Max(Far, near + Math.Max(1e-3f, MathF.Abs(near) * 1e-3f));
            return Ortho
                ? Matrix4x4.CreateOrthographicLeftHanded(Math.Max(OrthoSize, 1e-4f) * 2 * aspect, Math.Max(OrthoSize, 1e-4f) * 2, near, far)
                : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(float.DegreesToRadians(Math.Clamp(Fov, 0.01f, 179)), aspect, near, far);
        }
    }

    /// <summary><see cref="View"/> in pixels of the window, or of the target.</summary>
    public RectI PixelRect
    {
        get
        {
            var (width, height) = Target ? (Target.Width, Target.Height) : (Graphics.Width, Graphics.Height);
            int x = (int)MathF.Round(View.X * width), y = (int)MathF.Round(View.Y * height);
            return new RectI(x, y, (int)MathF.Round(View.Max.X * width) - x, (int)MathF.Round(View.Max.Y * height) - y);
        }
    }

    public Frustum Frustum => new(ViewMatrix * Projection);

    /// <summary>Where a point of the world is seen: x and y from 0 to 1, z its depth, which is 0 or less behind the camera.</summary>
    public Vector3 ToViewport(Vector3 world)
    {
        var view = Vector3.Transform(world, ViewMatrix);
        var clip = Vector4.Transform(view, Projection);
        // On the plane of the eye there is no place; the depth says so.
        var w = clip.W == 0 ? 1 : clip.W;
        return new Vector3(0.5f + clip.X / w / 2, 0.5f + clip.Y / w / 2, view.Z);
    }

    /// <summary>Like <see cref="ToViewport"/>, with x and y in pixels of the window or target.</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var place = ToViewport(world);
        var pixels = PixelRect;
        return new Vector3(pixels.X + place.X * pixels.Width, pixels.Y + place.Y * pixels.Height, place.Z);
    }
}
