/*
 * Asks the player to switch options on or off and hands back one bool for each option, in the same
 * order. TikSor opens the box, builds the rows with AddRow and passes the answer on when the
 * question is confirmed. A tap goes to TikDokun, which flips the value in _tik and shows or hides
 * the mark at the same index in _tikDolu, so both arrays must keep the same length and order.
 */
namespace Velquor.UI.Mobil;

// Which of these?
public sealed partial class MobilSecimKutu
{
    private static readonly Color s_row = new(1, 1, 1, 0.05f), s_emptyBox = Rgb(40, 40, 52);

    // In English: "ticks", and "full" for the marks that show them.
    private bool[] _tik = [];
    private GuiImage[] _tikDolu = [];

    /// <summary>Asks which of some options hold. In English: "ask for ticks".</summary>
    public static void TikSor(string title, string text, string[]? options, bool[]? ticks, Action<bool[]>? onOk)
    {
        var count = options?.Length ?? 0;
        if (Kur(title, text, SATIR * count, out var top) is not { } box)
        {
            // Unlike AdetSor, this answers even when no box can be shown: the caller gets its own
            // ticks back, or an empty array for null.
            onOk?.Invoke(ticks ?? []);
            return;
        }
        box._tik = new bool[count];
        box._tikDolu = new GuiImage[count];
        for (var i = 0; i < count; i++)
        {
            // Missing ticks count as off: three options with ticks [true] start as true, false,
            // false.
            box._tik[i] = i < ticks?.Length && ticks[i];
            box._tikDolu[i] = box.AddRow(i, Cevir(options![i]), top + SATIR * i);
            box._tikDolu[i].Entity.Active = box._tik[i];
        }
        // The answer is a copy, so the receiver does not share the array that taps change.
        box.Dugmeler(() => onOk?.Invoke([.. box._tik]));
    }

    private GuiImage AddRow(int index, string option, float y)
    {
        const float height = 64, nameLeft = 78;
        var row = Kutu(_panel, FormattableString.Invariant($"tik_{index}"), PAY, y, EN - 2 * PAY, height);
        row.Entity.Add<GuiImage>().Color = s_row;
        var button = row.Entity.Add<GuiButton>();
        button.Look = GuiLook.None;
        button.Clicked.Add(() => TikDokun(index));

        // The sizes centre each part: 9 + 46 + 9 fills the row's 64, and the mark's 9 + 28 + 9
        // fills the frame's 46.
        var frame = Kutu(row, "kutu", 14, 9, 46, 46);
        if (MobilPencereDuzen.SpriteBul("cell") is { } cell)
            Sliced(frame.Entity, cell);
        else
            Plain(frame.Entity, s_emptyBox);
        var mark = Plain(Kutu(frame, "dolu", 9, 9, 28, 28).Entity, Altin);
        var name = Yazi(row, "ad", option, TextSize, TextAlign.Left | TextAlign.Midline, Krem);
        Yerles(name.Entity.Rect!, nameLeft, 0, EN - 2 * PAY - nameLeft - 12, height);
        return mark;
    }

    // In English: "tap a tick".
    private void TikDokun(int index)
    {
        // As uint a negative index becomes huge, so one comparison rules out both ends.
        if ((uint)index < (uint)_tik.Length)
            _tikDolu[index].Entity.Active = _tik[index] = !_tik[index];
    }
}
