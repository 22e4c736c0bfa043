using static System.FormattableString;

namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>Hours and minutes, or below an hour minutes and seconds.</summary>
    public static string FormatSec25(long seconds)
    {
        const int Minute = 60, Hour = 3600;
        var (h, m, s) = Q7Lang.IsTurkish ? ("sa", "dk", "sn") : ("h", "m", "s");
        return seconds >= Hour ? Invariant($"{seconds / Hour}{h} {seconds % Hour / Minute}{m}") : Invariant($"{seconds / Minute}{m} {seconds % Minute}{s}");
    }
}
