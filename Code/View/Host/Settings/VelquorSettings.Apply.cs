namespace Velquor.View;

// Puts the settings into effect.
public sealed partial class VelquorSettings
{
    /// <summary>Loads the settings and puts them into effect, before anything else of the game starts.</summary>
    public static void AutoApply()
    {
        Load();
        Apply();
    }

    /// <summary>Puts the settings into effect.</summary>
    /// <param name="expensive">Also what takes long to change.</param>
    public static void Apply(bool expensive = true)
    {
        if (Current.graphics == null)
            VelquorGraphics.MigrateOrDetect(Current, true);
        if (SafeMode)
        {
            var graphics = Current.graphics!;
            graphics.ApplyPreset("cokdusuk", VelquorGraphics.Mobile);
            graphics.bloom = 0;
            graphics.toneColor = false;
            graphics.vignette = false;
        }
        VelquorGraphics.Apply(expensive);
    }

    /// <summary>Puts changes of the graphics into effect that wait until the player has finished, and hands them to the game's options.</summary>
    public static void ApplyExpensive()
    {
        if (Current.graphics is not { } graphics)
            return;
        VelquorGraphics.SetQualityLevel(graphics.preset == VelquorGraphicsSettings.Custom ? "orta" : graphics.preset, true);
        VelquorGraphics.Apply(false);
        VelquorGraphics.MirrorToIni();
    }
}
