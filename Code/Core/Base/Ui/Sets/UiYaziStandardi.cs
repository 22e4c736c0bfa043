namespace Velquor.Core;

/// <summary>How large the texts of the engine's windows are at least, and how much larger than designed the player wants them.</summary>
/// <remarks>In English: "text standard".</remarks>
public static class UiYaziStandardi
{
    private const float SmallestMultiplier = 0.8f;
    private const float LargestMultiplier = 1.3f;
    private const float SmallestChange = 0.001f;

    /// <summary>No text is made larger than this, in its own units, to be readable. In English: "floor and ceiling".</summary>
    public const float TabanTavan = 96;

    /// <summary>The least size of a text on the screen, in the units of its windows; 0 leaves all texts as they are.</summary>
    public static float Min;

    /// <summary>What the player multiplies texts by, 0.8 to 1.3. In English: "factor".</summary>
    public static float Carpan = 1;

    /// <summary>The least height of a list's row on the screen. In English: "least list row".</summary>
    public static float ListeSatirMin;

    /// <summary>Told when the player's multiplier has changed and the open windows follow it. In English: "the factor has changed".</summary>
    public static Action? CarpanDegisti;

    /// <summary>Has the open windows follow a change of the multiplier; installed with the engine's windows.</summary>
    public static Action? HostApply;

    /// <summary>The least size, as the player multiplies it. In English: "least in effect".</summary>
    public static float MinEtkin => Min * Carpan;

    /// <summary>Sets the player's multiplier, brought into its range; a change too small to see does nothing.</summary>
    /// <remarks>In English: "set the factor".</remarks>
    public static void CarpanAyarla(float multiplier)
    {
        multiplier = Math.Clamp(multiplier, SmallestMultiplier, LargestMultiplier);
        if (!(Math.Abs(multiplier - Carpan) >= SmallestChange))
            return;
        Carpan = CQ7UIBase.s_fMobilYaziCarpan25 = multiplier;
        HostApply?.Invoke();
        CarpanDegisti?.Invoke();
    }

    /// <summary>The size of a text in its own units.</summary>
    /// <param name="designed">The size that its design gives it.</param>
    /// <param name="scale">How large it shows: its scale in its window's layer.</param>
    /// <param name="height">The height of its rectangle, which an enlarged text must not leave.</param>
    /// <remarks>In English: "target".</remarks>
    public static float Hedef(float designed, float scale, float height)
    {
        var wanted = Math.Max(Carpan * designed, Math.Min(MinEtkin / scale, TabanTavan));
        if (Carpan <= 1 + SmallestChange)
            return wanted;
        var readable = Math.Max(designed, Math.Min(Min / scale, TabanTavan));
        // Lower rectangles hold one line, which takes 1.4 times its size.
        var isOneLine = height > 1 && height < 2.2f * readable;
        return isOneLine ? Math.Min(wanted, Math.Max(readable, height / 1.4f)) : wanted;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Min = ListeSatirMin = 0;
        Carpan = 1;
        CarpanDegisti = HostApply = null;
    }
}
