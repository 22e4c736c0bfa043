namespace Velquor.UI.Mobil;

// The card's head: icon, name and kind.
public static partial class MobilRefYerlesim
{
    private const float IconLeft = 14, IconTop = 15, IconSize = 84;
    private const float NameSize = 32, SmallestName = 24, LowestName = 20;
    private const string Tallest = "Ağ"; // Letters that reach above and below their line.

    private static void KartBaslik(RectNode rt)
    {
        var card = rt.Entity;
        if (MobilPencereDuzen.Bul(card, "img_icon") is { } icon)
            PutBox(icon, card, IconLeft, IconTop, IconSize, IconSize);
        foreach (var id in (ReadOnlySpan<string>)["str_Name", "str_type"])
        {
            if (MobilPencereDuzen.Bul(card, id) is not { } node)
                continue;
            var box = MobilPencereDuzen.Yer(node, card);
            var width = rt.Rect.Width - box.X - CardEdge;
            if (width > LeastWidth)
                PutBox(node, card, box.X, box.Y, width, box.Height);
            if (id != "str_Name" || node.Get<GuiText>() is not { } name)
                continue;
            Sigdir(name, width, NameSize, SmallestName);
            AdSatiri(card, node, name, box.X, box.Y, width);
        }
    }

    // A name that is too long for its line takes that of the kind too, where there is none. In English: "name line".
    private static void AdSatiri(Entity card, Entity node, GuiText name, float x, float y, float width)
    {
        if (MobilPencereDuzen.Bul(card, "str_type") is not { } kind)
            return;
        var below = MobilPencereDuzen.Yer(kind, card);
        var height = Math.Max(LowestName, below.Y - y - 1);
        var hasKind = kind.ActiveInTree && !string.IsNullOrEmpty(kind.Get<GuiText>()?.Text);
        if (name.Overflow == TextOverflow.Ellipsis && hasKind)
        {
            height = Math.Max(height, MathF.Ceiling(name.Preferred(Tallest, float.PositiveInfinity, float.PositiveInfinity).Y));
        }
        else if (name.Overflow == TextOverflow.Ellipsis)
        {
            name.Wrap = true;
            name.Overflow = TextOverflow.Overflow;
            height = below.Max.Y - y;
        }
        PutBox(node, card, x, y, width, height);
    }

    /// <summary>Fits a text into one line: smaller, else with dots. In English: "squeeze in".</summary>
    internal static void Sigdir(GuiText? text, float width, float size, float minSize)
    {
        if (!text || text.Text.Length == 0)
            return;
        text.AutoSize = text.Wrap = false;
        text.Size = size;
        var needed = text.Preferred().X;
        if (needed > width)
        {
            text.Size = Math.Max(minSize, MathF.Floor(width * size / needed));
            needed = text.Preferred().X;
        }
        text.Overflow = needed > width + 1 ? TextOverflow.Ellipsis : TextOverflow.Overflow;
    }
}
