using System.Globalization;

namespace Velquor.UI.Mobil;

// What texts need, at the size that they have on the phone and not at the one to which they were fitted.
public static partial class MobilPencereDuzen
{
    /// <summary>The height of what a panel says in one line.</summary>
    internal const float OneLineNote = 44;

    internal const float Endless = 99999;
    private const float LeastWidth = 10;

    private static readonly Color s_pictureTitle = new Color32(255, 214, 120, 255);

    /// <summary>The size of a text before it was fitted to its box. In English: "base size".</summary>
    public static float TabanBoy(GuiText? text)
    {
        if (!text)
            return 0;
        if (text.Entity.Get<UiYaziIz>() is { isGiven: true } given)
            return given.orj * UiYaziStandardi.Carpan;
        var designed = UiYaziStandardi.Designed(text);
        var scale = UiYaziStandardi.Olcek(text.Entity, text.Entity.Up<UiWindow>());
        return scale > 0 && UiYaziStandardi.Min > 0 ? UiYaziStandardi.Hedef(text, designed, scale) : designed;
    }

    /// <summary>The width that a text needs in one line. In English: "width".</summary>
    public static float En(GuiText? text)
    {
        if (!text || text.Text.Length == 0)
            return 0;
        var shown = text.AutoSize ? text.AutoMax : text.Size;
        var width = text.Preferred(text.Text, Endless, Endless).X - Math.Max(0, text.Margins.X) - Math.Max(0, text.Margins.Z);
        return shown > 0 ? width * TabanBoy(text) / shown : width;
    }

    /// <summary>The same with its margins, and room for rounding. In English: "width with allowance".</summary>
    public static float EnPayli(GuiText? text) => text ? En(text) + Math.Max(0, text.Margins.X) + Math.Max(0, text.Margins.Z) + 2 : 0;

    /// <summary>Breaks a text into the lines of a width, and gives their height and <paramref name="extra"/>; 0 for a blank one. In English: "text height".</summary>
    public static float YaziBoyu(GuiText? text, float width, float extra)
    {
        if (!text || string.IsNullOrWhiteSpace(text.Text))
            return 0;
        MobilMetinKaydir.Coz(text); // it may have room now
        var size = TabanBoy(text);
        text.AutoSize = false;
        if (Math.Abs(text.Size - size) > 0.01f)
            text.Size = size;
        text.Wrap = true;
        var room = Math.Max(LeastWidth, width - Math.Max(0, text.Margins.X) - Math.Max(0, text.Margins.Z));
        return MathF.Ceiling(text.Preferred(text.Text, room, Endless).Y) + extra;
    }

    /// <summary>The height that words take in a width, in the style of a text whose box has room for them; 0 without one.</summary>
    internal static float HeightOf(GuiText? text, string? words, float width)
    {
        if (!text || string.IsNullOrEmpty(words))
            return 0;
        var designed = UiYaziStandardi.Designed(text);
        var scale = UiYaziStandardi.Olcek(text.Entity, text.Entity.Up<UiWindow>());
        var size = scale > 0 ? UiYaziStandardi.Hedef(designed, scale, height: 0) : designed;
        // Larger letters break their lines as these do in a width that is smaller by as much.
        var shown = (text.AutoSize ? text.AutoMax : text.Size) / size;
        return text.Preferred(words, width * shown, Endless).Y / shown;
    }

    /// <summary>The first text on an object or below it, whether it shows or not. In English: "text".</summary>
    public static GuiText? Yazi(Entity? node) => node?.Down<GuiText>(inactive: true);

    /// <summary>Aligns the text of an object, in one line. In English: "set text".</summary>
    public static void YaziAyar(Entity? node, TextAlign align)
    {
        if (node?.Get<GuiText>() is not { } text)
            return;
        text.Align = MobilYaziSigdir.Orta(align);
        text.Wrap = false;
    }

    internal static void PutText(Entity? node, Entity around, float x, float y, float width, float height, TextAlign align)
    {
        Kutu(node, around, x, y, width, height);
        YaziAyar(node, align);
    }

    internal static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);

    // A text of several lines that is as large as its box allows, and that nobody else fits.
    internal static void FreeText(GuiText text, float smallest, float largest, TextAlign align)
    {
        MobilMetinKaydir.Coz(text);
        text.Wrap = true;
        text.Overflow = TextOverflow.Overflow;
        text.Align = align;
        FitBetween(text, smallest, largest);
    }

    // A text that nobody else fits, as large as its box allows.
    internal static void FitBetween(GuiText text, float smallest, float largest)
    {
        MobilYaziSerbest.Kur(text.Entity);
        UiYaziStandardi.Give(text, smallest, largest);
    }

    internal static void GiveSize(GuiText text, float size)
    {
        MobilYaziSerbest.Kur(text.Entity);
        UiYaziStandardi.Give(text, size);
    }

    internal static void PlaceLine(Entity? node, Entity around, float x, float y, float width, float height)
    {
        Kutu(node, around, x, y, width, height);
        YaziAyar(node, MiddleLeft);
    }

    internal static void Say(Entity around, string name, string text)
    {
        if (Yazi(Bul(around, name)) is { } label)
            label.Text = text;
    }

    /// <summary>Writes a title where a picture has one. In English: "picture's title".</summary>
    public static void ResimBaslik(UiWindow w, Entity? picture, string title)
    {
        if (!picture)
            return;
        if (picture.Get<GuiImage>() is { } image)
            image.Enabled = false;
        if (picture is not { Rect: { } box, Parent: { Rect: not null } parent })
            return;
        var name = "mobil_baslik_" + picture.Name;
        var node = parent.Child(name);
        if (node == null)
        {
            node = new Entity(name, parent, rect: true);
            var rect = node.Rect!;
            (rect.AnchorMin, rect.AnchorMax) = (box.AnchorMin, box.AnchorMax);
            rect.Pivot = box.Pivot;
            rect.Pos = box.Pos;
            rect.Size = box.Size;
            var made = node.Add<GuiText>();
            made.Hits = made.Wrap = made.Rich = made.ControlCodes = false;
            made.Align = Centred;
            made.Overflow = TextOverflow.Overflow;
            made.Color = s_pictureTitle;
            made.Bits = FontBits.Bold;
        }
        if (node.Get<GuiText>() is not { } text)
            return;
        FitBetween(text, 8, Math.Max(10, 0.6f * box.Rect.Height));
        text.Text = title;
    }

    // A text over the whole of an object, in its middle and in one line, which leaves the finger to the object.
    internal static GuiText NewCaption(Entity parent, string name, float side, Color color)
    {
        var node = Stretched(parent, name, side, 0);
        var text = node.Add<GuiText>();
        text.Hits = text.Rich = text.ControlCodes = text.Wrap = false;
        text.Align = TextAlign.Center | TextAlign.Middle;
        text.Color = color;
        return text;
    }
}
