/*
 * Brings loaded settings to a usable graphics record before they are applied. A record that exists
 * goes through one-time steps, each guarded by its own mark, and stays if its schema is above 1.
 * Otherwise a new record takes its place, filled from the old quality word and the option file, or
 * from the detected hardware on a first start. Every path builds on a preset and changes single
 * values afterwards.
 */
namespace Velquor.View;

// Loaded settings made whole: older records are changed, missing ones made.
public static partial class VelquorGraphics
{
    /// <summary>Gives loaded settings a graphics record in the present format.</summary>
    /// <param name="fileExisted">The settings come from a file; else this is the first start on this machine.</param>
    public static void MigrateOrDetect(VelquorSettings settings, bool fileExisted)
    {
        if (settings.graphics is { } old)
        {
            Migrate(old);
            if (old.schema > 1)
                return;
        }
        // Both marks are set at once, or the next load could apply the preset again over what the
        // player changed since.
        var graphics = settings.graphics = new VelquorGraphicsSettings { mobil86Migrated = true, zuEqMigrated = true };
        if (fileExisted)
        {
            TakeOver(settings.quality, graphics);
            EngineLog.Info("[Velquor] grafik: eski ayarlardan göç → " + graphics.preset);
            return;
        }
        var found = Detect(graphics);
        // The frame limit belongs to the settings, not to the graphics record, so applying the
        // preset to that record does not reach it.
        if (!Mobile)
            settings.frameLimit = VelquorGraphicsSettings.PresetFrameLimit(found.Preset, false);
        EngineLog.Info($"[Velquor] grafik: ilk açılış algılaması → {found.Preset} ({found.Reason})");
    }

    // What earlier versions of the client stored otherwise
    private static void Migrate(VelquorGraphicsSettings graphics)
    {
        if (!graphics.grdOffMigrated)
        {
            graphics.grdOffMigrated = true;
            graphics.gpuDriven = 0;
        }
        // Runs after the step above and overrides it: a record with neither mark ends with 1, or 0
        // for "cokdusuk".
        if (!graphics.grdFixMigrated)
        {
            graphics.grdFixMigrated = true;
            graphics.gpuDriven = graphics.preset == "cokdusuk" ? 0 : 1;
        }
        var isPreset = VelquorGraphicsSettings.PresetIndex(graphics.preset) >= 0;
        if (!graphics.zuEqMigrated)
        {
            graphics.zuEqMigrated = true;
            if (isPreset)
                graphics.ApplyPreset(graphics.preset, Mobile);
            else
                graphics.fxPreload = !Mobile;
        }
        // A desktop leaves without setting the mark, so the step still waits if the record reaches
        // a touch device.
        if (!Mobile || graphics.mobil86Migrated)
            return;
        graphics.mobil86Migrated = true;
        // Equal values mean that the lowest preset came from detection, so the device is judged
        // again; another preset is kept and applied anew.
        if (graphics is { preset: "cokdusuk", detected: "cokdusuk" })
            Detect(graphics);
        else if (isPreset)
            graphics.ApplyPreset(graphics.preset, true);
        else
            (graphics.autoResolution, graphics.viewDist) = (false, ViewMin86);
    }

    private static VelquorHardwareDetect.Result Detect(VelquorGraphicsSettings graphics)
    {
        var found = VelquorHardwareDetect.Classify();
        (graphics.detected, graphics.deviceKey) = (found.Preset, found.DeviceKey);
        graphics.ApplyPreset(found.Preset, Mobile);
        return found;
    }

    // Before there were graphics settings, one word chose the quality, and the game's own options the rest.
    private static void TakeOver(string? quality, VelquorGraphicsSettings graphics)
    {
        // A missing or unknown word counts as "yuksek".
        var preset = quality?.ToLowerInvariant() switch
        {
            "dusuk" or "düşük" => "dusuk",
            "orta" => "orta",
            _ => "yuksek",
        };
        // Must come first, since the options below override single values of the preset.
        graphics.ApplyPreset(preset, Mobile);
        if (!File.Exists(OmbraOptionWindow.IniPath))
            return;
        var ini = new CIni();
        if (!ini.LoadFile(OmbraOptionWindow.IniPath))
        {
            EngineLog.Warn("[Velquor] grafik göçü (Option.ini): okunamadı");
            return;
        }
        if (ini.GetRaw("Velquor", MigratedKey) == "1")
            return;

        // 80 keeps the preset's distance, 600 becomes 500.
        if (ini.GetInt("ViewPort", "Distance", graphics.viewDist) is >= ViewMin86 and var distance)
            graphics.viewDist = Math.Min(distance, ViewMax86);
        if (!ini.GetBool("Shadow", "Use", true))
            graphics.charShadow = 0;
        graphics.texWorld = Math.Clamp(ini.GetInt("Texture", "LOD_Shape", 0), 0, 2);
        if (!ini.GetBool("WeaponEffect", "EffectVisible", true))
            graphics.weaponFx = 0;
        graphics.earthquake = ini.GetBool("EarthQuake", "Use", true);
        graphics.targetFx = ini.GetBool("TargetFx", "Use", true);
        if (!ini.GetBool("Graphic2", "Effect", true))
        {
            graphics.bloom = 0;
            graphics.toneColor = false;
            graphics.vignette = false;
        }
        graphics.brightness = Math.Clamp(ini.GetInt("Graphic2", "Bright", 5), 1, 10);
        graphics.colorFilter = Math.Clamp(ini.GetInt("Graphic2", "ColorFilter", 0), 0, 3);
        // Called last, on the final values; the early returns leave the plain preset.
        MarkCustomInto(graphics);
    }
}
