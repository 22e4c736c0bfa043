using System.Numerics;

namespace Velquor.UI.Mobil;

// The panel beside the bag: a grid of costumes, the holders of further bags, and the buttons of their pages. Boxes count from the panel's
// upper left corner.
public static partial class MobilTakimCerceve
{
    private const string PanelGround = "mobil_cos_opak", Cover = "mobil_cos_ortu_", Holders = "base_magicbag";
    private const float CellSize = 85, HoldersTop = 344, ButtonsTop = 440, ButtonHeight = 52, CaptionSize = 26;

    // Places that lie closer together are one column or row.
    private const float SameLine = 20;
    private const float BeyondCell = 8;

    private static readonly float[] s_columns = [35, 135, 239];
    private static readonly Color PanelRengi = new(0.157f, 0.188f, 0.149f); // In English: "panel's colour".

    // In English: "costume arrangement".
    private static readonly KostumYuva[] s_KostumDuzen =
    [
        new("8", "cos_0", 35, 38), new("1", "cos_1", 135, 38), new("7", "cos_2", 239, 38),
        new("2", "cos_3", 35, 140), new("4", "cos_4", 135, 140), new("3", "cos_5", 239, 140),
        new("9", "cos_8", 35, 242), new("0", "cos_6", 135, 242), new("5", "cos_7", 239, 242),
    ];

    // A slot by its id, with its skin and its place. In English: "costume slot".
    private readonly record struct KostumYuva(string Id, string Deri, float X, float Y);

    /// <summary>Lays a ground behind the panel and covers the cells of its grid that it has no slot for. In English: "costume panel".</summary>
    public static void KostumPaneli(UiWindow w)
    {
        if (MobilPencereDuzen.Bul(w.Entity, Panel) is not { } panel)
            return;
        if (w.Entity.Child(PanelGround) == null)
        {
            var box = MobilPencereDuzen.Yer(panel, w.Entity);
            var ground = Dikdortgen(w.Entity, PanelGround, Koyu);
            Pin(ground, box.X + BeyondCell, box.Y + BeyondCell, box.Width - 2 * BeyondCell, box.Height - 2 * BeyondCell);
            ground.Entity.SiblingIndex = panel.SiblingIndex;
            ground.Entity.Add<MobilGorunurTakip>().Kaynak = panel;
        }
        panel.GetOrAdd<MobilCantaKarart>().Pencere = w;
        w.Entity.GetOrAdd<MobilEnvanterDokunma>().Pencere = w;
        MobilTikOnde.Kur(w);
        KostumPaneliPort(w);
        CoverGaps(panel);
    }

    /// <summary>Places the slots and buttons of the panel; false while some are missing. In English: "costume panel's ported controls".</summary>
    public static bool KostumPaneliPort(UiWindow w)
    {
        if (MobilPencereDuzen.Bul(w.Entity, Panel) is not { } panel)
            return false;
        var isWhole = PlaceHolders(panel);
        isWhole &= PlaceCostumes(panel, (w as PortBridgeWindow)?.Port as CUIInventory);
        isWhole &= PlaceButtons(panel);
        MobilRefYerlesim.SyncPort(w);
        return isWhole;
    }

    /// <summary>Adds a place to a list in ascending order, unless it has one close by. In English: "add".</summary>
    public static void Ekle(List<float> places, float value)
    {
        if (places.Exists(place => Math.Abs(place - value) < SameLine))
            return;
        places.Add(value);
        places.Sort();
    }

    private static bool PlaceHolders(Entity panel)
    {
        if (panel.Child(Holders) is not { } holders)
            return true;
        var isWhole = true;
        var top = holders.Child("1") is { } first ? MobilPencereDuzen.Yer(first, panel).Y : HoldersTop;
        for (var i = 0; i < s_columns.Length; i++)
        {
            if (holders.Child(FormattableString.Invariant($"{i + 1}")) is not { } slot)
            {
                isWhole = false;
                continue;
            }
            MobilPencereDuzen.Kutu(slot, panel, s_columns[i], top, CellSize, CellSize);
            if (slot.Get<GuiImage>() is { Sprite: null } picture)
                Dress(picture, i == 0 ? "cos_9" : "cos_10");
            slot.Active = true;
        }
        return isWhole;
    }

    private static bool PlaceCostumes(Entity panel, CUIInventory? bag)
    {
        // Where the layout leaves out some, the others stand as it says.
        if (bag != null && !Array.TrueForAll(s_KostumDuzen, slot => bag.HasCostumeSlot(slot.Id)))
            return true;
        var isWhole = true;
        foreach (var (id, skin, x, y) in s_KostumDuzen)
        {
            if (bag?.MobilKostumYuvaYerli25(id) is not Entity { Rect: not null } slot)
            {
                isWhole = false;
                continue;
            }
            MobilPencereDuzen.Kutu(slot, panel, x, y, CellSize, CellSize);
            if (slot.Get<GuiImage>() is { } picture)
                Dress(picture, skin);
            slot.Active = true;
        }
        return isWhole;
    }

    private static void Dress(GuiImage picture, string skin)
    {
        if (MobilPencereDuzen.SpriteBul(skin) is not { } sprite || picture.Sprite == sprite)
            return;
        picture.Sprite = sprite;
        picture.Mode = GuiDraw.Simple;
        picture.Color = Color.White;
        picture.Enabled = true;
    }

    // The third button stands beside the other two.
    private static bool PlaceButtons(Entity panel)
    {
        Entity? first = MobilPencereDuzen.Bul(panel, "btn_bag1"), third = MobilPencereDuzen.Bul(panel, "btn_bag3");
        if (first != null && third != null)
        {
            var box = MobilPencereDuzen.Yer(first, panel);
            MobilPencereDuzen.KutuCocuklu(third, panel, box.X + 2 * box.Width, box.Y, box.Width, box.Height);
            third.Active = true;
            if (MobilPencereDuzen.Yazi(third) is { } caption && MobilPencereDuzen.Dil("Bag 3", "Çanta 3") is var text && caption.Text != text)
                caption.Text = text;
        }
        foreach (var button in (ReadOnlySpan<Entity?>)[first, MobilPencereDuzen.Bul(panel, "btn_bag2"), third])
        {
            if (button == null)
                continue;
            var box = MobilPencereDuzen.Yer(button, panel);
            MobilPencereDuzen.KutuCocuklu(button, panel, box.X, ButtonsTop, box.Width, ButtonHeight);
            List<GuiText> captions = [];
            button.All(captions, inactive: true);
            captions.ForEach(Fill);
        }
        return first != null && third != null;
    }

    // A caption over the whole of its button.
    private static void Fill(GuiText caption)
    {
        MobilPencereDuzen.GiveSize(caption, CaptionSize);
        caption.Wrap = false;
        caption.Overflow = TextOverflow.Overflow;
        caption.Bits = default;
        caption.Margins = default;
        caption.Align = TextAlign.Center | TextAlign.Middle;
        var rect = caption.Entity.Rect!;
        rect.Fill();
    }

    private static void CoverGaps(Entity panel)
    {
        List<float> columns = [], rows = [];
        List<RectF> cells = [];
        panel.All(s_images, inactive: true);
        foreach (var image in s_images)
        {
            if (!image.Sprite || !image.Sprite.Name.StartsWith("cos_", StringComparison.Ordinal) || image.Name == Holders)
                continue;
            var cell = MobilPencereDuzen.Yer(image.Entity, panel);
            cells.Add(cell);
            Ekle(columns, cell.X);
            Ekle(rows, cell.Y);
        }
        s_images.Clear();
        if (columns.Count < 3 || rows.Count < 3 || panel.Child(Cover + "0") != null)
            return;
        var (size, covers) = (cells[^1].Width, 0);
        foreach (var y in rows)
        {
            foreach (var x in columns)
            {
                if (cells.Exists(cell => Math.Abs(cell.X - x) < SameLine && Math.Abs(cell.Y - y) < SameLine))
                    continue;
                var cover = Dikdortgen(panel, FormattableString.Invariant($"{Cover}{covers++}"), PanelRengi);
                Pin(cover, x - BeyondCell, y - BeyondCell, size + 2 * BeyondCell, size + 2 * BeyondCell);
                cover.Entity.SiblingIndex = 0;
            }
        }
    }
}
