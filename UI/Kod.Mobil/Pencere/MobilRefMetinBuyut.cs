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

    // The text, and the width in which it stands. In English: "last".
    private string? _son;
    private float _w;

    // In English: "base height" and "shift".
    private float _tabanH = -1, _kayma;

    // Where the siblings were, and how high the parent and its grounds; known while the text is higher than its design. In English: "original".
    private readonly Dictionary<RectNode, float> _orjY = [], _orjH = [];

    protected override void OnLateUpdate()
    {
        var node = Entity.Rect!;
        if (!_t && !Find())
            return;
        if (_tabanH < 0)
            _tabanH = node.Rect.Height;
        if (_son == _t!.Text && Num.Near(_w, node.Rect.Width))
            return;
        (_son, _w) = (_t.Text, node.Rect.Width);
        var height = Math.Max(_tabanH, _t.Preferred(_son, _w, float.PositiveInfinity).Y + 4);
        SetHeight(node, height);
        if (_t.Entity != Entity)
            SetHeight(_t.Entity.Rect!, height);
        if (itKardesler)
            KardesleriIt(height - _tabanH);
    }

    [Acilinca("re_quest_viewer")]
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
        // It needs no other fitting.
        if (_t.Entity.Get<MobilYaziSerbest>() == null)
            _t.Entity.Add<MobilYaziSerbest>();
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
        _kayma = by;
        foreach (var (sibling, y) in _orjY)
            sibling.Pos = sibling.Pos with { Y = y - by };
        foreach (var (ground, height) in _orjH)
            SetHeight(ground, height + by);
        if (by == 0)
        {
            _orjY.Clear();
            _orjH.Clear();
        }
        PortBridge.Current?.RequestSyncFromNative(Entity.Up<UiWindow>());
    }

    private void Note(RectNode parent)
    {
        _orjY.Clear();
        _orjH.Clear();
        _orjH[parent] = parent.Rect.Height;
        foreach (var child in parent.Entity)
        {
            if (child == Entity || child.Rect is not { } rect)
                continue;
            if (Math.Abs(rect.Rect.Height - parent.Rect.Height) <= 2 && Math.Abs(rect.Pos.Y) <= 2)
                _orjH[rect] = rect.Rect.Height;
            else if (rect.Pos.Y < Entity.Rect!.Pos.Y)
                _orjY[rect] = rect.Pos.Y;
        }
    }

    private static void SetHeight(RectNode rect, float height) => rect.Size = rect.Size with { Y = rect.Size.Y + height - rect.Rect.Height };
}
