using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Arranges windows for the phone, each as its method marked with <see cref="ArrangesAttribute"/> says. In English: "mobile arrangement of windows".</summary>
public static partial class MobilPencereDuzen
{
    private static readonly int s_mkCakisma88 = Profiler.Marker("Velquor.Ac.Cakisma"); // In English: "overlap".
    private static readonly int s_mkAd88 = Profiler.Marker("Velquor.Ac.AdDuzelt"); // In English: "mend names".
    private static readonly int s_mkKapat88 = Profiler.Marker("Velquor.Ac.KapatBuyut"); // In English: "enlarge close".
    private static readonly int s_mkOzel88 = Profiler.Marker("Velquor.Ac.Ozel"); // In English: "special".
    private static readonly int s_mkBitti88 = Profiler.Marker("Velquor.Ac.Bitti");

    // In English: "special marks".
    private static readonly Dictionary<string, int> s_OzelIsaret88 = new(StringComparer.Ordinal);

    // While texts of another size have a window arranged again. In English: "in the base".
    private static bool s_Tabanda;

    /// <summary>A window has opened and stands in its place. In English: "opened".</summary>
    public static void Acildi(UiWindow? w)
    {
        if (!w || !w.Set)
            return;
        s_Imza.Remove(w); // what it holds may come in this frame still, and be the same as before
        using (VelquorMarkers.Sample(s_mkCakisma88))
            Guard("UiDokunmaCakisma", w.Id.Value, () => UiDokunmaCakisma.CozAgac(w.Entity));
        using (VelquorMarkers.Sample(s_mkAd88))
            Guard("MobilAdDuzelt", w.Id.Value, () => MobilAdDuzelt.Uygula(w));
        using (VelquorMarkers.Sample(s_mkKapat88))
            Guard("KapatBuyut86", w.Id.Value, () => KapatBuyut86(w.Entity));
        using var all = VelquorMarkers.Sample(s_mkOzel88);
        using var own = VelquorMarkers.Sample(OzelIsaret88(w));
        if (WindowSteps.Arrangements.TryGetValue(w.Id.Value, out var arrange))
            Guard(nameof(MobilPencereDuzen), w.Id.Value, () => Arrange(w, arrange));
    }

    /// <summary>Settles what an arrangement has moved. In English: "finished".</summary>
    public static void Bitti(UiWindow w)
    {
        UiDokunmaCakisma.CozAgac(w.Entity);
        MobilRefYerlesim.SyncPort(w);
        MobilYaziSigdir.Yenile(w);
    }

    /// <summary>The texts of a window show at another scale than before. In English: "the base has changed".</summary>
    public static void TabanDegisti(UiWindow? w)
    {
        if (s_Tabanda || !w || !w.IsOpen)
            return;
        s_Tabanda = true;
        try
        {
            Acildi(w);
            foreach (var name in WindowSteps.InnerArrangements.Keys)
            {
                if (Bul(w.Entity, name) is { } inner && inner != w.Entity)
                    AltPencere(inner);
            }
            MobilYaziSigdir.Yenile(w);
            MobilRefYerlesim.SyncPort(w);
        }
        finally
        {
            s_Tabanda = false;
        }
    }

    /// <summary>The game has placed a window inside a window. In English: "sub-window".</summary>
    public static void AltPencere(Entity? sub)
    {
        if (!sub || sub.Up<UiWindow>() is not { } window || !WindowSteps.InnerArrangements.TryGetValue(sub.Name, out var arrange))
            return;
        Guard(nameof(MobilPencereDuzen), sub.Name, () =>
        {
            Arrange(window, () => arrange(window, sub));
            Bitti(window);
        });
    }

    private static void Arrange(UiWindow w, Action<UiWindow> arrange)
    {
        Arrange(w, () => arrange(w));
        using var step = VelquorMarkers.Sample(s_mkBitti88);
        Bitti(w);
    }

    // An enlarged text is no higher than its box, which gets its height only now: the first time too much room is made for it.
    private static void Arrange(UiWindow w, Action arrange)
    {
        arrange();
        if (UiYaziStandardi.Carpan <= 1)
            return;
        MobilYaziSigdir.SizeOthers(w);
        arrange();
    }

    // In English: "special mark".
    private static int OzelIsaret88(UiWindow w)
    {
        var id = w.Id.IsEmpty ? "?" : w.Id.Value;
        if (!s_OzelIsaret88.TryGetValue(id, out var marker))
            s_OzelIsaret88[id] = marker = Profiler.Marker("Velquor.Ac.Ozel." + id);
        return marker;
    }

    internal static void Guard(string what, string id, Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.warn("{} {}: {}", what, id, e.Message);
            Log.Fault(e);
        }
    }
}
