using System.Numerics;

namespace Velquor.View;

/// <summary>The picture under the pointer while something is dragged out of a slot. All slots of a set share it.</summary>
public sealed class UiDragIcon : Component
{
    private UiSetRoot _set = null!;
    private RectNode _layer = null!, _rt = null!;
    private GuiImage _img = null!;
    private UiDragBlocker81? _engel; // In English: "blocker".

    /// <summary>The slot that is dragged from; null while nothing is.</summary>
    public UiSlot? Source { get; private set; }

    public bool IsDragging => Source is not null;

    /// <summary>Where the pointer is that drags, or was last, in window pixels.</summary>
    public Vector2 Place { get; private set; }

    /// <summary>The picture of a set, made when it is first asked for.</summary>
    public static UiDragIcon For(UiSetRoot set)
    {
        var layer = set.Layers[(int)UiLayer.Overlay];
        if (layer.Entity.Down<UiDragIcon>(inactive: true) is { } known)
            return known;
        var rect = new Entity("Sürüklenen", layer.Entity, rect: true, UiSetRoot.UiLayerIndex).Rect!;
        rect.AnchorMin = new Vector2(0, 1);
        rect.AnchorMax = new Vector2(0, 1);
        rect.Pivot = new Vector2(0.5f);
        rect.Size = new Vector2(32);
        var icon = rect.Entity.Add<UiDragIcon>();
        icon._set = set;
        icon._layer = layer;
        icon._rt = rect;
        icon._img = rect.Entity.Add<GuiImage>();
        icon._img.Hits = false;
        rect.Entity.Active = false;
        return icon;
    }

    /// <summary>Begins a drag; false while there is another one.</summary>
    public bool Begin(UiSlot? slot, Sprite? sprite, Vector2 position)
    {
        if (!slot || IsDragging)
            return false;
        Source = slot;
        (_img.Sprite, _img.Enabled) = (sprite, sprite);
        _rt.Size = slot.Entity.Rect!.Rect.Size;
        Entity.Active = true;
        ToFront();
        Move(position);
        return true;
    }

    public void Move(Vector2 position)
    {
        if (!IsDragging)
            return;
        Place = position;
        if (GuiMath.ScreenToLocal(_layer, position, out var local))
            _rt.Pos = new Vector2(local.X + _set.DesignW / 2, local.Y - _set.DesignH / 2);
    }

    /// <summary>Keeps all other fingers off the windows until the drag ends. In English: "finger".</summary>
    public void Parmak81(PointerEvent e)
    {
        if (!_engel)
            _engel = UiDragBlocker81.Create(_layer);
        _engel.Parmak = e;
        _engel.Entity.Active = true;
        _engel.Entity.SiblingIndex = _layer.Entity.ChildCount - 1;
        ToFront();
    }

    /// <summary>Ends the drag: somebody has taken what was dragged.</summary>
    public void End() => Finish();

    /// <summary>Ends the drag over nothing.</summary>
    public void Cancel()
    {
        if (Finish() is { Grid: { } grid } source)
            grid.RaiseDrop(source, null);
    }

    /// <summary>Breaks the drag off, as if it had never begun.</summary>
    public void Abort81()
    {
        if (Finish() is { Grid: { } grid } source)
            grid.RaiseDragAborted(source);
    }

    /// <summary>Lets the other fingers go on. In English: "turn the blocker off".</summary>
    public void EngelKapat81()
    {
        if (!_engel)
            return;
        _engel.Parmak = null;
        _engel.Entity.Active = false;
    }

    protected override void OnUpdate()
    {
        if (Source is { Running: false })
            Abort81();
    }

    private UiSlot? Finish()
    {
        var source = Source;
        Source = null;
        Entity.Active = false;
        EngelKapat81();
        return source;
    }

    private void ToFront() => Entity.SiblingIndex = _layer.Entity.ChildCount - 1;
}
