namespace Ombra;

/// <summary>A text that somebody writes, with the caret and what is marked. Neither ever stands within a pair of units.</summary>
internal sealed class TextEdit
{
    internal string Text { get; private set; } = "";

    /// <summary>The caret stands before the unit of this number.</summary>
    internal int Caret { get; private set; }

    /// <summary>Marked is what lies between this place and the caret.</summary>
    internal int Anchor { get; private set; }

    internal int From => Math.Min(Caret, Anchor);

    internal int To => Math.Max(Caret, Anchor);

    internal string Marked => Text[From..To];

    /// <summary>Puts another text in the place of this one. A caret at the end stays at the end.</summary>
    internal void Replace(string text)
    {
        var last = Caret == Text.Length;
        Text = text;
        Go(last ? text.Length : Caret, false);
    }

    internal void Go(int to, bool mark)
    {
        Caret = Math.Clamp(to, 0, Text.Length);
        if (Splits(Caret))
            Caret--;
        if (!mark)
            Anchor = Caret;
    }

    internal void Mark(int from, int to)
    {
        Go(from, false);
        Go(to, true);
    }

    /// <summary>Writes in the place of what is marked, as much as the limit allows; 0 = there is none.</summary>
    internal void Write(string more, int limit)
    {
        var room = limit > 0 ? Math.Max(0, limit - (Text.Length - (To - From))) : int.MaxValue;
        if (more.Length > room)
            more = Cut(more, room);
        var end = From + more.Length;
        Text = string.Concat(Text.AsSpan(0, From), more, Text.AsSpan(To));
        Go(end, false);
    }

    /// <summary>Takes out what is marked, or else everything between the caret and this place.</summary>
    internal void Delete(int to)
    {
        if (Caret == Anchor)
            Go(to, true);
        Write("", 0);
    }

    /// <summary>The place after the next sign, or before the last one; over whole words when asked.</summary>
    internal int Beside(bool ahead, bool words)
    {
        int at = ahead ? Caret : Caret - 1, step = ahead ? 1 : -1;
        if (!words)
            return Splits(Caret + step) ? Caret + 2 * step : Caret + step;
        // Ahead to where the next word begins, back to where this or the last one does.
        while (Inside(at) && Word(at) == ahead)
            at += step;
        while (Inside(at) && Word(at) != ahead)
            at += step;
        return ahead ? at : at + 1;
    }

    /// <summary>Marks the word at a place, or the signs between two words.</summary>
    internal void MarkWord(int at)
    {
        if (Text.Length == 0)
            return;
        at = Math.Clamp(at, 0, Text.Length - 1);
        var word = Word(at);
        int from = at, to = at;
        while (from > 0 && Word(from - 1) == word)
            from--;
        while (to < Text.Length && Word(to) == word)
            to++;
        Mark(from, to);
    }

    /// <summary>The first units of a text, without the half of a pair.</summary>
    internal static string Cut(string text, int length) =>
        text.Length <= length ? text : text[..(length > 0 && char.IsHighSurrogate(text[length - 1]) ? length - 1 : length)];

    private bool Inside(int at) => at >= 0 && at < Text.Length;

    private bool Word(int at) => char.IsLetterOrDigit(Text[at]) || char.IsSurrogate(Text[at]);

    private bool Splits(int at) => at > 0 && at < Text.Length && char.IsLowSurrogate(Text[at]) && char.IsHighSurrogate(Text[at - 1]);
}
