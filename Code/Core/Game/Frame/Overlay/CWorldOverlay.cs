namespace Velquor.Core;

/// <summary>Where the game finds the view of names, marks and rising numbers. Without one nothing of them is drawn.</summary>
public static class CWorldOverlay
{
    public static IWorldOverlayView? s_View;

    public static void Float(float x, float y, float z, int value, int kind) => s_View?.Float(new __Vector3(x, y, z), value, kind);

    /// <summary>Has a number or a mark rise over a character, as small screens show it. On the desktop the information window tells.</summary>
    /// <param name="character">Over whom.</param>
    /// <param name="value">The number.</param>
    /// <param name="kind">One of <see cref="FloatKind"/>.</param>
    public static void FloatOver(CPlayerBase character, int value, int kind)
    {
        const float ShareOfHeight = 0.9f;
        if (!COfflineUI.Mobil25)
            return;
        var feet = character.Position();
        Float(feet.x, feet.y + ShareOfHeight * character.Height(), feet.z, value, kind);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_View = null;
}
