namespace Velquor.View;

// Sound can be switched on or off for one run.
public static partial class OmbraOptionWindow
{
    private const string SoundSwitch = "-sound";
    private const string SoundVariable = "VELQUOR_SOUND";

    /// <summary>What command line and environment say of the sound: 1 on, 0 off, -1 nothing.</summary>
    /// <param name="source">Which of them said it.</param>
    public static int SoundOverride(out string source) => SoundOverride(Platform.CommandLine, Platform.Env, out source);

    internal static int SoundOverride(ReadOnlySpan<string> commandLine, Func<string, string?> environment, out string source)
    {
        source = SoundSwitch;
        for (var i = 0; i < commandLine.Length - 1; i++)
        {
            if (commandLine[i].Equals(SoundSwitch, StringComparison.OrdinalIgnoreCase))
                return ParseOnOff(commandLine[i + 1]);
        }
        source = SoundVariable;
        return ParseOnOff(environment(SoundVariable));
    }

    /// <summary>1 for a word that means on, 0 for one that means off, else -1.</summary>
    public static int ParseOnOff(string? text) => text?.Trim().ToLowerInvariant() switch
    {
        "1" or "on" or "true" or "acik" or "açık" => 1,
        "0" or "off" or "false" or "kapali" or "kapalı" => 0,
        _ => -1,
    };

    private static void OverrideSound(CIni ini)
    {
        var wanted = SoundOverride(out var source);
        bool music = ini.GetBool("Sound", "Bgm", true), effects = ini.GetBool("Sound", "Effect", true);
        var message = $"Velquor ses: {IniPath} [Sound] Bgm={(music ? 1 : 0)} Effect={(effects ? 1 : 0)}";
        if (wanted >= 0)
        {
            ini.SetForRun("Sound", "Bgm", wanted);
            ini.SetForRun("Sound", "Effect", wanted);
            EngineLog.Info($"{message} → zorla {(wanted == 1 ? "açık" : "kapalı")} ({source})");
        }
        else if (music || effects)
        {
            EngineLog.Info(message);
        }
        else
        {
            EngineLog.Warn(message + " → ses KAPALI (CQ7SndMgr kurulmaz, kaynak oluşmaz). Açmak: oyunda ayarlar, ya da editörde Velquor > Ses > Editörde sesi zorla aç, komut satırı -sound 1, ortam VELQUOR_SOUND=1");
        }
    }
}
