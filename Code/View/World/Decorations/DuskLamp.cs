namespace Velquor.View;

/// <summary>Turns the light beside it up as the sky darkens. By day it is off, and costs nothing.</summary>
public sealed class DuskLamp : Component
{
    // The light from above, in green, at which lamps are lit and at which they burn fully.
    private const float Dusk = 0.52f, Night = 0.46f;

    private const float FullIntensity = 1.9f;

    private Light? _light;

    protected override void OnStart() => _light = Entity.Get<Light>();

    protected override void OnUpdate()
    {
        if (!_light)
            return;
        _light.Intensity = FullIntensity * Math.Clamp((Dusk - SceneLook.Sky.G) / (Dusk - Night), 0, 1);
        _light.Enabled = _light.Intensity > 0;
    }
}
