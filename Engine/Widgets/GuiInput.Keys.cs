namespace Ombra;

public sealed partial class GuiInput
{
    private Keyboard? keys;

    // The first half of a sign that comes in two units.
    private char half;

    private void Listen(Keyboard? next)
    {
        keys?.Text.Remove(Take);
        keys?.Struck.Remove(Strike);
        keys = next;
        half = '\0';
        keys?.Text.Add(Take);
        keys?.Struck.Add(Strike);
    }

    private void Take(char typed)
    {
        if (!Accepting)
            return; // left while this very key was told
        switch (typed)
        {
            case '\b': Delete(ahead: false, words: false); break;
            case '\r' when SingleLine: Submit(); break;
            case '\r': Write("\n"); break;
            case < ' ' or '\x7f': break;
            case var _ when char.IsHighSurrogate(typed): half = typed; break;
            case var _ when char.IsLowSurrogate(typed):
                if (half != 0)
                    Write(new string([half, typed]));
                half = '\0';
                break;
            default: Write(typed.ToString()); break;
        }
    }

    private void Strike(Key key)
    {
        if (!Accepting)
            return;
        bool command = keys!.Commands, mark = keys.Shift.Down;
        switch (key)
        {
            case Key.LeftArrow or Key.RightArrow:
                var ahead = key == Key.RightArrow;
                Go(edit.From < edit.To && !mark ? ahead ? edit.To : edit.From : Next(ahead, command), mark);
                break;
            case Key.UpArrow or Key.DownArrow when !SingleLine: GoLine(key == Key.UpArrow ? 1 : -1, mark); break;
            case Key.Home: Go(command ? 0 : EndOfLine(first: true), mark); break;
            case Key.End: Go(command ? edit.Text.Length : EndOfLine(first: false), mark); break;
            case Key.Delete: Delete(ahead: true, command); break;
            case Key.Backspace when command: Delete(ahead: false, words: true); break;
            default:
                if (command)
                    Obey(LetterOf(key));
                break;
        }
    }

    private void Obey(char letter)
    {
        switch (letter)
        {
            case 'A':
                edit.Mark(0, edit.Text.Length);
                ShowCaret();
                break;
            case 'C' or 'X' when !Password && edit.From < edit.To:
                AppWindow.Clipboard = edit.Marked;
                if (letter == 'X')
                    Write("");
                break;
            case 'V': Write(Clean(AppWindow.Clipboard)); break;
        }
    }

    private void Write(string more)
    {
        var before = edit.Text;
        edit.Write(more, Limit);
        Tell(before);
    }

    private void Delete(bool ahead, bool words)
    {
        var before = edit.Text;
        edit.Delete(Next(ahead, words));
        Tell(before);
    }

    // Where the words of a password end is nobody's business.
    private int Next(bool ahead, bool words) => words && Password ? ahead ? edit.Text.Length : 0 : edit.Beside(ahead, words);

    private void Tell(string before)
    {
        RefreshLabel();
        if (!string.Equals(before, edit.Text, StringComparison.Ordinal))
            Changed.Raise(edit.Text);
    }

    // A key that is held sends its text again and again; one press submits once.
    private void Submit()
    {
        if (Held(Key.Enter) || Held(Key.NumpadEnter))
            return;
        Submitted.Raise(edit.Text);

        bool Held(Key key) => keys![key] is { Down: true, WentDown: false };
    }

    private void Go(int to, bool mark)
    {
        edit.Go(to, mark);
        ShowCaret();
    }

    // What can stand in the box of a text from elsewhere.
    private string Clean(string text)
    {
        if (SingleLine)
            text = text.TrimEnd('\r', '\n'); // of a line that was copied whole
        text = text.ReplaceLineEndings(SingleLine ? " " : "\n").Replace('\t', ' ');
        return string.Concat(text.Where(static c => c == '\n' || !char.IsControl(c)));
    }

    // Commands belong to the letter that is printed on a key; where none is, to the key's place.
    private static char LetterOf(Key key) =>
        AppWindow.Printed(key) is [>= 'A' and <= 'Z' and var letter] ? letter : key is >= Key.A and <= Key.Z ? (char)('A' + (key - Key.A)) : '\0';
}
