namespace Velquor.UI.Mobil;

// Rows and grids that several windows have.
public static partial class MobilPencereDuzen
{
    internal const TextAlign MiddleLeft = TextAlign.Left | TextAlign.Middle;
    internal const TextAlign MiddleRight = TextAlign.Right | TextAlign.Middle;
    internal const TextAlign Centred = TextAlign.Center | TextAlign.Middle;

    internal const int BagCells = 28;

    /// <summary>The edges of what most panels hold.</summary>
    internal const float PanelLeft = 52, PanelWidth = 656;

    internal const int HighestWindow = 1120;

    // Of the needs of a quest.
    private const float NeedHeight = 42;
    internal const float NeedStep = 46;

    /// <summary>Lays out the row of money above a bag, and gives the top of what comes below. In English: "bag's row".</summary>
    public static float CantaSatiri(Entity around, float x, float width, float y, Entity? label, string amount)
    {
        var money = Bul(around, amount);
        var panel = MathF.Ceiling(EnPayli(Yazi(money))) + 70;
        var left = x + width - panel;
        var coins = Bul(around, "div.nvcoin");
        Kutu(Bul(around, "div.kwh-row2"), around, x, y, width, 48);
        Kutu(coins, around, left, y, panel, 48);
        Kutu(Bul(coins, "span.coin"), around, left + 14, y + 8, 32, 32);
        Kutu(money, around, left + 52, y + 2, panel - 60, 44);
        YaziAyar(money, MiddleRight);
        Kutu(label, around, x, y + 2, width - panel - 12, 44);
        YaziAyar(label, MiddleLeft);
        return y + 60;
    }

    /// <summary>Moves the cells of a bag to their place below that row, and ends the window below them. In English: "shift the bag".</summary>
    /// <param name="w">The window.</param>
    /// <param name="y">The top of the first cell.</param>
    /// <param name="cell">What the names of the cells begin with.</param>
    /// <param name="count">What the names of their counts begin with.</param>
    public static void CantaKaydir(UiWindow w, float y, string cell, string? count)
    {
        var around = w.Entity;
        if (Bul(around, cell + "0") is not { } first)
            return;
        var by = y - Yer(first, around).Y;
        for (var i = 0; i < BagCells && Math.Abs(by) > 0.5f; i++)
        {
            if (Bul(around, cell + i) is { } slot)
            {
                var box = Yer(slot, around);
                KutuCocuklu(slot, around, box.X, box.Y + by, box.Width, box.Height);
            }
            if (count != null && Bul(around, count + i) is { } number)
            {
                var box = Yer(number, around);
                Kutu(number, around, box.X, box.Y + by, box.Width, box.Height);
            }
        }
        var bottom = Bul(around, cell + (BagCells - 1)) is { } last ? Yer(last, around).Y + Yer(last, around).Height : y + 380;
        PencereBoyut(w, w.Rect.Rect.Width, Math.Min(bottom + 34, HighestWindow));
        var size = w.Rect.Rect.Size;
        Kutu(Bul(around, "div.nvb"), around, 26, 74, size.X - 52, size.Y - 100);
    }

    /// <summary>Puts the cells of a table's row into its columns. In English: "cells".</summary>
    public static void Hucreler(Entity row, Entity around, IReadOnlyList<string> names, IReadOnlyList<float> x, IReadOnlyList<float> widths, IReadOnlyList<TextAlign> aligns)
    {
        const float height = 44;
        var box = Yer(row, around);
        for (var i = 0; i < names.Count; i++)
        {
            if (Bul(row, names[i]) is not { } cell)
                continue;
            Kutu(cell, around, x[i], box.Y + (box.Height - height) / 2, widths[i], height);
            YaziAyar(cell, aligns[i]);
        }
    }

    /// <summary>Puts a name and its value into one row. In English: "name and value".</summary>
    public static void AdDeger(Entity around, string name, string value)
    {
        const float height = 40;
        if (Bul(around, name) is not { } left || Bul(around, value) is not { } right)
            return;
        var (from, to) = (Yer(left, around), Yer(right, around));
        var top = to.Y + (to.Height - height) / 2;
        Kutu(left, around, from.X, top, Math.Max(40, to.X - 8 - from.X), height);
        YaziAyar(left, MiddleLeft);
        Kutu(right, around, to.X, top, to.Width, height);
    }

    /// <summary>The rows of a quest's needs that say something; the others are hidden. In English: "groups of needs".</summary>
    /// <remarks>A row begins with an object whose name begins with "span", and takes what follows up to the next.</remarks>
    public static List<List<Entity>> GereksinimGruplari(IEnumerable<Entity?> groups)
    {
        List<List<Entity>> rows = [];
        foreach (var group in groups.OfType<Entity>())
        {
            List<Entity>? row = null;
            foreach (var child in group)
            {
                if (IsSpan(child))
                    rows.Add(row = []);
                row?.Add(child);
            }
        }
        rows.RemoveAll(static row =>
        {
            var says = row.Skip(1).Any(static part => !string.IsNullOrWhiteSpace(part.Get<GuiText>()?.Text));
            row.ForEach(part => GorunurYap(part, says));
            return !says;
        });
        return rows;
    }

    /// <summary>How many rows of needs say something. In English: "number of need rows".</summary>
    public static int GereksinimSatirSayisi(IEnumerable<Entity?> groups) => GereksinimGruplari(groups).Count;

    /// <summary>Lays the rows of needs out below each other, and gives the top of what comes below. In English: "need rows".</summary>
    public static float GereksinimSatirlari(Entity around, IReadOnlyList<Entity?> groups, float x, float y, float width)
    {
        var rows = GereksinimGruplari(groups);
        for (var i = 0; i < groups.Count; i++)
            Kutu(groups[i], around, x, y, width, i == 0 ? Math.Max(NeedHeight, rows.Count * NeedStep) : 1);
        for (var i = 0; i < rows.Count; i++)
        {
            foreach (var part in rows[i])
            {
                var height = Yer(part, around).Height;
                var top = y + i * NeedStep + (NeedHeight - height) / 2;
                if (!IsSpan(part))
                {
                    Kutu(part, around, x + width - 320, top, 320, height);
                    continue;
                }
                Kutu(part, around, x, top, 300, height);
                YaziAyar(part, MiddleLeft);
            }
        }
        return y + rows.Count * NeedStep;
    }

    private static bool IsSpan(Entity node) => node.Name.StartsWith("span", StringComparison.Ordinal);
}
