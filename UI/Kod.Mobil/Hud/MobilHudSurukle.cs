using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Has the player drag a window of the HUD, which stays there for the character. In English: "mobile HUD: drag".</summary>
public sealed class MobilHudSurukle : Component, IDragInit, IDragBegin, IDrag, IDragEnd
{
    /// <summary>How far a finger moves before the window does, so that a tap leaves it where it is. In English: "threshold".</summary>
    public const float Esik = 20;

    /// <summary>Let go this near to its usual place, a window goes back there. In English: "sticking".</summary>
    public const float Yapis = 12;

    private const string KeyBeginning = "VelquorHud.";

    private UiWindow? _w;
    private RectNode? _rt;

    // Finger and window when the drag began. In English: "beginning" and "first".
    private Vector2 _bas, _ilk;

    /// <summary>Whether the window is on its way. In English: "carries".</summary>
    public bool Tasiyor { get; private set; }

    /// <summary>How far nothing shows inside a window's edges: left, top, right, bottom. In English: "transparent margin".</summary>
    public static Vector4 SaydamPay(UiWindow w) => w.Id.Value == "re_hpbar" ? new Vector4(14, 8, 60, 34) : default;

    /// <summary>Makes a window one that can be dragged, once. In English: "set up".</summary>
    public static MobilHudSurukle? Kur(UiWindow? w)
    {
        if (!w)
            return null;
        if (w.Entity.Get<MobilHudSurukle>() is { } known)
            return known;
        var drag = w.Entity.Add<MobilHudSurukle>();
        (drag._w, drag._rt) = (w, w.Rect);
        if (w.Entity.Down<GuiGraphic>(inactive: true) is null)
            w.Entity.Add<GuiImage>().Color = Color.Clear; // else there is nothing to take hold of
        return drag;
    }

    /// <summary>Has a drag wait until the finger has moved so far, in the units of an object.</summary>
    internal static void AwaitMove(PointerEvent e, Entity? around) => e.Threshold = Math.Max(e.Threshold, Esik * (around?.WorldScale.X ?? 1));

    /// <summary>Under which the character's place of a window is kept. In English: "key".</summary>
    public static string Anahtar(UiWindow w) => $"{KeyBeginning}{w.Id.Value}.{HudMemory.NameOrNobody}";

    /// <summary>Brings the character's own place of a window back; false without one. The window has to be placed after it. In English: "load".</summary>
    public static bool Yukle(UiWindow w)
    {
        if (w.Entity.Get<MobilRefAnchor>() is not { } anchor)
            return false;
        anchor.kullanici = false;
        if (HudMemory.Read(Anahtar(w)) is { } stored) // for its own size, and it may be enlarged already
            (anchor.kullanici, anchor.kullaniciKonum) = (true, stored - new Vector2(0, MobilRefHud.BuyukEk79(w)));
        return anchor.kullanici;
    }

    public void OnDragInit(PointerEvent e) => AwaitMove(e, Entity.Parent);

    public void OnDragBegin(PointerEvent e)
    {
        Tasiyor = false;
        if (!_rt || !TryPoint(_rt, e.PressPosition, out _bas))
            return;
        _ilk = _rt.Pos;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_w || !_w.Set || !_rt || !TryPoint(_rt, e.Position, out var finger))
            return;
        var by = finger - _bas;
        Tasiyor = true;
        var wanted = _ilk + by;
        var at = MobilRefYerlesim.Held(_w, wanted with { Y = -wanted.Y }, MobilRefHud.SizeOf(_w));
        _rt.Pos = new Vector2(MathF.Round(at.X), -MathF.Round(at.Y));
        if (_w.Entity.Get<MobilRefAnchor>() is { } anchor)
        {
            anchor.kullaniciKonum = at;
            anchor.kullanici = true;
        }
        MobilRefHud.Instance?.Yerlesti(_w);
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (!Tasiyor || !_w)
            return;
        Tasiyor = false;
        if (_w.Set && _w.Entity.Get<MobilRefAnchor>() is { } anchor)
            Keep(_w, anchor);
        MobilRefYerlesim.Place(_w, false);
    }

    protected override void OnDisable() => Tasiyor = false;

    private static void Keep(UiWindow w, MobilRefAnchor anchor)
    {
        var home = MobilRefYerlesim.Home(w, anchor, MobilRefHud.SizeOf(w));
        if (Vector2.Distance(anchor.kullaniciKonum, home) < Yapis)
        {
            anchor.kullanici = false;
            HudMemory.Keep(Anahtar(w), null);
            return;
        }
        // The place that it has at its own size: what the player has added to that is kept apart.
        HudMemory.Keep(Anahtar(w), anchor.kullaniciKonum + new Vector2(0, MobilRefHud.BuyukEk79(w)));
    }

    /// <summary>Where a finger is around a window, y up.</summary>
    internal static bool TryPoint(RectNode? window, Vector2 pixel, out Vector2 point)
    {
        point = default;
        return window?.Entity.Parent?.Rect is { } around && GuiMath.ScreenToLocal(around, pixel, out point);
    }
}
