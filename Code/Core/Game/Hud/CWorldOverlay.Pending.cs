/*
 * Holds the view, null until assigned; Float does nothing.
 */
namespace Velquor.Core;

public static partial class CWorldOverlay
{
    public static IWorldOverlayView? s_View;

    public static void Float(float x, float y, float z, int value, int kind)
    {
    }
}
