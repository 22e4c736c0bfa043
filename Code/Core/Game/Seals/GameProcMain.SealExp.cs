/*
 * Handles the messages about sealed experience, which share one opcode and are told apart by their
 * first byte. The senders change no state; MsgRecv_SealExp25 stores what the server answers in the
 * switch, the player's total or the jar's result, and then has the window redraw itself from
 * these.
 */
namespace Velquor.Core;

// Sealed experience: what the character earns is set aside, to be poured into a jar.
public partial class CGameProcMain
{
    public const byte SealExpOn = 1, SealExpOff = 2;

    private const byte SealExpJar = 3, SealExpTotal = 4;

    public CUISealExp25? m_pUISealExp25;
    public bool m_bSealExpOn25;

    /// <summary>The value in the answer to the last jar, 0 after a refusal.</summary>
    public int m_iSealJarResult25;

    /// <summary>Opens the window for a jar of the bag; false for other items.</summary>
    public bool UseSealJar25(uint item, int cell)
    {
        // Also false while the window is not loaded, so true means that it was told to open.
        if (item != CUISealExp25.JAR || m_pUISealExp25 == null)
            return false;
        m_pUISealExp25.Open25(cell);
        return true;
    }

    public void MsgSend_SealExp25(byte subCode) => Send(Request(Packets.WIZ_EXP_SEAL).U8(subCode));

    public void MsgSend_SealJar25(int cell, long amount) =>
        Send(Request(Packets.WIZ_EXP_SEAL).U8(SealExpJar).U32(CUISealExp25.JAR).U8((byte)cell).U64((ulong)amount));

    [GameMessage(Packets.WIZ_EXP_SEAL)]
    public void MsgRecv_SealExp25(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case SealExpOn:
                m_bSealExpOn25 = true;
                COffline2622Window.SystemMsg(Q7Lang.L("EXP sealing on.", "Tecrübe mühürleme açık."));
                break;
            case SealExpOff:
                m_bSealExpOn25 = false;
                COffline2622Window.SystemMsg(Q7Lang.L("EXP sealing off.", "Tecrübe mühürleme kapalı."));
                break;
            case SealExpJar:
                TakeJarResult(pkt);
                break;
            case SealExpTotal:
                // The server sends the whole total, not a difference, so it replaces the old
                // value.
                s_pPlayer?.m_InfoExt.iSealedExp = pkt.read_uint();
                break;
        }
        // Runs after each kind of answer, as the window reads the switch and the total from here.
        m_pUISealExp25?.Refresh();
    }

    [Wiring(WiringGroup.Windows)]
    private static void WireSealExp() =>
        ChatCommandWords.Register(static () => s_pProcMain?.m_pUISealExp25?.Open25(-1), "sealexp", "mühürtecrübe", "muhurtecrube");

    private void InitSealExp25(__TABLE_UI_RESRC row) => m_pUISealExp25 = LoadNpcWnd25<CUISealExp25>(row.szUiReSealExp);

    private void TakeJarResult(Packet pkt)
    {
        const int successBytes = 9;
        const uint red = 0xFFFF3B3B;
        // Cleared after success and refusal alike, so that FillJar asks for another jar instead of
        // using this slot again.
        m_pUISealExp25?.m_iJarPos = -1;
        m_iSealJarResult25 = 0;
        // The length tells success from refusal: a full answer has 4 + 1 + 4 = 9 bytes, and
        // anything shorter is a refusal.
        if (pkt.BytesLeft < successBytes)
        {
            MsgOutput(Q7Lang.L("Sealing failed.", "Mühürleme başarısız."), red);
            return;
        }
        // These two reads skip five bytes to reach the value behind them.
        _ = pkt.read_uint();
        _ = pkt.read_byte();
        m_iSealJarResult25 = pkt.read_int();
        COffline2622Window.SystemMsg(Q7Lang.L("Sealed EXP jar created.", "Mühürlü tecrübe kavanozu oluşturuldu."));
        if (m_bSealExpOn25) // without another jar nothing else leads back to the switch
            COffline2622Window.SystemMsg(Q7Lang.L("Sealing goes on. \"/sealexp\" opens its switch.", "Mühürleme sürüyor. Anahtarını \"/mühürtecrübe\" açar."));
    }
}
