using System.Numerics;

namespace Velquor.View;

/// <summary>Makes the game's sounds heard: its files by the audio catalog, its voices by those of the engine, its volumes by the mixer's buses.</summary>
public sealed partial class AudioSystem : IAudio
{
    private const int PREWARM = 32;

    private readonly AudioCatalog? m_Catalog;
    private readonly Entity m_Root;
    private SoundListener? m_Listener;

    private AudioSystem()
    {
        VelquorSettings.EnsureLoaded();
        m_Catalog = VisualCatalogs.Load<AudioCatalog>(AudioCatalog.Key);
        if (m_Catalog == null)
            EngineLog.Error("Velquor ses: AudioCatalog yok (Velquor > İçe Aktarım > Sesleri içe aktar; Pack boot grubu) — ses çalmaz");
        m_Mixer = m_Catalog?.mixer;
        FindBuses();

        m_Root = new Entity("Velquor AudioSystem") { KeepAcrossScenes = true };
        m_Root.Add<AudioSystemPump>();
        Listener();
        for (var i = 0; i < PREWARM; i++)
            m_Free.Push(NewVoice());
        World.SceneLoaded.Add(OnSceneLoaded);
        ApplyVolumes();
    }

    /// <summary>The one that the game uses; null before the first.</summary>
    public static AudioSystem? Instance { get; private set; }

    /// <summary>Gives the game a new audio system in place of the one before.</summary>
    public static bool Install()
    {
        Instance?.Shutdown();
        Instance = new AudioSystem();
        Q7AudioBinding.Bind(Instance);
        EngineLog.Info("Velquor ses: AudioSystem " + Describe());
        return true;
    }

    public void SetListenerPos(__Vector3 position)
    {
        if (Listener() is { } ears)
            ears.Entity.Position = Place(position);
    }

    public void SetListenerOrientation(__Vector3 forward, __Vector3 up)
    {
        const float none = 1e-6f;
        Vector3 ahead = Place(forward), above = Place(up);
        if (ahead.LengthSquared() > none && Listener() is { } ears)
            ears.Entity.Look(ahead, above.LengthSquared() > none ? above : Vector3.UnitY);
    }

    /// <summary>Goes on with what waits for a load. Called once a frame.</summary>
    internal void Pump()
    {
        PumpLoading();
        PumpWaiting();
    }

    private static Vector3 Place(__Vector3 v) => new(v.x, v.y, v.z);

    // The game moves the ears by itself, so those of cameras and scenes stay off.
    private SoundListener? Listener()
    {
        if (m_Listener || !m_Root)
            return m_Listener;
        m_Listener = new Entity("Velquor Audio Listener", m_Root).Add<SoundListener>();
        SilenceOthers();
        return m_Listener;
    }

    private void SilenceOthers()
    {
        foreach (var other in Sound.Listeners)
        {
            if (other != m_Listener)
                other.Enabled = false;
        }
    }

    private void OnSceneLoaded(Scene scene) => SilenceOthers();

    private void Shutdown()
    {
        World.SceneLoaded.Remove(OnSceneLoaded);
        foreach (var clip in m_Loading)
            clip.Release();
        // The game may still hold voices, and give them back to the next system.
        foreach (var voice in m_Active)
            voice.Active = -1;
        m_Loading.Clear();
        m_Waiting.Clear();
        m_Active.Clear();
        m_Free.Clear();
        m_Root.Destroy();
    }
}
