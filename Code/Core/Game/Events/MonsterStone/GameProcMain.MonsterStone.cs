namespace Velquor.Core;

// Monster stones, each of which opens a dungeon for the character's level.
public partial class CGameProcMain
{
    /// <summary>Asks whether to use a monster stone; false for every other item.</summary>
    public bool UseMonsterStone25(uint item)
    {
        if (item is not (300144036 or 300145037 or 300146038 or 900144023))
            return false;
        if (CUIMobilMsOnay25.Sor25(item))
            return true;
        InitHookWindows25();
        COffline2622NestIndun.Open((int)item);
        if (COffline2622NestIndun.s_pInstance is not { m_bVisible: true })
            SendMonsterStone25(item);
        return true;
    }

    public void SendMonsterStone25(uint item) => Send(Request(Packets.WIZ_EVENT).U8(MonsterStone).U32(item));

    [Wiring(WiringGroup.Extension)]
    private void WireMonsterStone()
    {
        COffline2622NestIndun.HostEnter = SendMonsterStone25;
        COffline2622NestIndun.HostInInstance = () =>
            m_iTempleEvent25 != 0 && (m_iTempleJoin25, m_iTempleJoinEv80) == (TempleJoined, m_iTempleEvent25);
    }

    // The server also echoes the used stone, which takes four bytes.
    private void TellStoneRefusal(Packet pkt)
    {
        const byte Success = 0, TooWeak = 9;
        if (pkt.BytesLeft is 0 or >= sizeof(uint) || pkt.read_byte() is not (not Success and var code))
            return;
        MsgOutput(code == TooWeak
            ? Q7Lang.L("Your HP must be above half to use the Monster Stone.", "Canavar Taşı için canınız yarıdan fazla olmalı.")
            : Q7Lang.L("You cannot use the Monster Stone here.", "Canavar Taşı burada kullanılamaz."), LineColor.Loss);
    }
}
