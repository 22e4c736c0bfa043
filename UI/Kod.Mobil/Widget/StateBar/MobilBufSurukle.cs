using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Lets a finger drag the row of lasting effects by one of its icons, and tap that. In English: "mobile buff: drag".</summary>
public sealed class MobilBufSurukle : Component, IDragBegin, IDrag, IDragEnd, IPointerClick
{
    private const double DoubleTap = 0.45;

    private Vector2 _son; // In English: "last".
    private double _sonDokunus = double.NegativeInfinity; // In English: "last tap".

    /// <summary>In English: "row".</summary>
    public MobilBufSatiri? Satir { get; private set; }

    /// <summary>The game's icon; null on the card of the puppet's market. In English: "icon".</summary>
    public CQ7UIDBCLButton? Simge { get; set; }

    /// <summary>In English: "puppet".</summary>
    public bool Kukla { get; set; }

    /// <summary>In English: "set up".</summary>
    internal static MobilBufSurukle Kur(Entity node, MobilBufSatiri row)
    {
        if (node.Get<MobilBufSurukle>() is { } known)
            return known;
        var drag = node.Add<MobilBufSurukle>();
        drag.Satir = row;
        return drag;
    }

    public void OnDragBegin(PointerEvent e)
    {
        _son = PointAt(e.PressPosition);
        if (Satir)
            Satir.Take();
    }

    public void OnDrag(PointerEvent e)
    {
        if (!Satir)
            return;
        var point = PointAt(e.Position);
        Satir.Kaydir(point - _son);
        _son = point;
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (Satir)
            Satir.Kaydet();
    }

    /// <summary>Once tells of the effect, twice ends it.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        if (Clock.Unscaled - _sonDokunus > DoubleTap)
        {
            _sonDokunus = Clock.Unscaled;
            MobilBufKart.Goster(this);
            return;
        }
        _sonDokunus = double.NegativeInfinity;
        MobilBufKart.Kapat();
        if (Simge != null)
            CGameProcedure.s_pProcMain?.m_pUIStateBarAndMiniMap?.ReceiveMessage(Simge, Q7UIDef.UIMSG_ICON_DBLCLK);
    }

    // In design pixels, y down.
    private Vector2 PointAt(Vector2 pixel) =>
        Satir && Satir.Layer is { } layer && GuiMath.ScreenToLocal(layer, pixel, out var point) ? point with { Y = -point.Y } : default;
}
