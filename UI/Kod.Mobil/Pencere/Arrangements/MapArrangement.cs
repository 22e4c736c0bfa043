/*
 * Puts the map's rows of places on an even grid, gives all their names one letter size, and
 * captions the two toggles. Arrange needs two passes over the names: the first sets each to the
 * smallest size and collects it, the second measures the longest at that size and enlarges all
 * alike. NameToggle then fits a label between the toggle's left edge and its tick.
 */
using System.Globalization;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the map's list of places, and names what it can show.</summary>
internal static class MapArrangement
{
    [Arranges("re_map1024", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        // Without a list the loop doesn't run at all, while a missing row leaves its place empty:
        // row i stands at 187 + 65 * i whatever came before it.
        const int rows = 14;
        const float left = 42, top = 187, step = 65, width = 604, height = step - 1;
        const float sign = 14, beforeSign = 16, beforeName = 48, behindName = 8, smallest = 21, largest = 34;
        var around = w.Entity;
        var list = Bul(around, "lst_isaret");
        var names = new List<GuiText>();
        for (var i = 0; i < rows && list; i++)
        {
            if (Bul(list, "satir_" + i.ToString(CultureInfo.InvariantCulture)) is not { } row)
                continue;
            var y = top + step * i;
            KutuCocuklu(row, around, left, y, width, height);
            Kutu(ChildrenCalled(row, "img_tur_").LastOrDefault(), around, left + beforeSign, y + (height - sign) / 2, sign, sign);
            if (ChildrenCalled(row, "txt_ad_").LastOrDefault() is not { } name)
                continue;
            Kutu(name, around, left + beforeName, y, width - beforeName - behindName, height);
            YaziAyar(name, MiddleLeft);
            if (name.Get<GuiText>() is not { } text)
                continue;
            MobilYaziSerbest.Kur(name); // or long entries would be smaller than their neighbours
            text.AutoSize = false;
            text.Size = smallest;
            text.Overflow = TextOverflow.Ellipsis;
            // A text that isn't running is not measured and keeps the smallest size.
            if (text.Running)
                names.Add(text);
        }
        // All alike, and as large as the longest can be
        var longest = names.Select(static text => text.Preferred(text.Text, Endless, Endless).X).DefaultIfEmpty().Max();
        // The names have 604 - 48 - 8 = 548 units. If the longest takes 400 at size 21, 21 * 548 /
        // 400 gives 28; if it takes 700, the result of 16 is raised to 21 and the ellipsis cuts
        // it. The 1 prevents a division by zero when there are no names.
        var size = Math.Clamp(MathF.Floor(smallest * (width - beforeName - behindName) / Math.Max(1, longest)), smallest, largest * UiYaziStandardi.Carpan);
        names.ForEach(text => text.Size = size);
        TakeTouches(Bul(around, "btn_close"), 20, 30, 6, 4); // a narrow screen shows the whole map smaller
        NameToggle(around, "btn_npc_goster", Dil("Show NPCs", "NPC'leri göster"));
        NameToggle(around, "btn_yaratik_goster", Dil("Show monsters", "Yaratıkları göster"));
    }

    private static void NameToggle(Entity around, string name, string caption)
    {
        if (Bul(around, name) is not { } toggle || ChildrenCalled(toggle, "span '").LastOrDefault() is not { } label)
            return;
        Yazi(label)?.Text = caption;
        if (ChildrenCalled(toggle, "span.box").LastOrDefault() is not { } tick)
            return;
        // For a toggle at 500 with its tick at 700, the label runs from 516 to 688. Without a tick
        // only the words change.
        var box = Yer(toggle, around);
        var left = box.X + 16;
        Kutu(label, around, left, box.Y, Yer(tick, around).X - 12 - left, box.Height);
        YaziAyar(label, MiddleLeft);
    }
}
