using System.Globalization;

namespace Velquor.View;

// What the log and the self-tests show.
public sealed partial class AudioSystem
{
    /// <summary>The sounds that are in use.</summary>
    public static int ActiveCount => Instance?.m_Active.Count ?? 0;

    /// <summary>The voices that are free.</summary>
    public static int PoolCount => Instance?.m_Free.Count ?? 0;

    /// <summary>The files that were asked for and do not exist, with "|" between them.</summary>
    public static string MissedNames() => Instance == null ? "" : string.Join('|', Instance.m_Missed);

    /// <summary>The state in a line.</summary>
    public static string Describe()
    {
        if (Instance is not { } audio)
            return "";
        var catalog = audio.m_Catalog is { } known ? $"{known.clips.Count} klip/{known.sounds.Count} kimlik" : "yok";
        return string.Create(CultureInfo.InvariantCulture,
            $"katalog={catalog} mixer={(audio.m_Mixer ? audio.m_Mixer.Name : "yok")} gruplar={Marks(audio.m_Groups, static g => g is not null)} " +
            $"param={Marks(audio.m_ParamExposed, static p => p)} aktif={audio.m_Active.Count} havuz={audio.m_Free.Count} yaratilan={audio.m_Created} " +
            $"yukleniyor={audio.m_Loading.Count} katalogdan={audio.m_CatalogHits} katalogdisi={audio.m_Misses} yuklenemeyen={audio.m_LoadFailures}");

        static string Marks<T>(T[] buses, Func<T, bool> has) => string.Concat(buses.Select(bus => has(bus) ? '+' : '-'));
    }
}
