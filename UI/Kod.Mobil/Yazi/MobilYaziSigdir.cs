namespace Velquor.UI.Mobil;

/// <summary>Has every text of a window fit its box: smaller, in two lines, under the finger, or with dots at its end. In English: "mobile text: squeeze in".</summary>
/// <remarks>Each text is fitted once and again only when it, its box or its look has changed since.</remarks>
public sealed partial class MobilYaziSigdir : Component
{
    // The one fitter.
    private static MobilYaziSigdir? s_Inst;

    // In English: "waiting"; those of this frame are in "work".
    private static readonly HashSet<GuiText> s_Bekleyen = [];
    private static readonly List<GuiText> s_Is = [];

    private static readonly List<GuiText> s_found = [];

    /// <summary>Installs the fitter, once. In English: "set up".</summary>
    public static void Kur()
    {
        if (s_Inst)
            return;
        var node = new Entity(nameof(MobilYaziSigdir)) { KeepAcrossScenes = true };
        s_Inst = node.Add<MobilYaziSigdir>();
        GuiText.Rebuilt.Add(Degisti);
    }

    /// <summary>Fits a text of the screens before the game, which are left alone otherwise. In English: "permitted".</summary>
    /// <param name="text">The text.</param>
    /// <param name="tavan">Its largest size; 0 for any. In English: "ceiling".</param>
    public static void Izinli(GuiText? text, float tavan)
    {
        if (!text)
            return;
        var isNew = !s_Izin.TryGetValue(text, out var permit);
        if (permit == null)
            s_Izin.Add(text, permit = new Permit());
        if (tavan > 0)
            permit.Most = tavan;
        if (isNew)
            Unut(text);
    }

    /// <summary>Hands a text back to the fitter that was laid out by hand: what it looks like now is its design. In English: "forget".</summary>
    public static void Unut(GuiText? text)
    {
        if (!text)
            return;
        s_Durum.Remove(text);
        s_Bekleyen.Add(text);
    }

    /// <summary>Has the texts of a window fitted anew that show. In English: "renew".</summary>
    public static void Yenile(UiWindow? w)
    {
        if (!w)
            return;
        w.Entity.All(s_found);
        foreach (var text in s_found)
        {
            if (s_Durum.TryGetValue(text, out var state))
                state.metin = null;
            s_Bekleyen.Add(text);
        }
        s_found.Clear();
    }

    /// <summary>Has the texts of a window that are left alone here get as large as the boxes allow that they have now.</summary>
    internal static void SizeOthers(UiWindow w)
    {
        w.Entity.All(s_found, inactive: true);
        foreach (var text in s_found)
        {
            // Some follow their boxes by themselves.
            var isFitted = text.AutoSize || s_Durum.TryGetValue(text, out var state) && (state.kayar || !state.atla);
            if (!isFitted && (text.Entity.Get<MobilMetinKaydir>() != null || text.Entity.Up<MobilYaziSerbest>() != null))
                UiYaziStandardi.Apply(text, w);
        }
        s_found.Clear();
    }

    /// <summary>What became of a text, in a word; "dışarıda" for one that the fitter leaves alone, null for one that it has not seen. In English: "decision".</summary>
    public static string? Karar(GuiText? text) =>
        text && s_Durum.TryGetValue(text, out var state) ? state is { atla: true, kayar: false } ? "dışarıda" : state.karar : null;

    protected override void OnLateUpdate()
    {
        if (UiYaziStandardi.Min <= 0)
            return;
        try
        {
            MobilPencereDuzen.Tick();
        }
        catch (Exception e)
        {
            Log.warn("MobilPencereDuzen.Tick: {}", e.Message);
            Log.Fault(e);
        }
        // Who changes while texts are fitted waits for the next frame.
        s_Is.AddRange(s_Bekleyen);
        s_Bekleyen.Clear();
        foreach (var text in s_Is)
        {
            if (!text)
                continue;
            try
            {
                Isle(text);
            }
            catch (Exception e)
            {
                Log.warn("MobilYaziSigdir {}: {}", text.Name, e.Message);
                Log.Fault(e);
            }
        }
        s_Is.Clear();
        // Else an arrangement would take for news what was done to its texts.
        MobilPencereDuzen.TakeFittedTexts();
    }

    protected override void OnDestroy()
    {
        if (s_Inst == this)
            ResetStatics();
    }

    // In English: "has changed".
    private static void Degisti(GuiText text)
    {
        if (UiYaziStandardi.Min <= 0)
            return;
        s_Bekleyen.Add(text);
        MobilPencereDuzen.Written(text);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        GuiText.Rebuilt.Remove(Degisti);
        s_Inst = null;
        s_Bekleyen.Clear();
        s_Is.Clear();
        s_Durum.Clear();
        s_Izin.Clear();
    }
}
