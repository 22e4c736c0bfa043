/*
 * Declares a public mode byte and a tick that does nothing.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public byte m_byMiningMode25;

    public void TickMining25()
    {
    }
}
