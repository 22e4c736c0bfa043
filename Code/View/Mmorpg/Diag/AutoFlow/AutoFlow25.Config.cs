namespace Velquor.View;

// What the flow is to do: environment variables, or the lines "key=value" of a file.
public static partial class AutoFlow25
{
    /// <summary>The file is read only with this start option: one that was forgotten would log every start in, and end it.</summary>
    public const string FileOption = "-autoflow";

    public const string ConfigFile = "velquor_autoflow.txt", UsualLog = "autoflow_log.txt";

    private static Dictionary<string, string>? s_Cfg;
    private static bool? s_isEnabled;

    public static bool Enabled => s_isEnabled ??= !string.IsNullOrEmpty(s_Spec);

    /// <summary>"account:password:character:nation"; all but the account may be left out.</summary>
    private static string? s_Spec => Cfg("spec", "VELQUOR_AUTOFLOW");

    private static string? s_Log => Cfg("log", "VELQUOR_AUTOFLOW_LOG") ?? (s_Cfg!.Count > 0 ? Path.Combine(Files.Data, UsualLog) : null);

    /// <summary>Whether the keys of the touch HUD are toured (tur: tour) instead of the desktop's windows.</summary>
    private static bool s_MobilTur => IsOn("mobil", "VELQUOR_AUTOFLOW_MOBIL") && MobilPencereAc != null && MobilAnahtarlar != null;

    private static bool s_Shots => IsOn("shots", "VELQUOR_AUTOFLOW_SHOTS");

    /// <summary>A setting: the environment variable, else the file's value, else null.</summary>
    public static string? Cfg(string key, string variable)
    {
        s_Cfg ??= ReadFile();
        return Platform.Env(variable) is { Length: > 0 } value ? value : s_Cfg.GetValueOrDefault(key);
    }

    private static bool IsOn(string key, string variable) => Cfg(key, variable) == "1";

    private static Dictionary<string, string> ReadFile()
    {
        var values = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        if (!Platform.CommandLine.Contains(FileOption, StringComparer.OrdinalIgnoreCase))
            return values;
        try
        {
            foreach (var line in File.ReadLines(Path.Combine(Files.Data, ConfigFile)))
            {
                if (line.IndexOf('=') is > 0 and var sign)
                    values[line[..sign].Trim()] = line[(sign + 1)..].Trim();
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warn($"{FileOption}: {e.Message}");
        }
        return values;
    }

    [Reset(Lifetime.Host)]
    private static void ResetConfig() => (s_Cfg, s_isEnabled) = (null, null);
}
