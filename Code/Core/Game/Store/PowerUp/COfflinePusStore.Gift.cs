/*
 * Draws the pop-up that offers one entry as a present and hands the request to the host. AskGift
 * keeps the entry, the name field and the status line; SendGift reads them, then either writes the
 * reason for a refusal into the status line or calls HostGift. ClosePopup clears the field and the
 * line but not the entry.
 */
using Entry = Velquor.Core.CUIShoppingMall.OfflineStoreEntry;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Core;

// A present for another character. What becomes of it the server only tells in the chat.
public sealed partial class COfflinePusStore
{
    private const uint TitleBar = 0xFF494B35, QuestionBar = 0xFF333331, FieldEdge = 0xFF919191, Title = 0xFFE6E6D8;

    private Entry? m_GiftEntry;
    private CQ7UIEdit? m_pGiftName;
    private CQ7UIString? m_pGiftStatus;

    public void AskGift(Entry e)
    {
        const int longestName = 20;
        // Popup first closes the former pop-up, which empties m_Asked and both gift controls, so
        // all of them are set after this call.
        var (x, y) = Popup("popup_buy");
        (m_GiftEntry, m_Asked) = (e, One(e));
        Fill(m_pPop, TitleBar, x + 12, y + 9, 110, 26);
        PopTxt("Gift", x + 18, y + 12, 104, 20, 13, Title, LEFT);
        Fill(m_pPop, QuestionBar, x + 110, y + 316, 284, 20);
        PopTxt(Q7Lang.L("Would you like to send the item as a gift?", "Bu ürünü hediye olarak göndermek ister misin?"),
            x + 60, y + 317, 384, 18, 12, LightGrey, CENTER);
        OfferRow(e, x, y);
        var (tc, tl) = Totals(m_Asked);
        // An unknown balance comes as -1 and is shown as 0 here.
        PaymentInfo(x, y, tc, tl, Math.Max(0, Balance()), Math.Max(0, BalanceTL()), isGift: true);

        Fill(m_pPop, FieldEdge, x + 238, y + 282, 141, 21);
        Fill(m_pPop, LineColor.White, x + 239, y + 283, 139, 19);
        m_pGiftName = MakeEdit(m_pPop, x + 241, y + 284, 134, 17, "edit_pus_gift");
        m_pGiftName?.SetMaxString(longestName);
        m_pGiftName?.SetFocus();
        // Starts empty, so that a refusal can be written later without drawing the pop-up again
        // and losing the typed name.
        m_pGiftStatus = PopTxt("", x + 20, y + 303, 464, 16, 11, Warning, CENTER);
        PopHit(x + 466, y + 12.3f, CloseWidth, CloseHeight, ClosePopup);
        PopHit(x + 205, y + 344, ButtonWidth, ButtonHeight, SendGift);
        PopHit(x + 253.9f, y + 344, ButtonWidth, ButtonHeight, ClosePopup);
    }

    public void SendGift()
    {
        if (m_GiftEntry is not { } gift)
            return;
        // Without a name field the name becomes empty and ends in the first branch below.
        var name = m_pGiftName?.GetString().Trim() ?? "";
        var (tc, tl) = Totals(One(gift));
        if (name.Length == 0)
        {
            GiftStatus(Q7Lang.L("Enter the name of the character who will receive the gift.", "Hediyeyi alacak karakterin adını yaz."));
        }
        else if (Refusal(tc, tl, Store.HostGift != null) is { } refusal)
        {
            GiftStatus(refusal);
        }
        else
        {
            // The exclamation mark relies on Refusal, which is told whether HostGift is there,
            // giving a text when it is not.
            Store.HostGift!(gift.PriceType, (uint)gift.CatalogId, name);
            Message(Q7Lang.L($"Your gift request has been sent to {name}.\nThe result is shown in the chat window.",
                $"Hediye isteğin gönderildi: {name}\nSonuç sohbet penceresinde yazar."), error: false);
        }
    }

    private void GiftStatus(string? text) => m_pGiftStatus?.SetString(text);
}
