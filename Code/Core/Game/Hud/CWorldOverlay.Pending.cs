namespace Velquor.Core;

public static partial class CWorldOverlay
{
    public static IWorldOverlayView? s_View;
}
