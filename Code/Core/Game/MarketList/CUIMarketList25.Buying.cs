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
            () => Send(SYS_PAZAR, Purchase, new Body().U16(s.Tezgah).U8(s.Yuva).U32(s.Esya).U16(n)), null);
    }
}
