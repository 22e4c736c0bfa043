namespace Velquor.View;

/// <summary>Closes the statistics of each frame, after everything else.</summary>
[Order(late: 100)]
public sealed partial class VelquorPerfHost : Component
{
    protected override void OnLateUpdate()
    {
        VelquorPerfStats.EndFrame();
        VelquorHardwareDetect.Tick();
        VelquorShaderWarmup.Tick();
    }
}
