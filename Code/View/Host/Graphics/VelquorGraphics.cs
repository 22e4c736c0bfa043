namespace Velquor.View;

/// <summary>The graphics settings in use: their presets, and what they put into effect.</summary>
public static partial class VelquorGraphics
{
    /// <summary>The graphics record of the current settings; null before they were loaded.</summary>
    public static VelquorGraphicsSettings? G => VelquorSettings.Current.graphics;

    /// <summary>Whether the client runs on a device with a touch screen.</summary>
    public static bool Mobile => MobileBoot.TouchPlatform;

    /// <summary>Takes a preset with its limit of frames.</summary>
    public static void SetPreset(string name)
    {
        var graphics = G!;
        graphics.ApplyPreset(name, Mobile);
        VelquorSettings.Current.frameLimit = VelquorGraphicsSettings.PresetFrameLimit(graphics.preset, Mobile);
        VelquorSettings.KeepPreset();
    }

    /// <summary>Names the graphics after the preset that they are now.</summary>
    public static void MarkCustom() => MarkCustomInto(G!);

    /// <summary>Names a record after the lowest preset that has its values, else as the player's own.</summary>
    public static void MarkCustomInto(VelquorGraphicsSettings record)
    {
        record.preset = Array.Find(VelquorGraphicsSettings.Presets, name =>
        {
            var candidate = record with { };
            candidate.ApplyPreset(name, Mobile);
            return SameValues(candidate, record);
        }) ?? VelquorGraphicsSettings.Custom;
    }

    /// <summary>Whether two records look and run alike.</summary>
    public static bool SameValues(VelquorGraphicsSettings a, VelquorGraphicsSettings b) => a == b with
    {
        preset = a.preset, detected = a.detected, deviceKey = a.deviceKey, schema = a.schema, perfHud = a.perfHud, telemetry = a.telemetry,
    };

    /// <summary>The preset whose quality level suits a record of the player's own.</summary>
    public static string NearestPreset(VelquorGraphicsSettings record) => record.shadowQuality switch
    {
        0 => record.renderScale < 66 ? "cokdusuk" : "dusuk",
        >= 3 => "yuksek",
        _ => "orta",
    };
}
