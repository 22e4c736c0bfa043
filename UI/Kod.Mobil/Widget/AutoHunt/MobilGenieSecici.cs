/*
 * Builds a list over the auto-hunt window from which the player picks a skill or potion for one
 * slot, or empties it. Ac removes an older list, makes a new node in the window and stores window,
 * slot and root before Kur runs, because the building reads them. Kur then lays down curtain,
 * panel, title, rows and foot. The candidates are read once, so an open list does not follow later
 * changes. A chosen row goes through Choose, which writes the slot and destroys the node; the
 * curtain and the close button only destroy it.
 */
using System.Globalization;
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>The list of what fits a slot of the auto-hunt, over its window. There is one at most. In English: "mobile auto-hunt: picker".</summary>
public sealed partial class MobilGenieSecici : Component
{
    /// <summary>
    /// Kapat finds the open list by this name alone, so Ac must give the node the same one.
    /// </summary>
    private const string NodeName = "gn_secici";

    // The panel; a row, and the gaps between rows (ara) and columns (kol).
    private const float PW = 1040, PH = 760, SatirH = 118, SatirAra = 10, KolAra = 16;

    /// <summary>
    /// Two rows fill the list's width exactly: 12 + 460 + 16 + 460 + 12 = 960. Whoever changes one
    /// of these widths has to change another with it.
    /// </summary>
    private const float RowWidth = 460, ListEdge = 12, ListWidth = 960, ListHeight = 474;
    private const float PanelDrop = 20, Beyond = 4000;

    /// <summary>
    /// The plain colours, here and for the row, serve where a copied picture has no sprite.
    /// </summary>
    private static readonly Color s_curtain = new(0, 0, 0, 0.55f), s_plainPanel = new(0.08f, 0.07f, 0.05f, 0.97f), s_list = new(0, 0, 0, 0.35f);
    private static readonly Color s_plainRow = new(0.1f, 0.09f, 0.07f, 0.9f), s_greyed = new(0.35f, 0.35f, 0.35f);
    private static readonly Color s_name = new(0.95f, 0.84f, 0.56f), s_hint = new(0.78f, 0.74f, 0.66f), s_note = new(0.72f, 0.68f, 0.6f);

    private UiWindow _w = null!;
    private int _yuva; // In English: "slot".
    private RectNode _kok = null!; // In English: "root".

    /// <summary>
    /// Three slots in a row count as potions, the last being FirstPotion + 2; title, hint and the
    /// message of an empty list depend on this.
    /// </summary>
    private bool IsForPotions => _yuva is >= COffline2622Genie.FirstPotion and < COffline2622Genie.FirstPotion + 3;

    /// <summary>Offers what fits a slot, in place of an open list. In English: "open".</summary>
    public static void Ac(UiWindow? w, int slot)
    {
        if (!w || !w.IsOpen)
            return;
        // Comes before the new node exists, because Kapat looks by name and could otherwise take
        // the new one for the old.
        Kapat(w);
        var node = new Entity(NodeName, w.Entity, rect: true, w.Entity.Layer);
        var picker = node.Add<MobilGenieSecici>();
        picker._w = w;
        picker._yuva = slot;
        picker._kok = node.Rect!;
        picker.Kur();
    }

    /// <summary>The window opens without the list with which it was closed. In English: "close".</summary>
    [OnOpening("re_genie")]
    public static void Kapat(UiWindow? w)
    {
        if (w)
            w.Entity.Child(NodeName)?.Destroy();
    }

    /// <summary>What a slot is called. In English: "name of the slot".</summary>
    public static string YuvaAdi(int slot) => slot switch
    {
        < COffline2622Genie.FirstHeal => Numbered("Attack slot ", "Saldırı yuvası ", slot),
        < COffline2622Genie.FirstPotion => Numbered("Recovery slot ", "İyileşme yuvası ", slot),
        17 => MobilPencereDuzen.Dil("HP potion", "HP iksiri"),
        18 => MobilPencereDuzen.Dil("Pet potion", "Pet iksiri"),
        19 => MobilPencereDuzen.Dil("MP potion", "MP iksiri"),
        _ => Numbered("Support slot ", "Destek yuvası ", slot - COffline2622Genie.FirstAssist + 1),
    };

    /// <summary>
    /// Attack and recovery slots come with their own number, while support slots are counted from 1
    /// again: for FirstAssist itself the caller passes FirstAssist - FirstAssist + 1 = 1.
    /// </summary>
    private static string Numbered(string english, string turkish, int number) =>
        MobilPencereDuzen.Dil(english, turkish) + number.ToString(CultureInfo.InvariantCulture);

    // In English: "build".
    private void Kur()
    {
        Fill(_kok, 0);
        _kok.Pivot = new Vector2(0, 1);
        // Made before the panel so that it lies under it. A tap beside the panel closes the list
        // and leaves the slot as it was.
        var curtain = new Entity("karartma", Entity, rect: true, Entity.Layer);
        Fill(curtain.Rect!, Beyond);
        curtain.Add<GuiImage>().Color = s_curtain;
        curtain.Add<MobilGenieDokun>().Tik = Entity.Destroy;

        var around = _w.Rect.Rect.Size;
        // Centred in the window, then moved down by 20: a window of 1280 x 800 gives x = (1280 -
        // 1040) / 2 = 120 and y = (800 - 760) / 2 + 20 = 40. In a window narrower than the panel x
        // turns negative, and the panel stands out equally on both sides.
        var panel = Kopya(_kok, "panel", Find<GuiImage>("once"), MathF.Round((around.X - PW) / 2), MathF.Round((around.Y - PH) / 2) + PanelDrop, PW, PH);
        panel.Hits = true;
        panel.Entity.Add<MobilGenieDokun>(); // between the rows a tap does nothing, also not to the window below
        panel.Color = panel.Sprite ? Color.White : s_plainPanel;

        var candidates = COffline2622Genie.MobilAdaylar25(_yuva);
        AddHead(panel.Entity.Rect!);
        AddList(panel.Entity.Rect!, candidates);
        AddFoot(panel.Entity.Rect!, candidates.Count);
    }

    private void AddHead(RectNode panel)
    {
        // The same name serves twice, once to find a picture and once to find a text.
        const string head = "h2 'Tirnavel Ridod'";
        const TextAlign middle = TextAlign.Center | TextAlign.Middle;
        Kopya(panel, "baslik", Find<GuiImage>(head), 310, 3, 420, 78);
        var title = IsForPotions ? MobilPencereDuzen.Dil("Choose Potion", "İksir Seç") : MobilPencereDuzen.Dil("Choose Skill", "Yetenek Seç");
        Yazi(panel, "baslik_yazi", Find<GuiText>(head), title, 310, 3, 420, 78, middle);

        var close = Kopya(panel, "kapat", Resimli(MobilPencereDuzen.Bul(_w.Entity, "btn_close")), 946, 29, 55, 53);
        Press(close, Entity.Destroy);

        Yazi(panel, "yuva_adi", Plain, YuvaAdi(_yuva), 48, 100, 420, 56, TextAlign.Left | TextAlign.Middle, s_name);
        var hint = IsForPotions
            ? MobilPencereDuzen.Dil("bag potions · tap to place", "çantadaki iksirler · dokun, yuvaya koy")
            : MobilPencereDuzen.Dil("tap to place in the slot", "dokun, yuvaya koy");
        Yazi(panel, "ipucu", Plain, hint, 470, 100, 522, 56, TextAlign.Right | TextAlign.Middle, s_hint);
    }

    private void AddList(RectNode panel, List<COffline2622Genie.MobilAday25> candidates)
    {
        const float scrollSensitivity = 30, messageTop = 40, messageHeight = 60;
        var list = Kopya(panel, "liste", null, 40, 166, ListWidth, ListHeight);
        (list.Color, list.Hits) = (s_list, true);
        list.Entity.Add<GuiRectMask>();

        var content = new Entity("icerik", list.Entity, rect: true, list.Entity.Layer).Rect!;
        // Tied to the top edge over the full width, so a width of 0 in Size means as wide as the
        // list, and only the height has to be reckoned.
        content.AnchorMin = content.Pivot = new Vector2(0, 1);
        content.AnchorMax = Vector2.One;
        content.Pos = Vector2.Zero;
        // Two candidates share a row, and an odd one gets a row of its own: 7 give (7 + 1) / 2 = 4
        // rows and 4 * 128 + 12 = 524, which scrolls by 50. With 5 the result of 396 is raised to
        // the list's own 474.
        content.Size = new Vector2(0, Math.Max(ListHeight, (candidates.Count + 1) / 2 * (SatirH + SatirAra) + ListEdge));
        var view = list.Entity.Add<GuiScrollView>();
        (view.Content, view.Sensitivity) = (content, scrollSensitivity);

        // Even indexes go left and odd ones right: i = 3 gives x = 12 + 1 * 476 = 488 and y = 12 +
        // 1 * 128 = 140.
        for (var i = 0; i < candidates.Count; i++)
            AddRow(content, candidates[i], ListEdge + i % 2 * (RowWidth + KolAra), ListEdge + i / 2 * (SatirH + SatirAra));
        if (candidates.Count > 0)
            return;
        var message = IsForPotions
            ? MobilPencereDuzen.Dil("No potion of this kind in your bag.", "Çantada bu türde iksir yok.")
            : MobilPencereDuzen.Dil("No learned skill fits this slot.", "Bu yuvaya uyan öğrenilmiş yetenek yok.");
        Yazi(content, "bos", Plain, message, 0, messageTop, ListWidth, messageHeight, TextAlign.Center | TextAlign.Middle, s_hint);
    }

    // A drag that begins on a row scrolls the list, and ends the press.
    private void AddRow(RectNode content, COffline2622Genie.MobilAday25 candidate, float x, float y)
    {
        var row = Kopya(content, string.Create(CultureInfo.InvariantCulture, $"aday_{candidate.Id}"), Find<GuiImage>("kutu"), x, y, RowWidth, SatirH);
        row.Hits = true;
        if (!row.Sprite)
            row.Color = s_plainRow;
        // Set for each row, also for a skill that does not suit the weapon: that one is greyed
        // below, yet can still be placed.
        row.Entity.Add<MobilGenieDokun>().Tik = () => Choose(candidate.Id);

        var frame = Kopya(row.Entity.Rect!, "hucre", Resimli(MobilPencereDuzen.Bul(_w.Entity, "1")), 10, 9, 100, 100);
        var icon = Kopya(frame.Entity.Rect!, "simge", null, 5, 5, 90, 90);
        // Stays off until the callback below brings the sprite, so that no blank square shows
        // meanwhile.
        icon.Enabled = false;
        var isUsable = COffline2622Genie.SuitsWeapon(candidate.Id);
        if (!isUsable)
            icon.Color = s_greyed;
        PortBridge.TexSprite(candidate.Doku, sprite => ItemPicture.Show(icon, sprite, ItemPicture.IsOfItem(candidate.Doku)));
        if (candidate.Secili)
            UiSecimCercevesi.Ayarla(frame.Entity, true);

        Yazi(row.Entity.Rect!, "ad", Plain, candidate.Ad, 124, 12, 324, 48, TextAlign.Left | TextAlign.Middle, isUsable ? Color.White : s_note);
        if (candidate.Alt.Length > 0)
            Yazi(row.Entity.Rect!, "alt", Plain, candidate.Alt, 124, 60, 324, 46, TextAlign.Left | TextAlign.Middle, s_note);
    }

    private void AddFoot(RectNode panel, int count)
    {
        // English takes the singular for 1 only, so an empty list reads "0 options"; the Turkish
        // word is the same after any number.
        var options = count.ToString(CultureInfo.InvariantCulture) + MobilPencereDuzen.Dil(count == 1 ? " option" : " options", " seçenek");
        Yazi(panel, "sayi", Plain, options, 48, 662, 400, 71, TextAlign.Left | TextAlign.Middle, s_hint);
        // A value of 0 means that the slot holds nothing, so there is nothing to empty and the
        // button is left out.
        if (COffline2622Genie.MobilYuvaDeger25(_yuva) == 0)
            return;
        var model = MobilPencereDuzen.Bul(_w.Entity, "btn_sifirla");
        var empty = Kopya(panel, "bosalt", Resimli(model), 662, 662, 330, 71);
        Press(empty, () => Choose(0));
        Yazi(empty.Entity.Rect!, "metin", MobilPencereDuzen.Yazi(model), MobilPencereDuzen.Dil("Empty the slot", "Yuvayı boşalt"), 0, 0, 330, 71, TextAlign.Center | TextAlign.Middle);
    }

    /// <summary>
    /// Id 0 empties the slot. The window needs no message about the change, since MobilGenieYuva
    /// reads the slot's value again in each frame.
    /// </summary>
    private void Choose(uint id)
    {
        COffline2622Genie.MobilYuvaKoy25(_yuva, id);
        Entity.Destroy();
    }
}
