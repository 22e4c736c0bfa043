namespace Velquor.Bench;

/// <summary>
/// The start of the client with the windows for phones, beside that with the desktop's. Phones load all windows at the start, so theirs
/// ends when the last one has come.
/// </summary>
internal sealed class TouchStart() : Measurement("start with the touch set and all its windows: time or memory, whichever is more, beside the desktop's", limit: 1.5)
{
    private const string AllLoaded = "UiSetRoot ısıtma: Mobil bitti";

    public override double Run()
    {
        using var programs = new StartedPrograms();
        var desktop = programs.Least([ClientStart.Shown], "Velquor", "-data", programs.Player, "-verboselog");
        var phone = programs.Least([ClientStart.Shown, AllLoaded], "Velquor", "-data", programs.Player, "-verboselog", "-ui-set", "mobil", "-touch");
        Remark = $"{phone.Seconds:0.00} s and {phone.Megabytes:0} MB, the desktop {desktop.Seconds:0.00} s and {desktop.Megabytes:0} MB";
        return Math.Max(phone.Seconds / desktop.Seconds, phone.Megabytes / desktop.Megabytes);
    }
}
