/*
 * Stores the server's result for a prepaid card and tells the player only when the card was
 * applied. A packet of another kind, or one without a result byte, leaves the stored result
 * unchanged.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    private const byte PrepaidCardAnswer = 4, PrepaidCardApplied = 1;

    /// <summary>What the server said of the last prepaid card.</summary>
    public int m_iPPCardResult25;

    public void MsgRecv_EditBox25(Packet pkt)
    {
        if (pkt.read<byte>() != PrepaidCardAnswer || BytesLeft(pkt) < 1)
            return;
        m_iPPCardResult25 = pkt.read<byte>();
        if (m_iPPCardResult25 == PrepaidCardApplied)
            MsgOutput(Q7Lang.L("The card was applied to your account.", "Kart hesabınıza işlendi."), LineColor.Yellow);
    }
}
