namespace Velquor.Core;

/// <summary>How long an item with a time limit lasts.</summary>
public static class ItemTime
{
    public const long Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    /// <summary>The seconds until a moment that counts from 1970 (UTC).</summary>
    public static long SecondsUntil(long moment) => moment - DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public static string LeftText(long seconds)
    {
        if (seconds < 1)
            return Q7Lang.L("Expired", "Süresi doldu");
        var days = seconds >= Day ? $"{seconds / Day}{Q7Lang.L(" days", " gün")} " : "";
        var rest = $"{seconds % Day / Hour}{Q7Lang.L(" hours", " sa")} {seconds % Hour / Minute}{Q7Lang.L(" min", " dk")}";
        return $"{Q7Lang.L("Time left", "Kalan süre")}: {days}{rest}";
    }
}
