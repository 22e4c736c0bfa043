namespace Velquor.Bench;

/// <summary>
/// The start of the client with the windows for phones, beside that with the desktop's. Phones load all windows ahead, behind the first
/// frames, and keep them: that costs memory.
/// </summary>
internal sealed class TouchStart() : Measurement("start with the touch set: time up to the first frame or memory, whichever is more, beside the desktop's", limit: 2)
{
    private const string AllLoaded = "UiSetRoot ısıtma: Mobil bitti";

    public override double Run()
    {
        using var programs = new StartedPrograms();
        var (desktop, desktopMemory) = programs.Least([ClientStart.Shown], "Velquor", "-data", programs.Player, "-verboselog");
        var (phone, phoneMemory) = programs.Least([ClientStart.Shown, AllLoaded], "Velquor", "-data", programs.Player, "-verboselog", "-ui-set", "mobil", "-touch");
        Remark = $"{phone[0]:0.00} s, all windows after {phone[1]:0.00} s, {phoneMemory:0} MB; the desktop {desktop[0]:0.00} s, {desktopMemory:0} MB";
        return Math.Max(phone[0] / desktop[0], phoneMemory / desktopMemory);
    }
}
