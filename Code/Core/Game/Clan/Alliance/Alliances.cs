using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Protocol.ClanCode;

namespace Velquor.Core;

/// <summary>The alliances of clans, and their page of the character window for content without an alliance window.</summary>
internal static class Alliances
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static bool IsPageVisible => Main.m_pUIOfflineUnionMain is { m_bVisible: true } || Main.m_pUIOfflineUnionSub is { m_bVisible: true };

    public static void Load(__TABLE_UI_RESRC row)
    {
        Main.m_pUIOfflineUnionMain = LoadPage(row.szAllyPage, isMain: true);
        Main.m_pUIOfflineUnionSub = LoadPage(row.szAlly2Page, isMain: false);
    }

    /// <summary>Swaps the clan's page and the alliance's.</summary>
    public static void ShowPage(bool show)
    {
        var page = OwnPage;
        (page == Main.m_pUIOfflineUnionMain ? Main.m_pUIOfflineUnionSub : Main.m_pUIOfflineUnionMain)?.SetVisible(false);
        if (page == null)
            return;
        ClanMembership.Page.SetVisible(!show);
        page.SetVisible(show);
        if (show)
            Main.MsgSend_AllyList();
    }

    /// <summary>Asks a chief whether his clan leaves. When the leading one does, the alliance ends for all.</summary>
    public static void AskToLeave()
    {
        var (me, alliance) = (s_pPlayer!, s_pPlayer!.m_iOfflineAllianceID);
        if (alliance < 1)
            COffline2622Window.SystemMsg(Q7Lang.L("Your clan is not in an alliance.", "Klanın bir ittifakta değil."));
        else if (ClanDuty.Own != ClanDuty.Chief)
            ClanMembership.Tell(TextResources.IDS_CLAN_JOIN_FAIL_INVALIDRIGHT);
        else
            COffline2622Prompt.Choose(Q7Lang.L("Alliance", "İttifak"), alliance == me.m_InfoBase.iKnightsID
                ? Q7Lang.L("Your clan leads the alliance. Disband it for all clans?", "İttifakın lideri senin klanın. İttifak tüm klanlar için dağıtılsın mı?")
                : Q7Lang.L("Leave the alliance?", "İttifaktan ayrılınsın mı?"), Main.MsgSend_AllyRemove, null);
    }

    /// <summary>Asks whether a clan is to be sent out of the alliance.</summary>
    public static void AskToExpel(int clan, string name) => COffline2622Prompt.Choose(Q7Lang.L("Alliance", "İttifak"),
        Q7Lang.Fill(Q7Lang.L("Remove the clan {0} from the alliance?", "{0} klanı ittifaktan çıkarılsın mı?"), name), () => Main.MsgSend_AllyPunish(clan), null);

    /// <summary>Fills the alliance's page. <see cref="ClanReplies"/> takes the other messages about alliances.</summary>
    public static bool TakeList(byte subCode, Packet packet)
    {
        if (subCode != AllyList)
            return false;
        if (OwnPage is not { } page)
            return true;
        var count = packet.read_byte();
        if (count > 0)
            page.m_szAllianceName = ReadWireText8(packet);
        page.m_Clans.Clear();
        page.m_Clans.AddRange(ClanReplies.ReadWholeRows(packet, count, ReadClan));
        page.Fill();
        return true;
    }

    public static void TakeAnswer(int behaviour, bool yes)
    {
        if (behaviour == BEHAVIOR_OFFLINE_ALLY_REQ)
            ClanReplies.AnswerAllianceInvitation(yes);
    }

    // After a change of alliances.
    public static void Refresh(bool isWanted)
    {
        if (isWanted || Main.m_pUIUnion25.m_bVisible || (IsPageVisible && s_pPlayer!.m_iOfflineAllianceID > 0))
            Main.MsgSend_AllyList();
        else if (IsPageVisible)
            ShowPage(false);
    }

    private static CUIKnightsUnion? OwnPage => s_pPlayer is { } me && me.m_iOfflineAllianceID == me.m_InfoBase.iKnightsID
        ? Main.m_pUIOfflineUnionMain
        : Main.m_pUIOfflineUnionSub;

    private static CUIKnightsUnion.Clan ReadClan(Packet packet)
    {
        var id = packet.read_short();
        var name = ReadWireText8(packet);
        packet.read_byte();
        var isChiefHere = packet.read_bool();
        packet.read_byte();
        return new(id, name, ReadWireText8(packet), packet.read_short(), isChiefHere);
    }

    private static CUIKnightsUnion? LoadPage(string? layout, bool isMain)
    {
        if (Main.m_pUIOfflineKnightsPage is not { } clan || string.IsNullOrEmpty(layout))
            return null;
        return Main.Track25(new CUIKnightsUnion(isMain).PageOf(Main.m_pUIVar, layout).Hidden().At(clan.m_rcRegion.left, clan.m_rcRegion.top));
    }
}
