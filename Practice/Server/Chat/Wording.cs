namespace Velquor.Practice.Server;

/// <summary>What the realm says has its English words first and its Turkish ones behind a stroke. Whose language is known reads only that.</summary>
internal static class Wording
{
    public const string English = "EN", Turkish = "TR";

    private const string Between = " / ";

    public static string For(Visitor visitor, string text)
    {
        if (visitor.Language is not { } language || text.IndexOf(Between, StringComparison.Ordinal) is not (> 0 and var stroke))
            return text;
        return language == Turkish ? text[(stroke + Between.Length)..] : text[..stroke];
    }
}
