using System.Numerics;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>Draws models without a graphics card and without perspective, on a clear ground. It looks along z, with y up.</summary>
internal sealed class Photo(Palette palette, int width, int height)
{
    private const float CardCutOff = .1f;

    private static readonly Vector3 s_sun = Unit(new Vector3(-.5f, .65f, -.57f));

    private readonly float[] _depth = [.. Enumerable.Repeat(float.MaxValue, width * height)];

    public Pixmap Picture { get; } = new(width, height);

    /// <summary>1 is the light of icons, which are brighter than the world.</summary>
    public float Brightness { get; init; } = 1;

    /// <summary>Leaves out the backs of triangles, as the game does unless a part is double-sided.</summary>
    public bool FrontsOnly { get; init; }

    /// <summary>A model, turned, so that it fills a share of a square picture. With a yaw of 180 it faces the viewer.</summary>
    public static Pixmap Of(KitMesh model, Palette palette, Matrix4x4 turn, int size, float fill = .85f)
    {
        var turned = new KitMesh().Add(model, turn);
        var (low, high) = turned.Bounds;
        var photo = new Photo(palette, size, size);
        photo.Draw(turned, (low + high).AsVector2() / 2, size * fill / MathF.Max(high.X - low.X, high.Y - low.Y));
        return photo.Picture;
    }

    /// <summary>Adds a mesh to the picture.</summary>
    /// <param name="mesh">What is seen.</param>
    /// <param name="middle">The place that lies in the middle of the picture.</param>
    /// <param name="pixelsAMetre">How large it is.</param>
    public void Draw(KitMesh mesh, Vector2 middle, float pixelsAMetre)
    {
        var toPixels = Matrix4x4.CreateTranslation(-middle.X, -middle.Y, 0) * Matrix4x4.CreateScale(pixelsAMetre, -pixelsAMetre, 1)
            * Matrix4x4.CreateTranslation(width / 2f - .5f, height / 2f - .5f, 0);
        for (var i = 0; i < mesh.Corners.Count; i += 3)
            Draw(InPixels(i), InPixels(i + 1), InPixels(i + 2));

        Corner InPixels(int index) => mesh.Corners[index] with { Position = Vector3.Transform(mesh.Corners[index].Position, toPixels) };
    }

    private static float Area(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    private void Draw(Corner a, Corner b, Corner c)
    {
        var area = Area(a.Position, b.Position, c.Position);
        if (area == 0 || area < 0 && FrontsOnly && !a.Paint.IsCard)
            return;
        var low = Vector3.Min(a.Position, Vector3.Min(b.Position, c.Position));
        var high = Vector3.Max(a.Position, Vector3.Max(b.Position, c.Position));
        var texture = a.Paint.HasOwnTexture ? palette.Picture(a.Paint.Texture) : null;
        for (var y = (int)MathF.Max(low.Y, 0); y <= MathF.Min(high.Y, height - 1); y++)
        {
            for (var x = (int)MathF.Max(low.X, 0); x <= MathF.Min(high.X, width - 1); x++)
            {
                var pixel = new Vector3(x, y, 0);
                var shares = new Vector3(Area(pixel, b.Position, c.Position), Area(a.Position, pixel, c.Position),
                    Area(a.Position, b.Position, pixel)) / area;
                var depth = Vector3.Dot(shares, new Vector3(a.Position.Z, b.Position.Z, c.Position.Z));
                if (!Vector3.GreaterThanOrEqualAll(shares, new Vector3(-1e-4f)) || depth >= _depth[y * width + x])
                    continue;
                var (u, v) = (Vector3.Dot(shares, new Vector3(a.U, b.U, c.U)), Vector3.Dot(shares, new Vector3(a.V, b.V, c.V)));
                var color = texture?.At(a.Paint.Uv(u, v)) ?? new Vector4(a.Paint.Shaded(v), 1);
                if (color.W < CardCutOff)
                    continue;
                _depth[y * width + x] = depth;
                var light = a.Paint.Kind == PaintKind.Lamp
                    ? Vector3.One : Light(Unit(a.Normal * shares.X + b.Normal * shares.Y + c.Normal * shares.Z));
                Picture[x, y] = new Vector4(color.AsVector3() * light, 1);
            }
        }
    }

    // A cool sky, a warm sun from the upper left, and a pale rim on the other side.
    private Vector3 Light(Vector3 normal) => Brightness * (new Vector3(.72f, .76f, .84f)
        + new Vector3(.75f, .62f, .42f) * Ease(0, .9f, Vector3.Dot(normal, s_sun)) + new Vector3(.5f, .65f, .8f) * Ease(.6f, 1, normal.X));
}
