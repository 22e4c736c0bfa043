namespace Velquor.Core;

/// <summary>Where the game finds the view of names, marks and rising numbers. Without one nothing of them is drawn.</summary>
public static class CWorldOverlay
{
    public static IWorldOverlayView? s_View;

    public static void Float(float x, float y, float z, int value, int kind) => s_View?.Float(new __Vector3(x, y, z), value, kind);

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_View = null;
}
