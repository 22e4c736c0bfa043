using System.Numerics;
using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

// Icons outside of slots, where fingers play: a tap chooses one, and what shows its item then uses it.
public sealed partial class PortBridge
{
    private const string TapOverlay = "dokun_ek";

    private CQ7UIIcon? _tapSel;
    private Entity? _tapSelGo;

    /// <summary>The chosen icon.</summary>
    public CQ7UIIcon? TapSelIcon => _tapSel;

    /// <summary>Chooses an icon in place of another one; null chooses none.</summary>
    /// <param name="ic">The icon.</param>
    /// <param name="node">What gets the frame.</param>
    public void IconTapSelect(CQ7UIIcon? ic, Entity? node)
    {
        IconTapClear();
        if (ic?.m_pParent is not { m_eState: UI_STATE_COMMON_NONE })
            return;
        foreach (var grid in _grids.Values)
            grid.ClearSticky(); // or the card would act on the slot chosen before
        Light(ic, true);
        PointAtTapped(ic);
        (_tapSel, _tapSelGo) = (ic, node);
        UiSecimCercevesi.Ayarla(node, true);
    }

    public void IconTapClear()
    {
        if (_tapSel == null)
            return;
        Light(_tapSel, false);
        TouchInput.CursorAway();
        UiSecimCercevesi.Ayarla(_tapSelGo, false);
        (_tapSel, _tapSelGo) = (null, null);
    }

    /// <summary>Uses the chosen icon as a right click would, and chooses none; false when there was none.</summary>
    public bool IconTapAction()
    {
        if (_tapSel is not { } ic)
            return false;
        IconTapClear();
        if (ic.m_pParent is { m_bVisible: true })
            Use(ic);
        return true;
    }

    /// <summary>Whether a tap chooses an icon, for which neither its window nor a slot there has another use.</summary>
    internal bool IsChoosable(CQ7UIIcon ic)
    {
        var middle = MiddleOf(ic.m_rcRegion);
        var window = WindowOf(NodeOf(ic));
        if (window?.Port?.TakesTap25(ic) == true)
            return false;
        foreach ((var slot, var area) in _slotAreas)
        {
            if (slot.Grid?.Window == window && slot.Running && IsInside(area.m_rcRegion, middle))
                return false;
        }
        return true;
    }

    private static void IconTapOverlay(Node n, CQ7UIIcon ic)
    {
        if (UiNative25.PortMouse)
            return;
        var over = n.Go.Child(TapOverlay);
        if (!over)
        {
            over = new Entity(TapOverlay, n.Go, rect: true) { NoClone = true };
            over.Rect!.Fill();
            over.Add<GuiImage>().Color = Color.Clear;
            over.Add<UiIconTap>();
        }
        over.Get<UiIconTap>()!.Icon = ic;
    }
}
