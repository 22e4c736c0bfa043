using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Makes a text as high as its lines, and moves what is below it down. In English: "mobile reference: enlarge text".</summary>
public sealed class MobilRefMetinBuyut : Component
{
    /// <summary>Moves the siblings, and has the parent grow. In English: "push siblings".</summary>
    public bool itKardesler = true;

    /// <summary>Begins at the upper left. In English: "left top".</summary>
    public bool vozUst = true;

    private GuiText? _t;

    // The text, the width in which it stands, and the size of its letters. In English: "last".
    private string? _son;
    private float _w, _size;

    // In English: "base height" and "shift".
    private float _tabanH = -1, _kayma;

    // The siblings that are pushed, and the parent and its grounds, which grow; known while the text is higher than its design.
    // In English: "original y" and "original height".
    private readonly List<RectNode> _orjY = [], _orjH = [];

    // It needs no other fitting, and the fitter comes first in each frame.
    protected override void OnCreate() => MobilYaziSerbest.Kur(Entity);

    protected override void OnLateUpdate()
    {
        var node = Entity.Rect!;
        if (!_t && !Find())
            return;
        if (_tabanH < 0)
            _tabanH = node.Rect.Height;
        if (_son == _t!.Text && Num.Near(_w, node.Rect.Width) && Num.Near(_size, _t.Size))
            return;
        _son = _t.Text;
        (_w, _size) = (node.Rect.Width, _t.Size);
        var height = Math.Max(_tabanH, _t.Preferred(_son, _w, float.PositiveInfinity).Y + 4);
        node.SetHeight(height);
        if (_t.Entity != Entity)
            _t.Entity.Rect!.SetHeight(height);
        if (itKardesler)
            KardesleriIt(height - _tabanH);
    }

    [OnOpening("re_quest_viewer")]
    private static void Kur(UiWindow w)
    {
        foreach (var name in (string[])["txt_note", "txt_subtitle"])
        {
            if (w.Node(name) is { } node && node.Get<MobilRefMetinBuyut>() == null)
                node.Add<MobilRefMetinBuyut>();
        }
    }

    private bool Find()
    {
        _t = Entity.Down<GuiText>(inactive: true);
        if (!_t)
            return false;
        (_t.Wrap, _t.Overflow) = (true, TextOverflow.Overflow);
        if (vozUst)
            _t.Align = TextAlign.Left | TextAlign.Top;
        return true;
    }

    // In English: "push the siblings".
    private void KardesleriIt(float by)
    {
        by = by < 0.5f ? 0 : by;
        if (Num.Near(by, _kayma) || Entity.Parent?.Rect is not { } parent)
            return;
        if (_kayma == 0)
            Note(parent);
        // Only the difference: other texts of the panel push the same siblings.
        var more = by - _kayma;
        _kayma = by;
        foreach (var sibling in _orjY)
            sibling.Pos -= new Vector2(0, more);
        foreach (var ground in _orjH)
            ground.SetHeight(ground.Rect.Height + more);
        PortBridge.Current?.RequestSyncFromNative(Entity.Up<UiWindow>());
    }

    private void Note(RectNode parent)
    {
        _orjY.Clear();
        _orjH.Clear();
        _orjH.Add(parent);
        foreach (var child in parent.Entity)
        {
            if (child == Entity || child.Rect is not { } rect)
                continue;
            // What is held at both ends grows by itself.
            if (!rect.AnchorMin.Y.Equals(rect.AnchorMax.Y))
                continue;
            if (Math.Abs(rect.Rect.Height - parent.Rect.Height) <= 2 && Math.Abs(rect.Pos.Y) <= 2)
                _orjH.Add(rect);
            else if (rect.Pos.Y < Entity.Rect!.Pos.Y)
                _orjY.Add(rect);
        }
    }
}
