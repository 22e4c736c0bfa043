namespace Velquor.View;

/// <summary>Which clip of the engine plays a sound of the game, found by its file or its number, and on which bus.</summary>
public sealed class AudioCatalog : Record
{
    public const string Key = "catalog/audio";

    /// <summary>What the addresses of clips begin with.</summary>
    public const string SfxPrefix = "audio/sfx/", BgmPrefix = "audio/bgm/";

    private const string Narration = "narration/";

    /// <summary>The mixer's group of each bus.</summary>
    public static readonly string[] GroupNames = ["Master", "BGM", "SFX", "UI", "Ambient"];

    /// <summary>The mixer's volume of each bus.</summary>
    public static readonly string[] VolumeParams = ["MasterVolume", "BGMVolume", "SFXVolume", "UIVolume", "AmbientVolume"];

    public SoundMixer? mixer;
    public List<Clip?> clips = [];
    public List<Sound?> sounds = [];
    public List<Bgm?> bgm = [];
    public List<Footstep?> footsteps = [];

    private Lookups? _maps;

    private Lookups Maps => _maps ??= new Lookups(this);

    /// <summary>A file as the clips name it.</summary>
    public static string NormalizeFile(string? zuPath) => (zuPath ?? "").Trim().Replace('\\', '/').TrimStart('/').ToLowerInvariant();

    /// <summary>The last part of a clip's address: the name of the file, or for a spoken text all folders of the narration too.</summary>
    public static string ClipKey(string? name)
    {
        var path = (name ?? "").Replace('\\', '/').ToLowerInvariant();
        var spoken = path.IndexOf(Narration, StringComparison.Ordinal);
        if (spoken < 0)
            return Path.GetFileNameWithoutExtension(path);
        var rest = path[(spoken + Narration.Length)..];
        var dot = rest.LastIndexOf('.');
        return "narration_" + (dot > 0 ? rest[..dot] : rest).Replace('/', '_');
    }

    /// <summary>The clip that plays a file of the game.</summary>
    public Clip? FindByFile(string? zuPath) => Maps.ByFile.GetValueOrDefault(NormalizeFile(zuPath));

    /// <summary>The clip that plays a sound of the game.</summary>
    public Clip? FindBySoundId(int id) => clips.ElementAtOrDefault(Maps.ById.GetValueOrDefault(id, -1));

    /// <summary>The address of a piece of music.</summary>
    public string? BgmAddress(string? key) => key == null ? null : Maps.Bgm.GetValueOrDefault(key);

    /// <summary>How a step sounds on a surface; the usual sound where nothing else is said.</summary>
    public int FootstepSound(int moveSoundId, int surface) => Maps.Footsteps.GetValueOrDefault((moveSoundId, surface), moveSoundId);

    /// <summary>Says that the lists changed.</summary>
    public void Invalidate() => _maps = null;

    private sealed class Lookups
    {
        public readonly Dictionary<string, Clip> ByFile;
        public readonly Dictionary<int, int> ById = [];
        public readonly Dictionary<string, string> Bgm;
        public readonly Dictionary<(int Sound, int Surface), int> Footsteps = [];

        public Lookups(AudioCatalog catalog)
        {
            ByFile = catalog.clips.ByKey(clip => clip.file, clip => clip);
            Bgm = catalog.bgm.ByKey(music => music.key, music => music.address);
            foreach (var sound in catalog.sounds.OfType<Sound>())
                ById[sound.id] = sound.clip;
            foreach (var step in catalog.footsteps.OfType<Footstep>())
                Footsteps[(step.moveSoundId, step.surface)] = step.soundId;
        }
    }

    /// <summary>One recording.</summary>
    [Stored]
    public sealed class Clip
    {
        /// <summary>The file of the game, as <see cref="NormalizeFile"/> gives it.</summary>
        public string? file;

        /// <summary>The engine's clip.</summary>
        public string? address;

        public AudioBus bus = AudioBus.Sfx;

        /// <summary>Whether the bus was chosen by hand.</summary>
        public bool busLocked;

        /// <summary>Whether it is read while it plays.</summary>
        public bool streamed;
    }

    /// <summary>A sound by its number.</summary>
    [Stored]
    public sealed class Sound
    {
        public int id;

        /// <summary>Its place among the clips; -1 for none.</summary>
        public int clip = -1;

        public int type;

        /// <summary>How often it may play at once.</summary>
        public int numInst;
    }

    /// <summary>A piece of music.</summary>
    [Stored]
    public sealed class Bgm
    {
        public string? key;
        public string? address;
    }

    /// <summary>The sound of steps on a surface.</summary>
    [Stored]
    public sealed class Footstep
    {
        public int moveSoundId;
        public int surface;
        public int soundId;
    }
}
