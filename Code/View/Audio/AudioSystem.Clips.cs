namespace Velquor.View;

// The game's files as clips of the engine, loaded in the background.
public sealed partial class AudioSystem
{
    private readonly List<ClipRef> m_Loading = [];
    private readonly SortedSet<string> m_Missed = new(StringComparer.OrdinalIgnoreCase);
    private int m_CatalogHits, m_Misses, m_LoadFailures;

    public object? LoadClip(string name, bool streamed)
    {
        var entry = m_Catalog?.FindByFile(name);
        var clip = new ClipRef(name ?? "")
        {
            Streamed = streamed || entry is { streamed: true },
            BusExplicit = entry != null,
            Bus = entry?.bus ?? (streamed ? AudioBus.Bgm : AudioBus.Sfx),
        };
        if (!string.IsNullOrEmpty(entry?.address) && StartLoad(clip, entry.address) || LoadMusic(clip))
        {
            m_CatalogHits++;
            return clip;
        }
        m_Misses++;
        if (m_Missed.Add(clip.Name))
            EngineLog.Warn($"Velquor ses: katalogda yok, çalınmaz: {clip.Name} (dosyası veri kökündeyse Velquor > İçe Aktarım > Sesleri içe aktar)");
        return null;
    }

    public void UnloadClip(object clip)
    {
        if (clip is not ClipRef known)
            return;
        known.Unloaded = true;
        if (!known.Loading)
            known.Release();
    }

    // Music has an address without being listed.
    private bool LoadMusic(ClipRef clip)
    {
        if (!clip.Name.EndsWith(".mp3", StringComparison.OrdinalIgnoreCase))
            return false;
        var key = AudioCatalog.ClipKey(clip.Name);
        return StartLoad(clip, m_Catalog?.BgmAddress(key) ?? AudioCatalog.BgmPrefix + key);
    }

    private bool StartLoad(ClipRef clip, string address)
    {
        clip.H = ContentLoader.LoadAsync<SoundClip>(address);
        if (!clip.H.Valid)
            return false;
        clip.Loading = true;
        if (clip.H.Done)
            FinishLoad(clip);
        else
            m_Loading.Add(clip);
        return true;
    }

    private void FinishLoad(ClipRef clip)
    {
        clip.Loading = false;
        clip.A = clip.H.Result;
        if (!clip.A)
        {
            clip.Failed = true;
            m_LoadFailures++;
            EngineLog.Warn($"Velquor ses: klip yüklenemedi (Pack) {clip.Name}: {clip.H.Error}");
            clip.Release();
        }
        if (clip.Unloaded)
            clip.Release();
    }

    private void PumpLoading()
    {
        for (var i = m_Loading.Count - 1; i >= 0; i--)
        {
            var clip = m_Loading[i];
            if (!clip.H.Done)
                continue;
            m_Loading.RemoveAt(i);
            FinishLoad(clip);
        }
    }

    /// <summary>A file of the game, as it holds it.</summary>
    private sealed class ClipRef(string name)
    {
        public string Name => name;

        /// <summary>The clip, once it is loaded.</summary>
        public SoundClip? A;

        public AssetHandle<SoundClip> H;
        public bool Loading, Failed;

        /// <summary>The game has given it back.</summary>
        public bool Unloaded;

        public bool Streamed;

        /// <summary>The bus comes from the catalog, not from how the sound is used.</summary>
        public bool BusExplicit;

        public AudioBus Bus;

        // The current window of starts, and how many there were in it
        public double WinStart = -1;
        public int WinCount;

        public void Release()
        {
            H.Release();
            A = null;
        }
    }
}
