namespace Ombra;

// What the camera sees.
internal sealed partial class CameraDrawing
{
    // The share of the picture's height that one unit takes, at a distance of 1 unless the view is parallel.
    private float unit;

    private void Measure(Camera camera)
    {
        Matrix4x4.Invert(camera.ViewMatrix, out var place);
        Eye = place.Translation;
        Forward = Vector3.Normalize(new Vector3(place.M31, place.M32, place.M33));
        unit = camera.Projection.M22 / 2;
    }

    private void Gather(Camera camera)
    {
        var frustum = camera.Frustum;
        // Canvases are drawn on their own, so nothing on their layer belongs to the world.
        var mask = camera.Mask & ~(1u << Layers.Gui);
        if (mask == 0)
            return;

        var renderers = Renderer.Shown;
        for (var i = 0; i < renderers.Count; i++)
        {
            if (renderers.Items[i] is not { Off: false } renderer || (mask >> renderer.Entity.Layer & 1) == 0)
                continue;
            var box = renderer.WorldBox;
            bool seen = frustum.Touches(box), casts = lights.Shadows && renderer.Casts;
            if (!seen && !casts || TooFar(renderer, box))
                continue;
            if (seen)
                renderer.Show(new DrawPlace(this, Queue, Distance(box.Center), lights.On(box, renderer.Receives)));
            if (seen && renderer is SkinnedRenderer { Mesh: not null })
                Profiler.Count(Counter.Skinned);
            if (casts)
                SunShadow.Offer(renderer, box);
        }
        foreach (ref readonly var draw in Ombra.Draw.Meshes)
        {
            if ((mask & draw.Layer) == 0 || draw.Only is not null && !ReferenceEquals(draw.Only, camera) || !frustum.Touches(draw.Box))
                continue;
            Queue.Add(draw.Item with { Variant = lights.On(draw.Box, receives: true) }, Distance(draw.Box.Center));
        }
    }

    private float Distance(Vector3 point) => Camera.SortByAxis || Camera.Ortho ? Vector3.Dot(point - Eye, Forward) : Vector3.Distance(point, Eye);

    // Beyond the distance of its layer, or too small to be worth drawing.
    private bool TooFar(Renderer renderer, in Box box)
    {
        var (limits, layer) = (Camera.CullDistances, renderer.Entity.Layer);
        float away = Vector3.Distance(box.Center, Eye), radius = box.Half.Length();
        if (layer < limits.Length && limits[layer] > 0 && away - radius > limits[layer])
            return true;
        var heightOfUnit = Camera.Ortho ? unit : unit / away;
        if (renderer is MeshRenderer && radius > 0 && radius * MathF.Abs(heightOfUnit) * part.Height < Graphics.MeshLod)
            return true;
        return renderer.Group is { } group && group.Hides(heightOfUnit);
    }
}
