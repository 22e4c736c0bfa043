using System.Numerics;

namespace Velquor.UI.Mobil;

// Where a window stands. Those that were drawn for the phone know it, those of the desktop are enlarged and stand in the middle.
public sealed partial class MobilPlatformUi
{
    /// <summary>How much larger a window of the desktop shows at most, unless the screen is higher than that.</summary>
    public const float FullMaxScale = 1.6f, FloatMaxScale = 1.4f;

    // A window that leaves something of the HUD free gets no smaller than this for it.
    private const float LeastBesideScale = 1.6f;

    private const float WidthShare = 0.96f, HeightShare = 0.9f, DesktopHeight = 600;

    // Old layouts for the whole screen that are smaller than this float after all.
    private const int OldGenerator = 99;
    private const float SmallWidth = 500, SmallHeight = 400;

    // Where the player has dragged windows to, by their ids, as long as the client runs. In English: "carried".
    private static readonly Dictionary<string, Vector2> s_Tasinan = new(StringComparer.Ordinal);

    /// <summary>What becomes of a window.</summary>
    public static MobilKural RuleOf(UiWindow? w)
    {
        if (w?.Root is not { Alive: true } root)
            return MobilKural.Ayni;
        var isSmall = root.generatorVersion <= OldGenerator && (root.designSize.X < SmallWidth || root.designSize.Y < SmallHeight);
        return root.mobil == MobilKural.TamEkran && isSmall ? MobilKural.Yuzer : root.mobil;
    }

    /// <summary>Enlarges a window and puts it into the middle, or where the player has dragged it.</summary>
    public static void Center(UiWindow w, float maxScale)
    {
        if (w.Set is not { } set)
            return;
        StopDrag(w);
        var size = Vector2.Max(w.Rect.Rect.Size, Vector2.One);
        var scale = ScaleIn(new Vector2(set.DesignW, set.DesignH), size, maxScale);
        var beside = MobilRefHud.Instance?.BesidePetBar(w) ?? default;
        if (beside.Width / size.X is >= LeastBesideScale and var fitting)
            scale = Math.Min(scale, fitting);
        else
            beside = default;
        w.Entity.LocalScale = new Vector3(scale, scale, 1);
        w.Rect.Pos = s_Tasinan.TryGetValue(w.Id.Value, out var dragged)
            ? new Vector2(
                Math.Clamp(dragged.X, 0, Math.Max(0, set.DesignW - size.X * scale)),
                Math.Clamp(dragged.Y, -Math.Max(0, set.DesignH - size.Y * scale), 0))
            : MerkezKonum(w);
        if (beside.Width > 0 && !s_Tasinan.ContainsKey(w.Id.Value))
            w.Rect.Pos = w.Rect.Pos with { X = MathF.Round(Math.Clamp(w.Rect.Pos.X, beside.Left, beside.Left + beside.Width - size.X * scale)) };
        MobilStandart.Uygula(w, false);
    }

    /// <summary>How much larger than designed a window of the desktop shows on a screen.</summary>
    public static float ScaleIn(Vector2 screen, Vector2 window, float maxScale) =>
        Math.Min(Math.Min(screen.X * WidthShare / window.X, screen.Y * HeightShare / window.Y), Math.Max(screen.Y / DesktopHeight, maxScale));

    /// <summary>Where a window stands in the middle. In English: "centre position".</summary>
    public static Vector2 MerkezKonum(UiWindow w)
    {
        var scale = w.Entity.LocalScale.X is > 0 and var own ? own : 1;
        var free = w.Set is { } set ? new Vector2(set.DesignW, set.DesignH) - Vector2.Max(w.Rect.Rect.Size, Vector2.One) * scale : default;
        return new Vector2(MathF.Round(free.X / 2), -MathF.Round(free.Y / 2));
    }

    /// <summary>Keeps where the player has dragged a window. In English: "the user carried it".</summary>
    public static void KullaniciTasidi(UiWindow? w)
    {
        if (w && !w.Id.IsEmpty)
            s_Tasinan[w.Id.Value] = w.Rect.Pos;
    }

    /// <summary>Has a window open in the middle again. In English: "forget the carrying".</summary>
    public static void TasimayiUnut(UiWindow? w)
    {
        if (w)
            s_Tasinan.Remove(w.Id.Value);
    }

    // True when the window stands elsewhere than the game has it.
    private static bool Place(UiWindow w, bool moved)
    {
        if (MobilRefYerlesim.IsRef(w))
            return MobilRefYerlesim.Place(w, moved);
        if (w.Root!.family == Entry)
        {
            if (!moved)
                SetUpEntry(w);
            return false;
        }
        var rule = w.Id.Value is Story or Tooltip ? MobilKural.Ayni : RuleOf(w);
        if (rule is MobilKural.Yuzer or MobilKural.TamEkran)
        {
            Center(w, rule == MobilKural.Yuzer ? FloatMaxScale : FullMaxScale);
            return true;
        }
        if (w.Id.Value == Story)
            SetUpStory(w);
        if (w.Id.Value == Tooltip)
            Hide(w);
        else
            MobilStandart.Uygula(w, false);
        return false;
    }

    private static void StopDrag(UiWindow w)
    {
        if (w.Entity.Get<UiWindowDrag>() is { } drag)
            drag.Enabled = false;
    }

    // The desktop's tooltips follow a mouse.
    private static void Hide(UiWindow w)
    {
        var group = w.Entity.GetOrAdd<GuiGroup>();
        group.Alpha = 0;
        group.BlocksHits = group.Interactable = false;
    }

    [Reset(Lifetime.Host)]
    private static void ResetDragged() => s_Tasinan.Clear();
}
