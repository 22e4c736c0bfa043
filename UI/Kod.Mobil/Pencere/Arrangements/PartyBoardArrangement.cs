/*
 * Lays out the party board: the page number between its arrows, the filter column at the left, the
 * announcements and a refresh button. Arrange finds the parts and passes each column and row to
 * its helper. The refresh button is created on the first pass and found again by its name later,
 * while its caption, box and place in front are set on every pass.
 */
using System.Numerics;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the rows of the party board, and adds the button that asks for them anew.</summary>
internal static class PartyBoardArrangement
{
    private const string RefreshButton = "mobil_yenile";

    private static readonly Color s_boardColumn = new Color32(96, 100, 78, 255);

    [Arranges("mobil_seek", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        var around = w.Entity;
        if (Bul(around, "btn_sayfa_onceki") is { } earlier && Bul(around, "btn_sayfa_sonraki") is { } later && Bul(around, "txt_sayfa") is { } page)
        {
            RectF from = Yer(earlier, around), to = Yer(later, around);
            // Leaves 4 at both sides: arrows ending at 100 and starting at 300 give the page 104
            // to 296.
            Kutu(page, around, from.Max.X + 4, from.Y, to.X - from.Max.X - 8, from.Height);
            YaziAyar(page, TextAlign.Center | TextAlign.Middle);
        }
        foreach (var column in ChildrenCalled(around, "Gorunum_alt").SelectMany(static back => ChildrenCalled(back, "div")))
        {
            // Only a direct child with exactly this name counts, and the limit of 100 picks out
            // what stands at the left edge of the window.
            if (column is { Name: "div", Parent.Name: "Gorunum_alt" } && Yer(column, around).X <= 100)
                BoardColumn(column, around);
        }
        around.Tree(s_BulListe);
        var rows = s_BulListe.FindAll(static node => node.Name.StartsWith("satir", StringComparison.Ordinal));
        s_BulListe.Clear();
        foreach (var row in rows)
            Announcement(row, around);

        var refresh = around.Child(RefreshButton) ?? NewRefreshButton(around);
        Yazi(refresh)?.Text = Dil("Refresh", "Yenile");
        Kutu(refresh, around, 2096, 24, 200, 60);
        ToFront(refresh);
    }

    private static void BoardColumn(Entity column, Entity around)
    {
        Kutu(column, around, 40, 84, 410, 950);
        // Colours are compared by squared distance, so one that already matches, but for rounding,
        // is not assigned again.
        if (column.Get<GuiImage>() is { } ground && Vector4.DistanceSquared(ground.Color.ToVector(), s_boardColumn.ToVector()) >= 1e-10f)
            ground.Color = s_boardColumn;
        ChildrenCalled(column, "div.gold").ForEach(heading => Kutu(heading, around, 52, 96, 385, 80));
        ChildrenCalled(column, "label.lab").ForEach(label => Kutu(label, around, 52, 377, 385, 27));
    }

    private static void Announcement(Entity row, Entity around)
    {
        // A row that lacks either button is left as it is, because the whisper button is what the
        // others are measured from.
        if (row.Child("btn_katil") is not { } join || row.Child("btn_pm") is not { } whisper)
            return;
        var button = Yer(whisper, around);
        // With the whisper button at 1000, the join button spans 840 to 990 and the note ends at
        // 828, 12 before it.
        KutuCocuklu(join, around, button.X - 160, button.Y, 150, button.Height);
        if (row.Child("txt_not") is { } note && Yer(note, around) is var box)
            Kutu(note, around, box.X, box.Y, button.X - 172 - box.X, box.Height);
    }

    private static Entity NewRefreshButton(Entity around)
    {
        var node = new Entity(RefreshButton, around, rect: true) { Layer = around.Layer };
        // With both anchors and the pivot at one corner the button has a fixed size and does not
        // stretch with the window.
        node.Rect!.AnchorMin = node.Rect.AnchorMax = node.Rect.Pivot = s_topLeft;
        var image = node.Add<GuiImage>();
        image.Hits = true;
        // Borrows the look of the frame on btn_ilan_ver; if that is not found, the image keeps its
        // defaults.
        if (Bul(around, "btn_ilan_ver")?.Child("cerceve")?.Get<GuiImage>() is { } model)
            (image.Sprite, image.Mode, image.Color) = (model.Sprite, model.Mode, model.Color);
        // The handler is added here and not in Arrange, since adding it on each pass would make
        // one tap refresh several times.
        node.Add<GuiButton>().Clicked.Add(CUIMobilIlan25.Yenile79);
        var caption = NewCaption(node, "metin", 0, s_plain);
        caption.Size = 26;
        caption.Bits = FontBits.Bold;
        return node;
    }
}
