namespace Velquor.Core;

// The roulette's spin, and what it has won.
public partial class CGameProcMain
{
    private const byte RouletteSpin = 0, RouletteWon = 3;

    /// <summary>The items won, newest first, and when: in seconds since 1970.</summary>
    public readonly List<int> m_WheelLog25 = [], m_WheelLogTime25 = [];

    [Wiring(WiringGroup.Extension)]
    private void WireRoulette()
    {
        COffline2622Roulette.HostSpin = () => Send(Hook(HOOK_WHEEL).U8(RouletteSpin));
        COffline2622Roulette.HostStatus = null;
        COffline2622Roulette.HostLog = () => COffline2622Roulette.Log(m_WheelLog25, null, m_WheelLogTime25);
    }

    [ExtensionMessage(HOOK_AUTODROP)]
    private void TakeRouletteWin(Packet pkt)
    {
        if (pkt.read_byte() != RouletteWon)
            return;
        var item = pkt.read_uint();
        m_WheelLog25.Insert(0, (int)item);
        m_WheelLogTime25.Insert(0, (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        COffline2622Roulette.Spin(true, item, 1);
    }
}
