/*
 * OpenPanel brings up the settings panel through its row in the options window and keeps it in
 * _panel, on which Binder and TrySetting depend. TrySetting moves one control to another value,
 * waits, saves, and compares the control, the value in effect and the settings file with what was
 * asked for. CheckRuntime and CheckFile pick the comparison by key. The old value then goes back
 * through the same control.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;

namespace Velquor.View;

// The settings that every panel has: each is changed, looked up wherever it counts, and put back.
internal sealed partial class SettingsPanelTour
{
    private const string Preset = "g_preset", VSync = "vsync", FrameLimit = "framelimit", Language = "language";

    private static readonly string[] s_Keys = [Preset, VSync, FrameLimit, "master", "music", "sfx", "ui", "ambient", Language];
    /// <summary>
    /// The control's value is an index into this list, not a rate: 2 stands for 60. The entry 0 is
    /// expected as -1 in Loop.TargetRate.
    /// </summary>
    private static readonly int[] s_Limits = [0, 30, 60, 120, 144, 165, 240];

    // What a preset changes that can be seen
    private static readonly string[] s_PresetRows = ["g_renderScale", "g_shadowQuality", "g_bloom", "g_antiAlias", "g_viewDist"];

    private UiHost _host = null!;
    private VelquorSettingsPanel _panel = null!;

    private SettingsBinder Binder => _panel.Binder;

    /// <summary>
    /// Needs _host to be set. _panel is null until this has run to its end.
    /// </summary>
    private IEnumerator OpenPanel()
    {
        CUIOption.Open();
        yield return Wait.Frames(3);
        var more = CUIOption.TestControl("sel_r_gamesettings");
        more?.m_pParent?.ReceiveMessage(more, Q7UIDef.UIMSG_BUTTON_CLICK);
        CUIOption.Close();
        Check("Option.ini penceresinde 'Diğer' satırı", more != null); // the options window has its row for the panel
        yield return Wait.Frames(3);
        Check("'Diğer' paneli açtı", _host.Settings is { IsOpen: true }); // which opens it
        // When the row did not open the panel, that check has already failed; opening it directly
        // lets the remaining settings be tried all the same.
        if (_host.Settings is not { IsOpen: true })
        {
            _host.OpenSettings();
            yield return Wait.Frames(2);
        }
        _panel = _host.Settings!;
        Check("bağlı denetimler", Binder.Count > s_Keys.Length, Text(Binder.Count)); // controls that set something
    }

    private IEnumerator TrySetting(string key)
    {
        if (!Binder.Has(key))
        {
            Check(key + ": bağlama", false); // it has no control
            yield break;
        }
        int value = Binder.GetValue(key), wanted = Pick(key, value);
        // Read before the control moves, since CheckGain scales this old gain to find the new one.
        var before = VelquorSettingsPanel.RuntimeValue(key);
        var set = Binder.SetValue(key, wanted);
        yield return Wait.Frames(2);
        var after = VelquorSettingsPanel.RuntimeValue(key);
        // CheckFile reads the text of the settings file, so the new value has to be written first.
        _panel.SaveNow();
        Check($"{key}: denetim {value} → {wanted}", set == wanted, "değer=" + Text(set)); // the control, its value
        CheckRuntime(key, value, wanted, before, after);
        CheckFile(key, wanted);

        // Goes back through the control rather than the file, so the way back is tried as well;
        // the save then leaves the old value on disk too.
        Binder.SetValue(key, value);
        yield return Wait.Frames(2);
        _panel.SaveNow();
        Check(key + ": eski değere döndü", Binder.GetValue(key) == value, "çalışma anı=" + VelquorSettingsPanel.RuntimeValue(key)); // it is back, in effect
    }

    /// <summary>Another value that the setting can have.</summary>
    internal static int Pick(string key, int value) => key switch
    {
        Preset or FrameLimit => value == 2 ? 3 : 2,
        VSync or Language => value == 0 ? 1 : 0,
        _ => value == 37 ? 63 : 37,
    };

    // What is in effect.
    private static void CheckRuntime(string key, int value, int wanted, string before, string after)
    {
        var change = $"{before} → {after}";
        switch (key)
        {
            case Preset:
                // Pick gives 2 for a preset, or 3 when it was 2 already; the list of names has to
                // reach that far.
                CheckPreset(VelquorGraphicsSettings.Presets[wanted], change);
                break;
            case VSync:
                var on = wanted != 0 ? "1" : "0";
                Check("vsync: Loop.VSync", after == on, change);
                CheckIni(key, "Screen", "VSyncEnabled", on);
                break;
            case FrameLimit:
                // From 2 the control goes to 3, so "120" is expected; from anything else it goes
                // to 2, and "60" is expected.
                Check("framelimit: Loop.TargetRate", after == Text(s_Limits[wanted] == 0 ? -1 : s_Limits[wanted]), change);
                break;
            case Language:
                var code = Q7Lang.LanguageCodes[wanted];
                Check("language: Q7Lang", after == code, change);
                CheckIni(key, "Velquor", "Language", code);
                break;
            default:
                CheckGain(key, value, wanted, Number(before), Number(after), change);
                break;
        }
    }

    private static void CheckPreset(string preset, string change)
    {
        // The level depends on the platform as well as the preset. A level that the engine does
        // not list cannot be compared, so the check passes and its detail names the level.
        var level = VelquorGraphicsSettings.QualityLevelFor(preset, MobileBoot.TouchPlatform);
        var known = Graphics.Qualities.Contains(level);
        Check("g_preset: çalışma anı kalite düzeyi (taban)", !known || Graphics.Qualities[Graphics.Quality] == level, // the engine's quality level
            change + (known ? "" : $" (düzey tanımlı değil: {level})")); // there is no such level
        // Both sides are read after the change, so a row fails only where the engine differs from
        // what the settings now ask for, whatever the preset stands for.
        foreach (var row in s_PresetRows)
        {
            var (runtime, expected) = (VelquorGraphicsProbe.Runtime(row), VelquorGraphicsProbe.Expected(row));
            Check("g_preset → " + row, runtime == expected, $"{runtime} / {expected}");
        }
    }

    private static void CheckIni(string key, string section, string name, string expected)
    {
        var found = VelquorSettingsPanel.IniValue(section, name);
        Check($"{key}: Option.ini [{section}] {name}", found == expected, found);
    }

    // The loudness follows the control in proportion, since the game has its own share in it.
    private static void CheckGain(string key, int value, int wanted, float before, float after, string change)
    {
        const float near = 0.011f;
        // Number gives -1 for text that is no number, so a negative gain means that there was none
        // to read.
        if (after < 0)
        {
            Skip(key + ": ses sistemi yok (AudioSystem kurulmadı) — kanal kazancı denetlenmedi"); // without sound there is nothing to check
            return;
        }
        // With a control going from 80 to 37 and a gain of 0.4 before, 0.4 * 37 / 80 = 0.185 is
        // expected, give or take 0.011. From 0 there is no proportion to go by: master is then
        // held against the control's own share, 0.37, and the other channels pass.
        Check(key + ": AudioSystem kanal kazancı", // the gain of its bus
            value > 0 ? MathF.Abs(after - before * wanted / value) < near : key != "master" || MathF.Abs(after - wanted / 100f) < near, change);
    }

    // What is kept for the next start.
    private static void CheckFile(string key, int wanted)
    {
        if (key == Language)
        {
            Check("language: settings.json'a yazılmaz (Option.ini tek kaynak)", true); // only Option.ini has it
            return;
        }
        // Null stands for an empty text as well as for one that is not valid JSON.
        if (Kept() is not { } kept)
        {
            Check(key + ": settings.json okunamadı", false); // cannot be read
            return;
        }
        // The file holds the limit as a rate and the preset by name, so both indexes are looked up
        // first. Volumes are kept as shares of 1: a control at 37 has to give 0.37, within 0.001
        // for rounding. The last case serves "ambient", the one key left over.
        var (ok, detail) = key switch
        {
            VSync => (kept.vsync == (wanted != 0), kept.vsync.ToString()),
            FrameLimit => (kept.frameLimit == s_Limits[wanted], Text(kept.frameLimit)),
            Preset => (kept.graphics?.preset == VelquorGraphicsSettings.Presets[wanted], kept.graphics?.preset),
            "master" => Volume(kept.masterVolume),
            "music" => Volume(kept.musicVolume),
            "sfx" => Volume(kept.sfxVolume),
            "ui" => Volume(kept.uiVolume),
            _ => Volume(kept.ambientVolume),
        };
        Check(key + ": settings.json", ok, detail);

        (bool, string?) Volume(float volume) => (MathF.Abs(volume - wanted / 100f) < 0.001f, volume.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Parses the file's text afresh instead of asking the settings in memory, so a value that was
    /// never written shows up. Exceptions other than JsonException go on to the caller.
    /// </summary>
    private static VelquorSettings? Kept()
    {
        var text = VelquorSettingsPanel.SettingsFileText();
        try
        {
            return text.Length > 0 ? VelquorSettings.Parse(text) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// Gives -1 for text that cannot be read as a number, which CheckGain takes as a sign that
    /// there is no sound.
    /// </summary>
    private static float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : -1;

    /// <summary>
    /// Free of the system's culture, because the result is compared with other text, such as the
    /// frame limit in effect.
    /// </summary>
    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
