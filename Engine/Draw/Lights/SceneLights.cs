using System.Runtime.CompilerServices;

namespace Ombra;

/// <summary>The sun and the lamps as one camera sees them.</summary>
internal sealed class SceneLights
{
    private readonly Lamp[] lamps = new Lamp[LightValues.MostLamps];
    private LightValues values;
    private int lampCount, litCount, place;

    /// <summary>What the shader of a thing in reach of a lamp must be. While the settings want no lamps, only the ground and plants keep it.</summary>
    internal static ShaderVariant Lamps => Graphics.AddLights > 1 ? ShaderVariant.PixelLamps : ShaderVariant.CornerLamps;

    /// <summary>Whether the sun casts shadows in this view.</summary>
    internal bool Shadows { get; private set; }

    internal void Gather(Camera camera, Vector3 eye)
    {
        (values, lampCount) = (default, 0);
        Light? sun = null;
        var frustum = camera.Frustum;
        var living = ComponentType<Light>.Info.Living;
        for (var i = 0; i < living.Count; i++)
        {
            if (living.Items[i] is not Light { Running: true, Intensity: > 0 } light)
                continue;
            if (light.Kind != LightKind.Directional)
                Offer(light, frustum, eye);
            else if (sun is null || light.Shine.LengthSquared() > sun.Shine.LengthSquared())
                sun = light;
        }
        PutBrightFirst();
        for (var i = 0; i < lampCount; i++)
            Write(i);
        values.LampCones[0].W = lampCount;
        values.SunDirection = new Vector4(sun is null ? Vector3.UnitY : -sun.Entity.Forward, litCount);
        values.SunColor = new Vector4(sun?.Shine ?? default, sun?.Scattered ?? 0);
        Shadows = sun is { Shadow: LightShadow.Soft } && ReferenceEquals(camera, Camera.Main)
            && SunShadow.Begin(camera, sun.Entity.Forward, ref values);
    }

    /// <summary>The least that a shader must work out for a thing in this box.</summary>
    internal ShaderVariant On(in Box box, bool receives)
    {
        var variant = Shadows && receives && SunShadow.Reaches(box) ? SunShadow.Receiver : ShaderVariant.Plain;
        foreach (ref readonly var lamp in lamps.AsSpan(0, litCount))
        {
            var outside = Vector3.Max(Vector3.Abs(lamp.Place - box.Center) - box.Half, default);
            if (outside.LengthSquared() < lamp.Light.Range * lamp.Light.Range)
                return variant | Lamps;
        }
        return variant;
    }

    /// <summary>Draws the shadow map, after all that may cast were offered.</summary>
    internal void Finish(CameraDrawing drawing)
    {
        place = FrameValues.Add(values);
        Array.Clear(lamps);
        Bind();
        if (Shadows)
            SunShadow.Draw(drawing);
    }

    internal void Bind() => Graphics.Gpu.Bind(GpuBlock.Lights, place, Unsafe.SizeOf<LightValues>());

    // Keeps the nearest, in their order.
    private void Offer(Light light, in Frustum frustum, Vector3 eye)
    {
        var at = light.Entity.Position;
        if (light.Range <= 0 || !frustum.Touches(new Box(at, new Vector3(light.Range))))
            return;
        var next = new Lamp(light, at, Vector3.Distance(at, eye) - light.Range);
        foreach (ref var lamp in lamps.AsSpan(0, lampCount))
            if (next.Distance < lamp.Distance)
                (lamp, next) = (next, lamp);
        if (lampCount < lamps.Length)
            lamps[lampCount++] = next;
    }

    private void PutBrightFirst()
    {
        litCount = 0;
        for (var i = 0; i < lampCount; i++)
            if (!lamps[i].Light.OnlyGlints)
                (lamps[litCount], lamps[i], litCount) = (lamps[i], lamps[litCount], litCount + 1);
    }

    private void Write(int number)
    {
        var (light, at, _) = lamps[number];
        // The share of the light is the cosine towards the axis times the factor, plus the offset.
        float factor = 0, offset = 1;
        if (light.Kind == LightKind.Spot)
        {
            float outer = MathF.Cos(float.DegreesToRadians(light.OuterAngle / 2)), inner = MathF.Cos(float.DegreesToRadians(light.InnerAngle / 2));
            factor = 1 / Math.Max(inner - outer, 1e-3f);
            offset = -outer * factor;
        }
        values.LampPlaces[number] = new Vector4(at, 1 / (light.Range * light.Range));
        values.LampColors[number] = new Vector4(light.Shine, offset);
        values.LampCones[number] = new Vector4(-light.Entity.Forward * factor, 0);
    }

    private readonly record struct Lamp(Light Light, Vector3 Place, float Distance);
}
