namespace Velquor.Core;

// What the rest of the game knows of the player's record.
public partial class CGameProcMain
{
    private const byte GameStartEntered = 2;

    /// <summary>A flag for each worn slot, which its icon is given.</summary>
    public static readonly byte[] s_byOfflineSlotFlags = new byte[GameDef.ITEM_SLOT_COUNT];

    /// <summary>The duty in a clan that the server means by a fame.</summary>
    public static byte Duty25(byte fame) => fame switch
    {
        1 or 2 or 100 => fame,
        3 => 5,
        4 => 6,
        5 => 4,
        _ => 0,
    };

    [GameMessage(Packets.WIZ_MYINFO)]
    public void MsgRecv_MyInfo_All(Packet pkt)
    {
        var info = MyInfo.Read(pkt);
        // A server may leave out the last fields, but not the character itself.
        if (info.HpMax == 0 && IsCut(pkt))
            return;
        OwnRecordArrived();
        m_bLoadComplete = OwnRecord.Take(info) && _missingZoneNotice == null;
    }

    [GameMessage(Packets.WIZ_GAMESTART)]
    private static void ConfirmGameStart(Packet pkt)
    {
        var name = CAPISocket.WireBytes(s_pPlayer!.IDString());
        Send(PacketWriter.Of(Packets.WIZ_GAMESTART).U8(GameStartEntered).U8((byte)name.Length).Bytes(name));
    }

    [GameMessage(Packets.WIZ_SERVER_INDEX)]
    private void MsgRecv_ServerIndex(Packet pkt)
    {
        pkt.read_ushort();
        m_iServerIndex25 = pkt.read_ushort();
    }

    [Reset(Lifetime.Character)]
    private static void ForgetSlotFlags() => Array.Clear(s_byOfflineSlotFlags);
}
