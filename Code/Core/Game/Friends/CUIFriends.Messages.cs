namespace Velquor.Core;

// The friends, and what is asked and heard of them. The server keeps the list.
public sealed partial class CUIFriends
{
    public const byte FRIEND_REQUEST25 = 1, FRIEND_REPORT25 = 2, FRIEND_ADD25 = 3, FRIEND_REMOVE25 = 4;

    private const byte IsOnline = 1, IsInParty = 2;
    private const int LongestName = 20;
    private const double SecondsBetweenQueries = 3, SecondsUpToDate = 10;

    private static double s_fMsgSend_MemberInfo_TimePrev;

    public readonly SortedDictionary<string, __FriendsInfo> m_MapFriends = new(StringComparer.Ordinal);

    /// <summary>The result of the last adding or removing, 0 for success; -1 before the first.</summary>
    public int m_iLastResult25 = -1;

    // About whom was asked since the last query.
    private readonly HashSet<string> _asked = [];

    // The next list is the whole one.
    private bool m_bFullList25;

    public List<string> Names25 => [.. m_MapFriends.Keys];

    public static void SendName25(byte sub, string? name)
    {
        if (!string.IsNullOrEmpty(name))
            CGameProcMain.Send(Request(sub).Text16(name));
    }

    /// <summary>Asks for the whole list.</summary>
    public void MsgSend_Request25()
    {
        m_bFullList25 = true;
        CGameProcMain.Send(Request(FRIEND_REQUEST25));
    }

    public void MsgSend_Add25(string? name) => SendName25(FRIEND_ADD25, name);

    public void MsgSend_Remove25(string? name) => SendName25(FRIEND_REMOVE25, name);

    /// <summary>Asks how the friends are who show now.</summary>
    public void MsgSend_MemberInfo(bool throttled)
    {
        var now = Utilities.TimeGet();
        if (throttled && now < s_fMsgSend_MemberInfo_TimePrev + SecondsBetweenQueries)
            return;
        s_fMsgSend_MemberInfo_TimePrev = now;
        _asked.Clear();
        AskAboutScrolled();
    }

    /// <summary>Asks again now and then, as long as the friends show: no message tells when one of them comes or goes.</summary>
    public void KeepUpToDate()
    {
        if (Utilities.TimeGet() >= s_fMsgSend_MemberInfo_TimePrev + SecondsUpToDate)
            MsgSend_MemberInfo(false);
    }

    /// <summary>Asks how those are who have come into sight, but not for ever about the same.</summary>
    private void AskAboutScrolled()
    {
        var now = Utilities.TimeGet();
        if (now >= s_fMsgSend_MemberInfo_TimePrev + SecondsBetweenQueries)
        {
            s_fMsgSend_MemberInfo_TimePrev = now;
            _asked.Clear();
        }
        AskAbout(ShownNames().FindAll(_asked.Add));
    }

    public void MsgSend_MemberInfo(string name)
    {
        if (name.Length is > 0 and <= LongestName)
            AskAbout([name]);
    }

    [GameMessage(Packets.WIZ_FRIEND_PROCESS)]
    private static void Take(Packet pkt) => CGameProcedure.s_pProcMain!.m_pUIVar?.m_pPageFriends?.MsgRecv25(pkt);

    public void MsgRecv25(Packet pkt)
    {
        var sub = pkt.read_byte();
        if (sub == FRIEND_REPORT25)
            TakeList(pkt);
        else if (sub is FRIEND_ADD25 or FRIEND_REMOVE25)
            TakeChange(sub, pkt);
    }

    /// <summary>The older form of the states, which adds nobody. No opcode leads here: servers use <see cref="MsgRecv25"/>.</summary>
    public void MsgRecv_MemberInfo(Packet pkt)
    {
        for (int left = pkt.read_short(); left > 0 && pkt.rpos < pkt.size; left--)
        {
            var name = pkt.readString(pkt.read_ushort());
            var id = pkt.read_short();
            var state = pkt.read_byte();
            if (m_MapFriends.ContainsKey(name))
                SetMember25(name, id, state);
        }
        UpdateList();
    }

    /// <summary>False for an empty name, and for one that is listed.</summary>
    public bool MemberAdd(string name, int id, bool isOnline, bool isInParty) =>
        name.Length > 0 && m_MapFriends.TryAdd(name, new __FriendsInfo { szName = name, iID = id, bRaViri = isOnline, bIsParty = isInParty });

    public bool MemberDelete(string name) => m_MapFriends.Remove(name);

    public void SetMember25(string name, int id, byte state)
    {
        var (isOnline, isInParty) = ((state & IsOnline) != 0, (state & IsInParty) != 0);
        if (m_MapFriends.TryGetValue(name, out var friend))
        {
            friend.iID = id;
            friend.bRaViri = isOnline;
            friend.bIsParty = isInParty;
        }
        else
            MemberAdd(name, id, isOnline, isInParty);
    }

    /// <summary>Adds names from elsewhere, as friends who are not logged in. Nothing in the game calls it.</summary>
    public void OfflineMergeServer(IEnumerable<string> names)
    {
        var added = 0;
        foreach (var name in names)
            added += MemberAdd(name, -1, false, false) ? 1 : 0;
        if (added == 0)
            return;
        UpdateList();
        SaveListToTextFile("");
        MsgSend_MemberInfo(true);
    }

    private static PacketWriter Request(byte sub) => PacketWriter.Of(Packets.WIZ_FRIEND_PROCESS).U8(sub);

    private static (string Name, int Id, byte State) ReadFriend(Packet pkt) => (pkt.readString(pkt.read_ushort()), pkt.read_int(), pkt.read_byte());

    private static void AskAbout(List<string> names)
    {
        if (names.Count > 0)
            CGameProcMain.Send(names.Aggregate(Request(FRIEND_REPORT25).I16((short)names.Count), (request, name) => request.Text16(name)));
    }

    private void TakeList(Packet pkt)
    {
        List<(string Name, int Id, byte State)> friends = [];
        for (int left = pkt.read_ushort(); left > 0 && pkt.rpos <= pkt.size; left--)
            friends.Add(ReadFriend(pkt));
        if (pkt.rpos > pkt.size)
            return;
        var selected = Selected25;
        if (m_bFullList25)
        {
            m_MapFriends.Clear();
            (m_bFullList25, _isWhole) = (false, true);
        }
        friends.ForEach(friend => SetMember25(friend.Name, friend.Id, friend.State));
        ShowChanged(selected);
    }

    private void TakeChange(byte sub, Packet pkt)
    {
        const uint listIsFullText = 44561, cannotAddText = 44565;
        const byte listIsFull = 2;
        var (result, (name, id, state)) = (pkt.read_byte(), ReadFriend(pkt));
        m_iLastResult25 = result;
        if (result != 0 && sub == FRIEND_ADD25)
            Main?.MsgOutput(fmt.format_text_resource(result == listIsFull ? listIsFullText : cannotAddText), LineColor.Loss);
        if (result != 0 || pkt.rpos > pkt.size)
            return;
        var selected = Selected25;
        if (sub == FRIEND_ADD25)
        {
            SetMember25(name, id, state);
            Main?.MsgOutput(Q7Lang.Fill(Q7Lang.L("{0} is on your list of friends now.", "{0} artık arkadaş listende."), Q7Lang.Plain(name)), LineColor.Yellow);
        }
        else
        {
            MemberDelete(name);
        }
        ShowChanged(selected);
    }

    // The selection stays with its name: a second press of the button that removes must not take the next friend.
    private void ShowChanged(string selected) => Select25(selected);

    [Reset(Lifetime.Character)]
    private static void ResetLastQuery() => s_fMsgSend_MemberInfo_TimePrev = 0;

    [Reset(Lifetime.Client)]
    private static void ResetFolder() => s_szFriendsDir = "";
}
