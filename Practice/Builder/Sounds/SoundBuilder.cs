namespace Velquor.Practice.Builder;

/// <summary>
/// Makes the sounds of the realm from a folder: "instruments.json", "effects.json" with short sounds by what they belong to, and a file for each
/// piece of music in "music".
/// </summary>
internal sealed class SoundBuilder
{
    private const double EffectTempo = 600; // a beat is a tenth of a second

    private readonly Dictionary<string, Instrument> _instruments = new(StringComparer.Ordinal);
    private readonly SortedDictionary<string, Func<byte[]>> _sounds = new(StringComparer.Ordinal);

    /// <exception cref="SourceFault">A source has something that it cannot have.</exception>
    public SoundBuilder(string folder)
    {
        foreach (var (name, source) in Members(Path.Combine(folder, "instruments.json")))
            _instruments[name] = new Instrument(source);
        foreach (var (_, group) in Members(Path.Combine(folder, "effects.json")))
        {
            foreach (var (name, source) in group.Members ?? throw group.Fault("a group of sounds is an object"))
                _sounds["audio/sfx/" + name] = new Score(source, _instruments, EffectTempo).ToEffect;
        }
        foreach (var file in Directory.GetFiles(Path.Combine(folder, "music"), "*.json"))
            _sounds["audio/bgm/" + Path.GetFileNameWithoutExtension(file)] = new Score(SourceValue.Read(file), _instruments, EffectTempo).ToMusic;
    }

    /// <summary>The addresses of all sounds, each with what makes it.</summary>
    public IReadOnlyDictionary<string, Func<byte[]>> Sounds => _sounds;

    /// <summary>Makes the sounds and adds them to the engine's packages.</summary>
    public void AddTo(PackageWriter packages)
    {
        foreach (var (key, sound) in _sounds.AsParallel().AsOrdered().Select(sound => (sound.Key, sound.Value())))
            packages.Add(key, AssetKind.Sound, sound);
    }

    private static IEnumerable<KeyValuePair<string, SourceValue>> Members(string file)
    {
        var source = SourceValue.Read(file);
        return source.Members ?? throw source.Fault("the file is an object");
    }
}
