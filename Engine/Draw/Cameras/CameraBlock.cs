using System.Runtime.CompilerServices;

namespace Ombra;

/// <summary>Fills the block of values that shaders read of the view.</summary>
internal static class CameraBlock
{
    // OpenGL wants depth from -w to w where everybody else here has 0 to w.
    private static readonly Matrix4x4 Depth = new(
        1, 0, 0, 0,
        0, 1, 0, 0,
        0, 0, 2, 0,
        0, 0, -1, 1);

    /// <summary>The view of a camera, with fog and ambient light as they are now; gives its place among the values of the frame.</summary>
    internal static int Bind(Camera camera, RectI pixels)
    {
        var view = camera.ViewMatrix;
        Matrix4x4.Invert(view, out var place);
        return Bind(view, camera.Projection, place.Translation, pixels.Width, pixels.Height);
    }

    /// <summary>Goes back to a view that was bound earlier in the frame.</summary>
    internal static void Bind(int place) => Graphics.Gpu.Bind(GpuBlock.Camera, place, Unsafe.SizeOf<CameraValues>());

    /// <summary>Pixels from the bottom left; nothing is cut off in depth.</summary>
    internal static void BindFlat(int width, int height) => Bind(Matrix4x4.Identity, new Matrix4x4(
        2f / width, 0, 0, 0,
        0, 2f / height, 0, 0,
        0, 0, 0, 0,
        -1, -1, 0.5f, 1), default, width, height);

    /// <summary>Vertices say themselves where on the target they are, from -1 to 1.</summary>
    internal static void BindPlain(int width, int height) => Bind(Matrix4x4.Identity, Matrix4x4.Identity, default, width, height);

    internal static int Bind(in Matrix4x4 view, in Matrix4x4 projection, Vector3 eye, float width, float height)
    {
        var clip = projection * Depth;
        var values = new CameraValues
        {
            View = view,
            Projection = clip,
            ViewProjection = view * clip,
            Eye = new Vector4(eye, (float)Clock.Now),
            Viewport = new Vector4(width, height, 1 / width, 1 / height),
            FogColor = SceneLook.FogColor.ToVector(),
            Fog = new Vector4(SceneLook.Fog ? 1 + (int)SceneLook.FogMode : 0, SceneLook.FogStart, SceneLook.FogEnd, SceneLook.FogDensity),
            Sky = SceneLook.Sky.ToVector(),
            Equator = SceneLook.Equator.ToVector(),
            Ground = SceneLook.Ground.ToVector(),
            Detail = new Vector4(Math.Max(1, Graphics.SkinWeights), 0, 0, 0),
        };
        var place = FrameValues.Add(values);
        Bind(place);
        return place;
    }
}
