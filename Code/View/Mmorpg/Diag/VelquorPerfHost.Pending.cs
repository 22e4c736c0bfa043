namespace Velquor.View;

public sealed partial class VelquorPerfHost
{
    public static int OverlayMode { get; set; }
}
