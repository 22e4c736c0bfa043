namespace Velquor.Core;

/// <summary>Texts of the content that speak of keys and clicks can have other words for whoever plays by finger: those stand behind a mark.</summary>
public static class WordsForFingers
{
    /// <summary>Ends the words for mouse and keyboard.</summary>
    public const char Mark = '¦';

    /// <summary>The words for the set of windows that is in use.</summary>
    public static string Of(string? text)
    {
        if (text?.IndexOf(Mark) is not (>= 0 and var at))
            return text ?? "";
        return COfflineUI.Mobil25 ? text[(at + 1)..] : text[..at];
    }
}
