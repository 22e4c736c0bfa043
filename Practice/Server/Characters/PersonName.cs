namespace Velquor.Practice.Server;

/// <summary>
/// Compares names as people type them: in whichever case, with one i for the four of Turkish, and perhaps with the blank that screen keyboards
/// put behind a word. Else nobody finds İnci as "inci".
/// </summary>
internal static class PersonName
{
    /// <summary>The same for all forms of a name.</summary>
    public static string KeyOf(string name) => name.Trim().Replace('İ', 'i').Replace('ı', 'i').ToLowerInvariant();

    public static bool AreSame(string? one, string? other) => one != null && other != null && KeyOf(one) == KeyOf(other);
}
