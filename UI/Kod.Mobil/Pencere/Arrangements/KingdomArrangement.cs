using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Shares the row of the kingdom's panel out among its tabs.</summary>
internal static class KingdomArrangement
{
    private static readonly string[] s_kingdomTabs = ["tab_genel", "tab_aday", "tab_oylama", "tab_yonetim", "tab_rol"];

    [Arranges("mobil_kingm", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        var around = w.Entity;
        var tabs = s_kingdomTabs.Select(name => Bul(around, name)).Where(static tab => tab != null).ToArray();
        foreach (var tab in tabs)
            Yazi(tab)?.Wrap = false;
        Sekmeler(around, tabs, 52, 1403, 84, 65, 6, 16);
        if (Bul(around, "div.gold 'Açık etkinlikler'") is { } events && Yer(events, around) is var box)
            Kutu(events, around, box.X, 357, box.Width, 40);
    }
}
