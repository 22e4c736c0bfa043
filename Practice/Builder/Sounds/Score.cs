namespace Velquor.Practice.Builder;

/// <summary>
/// A sound as its source tells it: instruments with their <see cref="Melody"/>, the "tempo" in beats a minute, the "room" around them (0 to 1),
/// the "volume" of the loudest sample, and whether it goes "round", so that it can begin again at its end.
/// </summary>
internal sealed class Score
{
    private readonly List<(Instrument Instrument, Melody Melody)> _parts = [];
    private readonly double _beat, _room, _volume = 0.7;
    private readonly bool _round;

    /// <param name="source">The sound.</param>
    /// <param name="instruments">All that there are.</param>
    /// <param name="tempo">When the source has none.</param>
    /// <exception cref="SourceFault">It has something that it cannot have.</exception>
    public Score(SourceValue source, IReadOnlyDictionary<string, Instrument> instruments, double tempo)
    {
        foreach (var (key, value) in source.Members ?? throw source.Fault("a sound is an object"))
        {
            switch (key)
            {
                case "tempo": tempo = Number(1, 10_000); break;
                case "room": _room = Number(0, 1); break;
                case "volume": _volume = Number(0, 1); break;
                case "round": _round = value.Flag ?? throw value.Fault($"\"round\" is true or false, not {value}"); break;
                default:
                    _parts.Add((instruments.GetValueOrDefault(key) ?? throw value.Fault($"there is no instrument \"{key}\""), new Melody(value)));
                    break;
            }

            double Number(double least, double most) =>
                value.Number is { } number && number >= least && number <= most ? number : throw value.Fault($"\"{key}\" cannot be {value}");
        }
        if (_parts.Count == 0 || _parts.Max(part => part.Melody.Length) == 0)
            throw source.Fault("nobody plays");
        _beat = 60 / tempo;
    }

    /// <summary>One instrument that plays a melody.</summary>
    public Score(Instrument instrument, SourceValue melody, double tempo)
    {
        _parts.Add((instrument, new Melody(melody)));
        (_beat, _room) = (60 / tempo, 0.2);
    }

    /// <summary>Plays the sound for one ear or two, and gives it as a WAV file.</summary>
    public byte[] Play(int channels)
    {
        var tones = (from part in _parts
                     from note in part.Melody.Notes
                     select (Start: note.Start * _beat, part.Instrument.Side, Samples: part.Instrument.Play(note.Pitch, note.Length * _beat, Recording.Rate))).ToArray();
        var seconds = _round
            ? _parts.Max(part => part.Melody.Length) * _beat
            : tones.Max(tone => tone.Start + tone.Samples.Length / (double)Recording.Rate) + _room;
        var recording = new Recording((int)(seconds * Recording.Rate), channels, _round);
        foreach (var (start, side, samples) in tones)
            recording.Add(samples, start, side);
        if (_room > 0)
            recording.AddRoom(_room);
        return recording.ToWave(_volume);
    }
}
