using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the fast upgrade and that of talismans: what the panel says, its buttons and its money, and a ground behind the bag.</summary>
internal static class UpgradeArrangement
{
    // What the panel says ends above its buttons, and may begin below the cells; talismans have more there.
    private const float FastNoteTop = 300;
    private const float TalismanNoteTop = 344;
    private const float UpgradeNoteEnd = 506;

    private const string TalismanPanel = "mobil_upg_relic";

    [Arranges("mobil_upg_fast", TalismanPanel, Watched = true)]
    public static void Arrange(UiWindow w)
    {
        const float left = 60;
        const float right = 619;
        var around = w.Entity;
        var isTalisman = w.Id.Value == TalismanPanel;
        var note = Bul(around, "txt_bilgi");
        var height = Math.Clamp(YaziBoyu(Yazi(note), right - left, 8), OneLineNote, UpgradeNoteEnd - (isTalisman ? TalismanNoteTop : FastNoteTop));
        Kutu(note, around, left, UpgradeNoteEnd - height, right - left, height);
        YaziAyar(note, TextAlign.Center | TextAlign.Middle);

        Entity?[] buttons = [Bul(around, "btn_yukselt"), Bul(around, "btn_iptal"), Bul(around, "btn_onizle")];
        foreach (var button in buttons)
        {
            if (Yazi(button) is { } caption)
                caption.Wrap = false;
        }
        Sekmeler(around, buttons, left, right, 516, 71, 10, 16);

        if (Bul(around, "txt_crell") is { } money)
        {
            var box = Yer(money, around);
            var width = Math.Max(box.Width, MathF.Ceiling(EnPayli(Yazi(money))) + 16);
            Kutu(money, around, box.X + box.Width - width, box.Y + box.Height / 2 - 22, width, 44);
            YaziAyar(money, MiddleRight);
        }
        if (Bul(around, "canta_0") is { } first)
        {
            var (top, size) = (Yer(first, around).Y - 14, w.Rect.Rect.Size);
            OpakZemin(around, 40, top, size.X - 80, size.Y - 28 - top);
        }
        if (isTalisman && Yazi(Bul(around, "div.kp-a 'Relic Yükseltme'")) is { } title)
            title.Text = Dil("Relic Upgrade", "Tılsım Yükseltme");
    }
}
