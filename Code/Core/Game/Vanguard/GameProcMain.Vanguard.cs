/*
 * Holds both forms of the vanguard offer, sends the acceptance, and hides the two together,
 * keeping the windows for a later offer.
 */
namespace Velquor.Core;

// The invitation to be the vanguard.
public partial class CGameProcMain
{
    public const byte WIZ_VANGUARD25 = Packets.WIZ_VANGUARD;

    private const byte VanguardAccept = 1;

    public CUIVanguard25? m_pUIVanguard25, m_pUIVanguardMini25;

    public void MsgSend_Vanguard25() => Send(PacketWriter.Of(WIZ_VANGUARD25).U8(VanguardAccept));

    public void CloseVanguard25()
    {
        m_pUIVanguard25?.SetVisible(false);
        m_pUIVanguardMini25?.SetVisible(false);
    }
}
