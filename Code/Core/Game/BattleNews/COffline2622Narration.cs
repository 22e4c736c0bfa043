/*
 * Picks a recording by step and voice and plays one at a time. PlayKill, PlayAssist and PlaySystem
 * check the player's options, build a file path and pass it to Play; the previews skip the option
 * switches. The voices in use stand in Kill and Assist, which Load reads from the ini file and
 * SaveVoices writes back. OnSystemText finds the recording for a game message in a dictionary that
 * is built on first use.
 */
namespace Velquor.Core;

/// <summary>The voices that call out streaks of kills and assists, and some messages of the game.</summary>
public static partial class COffline2622Narration
{
    public const string SECTION = "Velquor2622";

    private const string KillKey = "Narration_Kill_", AssistKey = "Narration_Assist_";
    private const int SystemLines = 25, FullVolume = 100, LeastPreviewVolume = 50;
    private const float SecondsBetweenRepeats = 1;

    /// <summary>
    /// Kill, Assist and the ini file hold indexes into this array, so its order must stay as it is,
    /// and VOICE_NAMES must keep the same order.
    /// </summary>
    public static readonly string[] VOICES = ["m1", "m2", "m3", "m4", "f1", "f2", "f3", "f4"];
    public static readonly string[] VOICE_NAMES = ["M1", "M2", "M3", "M4", "F1", "F2", "F3", "F4"];
    public static readonly string[] SYSTEM_VOICES = ["m1", "m2", "f1", "f2"];
    /// <summary>
    /// One entry for each step, as an index into VOICES: 4 is f1. The lengths also set how many
    /// steps can be played and where the file numbers of the assists begin.
    /// </summary>
    public static readonly int[] KILL_DEFAULT = [4, 4, 5, 5, 5, 6, 6, 6, 7, 7, 7, 7], ASSIST_DEFAULT = [4, 5, 6, 7];

    /// <summary>The voice of each step.</summary>
    public static readonly int[] Kill = [.. KILL_DEFAULT], Assist = [.. ASSIST_DEFAULT];

    /// <summary>
    /// Each entry pairs the index of a recording with the ids of the texts that it speaks.
    /// </summary>
    private static readonly (int Line, uint[] Texts)[] SYSTEM_TEXTS =
    [
        (0, [1702, 6306, 6703, 7104, 11303, 33622, 44404]), (1, [1708]), (2, [2301]), (4, [4401]),
        (8, [6700]), (9, [6701]), (11, [7634]), (21, [12428]),
    ];

    private static bool s_bLoaded;
    private static Dictionary<string, int>? s_SystemByText;
    private static int s_systemLanguage;
    private static string? s_szLastSystem;
    private static CQ7SndObj? s_speaking;
    private static double s_fLastSystem;

    /// <summary>A recording is asked for, at a volume in per cent.</summary>
    public static event Action<string, int>? Speaking;

    public static bool UseSystem => COption25.On("Narration/UseSystem");

    public static bool UseChain => COption25.On("Narration/UseChain");

    public static int SystemType => Math.Clamp(COption25.Get("Narration/Narration_Type"), 0, SYSTEM_VOICES.Length - 1);

    public static int SystemVolume => Math.Clamp(COption25.Get("Narration/SystemSound"), 0, FullVolume);

    public static int ChainVolume => Math.Clamp(COption25.Get("Narration/ChainSound"), 0, FullVolume);

    /// <summary>
    /// Reads the file anew at each call and overwrites the voices in use, so changes that were not
    /// saved are lost. Numbers out of range are clamped by Voice.
    /// </summary>
    public static void Load()
    {
        var ini = OpenIni();
        for (var i = 0; i < Kill.Length; i++)
            Kill[i] = Voice(ini.GetInt(SECTION, KillKey + i, KILL_DEFAULT[i]));
        for (var i = 0; i < Assist.Length; i++)
            Assist[i] = Voice(ini.GetInt(SECTION, AssistKey + i, ASSIST_DEFAULT[i]));
        s_bLoaded = true;
    }

    public static void EnsureLoaded()
    {
        if (!s_bLoaded)
            Load();
    }

    public static bool SaveVoices()
    {
        var ini = OpenIni();
        for (var i = 0; i < Kill.Length; i++)
            ini.SetInt(SECTION, KillKey + i, Kill[i]);
        for (var i = 0; i < Assist.Length; i++)
            ini.SetInt(SECTION, AssistKey + i, Assist[i]);
        return ini.SaveFile(COffline2622Option.IniPathPublic());
    }

    public static void PlayKill(int step)
    {
        EnsureLoaded();
        // As uint a negative step becomes huge, so one comparison rejects both ends of the range.
        if (UseChain && (uint)step < Kill.Length)
            Play(KillFile(step, Kill[step]), ChainVolume);
    }

    public static void PlayAssist(int step)
    {
        EnsureLoaded();
        if (UseChain && (uint)step < Assist.Length)
            Play(AssistFile(step, Assist[step]), ChainVolume);
    }

    public static void PlaySystem(int index)
    {
        EnsureLoaded();
        if (UseSystem && (uint)index < SystemLines)
            Play(SystemFile(index, SystemType), SystemVolume);
    }

    /// <summary>
    /// Previews sound even with the option off, and at 50 per cent or more, so a volume of 0 does
    /// not silence them.
    /// </summary>
    public static void PreviewKill(int step, int voice) => Play(KillFile(step, voice), Math.Max(ChainVolume, LeastPreviewVolume));

    public static void PreviewAssist(int step, int voice) => Play(AssistFile(step, voice), Math.Max(ChainVolume, LeastPreviewVolume));

    /// <summary>
    /// The set is clamped here because SystemFile uses it as an index without a check.
    /// </summary>
    public static void PreviewSystem(int set) =>
        Play(SystemFile(0, Math.Clamp(set, 0, SYSTEM_VOICES.Length - 1)), Math.Max(SystemVolume, LeastPreviewVolume));

    /// <summary>Speaks a message of the game that has a recording.</summary>
    public static void OnSystemText(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return;
        text = text.Trim();
        // The map holds the wording of one language, so a change of language discards it and the
        // next line builds it again.
        if (s_systemLanguage != Q7Lang.Current)
            (s_systemLanguage, s_SystemByText) = (Q7Lang.Current, null);
        if (!(s_SystemByText ??= MapSystemTexts()).TryGetValue(text, out var line))
            return;
        var now = Utilities.RealTime();
        // Only the same text is held back, and the time is noted only when it passes: a message
        // that comes every 0.4 seconds is spoken at 0 and again at 1.2.
        if (text == s_szLastSystem && now - s_fLastSystem < SecondsBetweenRepeats)
            return;
        (s_szLastSystem, s_fLastSystem) = (text, now);
        PlaySystem(line);
    }

    internal static int Voice(int choice) => Math.Clamp(choice, 0, VOICES.Length - 1);

    private static Dictionary<string, int> MapSystemTexts()
    {
        var lines = new Dictionary<string, int>(StringComparer.OrdinalIgnoreCase);
        foreach (var (line, texts) in SYSTEM_TEXTS)
        {
            // A line has several wordings, and no data set has them all.
            var known = texts.Where(id => CGameBase.s_pTbl_Texts.Find(id) != null);
            // Texts that are blank after trimming are left out. TryAdd keeps the first line for a
            // wording, so the order of SYSTEM_TEXTS decides between duplicates.
            foreach (var text in known.Select(id => T(id, "").Trim()).Where(text => text.Length > 0))
                lines.TryAdd(text, line);
        }
        return lines;
    }

    /// <summary>
    /// Step 0 with voice 4 gives Kill\f1\01.ogg. With twelve kill steps, step 0 of the assists gets
    /// the number 13.
    /// </summary>
    private static string KillFile(int step, int voice) => $@"Snd\Narration\Kill\{VOICES[Voice(voice)]}\{step + 1:00}.ogg";

    // The recordings of the assists are numbered on from those of the kills.
    private static string AssistFile(int step, int voice) => $@"Snd\Narration\Assist\{VOICES[Voice(voice)]}\{Kill.Length + step + 1:00}.ogg";

    private static string SystemFile(int line, int set) => $@"Snd\Narration\System\{SYSTEM_VOICES[set]}\{line + 1:00}.ogg";

    private static void Play(string file, int volume)
    {
        // A silent request returns before the Stop below, so it does not cut off the recording
        // that is playing.
        if (volume < 1)
            return;
        Speaking?.Invoke(file, volume);
        s_speaking?.Stop(); // several kills at once would be called out in one another's words
        s_speaking = CQ7Base.s_SndMgr.CreateObj(file, CQ7SndObj.SNDTYPE_2D);
        // The cast comes before the division, since whole numbers would turn every volume below
        // 100 into 0.
        s_speaking?.SetMaxVolume((float)volume / FullVolume);
        s_speaking?.Play();
    }

    private static CIni OpenIni() => CIni.Read(COffline2622Option.IniPathPublic());

    /// <summary>
    /// The defaults are copied into the existing arrays, which are readonly fields. Clearing
    /// s_bLoaded makes the next EnsureLoaded read the file again.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ResetStatics()
    {
        KILL_DEFAULT.CopyTo(Kill, 0);
        ASSIST_DEFAULT.CopyTo(Assist, 0);
        s_bLoaded = false;
        s_SystemByText = null;
        Speaking = null;
    }

    /// <summary>
    /// With the last text forgotten, the next character's first message is spoken even if it
    /// repeats within a second.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ForgetLastLine() => (s_szLastSystem, s_fLastSystem, s_speaking) = (null, 0, null);
}
