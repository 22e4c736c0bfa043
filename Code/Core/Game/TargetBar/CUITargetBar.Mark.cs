/*
 * Draws a small mark over the target bar for the player whom the own character has selected. At
 * each drawing OnRender asks MarkOf which textures apply and MarkPlace where they go, then draws
 * the mark and its frame in the same rectangle. A rank goes before the clan. A clan's mark shows
 * once the version held by the main procedure is the one the player carries.
 */
namespace Velquor.Core;

// The mark of a selected player's rank, or else of its clan.
public sealed partial class CUITargetBar
{
    private const int RankTiers = 6, FirstRankMark = 30;
    private const string RankFrame = @"symbol_us\s_0_1_0.dxt";

    /// <summary>
    /// The tier is the index: tier 0 gives mark 30 and tier 5 gives mark 35.
    /// </summary>
    private static readonly string[] s_rankMarks = [.. Enumerable.Range(FirstRankMark, RankTiers).Select(mark => $@"symbol_us\s_0_{mark}_0.dxt")];

    // They belong to no window: the bar draws them over itself.
    private readonly CQ7UIImage m_pOfflineMark = new(), m_pOfflineMarkFrame = new();

    /// <summary>
    /// The last clan's texture name, kept because the name is needed at each drawing.
    /// </summary>
    private (int Clan, string Texture) _clanMark = (0, "");

    public bool m_bOffline2622Layout = true;

    /// <summary>The textures that show; empty for none.</summary>
    public string m_szOfflineMark { get; private set; } = "";

    public string m_szOfflineMarkFrame { get; private set; } = "";

    public override void OnRender()
    {
        base.OnRender();
        if (!m_bOffline2622Layout || !m_bVisible)
            return;
        var (mark, frame) = MarkOf(CGameBase.s_pPlayer is { } me ? CGameBase.s_pOPMgr?.UPCGetByID(me.m_iIDTarget, false) : null);
        // Without a mark no place is looked for, and without a place both texture names become
        // empty as well.
        var place = mark.Length > 0 ? MarkPlace() : null;
        (m_szOfflineMark, m_szOfflineMarkFrame) = place == null ? ("", "") : (mark, frame);
        if (place == null)
            return;
        RenderMark(m_pOfflineMark, mark, place.m_rcRegion);
        RenderMark(m_pOfflineMarkFrame, frame, place.m_rcRegion);
    }

    private static void RenderMark(CQ7UIImage image, string texture, in _RECT region)
    {
        if (texture.Length == 0)
            return;
        // This runs at each drawing, so the texture is set just when it differs from the one the
        // image has.
        if (texture != image.m_szTexFN)
            image.SetTex(texture);
        image.RenderPicture(region, image.m_frcUVRect);
    }

    private (string Mark, string Frame) MarkOf(CPlayerOther? player)
    {
        if (player == null)
            return ("", "");
        // Tiers from RankTiers upwards have no rank mark and fall through to the clan.
        if (player.OfflineNpRankTier() is < RankTiers and var tier)
            return (s_rankMarks[tier], player.m_bOfflineNpCerceve82 ? RankFrame : "");
        return (ClanMark(player.m_InfoBase.iKnightsID, player.m_iOfflineMarkVersion), "");
    }

    private string ClanMark(int clan, int version)
    {
        if (clan <= 0 || version <= 0 || CGameProcedure.s_pProcMain is not { } main)
            return "";
        // A clan not yet listed counts as version 0, which cannot match, as version is above 0
        // here. The mark is then requested and nothing is drawn until the versions agree.
        if (main.m_OfflineMarkVersions.GetValueOrDefault(clan) != version)
        {
            main.OfflineRequestMark(clan, version);
            return "";
        }
        if (_clanMark.Clan != clan)
            _clanMark = (clan, CGameProcMain.OfflineMarkTexName(clan));
        return _clanMark.Texture;
    }

    private CQ7UIBase? MarkPlace()
    {
        foreach (var child in m_Children)
        {
            // Each frame may hold its own mark_pos; hidden ones are skipped, so the mark follows
            // the frame that SetFrame25 shows.
            if (child.m_bVisible && COfflineUI.Find(child, "mark_pos") is { } place)
                return place;
        }
        return null;
    }
}
