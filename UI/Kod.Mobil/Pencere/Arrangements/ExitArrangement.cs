using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the way out of the game.</summary>
internal static class ExitArrangement
{
    public static void Arrange(UiWindow w)
    {
        const float width = 760;
        PencereBoyut(w, width, w.Rect.Rect.Height);
        foreach (var name in (ReadOnlySpan<string>)["div.gold 'Oyundan çık'", "UI_1"])
        {
            if (Bul(w.Entity, name) is not { } node)
                continue;
            var box = Yer(node, w.Entity);
            Kutu(node, w.Entity, (width - box.Width) / 2, box.Y, box.Width, box.Height);
        }
        var question = Bul(w.Entity, "div 'Karakter seçim e'");
        // Larger letters take a higher line, for which there is room above and below.
        const float line = 48;
        var more = line * Math.Max(0, UiYaziStandardi.Carpan - 1);
        Kutu(question, w.Entity, 40, 110 - more / 2, 680, line + more);
        YaziAyar(question, TextAlign.Center | TextAlign.Middle);
    }
}
