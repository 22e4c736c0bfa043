/*
 * Words the price of an item on a stall and shows it in a panel that hangs below the item's card.
 * Two lookups yield count, unit price and currency, one for the player's own stall and one for
 * others, and FiyatYazi82 makes text of such values. KartFiyatPaneli82 finds its panel by name
 * among the card's children, builds it when it is missing, and leaves the room it takes in
 * s_fFiyatPanel82.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// What an item on a stall costs, in a panel below the card.
public static partial class MobilRefYerlesim
{
    private const string PricePanel = "mobil_kart_fiyat82", FormerPrice = "mobil_kart_fiyat", PriceRule = "cizgi", PriceText = "yazi";
    /// <summary>
    /// PriceMargins is the label's insets below and above (8 + 10), PriceSides those at left and
    /// right (20 + 20); change them together with NewPricePanel.
    /// </summary>
    private const float PriceGap = 6, PriceLine = 40, PriceMargins = 18, PriceSides = 40, PriceSize = 30, SmallestPrice = 20;

    private static readonly Color s_priceRule = new Color32(176, 141, 70, 255), s_priceText = new Color32(255, 214, 96, 255);

    /// <summary>The price of what has several as three lines. In English: "price text".</summary>
    /// <param name="adet">How many there are.</param>
    /// <param name="fiyat">What one costs.</param>
    /// <param name="kc">The price is in the premium currency.</param>
    internal static string FiyatYazi82(int adet, int fiyat, bool kc)
    {
        var currency = kc ? " TC" : " Crell";
        var text = Dil("Unit price: ", "Birim fiyat: ") + CMobilRef25.Sayi(fiyat) + currency;
        // Below two, the unit price stands alone. The total is multiplied as long, since 3 at
        // 1,000,000,000 each already exceeds an int.
        return adet < 2 ? text : $"{text}\n{Dil("Quantity: ", "Adet: ")}{CMobilRef25.Sayi(adet)}\n{Dil("Total: ", "Toplam: ")}{CMobilRef25.Sayi((long)fiyat * adet)}{currency}";
    }

    // The price of an item on the player's own stall. In English: "stall's price".
    private static bool TezgahFiyat80(out int adet, out int fiyat, out bool kc)
    {
        // Set first, because the call that fills them is skipped when no icon is tapped or a
        // window is missing.
        adet = fiyat = 0;
        kc = false;
        return PortBridge.Current?.TapSelIcon is { } icon && CGameProcedure.s_pProcMain?.m_pUIOfflineMerchant?.MobilTezgahta80(icon, out adet, out fiyat, out kc) == true;
    }

    // The price of an item on another player's stall. In English: "market price".
    private static bool PazarFiyat82(string ownerId, out int adet, out int fiyat, out bool kc)
    {
        adet = fiyat = 0;
        kc = false;
        if (CGameProcedure.s_pProcMain is not { } main)
            return false;
        var icon = PortBridge.Current?.TapSelIcon;
        // The prefix of the id decides who knows the price: the preview, or else the buying
        // window, which must be visible.
        if (ownerId.StartsWith(OtherStall, StringComparison.Ordinal))
            return main.OnizlemeFiyat82(icon, out adet, out fiyat, out kc, CUIImageTooltipDlg.s_spMobilSon82);
        return icon != null && main.m_pUIMerchantBuy is { m_bVisible: true } stall && stall.MobilFiyat82(icon, out adet, out fiyat, out kc);
    }

    // In English: "card's price panel".
    private static void KartFiyatPaneli82(RectNode kart, string? yazi)
    {
        if (kart.Entity.Child(FormerPrice) is { } former)
            Switch(former, false);
        var panel = kart.Entity.Child(PricePanel);
        if (string.IsNullOrEmpty(yazi))
        {
            if (panel)
                Switch(panel, false);
            return;
        }
        panel ??= NewPricePanel(kart.Entity);
        Switch(panel, true);
        var text = panel.Child(PriceText)!.Get<GuiText>()!;
        text.Text = yazi;
        // Height follows the line breaks: three lines give 3 * 40 + 18 = 138, and 144 with the
        // gap.
        var height = (yazi.Count(static letter => letter == '\n') + 1) * PriceLine + PriceMargins;
        var rect = panel.Rect!;
        // Anchored along the card's lower edge with the pivot on top, so width 0 means as wide as
        // the card, and more lines grow downwards.
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.UnitX;
        rect.Pivot = new Vector2(0.5f, 1);
        rect.Size = new Vector2(0, height);
        rect.Pos = new Vector2(0, -PriceGap);
        Sigdir(text, kart.Rect.Width - PriceSides, PriceSize, SmallestPrice);
        s_fFiyatPanel82 = height + PriceGap;
    }

    private static Entity NewPricePanel(Entity card)
    {
        var panel = new Entity(PricePanel, card, rect: true);
        Dress(panel, takesTouches: true);
        MobilYaziSerbest.Kur(panel);

        var rule = new Entity(PriceRule, panel, rect: true);
        Stretch(rule.Rect!, Vector2.UnitY, new Vector2(12, -3), new Vector2(-12, -1));
        var line = rule.Add<GuiImage>();
        line.Color = s_priceRule;
        line.Hits = false;

        var label = new Entity(PriceText, panel, rect: true);
        Stretch(label.Rect!, Vector2.Zero, new Vector2(20, 8), new Vector2(-20, -10));
        var text = label.Add<GuiText>();
        text.Font = card.Down<GuiText>(inactive: true)?.Font ?? FontFace.Default;
        text.Color = s_priceText;
        text.Align = TextAlign.Left | TextAlign.Midline;
        text.LineGap = 4;
        // No wrapping, as the panel's height counts only the line breaks in the text.
        text.Hits = text.Wrap = false;
        MobilYaziSerbest.Kur(label);
        return panel;
    }

    private static void Stretch(RectNode rect, Vector2 from, Vector2 min, Vector2 max)
    {
        rect.AnchorMin = from;
        rect.AnchorMax = Vector2.One;
        rect.OffsetMin = min;
        rect.OffsetMax = max;
    }
}
