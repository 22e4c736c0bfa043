/*
 * Gives the item card its ground, decides which of its buttons show and what the action button
 * says, and sets the buttons in a row. PlaceCard calls KartZemin first, then KartDugmeleri with
 * the id of the window that owns the card. That id, the price lookups and the side an item lies on
 * pick the caption; without one the action button is hidden. Captions have to be written before
 * they are fitted, and buttons switched before they are laid out, as only active ones get a place.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// The card's ground and buttons.
public static partial class MobilRefYerlesim
{
    private const string CardGround = "mobil_kart_opak", GroundAtlas = "ui_sistem", GroundSprite = "img_back2";
    private const string Inventory = "re_inventory", Shop = "re_transaction", LootList = "mobil_loots", OtherStall = "re_tradeitemdisplay", VisitedStall = "re_tradebuyinventory";
    private const float ButtonGap = 16, CaptionRoom = 16, CaptionSize = 32, LargestCaption = 40, SmallestCaption = 20;

    // Storages, and windows that have buttons of their own.
    private static readonly string[] s_storages = ["re_warehouse", "re_cash_warehouse", "mobil_cbank"];
    /// <summary>
    /// Here the close button is hidden as well, not just the action button.
    /// </summary>
    private static readonly string[] s_withoutButtons = ["re_rightclickexchange", "mobil_cross", "re_itemexchange"];

    // Their items are there to be looked at.
    private static readonly string[] s_shownOnly = 
    [
        "re_quest_viewer", "re_quest_requital", "re_mailsystem", "re_mail_read", "re_itemlist", "re_targetinfo", "re_search_monster_drop", "co_combinationmethod_us",
        "re_character_seal_tooltip", VisitedStall,
    ];

    /// <summary>
    /// Scratch list shared by KartDugmeleri and FitCaptions; each empties it after use, so it keeps
    /// no texts of a card beyond the call.
    /// </summary>
    private static readonly List<GuiText> s_captions = [];

    /// <summary>The card's ground, in front of all windows. In English: "card's ground".</summary>
    private static void KartZemin(RectNode rt)
    {
        var card = rt.Entity;
        card.GetOrAdd<MobilKartUstte>().Uygula();
        MobilYaziSerbest.Kur(card);
        if (card.Child(CardGround) is not null)
            return;
        // Made once for each card, and as its first child, so that it lies behind the card's other
        // children.
        var ground = new Entity(CardGround, card, rect: true) { SiblingIndex = 0 };
        ground.Rect!.Fill();
        Dress(ground, takesTouches: false);
    }

    // Black until its picture has come.
    private static void Dress(Entity node, bool takesTouches)
    {
        var image = node.Add<GuiImage>();
        image.Color = Color.Black;
        image.Hits = takesTouches;
        UiAtlasBinder.AtlasSprite(GroundAtlas, GroundSprite, sprite =>
        {
            // The picture can come when the image is already gone, or come empty; the ground then
            // stays as it is.
            if (!sprite || !image)
                return;
            image.Sprite = sprite;
            image.Color = Color.White;
        });
    }

    /// <summary>Names, shows and places the card's buttons, and writes the price.</summary>
    /// <param name="rt">The card.</param>
    /// <param name="ownerId">The window around it, empty without one.</param>
    private static void KartDugmeleri(RectNode rt, string ownerId)
    {
        // Set back before the early return: PlaceCard adds this height to the card's, and a card
        // without all three buttons must not take room for the price of the card before.
        s_fFiyatPanel82 = 0;
        var card = rt.Entity;
        if (card.Child(ActionButton) is not { } action || card.Child(SellButton) is not { } sell || card.Child(CloseButton) is not { } close)
            return;
        var caption = CaptionFor(card, ownerId, out var price);
        var hasButtons = ownerId != LootList && !s_withoutButtons.Contains(ownerId);
        Switch(action, hasButtons && caption != null);
        Switch(sell, false);
        Switch(close, hasButtons);
        if (caption != null)
        {
            action.All(s_captions, inactive: true);
            foreach (var text in s_captions)
                text.Text = caption;
            s_captions.Clear();
        }
        // From here on the order counts: captions are measured as written above, and the row is
        // built from the buttons that were switched on.
        KartFiyatPaneli82(rt, price);
        FitCaptions(card);
        LayOutButtons(rt);
    }

    // What the action button says, null for none.
    private static string? CaptionFor(Entity card, string ownerId, out string? price)
    {
        price = null;
        // A price does not settle the caption: in the own stall the rules further down still
        // choose it.
        if (ownerId == Stall && TezgahFiyat80(out var count, out var unit, out var isPremium))
        {
            price = FiyatYazi82(count, unit, isPremium);
        }
        else if (PazarFiyat82(ownerId, out count, out unit, out isPremium))
        {
            price = FiyatYazi82(count, unit, isPremium);
            // Only with a price can be bought here. Without one this window falls through to the
            // last case, where s_shownOnly gives it no caption.
            if (ownerId == VisitedStall)
                return Dil("Buy", "Satın al");
        }
        // An item being placed goes before the rules of the window; an action other than these two
        // gives no caption at all, rather than that of the window.
        if (Placing(card) is { } placing)
            return placing switch { PlacingAction.Place => Dil("Place", "Koy"), PlacingAction.TakeBack => Dil("Take back", "Geri al"), _ => null };
        if (s_storages.Contains(ownerId))
            return DepoTarafi(card) switch { 0 => Dil("Withdraw", "Çek"), 1 => Dil("Deposit", "Yatır"), _ => null };
        // The other stall is matched by the start of its id, so ids with something appended count
        // too.
        if (s_withoutButtons.Contains(ownerId) || ownerId.StartsWith(OtherStall, StringComparison.Ordinal))
            return null;
        return ownerId switch
        {
            "re_rental_board" => Dil("Rent", "Kirala"),
            "re_buystoreinven" => Dil("Sell", "Sat"),
            "re_buystorefind" => Dil("Choose", "Seç"),
            "re_buystoreindex" => Dil("Take back", "Geri al"),
            Shop => DukkanTarafi(card) switch { 0 => Dil("Buy", "Satın al"), 1 => Dil("Sell", "Sat"), _ => Dil("Equip", "Kuşan") },
            Inventory => EnvanterEylemi(card) switch
            {
                CUIInventory.MOBIL_KART_KUSAN25 => Dil("Equip", "Kuşan"),
                CUIInventory.MOBIL_KART_CIKAR25 => Dil("Unequip", "Çıkar"),
                CUIInventory.MOBIL_KART_KULLAN25 => Dil("Use", "Kullan"),
                _ => null,
            },
            // A picture of an item is no item that could be worn.
            _ => (ChosenIn(OwnerOf(card)) != null || PortBridge.Current?.TapSelIcon != null) && !s_shownOnly.Contains(ownerId) ? Dil("Equip", "Kuşan") : null,
        };
    }

    private static void Switch(Entity button, bool on)
    {
        if (button.Active != on)
            button.Active = on;
    }

    /// <summary>
    /// Relies on KartDugmeleri having found all three buttons; hidden ones are fitted as well.
    /// </summary>
    private static void FitCaptions(Entity card)
    {
        foreach (var name in s_cardButtons)
        {
            var button = card.Child(name)!;
            button.All(s_captions, inactive: true);
            foreach (var text in s_captions)
            {
                text.Entity.GetOrAdd<MobilYaziSerbest>(); // a long card shows smaller, and its captions stay readable all the same
                // A size between 32 and 40 is kept as the start, any other begins at 32. So a
                // caption once squeezed to 20 starts from 32 again when a shorter one follows.
                // With room for 100, a caption that needs 160 at size 32 gets 20.
                Sigdir(text, button.Rect!.Rect.Width - CaptionRoom, text.Size is > CaptionSize and < LargestCaption ? text.Size : CaptionSize, SmallestCaption);
                text.Align = TextAlign.Center | TextAlign.Middle;
            }
            s_captions.Clear();
        }
    }

    // In a row in the middle, all as wide as the first.
    private static void LayOutButtons(RectNode card)
    {
        var shown = s_cardButtons.Select(name => card.Entity.Child(name)!).Where(static button => button.Active).ToArray();
        if (shown.Length == 0)
            return;
        var (around, width) = (card.Rect.Width, shown[0].Rect!.Rect.Width);
        // In a card 520 wide, two buttons of 150 start at (520 - 300 - 16) / 2 = 102 and at 102 +
        // 150 + 16 = 268.
        var left = (around - shown.Length * width - (shown.Length - 1) * ButtonGap) / 2;
        foreach (var button in shown)
        {
            var rect = button.Rect!;
            // Pos counts from the anchor to the pivot, not from the card's left edge. With both at
            // 0.5, the lefts 102 and 268 from above become -83 and 83.
            var x = left + rect.Rect.Width * rect.Pivot.X - around * rect.AnchorMin.X;
            if (Math.Abs(rect.Pos.X - x) > BoxTolerance)
                rect.Pos = rect.Pos with { X = x };
            left += width + ButtonGap;
        }
    }

    // In English: "language".
    private static string Dil(string en, string tr) => MobilPencereDuzen.Dil(en, tr);
}
