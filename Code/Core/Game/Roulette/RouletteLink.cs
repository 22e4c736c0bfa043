/*
 * Fills the roulette's hooks with extension messages and keeps the history of wins. A chat command
 * asks the server for the status and opens the window at once with 0 coins, without waiting for an
 * answer. Each win is recorded by TakeWin and then handed to the window, which may ignore it when
 * closed.
 */
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>Joins the roulette to the server and to the chat.</summary>
internal static class RouletteLink
{
    private const byte Spin = 0, Status = 1, Won = 3;

    /// <summary>
    /// Needs the main procedure to exist: the "!" checks nothing at run time.
    /// </summary>
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [Wiring(WiringGroup.Extension)]
    private static void Wire()
    {
        COffline2622Roulette.HostSpin = () => Send(Extension.Of(Extension.Roulette).U8(Spin));
        COffline2622Roulette.HostStatus = null;
        COffline2622Roulette.HostLog = () => COffline2622Roulette.Log(Main.m_WheelLog25, null, Main.m_WheelLogTime25);
        ChatCommandWords.Register(Open, "roulette", "çark", "cark");
    }

    private static void Open()
    {
        Send(Extension.Of(Extension.Roulette).U8(Status));
        COffline2622Roulette.Status(0);
    }

    [ExtensionMessage(Extension.RouletteWin)]
    private static void TakeWin(Packet pkt)
    {
        if (pkt.read_byte() != Won)
            return;
        var item = pkt.read_uint();
        // Both lists grow at the front together, since equal indexes make one entry. The time is
        // this computer's clock on arrival.
        Main.m_WheelLog25.Insert(0, (int)item);
        Main.m_WheelLogTime25.Insert(0, (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        COffline2622Roulette.Spin(true, item, 1);
    }
}
