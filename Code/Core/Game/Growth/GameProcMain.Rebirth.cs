/*
 * Links the rebirth window with the server: the additions go out as a request, and the answer is
 * kept as a result number and shown as a message. No stats are changed here; after a success the
 * player is asked to log in again.
 */
namespace Velquor.Core;

// Rebirth: its window, request and answer.
public partial class CGameProcMain
{
    public CUIRebirth25? m_pUIRebirth25;

    /// <summary>The result of the last answer, 0 when it had none.</summary>
    public int m_iRebirthResult25;

    public void InitRebirth25(__TABLE_UI_RESRC row) => m_pUIRebirth25 = LoadNpcWnd25<CUIRebirth25>(row.szUiReRevival);

    public void MsgSend_Rebirth25(bool reset, ReadOnlySpan<int> additions)
    {
        // One byte for the kind, then one for each addition in the order given: two points on the
        // first of five rows give 2, 0, 0, 0, 0.
        var request = Request(Packets.WIZ_CLASS_CHANGE).U8(reset ? Packets.CLASS_REBIRTH_RESET : Packets.CLASS_REBIRTH);
        foreach (var points in additions)
            request.U8((byte)points);
        Send(request);
    }

    public void MsgRecv_Rebirth25(byte sub, Packet pkt)
    {
        m_iRebirthResult25 = pkt.read_byte();
        if (m_iRebirthResult25 == 1)
        {
            MsgOutput(
                Q7Lang.L("Rebirth points applied. Please log in again.", "Rebirth puanları uygulandı. Yeniden giriş yapın."), LineColor.Yellow);
            return;
        }
        // The failure text depends on sub, as the result byte does not tell which request failed.
        var failure = sub == Packets.CLASS_REBIRTH
            ? Q7Lang.L(
                "Rebirth failed (Qualification of Rebirth item / 2 points required).",
                "Rebirth olmadı (Rebirth Yeterlilik eşyası / 2 puan gerekir).")
            : Q7Lang.L("Rebirth point reset failed.", "Rebirth puanı sıfırlanamadı.");
        MsgOutput(failure, LineColor.Loss);
    }
}
