/*
 * Fits the tabs of the kingdom's window into one row and gives the heading of the events a fixed
 * top and height, keeping its left and width.
 */
namespace Velquor.UI.Mobil;

// The panel of the kingdom.
public static partial class MobilPencereDuzen
{
    private static readonly string[] s_kingdomTabs = ["tab_genel", "tab_aday", "tab_oylama", "tab_yonetim", "tab_rol"];

    /// <summary>Shares the row out among the tabs. In English: "kingdom".</summary>
    [Duzen("mobil_kingm", Izle = true)]
    public static void Krallik(UiWindow w)
    {
        var around = w.Entity;
        // Tabs that are not found drop out, so the row is shared among those present, in the order
        // of the array.
        var tabs = s_kingdomTabs.Select(name => Bul(around, name)).Where(static tab => tab != null).ToArray();
        foreach (var tab in tabs)
            Yazi(tab)?.Wrap = false;
        Sekmeler(around, tabs, 52, 1403, 84, 65, 6, 16);
        if (Bul(around, "div.gold 'Açık etkinlikler'") is { } events && Yer(events, around) is var box)
            Kutu(events, around, box.X, 357, box.Width, 40);
    }
}
