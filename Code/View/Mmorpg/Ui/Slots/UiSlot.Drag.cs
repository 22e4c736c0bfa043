using System.Numerics;

namespace Velquor.View;

// Dragging what lies in a slot: to another one, out of the window or, in a shop, to the other side.
public sealed partial class UiSlot : IDragBegin, IDrag, IDragEnd, IDrop
{
    // The shop's drags buy and sell; those of the ring of skills may aim one.
    private bool _dragging, _dukkanSuruk, _alanNisan;

    /// <summary>Aims a skill that needs a place: begins, unless the slot has none, follows the finger and ends.</summary>
    public static Func<UiSlot, PointerEvent, bool>? AlanNisanBasla;
    public static Action<PointerEvent>? AlanNisanSurukle, AlanNisanBirak; // In English: "drag the aim of an area".

    public void OnDragBegin(PointerEvent e)
    {
        if (Grid is not { } grid || e.Button != PointerButton.Left || IsEmpty || Karartili)
            return;
        if (HalkaYuvasi && AlanNisanBasla?.Invoke(this, e) == true)
        {
            _alanNisan = true;
            return;
        }
        var isShop = DokunKart && DukkanKart;
        if (isShop && DukkanCoklu || grid.Drag is not { IsDragging: false } drag)
            return;
        var sprite = grid.DragSpriteOf is { } spriteOf ? spriteOf(this) : icon?.Sprite;
        _longPress?.Stop();
        _longFired = false;
        if (!drag.Begin(this, sprite, e.Position))
            return;
        (_dragging, _dukkanSuruk) = (true, isShop);
        drag.Parmak81(e);
        if (icon)
            icon.Enabled = false;
        if (!isShop)
            grid.RaiseDragStarted(this);
    }

    public void OnDrag(PointerEvent e)
    {
        if (_alanNisan)
            AlanNisanSurukle?.Invoke(e);
        else if (_dragging)
            Grid?.Drag?.Move(e.Position);
    }

    // Something was dragged here. Its own slot hears of the end afterwards.
    public void OnDrop(PointerEvent e)
    {
        if (Grid is not { } grid || e.Dragged?.Get<UiSlot>() is not { _dukkanSuruk: false } source || grid.Drag is not { } drag || drag.Source != source)
            return;
        if (source.HasSlipped(e))
            return;
        drag.End();
        grid.RaiseDrop(source, this);
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (_alanNisan)
        {
            _alanNisan = false;
            AlanNisanBirak?.Invoke(e);
        }
        if (!_dragging)
            return;
        var isShop = _dukkanSuruk;
        ShowAgain();
        if (Grid?.Drag is not { } drag)
            return;
        if (e.Canceled)
        {
            drag.Abort81();
        }
        else if (isShop)
        {
            if (drag.IsDragging)
                drag.End();
            DukkanBirak(e);
        }
        else if (drag.IsDragging && HasSlipped(e))
        {
            drag.End();
            Grid.RaiseDrop(this, this);
        }
        else if (drag.IsDragging)
        {
            drag.Cancel();
        }
    }

    protected override void OnDisable()
    {
        _alanNisan = false;
        if (!_dragging)
            return;
        ShowAgain();
        if (Grid?.Drag is { } drag && drag.Source == this)
            drag.Abort81();
    }

    // A thumb in a fight slips off a skill that it only taps, which would then be gone from the ring, or lie on another one.
    private bool HasSlipped(PointerEvent e)
    {
        if (!HalkaYuvasi)
            return false;
        Span<Vector3> corners = stackalloc Vector3[4];
        Entity.Rect!.Corners(corners);
        return Vector2.Distance(e.Position, e.PressPosition) < (corners[2].X - corners[0].X) / 2;
    }

    private void ShowAgain()
    {
        _dragging = _dukkanSuruk = false;
        if (icon && icon.Sprite)
            icon.Enabled = true;
    }

    // Goods on the left are bought by dragging them to the right; what the player has is sold the other way.
    // In English: "shop release".
    private void DukkanBirak(PointerEvent e)
    {
        if (Grid is not { Window: { } window } grid || IsEmpty || PortBridge.Current is not { } bridge || CGameProcedure.s_pProcMain?.m_pUITransactionDlg is not { } shop)
            return;
        var kind = shop.MobilAlanTuru25(bridge.AreaOf(this));
        var rect = window.Rect.Rect;
        if (kind is not (0 or 1) || !GuiMath.ScreenToLocal(window.Rect, e.Position, out var local) || !rect.Contains(local))
            return;
        var isRight = local.X > rect.Center.X;
        if (isRight == (kind == 0))
            grid.RaiseRightClick(this);
    }

    [Reset(Lifetime.Host)]
    private static void ResetDragStatics()
    {
        AlanNisanBasla = null;
        AlanNisanSurukle = AlanNisanBirak = null;
    }
}
