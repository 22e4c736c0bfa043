namespace Velquor.Bench;

/// <summary>
/// What the started client holds in the village, on the lowest preset and without a graphics card, whose memory would hold a part of it: right
/// after the way in, and once every window was open. With both sets of windows.
/// </summary>
internal sealed class VillageMemory() : Measurement("memory in the village, with either set of windows: share of what the client may take", limit: 1)
{
    private const double MostInVillage = 460, MostAfterWindows = 510;

    // Packs stay unpacked for 10 seconds after somebody has read them, as on the way in. What the client holds for good shows between two readings.
    private const double RestSeconds = 40;

    private const string Account = "local", Password = "reed-42"; // the one that enters by itself
    private const string Entered = "| oyunda", Toured = "oyunda bekleniyor";

    public override double Run()
    {
        using var programs = new StartedPrograms();
        File.WriteAllText(Path.Combine(programs.Player, "Option.ini"), "[Velquor]\nLanguage=EN\nLanguageChosen=1\n");
        var (desktop, phone) = (Measure(), Measure("-ui-set", "mobil", "-touch"));
        Remark = $"desktop {desktop.Village:0} MB, {desktop.Windows:0} after all windows; phone {phone.Village:0} and {phone.Windows:0}";
        return new[] { desktop.Village / MostInVillage, phone.Village / MostInVillage, desktop.Windows / MostAfterWindows, phone.Windows / MostAfterWindows }.Max();

        (double Village, double Windows) Measure(params string[] set)
        {
            File.WriteAllText(Path.Combine(programs.Player, "velquor_autoflow.txt"), $"spec={Account}:{Password}:Tilda:2\nhold=60\nmobil={(set.Length > 0 ? 1 : 0)}\n");
            Megabytes(Toured, ["-autoflow", .. set], rest: 0); // makes the character, and has the driver compile the shaders, which costs 20 to 45 MB in that run
            var windows = Megabytes(Toured, ["-autoflow", .. set]);
            return (Megabytes(Entered, ["-tessun-autoenter", "-autoEnterPassword", Password, .. set]), windows);
        }

        double Megabytes(string said, string[] arguments, double rest = RestSeconds)
        {
            // Another realm each time: this one still waits for the player who was cut off.
            using var realm = new ServedRealm(Path.Combine(programs.Player, "server"), isLively: true);
            return programs.Megabytes(said, rest, "Velquor",
                ["-data", programs.Player, "-verboselog", "-graphics", "cokdusuk", "-sound", "off", "-centralPort", $"{realm.Port}", .. arguments]);
        }
    }
}
