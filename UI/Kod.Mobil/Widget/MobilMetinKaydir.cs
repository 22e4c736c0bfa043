using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Lets a finger scroll a text that is higher than its box. In English: "mobile text: scroll".</summary>
/// <remarks>The text stays what it is: its lines move up by a negative margin, and a mask around it cuts them at its box.</remarks>
public sealed partial class MobilMetinKaydir : Component
{
    private const string MaskName = "mobil_metin_maske";
    private const string DragName = "mobil_metin_surukle";
    private const string ArrowName = "mobil_metin_ok";

    // Less than this below the box is no reason to show the arrow.
    private const float LeastHidden = 4;

    private GuiText? _t;

    // Cuts the text at its box. In English: "mask".
    private GuiRectMask? _maske;

    // What the finger drags; it lies over the text. In English: "drag".
    private RectNode? _surukle;

    // Shows that there is more below. In English: "arrow".
    private RectNode? _ok;

    // How far the text is scrolled, and how far it can be; -1 until it is known. In English: "offset".
    private float _ofset, _max = -1;

    // How much of the box stays empty below its last whole line.
    private float _belowLines;

    // The margin at the right that the text has without the arrow.
    private float _right;

    // For which box and text that holds: "last box" is its height, "last" the text.
    private float _sonKutu = -1, _width, _size;
    private string? _son;

    // Where the finger was, in the text's own space. In English: "before".
    private Vector2 _onceki;

    /// <summary>A text that changes shows its end, as a talk does, and not its beginning.</summary>
    internal bool ShowsEnd { get; set; }

    /// <summary>Makes a text scroll, and gives what it has already when it does. In English: "bind".</summary>
    /// <param name="text">The text.</param>
    /// <param name="bar">A bar that shows the place and moves it.</param>
    /// <param name="iz">The line on which the bar's handle stays. In English: "track".</param>
    public static MobilMetinKaydir? Bagla(GuiText? text, GuiScrollBar? bar, RectNode? iz)
    {
        if (!text)
            return null;
        if (text.Entity.Get<MobilMetinKaydir>() is { } known)
            return known;
        var scroller = text.Entity.Add<MobilMetinKaydir>();
        scroller._t = text;
        scroller._right = text.Margins.Z;
        if (text.Entity.Parent is { Rect: not null } around)
            scroller.Wrap(around);
        text.Hits = false;
        if (bar)
            scroller.Take(bar, iz);
        scroller.Settle(); // it shows in this frame already
        return scroller;
    }

    /// <summary>Makes it an ordinary text again, which the fitter looks at anew. In English: "untie".</summary>
    public static void Coz(GuiText? text)
    {
        if (!text || text.Entity.Get<MobilMetinKaydir>() is not { } scroller)
            return;
        text.Margins = text.Margins with { Y = Math.Max(0, text.Margins.Y), Z = scroller._right };
        if (scroller._maske)
        {
            var mask = scroller._maske.Entity;
            var at = mask.SiblingIndex;
            text.Entity.SetParent(mask.Parent);
            text.Entity.SiblingIndex = at;
            mask.Destroy();
        }
        if (scroller._surukle)
            scroller._surukle.Entity.Destroy();
        scroller.Destroy();
        MobilYaziSigdir.Unut(text);
    }

    /// <summary>Has an arrow show while there is more below. In English: "show the arrow".</summary>
    public MobilMetinKaydir OkGoster()
    {
        if (_ok || !_surukle)
            return this;
        _ok = new Entity(ArrowName, _surukle.Entity, rect: true).Rect!;
        _ok.AnchorMin = _ok.AnchorMax = _ok.Pivot = new Vector2(1, 0);
        SizeArrow();
        _ok.Pos = new Vector2(-2, 2);
        _ok.Entity.Active = false;
        var image = _ok.Entity.Add<GuiImage>();
        image.Hits = false;
        image.Color = Color.White with { A = 0 };
        UiAtlasBinder.AtlasSprite("ui_ortak", "btn_down__normal__re_main_ui_01", sprite =>
        {
            if (!image || sprite == null)
                return;
            image.Sprite = sprite;
            image.Color = Color.White;
        });
        _max = -1;
        Settle();
        return this;
    }

    // As high as a line.
    private void SizeArrow()
    {
        var height = Math.Max(24, _t ? _t.Size * 1.1f : 32);
        _ok?.Size = new Vector2(height * 1.1f, height);
    }

    /// <summary>Scrolls the text so far down; 0 is its top. In English: "apply".</summary>
    public void Uygula(float offset)
    {
        if (!_t)
            return;
        _ofset = Math.Clamp(offset, 0, Math.Max(0, _max));
        if (!Num.Near(_t.Margins.Y, -_ofset))
            _t.Margins = _t.Margins with { Y = -_ofset };
        if (_ok)
            _ok.Entity.Active = _max > LeastHidden && _ofset < _max - LeastHidden;
    }

    internal void BeginDrag(PointerEvent e)
    {
        if (_t)
            GuiMath.ScreenToLocal(_t.Entity.Rect!, e.Position, out _onceki);
    }

    internal void Drag(PointerEvent e)
    {
        if (_max <= 0 || !_t || !GuiMath.ScreenToLocal(_t.Entity.Rect!, e.Position, out var point))
            return;
        Uygula(_ofset + point.Y - _onceki.Y);
        _onceki = point;
        if (_sb)
            _sb.SetQuiet(_ofset / _max);
    }

    // Who opens a window again begins to read at the top.
    protected override void OnEnable() => _max = -1;

    protected override void OnLateUpdate() => Settle();

    private void Settle()
    {
        if (!_t)
            return;
        // The mask cuts it. The game may have had the text end with its box.
        _t.Overflow = TextOverflow.Overflow;
        Measure(_t);
        if (_maske)
            FitMask(_maske);
        if (_surukle)
            Follow(_surukle, _t.Entity.Rect!);
        PlaceHandle();
    }

    private void Wrap(Entity around)
    {
        var at = Entity.SiblingIndex;
        var mask = new Entity(MaskName, around, rect: true, Entity.Layer);
        var rect = mask.Rect!;
        rect.Pivot = around.Rect!.Pivot;
        rect.Fill();
        mask.SiblingIndex = at;
        _maske = mask.Add<GuiRectMask>();
        Entity.SetParent(mask);

        var drag = new Entity(DragName, around, rect: true, Entity.Layer) { SiblingIndex = at + 1 };
        drag.Add<GuiImage>().Color = Color.Clear;
        drag.Add<MobilMetinSurukle>().Kaydir = this;
        _surukle = drag.Rect;
    }

    // The mask lies over everything around the text, which it so keeps in its place, and opens just where the text is.
    private void FitMask(GuiRectMask mask)
    {
        var around = mask.Entity.Rect!.Rect;
        var toMask = Entity.ToWorld * mask.Entity.ToLocal;
        var own = Entity.Rect!.Rect;
        var low = Vector3.Transform(new Vector3(own.X, own.Y + _belowLines, 0), toMask);
        var high = Vector3.Transform(new Vector3(own.Max, 0), toMask);
        var canvas = mask.CanvasRect;
        var x = around.Width > 0 ? canvas.Width / around.Width : 1;
        var y = around.Height > 0 ? canvas.Height / around.Height : 1;
        var padding = new Vector4((low.X - around.X) * x, (low.Y - around.Y) * y, (around.Max.X - high.X) * x, (around.Max.Y - high.Y) * y);
        if (Vector4.DistanceSquared(padding, mask.Padding) > 0.01f)
            mask.Padding = padding;
    }

    private static void Follow(RectNode drag, RectNode text)
    {
        (drag.AnchorMin, drag.AnchorMax) = (text.AnchorMin, text.AnchorMax);
        (drag.Pivot, drag.Size) = (text.Pivot, text.Size);
        drag.Pos = text.Pos;
    }

    // A line that is cut through tells that there is more, unless an arrow or a bar does.
    private float WholeLines(GuiText text, float height)
    {
        var line = text.Preferred("A", float.PositiveInfinity, float.PositiveInfinity).Y;
        var step = text.Preferred("A\nA", float.PositiveInfinity, float.PositiveInfinity).Y - line;
        return (_ok || _sb) && step > 0 && height > line ? line + MathF.Floor((height - line) / step) * step : height;
    }

    // Gives the height of the text.
    private float LayOut(GuiText text, RectF box, float right)
    {
        text.Margins = text.Margins with { Y = 0, Z = right };
        var width = box.Width - Math.Max(0, text.Margins.X) - Math.Max(0, right);
        var height = text.Preferred(text.Text, width, float.PositiveInfinity).Y;
        _belowLines = height > box.Height ? box.Height - WholeLines(text, box.Height) : 0;
        return height;
    }

    // A text that takes other lines than before begins at its top, unless its end is what counts.
    private void Measure(GuiText text)
    {
        var box = text.Entity.Rect!.Rect;
        if (_max >= 0 && _son == text.Text && Math.Abs(box.Height - _sonKutu) <= 0.5f && Math.Abs(box.Width - _width) <= 0.5f && Num.Near(_size, text.Size))
            return;
        (_son, _size) = (text.Text, text.Size);
        (_width, _sonKutu) = (box.Width, box.Height);
        SizeArrow();
        var height = LayOut(text, box, _right);
        // The arrow hides no words. It may reach a little into the space between two lines.
        if (_ok && height > box.Height && _belowLines < _ok.Size.Y / 2)
            height = LayOut(text, box, _right + _ok.Size.X);
        _max = Math.Max(0, height - box.Height + _belowLines);
        if (_sb)
        {
            _sb.SetQuiet(ShowsEnd ? 1 : 0);
            _sb.Entity.Active = _max > 0; // the game reckons with the layout's size of the letters
        }
        Uygula(ShowsEnd ? _max : 0);
    }
}
