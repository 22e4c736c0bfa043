/*
 * Arranges a lesson's skill texts, its list of required items, the hint and the two buttons, and
 * ends the window below them. Only active item names get a row, so the list closes up without gaps
 * and everything beneath it moves up. The running top carries the position from the rows to the
 * sunken box around them, then to the stack that places the rest and yields the window's height.
 */
using System.Globalization;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out one of the class master's last lessons: its skill, what it takes, and what there is to know of it.</summary>
internal static class LastLessonsArrangement
{
    private const int LessonRows = 4;

    [Arranges("mobil_skunlock", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        const float left = 58;
        const float width = 595;
        const float rowLeft = 81;
        const float rowWidth = 549;
        const float row = 44;
        var around = w.Entity;
        Put("txt_yetenek", 168, 132, 485, 44);
        Put("txt_bilgi", 168, 178, 485, 40);
        Put("div.lab 'Gereken eşyalar'", rowLeft, 244, rowWidth, 40);

        (string Number, Entity Name)[] items =
        [
            .. from i in Enumerable.Range(0, LessonRows)
               let number = i.ToString(CultureInfo.InvariantCulture)
               let name = Bul(around, "txt_esya_" + number)
               where name is { Active: true }
               select (number, name),
        ];
        // All rows share one name column, as wide as the longest name plus 12: 240.3 gives 253, so
        // the counts start at 334 and are 296 wide. The limit of 399 leaves them at least 150. Max
        // would throw without items, hence the zero.
        var nameWidth = items.Length == 0 ? 0 : Math.Min(MathF.Ceiling(items.Max(static item => EnPayli(Yazi(item.Name)))) + 12, 399);
        var top = 288f;
        foreach (var (number, name) in items)
        {
            Kutu(name, around, rowLeft, top, nameWidth, row);
            YaziAyar(name, MiddleLeft);
            // The count and its background get the same box. They are found by the number in the
            // item's own name, not by the row's position, so they still match when an earlier item
            // is hidden.
            foreach (var count in (ReadOnlySpan<string>)["zemin:txt_adet_", "txt_adet_"])
                Kutu(Bul(around, count + number), around, rowLeft + nameWidth, top + 3, rowWidth - nameWidth, 38);
            top += row;
        }
        // Three items bring top to 420, so the box is 198 high and ends at 432, 12 below the last
        // row. The stack then begins at 446.
        Kutu(Bul(around, "div.sink"), around, left, 234, width, top + 12 - 234);

        var below = new Yigin(around, top + 26, left, width, 18)
            .Yazi(Bul(around, "txt_ipucu"), OneLineNote, 330, TextAlign.Left | TextAlign.Top)
            .IkiDugme(Bul(around, "btn_ac"), Bul(around, "btn_iptal"), 71, 16);
        // Takes back the stack's last gap of 18 and leaves a margin of 36 below the buttons.
        PencereBoyut(w, w.Rect.Rect.Width, below.y - 18 + 36);

        void Put(string name, float x, float y, float wide, float high)
        {
            var node = Bul(around, name);
            Kutu(node, around, x, y, wide, high);
            YaziAyar(node, MiddleLeft);
        }
    }
}
