using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velquor.UI.Mobil;

/// <summary>Dresses the bag: opaque grounds, frames around what is worn, and the panel of costumes. In English: "mobile frame of the equipment".</summary>
public static partial class MobilTakimCerceve
{
    private const string Bag = "re_inventory", Frame = "frame_c", Panel = "base_cos";
    private const string Ground = "mobil_pencere_opak", FrameHolder = "mobil_takim_cerceve";

    // How far the ground lies inside the frame: at the sides, above and below.
    private const float GroundSide = 14, GroundTop = 46, GroundBottom = 56;
    private const double SearchSeconds = 1;

    private static readonly Color Koyu = new(0.04f, 0.04f, 0.03f); // In English: "dark".
    private static readonly Color s_gold = new(0.592f, 0.576f, 0.294f), s_goldShadow = new(0.25f, 0.24f, 0.12f);
    private static readonly Vector2 s_topLeft = new(0, 1);

    private static readonly List<GuiImage> s_images = [];

    // By window. In English: "visible left edge".
    private static readonly ConditionalWeakTable<UiWindow, VozOnbellek87> s_Voz87 = [];

    /// <summary>Adds what a bag lacks; what it has stays. In English: "set up".</summary>
    [OnOpening(Bag)]
    public static void Kur(UiWindow? w)
    {
        if (!w)
            return;
        MobilYuvaAdet.Kur(w);
        var frame = Cerceve(w);
        var ground = Dikdortgen(w.Entity, Ground, Koyu);
        Pin(ground, frame.X + GroundSide, frame.Y + GroundTop, frame.Width - 2 * GroundSide, frame.Height - GroundTop - GroundBottom);
        ground.Entity.SiblingIndex = 0;

        var bagPictures = BagPictures(w);
        w.Entity.All(s_images, inactive: true);
        foreach (var image in s_images.ToArray())
        {
            var name = image.Sprite ? image.Sprite.Name : "";
            if (name == "modelbg")
                OpakZemin(image);
            else if (name.StartsWith("eq_", StringComparison.Ordinal) && !bagPictures.Contains(image) && image.Entity.Child(FrameHolder) == null)
                AddFrame(image);
        }
        s_images.Clear();
        KostumPaneli(w);
    }

    /// <summary>Where the bag begins with all that shows of it, from its window's left edge; 0 when that is unknown. In English: "visible left edge".</summary>
    public static float GorunurVoz(UiWindow? w)
    {
        if (!w)
            return 0;
        var known = s_Voz87.GetOrCreateValue(w);
        if (!known.Cos && IsDue(ref known.CosSon))
            known.Cos = MobilPencereDuzen.Bul(w.Entity, Panel);
        if (known.Cos is { Alive: true, ActiveInTree: true } panel)
            return MobilPencereDuzen.Yer(panel, w.Entity).X;
        if (!known.Cerceve && IsDue(ref known.CerSon))
            known.Cerceve = Picture(w, Frame);
        return known.Cerceve ? MobilPencereDuzen.Yer(known.Cerceve.Entity, w.Entity).X : 0;

        static bool IsDue(ref double last)
        {
            if (Clock.Unscaled - last <= SearchSeconds)
                return false;
            last = Clock.Unscaled;
            return true;
        }
    }

    /// <summary>The box of the frame around a bag; the whole window when it has none. In English: "frame".</summary>
    public static RectF Cerceve(UiWindow w) => Picture(w, Frame) is { } frame
        ? MobilPencereDuzen.Yer(frame.Entity, w.Entity)
        : new RectF(0, 0, w.Rect.Rect.Width, w.Rect.Rect.Height);

    /// <summary>A child of one colour that lets touches through, made if need be. In English: "rectangle".</summary>
    public static RectNode Dikdortgen(Entity parent, string name, Color color)
    {
        if (parent.Child(name) is { Rect: { } known })
            return known;
        var rect = new Entity(name, parent, rect: true, parent.Layer).Rect!;
        var image = rect.Entity.Add<GuiImage>();
        image.Color = color;
        image.Hits = false;
        return rect;
    }

    /// <summary>Lays an opaque ground right below a picture. In English: "opaque ground".</summary>
    public static void OpakZemin(GuiImage picture)
    {
        if (picture.Entity is not { Parent: { } parent, Rect: { } rect } node)
            return;
        var name = FormattableString.Invariant($"mobil_opak_{node.Id}");
        if (parent.Child(name) != null)
            return;
        var ground = Dikdortgen(parent, name, Koyu);
        ground.AnchorMin = rect.AnchorMin;
        ground.AnchorMax = rect.AnchorMax;
        ground.Pivot = rect.Pivot;
        ground.Pos = rect.Pos;
        ground.Size = rect.Size;
        ground.Entity.LocalScale = node.LocalScale;
        ground.Entity.SiblingIndex = node.SiblingIndex;
    }

    /// <summary>Draws the outline of a rectangle. In English: "stripe".</summary>
    /// <param name="holder">Inside it.</param>
    /// <param name="k">Its number there.</param>
    /// <param name="color">Its colour.</param>
    /// <param name="t">How thick it is.</param>
    /// <param name="i">How far inside it begins.</param>
    public static void Serit(Entity holder, int k, Color color, float t, float i)
    {
        Side(0, new Vector2(0, 1), Vector2.One, new Vector2(i, -i - t), new Vector2(-i));
        Side(1, Vector2.Zero, new Vector2(1, 0), new Vector2(i), new Vector2(-i, i + t));
        Side(2, Vector2.Zero, new Vector2(0, 1), new Vector2(i), new Vector2(i + t, -i));
        Side(3, new Vector2(1, 0), Vector2.One, new Vector2(-i - t, i), new Vector2(-i));

        void Side(int side, Vector2 from, Vector2 to, Vector2 offsetMin, Vector2 offsetMax)
        {
            var line = Dikdortgen(holder, FormattableString.Invariant($"kenar{k}_{side}"), color);
            line.AnchorMin = from;
            line.AnchorMax = to;
            line.OffsetMin = offsetMin;
            line.OffsetMax = offsetMax;
        }
    }

    // All cells of the bag look alike. Gives their pictures.
    private static HashSet<GuiImage> BagPictures(UiWindow w)
    {
        HashSet<GuiImage> pictures = [];
        if (MobilPencereDuzen.Bul(w.Entity, "area_inv") is not { } around)
            return pictures;
        var area = MobilPencereDuzen.Yer(around, w.Entity);
        Sprite? cell = null;
        foreach (var child in w.Entity)
        {
            if (child.Get<UiSlot>() == null || child.Rect == null || child.Get<GuiImage>() is not { } picture)
                continue;
            var box = MobilPencereDuzen.Yer(child, w.Entity);
            var middle = new Vector2(box.X + box.Width / 2, box.Y + box.Height / 2);
            if (middle.X < area.X || middle.X >= area.Max.X || middle.Y < area.Y || middle.Y >= area.Max.Y)
                continue;
            pictures.Add(picture);
            if (picture.Sprite && picture.Sprite.Name == "cell")
                cell = picture.Sprite;
        }
        foreach (var picture in pictures)
        {
            if (!cell || picture.Sprite == cell)
                continue;
            picture.Sprite = cell;
            picture.Mode = GuiDraw.Simple;
            picture.Color = Color.White;
        }
        return pictures;
    }

    private static void AddFrame(GuiImage picture)
    {
        const float beyond = 2, thick = 3, thin = 1.5f;
        OpakZemin(picture);
        var holder = new Entity(FrameHolder, picture.Entity, rect: true, picture.Entity.Layer);
        holder.Rect!.Fill(new Vector2(-beyond));
        Serit(holder, 0, s_gold, thick, 0);
        Serit(holder, 1, s_goldShadow, thin, thick);
        holder.SiblingIndex = picture.Entity.ChildCount - 1;
    }

    private static GuiImage? Picture(UiWindow w, string sprite)
    {
        w.Entity.All(s_images, inactive: true);
        var found = s_images.Find(image => image.Sprite && image.Sprite.Name == sprite);
        s_images.Clear();
        return found;
    }

    // Places an object that hangs at the upper left corner of its parent, y down.
    private static void Pin(RectNode rect, float x, float y, float width, float height)
    {
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = s_topLeft;
        rect.Pos = new Vector2(MathF.Round(x), -MathF.Round(y));
        rect.Size = new Vector2(MathF.Round(width), MathF.Round(height));
    }

    // What was found of a bag, and when it was looked for last. In English: "cache of the left edge".
    private sealed class VozOnbellek87
    {
        public Entity? Cos;
        public GuiImage? Cerceve;
        public double CosSon = double.NegativeInfinity, CerSon = double.NegativeInfinity;
    }
}
