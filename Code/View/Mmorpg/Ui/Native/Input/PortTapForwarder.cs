using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

/// <summary>Gives the game's window the taps that miss the engine's controls, as clicks of a mouse.</summary>
public sealed class PortTapForwarder : Component, IPointerClick
{
    public PortBridgeWindow? Window;

    public void OnPointerClick(PointerEvent e)
    {
        if (Window?.Port is not { m_bVisible: true } port || e.Button != PointerButton.Left || CQ7UIBase.s_bWaitFromServer)
            return;
        if (e.Hit?.Up<MobilRefKarart>() is { Running: true, DokunusAcik: false })
            return;
        if (!GuiMath.ScreenToLocal(Window.Rect, e.Position, out var local))
            return;
        var rect = Window.Rect.Rect;
        var point = new _POINT(port.m_rcRegion.left + (int)MathF.Round(local.X - rect.X), port.m_rcRegion.top + (int)MathF.Round(rect.Max.Y - local.Y));
        PortBridge.PutPointer(point);
        if (port.m_pParent is CUIManager manager)
            manager.SetFocusedUI(port);
        port.MouseProc(UI_MOUSE_LBCLICK | UI_MOUSE_LBDOWN, point, point);
        port.MouseProc(UI_MOUSE_LBCLICKED, point, point);
        if (e.Clicks > 1)
            port.MouseProc(UI_MOUSE_LBDBLCLK, point, point);
    }
}
