using System.Collections;

namespace Velquor.View;

// Clicks, the pointer over a slot, and fingers that stay on it.
public sealed partial class UiSlot : IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
{
    private const double LongPressSec = 0.5;

    private Routine? _longPress;

    // The press has had its effect, so the click that ends it has none.
    private bool _longFired;

    /// <summary>Chooses the slot as a touch does. In English: "touch and select".</summary>
    public void DokunSec()
    {
        if (Grid == null || IsEmpty)
            return;
        Grid.RaiseClick(this);
        if (Grid is { StickyHover: true } && !GanimetPenceresi)
            Grid.TouchSelect(this);
    }

    public void OnPointerDown(PointerEvent e)
    {
        _longFired = false;
        // A thumb that rests on a skill of the ring still uses it when it lifts, and one on loot takes that.
        if (Grid is not { StickyHover: true } || e.Button != PointerButton.Left || GanimetPenceresi || IsEmpty || Karartili)
            return;
        _longPress?.Stop();
        _longPress = Run(WaitForLongPress());
    }

    public void OnPointerUp(PointerEvent e) => _longPress?.Stop();

    public void OnPointerClick(PointerEvent e)
    {
        if (_longFired)
        {
            _longFired = false;
            return;
        }
        if (Grid is not { } grid || _dragging || _alanNisan || Karartili)
            return;
        if (e.Button == PointerButton.Right)
        {
            grid.RaiseRightClick(this);
            return;
        }
        if (e.Clicks >= 2 && !HalkaYuvasi)
        {
            grid.RaiseDoubleClick(this);
            return;
        }
        if (DukkanCoklu && !IsEmpty)
        {
            grid.RaiseRightClick(this);
            return;
        }
        grid.RaiseClick(this);
        if (grid.StickyHover && !GanimetPenceresi)
            grid.TouchSelect(this);
        // The helper takes the skill that is chosen while its window is open.
        if (UzunBasmaKart && !IsEmpty && COffline2622Genie.s_pInstance is { m_bVisible: true })
            grid.RaiseRightClick(this);
    }

    public void OnPointerEnter(PointerEvent e)
    {
        if (Grid is { StickyHover: false })
            Grid.RaiseHover(this, true);
    }

    public void OnPointerExit(PointerEvent e)
    {
        if (Grid is { StickyHover: false })
            Grid.RaiseHover(this, false);
    }

    private IEnumerator WaitForLongPress()
    {
        var start = Clock.Unscaled;
        do
        {
            yield return null;
            if (_dragging)
                yield break;
        }
        while (Clock.Unscaled - start < LongPressSec);
        if (Grid is not { } grid)
            yield break;
        _longFired = true;
        if (UzunBasmaKart || DokunKart)
        {
            grid.RaiseClick(this);
            grid.TouchSelect(this);
        }
        else
        {
            grid.RaiseRightClick(this);
        }
    }
}
