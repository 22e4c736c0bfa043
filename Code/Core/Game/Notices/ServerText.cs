namespace Velquor.Core;

/// <summary>Makes texts that the server chose fit the place where they are shown.</summary>
public static class ServerText
{
    private const string Dots = "...";

    // Takes no room, and keeps what follows a bracket from being read as a tag.
    private const string BrokenBracket = "<\u200B";

    /// <summary>The text with blanks for its line breaks and other control characters.</summary>
    public static string OneLine(string? text) => string.Create(text?.Length ?? 0, text, static (line, from) =>
    {
        for (var i = 0; i < line.Length; i++)
            line[i] = from![i] < ' ' ? ' ' : from[i];
    });

    /// <summary>The text as it has to stand among tags to be shown letter for letter.</summary>
    public static string WithoutTags(string text) => text.Replace("<", BrokenBracket);

    /// <summary>Shows a text in one line, which ends in dots where the control does.</summary>
    public static void SetLine(this CQ7UIString control, string text)
    {
        text = OneLine(text);
        var advances = control.AdvancesOf(text);
        if (advances.Sum() > control.GetWidth())
        {
            var (length, room) = (0, control.GetWidth() - control.GetStringRealWidth(Dots));
            while (length < text.Length && (room -= advances[length]) >= 0)
                length++;
            text = text[..length] + Dots;
        }
        control.SetString(text);
    }
}
