using System.Globalization;

namespace Velquor.View;

// Option.ini, which the game's own windows write too; and what is in effect, for whoever checks the panel.
public sealed partial class VelquorSettingsPanel
{
    /// <summary>Writes one option into its file at once, and has the game's options follow. What else the file holds stays.</summary>
    public static void WriteIni(string section, string key, string value)
    {
        var path = OmbraOptionWindow.IniPath;
        if (!COption25.Write(path, (section, key, value)))
            EngineLog.Warn("[Velquor] Option.ini yazılamadı: " + path);
    }

    /// <summary>A text of Option.ini, null when it is missing.</summary>
    public static string? IniValue(string section, string key)
    {
        var ini = CIni.Read(OmbraOptionWindow.IniPath);
        return ini.GetRaw(section, key);
    }

    /// <summary>What settings.json holds, empty when it cannot be read.</summary>
    public static string SettingsFileText()
    {
        try
        {
            return File.Exists(VelquorSettings.FilePath) ? File.ReadAllText(VelquorSettings.FilePath) : "";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }

    /// <summary>What is really in effect for a setting, empty for an unknown one.</summary>
    public static string RuntimeValue(string key) => key switch
    {
        "vsync" => Digits(Loop.VSync),
        "framelimit" => Digits(Loop.TargetRate),
        "quality" => Graphics.Qualities[Graphics.Quality],
        "g_preset" => VelquorGraphics.G?.preset ?? "",
        "language" => Q7Lang.LanguageCodes[Q7Lang.Current],
        "master" => Gain(AudioBus.Master),
        "music" => Gain(AudioBus.Bgm),
        "sfx" => Gain(AudioBus.Sfx),
        "ui" => Gain(AudioBus.Ui),
        "ambient" => Gain(AudioBus.Ambient),
        _ => "",
    };

    private static string Digits(int value) => value.ToString(CultureInfo.InvariantCulture);

    private static string Gain(AudioBus bus) => AudioSystem.BusGain(bus).ToString("0.###", CultureInfo.InvariantCulture);
}
