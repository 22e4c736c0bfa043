using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// What can be changed into what, and what came of it.
public sealed partial class CUICrossExchange25
{
    /// <summary>The feature's number, and its bit in the server's mask.</summary>
    public const byte SYS = 14;

    /// <inheritdoc cref="SYS"/>
    public const int BIT = 13;

    private const byte Items = 1, Convert = 2;
    private const byte Converted = 1;
    private const int OwnTime = 1;

    private readonly List<Kayit> m_L = []; // In the server's order
    private bool m_bListe; // The list has come
    private uint m_dwCash, m_dwTC; // What it costs, and what the player has
    private int m_iOran = 100; // How often it succeeds, in percent

    [MobileFeature(SYS)]
    public static void Recv(byte op, Packet packet)
    {
        if (op == Items)
            s_p?.TakeItems(R8(packet), packet);
        else if (op == Convert)
            TakeResult(R8(packet), packet);
    }

    private void TakeItems(int result, Packet packet)
    {
        var (slot, number) = (Secili?.Yuva ?? -1, Secili?.Esya ?? 0);
        m_L.Clear();
        m_bListe = true;
        if (result == MobileResult.Done)
        {
            (m_dwCash, m_iOran) = (R32(packet), R8(packet));
            m_dwTC = R32(packet);
            for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
                m_L.Add(Kayit.From(packet));
        }
        var again = m_L.FindIndex(one => one.Yuva == slot && one.Esya == number);
        if (again < 0)
        {
            m_iHedef = 0;
            m_bCesit = false;
        }
        m_iSec = again;
        m_iSayfa = Math.Min(m_iSayfa, PagesOf(m_bCesit ? m_L[again].Hedefler.Count : m_L.Count) - 1);
        Ciz();
        if (result != MobileResult.Done)
            Txt(this, "txt_bilgi", Rc(result));
    }

    private static void TakeResult(int result, Packet packet)
    {
        if (result != MobileResult.Done)
        {
            CMobil25.Box(result, Title, result switch
            {
                MobileResult.NoMoney => Q7Lang.L("Not enough Cash.", "Cash yetersiz."),
                MobileResult.NotFound => Q7Lang.L("The item is no longer in your bag.", "Eşya artık çantanda değil."),
                MobileResult.Unsuitable => Q7Lang.L("This item cannot be converted to that target.", "Bu eşya o hedefe dönüştürülemez."),
                _ => null,
            });
            return;
        }
        var isConverted = R8(packet) == Converted;
        var before = R32(packet);
        var after = R32(packet);
        var (spent, balance) = (R32(packet), R32(packet));
        var text = isConverted
            ? Q7Lang.Fill(Q7Lang.L("{0} converted to {1}.", "{0} → {1} dönüştürüldü."), ItemName(before), ItemName(after))
                + (spent == 0 ? "" : Q7Lang.Fill(Q7Lang.L(" ({0} Cash)", " ({0} cash)"), Num(spent)))
            : Q7Lang.Fill(Q7Lang.L("The conversion failed. {0} was kept, {1} Cash was spent.", "Dönüşüm tutmadı. {0} korundu, {1} cash harcandı."),
                ItemName(before), Num(spent));
        if (isConverted)
            SystemMsg(text);
        else
            CMobil25.Box(result, Title, text);
        if (s_p is not { } panel)
            return;
        panel.m_dwTC = balance;
        if (!panel.IsShown)
            return;
        panel._outcome = text;
        if (isConverted)
            panel.Choose(-1);
        else
            panel.Ciz();
    }

    /// <summary>What an item can become.</summary>
    /// <param name="Esya">Its number.</param>
    /// <param name="Adet">How many.</param>
    /// <param name="Gun">How many days it lasts; 0 for ever.</param>
    /// <param name="Ozellik">What sets it apart.</param>
    private readonly record struct Hedef(uint Esya, int Adet, int Gun, string Ozellik)
    {
        public static Hedef From(Packet packet) => new(R32(packet), R16(packet), R16(packet), Q7Lang.WireToGame(RStr(packet)));
    }

    /// <summary>An item of the bag that can be changed. In English: "record".</summary>
    /// <param name="Yuva">Its slot.</param>
    /// <param name="Esya">Its number.</param>
    /// <param name="Tur">Whether what it becomes has a time of its own.</param>
    /// <param name="Bitis">When its time runs out, in seconds since 1970 (UTC); 0 for never.</param>
    /// <param name="Ozellik">What sets it apart.</param>
    /// <param name="Hedefler">What it can become.</param>
    private sealed record Kayit(int Yuva, uint Esya, int Tur, uint Bitis, string Ozellik, List<Hedef> Hedefler)
    {
        public static Kayit From(Packet packet)
        {
            var slot = R8(packet);
            var number = R32(packet);
            var kind = R8(packet);
            var end = R32(packet);
            var item = new Kayit(slot, number, kind, end, Q7Lang.WireToGame(RStr(packet)), []);
            for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
                item.Hedefler.Add(Hedef.From(packet));
            return item;
        }
    }
}
