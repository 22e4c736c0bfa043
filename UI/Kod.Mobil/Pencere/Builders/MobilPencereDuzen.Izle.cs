using System.Runtime.CompilerServices;

namespace Velquor.UI.Mobil;

// Windows whose arrangement is marked to watch them are arranged again when what they hold has changed. In English: "watch".
public static partial class MobilPencereDuzen
{
    private const double WatchSeconds = 0.25;

    // The signature that each watched window had last. In English: "signature".
    private static readonly ConditionalWeakTable<UiWindow, object> s_Imza = [];
    private static readonly List<GuiText> s_Yazi = [];

    // Whose signature has to be taken anew: with what the arrangement has changed, and what became of the texts in it.
    private static readonly List<UiWindow> s_arranged = [];

    private static double s_Sonraki; // In English: "the next time".
    private static int s_Dil; // In English: "language".

    /// <summary>Arranges watched windows again that have changed; for every frame.</summary>
    public static void Tick()
    {
        FollowLanguage();
        if (Clock.Unscaled < s_Sonraki)
            return;
        s_Sonraki = Clock.Unscaled + WatchSeconds;
        if (UiHost.Instance?.NativeSet is not { Alive: true } set)
            return;
        for (var i = 0; i < set.OpenWindows.Count; i++)
        {
            var window = set.OpenWindows[i];
            if (!window || !window.IsOpen || Rests(window))
                continue;
            Acildi(window);
            s_arranged.Add(window);
        }
    }

    /// <summary>The texts of the windows that <see cref="Tick"/> arranged fit their boxes again. In English: "settled".</summary>
    public static void Oturdu()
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

    // Arrangements write captions, and make room for them.
    private static void FollowLanguage()
    {
        if (s_Dil == Q7Lang.Current)
            return;
        s_Dil = Q7Lang.Current;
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
        s_Dil = 0;
        s_arranged.Clear();
        s_Sonraki = 0;
        s_Tabanda = false;
        s_Imza.Clear();
    }
}
