/*
 * Puts a number on each slot of an open warehouse or inventory window whose icon yields a count.
 * Kur attaches the component and empties its slot list; the late update then finds the slots
 * again, asks the port for each count and has Show write it. Labels are made on first need, kept
 * by slot and switched off rather than destroyed, all under one container that stays the window's
 * last child.
 */
using System.Globalization;
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Writes on the slots of a window how many items lie there. In English: "mobile: slots' counts".</summary>
public sealed class MobilYuvaAdet : Component
{
    private const int Frames = 3;
    /// <summary>
    /// Inset and LeastShift are in the window's own units, while SmallestScale keeps SizeHere from
    /// dividing by a scale near zero.
    /// </summary>
    private const float TextSize = 32, Inset = 3, LeastShift = 0.5f, SmallestScale = 0.01f;

    private readonly List<UiSlot> _yuvalar = []; // In English: "slots".
    private readonly Dictionary<UiSlot, Count> _etiket = []; // In English: "label".

    private UiWindow _w = null!;
    private RectNode? _kap; // In English: "container".
    private int _kare; // In English: "frame".
    private FontFace? _font;
    private GlyphStyle? _mat; // In English: "material".

    /// <summary>Sets a window up, or has it look for its slots anew. In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
        if (!w)
            return;
        var counts = w.Entity.GetOrAdd<MobilYuvaAdet>();
        counts._w = w;
        // An empty list is the signal to search again; labels already made stay in the dictionary
        // and are reused for slots found once more.
        counts._yuvalar.Clear();
    }

    protected override void OnLateUpdate()
    {
        // The counter moves only while the window is open, so the work below runs on every third
        // such frame. The port test also guarantees the cast in CountOn.
        if (!_w || !_w.IsOpen || ++_kare % Frames != 0 || PortBridge.Current is not { } bridge
            || _w is not PortBridgeWindow { Port: { } port and (CUIWareHouseDlg or CUIInventory) })
            return;
        _kap ??= MakeContainer();
        // New children of the window would otherwise come after the container and cover the
        // numbers.
        if (_kap.Entity.SiblingIndex != Entity.ChildCount - 1)
            _kap.Entity.SiblingIndex = Entity.ChildCount - 1;
        if (_yuvalar.Count == 0)
            Entity.All(_yuvalar, inactive: true);
        var size = SizeHere();
        foreach (var slot in _yuvalar)
        {
            if (!slot)
                continue;
            // -1 stands for a hidden slot or one without an icon; zero still counts as a number to
            // show.
            var count = slot.Entity.ActiveInTree && bridge.IconIn(port, slot) is { } icon ? CountOn(port, icon) : -1;
            if (count >= 0)
                Show(slot, count, size);
            else if (_etiket.TryGetValue(slot, out var label) && label.Text.Entity.Active)
                label.Text.Entity.Active = false;
        }
    }

    private static int CountOn(CQ7UIBase port, CQ7UIIcon icon) => port is CUIWareHouseDlg storage ? storage.MobilAdet25(icon) : ((CUIInventory)port).MobilAdet25(icon);

    // As large on the screen wherever the window shows.
    private float SizeHere()
    {
        // Dividing the two world scales leaves the window's scale relative to the canvas root. At
        // 0.75 the text gets 32 / 0.75, rounded to 42.7.
        if (Entity.Up<GuiCanvas>()?.Root.Entity.WorldScale.X is not (> 0 and var canvas))
            return TextSize;
        var scale = Entity.WorldScale.X / canvas;
        return scale > SmallestScale ? MathF.Round(TextSize / scale * 10) / 10 : TextSize;
    }

    private void Show(UiSlot slot, int count, float size)
    {
        if (!_etiket.TryGetValue(slot, out var label))
            _etiket[slot] = label = new Count(Yarat());
        var text = label.Text;
        var box = MobilPencereDuzen.Yer(slot.Entity, Entity);
        Vector2 at = new(box.X + Inset, -box.Y - Inset), room = new(box.Width - 2 * Inset, box.Height - 2 * Inset);
        var rect = text.Entity.Rect!;
        // Smaller shifts are ignored, so rounding noise does not move the label on each pass.
        if (Vector2.DistanceSquared(rect.Pos, at) > LeastShift * LeastShift)
            rect.Pos = at;
        if (Vector2.DistanceSquared(rect.Size, room) > LeastShift * LeastShift)
            rect.Size = room;
        // Wanted holds the size before shrinking; comparing with text.Size would lay out a
        // shrunken label again on every pass.
        if (label.Shown != count || label.Wanted != size)
        {
            (label.Shown, label.Wanted) = (count, size);
            text.Text = count.ToString(CultureInfo.InvariantCulture);
            text.Size = size;
            // A large stack keeps inside its slot.
            if (text.Preferred(text.Text, float.PositiveInfinity, float.PositiveInfinity).X is var width && width > room.X)
                text.Size = size * room.X / width;
        }
        if (!text.Entity.Active)
            text.Entity.Active = true;
    }

    private RectNode MakeContainer()
    {
        List<GuiText> texts = [];
        Entity.All(texts, inactive: true);
        // Runs before any label exists, so the model is one of the window's own texts; without
        // one, both fields stay null and Yarat keeps the defaults.
        if ((texts.Find(static text => text.Font.Name.Contains("Bold", StringComparison.OrdinalIgnoreCase)) ?? texts.FirstOrDefault()) is { } model)
            (_font, _mat) = (model.Font, model.SharedStyle);
        var rect = new Entity("mobil_adetler", Entity, rect: true, Entity.Layer) { NoClone = true }.Rect!;
        rect.Fill();
        return rect;
    }

    /// <summary>In English: "create".</summary>
    private GuiText Yarat()
    {
        var node = new Entity("mobil_adet", _kap!.Entity, rect: true, Entity.Layer);
        // Anchored at the upper left of a container that fills the window, so Show can use the
        // slot's box with only y negated.
        node.Rect!.AnchorMin = node.Rect.AnchorMax = node.Rect.Pivot = new Vector2(0, 1);
        var text = node.Add<GuiText>();
        MobilYaziSerbest.Kur(node);
        if (_font != null)
            text.Font = _font;
        if (_mat != null)
            text.SharedStyle = _mat;
        text.Bits = FontBits.Bold;
        text.Size = TextSize;
        text.Color = Color.White;
        text.Align = TextAlign.Right | TextAlign.Bottom;
        text.Overflow = TextOverflow.Overflow;
        text.Wrap = text.Hits = text.AutoSize = text.Rich = false;
        return text;
    }

    // A label, and what it says.
    private sealed class Count(GuiText text)
    {
        public readonly GuiText Text = text;
        /// <summary>
        /// Below any count that is shown, so a new label is always written the first time.
        /// </summary>
        public int Shown = -1;
        public float Wanted;
    }
}
