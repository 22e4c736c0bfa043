/*
 * Declares hooks for challenges and chat commands whose empty bodies return at once and change no
 * state.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineChallengeCloseBoxes()
    {
    }

    public void OfflineChallengeMsgBox(int behaviour, bool yes)
    {
    }

    public void OfflineMsgRecv_Challenge(Packet pkt)
    {
    }

    public void OfflineChatCommandA(byte eCmd, string[] szCmds)
    {
    }
}
