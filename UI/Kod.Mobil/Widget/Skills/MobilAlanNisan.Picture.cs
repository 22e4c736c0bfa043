using System.Numerics;

namespace Velquor.UI.Mobil;

// What the player sees of the aim on the screen: a ring around the slot with a knob in it, and a circle that cancels.
public static partial class MobilAlanNisan
{
    private const int Order = 30000; // in front of all windows
    private const int DiscSize = 128;
    private const float DiscRadius = 62.5f, RimRadius = 57.5f, RimWidth = 3, InnerShare = 0.45f;
    private const float KnobShare = 0.5f, CancelShare = 1.7f, LabelShare = 0.36f, LabelSize = 34, LargerCancel = 1.15f; // of the slot's width

    private static readonly Vector2 s_middle = new(0.5f), s_cancelPlace = new(0.735f, 0.8f);
    private static readonly Color s_ringColor = new(1, 1, 1, 0.3f), s_knobColor = new(1, 0.86f, 0.3f, 0.8f);
    private static readonly Color s_cancelColor = new(0.75f, 0.12f, 0.1f, 0.7f), s_cancelOnColor = new(1, 0.2f, 0.16f, 0.95f);

    private static RectNode? s_Kok, s_Halka, s_TopuzRt, s_IptalRt; // In English: "root", "ring", "knob" and "cancel".
    private static GuiImage? s_IptalIm;
    private static GuiText? s_label;
    private static FontFace? s_YaziTipi; // In English: "font".

    // In pixels: the middle of the slot and its width, the middle of what cancels and its radius.
    private static Vector2 s_Merkez;
    private static float s_YuvaCap, s_IptalCap;

    /// <summary>The middle of the circle that cancels, in window pixels. In English: "cancel on the screen".</summary>
    public static Vector2 IptalEkran { get; private set; }

    // Gives the slot's width in pixels.
    private static float TakeSlot(Entity slot)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        slot.Rect!.Corners(corners);
        var (low, high) = (corners[0], corners[2]);
        s_Merkez = new Vector2(low.X + high.X, low.Y + high.Y) / 2;
        s_YuvaCap = Math.Abs(high.X - low.X);
        s_YaziTipi ??= FontBelow(slot.Up<GuiCanvas>()?.Root.Entity);
        return s_YuvaCap;
    }

    private static FontFace? FontBelow(Entity? canvas) => canvas?.Down<GuiText>(inactive: true)?.Font;

    private static void ShowControl()
    {
        if (s_Kok is not { Alive: true })
            GorselKur();
        IptalEkran = new Vector2(AppWindow.Size.Width, AppWindow.Size.Height) * s_cancelPlace;
        s_IptalCap = CancelShare / 2 * s_YuvaCap;
        s_Kok!.Entity.Active = true;
        s_Kok.Entity.SiblingIndex = s_Kok.Entity.Parent!.ChildCount - 1;
        Koy(s_Halka!, s_Merkez, 2 * s_R);
        Koy(s_IptalRt!, IptalEkran, CancelShare * s_YuvaCap);
        s_label!.Size = LabelShare * s_YuvaCap;
        s_label.Text = Q7Lang.L("Cancel", "İptal");
        ShowKnob();
        IptalRenk();
    }

    private static void ShowKnob()
    {
        if (s_TopuzRt is { Alive: true } knob)
            Koy(knob, s_Merkez + s_Topuz, KnobShare * s_YuvaCap);
    }

    private static void HideControl()
    {
        if (s_Kok is { Alive: true } root)
            root.Entity.Active = false;
    }

    // In English: "cancel's colour".
    private static void IptalRenk()
    {
        if (s_IptalIm is not { Alive: true } image)
            return;
        image.Color = s_Iptal ? s_cancelOnColor : s_cancelColor;
        image.Entity.LocalScale = s_Iptal ? new Vector3(LargerCancel, LargerCancel, 1) : Vector3.One;
    }

    // In English: "set up the visual".
    private static void GorselKur()
    {
        var canvas = new Entity("MobilAlanKontrolTuvali", rect: true) { KeepAcrossScenes = true };
        canvas.Add<GuiCanvas>().Order = Order;
        s_Kok = Stretched("mobil_alan_kontrol", canvas);
        Sprite disc = DaireYap(false), ring = DaireYap(true);
        s_Halka = Resim("halka", ring, s_ringColor);
        s_TopuzRt = Resim("topuz", disc, s_knobColor);
        s_IptalRt = Resim("iptal", disc, s_cancelColor);
        s_IptalIm = s_IptalRt.Entity.Get<GuiImage>();

        s_label = Stretched("yazi", s_IptalRt.Entity).Entity.Add<GuiText>();
        if (s_YaziTipi is not null)
            s_label.Font = s_YaziTipi;
        s_label.Size = LabelSize;
        s_label.Bits = FontBits.Bold;
        s_label.Align = TextAlign.Center | TextAlign.Middle;
        s_label.Wrap = s_label.Hits = false;
    }

    private static RectNode Stretched(string name, Entity parent)
    {
        var rect = new Entity(name, parent, rect: true).Rect!;
        rect.Fill();
        return rect;
    }

    // In English: "picture".
    private static RectNode Resim(string name, Sprite sprite, Color color)
    {
        var rect = new Entity(name, s_Kok!.Entity, rect: true).Rect!;
        rect.AnchorMin = s_middle;
        rect.AnchorMax = s_middle;
        rect.Pivot = s_middle;
        var image = rect.Entity.Add<GuiImage>();
        image.Sprite = sprite;
        image.Color = color;
        image.Hits = false;
        return rect;
    }

    // The canvas counts in pixels of the window. In English: "put".
    private static void Koy(RectNode node, Vector2 at, float size)
    {
        if (GuiMath.ScreenToLocal(s_Kok!, at, out var local))
            node.Pos = local - s_Kok!.Rect.Center;
        node.Size = new Vector2(size);
    }

    // White with a soft edge; the ring is fainter inside its rim. In English: "make a circle".
    private static Sprite DaireYap(bool ring)
    {
        const float middle = (DiscSize - 1) / 2f;
        var pixels = new byte[DiscSize * DiscSize * 4];
        Array.Fill(pixels, byte.MaxValue);
        for (var i = 0; i < DiscSize * DiscSize; i++)
        {
            var distance = Vector2.Distance(new Vector2(i % DiscSize, i / DiscSize), new Vector2(middle));
            var alpha = Math.Clamp(DiscRadius - distance + 0.5f, 0, 1);
            if (ring)
                alpha *= InnerShare + (1 - InnerShare) * Math.Clamp((distance - RimRadius) / RimWidth, 0, 1);
            pixels[i * 4 + 3] = (byte)(byte.MaxValue * alpha);
        }
        var texture = new Texture(DiscSize, DiscSize) { Wrap = TextureWrap.Clamp };
        texture.Set(pixels);
        texture.Finish(false);
        return new Sprite(texture, new RectF(0, 0, DiscSize, DiscSize), s_middle);
    }

    private static void ForgetControl()
    {
        s_Kok = s_Halka = s_TopuzRt = s_IptalRt = null;
        s_IptalIm = null;
        s_label = null;
        s_YaziTipi = null;
    }
}
