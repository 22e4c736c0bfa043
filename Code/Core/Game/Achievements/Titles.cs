/*
 * Keeps the tags over characters and the player's own two titles up to date. Take handles what the
 * server sends about ranks and titles in view, while the other public methods wear, remove or
 * change the player's own. These go through SetCoverTitle and SetSkillTitle, which store the title
 * in m_InfoExt and update what is displayed. Both setters need s_pPlayer to exist.
 */
using static Velquor.Core.CGameBase;

namespace Velquor.Core;

/// <summary>The titles that the player's character and others wear.</summary>
internal static class Titles
{
    // The signs over the characters, among the mobile features (sembol: symbol)
    private const byte SignsFeature = 19, SignRanks = 1, SignTitle = 2, SignOwnTitles = 3;
    /// <summary>
    /// Must match the reads in Take: an int and two bytes, an int and a ushort, and two ushorts.
    /// </summary>
    private const int RankRowBytes = 6, TitleBytes = 6, OwnTitlesBytes = 4;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>Takes the ranks and titles that characters in view show.</summary>
    [MobileFeature(SignsFeature)]
    public static void Take(byte operation, Packet pkt)
    {
        // A packet too short for its title operation, or an unknown operation, is ignored.
        switch (operation)
        {
            case SignRanks:
                foreach (var (id, clanRank, rank) in pkt.ReadRows(pkt.read_ushort(), RankRowBytes, row => (row.read_int(), row.read_byte(), row.read_byte())))
                {
                    // Someone out of view is skipped here, but the party list below is still told
                    // the rank.
                    PlayersInView.Find(id)?.OfflineNpRankSet(clanRank, rank);
                    Main.m_pUIPartyOrForce.OfflineMemberRankSet(id, CPlayerBase.ShownRank(clanRank, rank).Rank);
                }
                break;
            case SignTitle when pkt.BytesLeft >= TitleBytes:
                PlayersInView.Find(pkt.read_int())?.TagSet83(pkt.read_ushort());
                break;
            case SignOwnTitles when pkt.BytesLeft >= OwnTitlesBytes && s_pPlayer is { } player:
                player.m_InfoExt.iCoverTitle = pkt.read_ushort();
                player.m_InfoExt.iSkillTitle = pkt.read_ushort();
                // Only the cover title becomes a tag; the skill title is just stored.
                player.TagSet83(player.m_InfoExt.iCoverTitle);
                break;
        }
    }

    public static void WearTitle(int title)
    {
        SetCoverTitle(title);
        Main.MsgOutput($"{Q7Lang.L("Tag: ", "Tag: ")}[{CUIAchieve25.TitleName(title)}]", LineColor.Yellow);
    }

    public static void TakeTitleOff()
    {
        SetCoverTitle(0);
        Main.MsgOutput(Q7Lang.L("Tag removed.", "Tag kaldırıldı."), LineColor.Yellow);
    }

    public static void TakeSkillTitle(Packet pkt)
    {
        // The first number is not used, but must be read to reach the title behind it.
        pkt.read_ushort();
        SetSkillTitle(pkt.read_ushort());
    }

    public static void EndTitleEffect()
    {
        SetSkillTitle(0);
        Main.MsgOutput(Q7Lang.L("Title effect removed.", "Unvan etkisi kaldırıldı."), LineColor.Yellow);
    }

    private static void SetSkillTitle(int title)
    {
        s_pPlayer!.m_InfoExt.iSkillTitle = title;
        // A hidden window is not redrawn; the stored title is there for later.
        if (Main.m_pUITitle25 is { m_bVisible: true } titles)
            titles.RefreshMini25();
    }

    private static void SetCoverTitle(int title)
    {
        s_pPlayer!.m_InfoExt.iCoverTitle = title;
        s_pPlayer.TagSet83(title);
    }
}
