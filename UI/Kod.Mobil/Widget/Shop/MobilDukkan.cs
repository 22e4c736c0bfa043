/*
 * Keeps a shop window in line with the shop's mode for choosing several items. Kur finds or makes
 * the parts and may be called again with another place; after that OnLateUpdate reads the mode and
 * the chosen slots from CUITransactionDlg in each frame while the window and the shop exist. No
 * choice is stored here: ticks, buttons and the hint's height only follow what the dialog says,
 * and a tap on the button that sells is handed to the dialog too.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Shows in a shop which items of the bag are being sold together, and sells them. In English: "mobile shop".</summary>
public sealed class MobilDukkan : Component
{
    private const string TickAtlas = "ui_ayarlar", TickSprite = "btn_water__basili", SellAllId = "btn_hepsini_sat";
    /// <summary>
    /// With several items the hint ends at 44 and the button reaches from 50 to 106, counted from
    /// _y; without them the hint has 92 to itself.
    /// </summary>
    private const float SellAllTop = 50, SellAllHeight = 56, HintHeight = 92, ShortHintHeight = 44;
    private const float TickSize = 36, TickInset = 3, LeastShift = 0.25f; // the last is squared

    // By the slot's object. In English: "tick".
    private readonly Dictionary<Entity, RectNode> _tik = [];

    private UiWindow _w = null!;
    private GuiImage? _kutu; // In English: "box".
    /// <summary>
    /// The empty look is the one the box came with; the full one is null until the atlas has
    /// delivered it.
    /// </summary>
    private Sprite? _bos, _dolu; // In English: "empty" and "full".
    private RectNode? _hepsi; // In English: "all".
    private RectNode? _ipucu; // In English: "hint".
    private Entity? _al87; // In English: "buy".
    private bool? _duzen; // In English: "arrangement": whether it was made for several items.
    private float _x, _y, _en; // In English of the last: "width".

    private static CUITransactionDlg? Shop => CGameProcedure.s_pProcMain?.m_pUITransactionDlg;

    /// <summary>Sets a shop up, or takes over where its hint stands now. In English: "set up".</summary>
    public static void Kur(UiWindow? w, float x, float y, float en)
    {
        if (!w)
            return;
        // A second call finds the same component, so its ticks and its button are kept.
        var shop = w.Entity.GetOrAdd<MobilDukkan>();
        shop._w = w;
        shop._x = x;
        shop._y = y;
        shop._en = en;
        // Null equals neither true nor false, so Duzen lays everything out again even if only the
        // place has changed.
        shop._duzen = null;
        // Has to come before Duzen, which moves the hint and the button found or made here.
        shop.FindParts();
        shop.Duzen(CUITransactionDlg.MobilCokluSec25);
    }

    protected override void OnLateUpdate()
    {
        if (!_w || Shop is not { } shop)
            return;
        var several = CUITransactionDlg.MobilCokluSec25;
        Duzen(several);
        // Until the full picture is there, the empty one stays; without either, the box is left
        // alone.
        if (_kutu && (several && _dolu ? _dolu : _bos) is { } look && _kutu.Sprite != look)
            _kutu.Sprite = look;
        Show(_hepsi?.Entity, several);
        Show(_al87, !several);
        for (var slot = 0; slot < CUIInventory.BagSlots; slot++)
        {
            // Outside the mode each slot is marked as off, which hides ticks left from before.
            if (shop.MobilCantaYuvasi25(slot) is Entity { Rect: not null } node)
                Mark(node, several && shop.MobilSepette25(slot));
        }
    }

    private void FindParts()
    {
        _ipucu = MobilPencereDuzen.Bul(_w.Entity, "text_information")?.Rect;
        if (_ipucu?.Entity.Get<GuiText>() is { } hint)
        {
            MobilMetinKaydir.Coz(hint);
            hint.Wrap = true;
            hint.Overflow = TextOverflow.Overflow;
            hint.Align = TextAlign.Center | TextAlign.Middle;
        }
        _al87 ??= MobilPencereDuzen.Bul(_w.Entity, "btn_buy");
        // Made once, and only when both the model and the panel exist; otherwise the next Kur
        // tries again.
        if (!_hepsi && _al87 && MobilPencereDuzen.Bul(_w.Entity, "base_tab_itemsell") is { } panel)
            _hepsi = NewSellAll(_al87, panel);
        MobilPencereDuzen.KirmiziDugme(_hepsi?.Entity, MobilPencereDuzen.Dil("Sell all", "Hepsini sat"));
        // Once the box is found it isn't read again, as it may by then show the full picture,
        // which would be taken for the empty one.
        if (_kutu || MobilPencereDuzen.Bul(_w.Entity, "btn_coklu_sec") is not { } switcher)
            return;
        _kutu = MobilPencereDuzen.Bul(switcher, "span.box")?.Get<GuiImage>();
        _bos = _kutu?.Sprite;
        UiAtlasBinder.AtlasSprite(TickAtlas, TickSprite, sprite => _dolu = sprite);
    }

    private static RectNode NewSellAll(Entity model, Entity panel)
    {
        // A copy of the buy button brings its look along; the loop below takes out three kinds of
        // component, also from inactive children.
        var all = model.Clone(panel, SellAllId);
        List<Component> marks = [];
        all.All(marks, inactive: true);
        foreach (var mark in marks)
        {
            if (mark is UiNodeMeta or MobilRefAction or GuiLocalized)
                mark.Destroy();
        }
        // The shop is looked up at the tap, not kept, and without one nothing happens.
        all.GetOrAdd<GuiButton>().Clicked.Add(static () => Shop?.MobilButton25(SellAllId, ""));
        foreach (var child in all)
        {
            if (child.Rect is not { } rect)
                continue;
            // Lets the children follow the size that Duzen gives the copy, which may differ from
            // the model's.
            rect.Fill();
        }
        all.Active = false;
        return all.Rect!;
    }

    // Makes room for the button that sells. In English: "arrange".
    private void Duzen(bool several)
    {
        if (_duzen == several)
            return;
        _duzen = several;
        MobilPencereDuzen.Kutu(_ipucu?.Entity, _w.Entity, _x, _y, _en, several ? ShortHintHeight : HintHeight);
        MobilPencereDuzen.Kutu(_hepsi?.Entity, _w.Entity, _x, _y + SellAllTop, _en, SellAllHeight);
        MobilYaziSigdir.Unut(_ipucu?.Entity.Get<GuiText>());
    }

    private void Mark(Entity slot, bool on)
    {
        // A tick is made when its slot is first chosen, and from then on only shown or hidden.
        if (!_tik.TryGetValue(slot, out var tick))
        {
            if (!on)
                return;
            _tik[slot] = tick = Tik(slot);
        }
        Show(tick.Entity, on);
        if (!on || slot.Parent?.Rect is not { } around)
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        slot.Rect!.Corners(corners);
        GuiMath.ScreenToLocal(around, new Vector2(corners[2].X, corners[2].Y), out var corner);
        // The tick's anchor is the middle of the slot's parent, so its place is counted from
        // there. A slot corner at (140, 60) with the centre at (100, 0) gives (37, 57).
        var at = corner - new Vector2(TickInset) - around.Rect.Center;
        // Moves of half a unit or less are ignored, since 0.5 squared is 0.25.
        if (Vector2.DistanceSquared(tick.Pos, at) > LeastShift)
            tick.Pos = at;
        // The last child is drawn over its siblings, and the tick is a sibling of the slot, not
        // its child.
        if (tick.Entity.SiblingIndex != slot.Parent.ChildCount - 1)
            tick.Entity.SiblingIndex = slot.Parent.ChildCount - 1;
    }

    private static RectNode Tik(Entity slot)
    {
        var tick = new Entity("mobil_tik", slot.Parent ?? slot, rect: true) { NoClone = true };
        tick.Rect!.AnchorMin = tick.Rect.AnchorMax = new Vector2(0.5f);
        tick.Rect.Pivot = Vector2.One;
        tick.Rect.Size = new Vector2(TickSize);
        var image = tick.Add<GuiImage>();
        // A tap on the tick has to reach the slot below.
        image.Hits = false;
        UiAtlasBinder.AtlasSprite(TickAtlas, TickSprite, sprite =>
        {
            // The picture may arrive after the tick has been destroyed.
            if (image)
                image.Sprite = sprite;
        });
        return tick.Rect;
    }

    private static void Show(Entity? node, bool on)
    {
        if (node && node.Active != on)
            node.Active = on;
    }
}
