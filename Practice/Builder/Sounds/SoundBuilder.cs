/*
 * Turns the sound sources of a folder into packages for the engine. The constructor reads
 * instruments first, then effects, announcer calls and music, and for each sound puts a BuiltSound
 * into one list and a Recipe that plays it into another. AddTo groups the recipes into packages by
 * the score they came from and adds a catalog, which Catalog writes from the list of sounds and
 * the rows of the sound table. A sound is played only when its recipe is made, so the constructor
 * finds faults in the sources' structure without rendering anything.
 */
using System.Text.Json;

namespace Velquor.Practice.Builder;

/// <summary>
/// Makes the sounds of the realm from a folder: "instruments.json", "effects.json" with the short sounds of each bus, "announcer.json" with
/// calls that several voices play, and a file for each piece of music in "music".
/// </summary>
internal sealed class SoundBuilder
{
    private const string MixerKey = "audio/mixer";
    private const double EffectTempo = 600; // a beat is a tenth of a second

    /// <summary>
    /// The order matters: the catalog refers to a clip by its index in this list, and writes the
    /// clips in the same order.
    /// </summary>
    private readonly List<BuiltSound> _sounds = [];
    private readonly List<Recipe> _recipes = [];

    /// <exception cref="SourceFault">A source has something that it cannot have.</exception>
    public SoundBuilder(string folder)
    {
        var (instrumentsFile, effectsFile) = (Path.Combine(folder, "instruments.json"), Path.Combine(folder, "effects.json"));
        // Read before the scores, which look up their instruments here by name.
        var instruments = Members(SourceValue.Read(instrumentsFile)).ToDictionary(member => member.Key, member => new Instrument(member.Value));
        foreach (var (group, sounds) in Members(SourceValue.Read(effectsFile)))
        {
            if (!Enum.TryParse<AudioBus>(group, ignoreCase: true, out var bus))
                throw sounds.Fault($"there is no bus \"{group}\"");
            // A name without an extension gets ".wav", and the address drops any extension:
            // "click" becomes the file "snd/click.wav" and "click.ogg" stays "snd/click.ogg", but
            // both have the address prefix and "click". Names must therefore differ in more than
            // the extension.
            foreach (var (name, source) in Members(sounds))
                Add(effectsFile, new BuiltSound($"snd/{(Path.HasExtension(name) ? name : name + ".wav")}", AudioCatalog.SfxPrefix + Path.GetFileNameWithoutExtension(name), bus, new Score(source, instruments, EffectTempo)));
        }
        var announcerFile = Path.Combine(folder, "announcer.json");
        foreach (var (kind, announcer) in Members(SourceValue.Read(announcerFile)))
        {
            // Each voice plays each call with its own instrument, so two voices and ten calls make
            // twenty sounds.
            foreach (var (voice, player) in Members(Part(announcer, "voices")))
            {
                // A voice is only the name of an instrument; a value that is no text fails here
                // like an unknown name.
                if (player.Text is not { } name || !instruments.TryGetValue(name, out var instrument))
                    throw player.Fault($"there is no instrument {player}");
                foreach (var (number, call) in Members(Part(announcer, "calls")))
                {
                    var sound = $"narration/{kind}/{voice}/{number}";
                    Add(announcerFile, new BuiltSound($"snd/{sound}.ogg", AudioCatalog.SfxPrefix + sound, AudioBus.Sfx, new Score(instrument, call, EffectTempo)));
                }
            }
        }
        // The file system promises no order, so the files are sorted to keep the clips' indices
        // and the fingerprint the same from run to run.
        foreach (var file in Directory.GetFiles(Path.Combine(folder, "music"), "*.json").Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            Add(file, new BuiltSound($"snd/{name}.ogg", AudioCatalog.BgmPrefix + name, AudioBus.Bgm, new Score(SourceValue.Read(file), instruments, EffectTempo)));
        }

        void Add(string score, BuiltSound sound)
        {
            _sounds.Add(sound);
            _recipes.Add(new Recipe(sound.Address, () => [new DataFile(sound.Address, sound.Play())])
            {
                // The score must come first, because AddTo names the package after the first
                // source.
                Sources = [score, instrumentsFile], Code = ["Practice/Builder/Sounds"],
            });
        }
    }

    public IReadOnlyList<BuiltSound> Sounds => _sounds;

    /// <summary>Adds the sounds to the engine's packages, with the catalog by which the game finds them.</summary>
    /// <param name="packages">Where they go.</param>
    /// <param name="folder">Where they will be saved.</param>
    /// <param name="tables">Have the sounds that the game knows by number.</param>
    public void AddTo(PackageWriter packages, string folder, TableBuilder tables)
    {
        ComponentTypes.Register(typeof(AudioCatalog).Assembly);
        using var fingerprint = new Fingerprint();
        fingerprint.Add(string.Concat(_recipes.Select(RecipeCache.FingerprintOf)));
        fingerprint.Add(CompiledCode.All);
        // The catalog contains rows of the sound table, so a change there must change the
        // fingerprint even when no recipe does.
        fingerprint.Add(tables.SoundSources().Select(file => file.Hash));
        // Whoever has an older version fetches only the packages that differ.
        KeptPackages.Add(packages, folder, fingerprint.ToString(),
        [
            .. _recipes.GroupBy(recipe => PackageOf(recipe.Sources[0])).Select(package => (package.Key, DataPacks.BootLabel, (Action)(() => AddSounds(package)))),
            ("sound_catalog", DataPacks.BootLabel, () => packages.Add(AudioCatalog.Key, AssetKind.Record, SourceValue.Parse(AudioCatalog.Key, Catalog(tables.Sounds())))),
        ]);

        // Runs only when KeptPackages calls the package's action, and takes the finished files
        // from the shared cache.
        void AddSounds(IEnumerable<Recipe> recipes)
        {
            foreach (var (address, file) in RecipeCache.Shared.Get(recipes))
                packages.Add(address, AssetKind.Sound, file);
        }
    }

    /// <summary>
    /// All effects share "sounds_effects" and all calls "sounds_announcer", while a piece of music
    /// such as "theme.json" has "sounds_theme" to itself.
    /// </summary>
    private static string PackageOf(string source) => "sounds_" + Path.GetFileNameWithoutExtension(source);

    /// <summary>
    /// A row's clip is the position of its file among the clips, or -1 if no sound has that file.
    /// The table's file name is normalised before it is compared, so BuiltSound.File must already
    /// have the normalised form.
    /// </summary>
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

    private static SourceValue Part(SourceValue source, string name) => source[name] ?? throw source.Fault($"there are no \"{name}\"");

    /// <summary>
    /// Turns a value that is no object into a fault, so that callers can loop over the result
    /// without a check for null.
    /// </summary>
    private static IReadOnlyList<KeyValuePair<string, SourceValue>> Members(SourceValue source) => source.Members ?? throw source.Fault($"{source} is no object");
}
