using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Has the player drag the menu button, which stays there for the character. In English: "mobile menu: drag".</summary>
public sealed class MobilMenuSurukle : Component, IDragInit, IDragBegin, IDrag, IDragEnd
{
    private const int Never = -100;
    private const string KeyBeginning = "VelquorHud.btn_menu.";

    private RectNode? _rt, _layer;

    // Finger and button when the drag began. In English: "beginning" and "first".
    private Vector2 _bas, _ilk;

    /// <summary>Gives the button's usual place. In English: "default".</summary>
    public Func<Vector2>? Varsayilan { get; set; }

    /// <summary>Brings the button to a place on the screen, or the nearest where it may stand. In English: "put".</summary>
    public Action<Vector2>? Koy { get; set; }

    /// <summary>Whether the button is on its way. In English: "carries".</summary>
    public bool Tasiyor { get; private set; }

    /// <summary>The frame in which the last drag ended: letting go is no press. In English: "last drag".</summary>
    public static int SonSurukleme { get; private set; } = Never;

    /// <summary>Makes the button one that can be dragged, once. In English: "set up".</summary>
    /// <param name="button">The button.</param>
    /// <param name="layer">The whole screen, in design pixels.</param>
    public static MobilMenuSurukle Kur(RectNode button, RectNode? layer)
    {
        var drag = button.Entity.GetOrAdd<MobilMenuSurukle>();
        (drag._rt, drag._layer) = (button, layer);
        return drag;
    }

    /// <summary>Under which the character's place of the button is kept. In English: "key".</summary>
    public static string Anahtar() => KeyBeginning + HudMemory.NameOrNobody;

    /// <summary>The character's own place of the button. In English: "stored".</summary>
    public static Vector2? Kayitli() => HudMemory.Read(Anahtar());

    public void OnDragInit(PointerEvent e) => MobilHudSurukle.AwaitMove(e, _layer?.Entity);

    public void OnDragBegin(PointerEvent e)
    {
        Tasiyor = false;
        (_bas, _ilk) = (Tasarim(e.PressPosition), Simdiki());
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_layer || !_rt)
            return;
        Tasiyor = true;
        Koy?.Invoke(_ilk + Tasarim(e.Position) - _bas);
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (!Tasiyor)
            return;
        Tasiyor = false;
        SonSurukleme = Clock.Frame;
        var now = Simdiki();
        HudMemory.Keep(Anahtar(), Vector2.Distance(now, Varsayilan?.Invoke() ?? now) < MobilHudSurukle.Yapis ? null : now);
        MobilRefHud.Instance?.YenidenDuzenle();
    }

    protected override void OnDisable() => Tasiyor = false;

    // The finger, in design pixels from the screen's upper left corner. In English: "design".
    private Vector2 Tasarim(Vector2 pixel) =>
        _layer && GuiMath.ScreenToLocal(_layer, pixel, out var local) ? new Vector2(local.X - _layer.Rect.X, _layer.Rect.Max.Y - local.Y) : default;

    // The button, counted the same way. In English: "the present one".
    private Vector2 Simdiki() => _layer && _rt ? MobilPencereDuzen.Yer(_rt.Entity, _layer.Entity).Min : default;

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => SonSurukleme = Never;
}
