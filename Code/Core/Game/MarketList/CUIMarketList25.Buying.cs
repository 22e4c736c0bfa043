using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// How many, and whether at that price.
public sealed partial class CUIMarketList25
{
    // In English: "buy".
    private void SatinAl(Satir s)
    {
        if (s.Adet < 2)
        {
            Onayla(s, 1);
            return;
        }
        COffline2622Prompt.Ask(Baslik, Q7Lang.Fill(Q7Lang.L("How many? (1-{0})", "Kaç adet? (1-{0})"), s.Adet), "1", typed =>
        {
            if (TypedAmount.TryRead(typed, out var count) && count >= 1 && count <= s.Adet)
                Onayla(s, count);
            else
                Txt(this, "txt_bilgi", Rc(MobileResult.Invalid));
        });
    }

    // In English: "confirm".
    private void Onayla(Satir s, int n)
    {
        var question = Q7Lang.L("Buy {0} x {1} from {2} for {3}{4}?", "{2} tezgâhından {0} × {1}, toplam {3}{4} — alınsın mı?");
        COffline2622Prompt.Choose(Baslik, Q7Lang.Fill(question, n, ItemName(s.Esya), s.Satici, Num((long)s.Fiyat * n), s.Tc ? " TC" : " Crell"),
            () => BuyAsAsked(s, n), null);
    }

    // The list may have come anew behind the question. The request has no price, so the server would take the one that shows now.
    private void BuyAsAsked(Satir asked, int count)
    {
        if (m_Ham.Exists(row => row with { Adet = asked.Adet, AcikSn = asked.AcikSn, Premium = asked.Premium } == asked))
            Send(SYS_PAZAR, Purchase, new Body().U16(asked.Tezgah).U8(asked.Yuva).U32(asked.Esya).U16(count));
        else if (m_Ham.Exists(row => (row.Tezgah, row.Yuva, row.Esya) == (asked.Tezgah, asked.Yuva, asked.Esya)))
            CMobil25.Box(MobileResult.NotFound, Title, Q7Lang.L("The price has changed. Nothing was bought.", "Fiyat değişti. Bir şey alınmadı."));
        else
            CMobil25.Box(MobileResult.NotFound, Title, Q7Lang.L("This offer is no longer on the list. Nothing was bought.", "Bu teklif artık listede yok. Bir şey alınmadı."));
    }
}
