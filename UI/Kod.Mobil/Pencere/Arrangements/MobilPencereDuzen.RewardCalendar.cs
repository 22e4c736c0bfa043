/*
 * Lays out the calendar of daily rewards: the head, a line of text, a grid of days and the button
 * that claims. GunlukKutular finds the cells and names them by their day, and PlaceDay then puts
 * each one and its parts at a place worked out from its index. A day without a cell stays null and
 * leaves its place empty.
 */
namespace Velquor.UI.Mobil;

// The calendar of daily rewards.
public static partial class MobilPencereDuzen
{
    private const int DaysInRow = 10;

    /// <summary>Lays out the days in three rows, and above them what the calendar says. In English: "daily reward".</summary>
    [Arranges("re_attendance_check")]
    public static void GunlukOdul(UiWindow w)
    {
        const float width = 2270, height = 901, left = 40, top = 136, step = 220, line = 84, lineHeight = 44;
        var around = w.Entity;
        PencereBoyut(w, width, height);
        Kutu(Bul(around, "div.w-head"), around, 26, 0, 2218, 74);
        if (Bul(around, "h2 'Günlük Giriş Ödü'") is { } title)
        {
            // Centred by its own width: a title 400 wide starts at (2270 - 400) / 2 = 935.
            var box = Yer(title, around);
            KutuCocuklu(title, around, MathF.Round((width - box.Width) / 2), box.Y, box.Width, box.Height);
        }
        if (Bul(around, "btn_close") is { } close)
        {
            // It shows larger than it is.
            var (size, middle) = (close.Rect!.Rect.Size, Yer(close, around).Center.Y);
            KutuCocuklu(close, around, 2231 - size.X, middle - size.Y / 2, size.X, size.Y);
        }

        var days = Bul(around, "str_cumulative_days");
        // The counter grows to the left from 2230 and is at least 240 wide. The guide takes what
        // remains: with 240 the counter starts at 1990 and the guide ends at 1970.
        var daysWidth = Math.Max(240, EnPayli(Yazi(days)) + 12);
        Kutu(days, around, 2230 - daysWidth, line, daysWidth, lineHeight);
        YaziAyar(days, MiddleRight);
        var guide = Bul(around, "str_guide");
        MobilMetinKaydir.Coz(guide?.Get<GuiText>());
        Kutu(guide, around, left, line, 2170 - daysWidth, lineHeight);
        YaziAyar(guide, MiddleLeft);

        if (Bul(around, "group_daily_rewards") is { } grid)
        {
            // Ten cells of 210 at steps of 220 make 2190, and three rows make 650, so these follow
            // step and side.
            Kutu(grid, around, left, top, 2190, 650);
            MobilYaziSerbest.Kur(grid);
        }
        var cells = GunlukKutular(around);
        for (var i = 0; i < cells.Length; i++)
        {
            // Index 23 is column 3 of row 2, at x 40 + 660 = 700 and y 136 + 440 = 576.
            if (cells[i] is { } cell)
                PlaceDay(cell, around, left + step * (i % DaysInRow), top + step * (i / DaysInRow));
        }
        KutuCocuklu(Bul(around, "btn_odul_al"), around, left, 802, 2190, 71);
        if (around.Get<MobilGunlukOdul>() is null)
            around.Add<MobilGunlukOdul>();
    }

    /// <summary>
    /// Offsets of the parts count from the cell's top left corner; the two marks of state cover the
    /// whole cell.
    /// </summary>
    private static void PlaceDay(Entity cell, Entity around, float x, float y)
    {
        const float side = 210;
        Kutu(cell, around, x, y, side, side);
        Put("str_days", 6, 6, 198, 32);
        Put("img_item_reward", 59, 40, 92, 92);
        Put("str_item_reward_count", 89, 106, 66, 30);
        Put("str_item_reward", 6, 136, 198, 68);
        Put("img_complete", 0, 0, side, side);
        Put("img_accept", 0, 0, side, side);

        void Put(string name, float right, float below, float width, float height) =>
            Kutu(Bul(cell, name), around, x + right, y + below, width, height);
    }
}
