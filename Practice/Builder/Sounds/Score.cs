namespace Velquor.Practice.Builder;

/// <summary>
/// A sound as its source tells it: instruments with their <see cref="Melody"/>, the "tempo" in beats a minute, the "room" around them (0 to 1)
/// and the "volume" of the loudest sample.
/// </summary>
internal sealed class Score
{
    private readonly List<(Instrument Instrument, Melody Melody)> _parts = [];
    private readonly double _beat, _room, _volume = 0.7;

    /// <param name="source">The sound.</param>
    /// <param name="instruments">All that there are.</param>
    /// <param name="tempo">When the source has none.</param>
    /// <exception cref="SourceFault">It has something that it cannot have.</exception>
    public Score(SourceValue source, IReadOnlyDictionary<string, Instrument> instruments, double tempo)
    {
        foreach (var (key, value) in source.Members ?? throw source.Fault("a sound is an object"))
        {
            if (instruments.TryGetValue(key, out var instrument))
                _parts.Add((instrument, new Melody(value)));
            else if (key is not ("tempo" or "room" or "volume"))
                throw value.Fault($"there is no instrument \"{key}\"");
            else if (value.Number is not { } number || number < 0 || key == "tempo" && number < 1)
                throw value.Fault($"\"{key}\" cannot be {value}");
            else if (key == "tempo")
                tempo = number;
            else if (key == "room")
                _room = number;
            else
                _volume = Math.Min(1, number);
        }
        if (_parts.Count == 0 || _parts.Max(part => part.Melody.Length) == 0)
            throw source.Fault("nobody plays");
        _beat = 60 / tempo;
    }

    /// <summary>A short sound for one ear, which ends when the last tone has died away.</summary>
    public byte[] ToEffect()
    {
        var tones = Tones().ToArray();
        var end = tones.Max(tone => tone.Start + tone.Samples.Length / (double)Recording.Rate);
        return Record(tones, end + _room, 1, round: false);
    }

    /// <summary>Music for two ears that can begin again at its end.</summary>
    public byte[] ToMusic() => Record(Tones(), _parts.Max(part => part.Melody.Length) * _beat, 2, round: true);

    private byte[] Record(IEnumerable<(double Start, double Side, float[] Samples)> tones, double seconds, int channels, bool round)
    {
        var recording = new Recording((int)(seconds * Recording.Rate), channels, round);
        foreach (var (start, side, samples) in tones)
            recording.Add(samples, start, side);
        if (_room > 0)
            recording.AddRoom(_room);
        return recording.ToWave(_volume);
    }

    private IEnumerable<(double Start, double Side, float[] Samples)> Tones() =>
        from part in _parts
        from note in part.Melody.Notes
        select (note.Start * _beat, part.Instrument.Side, part.Instrument.Play(note.Pitch, note.Length * _beat, Recording.Rate));
}
