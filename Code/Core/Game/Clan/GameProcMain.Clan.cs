using static Velquor.Protocol.ClanCode;

namespace Velquor.Core;

// What the rest of the game knows of the clans. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    /// <summary>The clan that has invited the player's into its alliance; -1 when none waits for an answer.</summary>
    public int m_iOfflineAllyRequester = -1;

    public CUIKnightsMantleShop? m_pUIOfflineMantleShop;

    /// <summary>Leads to the crest and to the capes.</summary>
    public CUIOfflineMenu? m_pUIOfflineMantleMenu;

    /// <summary>The clan's two pages of the character window. One of them is installed there.</summary>
    public CUIKnights? m_pUIOfflineClanPage, m_pUIOfflineKnightsPage;

    public readonly List<KnightsListEntry25> m_KnightsList25 = [];
    public readonly List<string> m_ClanHandoverCandidates25 = [];
    public readonly List<(string Name, uint Amount)> m_ClanDonations25 = [];

    /// <summary>The last sub-code and the last common result; -1 before the first.</summary>
    public int m_iKnightsLastSub25 = -1, m_iKnightsLastError25 = -1;

    public int m_iKnightsListPage25;

    /// <summary>National points, and the clan's fund.</summary>
    public uint m_dwClanNP25, m_dwClanFund25;

    /// <summary>How many members are logged in; -1 until the server tells.</summary>
    public int m_iClanRaviri25 = -1;

    public CUIKnightsCrest? m_pUIOfflineCrest, m_pUIOfflineCrestChr;

    /// <summary>The picture of a crest that waits for the player's yes, two bytes a pixel.</summary>
    public byte[]? m_OfflinePendingSymbol;

    /// <summary>The version of each crest that is here, by its clan.</summary>
    public readonly Dictionary<int, int> m_OfflineMarkVersions = [];

    internal readonly HashSet<(int Clan, int Version)> m_OfflineMarkAsked = [];

    /// <summary>The alliance's page for the clan that leads it, and for the others.</summary>
    public CUIKnightsUnion? m_pUIOfflineUnionMain, m_pUIOfflineUnionSub;

    public void OfflineInitClanUI(__TABLE_UI_RESRC row, int width, int height) => ClanPages.Load(row, width, height);

    public bool OfflineKnightsPageMessage(CUIKnights page, CQ7UIBase sender) => ClanPages.TakeButton(page, sender);

    internal void ForgetClanReplies()
    {
        m_KnightsList25.Clear();
        m_ClanHandoverCandidates25.Clear();
        m_ClanDonations25.Clear();
        m_pUIClanLadder25.m_List25.Clear();
        m_pUIClanPoint25.Forget();
        m_pUIClanMethod25.Forget();
    }

    public static ushort PeekU16(Packet pkt, int position) => ClanReplies.PeekU16(pkt, position);

    public void OfflineKnightsExtSet(CPlayerBase player, int allianceId, byte flag, int markVersion, int capeId) =>
        Capes.Dress(player, allianceId, flag, markVersion, capeId);

    public static void MsgSend_KnightsMarkVersionReq() => SendKnights(ClanCode.CrestPermission);

    public void OfflineCrestPreview() => CrestUpload.Preview();

    public void OfflineCrestApplyAsk() => CrestUpload.Ask();

    /// <inheritdoc cref="OfflineMarkTexName"/>
    public static string MarkTex25(int clan) => OfflineMarkTexName(clan);

    public static string OfflineMarkTexName(int clan) => ClanMarks.TextureOf(clan);

    public void OfflineRequestMark(int clan, int version) => ClanMarks.Request(clan, version);

    public bool MarkReady25(int clan, int version) => ClanMarks.IsReady(clan, version);

    public bool OfflineClanRecvKnights(byte subCode, Packet packet) => Capes.Take(subCode, packet);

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

    public void OfflineInitAllianceUI(__TABLE_UI_RESRC row) => Alliances.Load(row);

    public void OfflineShowUnionPage(bool show) => Alliances.ShowPage(show);

    public bool OfflineAllianceRecvKnights(byte subCode, Packet packet) => Alliances.TakeList(subCode, packet);

    public void OfflineAllianceMsgBox(int behaviour, bool yes) => Alliances.TakeAnswer(behaviour, yes);

    public sealed record KnightsListEntry25(int iID, string szName, int iMembers, string szChief, uint dwPoints);
}
