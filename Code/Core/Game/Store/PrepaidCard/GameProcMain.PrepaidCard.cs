using System.Globalization;

namespace Velquor.Core;

// A prepaid card, and the server's answer to it.
public partial class CGameProcMain
{
    private const byte PrepaidCardAnswer = 4, PrepaidCardApplied = 1;

    /// <summary>What the server said of the last prepaid card; 0 until it has.</summary>
    public int m_iPPCardResult25;

    /// <summary>Whether a card has been sent and its answer not been shown yet.</summary>
    public bool m_bPpCardPending25;

    /// <summary>Sends a card: four digits, from 1000 on, and sixteen more characters.</summary>
    public void MsgSend_PpCard25(string? card)
    {
        const int Length = 20, Digits = 4, LowestSeries = 1000;
        if (card?.Length != Length || !uint.TryParse(card.AsSpan(0, Digits), NumberStyles.None, CultureInfo.InvariantCulture, out var series)
            || series < LowestSeries)
        {
            COffline2622Window.SystemMsg(Q7Lang.Ui("Please check the characters you entered."));
            return;
        }
        Send(Request(Packets.WIZ_EDIT_BOX).U8(PrepaidCardAnswer).U32(series).Text8(card[Digits..]));
        (m_bPpCardPending25, m_iPPCardResult25) = (true, 0);
    }

    [GameMessage(Packets.WIZ_EDIT_BOX)]
    public void MsgRecv_EditBox25(Packet pkt)
    {
        if (pkt.read<byte>() != PrepaidCardAnswer || pkt.BytesLeft < 1)
            return;
        // Who clicked twice has sent the card again, and the second time it is a used one.
        if (m_iPPCardResult25 == PrepaidCardApplied)
            return;
        m_iPPCardResult25 = pkt.read<byte>();
        if (m_iPPCardResult25 == PrepaidCardApplied)
            MsgOutput(Q7Lang.L("The card was applied to your account.", "Kart hesabınıza işlendi."), LineColor.Yellow);
    }

    [Wiring(WiringGroup.Windows)]
    private void WirePrepaidCard() => COffline2622PpCard.HostSend25 = MsgSend_PpCard25;

    [EachFrame(350)]
    private void PpCardTick25()
    {
        if (!m_bPpCardPending25 || m_iPPCardResult25 == 0)
            return;
        var result = m_iPPCardResult25;
        ForgetPrepaidCard();
        if (result == PrepaidCardApplied)
            COffline2622PpCard.Close25();
        else
            COffline2622PpCard.Recv(result);
    }

    private void ForgetPrepaidCard() => (m_bPpCardPending25, m_iPPCardResult25) = (false, 0);
}
