using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Presses a button again and again while a finger holds it. In English: "mobile: held, again".</summary>
public sealed class MobilBasiliTekrar : Component, IPointerDown, IPointerUp
{
    private const double GECIKME = 0.45, ARA = 0.07; // In English: "delay" and "interval".
    private const double LongestFrame = 0.1;

    private static readonly string[] s_pointButtons = ["btn_str", "btn_hp", "btn_dex", "btn_mp", "btn_int"];

    private GuiButton? _b;
    private PointerEvent? _olay; // In English: "event".

    // In English: "held" and "repeated".
    private bool _basili, _tekrarladi;

    // How long it has been held, and when it is pressed next.
    private double _t, _sonraki;

    /// <summary>Has buttons of a window do so, once. In English: "set up".</summary>
    public static void Kur(UiWindow w, IEnumerable<string> names)
    {
        foreach (var name in names)
        {
            if (MobilPencereDuzen.Bul(w.Entity, name) is not { } node || node.Get<GuiButton>() is not { } button || node.Get<MobilBasiliTekrar>() is not null)
                continue;
            node.Add<MobilBasiliTekrar>()._b = button;
        }
    }

    public void OnPointerDown(PointerEvent e)
    {
        _olay = e;
        _basili = true;
        _tekrarladi = false;
        _t = 0;
        _sonraki = GECIKME;
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (_tekrarladi)
            e.Click = false; // else letting go would press it once more
        _basili = false;
    }

    protected override void OnUpdate()
    {
        _basili &= _olay != null && IsOn(_olay);
        if (!_basili || _b is not { Running: true, Interactable: true })
            return;
        _t += Math.Min(Clock.RealDelta, LongestFrame);
        if (_t < _sonraki)
            return;
        _tekrarladi = true;
        _sonraki = _t + ARA;
        _b.Press();
    }

    protected override void OnDisable() => _basili = false;

    // A finger that trembles has not left the button.
    private bool IsOn(PointerEvent e) => e.Hit?.IsUnder(Entity) == true || Vector2.Distance(e.Position, e.PressPosition) <= Feel.FingerPixels;

    [OnOpening("mobil_char")]
    private static void SpendPoints(UiWindow w) => Kur(w, s_pointButtons);
}
