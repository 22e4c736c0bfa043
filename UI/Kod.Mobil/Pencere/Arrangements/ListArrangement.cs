/*
 * Gives windows that hold rows their boxes, captions and finger scrolling for the phone. Notables,
 * Reports and Letters take a window and move or caption nodes which they look up by name, mostly
 * in coordinates of the window's own entity. The private methods are bound to a window by the name
 * in their attribute, and hand MobilSatirSurukle a row's height with a callback that scrolls the
 * game's own object. Nothing is kept between calls: the static fields are only colours, sizes and
 * name endings.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out windows that are mostly a list: notables, reports, timed items, a chat room's members and letters.</summary>
internal static class ListArrangement
{
    /// <summary>
    /// SetHeading lowers an upper limit only when it is above 18.70, so one that differs from 18.67
    /// merely by rounding is left alone: 18.69 stays, 24 becomes 18.67.
    /// </summary>
    private const float LargestHeading = 18.67f, SmallestHeading = 11, HeadingTolerance = 0.03f;

    private static readonly Color s_boardInk = new Color32(242, 164, 44, 255), s_boardGround = new Color32(31, 43, 46, 255);
    private static readonly Color s_boardDark = new Color32(20, 19, 16, 255);

    // How the names of the board's headings end.
    private static readonly string[] s_headings = ["_metin1", "_metin2", "_metin3", "_metin5", "_metin7", "_metin12", "_metin13", "_metin17", "_metin33"];

    /// <summary>Names the columns of the board of notables.</summary>
    public static void Notables(UiWindow w)
    {
        // The voters' plate starts 420 wide and can only grow. Words that prefer 400 by 20 come to
        // 400 * 24 / 20 = 480 at the plate's height, and with 16 beside them the plate becomes
        // 496. Words of 300 by 20 would need 376, so 420 stays.
        const float row = 114, height = 22, votersHeight = 24, beside = 16;
        const string voters = "mobil_vb_temsil";
        var around = w.Entity;
        OpakZemin(around, 6, 6, 984, 667);
        Yama(around, voters, 58, 83, 420, votersHeight, s_boardDark,
            Dil("Representatives — voters for the next Lunar map", "Temsilciler — sonraki Lunar haritası için oy verenler"), s_boardInk);
        // Its words are as large as its height allows, and it is as wide as they then are.
        if (around.Child(voters) is { Rect: { } plate } && Yazi(plate.Entity)?.Preferred() is { Y: > 0 } words)
            plate.Size = plate.Size with { X = Math.Max(plate.Size.X, MathF.Ceiling(words.X * votersHeight / words.Y) + beside) };
        // Each column stops a few units before the next begins: King runs from 45 to 134, Emblem
        // from 138 to 198, the character's name from 202 to 598 and the clan's from 604. Widening
        // one means moving its neighbours.
        Column("mobil_vb_kral", 45, 89, Dil("King", "Kral"));
        Column("mobil_vb_ad", 202, 396, Dil("Character name", "Karakter adı"));
        Column("mobil_vb_klan", 604, 345, Dil("Clan name", "Klan adı"));
        Column("mobil_vb_amblem", 138, 60, Dil("Emblem", "Amblem"));

        Section("metin8", 65, 171);
        Section("metin4", 526, 171);
        if (Yazi(Bul(around, "metin4")) is { } ladder)
            ladder.Text = Dil("Ladder ranking", "Sıralama Listesi");
        Section("metin11", 66, 482);
        Section("metin9", 525, 482);
        foreach (var name in new[] { "metin10", "metin12", "battleking_base_metin14", "warhero_base_metin4" })
            GorunurYap(Bul(around, name), false);

        // Hidden texts are gathered too, so a heading that shows only later has its size by then.
        // Names are compared by their ending, underscore included: "a_metin1" is a heading,
        // "a_metin11" is not.
        List<GuiText> texts = [];
        around.All(texts, inactive: true);
        foreach (var text in texts.Where(static text => Array.Exists(s_headings, end => text.Name.EndsWith(end, StringComparison.Ordinal))))
            SetHeading(text);

        void Column(string name, float x, float width, string caption) => Yama(around, name, x, row, width, height, s_boardGround, caption, s_boardInk);

        void Section(string name, float x, float y)
        {
            // At 420 wide the left sections end by 486, clear of the right ones, which begin at
            // 525 or 526.
            Kutu(Bul(around, name), around, x, y, 420, 24);
            YaziAyar(Bul(around, name), MiddleLeft);
        }
    }

    /// <summary>Puts the votes on a report side by side.</summary>
    public static void Reports(UiWindow w)
    {
        // With a width of 68 and starts 72 apart, 4 units stay free between the votes: 196 to 264,
        // 268 to 336, 340 to 408.
        const float width = 68, height = 26, top = 340;
        OpakZemin(w.Entity, 2, 14, 411, 389);
        // The game has put them closer together than the phone's larger letters are high.
        Kutu(Bul(w.Entity, "text_date"), w.Entity, 160, 46, 235, 36);
        Kutu(Bul(w.Entity, "text_target"), w.Entity, 160, 86, 235, 20);
        Vote("btn_doing2", 196, Dil("Approve", "Onayla"));
        Vote("btn_doing0", 268, Dil("Reject", "Reddet"));
        Vote("btn_doing1", 340, Dil("Close", "Kapat"));

        void Vote(string id, float x, string caption)
        {
            if (Bul(w.Entity, id) is not { } button)
                return;
            YazisizDugme(w, button, x, top, width, height, caption);
            // Runs after the button has been given its caption, because that text is told from the
            // game's own by its name: it is fitted between 8 and 15, while the others are switched
            // off, hidden ones included, so that no two captions overlap.
            List<GuiText> texts = [];
            button.All(texts, inactive: true);
            foreach (var text in texts)
            {
                if (text.Name != CaptionName)
                {
                    text.Enabled = false;
                    continue;
                }
                FitBetween(text, 8, 15);
            }
        }
    }

    [Arranges("re_itemlist")]
    private static void TimedItems(UiWindow w)
    {
        const float rowHeight = 90;
        ResimBaslik(w, Bul(w.Entity, "bg_resim9"), Dil("Temporary Item List", "Süreli Eşya Listesi"));
        MobilSatirSurukle.Kur<COffline2622ItemList>(w, rowHeight, static (items, rows) => items.MobilKaydir79(rows));
    }

    [OnOpening("re_chatroom_channellist")]
    private static void ChatRooms(UiWindow w)
    {
        // The callback receives a count of rows, not a distance, so this height has to match the
        // rows on the screen or the list runs ahead of the finger or behind it.
        const float rowHeight = 42;
        MobilSatirSurukle.Kur<COffline2622ChatRoom>(w, rowHeight, static (rooms, rows) => rooms.Scroll(rows));
    }

    [OnOpening("re_chatroom_room")]
    private static void ChatRoom(UiWindow w)
    {
        const float rowHeight = 39;
        MobilSatirSurukle.Kur<COffline2622ChatRoomIn>(w, rowHeight, static (room, rows) => room.Scroll(rows));
    }

    // The game puts this window together itself, as small as on the desktop.
    [OnOpening("kod_cuigmhelp")]
    private static void ChatCommands(UiWindow w)
    {
        // The help window scrolls by wheel events, so a drag is turned into them: one step for
        // each 51 units, and each step worth a notch of 120 with its sign reversed. Two steps
        // arrive as -240. The instance is read anew at each drag, and nothing happens while there
        // is none.
        const float threeLines = 51;
        const int notch = 120;
        w.Root!.mobil = MobilKural.Yuzer;
        MobilSatirSurukle.Kur(w, threeLines, static steps => CUIGmHelp.s_pInstance?.OnMouseWheelEvent(-steps * notch));
    }

    /// <summary>Has the letters scroll, and makes room for the button that takes all gifts.</summary>
    public static void Letters(UiWindow w)
    {
        const float beside = 36, gap = 12, least = 80;
        var around = w.Entity;
        MobilPostaKaydir.Kur(w);
        if (Bul(around, "btn_hepsini_al") is not { } all || Bul(all, "metin") is not { } caption)
            return;
        var box = Yer(all, around);
        // The button grows to the left only, as its right edge is kept. From 300 to 400 with a
        // caption 90 wide it needs 90 + 36 = 126, so it then starts at 274.
        var width = Math.Max(box.Width, MathF.Ceiling(EnPayli(Yazi(caption))) + beside);
        var left = box.Max.X - width;
        if (width > box.Width + 0.5f)
            KutuCocuklu(all, around, left, box.Y, width, box.Height);
        if (Bul(around, "span.lab 'Oyunun ve kralın'") is not { } label)
            return;
        var place = Yer(label, around);
        // The label gives way only if it would come within 12 of the button. With the button at
        // 274, a label from 40 to 280 is cut to 262 - 40 = 222; it never gets narrower than 80,
        // even if it then reaches the button.
        if (place.Max.X > left - gap)
            Kutu(label, around, place.X, place.Y, Math.Max(least, left - gap - place.X), place.Height);
    }

    // Short words, so that they fit above their narrow columns.
    private static void SetHeading(GuiText text)
    {
        // Both languages are compared, as the heading may hold either. Once shortened it no longer
        // matches, so a further call changes nothing.
        if (text.Text is "Kahraman başarımları" or "Hero achievements")
            text.Text = Dil("Feats", "Başarım");
        if (text.Text is "Sıra" or "Rank")
            text.Text = "#";
        MobilYaziSerbest.Kur(text.Entity);
        text.Wrap = false;
        text.Overflow = TextOverflow.Overflow;
        if (text.AutoMax > LargestHeading + HeadingTolerance)
            text.AutoMax = LargestHeading;
        text.AutoMin = SmallestHeading;
        text.AutoSize = true;
    }
}
