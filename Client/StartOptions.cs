/*
 * Holds the tables of options, from which Print writes the help and Faults checks the command
 * line, so a new row serves both. Faults reads no values for the game and changes nothing: it
 * yields a sentence for each word that is unknown or lacks its value. It is an iterator, so the
 * check runs while the caller goes through the result.
 */
namespace Velquor.Client;

/// <summary>What the command line may say.</summary>
internal static class StartOptions
{
    /// <summary>
    /// A row's first word is the option without its dash, and what follows the space stands for the
    /// value. Faults reads this form: no second word means that the option takes no value, and one
    /// that begins with "[" may be left out. Print lists these rows as environment variables too.
    /// </summary>
    private static readonly (string Option, string Meaning)[] s_values =
    [
        ("centralAddress HOST", "log-in server (127.0.0.1)"),
        ("centralPort PORT", "its port (15100)"),
        ("siteUrl ADDRESS", "web site of the game (https:// and the log-in server)"),
        ("ui-set pc|mobil", "windows for a mouse or for fingers (pc)"),
        ("sound on|off", "music and sounds for this run (VELQUOR_SOUND)"),
        ("zoneprefetch all|core", "zones of a content server: all before the game, or when needed (all; core on phones)"),
        ("content-preload full", "loads everything before the game instead of when it is needed"),
        ("init-budget-ms NUMBER", "milliseconds of each frame in which the game may load (12)"),
        ("load-gc 0", "collects no garbage after loading"),
        ("texbudget MB", "memory for textures above which the largest are reported (none; by the device on phones)"),
        ("thermal 0..3", "how hot the device counts as"),
        ("alpha-coalesce 0", "draws each translucent thing on its own"),
        ("ui-loc-once 0", "translates the engine's labels again each time that they show"),
        ("ui-subcanvas 0", "packs each window as a whole"),
        ("autoEnterPassword WORD", "password for -tessun-autoenter"),
    ];

    private static readonly (string Option, string Meaning)[] s_switches =
    [
        ("data FOLDER", "where settings and logs are kept"),
        ("content ADDRESS", "takes the game's content from a server: https, or http on this machine"),
        ("content-pack-cache MB", "memory for content that was read lately"),
        ("contentlog NAME", "logs which content the game reads (VELQUOR_CONTENT_LOG)"),
        ("no-bc", "unpacks compressed textures, for drivers that show them wrongly"),
        ("graphics PRESET", "graphics: cokdusuk, dusuk, orta, yuksek or ultra, from low to high"),
        ("quality WORD", "the same, in older words: dusuk, orta or yuksek"),
        ("renderscale 50..100", "size in which the world is drawn, in per cent"),
        ("charshadow 0..2", "shadows of characters: none, simple or real"),
        ("fpscap NUMBER", "frames a second that are not exceeded; 0 for no limit"),
        ("vsync 0|1", "whether frames wait for the screen"),
        ("safemode", "runs with the lowest graphics and keeps no settings"),
        ("touch", "the mouse plays a finger (VELQUOR_TOUCH=1)"),
        ("touch-device", "behaves as on a device with a touch screen"),
        ("safe-area L,B,R,T", "pixels at the edges that a screen's cut-outs cover"),
        ("verboselog", "logs more than warnings"),
        ("equiv NAME", "records packets and events in logs/equiv/NAME.jsonl (VELQUOR_EQUIV)"),
        ("tessun-autoenter", "logs the account \"local\" in and plays with its first character"),
        ("autoflow", "plays without a person, as velquor_autoflow.txt in the data folder says (docs/tests.md)"),
        ("perfhud 1|2", "shows frame times, or all figures, until the stored settings apply"),
        ("bench LIST", "with autoflow: measures the game, \"all\" or some of sn1 to sn5, and quits (docs/tests.md)"),
        ("benchPresets A;B", "graphics presets that it measures"),
        ("benchSeconds NUMBER", "how long it measures each (30)"),
        ("benchPoint X,Z", "where sn4 stays"),
        ("benchOut FILE", "where its report goes"),
        ("benchSnap", "keeps snapshots of the memory too, where the system can"),
        ("tour NAME", "checks the game and quits: input, settings, effects or brightness (docs/tests.md)"),
        ("tessun-uitest [FOLDER]", "photographs windows at five sizes, once somebody plays"),
        ("help", "shows this list"),
    ];

    /// <summary>
    /// Written as NAME=VALUE and printed behind "VELQUOR_". Faults leaves them out, since they are
    /// no words of the command line.
    /// </summary>
    private static readonly (string Variable, string Meaning)[] s_variables =
    [
        ("AUTOFLOW=SPEC", "plays without a person: ACCOUNT:PASSWORD:CHARACTER:NATION"),
        ("DEVICE_ID=TEXT", "what names this device to the log-in server"),
        ("LAUNCH_TICKET=TEXT", "ticket for the log-in server"),
        ("MOBILE_BOOT=FILE", "boot configuration with the addresses of the servers"),
        ("TOUCHLOG=1", "logs each finger"),
    ];

    // They are for developers alone, so the list does not name them.
    private static readonly string[] s_unlisted = ["animset-core", "content-source KIND"];

    /// <summary>What the game does not heed of the words that it was started with, for whoever has mistyped one.</summary>
    public static IEnumerable<string> Faults(string[] words)
    {
        // "ui-set pc|mobil" becomes the key "-ui-set" with the value "pc|mobil", and "touch"
        // becomes "-touch" with null. Case does not count, and an option that stands in two rows
        // would throw here.
        var options = s_values.Concat(s_switches).Select(row => row.Option).Concat(s_unlisted).Select(option => option.Split(' '))
            .ToDictionary(parts => "-" + parts[0], parts => parts.ElementAtOrDefault(1), StringComparer.OrdinalIgnoreCase);
        for (var i = 0; i < words.Length; i++)
        {
            var isKnown = options.TryGetValue(words[i], out var value);
            if (!isKnown)
                yield return $"\"{words[i]}\" is no option of the game. -help lists them.";
            // Goes on to the next word after a known option without a value, and after a stray
            // word without a dash, which has just been reported. What remains may be followed by a
            // value.
            if (isKnown ? value == null : !words[i].StartsWith('-'))
                continue;
            // Any next word that is no known option counts as the value, even one with a dash such
            // as "-5". So "-zoom 5" is reported once, for "-zoom", and the 5 is skipped. In "-data
            // -touch" the next word is an option: "-data" is reported as lacking its value, and
            // "-touch" is still checked in its turn. "-tessun-uitest" may stand alone, for its
            // value begins with "[".
            if (i + 1 < words.Length && !options.ContainsKey(words[i + 1]))
                i++; // the value, also of an unknown one
            else if (isKnown && value![0] != '[')
                yield return $"The option {words[i]} needs a value: {words[i]} {value}";
        }
    }

    public static void Print(TextWriter to)
    {
        to.WriteLine("Velquor [options]");
        to.WriteLine();
        to.WriteLine("Also as environment variables, in the same letters: VELQUOR_siteUrl=ADDRESS.");
        Print(to, "-", s_values);
        to.WriteLine();
        to.WriteLine("On the command line only:");
        Print(to, "-", s_switches);
        to.WriteLine();
        to.WriteLine("As environment variables only:");
        Print(to, "VELQUOR_", s_variables);
    }

    private static void Print(TextWriter to, string prefix, (string Option, string Meaning)[] options)
    {
        // Pads to 26 characters, which VELQUOR_LAUNCH_TICKET=TEXT fills exactly. A longer option
        // would push its meaning out of the column.
        foreach (var (option, meaning) in options)
            to.WriteLine($"  {prefix + option,-26} {meaning}");
    }
}
