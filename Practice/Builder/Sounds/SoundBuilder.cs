using System.Globalization;
using System.Text.Json;

namespace Velquor.Practice.Builder;

/// <summary>
/// Makes the sounds of the realm from a folder: "instruments.json", "effects.json" with the short sounds of each bus, "narration.json" with the
/// calls that every voice plays, and a file for each piece of music in "music".
/// </summary>
internal sealed class SoundBuilder
{
    private const string MixerKey = "audio/mixer";
    private const double EffectTempo = 600; // a beat is a tenth of a second

    private readonly List<BuiltSound> _sounds = [];
    private readonly List<Recipe> _recipes = [];

    /// <exception cref="SourceFault">A source has something that it cannot have.</exception>
    public SoundBuilder(string folder)
    {
        var (instrumentsFile, effectsFile) = (Path.Combine(folder, "instruments.json"), Path.Combine(folder, "effects.json"));
        var instruments = Members(SourceValue.Read(instrumentsFile)).ToDictionary(member => member.Key, member => new Instrument(member.Value));
        foreach (var (group, sounds) in Members(SourceValue.Read(effectsFile)))
        {
            if (!Enum.TryParse<AudioBus>(group, ignoreCase: true, out var bus))
                throw sounds.Fault($"there is no bus \"{group}\"");
            foreach (var (name, source) in Members(sounds))
                Add(effectsFile, new BuiltSound($"snd/{(Path.HasExtension(name) ? name : name + ".wav")}", AudioCatalog.SfxPrefix + Path.GetFileNameWithoutExtension(name), bus, new Score(source, instruments, EffectTempo)));
        }
        AddNarration(Path.Combine(folder, "narration.json"));
        foreach (var file in Directory.GetFiles(Path.Combine(folder, "music"), "*.json").Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            Add(file, new BuiltSound($"snd/{name}.ogg", AudioCatalog.BgmPrefix + name, AudioBus.Bgm, new Score(SourceValue.Read(file), instruments, EffectTempo)));
        }

        // A call that stands for several numbers is one clip for all of them.
        void AddNarration(string file)
        {
            foreach (var (group, calls) in Members(SourceValue.Read(file)))
            {
                foreach (var voice in group == "system" ? COffline2622Narration.SYSTEM_VOICES : COffline2622Narration.VOICES)
                {
                    var players = new Dictionary<string, Instrument>(instruments) 
                    {
                        ["call"] = instruments.GetValueOrDefault(voice) ?? throw calls.Fault($"there is no instrument \"{voice}\""),
                    };
                    foreach (var (numbers, source) in Members(calls))
                    {
                        var score = new Score(source, players, EffectTempo);
                        string[] names = [.. NumbersIn(numbers).Select(number => $"snd/narration/{group}/{voice}/{number:00}.ogg")];
                        foreach (var name in names)
                            Add(file, new BuiltSound(name, AudioCatalog.SfxPrefix + AudioCatalog.ClipKey(names[0]), AudioBus.Sfx, score));
                    }
                }
            }
        }

        void Add(string score, BuiltSound sound)
        {
            var isMade = _sounds.Exists(made => made.Address == sound.Address);
            _sounds.Add(sound);
            if (isMade)
                return;
            _recipes.Add(new Recipe(sound.Address, () => [new DataFile(sound.Address, sound.Play())])
            {
                Sources = [score, instrumentsFile], Code = ["Practice/Builder/Sounds"],
            });
        }
    }

    public IReadOnlyList<BuiltSound> Sounds => _sounds;

    /// <summary>Adds the sounds to the engine's packages, with the catalog by which the game finds them.</summary>
    /// <param name="packages">Where they go.</param>
    /// <param name="folder">Where they will be saved.</param>
    /// <param name="numbers">The table of the sounds that the game knows by number.</param>
    public void AddTo(PackageWriter packages, string folder, IEnumerable<__TABLE_SOUND> numbers)
    {
        ComponentTypes.Register(typeof(AudioCatalog).Assembly);
        using var fingerprint = new Fingerprint();
        fingerprint.Add(string.Concat(_recipes.Select(RecipeCache.FingerprintOf)));
        KeptPackages.Add(packages, folder, fingerprint.ToString(), ("sounds", DataPacks.BootLabel, AddSounds));
        packages.Add(AudioCatalog.Key, AssetKind.Record, SourceValue.Parse(AudioCatalog.Key, Catalog(numbers)));

        void AddSounds()
        {
            foreach (var (address, file) in RecipeCache.Shared.Get(_recipes))
                packages.Add(address, AssetKind.Sound, file);
        }
    }

    private byte[] Catalog(IEnumerable<__TABLE_SOUND> numbers) => JsonSerializer.SerializeToUtf8Bytes(new
    {
        type = nameof(AudioCatalog),
        mixer = MixerKey,
        clips = _sounds.Select(sound => new { file = sound.File, address = sound.Address, bus = sound.Bus.ToString(), streamed = sound.IsMusic }),
        sounds = numbers.Select(row => new
        {
            id = row.dwID,
            clip = _sounds.FindIndex(sound => sound.File == AudioCatalog.NormalizeFile(row.szFN)),
            type = row.iType,
            numInst = row.iNumInst,
        }),
        bgm = _sounds.Where(sound => sound.IsMusic).Select(sound => new { key = AudioCatalog.ClipKey(sound.File), address = sound.Address }),
    });

    // As in "1-8 11".
    private static IEnumerable<int> NumbersIn(string ranges) =>
        from range in ranges.Split(' ')
        let ends = range.Split('-')
        let first = int.Parse(ends[0], CultureInfo.InvariantCulture)
        from number in Enumerable.Range(first, int.Parse(ends[^1], CultureInfo.InvariantCulture) - first + 1)
        select number;

    private static IReadOnlyList<KeyValuePair<string, SourceValue>> Members(SourceValue source) => source.Members ?? throw source.Fault($"{source} is no object");
}
