namespace Velquor.Core;

// What the windows of the events ask, and how they begin an entry.
public partial class CGameProcMain
{
    private const byte UseMonsterStone = 6;

    [Wiring(WiringGroup.Extension)]
    private void WireMonsterStone()
    {
        COffline2622NestIndun.HostEnter = stone => Send(Request(Packets.WIZ_EVENT).U8(UseMonsterStone).U32(stone));
        COffline2622NestIndun.HostInInstance = () => m_iTempleEvent25 != 0 && m_iTempleJoin25 >= 0;
    }

    [Wiring(WiringGroup.Ranks)]
    private static void BeginWithoutSiege() => COffline2622Siege.State = 0;
}
