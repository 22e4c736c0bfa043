using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Shares the row of the kingdom's panel out among its tabs.</summary>
internal static class KingdomArrangement
{
    // The window ends above the joystick, or below all that stands at the left: no piece of the HUD lies half below it.
    private const float Low = 592, High = 922;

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
        ShareRoom(w);
    }

    // What is told of a tab fills the room above its list or its button.
    private static void ShareRoom(UiWindow w)
    {
        const float left = 52, top = 163, width = 1351, gap = 14, listTop = 270, voteHeight = 110, margin = 36;
        const int fewRows = 3;
        var around = w.Entity;
        var candidates = Bul(around, "lst_aday") is { Active: true } shown ? shown : null;
        var height = candidates && RowsOf(candidates) > fewRows ? High : Low;
        PencereBoyut(w, w.Rect.Rect.Width, height);
        var bottom = height - margin;
        Kutu(candidates, around, left, listTop, width, bottom - listTop);

        var vote = Bul(around, "btn_oy_listesi") is { Active: true } button ? button : null;
        KutuCocuklu(vote, around, left, bottom - voteHeight, width, voteHeight);

        var end = candidates ? listTop - gap : vote ? bottom - voteHeight - gap : bottom;
        Kutu(Bul(around, "img_bilgi"), around, left, top, width, end - top);
        if (Bul(around, "txt_km_bilgi") is not { } note || note.Get<GuiText>() is not { } text)
            return;
        Kutu(note, around, left + 24, top + 4, width - 48, end - top - 8);
        text.Align = Centred;
    }

    private static int RowsOf(Entity list)
    {
        list.Tree(s_BulListe);
        var rows = s_BulListe.Count(static node => node.Active && node.Name.StartsWith("satir_aday", StringComparison.Ordinal));
        s_BulListe.Clear();
        return rows;
    }
}
