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
        if (!HasSamePlaces(e.Owner) || !GuiMath.ScreenToLocal(Window.Rect, e.PressPosition, out var local))
            return;
        var rect = Window.Rect.Rect;
        var point = new _POINT(port.m_rcRegion.left + (int)MathF.Round(local.X - rect.X), port.m_rcRegion.top + (int)MathF.Round(rect.Max.Y - local.Y));
        if (HidesButton(port, point))
            return;
        PortBridge.PutPointer(point);
        UiNative25.Tapped = (port, point);
        if (port.m_pParent is CUIManager manager)
            manager.SetFocusedUI(port);
        port.MouseProc(UI_MOUSE_LBCLICK | UI_MOUSE_LBDOWN, point, point);
        port.MouseProc(UI_MOUSE_LBCLICKED, point, point);
        if (e.Clicks > 1)
            port.MouseProc(UI_MOUSE_LBDBLCLK, point, point);
    }

    // The game's window has neither what lies over the engine's, as the card of an item does, nor rows that have moved behind their frame.
    private bool HasSamePlaces(Entity? touched)
    {
        for (; touched != null && touched != Entity; touched = touched.Parent)
        {
            if (touched.Get<GuiScrollView>() is not null || touched.Get<GuiCanvas>() is { OwnOrder: true } || touched.Get<MobilRefKarart>() is { Running: true, DokunusAcik: false })
                return false;
        }
        return touched != null;
    }

    // The engine may have hidden a button that the game's window still has there.
    private static bool HidesButton(CQ7UIBase control, _POINT point)
    {
        foreach (var child in control.m_Children)
        {
            if (!child.m_bVisible)
                continue;
            if (child is CQ7UIButton && child.IsIn(point.x, point.y) && PortBridge.Current is { } bridge && bridge.TryGetNode(child, out var shown) && !shown.ActiveInTree)
                return true;
            if (HidesButton(child, point))
                return true;
        }
        return false;
    }
}
