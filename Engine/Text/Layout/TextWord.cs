namespace Ombra;

/// <summary>The characters of a word, up to <c>End</c>, and the blanks after it, up to <c>Next</c>; a line feed may follow.</summary>
internal readonly record struct TextWord(int Start, int End, int Next, bool Feeds);
