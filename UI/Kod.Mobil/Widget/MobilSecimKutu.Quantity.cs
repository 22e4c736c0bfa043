using System.Globalization;

namespace Velquor.UI.Mobil;

// How many?
public sealed partial class MobilSecimKutu
{
    private const int MostCounts = 10;
    private const float CountWidth = 220, CountHeight = 60, ListRow = 46, ListEdge = 4;

    private static readonly Color s_listGround = Rgb(8, 8, 12);

    // In English: "total", "text of the quantity" and "list".
    private GuiText _toplam = null!, _adetYazi = null!;
    private RectNode _liste = null!;

    // In English: "quantity" and "text of the total".
    private int _adet = 1;
    private Func<int, string>? _toplamYazi;

    /// <summary>Asks for a count up to ten, and shows what it comes to. In English: "ask for the quantity".</summary>
    /// <remarks>Where no question can be shown nothing is answered: a purchase must not go through unasked.</remarks>
    public static void AdetSor(string title, string text, int maximum, Func<int, string>? totalText, Action<int>? onOk)
    {
        const float height = 154, gap = 6;
        if (Kur(title, text, height, out var top) is not { } box)
        {
            Log.warn("MobilSecimKutu: no window to ask in: {}", text);
            return;
        }
        var panel = box._panel;
        box._toplamYazi = totalText;
        var label = Yazi(panel, "adet_etiket", MobilPencereDuzen.Dil("Quantity", "Adet"), TextSize, TextAlign.Left | TextAlign.Midline, Krem);
        Yerles(label.Entity.Rect!, PAY, top, 200, SATIR);
        var right = EN - PAY - CountWidth;
        box._adetYazi = Dugme(panel, "btn_adet", "", right, top + gap, CountWidth, CountHeight, Altin, box.ListeAcKapa, outlined: true)
            .Entity.Down<GuiText>()!;
        box._toplam = Yazi(panel, "toplam", "", TextSize, TextAlign.Left | TextAlign.Midline, Altin);
        Yerles(box._toplam.Entity.Rect!, PAY, top + SATIR + 10, EN - 2 * PAY, SATIR);
        box.Dugmeler(() => onOk?.Invoke(box._adet));

        var counts = Math.Clamp(maximum, 1, MostCounts);
        box._liste = Kutu(panel, "adet_liste", right, top + gap + CountHeight + 4, CountWidth, ListRow * counts + 2 * ListEdge);
        box._liste.Entity.Add<GuiImage>().Color = s_listGround;
        Outline(box._liste.Entity, Altin);
        for (var count = 1; count <= counts; count++)
        {
            var chosen = count;
            Dugme(box._liste, FormattableString.Invariant($"adet_{count}"), count.ToString(CultureInfo.InvariantCulture),
                ListEdge, ListRow * (count - 1) + ListEdge, CountWidth - 2 * ListEdge, ListRow - 2, Color.White, () => box.AdetSec(chosen), outlined: false)
                .Entity.Down<GuiText>()!.Size = 26;
        }
        box.AdetSec(1);
    }

    // In English: "choose a quantity".
    private void AdetSec(int count)
    {
        _adet = count;
        _adetYazi.Text = FormattableString.Invariant($"{count}  ▼");
        _toplam.Text = Cevir(_toplamYazi?.Invoke(count));
        _liste.Entity.Active = false;
    }

    // In English: "open or close the list".
    private void ListeAcKapa()
    {
        _liste.Entity.Active = !_liste.Entity.Active;
        _liste.Entity.SiblingIndex = _panel.Entity.ChildCount - 1;
    }
}
