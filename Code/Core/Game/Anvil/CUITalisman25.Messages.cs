using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// The server's rules, what came of a try, and the talisman that the player wears.
public sealed partial class CUITalisman25
{
    private const byte Rules = 1, Raise = 2, Worn = 3;
    private const byte Succeeded = 1;
    private const float SecondsUntilBagIsNew = 0.6f;

    private static readonly int[] s_bagSlots = [.. Enumerable.Range(0, CANTA)];

    // By the grade that a talisman has: what a try costs (bedel), and its chance (oran) in percent.
    private readonly List<uint> m_Bedel = [];
    private readonly List<int> m_Oran = [];

    private bool m_bAcik = true; // In English: "open".

    // The highest grade (azami), the one to which failures lead from there on (taban), and what a booster adds (katkı).
    private int m_iAzami = 8, m_iTaban = 5, m_iKatki = 30;
    private int m_iHp = 1, m_iMp; // In percent for each grade
    private uint m_dwArtirici = 811059000, m_dwArtirici2 = 811058000; // In English: "booster".
    private uint m_dwKusanili; // In English: "worn". 0 for none.
    private int m_iKusaniliArti; // Its grade

    [MobileFeature(SYS_TILSIM)]
    public static void Recv(byte op, Packet packet)
    {
        switch (op)
        {
            case Rules:
                s_p?.TakeRules(packet);
                break;
            case Raise:
                TakeResult(R8(packet), packet);
                break;
            case Worn:
                s_p?.TakeWorn(R32(packet), R8(packet), R8(packet));
                break;
        }
    }

    private void TakeRules(Packet packet)
    {
        m_bAcik = R8(packet) != 0;
        m_iAzami = R8(packet);
        m_iTaban = R8(packet);
        m_dwArtirici = R32(packet);
        m_dwArtirici2 = R32(packet);
        m_iKatki = R8(packet);
        m_iHp = R8(packet);
        m_iMp = R8(packet);
        R8(packet);
        m_Bedel.Clear();
        m_Oran.Clear();
        for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
        {
            m_Bedel.Add(R32(packet));
            m_Oran.Add(R8(packet));
        }
        Etkin("btn_yukselt", m_bAcik);
        if (m_bAcik)
            Ciz();
        else
            Txt(this, "txt_bilgi", Rc(MobileResult.Closed));
    }

    private static void TakeResult(int result, Packet packet)
    {
        if (result != MobileResult.Done)
        {
            CMobil25.Box(result, Title, result switch
            {
                MobileResult.NotAtNpc => Q7Lang.L("Talk to the Blacksmith (Tumbel) and stay next to him.", "Demirci Tumbel ile konuş ve yanında kal."),
                MobileResult.NotFound => Q7Lang.L("Item or booster not found.", "Eşya ya da artırıcı bulunamadı."),
                MobileResult.LimitReached => Q7Lang.L("Already at the top grade.", "Zaten en üst derecede."),
                MobileResult.Unsuitable => Q7Lang.L("This is not a talisman or it has no higher grade.", "Bu bir tılsım değil ya da üst türevi yok."),
                _ => null,
            });
            return;
        }
        var hasSucceeded = R8(packet) == Succeeded;
        R32(packet);
        var item = R32(packet);
        var before = R8(packet);
        var after = R8(packet);
        var cost = R32(packet);
        var text = Q7Lang.Fill(hasSucceeded
            ? Q7Lang.L("Success: +{0} → +{1} ({2} Crell).", "Başarılı: +{0} → +{1} ({2} Crell).")
            : Q7Lang.L("Failed: +{0} → +{1} ({2} Crell).", "Başarısız: +{0} → +{1} ({2} Crell)."), before, after, Num(cost));
        if (s_p is { IsShown: true } panel)
            panel.Show(text, item, after);
        SystemMsg(Q7Lang.L("Talisman: ", "Tılsım: ") + text);
    }

    // The talisman stays chosen, so that the next try can follow at once.
    private void Show(string text, uint item, int grade)
    {
        ShowResult(item);
        m_bArtirici = false;
        if (m_bKusanili)
            (m_dwKusanili, m_iKusaniliArti) = (item, grade);
        Sec(m_bKusanili || Array.FindIndex(s_bagSlots, slot => EsyaNo(Canta(slot)) == item) is not (>= 0 and var found) ? null : found);
        Txt(this, "txt_bilgi", text);
        _outcome = text + "\n";
        Ciz();
        SonraCiz(SecondsUntilBagIsNew);
        Send(SYS_TILSIM, Worn);
    }

    private void TakeWorn(uint item, int grade, int health)
    {
        (m_dwKusanili, m_iKusaniliArti) = (item, grade);
        m_bKusanili &= item != 0;
        if (grade > 0)
            m_iHp = Math.Max(m_iHp, health / grade);
        Ciz();
    }
}
