/*
 * Reads the server's two messages about the hourly ranking. Recv chooses by op: a ranking fills
 * the fields and lists of the existing window and ends in Ciz, which draws them, while the rewards
 * become one text. Each read moves the packet on, so the order of reads must match the message.
 */
using System.Text;
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// What the server tells. Order and places are the server's.
public sealed partial class CUIHourlyRank25
{
    /// <summary>
    /// The same codes stand in the requests that Iste and OnSlot send.
    /// </summary>
    private const byte Ranking = 1, Rewards = 2;

    [MobileFeature(SYS_SAATLIK)]
    public static void Recv(byte op, Packet packet)
    {
        // Without a window a ranking is dropped, while rewards can still show in a message box.
        if (op == Ranking)
            s_p?.TakeRanking(packet);
        else if (op == Rewards)
            TakeRewards(packet);
    }

    private void TakeRanking(Packet packet)
    {
        // After any other result nothing more is read, and the earlier lists stay.
        var result = R8(packet);
        if (result != MobileResult.Done)
        {
            Txt(this, "txt_baslik", Rc(result));
            return;
        }
        (m_iHangisi, m_bEtkin) = (R8(packet), R8(packet) != 0);
        SaatlikSayac((int)R32(packet));
        // One second is added so that Tick asks after the hour has turned: 30 seconds left give 31
        // from now. 0 keeps Tick from asking.
        _end = SaatlikKalanSn > 0 ? TimeGet() + SaatlikKalanSn + 1 : 0;
        SaatlikEtkin = m_bEtkin;
        m_dwSaatBasi = R32(packet);
        m_Dorvask.Clear();
        m_Vant.Clear();
        // The packet's end stops the loop too, should the count promise more than came.
        for (var nations = R8(packet); nations > 0 && packet.rpos < packet.size; nations--)
        {
            var list = R8(packet) == GameDef.NATION_DORVASK ? m_Dorvask : m_Vant;
            // Arguments are evaluated from left to right, so place, name and points are read in
            // this order.
            for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
                list.Add(new Sira(R8(packet), Q7Lang.WireToGame(RStr(packet)), R16(packet)));
        }
        (m_iBenim, m_iBenimSira) = (R16(packet), R8(packet));
        Ciz();
    }

    private static void TakeRewards(Packet packet)
    {
        var (top, from, to) = (R8(packet), R8(packet), R8(packet));
        var text = new StringBuilder(Q7Lang.Fill(
            Q7Lang.L("Active {0}:00 – {1}:00, top {2} of each nation get a reward by letter each full hour:",
                "Etkin {0}:00 – {1}:00; her tam saatte her ulustan ilk {2} oyuncu mektupla ödül alır:"),
            from.ToString("00", null), to.ToString("00", null), top));
        for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
        {
            var (first, last, item, count) = (R8(packet), R8(packet), R32(packet), R16(packet));
            // Places 1 to 1 begin with "1.:", places 2 to 5 with "2.–5.:".
            text.Append(first == last ? $"\n{first}.: " : $"\n{first}.–{last}.: ").Append(ItemName(item) + " × " + count);
        }
        // The message box serves when there is no window, or its layout has no place for the text.
        if (s_p?.Find("txt_odul") != null)
            s_p.Txt(s_p, "txt_odul", text.ToString());
        else
            CGameProcedure.MessageBoxPost(text.ToString(), Title, 0);
    }

    /// <summary>A row of a nation's list. In English: "place".</summary>
    /// <param name="No">The place.</param>
    /// <param name="Ad">The character's name.</param>
    /// <param name="Puan">Its points of the hour.</param>
    public readonly record struct Sira(int No, string Ad, int Puan);
}
