namespace Velquor.Core;

/// <summary>What is typed into the edit that has the focus: a text and a caret.</summary>
internal sealed class UiEditInput
{
    public string Text { get; private set; } = "";

    /// <summary>The caret stands before this character.</summary>
    public int Caret { get; private set; }

    public void Set(string text, int caret)
    {
        Text = text;
        Move(caret);
    }

    public void Move(int caret)
    {
        Caret = Math.Clamp(caret, 0, Text.Length);
        // Never between the two halves of a character.
        if (Caret > 0 && Caret < Text.Length && char.IsSurrogatePair(Text[Caret - 1], Text[Caret]))
            Caret--;
    }

    /// <summary>Puts a text at the caret; false when it would grow beyond the maximum, 0 for none.</summary>
    public bool Insert(string text, int maximum)
    {
        if (maximum > 0 && Text.Length + text.Length > maximum)
            return false;
        Set(Text.Insert(Caret, text), Caret + text.Length);
        return true;
    }

    /// <summary>Deletes the character before the caret; false when there is none.</summary>
    public bool DeleteBefore()
    {
        var start = Before(Caret);
        if (start == Caret)
            return false;
        Set(Text.Remove(start, Caret - start), start);
        return true;
    }

    /// <summary>Deletes the character after the caret; false when there is none.</summary>
    public bool DeleteAfter()
    {
        var end = After(Caret);
        if (end == Caret)
            return false;
        Set(Text.Remove(Caret, end - Caret), Caret);
        return true;
    }

    public void MoveBefore() => Caret = Before(Caret);

    public void MoveAfter() => Caret = After(Caret);

    private int Before(int place) => place >= 2 && char.IsSurrogatePair(Text[place - 2], Text[place - 1]) ? place - 2 : Math.Max(0, place - 1);

    private int After(int place) =>
        place + 1 < Text.Length && char.IsSurrogatePair(Text[place], Text[place + 1]) ? place + 2 : Math.Min(Text.Length, place + 1);
}
