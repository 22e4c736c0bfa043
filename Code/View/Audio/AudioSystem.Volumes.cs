/*
 * Works out a gain for each bus and decides who applies it. Set hands the gain to the mixer if it
 * takes the bus's parameter; otherwise the gain stays in m_SourceFactor, and Volume multiplies it
 * into each voice. FindBuses has to run before ApplyVolumes, because it finds out which parameters
 * the mixer has. Route ties a voice to a bus and its group.
 */
namespace Velquor.View;

// Each sound goes through a bus, whose volume is the player's times that of the game's options.
public sealed partial class AudioSystem
{
    /// <summary>
    /// The arrays below are indexed by the number of an AudioBus, so they and the catalog's names
    /// must keep its order.
    /// </summary>
    private const int BUS_COUNT = 5;
    /// <summary>
    /// At or below this, which is -80 dB, ToDb gives the mixer's silence; the logarithm of 0 would
    /// be minus infinity.
    /// </summary>
    private const float Silent = 0.0001f;

    private readonly SoundMixer? m_Mixer;
    private readonly SoundGroup?[] m_Groups = new SoundGroup?[BUS_COUNT];
    private readonly bool[] m_ParamExposed = new bool[BUS_COUNT];
    private readonly float[] m_BusGain = [1, 1, 1, 1, 1];

    // What voices multiply in themselves, because the mixer does not
    private readonly float[] m_SourceFactor = [1, 1, 1, 1, 1];

    private float m_GameBgm = 1, m_GameEffect = 1;

    /// <summary>Puts changed volumes of the settings into effect.</summary>
    public static void ApplySettings() => Instance?.ApplyVolumes();

    /// <summary>How loud a bus is, 0 to 1; -1 without an audio system.</summary>
    public static float BusGain(AudioBus bus) => Instance?.m_BusGain[(int)bus] ?? -1;

    /// <summary>The same in decibels, as it is in effect; NaN without an audio system.</summary>
    public static float AppliedDb(AudioBus bus)
    {
        if (Instance is not { } audio)
            return float.NaN;
        // Asks the mixer where it has the parameter, and otherwise converts the factor that voices
        // carry.
        return audio.m_ParamExposed[(int)bus] && audio.m_Mixer!.Get(AudioCatalog.VolumeParams[(int)bus], out var decibels)
            ? decibels
            : ToDb(audio.m_SourceFactor[(int)bus]);
    }

    /// <summary>A loudness of 0 to 1 in decibels.</summary>
    public static float ToDb(float gain) => gain <= Silent ? SoundMixer.Silence : 20 * MathF.Log10(gain);

    public void SetMasterVolumes(float music, float effect)
    {
        (m_GameBgm, m_GameEffect) = (Math.Clamp(music, 0, 1), Math.Clamp(effect, 0, 1));
        ApplyVolumes();
    }

    private void ApplyVolumes()
    {
        var settings = VelquorSettings.Current;
        Set(AudioBus.Master, settings.masterVolume, 1);
        Set(AudioBus.Bgm, settings.musicVolume, m_GameBgm);
        Set(AudioBus.Sfx, settings.sfxVolume, m_GameEffect);
        Set(AudioBus.Ui, settings.uiVolume, m_GameEffect);
        Set(AudioBus.Ambient, settings.ambientVolume, m_GameEffect);
        // Active voices hold a computed volume, so they are refreshed once all factors are set.
        foreach (var voice in m_Active)
            voice.A.Volume = Volume(voice);
    }

    private void Set(AudioBus bus, float volume, float game)
    {
        var gain = m_BusGain[(int)bus] = Math.Clamp(volume, 0, 1) * game;
        // A volume of 0.5 and a game share of 0.5 give 0.25, about -12 dB. If the mixer takes it
        // the factor is 1, so that it is not applied twice; if not, voices carry 0.25.
        var isMixed = m_ParamExposed[(int)bus] && m_Mixer!.Set(AudioCatalog.VolumeParams[(int)bus], ToDb(gain));
        m_SourceFactor[(int)bus] = isMixed ? 1 : gain;
    }

    /// <summary>
    /// The master factor is already in front, so a voice on the master bus must not get it again.
    /// </summary>
    private float Volume(Voice voice) =>
        m_SourceFactor[(int)AudioBus.Master] * (voice.Bus == AudioBus.Master ? 1 : m_SourceFactor[(int)voice.Bus]) * voice.Gain;

    private void Route(Voice voice, AudioBus bus)
    {
        // Set before the volume, which is read from the bus's factor.
        voice.Bus = bus;
        voice.A.Group = m_Groups[(int)bus] ?? m_Groups[(int)AudioBus.Master];
        voice.A.Volume = Volume(voice);
    }

    private void FindBuses()
    {
        // Without a mixer the loop ends at once, and voices carry all gains themselves.
        for (var bus = 0; bus < BUS_COUNT && m_Mixer; bus++)
        {
            m_Groups[bus] = FindGroup(m_Mixer, AudioCatalog.GroupNames[bus]);
            m_ParamExposed[bus] = m_Mixer.Get(AudioCatalog.VolumeParams[bus], out _);
        }
    }

    private static SoundGroup? FindGroup(SoundMixer mixer, string name)
    {
        var master = AudioCatalog.GroupNames[(int)AudioBus.Master];
        if (name == master)
            return mixer.FindGroups(master).FirstOrDefault();
        var found = mixer.FindGroups($"{master}/{name}") is { Length: > 0 } below ? below : mixer.FindGroups(name);
        // A group of exactly this name wins over the first one found.
        return found.FirstOrDefault(group => group.Name == name) ?? found.FirstOrDefault();
    }
}
