/*
 * Shows one drop-down list at a time over a window and reports the index that is chosen. Ac first
 * closes what is open, then builds a clear layer over the whole window with the list and its rows
 * on it. A tap on the layer only closes; a tap on a row closes and then calls take with the row's
 * index. s_Acik and s_Kutu hold the open layer and its box, and MobilAcilirKapat on the layer
 * calls Kapat when the layer is disabled.
 */
using System.Globalization;
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>The one list that drops down from a box, to choose from. In English: "mobile drop-down list".</summary>
public static class MobilAcilirListe
{
    private const string Market = "mobil_auc", LayerName = "mobil_acilir";
    private const float SatirH = 62, RowHeight = 60, Edge = 4, TextSize = 32; // In English: "row height".

    /// <summary>
    /// s_clear can't be seen, but gives the layer an image that catches taps beside the list.
    /// </summary>
    private static readonly Color s_ground = new(0.06f, 0.055f, 0.04f, 0.98f), s_edge = new(0.62f, 0.5f, 0.24f), s_clear = new(0, 0, 0, 0.001f);
    private static readonly Color s_row = new(0.14f, 0.13f, 0.1f), s_ink = new(0.93f, 0.9f, 0.82f);
    private static readonly Color s_chosenRow = new(0.36f, 0.3f, 0.12f), s_chosenInk = new(1, 0.85f, 0.4f);

    // The open list, and whose it is. In English: "open" and "box".
    private static RectNode? s_Acik;
    /// <summary>
    /// Means something only together with AcikMi, which Ac tests first.
    /// </summary>
    private static string s_Kutu = "";

    /// <summary>Whether a list is open. In English: "is it open".</summary>
    public static bool AcikMi => Kok != null;

    /// <summary>The open list with all around it. In English: "root".</summary>
    public static RectNode? Kok => s_Acik ? s_Acik : null;

    /// <summary>Has the boxes of the market's list open such lists. In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
        if (w && w.Id.Value == Market)
            CUIMarketList25.MobilAcilir = static (box, values, chosen, take) => Ac(Market, box, values, chosen, take);
    }

    /// <summary>Opens the list of a box, or closes it. In English: "open".</summary>
    public static void Ac(string window, string box, string[]? values, int chosen, Action<int>? take)
    {
        // Read before Kapat, which empties s_Kutu. It makes a second tap on the same box close the
        // list instead of opening it anew.
        var isSame = AcikMi && s_Kutu == box;
        Kapat();
        // Stands after Kapat, so a call with no values, or for a window or box that isn't found,
        // still closes the former list.
        if (isSame || values is not { Length: > 0 } || UiHost.Instance?.NativeSet?.Find(window) is not { } around
            || MobilPencereDuzen.Bul(around.Entity, box) is not { Rect: not null } button)
            return;
        var layer = Filled(LayerName, around.Entity, s_clear);
        layer.Add<MobilAcilirKapat>();
        Button(layer, Kapat);
        var list = new Entity("liste", layer, rect: true, layer.Layer);
        list.Add<GuiImage>().Color = s_ground;
        var edge = list.Add<GuiOutline>();
        edge.Color = s_edge;
        edge.Distance = new Vector2(2, -2);
        var place = MobilPencereDuzen.Yer(button, around.Entity);
        // The list hangs 2 units below its box and is as wide. Three values make it 3 * 62 + 2 * 4
        // = 194 high.
        MobilPencereDuzen.Kutu(list, around.Entity, place.X, place.Y + place.Height + 2, place.Width, values.Length * SatirH + 2 * Edge);
        var look = MobilPencereDuzen.Yazi(button);
        for (var i = 0; i < values.Length; i++)
            AddRow(list, i, Q7Lang.FromGame(values[i]), i == chosen, look, take);
        s_Acik = layer.Rect;
        s_Kutu = box;
    }

    /// <summary>In English: "close".</summary>
    public static void Kapat()
    {
        // The fields are cleared before the layer is destroyed: its MobilAcilirKapat then no
        // longer finds it as Kok and doesn't call back in here. With nothing open this does
        // nothing.
        var open = Kok;
        s_Acik = null;
        s_Kutu = "";
        open?.Entity.Destroy();
    }

    private static void AddRow(Entity list, int index, string value, bool isChosen, GuiText? look, Action<int>? take)
    {
        var row = new Entity(string.Create(CultureInfo.InvariantCulture, $"secenek_{index}"), list, rect: true, list.Layer);
        var rect = row.Rect!;
        (rect.AnchorMin, rect.AnchorMax) = (new Vector2(0, 1), Vector2.One);
        rect.Pivot = new Vector2(0.5f, 1);
        // The anchors span the list's width, so the negative width leaves 4 units free at each
        // side.
        rect.Size = new Vector2(-2 * Edge, RowHeight);
        // Rows 0, 1 and 2 start at -4, -66 and -128; each is 60 high, which leaves a gap of 2
        // between them.
        rect.Pos = new Vector2(0, -SatirH * index - Edge);
        row.Add<GuiImage>().Color = isChosen ? s_chosenRow : s_row;
        Button(row, () =>
        {
            // Closes first, so that take may open another list without having it closed again
            // here.
            Kapat();
            take?.Invoke(index);
        });

        var text = Filled("metin", row, null).Add<GuiText>();
        text.Entity.Rect!.OffsetMin = new Vector2(20, 0);
        text.Entity.Rect.OffsetMax = new Vector2(-12, 0);
        if (look)
            text.Font = look.Font;
        // Touches pass the text and reach the row's button.
        text.Hits = text.Wrap = false;
        text.Size = TextSize;
        text.Align = TextAlign.Left | TextAlign.Midline;
        text.Overflow = TextOverflow.Ellipsis;
        text.Color = isChosen ? s_chosenInk : s_ink;
        text.Text = value;
    }

    private static void Button(Entity node, Action tapped)
    {
        var button = node.Add<GuiButton>();
        button.Look = GuiLook.None;
        button.Clicked.Add(tapped);
    }

    /// <summary>
    /// Without a color the node gets no image; AddRow needs it so, to put a text there instead.
    /// </summary>
    private static Entity Filled(string name, Entity parent, Color? color)
    {
        var node = new Entity(name, parent, rect: true, parent.Layer);
        node.Rect!.Fill();
        if (color is { } own)
            node.Add<GuiImage>().Color = own;
        return node;
    }

    /// <summary>
    /// Only forgets the list, and unlike Kapat destroys nothing.
    /// </summary>
    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_Acik = null;
        s_Kutu = "";
    }
}
