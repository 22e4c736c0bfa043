using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Turns a finger's way up or down a window into steps of whole rows. In English: "mobile: drag rows".</summary>
public sealed class MobilSatirSurukle : Component, IDragBegin, IDrag
{
    private const float SmallestScale = 0.0001f;

    /// <summary>In English: "row's height".</summary>
    public float satirBoy = 80;

    private float _biriken; // In English: "gathered": the way that was no step yet.

    /// <summary>Gets 1 for a row further down the list, and -1 for one back. In English: "scroll".</summary>
    public Action<int>? Kaydir { get; set; }

    /// <summary>Has a window scroll, or takes over what it does from now on. In English: "set up".</summary>
    public static void Kur(UiWindow? w, float rowHeight, Action<int> scroll)
    {
        if (!w)
            return;
        var drag = w.Entity.GetOrAdd<MobilSatirSurukle>();
        drag.Kaydir = scroll;
        drag.satirBoy = rowHeight;
        if (w.Entity.Get<GuiGraphic>() == null)
            w.Entity.Add<GuiImage>().Color = Color.Clear; // or empty parts let the finger through
    }

    /// <summary>The same for a list of the game's own window.</summary>
    public static void Kur<TPort>(UiWindow w, float rowHeight, Action<TPort, int> scroll) where TPort : class => Kur(w, rowHeight, rows =>
    {
        if (w is PortBridgeWindow { Port: TPort port })
            scroll(port, rows);
    });

    public void OnDragBegin(PointerEvent e) => _biriken = 0;

    public void OnDrag(PointerEvent e)
    {
        if (Kaydir == null)
            return;
        var scale = new Vector2(Entity.ToWorld.M21, Entity.ToWorld.M22).Length();
        _biriken += e.Delta.Y / (scale > SmallestScale ? scale : 1);
        for (; _biriken >= satirBoy; _biriken -= satirBoy)
            Kaydir(1);
        for (; _biriken <= -satirBoy; _biriken += satirBoy)
            Kaydir(-1);
    }
}
