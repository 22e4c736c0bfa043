namespace Velquor.View;

// The presets that are measured. A graphics preset changes the whole record, a quality level only what the engine has for it.
public static partial class VelquorBench
{
    private static VelquorGraphicsSettings? s_SavedGraphics;

    private static string[] Presets() => s_presets.Length > 0
        ? s_presets.Split([';', ','], StringSplitOptions.RemoveEmptyEntries)
        : VelquorGraphics.Mobile ? ["Mobil Düşük", "Mobil Orta", "Mobil Yüksek"] : ["PC Düşük", "PC Orta", "PC"];

    private static bool SetQuality(string name)
    {
        if (VelquorGraphicsSettings.PresetIndex(name) >= 0 && VelquorGraphics.G is { } graphics)
        {
            s_SavedGraphics ??= graphics with { };
            graphics.ApplyPreset(name, VelquorGraphics.Mobile);
            VelquorGraphics.SetQualityLevel(name, true);
            VelquorGraphics.Apply(false);
            return true;
        }
        var level = Array.IndexOf(Graphics.Qualities, name);
        if (level >= 0)
            Graphics.SetQuality(level, true);
        return level >= 0;
    }

    // Applying the record comes last: a level brings shadows and lights of its own.
    private static void RestoreGraphics(int level)
    {
        if (s_SavedGraphics != null)
            (VelquorSettings.Current.graphics, s_SavedGraphics) = (s_SavedGraphics, null);
        if (Graphics.Quality != level)
            Graphics.SetQuality(level, true);
        if (VelquorGraphics.G != null)
            VelquorGraphics.Apply(false);
    }
}
