using System.Numerics;
using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

// What the player does with the engine's controls, told to the game's as its own messages.
public sealed partial class PortBridge
{
    // What shows whether a button is ticked, and its pictures.
    private const string TickBox = "span.box", TickAtlas = "ui_ayarlar", Ticked = "btn_water__basili", Unticked = "btn_water__normal";

    private void BindInput(Node n)
    {
        if (n.Btn && n.Ui is CQ7UIButton button)
        {
            OnayKutusu(n, IsDown(button.m_eState));
            n.Btn.Clicked.Add(() => ButtonClicked(n, button));
        }
        if (n.Edit && n.Ui is CQ7UIEdit edit)
            BindEdit(n.Edit, edit);
        if (n.Scroll || n.Slide || n.List)
            MarkNativeInput(n.Ui);
        if (n.Scroll && n.Ui is CQ7UIScrollBar bar)
            BindScroll(n.Scroll, bar);
        if (n.Slide && n.Ui is CQ7UITrackBar track)
            n.Slide.Changed.Add(value => Slid(track, value));
        BindArea(n);
        if (n.List && n.Ui is CQ7UIList list)
            BindList(n, list);
    }

    /// <summary>The game's window manager leaves the mouse over a control, and over all below it, to the engine.</summary>
    private static void MarkNativeInput(CQ7UIBase ui)
    {
        ui.m_bNativeInput25 = true;
        foreach (var child in ui.m_Children)
            MarkNativeInput(child);
    }

    private static void ButtonClicked(Node n, CQ7UIButton button)
    {
        // Else the window manager has the click; and the engine's bars move themselves.
        if (UiNative25.PortMouse || button.m_eState == UI_STATE_BUTTON_DISABLE || InScrollBar(button))
            return;
        if (button.IsBehindQuestion && !PortBridgeWindow.IsCloseButton(button)) // that takes the question along
            return;
        if ((button.m_dwStyle & UISTYLE_BTN_CHECK) != 0)
            button.SetState(button.CheckOn25 ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DOWN_2CHECKDOWN);
        PlaySound(n.Meta?.soundClick);
        button.NotifyParent25(UIMSG_BUTTON_CLICK);
    }

    private bool IsPressed(CQ7UIButton button) => Find(button, out var node) && node.Btn is { Held: true }
        && GuiEvents.Current?.Top(VirtualScreen.ClientToScreen(TouchInput.Cursor.x, TouchInput.Cursor.y))?.IsUnder(node.Go) == true;

    private static void BindEdit(GuiInput field, CQ7UIEdit edit)
    {
        field.Changed.Add(typed =>
        {
            var text = Q7Lang.ToGame(typed);
            if (edit.GetString() == text)
                return;
            edit.ExpectReturn();
            edit.SetString(text);
        });
        field.Submitted.Add(_ => edit.EnterBildir80());
        field.Selected.Add(_ => edit.SetFocus());
        field.Deselected.Add(_ => edit.KillFocus());
    }

    private static void BindScroll(GuiScrollBar scroll, CQ7UIScrollBar bar)
    {
        scroll.Steps = 0;
        MatchArrows(scroll, bar);
        scroll.Entity.GetOrAdd<UiKaydirmaTut>().Birakildi = () => scroll.SetQuiet(ShareOf(bar));
        scroll.Changed.Add(value =>
        {
            var position = Whole(bar.GetMaxPos() * value);
            if (position == bar.GetCurrentPos())
                return;
            bar.SetCurrentPos(position);
            bar.NotifyParent25(UIMSG_SCROLLBAR_POS);
        });
    }

    private static void Slid(CQ7UITrackBar track, float value)
    {
        track.SetCurrentPos(Whole(track.m_iMinPos + (track.m_iMaxPos - track.m_iMinPos) * Math.Clamp(value, 0, 1)));
        track.NotifyParent25(UIMSG_TRACKBAR_POS);
    }

    /// <summary>The game has moved a thumb: the engine's goes there too, unless the player holds it.</summary>
    private void PortTrackChanged(CQ7UIBase ui)
    {
        if (ui is not CQ7UITrackBar track)
            return;
        if (Find(track, out var node) && node.Slide)
            node.Slide.SetQuiet(ShareOf(track));
        if (track.m_pParent is not CQ7UIScrollBar bar || !Find(bar, out var around) || !around.Scroll)
            return;
        MatchArrows(around.Scroll, bar);
        if (around.Scroll.Entity.Get<UiKaydirmaTut>() is not { Tutuluyor: true })
            around.Scroll.SetQuiet(ShareOf(bar));
    }

    // An arrow moves the bar by a line, however many there are by now.
    private static void MatchArrows(GuiScrollBar scroll, CQ7UIScrollBar bar) =>
        scroll.Entity.Get<UiScrollButtons>()?.steps = (bar.GetMaxPos() - bar.GetMinPos()) / bar.m_iLineSize;

    private void Renewed(CQ7UIBase ui)
    {
        if (Find(ui, out var node))
            GuiRenewal.Mark(node.Go);
    }

    /// <summary>Has a control take touches in an area of the game's screen.</summary>
    private void TouchArea(CQ7UIBase ui, _RECT area)
    {
        if (!Find(ui, out var node) || node.Go.Get<GuiGraphic>() is not { } graphic)
            return;
        var region = ui.m_rcRegion;
        graphic.HitInset = new Vector4(area.left - region.left, region.bottom - area.bottom, region.right - area.right, area.top - region.top);
    }

    private static float ShareOf(CQ7UITrackBar track) =>
        track.m_iMinPos < track.m_iMaxPos ? Math.Clamp((track.m_iCurPos - track.m_iMinPos) / (float)(track.m_iMaxPos - track.m_iMinPos), 0, 1) : 0;

    private static float ShareOf(CQ7UIScrollBar bar) => bar.GetMaxPos() < 1 ? 0 : Math.Clamp(bar.GetCurrentPos() / (float)bar.GetMaxPos(), 0, 1);

    private static bool InScrollBar(CQ7UIBase ui)
    {
        for (var above = ui.m_pParent; above != null; above = above.m_pParent)
        {
            if (above is CQ7UIScrollBar)
                return true;
        }
        return false;
    }

    private static void PlaySound(string? file) => UiSoundFile.Of(file ?? "")?.Play();

    /// <summary>Whether the pointer is on something of the engine's windows, or a finger has just left them.</summary>
    private static bool PointerOverUi() => TouchInput.UiParmagi || GuiEvents.Current is { } events && events.Over();
}
