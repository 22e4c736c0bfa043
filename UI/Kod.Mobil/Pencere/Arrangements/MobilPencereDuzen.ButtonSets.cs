/*
 * Builds or rearranges buttons in three windows, taking places and sizes from buttons that already
 * stand there. CaprazDugme copies a button through NewSwap, which strips the copy and gives it its
 * own action, sign and word. The other two measure first, work out columns from that, and hand
 * each button to YazisizDugme with its caption. Each of the three checks whether its work is
 * already in place, so it can be called again for the same window.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// The buttons of three windows, built as a whole.
public static partial class MobilPencereDuzen
{
    /// <summary>Puts a button into the bag that opens the exchange of items for others of their kind. In English: "swap button".</summary>
    public static void CaprazDugme(UiWindow w)
    {
        const string name = "mobil_capraz";
        if (Bul(w.Entity, "btn_extra") is not { Parent: { } parent } extra)
            return;
        if (parent.Child(name) is not { } swap)
        {
            // The new button is a copy of this one, so without it nothing is moved.
            if (Bul(w.Entity, "btn_item_arrangement") is not { } model)
                return;
            swap = NewSwap(model, parent, name);
            // Measured before either button moves: the new one takes over this place and the old
            // one goes 8 to the right of it. With a box at 100 that is 80 wide, the old one ends
            // up at 188.
            var box = Yer(extra, w.Entity);
            KutuCocuklu(swap, w.Entity, box.X, box.Y, box.Width, box.Height);
            KutuCocuklu(extra, w.Entity, box.X + box.Width + 8, box.Y, box.Width, box.Height);
            ToFront(swap);
        }
    }

    /// <summary>Puts the three buttons of a siege's application side by side. In English: "siege application's buttons".</summary>
    public static void KusatmaBasvuruDugmeleri(UiWindow w)
    {
        const float edge = 14;
        const float gap = 8;
        if (Bul(w.Entity, "btn_application") is not { } apply || Bul(w.Entity, "btn_application_cancel") is not { } cancel || Bul(w.Entity, "btn_castlekeep") is not { } keep)
            return;
        // Read before anything is moved, as all three take over the first one's y and height.
        var first = Yer(apply, w.Entity);
        var second = Yer(cancel, w.Entity);
        // Buttons that share a column differ by at most 1 in x. If both neighbouring pairs are
        // apart, the row is already made.
        if (Math.Abs(first.X - second.X) > 1 && Math.Abs(second.X - Yer(keep, w.Entity).X) > 1)
            return;
        // A window 404 wide leaves 404 - 44 = 360, so 120 for each: they start at 14, 142 and 270,
        // and the last ends at 390, again 14 from the edge.
        var width = (w.Rect.Rect.Width - 2 * (edge + gap)) / 3;
        Put(0, apply, Dil("Apply", "Başvur"));
        Put(1, cancel, Dil("Cancel", "İptal et"));
        Put(2, keep, Dil("Defenders", "Savunanlar"));

        void Put(int i, Entity node, string caption) => YazisizDugme(w, node, edge + i * (width + gap), first.Y, width, first.Height, caption);
    }

    /// <summary>Puts the commands of a clan's leader between those that every member has. In English: "clan's buttons".</summary>
    public static void KlanDugmeleri(UiWindow w)
    {
        // The order counts: the first four give the columns 0 to 3, the fifth the height of the
        // lower row. If one is missing the indices would no longer fit, so nothing is laid out.
        string[] known = ["btn_clan_refresh", "btn_clan_admit", "btn_Clan_party", "btn_clan_appoint", "btn_clan_remove"];
        var found = known.Select(name => Bul(w.Entity, name)).OfType<Entity>().ToArray();
        if (found.Length < known.Length)
            return;
        var boxes = found.Select(node => Yer(node, w.Entity)).ToArray();
        var lower = boxes[4].Y;
        // The new row lies as far above the first button as the lower row lies below it. At 500
        // and 550 with a height of 40 the pitch is 50 and the row goes to 450. Were the lower row
        // at 530, the rows would overlap, so the pitch becomes 40 + 12 and the row goes to 448.
        var pitch = boxes[0].Height > lower - boxes[0].Y ? boxes[0].Height + 12 : lower - boxes[0].Y;
        var upper = boxes[0].Y - pitch;
        foreach (var node in found)
            MobilPasifSoluk.Kur(node.Rect);
        MobilPasifSoluk.Kur(Bul(w.Entity, "btn_clan_whisper")?.Rect);
        Put("btn_clan_transfer", 0, upper, Dil("Hand over", "Liderliği devret"));
        Put("btn_clan_notice", 1, upper, Dil("Write notice", "Duyuru yaz"));
        Put("btn_clan_memo", 2, upper, Dil("Write note", "Not yaz"));
        Put("btn_clan_union", 3, upper, Dil("Alliance", "İttifak"));
        Put("btn_clan_save", 2, lower, Dil("Clan points", "Klan puanı"));
        Put("btn_clan_ladder_point", 3, lower, Dil("Ranking", "Sıralama"));

        void Put(string name, int column, float y, string caption)
        {
            if (Bul(w.Entity, name) is not { } node)
                return;
            MobilPasifSoluk.Kur(node.Rect);
            var (target, now) = (boxes[column], Yer(node, w.Entity));
            // A button is built again only if it is off its place by more than 1 or has no caption
            // yet.
            var stands = Math.Abs(now.X - target.X) <= 1 && Math.Abs(now.Y - y) <= 1 && Math.Abs(now.Width - target.Width) <= 1;
            if (!stands || node.Child(CaptionName) == null)
                YazisizDugme(w, node, target.X, y, target.Width, target.Height, caption);
        }
    }

    private static Entity NewSwap(Entity model, Entity parent, string name)
    {
        var swap = model.Clone(parent, name);
        // The copy brings along the components of its model, so these are taken off, children
        // included, before it gets an action of its own.
        RemoveAll<MobilRefAction>(swap);
        RemoveAll<UiNodeMeta>(swap);
        RemoveAll<MobilRefIz>(swap);
        // Held by the handler below, so it lasts as long as the button does. The action toggles,
        // and a second tap in quick succession would undo the first.
        var taps = new DoubleClicks();
        swap.GetOrAdd<GuiButton>().Clicked.Add(() =>
        {
            if (!taps.IsSecond(swap))
                CUICrossExchange25.Toggle25();
        });
        if (swap.Child("sign") is { Rect: { } sign })
        {
            // Above the word
            (sign.AnchorMin, sign.AnchorMax) = (new Vector2(0.15f, 0.42f), new Vector2(0.85f, 0.95f));
            (sign.Pos, sign.Size) = (default, default);
        }

        var text = NewCaption(swap, CaptionName, 0, new Color32(255, 214, 90, 255));
        // The word gets the lower 0.4 of the button and the sign begins at 0.42, so the two don't
        // touch: at a height of 80 the word ends at 32 and the sign starts at 33.6.
        text.Entity.Rect!.AnchorMax = new Vector2(1, 0.4f);
        text.Align = TextAlign.Center | TextAlign.Bottom;
        text.AutoSize = true;
        text.AutoMin = 13;
        text.AutoMax = 26;
        text.Bits = FontBits.Bold;
        text.Entity.Add<UiYaziIz>().muaf = true;
        MobilYaziSerbest.Kur(text.Entity);
        var outline = text.Entity.Add<GuiOutline>();
        (outline.Color, outline.Distance) = (Color.Black, new Vector2(1, -1));
        text.Text = Dil("Swap", "Takas");
        return swap;
    }

    private static void RemoveAll<T>(Entity node) where T : Component
    {
        // Collects first and destroys afterwards, so the tree isn't changed while it is being
        // searched.
        List<T> found = [];
        node.All(found, inactive: true);
        foreach (var component in found)
            component.Destroy();
    }
}
