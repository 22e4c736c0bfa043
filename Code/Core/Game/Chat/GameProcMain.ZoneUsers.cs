/*
 * Keeps the list of players in the zone. A request goes out with its operation and notes the time;
 * the answer changes m_MapUsers25, and the chat window is told after each one.
 */
namespace Velquor.Core;

// The players of the zone, which the chat window lists.
public partial class CGameProcMain
{
    public const byte ZoneUsersAsk = 3;

    private const byte ZoneUserLeft = 4;

    public readonly List<MapUserList.Entry> m_MapUsers25 = [];

    public void MsgSend_UserInformation25(byte operation)
    {
        Send(PacketWriter.Of(Packets.WIZ_USER_INFORMATIN).U8(operation));
        m_fMapUsersAskedAt25 = TimeGet();
    }

    /// <summary>
    /// An answer to ZoneUsersAsk replaces the list even when it is empty; other operations do so
    /// only if they bring users.
    /// </summary>
    [GameMessage(Packets.WIZ_USER_INFORMATIN)]
    public void MsgRecv_UserInformation25(Packet pkt)
    {
        var list = MapUserList.Read(pkt);
        if (list.Op == ZoneUserLeft)
            m_MapUsers25.RemoveAll(user => user.Name.Equals(list.LeftName, StringComparison.OrdinalIgnoreCase));
        else if (list.Op == ZoneUsersAsk || list.Users.Count > 0)
        {
            m_MapUsers25.Clear();
            m_MapUsers25.AddRange(list.Users);
        }
        m_pUIChatDlg.OnMapUsers25();
    }
}
