using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Has the loot window open in the middle and follow a finger, and hides it while boxes are emptied by themselves. In English: "mobile loot".</summary>
public sealed class MobilGanimet : Component, IDragBegin, IDrag, IDragEnd
{
    // The game and the set place a window too while it opens.
    private const int FramesInTheMiddle = 3;
    private const string Chosen = "mobil_secim";

    private static readonly List<UiSlot> s_slots = [];
    private static readonly List<Entity> s_nodes = [];

    private GuiGroup? _cg;
    private UiWindow? _w;
    private bool _acikti; // In English: "was open".

    // Where pointer and window were when the drag began. In English: "beginning" and "first".
    private Vector2 _bas, _ilk;

    private bool _tasiyor; // In English: "carrying".
    private int _ortaKare = -1; // In English: "frame of the middle".

    /// <summary>In English: "set up".</summary>
    [OnOpening("re_droppeditem")]
    public static void Kur(UiWindow? w)
    {
        if (!w || w.Entity.Get<MobilGanimet>() != null)
            return;
        if (w.Entity.Get<GuiGraphic>() == null)
            w.Entity.Add<GuiImage>().Color = Color.Clear;
        w.Entity.Add<MobilGanimet>()._w = w;
    }

    public void OnDragBegin(PointerEvent e)
    {
        _bas = Yerel(e.PressPosition);
        _ilk = Entity.Rect!.Pos;
        _tasiyor = true;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_tasiyor || _w?.Set is not { } set)
            return;
        var wanted = _ilk + Yerel(e.Position) - _bas;
        var free = Free(set);
        PutAt(new Vector2(wanted.X < 0 ? 0 : Math.Min(wanted.X, free.X), wanted.Y > 0 ? 0 : Math.Min(-wanted.Y, free.Y)));
    }

    public void OnDragEnd(PointerEvent e)
    {
        _tasiyor = false;
        MobilRefYerlesim.SyncPort(_w);
    }

    protected override void OnLateUpdate()
    {
        if (!_w)
            return;
        var isSilent = CUIDroppedItemDlg.FenwyrdSessiz25;
        Hide(isSilent);
        var isOpen = _w.IsOpen && Entity.ActiveInTree && !isSilent;
        if (isOpen && !_acikti)
        {
            ChooseNothing();
            _ortaKare = Clock.Frame;
        }
        if (isOpen && !_tasiyor && Clock.Frame - _ortaKare <= FramesInTheMiddle)
            Ortala();
        _acikti = isOpen;
    }

    protected override void OnDisable() => _acikti = _tasiyor = false;

    private void Hide(bool isSilent)
    {
        if (!_cg)
            _cg = Entity.GetOrAdd<GuiGroup>();
        var alpha = isSilent ? 0 : 1;
        if (_cg.Alpha.Equals(alpha))
            return;
        _cg.Alpha = alpha;
        _cg.BlocksHits = _cg.Interactable = !isSilent;
    }

    // What was chosen in an earlier box.
    private void ChooseNothing()
    {
        Entity.All(s_slots, inactive: true);
        foreach (var slot in s_slots)
        {
            slot.Grid?.ClearSticky();
            UiSecimCercevesi.Ayarla(slot.Entity, false);
        }
        s_slots.Clear();
        Entity.Tree(s_nodes, inactive: false);
        foreach (var node in s_nodes)
        {
            if (node.Name == Chosen)
                node.Active = false;
        }
        s_nodes.Clear();
    }

    // In English: "centre".
    private void Ortala()
    {
        if (_w?.Set is not { } set)
            return;
        var middle = Free(set) / 2;
        PutAt(new Vector2(MathF.Round(middle.X), MathF.Round(middle.Y)));
        MobilRefYerlesim.SyncPort(_w);
    }

    private Vector2 Free(UiSetRoot set)
    {
        var scale = Entity.LocalScale;
        return new Vector2(set.DesignW, set.DesignH) - Entity.Rect!.Rect.Size * new Vector2(scale.X, scale.Y);
    }

    // From the upper left corner, y down. The set keeps it there.
    private void PutAt(Vector2 place)
    {
        Entity.Rect!.Pos = new Vector2(MathF.Round(place.X), -MathF.Round(place.Y));
        if (Entity.Get<MobilRefAnchor>() is not { } anchor)
            return;
        anchor.kullanici = true;
        anchor.kullaniciKonum = place;
    }

    // In English: "local".
    private Vector2 Yerel(Vector2 pixel) =>
        Entity.Parent?.Rect is { } layer && GuiMath.ScreenToLocal(layer, pixel, out var point) ? point : default;
}
