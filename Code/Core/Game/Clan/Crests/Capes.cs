/*
 * Applies what the server says about capes, clan flags and the player's rank. Take hands clan
 * sub-codes to the crest, page and cape code, while purchases and rank changes arrive as messages
 * of their own. Handlers read all fields they need, then check IsCut, and only then change
 * anything, so a cut message leaves no half-applied state. Paint and flag are kept per clan in
 * CPlayerBase and are stored before any cape is applied again.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The cape, the flag and the standing that the server gives. A clan's flag is its standing: in training, accredited or royal.</summary>
internal static class Capes
{
    private const byte AuthorityOfCharacter = 1;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Alliance and crest version are set first, so they are in place when SetFlagAndCape applies
    /// the cape.
    /// </summary>
    public static void Dress(CPlayerBase player, int allianceId, byte flag, int markVersion, int capeId)
    {
        (player.m_iOfflineAllianceID, player.m_iOfflineMarkVersion) = (allianceId, markVersion);
        SetFlagAndCape(player, flag, capeId);
    }

    /// <summary>Takes the messages about crests and capes; false for any other.</summary>
    public static bool Take(byte subCode, Packet packet)
    {
        switch (subCode)
        {
            case ClanCode.CrestPermission: CrestUpload.TakePermission(packet); break;
            case ClanCode.CrestUpload: CrestUpload.TakeNew(packet); break;
            case ClanCode.CapeMenu: ClanPages.OpenCapeMenu(); break;
            case ClanCode.Mark: ClanMarks.Take(packet); break;
            case ClanCode.CapeAndFlag: TakeCapeAndFlag(packet); break;
            // Nothing has been read at this point, so the caller can offer the packet elsewhere.
            default: return false;
        }
        return true;
    }

    /// <summary>The answer to the purchase of a cape.</summary>
    [GameMessage(Packets.WIZ_CAPE)]
    public static void TakePurchase(Packet pkt)
    {
        const uint doneText = 10303;
        var result = pkt.read_short();
        // Only 1 is success; any other result selects a refusal text.
        if (result != 1)
        {
            Main.MsgOutput(OfflineUI.Text(CapeRefusal(result)), LineColor.Loss);
            return;
        }
        // Unused, but it has to be read to reach the clan.
        pkt.read_short();
        var clan = pkt.read_short();
        var cape = pkt.read_short();
        var paint = CPlayerBase.OfflinePaint(pkt.read_byte(), pkt.read_byte(), pkt.read_byte());
        if (IsCut(pkt) || clan < 1)
            return;
        CPlayerBase.s_OfflineClanPaint[clan] = paint;
        // Each member gets the new cape id before RefreshCapes applies the capes. AllOfClan
        // includes the player's character.
        foreach (var member in ClanMarks.AllOfClan(clan))
            member.m_iOfflineCape = cape;
        ClanMarks.RefreshCapes(clan);
        Main.m_pUIOfflineMantleShop?.SetVisible(false);
        Main.MsgOutput(OfflineUI.Text(doneText), LineColor.Yellow);
    }

    /// <summary>A new rank of the player's character. The commander of a war has skills that nobody else has.</summary>
    [GameMessage(Packets.WIZ_AUTHORITY_CHANGE)]
    public static void TakeAuthority(Packet pkt)
    {
        var kind = pkt.read_byte();
        var id = pkt.read_int();
        var fame = pkt.read_byte();
        if (kind != AuthorityOfCharacter || IsCut(pkt) || id != s_pPlayer!.IDNumber())
            return;
        var own = s_pPlayer.m_InfoExt;
        // Asked before and after the rank changes. The skill icons are rebuilt only when the two
        // answers differ, be it a gain or a loss of command.
        var wasCommander = CMagicSkillMng.Komutan84();
        (own.iFame, own.eKnightsDuty) = (fame, Duty25(fame));
        if (wasCommander != CMagicSkillMng.Komutan84())
            Main.m_pUISkillTreeDlg.InitIconUpdate();
        ClanMembership.ShowOwn();
    }

    private static void TakeCapeAndFlag(Packet pkt)
    {
        // Unlike the purchase, this message has no result, and the flag lies between clan and
        // cape.
        var clan = pkt.read_short();
        var flag = pkt.read_byte();
        var cape = pkt.read_short();
        var paint = CPlayerBase.OfflinePaint(pkt.read_byte(), pkt.read_byte(), pkt.read_byte());
        if (IsCut(pkt) || clan < 1)
            return;
        (CPlayerBase.s_OfflineClanPaint[clan], CPlayerBase.s_OfflineClanFlag[clan]) = (paint, flag);
        // OthersOfClan leaves out the player's character, so it is handled here.
        if (clan == s_pPlayer!.m_InfoBase.iKnightsID)
        {
            SetFlagAndCape(s_pPlayer, flag, cape);
            ClanMembership.ShowOwn();
        }
        foreach (var other in ClanReplies.OthersOfClan(clan))
            SetFlagAndCape(other, flag, cape);
    }

    /// <summary>
    /// Both fields must be set before the Apply calls. For the player's character the clan page is
    /// installed again as well.
    /// </summary>
    private static void SetFlagAndCape(CPlayerBase player, byte flag, int cape)
    {
        (player.m_iOfflineKnightsFlag, player.m_iOfflineCape) = (flag, cape);
        player.OfflineCapeApply();
        player.OfflineArmbandApply();
        if (player == s_pPlayer)
            ClanPages.InstallPage();
    }

    /// <summary>
    /// Codes without an entry, such as -3, give 10304. So does -9 unless s_b25 is set, in which
    /// case it gives 15706.
    /// </summary>
    private static uint CapeRefusal(short result) => result switch
    {
        -1 => 10305,
        -2 => 10306,
        -5 => 10307,
        -6 => 10308,
        -7 => 10309,
        -8 or -10 => 10310,
        -9 when CUIKnightsMantleShop.s_b25 => 15706,
        _ => 10304,
    };
}
