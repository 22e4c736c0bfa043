namespace Velquor.Core;

public partial class CGameProcMain
{
    // The lists of the colony zone (1) and of the month (4).
    private static void ReadStandings(byte kind, Packet pkt)
    {
    }
}
