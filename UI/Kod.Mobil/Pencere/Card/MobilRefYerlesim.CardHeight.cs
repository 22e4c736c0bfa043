/*
 * Sets out the card's lines from the top down and derives the card's height from the last one that
 * shows. KartBoyu places the rows and the durability, works out how far the last row reaches
 * beyond the room there is, and moves rule and buttons down by that much before KartBaslik sets
 * the head. PlaceSharedCard needs the finished height to scale the card to the screen, so it calls
 * this first. Boxes are measured from the card with Yer and written through PutBox.
 */
namespace Velquor.UI.Mobil;

// The card's lines, from which it gets its height.
public static partial class MobilRefYerlesim
{
    private const string CardRows = "Base_str", Durability = "str_Durabillity", DurabilityBar = "pro_Durabillity", Rule = "img_bar_2";
    private const string ActionButton = "btn_kusan", SellButton = "btn_sat", CloseButton = "btn_kapat"; // In English: "equip", "sell" and "close".

    /// <summary>
    /// Rows 0 to FixedRows, four in all, keep their own style and are not switched on or off.
    /// </summary>
    private const int Rows = 30, FixedRows = 3;
    private const float RowLeft = 11, RowWidth = 495, FirstRow = 128, RowHeight = 42;
    private const float RuleTop = 301, ButtonTop = 325, RowMargin = 8;
    private const float HeightWithButtons = 408, HeightWithout = 318;
    private const float DurabilitySize = 32, SmallestDurability = 22, BesideBar = 10, CardEdge = 14, LeastWidth = 40;
    private const float BoxTolerance = 0.5f;

    private static readonly string[] s_cardButtons = [ActionButton, SellButton, CloseButton];
    private static readonly string[] s_rowNames = [.. Enumerable.Range(0, Rows).Select(static row => $"string_{row}")];

    /// <summary>Makes the card as high as its lines. In English: "card's size".</summary>
    private static void KartBoyu(RectNode rt)
    {
        var card = rt.Entity;
        if (MobilPencereDuzen.Bul(card, CardRows) is not { } rows)
            return;
        var durability = MobilPencereDuzen.Bul(card, Durability);
        // A blank durability counts as none, and the rows then move up into its line.
        var hasDurability = durability is { Active: true } && !string.IsNullOrWhiteSpace(durability.Get<GuiText>()?.Text);
        var last = PlaceRows(card, rows, hasDurability ? 1 : 0);
        if (hasDurability)
            PlaceDurability(card, durability!);

        var hasButtons = Array.Exists(s_cardButtons, name => card.Child(name) is { Active: true });
        // Row 9 below a durability has its top at 128 + 42 * 10 = 548, so growth is 548 + 42 + 8 -
        // 301 = 297: the rule goes to 598, the buttons to 622, and the card is 705 high with them.
        // A short card keeps its least height, as growth is never below 0.
        var growth = Math.Max(0, last + RowHeight + RowMargin - RuleTop);
        var height = growth + (hasButtons ? HeightWithButtons : HeightWithout);
        if (Math.Abs(rt.Size.Y - height) > BoxTolerance)
            rt.Size = rt.Size with { Y = height };
        Lower(card, Rule, RuleTop + growth);
        foreach (var name in s_cardButtons)
            Lower(card, name, ButtonTop + growth);
        KartBaslik(rt);
    }

    // Gives the top of the last line.
    private static float PlaceRows(Entity card, Entity rows, int above)
    {
        var first = rows.Child(s_rowNames[0]);
        // All rows take left edge and width from the first, or the constants where there is none.
        var (left, width) = first is null ? (RowLeft, RowWidth) : MobilPencereDuzen.Yer(first, card) is var box ? (box.X, box.Width) : default;
        var model = first?.Get<GuiText>();
        var last = FirstRow;
        for (var i = 0; i < Rows; i++)
        {
            if (rows.Child(s_rowNames[i]) is not { } row || row.Get<GuiText>() is not { } text)
                continue;
            var isShown = !string.IsNullOrWhiteSpace(text.Text);
            if (i > FixedRows)
                Follow(row, text, model, isShown);
            if (!isShown)
                continue;
            // Has to come after Follow, which may copy the model's alignment. Lines that begin
            // with two spaces stand left, others in the middle.
            text.Align = (text.Text.StartsWith("  ", StringComparison.Ordinal) ? TextAlign.Left : TextAlign.Center) | TextAlign.Middle;
            // The place comes from the row's index, not from a count of shown rows, so a blank row
            // between two others leaves a gap. Without any shown row the result stays FirstRow.
            last = FirstRow + RowHeight * (i + above);
            PutBox(row, card, left, last, width, RowHeight);
        }
        return last;
    }

    private static void Follow(Entity row, GuiText text, GuiText? model, bool isShown)
    {
        row.Get<MobilRefGizli>()?.Destroy();
        if (row.Active != isShown)
            row.Active = isShown;
        // Font and Bits stand for the whole style: once copied they match, and later calls skip
        // the copy. A difference in size or margins alone does not bring one about.
        if (model && (text.Font != model.Font || text.Bits != model.Bits))
            SatirStili(text, model);
    }

    // In English: "row's style".
    private static void SatirStili(GuiText t, GuiText s)
    {
        t.Font = s.Font;
        t.SharedStyle = s.SharedStyle;
        t.AutoSize = t.Hits = false;
        t.Size = s.Size;
        t.Bits = s.Bits;
        t.Wrap = s.Wrap;
        t.Overflow = s.Overflow;
        t.Margins = s.Margins;
        t.Align = s.Align;
        t.CharGap = s.CharGap;
        t.WordGap = s.WordGap;
        t.LineGap = s.LineGap;
    }

    /// <summary>
    /// Takes the first line, which PlaceRows left free by moving every row down by one. The caller
    /// has checked that the label has a text.
    /// </summary>
    private static void PlaceDurability(Entity card, Entity label)
    {
        var box = MobilPencereDuzen.Yer(label, card);
        var right = card.Rect!.Rect.Width - CardEdge;
        if (MobilPencereDuzen.Bul(card, DurabilityBar) is { } bar)
        {
            var own = MobilPencereDuzen.Yer(bar, card);
            PutBox(bar, card, own.X, FirstRow + (RowHeight - own.Height) / 2, own.Width, own.Height);
            right = own.X - BesideBar;
        }
        // The label ends 10 before the bar, or 14 before the card's edge without one. If that
        // leaves 40 or less, it keeps its own width.
        var width = right - box.X > LeastWidth ? right - box.X : box.Width;
        PutBox(label, card, box.X, FirstRow, width, RowHeight);
        var text = label.Get<GuiText>()!;
        Sigdir(text, width, DurabilitySize, SmallestDurability);
        text.Align = TextAlign.Left | TextAlign.Middle;
    }

    /// <summary>
    /// Goes through all direct children, so that several of the same name move together; left edge
    /// and size stay.
    /// </summary>
    private static void Lower(Entity card, string name, float top)
    {
        foreach (var child in card)
        {
            if (child.Name == name && child.Rect is not null && MobilPencereDuzen.Yer(child, card) is var box)
                PutBox(child, card, box.X, top, box.Width, box.Height);
        }
    }

    /// <summary>
    /// Writes only when a side is off by more than half a unit, so that placing a settled card
    /// again leaves its nodes untouched.
    /// </summary>
    private static void PutBox(Entity node, Entity card, float x, float y, float width, float height)
    {
        var now = MobilPencereDuzen.Yer(node, card);
        if (Math.Abs(now.X - x) > BoxTolerance || Math.Abs(now.Y - y) > BoxTolerance || Math.Abs(now.Width - width) > BoxTolerance || Math.Abs(now.Height - height) > BoxTolerance)
            MobilPencereDuzen.Kutu(node, card, x, y, width, height);
    }
}
