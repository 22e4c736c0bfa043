using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Makes a box a view of one long text, which scrolls with momentum. In English: "mobile text with scrolling".</summary>
public sealed class MobilKaydirmaliYazi : Component
{
    private const float Size = 30;
    private const float Side = 16;
    private const float Top = 12;

    // In English: "box".
    private RectNode? _kutu;
    private GuiText? _t;
    private GuiScrollView? _sr;

    // The text for which the content has its size. In English: "last".
    private string? _son;

    /// <summary>Has the text of an object scroll in a box. In English: "set up".</summary>
    public static void Kur(RectNode? kutu, RectNode? yazi)
    {
        if (!kutu || !yazi)
            return;
        var view = kutu.Entity.GetOrAdd<MobilKaydirmaliYazi>();
        view._kutu = kutu;
        view._t = yazi.Entity.Get<GuiText>();
        if (view._t)
            view.Bind(kutu, yazi, view._t);
    }

    protected override void OnLateUpdate()
    {
        if (!_t || !_kutu || _son == _t.Text)
            return;
        _son = _t.Text;
        var width = _kutu.Rect.Width - 2 * Side;
        var needed = _t.Preferred(_son, width, float.PositiveInfinity).Y;
        _t.Entity.Rect!.Size = new Vector2(width, Math.Max(_kutu.Rect.Height - 2 * Top, needed + 8));
    }

    private void Bind(RectNode box, RectNode node, GuiText text)
    {
        MobilPencereDuzen.GiveSize(text, Size);
        text.Wrap = false;
        text.Overflow = TextOverflow.Ellipsis;
        text.Align = TextAlign.Left | TextAlign.Top;
        text.LineGap = 10;
        text.Margins = text.Margins with { Y = Top }; // the view lays its content against the upper edge
        node.Pivot = node.AnchorMin = node.AnchorMax = new Vector2(0, 1);
        node.Pos = new Vector2(Side, -Top);

        _sr = box.Entity.GetOrAdd<GuiScrollView>();
        _sr.Horizontal = false;
        _sr.Vertical = true;
        _sr.Clamped = true;
        _sr.Sensitivity = 20;
        _sr.Viewport = box;
        _sr.Content = node;
        if (box.Entity.Get<GuiMask>() == null)
            box.Entity.Add<GuiRectMask>();
        // Also where there is no text the finger has to find something to drag.
        if (box.Entity.Get<GuiGraphic>() is not { } ground)
        {
            ground = box.Entity.Add<GuiImage>();
            ground.Color = Color.Clear;
        }
        ground.Hits = true;
        _son = null;
    }
}
