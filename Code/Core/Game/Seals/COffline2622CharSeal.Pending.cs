/*
 * Gives empty names and opens nothing; of the messages, only those with sub-code 4 are passed on,
 * to the main procedure, with the sub-code already read.
 */
namespace Velquor.Core;

public static partial class COffline2622CharSeal
{
    public static string RaceName25(int iRace) => "";

    public static string ClassName25(int iClass) => "";

    public static void Reset25()
    {
    }

    public static void OpenScroll(int cell)
    {
    }

    public static void OpenRing(int cell, uint unique)
    {
    }

    public static void MsgRecv(Packet pkt)
    {
        const byte preview = 4;
        if (pkt.read_byte() == preview)
            CGameProcedure.s_pProcMain?.EquipViewRecv25(pkt);
    }

    public static void OpenInn25()
    {
    }
}
