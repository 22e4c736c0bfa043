using System.Text;

namespace Ombra;

// A text that came in a builder. It is kept as characters, and only who reads it has a string made of them.
public sealed partial class GuiText
{
    private char[] letters = [];
    private int letterCount;

    // The layout knows a changed text by the object that measured it, so two take turns.
    private MeasuredText? measuredLetters, spare;
    private bool lettersChanged;

    private ReadOnlySpan<char> Letters => letters.AsSpan(0, letterCount);

    /// <summary>Takes the text over. One that changes all the time allocates nothing, as long as nobody reads <see cref="Text"/>.</summary>
    public void SetText(StringBuilder text)
    {
        if (!Alive || text.Equals(this.text is null ? Letters : this.text))
            return;
        if (letters.Length < text.Length)
            letters = new char[text.Capacity];
        text.CopyTo(0, letters, text.Length);
        (letterCount, lettersChanged) = (text.Length, true);
        Change(ref this.text, null);
        Dirty();
    }

    private MeasuredText MeasuredLetters()
    {
        var form = Form;
        if (measuredLetters is not null && !lettersChanged && measuredLetters.Form == form)
            return measuredLetters;
        (measuredLetters, spare) = (spare ?? new MeasuredText(), measuredLetters);
        measuredLetters.Take(Letters, form);
        lettersChanged = false;
        return measuredLetters;
    }
}
