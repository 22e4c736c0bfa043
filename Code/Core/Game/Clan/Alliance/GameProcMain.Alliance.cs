using static Velquor.Protocol.ClanCode;

namespace Velquor.Core;

// The requests about alliances, and their page of the character window for content without an alliance window.
public partial class CGameProcMain
{
    /// <summary>The alliance's page for the clan that leads it, and for the others.</summary>
    public CUIKnightsUnion? m_pUIOfflineUnionMain, m_pUIOfflineUnionSub;

    private CUIKnightsUnion? OwnUnionPage => s_pPlayer is { } me && me.m_iOfflineAllianceID == me.m_InfoBase.iKnightsID
        ? m_pUIOfflineUnionMain
        : m_pUIOfflineUnionSub;

    private bool IsUnionPageVisible => m_pUIOfflineUnionMain is { m_bVisible: true } || m_pUIOfflineUnionSub is { m_bVisible: true };

    public void OfflineInitAllianceUI(__TABLE_UI_RESRC row)
    {
        m_pUIOfflineUnionMain = UnionPage(row.szAllyPage, isMain: true);
        m_pUIOfflineUnionSub = UnionPage(row.szAlly2Page, isMain: false);
    }

    /// <summary>Swaps the clan's page and the alliance's.</summary>
    public void OfflineShowUnionPage(bool show)
    {
        var page = OwnUnionPage;
        (page == m_pUIOfflineUnionMain ? m_pUIOfflineUnionSub : m_pUIOfflineUnionMain)?.SetVisible(false);
        if (page == null)
            return;
        ClanPage.SetVisible(!show);
        page.SetVisible(show);
        if (show)
            MsgSend_AllyList();
    }

    /// <summary>The page's buttons for the channels of clan and alliance. The chat has tabs for them, so these do nothing.</summary>
    public void OfflineAllianceChatButton(bool alliance)
    {
    }

    /// <summary>Sends a clan request.</summary>
    public static void SendKnights(byte subCode, Action<PacketWriter>? body = null)
    {
        var request = Of(subCode);
        body?.Invoke(request);
        Send(request);
    }

    /// <summary>Invites the clan of a player.</summary>
    public void MsgSend_AllyInsert(int targetId) =>
        SendKnights(s_pPlayer!.m_iOfflineAllianceID < 1 ? AllyCreate : AllyInsert, body => body.U16((ushort)targetId));

    /// <summary>Leaves the alliance. It ends when the clan that leads it leaves.</summary>
    public void MsgSend_AllyRemove() => SendKnights(AllyRemove);

    public void MsgSend_AllyPunish(int clanId) => SendKnights(AllyPunish, body => body.U16((ushort)clanId));

    public void MsgSend_AllyAnswer(bool yes) => SendKnights(AllyAsk, body => body.U8(Convert.ToByte(yes)));

    /// <summary>Fills the alliance's page. <see cref="MsgRecv_Knights25"/> takes the other messages about alliances.</summary>
    public bool OfflineAllianceRecvKnights(byte subCode, Packet packet)
    {
        if (subCode != AllyList)
            return false;
        if (OwnUnionPage is not { } page)
            return true;
        var count = packet.read_byte();
        if (count > 0)
            page.m_szAllianceName = ReadWireText8(packet);
        page.m_Clans.Clear();
        page.m_Clans.AddRange(ReadWholeRows(packet, count, ReadAlliedClan));
        page.Fill();
        return true;
    }

    public void OfflineAllianceMsgBox(int behaviour, bool yes)
    {
        if (behaviour == BEHAVIOR_OFFLINE_ALLY_REQ)
            AnswerAllianceInvitation(yes);
    }

    private static CUIKnightsUnion.Clan ReadAlliedClan(Packet packet)
    {
        var (id, name, _, isChiefHere, _) = (packet.read_short(), ReadWireText8(packet), packet.read_byte(), packet.read_bool(), packet.read_byte());
        return new(id, name, ReadWireText8(packet), packet.read_short(), isChiefHere);
    }

    private CUIKnightsUnion? UnionPage(string? layout, bool isMain)
    {
        if (m_pUIOfflineKnightsPage is not { } clan || string.IsNullOrEmpty(layout))
            return null;
        return Track25(new CUIKnightsUnion(isMain).PageOf(m_pUIVar, layout).Hidden().At(clan.m_rcRegion.left, clan.m_rcRegion.top));
    }

    // After a change of alliances.
    private void RefreshAlliance(bool isWanted)
    {
        if (isWanted || m_pUIUnion25.m_bVisible || (IsUnionPageVisible && s_pPlayer!.m_iOfflineAllianceID > 0))
            MsgSend_AllyList();
        else if (IsUnionPageVisible)
            OfflineShowUnionPage(false);
    }
}
