namespace Velquor.Core;

/// <summary>Monster stones, each of which opens a dungeon for the character's level.</summary>
internal static class MonsterStoneLink
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static bool IsStone(uint item) => item is 300144036 or 300145037 or 300146038 or 900144023;

    /// <summary>Asks whether to use a monster stone; false for every other item.</summary>
    public static bool Use(uint item)
    {
        if (!IsStone(item))
            return false;
        if (CUIMobilMsOnay25.Sor25(item))
            return true;
        Main.InitHookWindows25();
        COffline2622NestIndun.Open((int)item);
        if (COffline2622NestIndun.s_pInstance is not { m_bVisible: true })
            Main.SendMonsterStone25(item);
        return true;
    }

    // The server also echoes the used stone, which takes four bytes.
    public static void TellRefusal(Packet pkt)
    {
        const byte Success = 0, TooWeak = 9;
        if (pkt.BytesLeft is 0 or >= sizeof(uint) || pkt.read_byte() is not (not Success and var code))
            return;
        Main.MsgOutput(code == TooWeak
            ? Q7Lang.L("Your HP must be above half to use the Monster Stone.", "Canavar Taşı için canınız yarıdan fazla olmalı.")
            : Q7Lang.L("You cannot use the Monster Stone here.", "Canavar Taşı burada kullanılamaz."), LineColor.Loss);
    }

    [Wiring(WiringGroup.Extension)]
    private static void Wire()
    {
        COffline2622NestIndun.HostEnter = Main.SendMonsterStone25;
        COffline2622NestIndun.HostInInstance = () =>
            Main.m_iTempleEvent25 != 0 && (Main.m_iTempleJoin25, Main.m_iTempleJoinEv80) == (TempleEvents.TempleJoined, Main.m_iTempleEvent25);
    }
}
