using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// What is asked of the server, and its answers.
public sealed partial class CUIMarketList25
{
    private const byte List = 1, Purchase = 2, Past = 3;
    private const int LongestSearch = 40, MostKinds = 50;

    [MobileFeature(SYS_PAZAR)]
    public static void Recv(byte op, Packet pkt)
    {
        switch (op)
        {
            case List:
                s_p?.TakePage(R8(pkt), pkt);
                break;
            case Purchase:
                TakePurchase(R8(pkt), pkt);
                break;
            case Past:
                s_p?.TakePast(R8(pkt), pkt);
                break;
        }
    }

    /// <summary>The base numbers of the first items with a text in their names. In English: "Turkish search".</summary>
    public static List<uint> TurkceAra(string? sz, int iMax)
    {
        if (string.IsNullOrEmpty(sz) || CGameBase.s_pTbl_Items_Basic is not { } items)
            return [];
        return [.. items.m_Datas.OrderBy(row => row.Key).Where(row => Q7Lang.Finds(row.Value.szName, sz.Trim()))
            .Select(row => CGameBase.BaseNumber(row.Key)).Take(iMax)];
    }

    /// <summary>Asks for a page. In English: "ask for".</summary>
    public void Iste(int iSayfa)
    {
        var found = TurkceAra(m_szAra, MostKinds);
        var body = new Body().U8(m_iKat).U8(0).U8(m_iSira).U8(m_bAzalan ? 1 : 0).U16(Math.Max(0, iSayfa))
            .Str(found.Count > 0 ? "" : m_szAra, LongestSearch).U8(found.Count);
        found.ForEach(item => body.U32(item));
        _staysInPlace = false;
        Send(SYS_PAZAR, List, body);
        Txt(this, "txt_bilgi", Q7Lang.L("Loading...", "Yükleniyor..."));
    }

    // After a purchase the player looks on from where he was.
    private void Renew()
    {
        Iste(m_iSayfa);
        _staysInPlace = !m_bGecmisKipi;
    }

    private void TakePage(int result, Packet pkt)
    {
        var (isFromBehind, staysInPlace) = (m_bAltSonaGit, _staysInPlace);
        m_bAltSonaGit = _staysInPlace = false; // also when the page is refused, or the next one would begin at its end
        if (result != MobileResult.Done)
        {
            Txt(this, "txt_bilgi", Rc(result));
            if (result != MobileResult.TooFast)
                Box(result);
            return;
        }
        m_iSayfa = R16(pkt);
        m_iSayfaSay = R16(pkt);
        m_dwToplam = R32(pkt);
        m_Ham.Clear();
        for (var left = R8(pkt); left > 0 && pkt.rpos < pkt.size; left--)
            m_Ham.Add(Satir.From(pkt));
        Suz();
        m_bGecmisKipi = false;
        if (!staysInPlace)
            m_Rows?.Basa();
        m_iAlt = isFromBehind ? Parts - 1 : staysInPlace ? Math.Min(m_iAlt, Parts - 1) : 0;
        Ciz();
    }

    private static void TakePurchase(int result, Packet pkt)
    {
        var (owner, slot) = (R16(pkt), R8(pkt));
        var (item, count, left) = (R32(pkt), R16(pkt), R16(pkt));
        if (result != MobileResult.Done)
        {
            CMobil25.Box(result, Title, result switch
            {
                MobileResult.NoMoney when s_p?.m_Ham.Exists(row => row.Tezgah == owner && row.Yuva == slot && row.Tc) == true => Q7Lang.L("Not enough TC.", "TC yetersiz."),
                8 => Q7Lang.L("The stall closed or the item was sold.", "Tezgâh kapandı ya da eşya satıldı."),
                11 => Q7Lang.L("You cannot buy from your own account's stall.", "Kendi hesabının tezgâhından alamazsın."),
                12 => Q7Lang.L("The stall does not have that many.", "Tezgâhta o kadar yok."),
                13 => Q7Lang.L("The purchase was refused.", "Satın alma reddedildi."),
                _ => null,
            });
            s_p?.Renew();
            return;
        }
        SystemMsg(Q7Lang.Fill(Q7Lang.L("Bought {0} x {1}.", "{1} × {0} satın alındı."), count, ItemName(item)));
        CGameProcedure.s_pProcMain?.m_pUIInventory.Settle(); // what came does not tell whether it is bound
        if (s_p is not { } panel)
            return;
        panel.ShowBalance();
        panel.Renew();
        panel.Txt(panel, "txt_bilgi", Q7Lang.L("Bought. Left on the stall: ", "Satın alındı. Tezgâhta kalan: ") + left);
    }

    private void TakePast(int result, Packet pkt)
    {
        if (result != MobileResult.Done)
        {
            Box(result);
            return;
        }
        _deals.Clear();
        for (var left = R8(pkt); left > 0 && pkt.rpos < pkt.size; left--)
            _deals.Add(Gecmis.From(pkt));
        Suz();
        m_iAlt = 0;
        m_bGecmisKipi = true;
        Ciz();
    }

    /// <summary>A slot of an open stall. In English: "row".</summary>
    /// <param name="Tezgah">The stall's number.</param>
    /// <param name="Yuva">The slot.</param>
    /// <param name="Satici">Who sells.</param>
    /// <param name="Esya">The item's number.</param>
    /// <param name="Arti">Its grade, 0 when the server tells none.</param>
    /// <param name="Adet">How many there are.</param>
    /// <param name="Fiyat">What one costs.</param>
    /// <param name="Tc">Whether it is paid for in the premium currency.</param>
    /// <param name="AcikSn">The seconds that the stall stays open, 0 when nobody knows.</param>
    /// <param name="Premium">Whether the seller has a star.</param>
    private readonly record struct Satir(ushort Tezgah, byte Yuva, string Satici, uint Esya, byte Arti, ushort Adet, uint Fiyat, bool Tc, uint AcikSn, bool Premium)
    {
        public static Satir From(Packet pkt) => new(
            R16(pkt), R8(pkt), Q7Lang.WireToGame(RStr(pkt)), R32(pkt), R8(pkt), R16(pkt), R32(pkt), R8(pkt) == 1, R32(pkt), R8(pkt) == 1);
    }

    /// <summary>A purchase or sale of the player. In English: "past".</summary>
    /// <param name="Yon">1 when the player bought. In English: "direction".</param>
    /// <param name="Karsi">The other's name.</param>
    /// <param name="Esya">The item's number.</param>
    /// <param name="Adet">How many.</param>
    /// <param name="Fiyat">What one cost.</param>
    /// <param name="Tc">Whether it was paid for in the premium currency.</param>
    /// <param name="Zaman">When, in seconds since 1970.</param>
    private readonly record struct Gecmis(byte Yon, string Karsi, uint Esya, ushort Adet, uint Fiyat, bool Tc, uint Zaman)
    {
        public static Gecmis From(Packet pkt) =>
            new(R8(pkt), Q7Lang.WireToGame(RStr(pkt)), R32(pkt), R16(pkt), R32(pkt), R8(pkt) == 1, R32(pkt));
    }
}
