/*
 * Shows the chosen item's name, picture, price and selling hint. TellChoice gathers all that these
 * texts depend on into one Choice, compares it with the one told last and writes only when they
 * differ. PresentChoice takes the cart first and the tapped item only while the cart is empty.
 * UpdateCart25 writes over some of these texts, so it resets _told.
 */
namespace Velquor.Core;

// What the shop for fingers tells of the chosen items.
public sealed partial class CUITransactionDlg
{
    // What the texts were written for.
    private Choice _told;

    private readonly record struct Choice(__IconItemSkill? Item, int Count, int Entries, int Total, bool IsWare, bool IsMulti, int Language);

    private void TellChoice()
    {
        CMobilVeri25.YerliSecili(this, MultiButton, m_bMobilCoklu25);
        var choice = PresentChoice();
        // PresentChoice gives a Count of at least 1, so a _told reset to default, with Count 0,
        // never equals it and the texts are written again.
        if (choice == _told)
            return;
        _told = choice;
        var name = choice.Item == null ? "" : GetItemName(choice.Item);
        // Outside multi mode the name stands for the whole cart: three entries give the shown
        // item's name and " +2".
        if (!choice.IsMulti && choice.Entries > 1)
            name += $" +{choice.Entries - 1}";
        CMobilVeri25.DizgiYaz(this, ChosenName, name);
        ShowPicture(choice.Entries > 0 ? null : choice.Item);
        COffline2622Window.Text(m_pBaseBuy25, "text_totalpoint", choice.Item == null ? "" : Q7Lang.Number(PriceOf(choice)));
        COffline2622Window.Text(m_pBaseSell25, "text_information", SellHint(choice));
    }

    // What the cart holds has its icon in that place.
    private void ShowPicture(__IconItemSkill? item)
    {
        var picture = COfflineUI.Find<CQ7UIImage>(this, ChosenPicture);
        picture?.SetVisible(item != null);
        if (item == null)
            return;
        picture?.SetTex(item.szIconFN);
        picture?.SetUVRect(0, 0, __IconItemSkill.IconExtent, __IconItemSkill.IconExtent);
    }

    // The cart before what was tapped; of several that are sold the last one.
    private Choice PresentChoice()
    {
        var entries = MAX_CART25 - FreeCartSlotCount25();
        if (entries == 0)
        {
            var tapped = Tapped();
            return new Choice(tapped?.Item, Math.Max(1, tapped?.Item.iCount ?? 1), 0, 0, tapped?.IsWare == true, m_bMobilCoklu25, Q7Lang.Current);
        }
        // Needs the return above: in an empty cart FindLastIndex gives -1, which is no valid
        // index.
        var shown = m_Cart25[m_bMobilCoklu25 ? Array.FindLastIndex(m_Cart25, static entry => entry != null) : FirstEntry]!;
        return new Choice(shown.Item, Math.Max(1, shown.Count), entries, CartTotal25(), !m_bSellMode25, m_bMobilCoklu25, Q7Lang.Current);
    }

    /// <summary>
    /// The item must not be null unless the cart's total is used. A ware is priced for one piece, a
    /// bag item for its whole count; in multi mode the total stands in the hint instead.
    /// </summary>
    private long PriceOf(Choice choice)
    {
        if (choice.Entries > 0 && !choice.IsMulti)
            return choice.Total;
        return choice.IsWare ? BuyPrice(choice.Item!, 1) : SellPrice(choice.Item!, choice.Count);
    }

    private static string SellHint(Choice choice)
    {
        if (!choice.IsMulti)
        {
            return Q7Lang.L("Tap an item in the bag to sell it · several items: “Multi select”",
                "Satmak için çantadaki eşyaya dokun · birden çok eşya için “Çoklu seç”");
        }
        return choice.Entries > 0
            ? Q7Lang.Fill(Q7Lang.L("Selected: {0} item(s) · Total {1} Crell", "Seçili: {0} eşya · Toplam {1} Crell"), choice.Entries, Q7Lang.Number(choice.Total))
            : Q7Lang.L("Tap the items you want to sell. Then “Sell all”.", "Satmak istediğin eşyalara dokun. Sonra “Hepsini sat”.");
    }
}
