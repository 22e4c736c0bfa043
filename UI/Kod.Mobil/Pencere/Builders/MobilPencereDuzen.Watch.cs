using System.Runtime.CompilerServices;

namespace Velquor.UI.Mobil;

// Windows whose arrangement is marked to watch them are arranged again when what they hold has changed.
public static partial class MobilPencereDuzen
{
    private const double WatchSeconds = 0.25;

    // In that time. A list that scrolls writes in each frame, and waits.
    private const int MostAtOnce = 2;

    // The signature that each watched window had last. In English: "signature".
    private static readonly ConditionalWeakTable<UiWindow, object> s_Imza = [];
    private static readonly List<GuiText> s_Yazi = [];

    // Whose signature has to be taken anew: with what the arrangement has changed, and what became of the texts in it.
    private static readonly List<UiWindow> s_arranged = [];

    // Those in which a text was written since the last frame.
    private static readonly List<UiWindow> s_written = [];

    private static double s_Sonraki; // In English: "the next time".
    private static int s_atOnce;
    private static int s_language;

    /// <summary>Arranges watched windows again that have changed; for every frame, before texts are fitted.</summary>
    public static void Tick()
    {
        FollowLanguage();
        if (Clock.Unscaled >= s_Sonraki)
        {
            s_Sonraki = Clock.Unscaled + WatchSeconds;
            ArrangeChanged(UiHost.Instance?.NativeSet is { Alive: true } set ? set.OpenWindows : []);
            s_atOnce = 0;
        }
        else if (s_atOnce < MostAtOnce)
        {
            ArrangeChanged(s_written);
        }
        s_written.Clear();
    }

    /// <summary>A text was laid out. Its window has to make room for it now, or it shows squeezed into the room of the one before.</summary>
    internal static void Written(GuiText text)
    {
        if (text.Entity.Up<UiWindow>() is { } window && WindowSteps.Watched.Contains(window.Id.Value) && !s_written.Contains(window))
            s_written.Add(window);
    }

    /// <summary>The texts of the windows that <see cref="Tick"/> arranged fit their boxes again.</summary>
    public static void TakeFittedTexts()
    {
        foreach (var window in s_arranged)
        {
            if (window)
                s_Imza.AddOrUpdate(window, Imza(window));
        }
        s_arranged.Clear();
    }

    /// <summary>Whether nothing has changed in a window since it was arranged last, so that it is left alone.</summary>
    internal static bool Rests(UiWindow w) => !WindowSteps.Watched.Contains(w.Id.Value) || s_Imza.TryGetValue(w, out var last) && (int)last == Imza(w);

    /// <summary>Another number tells that a window holds something else, or is as high as something else. In English: "signature".</summary>
    public static int Imza(UiWindow w)
    {
        unchecked
        {
            var hash = (int)MathF.Round(w.Rect.Rect.Height) + 17 * 31;
            foreach (var child in w.Entity)
                hash = hash * 31 + (child.Active ? 1 : 2);
            w.Entity.All(s_Yazi);
            foreach (var text in s_Yazi)
                hash = hash * 31 * 31 + text.Text.GetHashCode() * 31 + (int)MathF.Round(text.Size * 4);
            s_Yazi.Clear();
            return hash;
        }
    }

    private static void ArrangeChanged(IReadOnlyList<UiWindow> windows)
    {
        for (var i = 0; i < windows.Count; i++)
        {
            var window = windows[i];
            if (!window || !window.IsOpen || Rests(window))
                continue;
            Acildi(window);
            s_arranged.Add(window);
            s_atOnce++;
        }
    }

    // Arrangements write captions, and make room for them.
    private static void FollowLanguage()
    {
        if (s_language == Q7Lang.Current)
            return;
        s_language = Q7Lang.Current;
        foreach (var window in UiHost.Instance?.NativeSet?.OpenWindows.ToArray() ?? [])
        {
            if (MobilPlatformUi.IsArranged(window))
                Acildi(window);
        }
        MobilRefHud.Instance?.YenidenDuzenle();
    }

    [Reset(Lifetime.Host)]
    private static void ResetWatch()
    {
        s_language = 0;
        s_arranged.Clear();
        s_written.Clear();
        s_Sonraki = 0;
        s_Tabanda = false;
        s_Imza.Clear();
    }
}
