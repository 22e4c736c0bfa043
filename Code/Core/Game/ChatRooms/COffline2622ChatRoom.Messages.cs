namespace Velquor.Core;

// The room that the player is in, and what client and server say about rooms.
public sealed partial class COffline2622ChatRoom
{
    public const byte OP_MANUEL = 11;
    public const byte OP_LIST = 4, OP_CREATE = 5, OP_JOIN = 6, OP_LEAVE = 7, OP_MEMBER = 11, OP_ADMIN = 12;

    public static readonly List<Member> Members = [];

    /// <summary>0 outside a room.</summary>
    public static ushort CurrentRoom;

    public static string CurrentTitle = "";

    public static int s_iSeats;

    public static void RequestList() => CGameProcMain.Send(Request(OP_LIST));

    /// <summary>A room without a password is public.</summary>
    public static void SendCreate(string szName, string? szPw, int iSeats)
    {
        var request = Request(OP_CREATE).Text16(szName);
        CGameProcMain.Send((string.IsNullOrEmpty(szPw) ? request.U8(0) : request.U8(1).Text16(szPw)).I32(iSeats));
    }

    public static void SendJoin(ushort room, string? szPw) => CGameProcMain.Send(Request(OP_JOIN).U32(room).U8((byte)(string.IsNullOrEmpty(szPw) ? 0 : 1)).Text16(szPw));

    public static void SendLeave()
    {
        if (CurrentRoom != 0)
            CGameProcMain.Send(Request(OP_LEAVE).U32(CurrentRoom));
    }

    public static void SendKick(ushort key) => CGameProcMain.Send(Request(OP_MEMBER).U8(1).U32(key));

    /// <summary>Asks who is in the room.</summary>
    public static void SendInfo() => CGameProcMain.Send(Request(OP_ADMIN).U8(0));

    /// <summary>Makes another member the leader.</summary>
    public static void SendHandover(ushort key) => CGameProcMain.Send(Request(OP_ADMIN).U8(1).U32(key));

    [GameMessage(Packets.WIZ_NATION_CHAT)]
    public static void Recv(Packet pkt)
    {
        const byte NotLeader = 2;
        if (pkt.read_byte() != OP_MANUEL)
            return;
        switch (pkt.read_byte())
        {
            case OP_LIST:
                s_pInstance?.TakeList(pkt);
                break;
            case OP_CREATE:
                TakeCreation(pkt);
                break;
            case OP_JOIN:
                TakeJoining(pkt);
                break;
            case OP_LEAVE:
                TakeLeaving();
                break;
            case OP_MEMBER when pkt.read_byte() == NotLeader:
                Tell("Only the room leader can do that.", "Bunu yalnız oda yöneticisi yapabilir.");
                break;
            case OP_ADMIN:
                TakeMembers(pkt);
                break;
        }
    }

    internal static void Tell(string english, string turkish) => SystemMsg(Q7Lang.L(english, turkish));

    private static PacketWriter Request(byte operation) => PacketWriter.Of(Packets.WIZ_NATION_CHAT).U8(OP_MANUEL).U8(operation);

    // Titles and names are shown in one line.
    private static string ReadText(Packet pkt) => CUIConsole.WithoutControls(pkt.readString(pkt.read_ushort()).Replace('\n', ' '));

    // The entries before the end of a message that was cut.
    private static IEnumerable<T> ReadEntries<T>(Packet pkt, Func<T> read)
    {
        for (int left = pkt.read_ushort(); left > 0 && pkt.rpos < pkt.size; left--)
        {
            var entry = read();
            if (pkt.rpos <= pkt.size)
                yield return entry;
        }
    }

    private static void TakeCreation(Packet pkt)
    {
        const byte Created = 1;
        if (pkt.read_byte() != Created)
        {
            Tell("The room could not be created (name taken, already in a room, or invalid settings).",
                "Oda kurulamadı (ad alınmış, zaten bir odadasın ya da ayarlar geçersiz).");
            return;
        }
        CurrentRoom = pkt.read_ushort();
        CurrentTitle = ReadText(pkt);
        _ = pkt.read_byte();
        _ = pkt.read_ushort();
        s_iSeats = pkt.read_ushort();
        SystemMsg(Q7Lang.L("Chat room created: ", "Sohbet odası kuruldu: ") + CurrentTitle);
        SystemMsg(HowToTalk());
        s_pInstance?.ShowEntered();
    }

    private static void TakeJoining(Packet pkt)
    {
        const byte Joined = 0, InARoom = 1, WrongPassword = 4, OtherNation = 5;
        var (result, id) = (pkt.read_byte(), pkt.read_ushort());
        if (result == Joined)
        {
            CurrentRoom = id;
            CurrentTitle = s_pInstance?.m_Rooms.Find(room => room.Id == id)?.Title ?? "";
            s_pInstance?.ShowEntered();
        }
        SystemMsg(result switch
        {
            Joined => HowToTalk(),
            InARoom => Q7Lang.L("You are already in a chat room.", "Zaten bir sohbet odasındasın."),
            WrongPassword => Q7Lang.L("Wrong password.", "Şifre yanlış."),
            OtherNation => Q7Lang.L("The room belongs to the other nation.", "Oda diğer ulusun."),
            _ => Q7Lang.L("The room does not exist or is full.", "Oda yok ya da dolu."),
        });
    }

    private static string HowToTalk() => CGameProcedure.s_pProcMain?.m_pUIChatDlg is { HasRoomTab: false }
        ? Q7Lang.L("You entered the chat room. To talk, choose \"Chat rooms\" in the menu again. Closing the list of members leaves the room.",
            "Sohbet odasına girdin. Konuşmak için menüden yine \"Sohbet odaları\"nı seç. Üye listesini kapatırsan odadan çıkarsın.")
        : Q7Lang.L("You entered the chat room. Use the chat room tab to talk.",
            "Sohbet odasına girdin. Konuşmak için sohbet odası sekmesini kullan.");

    private static void TakeLeaving()
    {
        ForgetRoom();
        s_pInstance?.m_pRoom?.Close();
        s_pInstance?.Refresh();
        if (s_pInstance is { m_bVisible: true })
            RequestList();
        Tell("You left the chat room.", "Sohbet odasından çıktın.");
        CGameProcedure.s_pProcMain?.m_pUIChatDlg.LeaveRoomMode25();
    }

    private static void TakeMembers(Packet pkt)
    {
        const byte Leader = 2;
        _ = pkt.read_ushort();
        CurrentTitle = ReadText(pkt);
        _ = pkt.read_ushort();
        s_iSeats = pkt.read_ushort();
        var selected = Members.ElementAtOrDefault(s_pInstance?.m_pRoom?.m_iSel ?? -1)?.Key;
        Members.Clear();
        Members.AddRange(ReadEntries(pkt, () =>
        {
            pkt.read_byte();
            var rank = pkt.read_byte();
            var name = ReadText(pkt);
            return new Member(pkt.read_ushort(), name, rank == Leader);
        }));
        if (s_pInstance?.m_pRoom is not { } window)
            return;
        window.m_iSel = Members.FindIndex(member => member.Key == selected);
        if (window.m_bVisible)
            window.Refresh();
    }

    private static void ForgetRoom()
    {
        CurrentRoom = 0;
        CurrentTitle = "";
        s_iSeats = 0;
        Members.Clear();
    }

    private void TakeList(Packet pkt)
    {
        m_Rooms.Clear();
        m_Rooms.AddRange(ReadEntries(pkt, () =>
        {
            var id = pkt.read_ushort();
            var title = ReadText(pkt);
            var isLocked = pkt.read_byte() != 0;
            var nation = pkt.read_byte();
            pkt.read_byte();
            return new Room(id, title, isLocked, nation, pkt.read_ushort(), pkt.read_ushort());
        }));
        Refresh();
    }

    /// <summary>A room of the list.</summary>
    public sealed record Room(ushort Id, string Title, bool Password, byte Nation, int Users, int Seats);

    /// <summary>Somebody in the player's room; requests name him by his key.</summary>
    public sealed record Member(ushort Key, string Name, bool Admin);
}
