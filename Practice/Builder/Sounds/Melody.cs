using System.Globalization;

namespace Velquor.Practice.Builder;

/// <summary>What one instrument plays, read from text: "D4 F#4/2 G4 | A3+E4*3 ." </summary>
internal sealed class Melody
{
    private readonly List<Note> _notes = [];

    /// <param name="source">A line, or a list of lines that follow each other.</param>
    /// <exception cref="SourceFault">Something in it is no note.</exception>
    public Melody(SourceValue source)
    {
        foreach (var line in source.Items ?? [source])
            Read(line);
    }

    public IReadOnlyList<Note> Notes => _notes;

    /// <summary>In beats, rests at the end included.</summary>
    public double Length { get; private set; }

    private void Read(SourceValue line)
    {
        double beats = 1;
        foreach (var word in (line.Text ?? throw line.Fault($"notes are a text, not {line}")).Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries))
        {
            var tones = word;
            if (word.IndexOfAny(['*', '/']) is > 0 and var sign)
            {
                if (!double.TryParse(word[(sign + 1)..], NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number) || number <= 0)
                    throw line.Fault($"\"{word}\" has no length");
                beats = word[sign] == '*' ? number : 1 / number;
                tones = word[..sign];
            }
            foreach (var tone in tones == "." ? [] : tones.Split('+'))
                _notes.Add(new Note(Length, beats, Pitch(tone) ?? throw line.Fault($"\"{tone}\" is no note")));
            Length += beats;
        }
    }

    // A letter, perhaps # or b, and the octave; A4 has 440 vibrations.
    private static double? Pitch(string tone)
    {
        if (tone.Length is not (2 or 3) || "C D EF G A B".IndexOf(tone[0]) is not (>= 0 and var step) || tone[0] == ' ' || !char.IsAsciiDigit(tone[^1]))
            return null;
        if (tone.Length == 3)
        {
            if (tone[1] is not ('#' or 'b'))
                return null;
            step += tone[1] == '#' ? 1 : -1;
        }
        return 440 * Math.Pow(2, (step - 9) / 12.0 + tone[^1] - '4');
    }
}
