using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Where the texts and marks above a character stand on the screen.
public partial class CPlayerBase
{
    public const int FXID_NP_RANK_GOLD = 23410;
    public const int FXID_NP_RANK_SILVER = 23411;
    public const int FXID_NP_RANK_MIRAGE = 23412;
    public const int NP_RANK_TIER_NONE = 6;
    public const int OFFLINE_RANK_MARK_W = 16;
    public const int OFFLINE_RANK_MARK_H = 16;

    private const int LastRank = 200;
    private const int UnframedMarks = 10;
    private const int NameLine = 0, ClanLine = 1, InfoLine = 2, BalloonLine = 3;

    // In pixels before scaling: between the lines, between name and marks, between the marks
    private const int LineGap = 5, NameGap = 3, MarkGap = 2;
    private const int DefaultLabelHeight = 16;
    private const float DefaultNameDistance = 48;

    // Labels are in full colour near the player, and those farther away only this opaque. Steps, since each new colour is a change to show.
    private const float ClearDistance = 5, FaintDistance = 12, FaintestLabel = 0.75f;
    private const int FadeSteps = 8;

    /// <summary>Hides names and marks of players.</summary>
    public static bool s_bHideUserID25;

    /// <summary>How far from the camera labels are shown.</summary>
    public static float s_fNameDistance25 = DefaultNameDistance;

    /// <summary>So many players are nearer that this one has no labels.</summary>
    public bool m_bNameCulled25;

    public bool m_bPartyLeader25;

    private float _labelOpacity = 1;

    /// <summary>The rank whose mark is shown; 0 for none.</summary>
    public int m_iOfflineNpRank;

    /// <summary>"Frame": that rank is the clan's.</summary>
    public bool m_bOfflineNpCerceve82;

    /// <summary>"Name factor": the scale of labels and marks.</summary>
    public static float AdCarpan86 => COfflineUI.Mobil25 ? 2 * UiYaziStandardi.Carpan : 1;

    public static int RankMarkW86 => Scaled(OFFLINE_RANK_MARK_W, AdCarpan86);

    public static int RankMarkH86 => Scaled(OFFLINE_RANK_MARK_H, AdCarpan86);

    /// <summary>"Scale": a size times a factor, rounded.</summary>
    public static _SIZE Olcek86(_SIZE size, float k) => new(Scaled(size.cx, k), Scaled(size.cy, k));

    public static int OfflineNpRankTier(int rank) => rank switch
    {
        < 1 or > LastRank => NP_RANK_TIER_NONE,
        1 => 0,
        <= 4 => 1,
        <= 10 => 2,
        <= 40 => 3,
        <= 100 => 4,
        _ => 5,
    };

    public int OfflineNpRankTier() => OfflineNpRankTier(m_iOfflineNpRank);

    /// <summary>The rank whose mark shows, the better one of a clan's and the character's own, and whether it is the clan's; 0 without any.</summary>
    public static (int Rank, bool IsOfClan) ShownRank(byte clanRank, byte personalRank)
    {
        var (clanTier, personalTier) = (OfflineNpRankTier(clanRank), OfflineNpRankTier(personalRank));
        return clanTier != NP_RANK_TIER_NONE && clanTier <= personalTier
            ? (clanRank, true)
            : (personalTier != NP_RANK_TIER_NONE ? personalRank : 0, false);
    }

    /// <summary>Shows the better of the two ranks, the clan's within the same tier, and asks for the aura of the first tiers.</summary>
    public void OfflineNpRankSet(int clanRank, int personalRank)
    {
        (m_iOfflineNpRank, m_bOfflineNpCerceve82) = ShownRank((byte)clanRank, (byte)personalRank);
        var aura = FXID_NP_RANK_GOLD + OfflineNpRankTier();
        CGameProcMain.s_OfflineRankFx[IDNumber()] = aura <= FXID_NP_RANK_MIRAGE ? aura : 0;
    }

    /// <summary>"Party leader".</summary>
    public bool PartiLideri82() => m_bPartyLeader25 || (this == s_pPlayer && Main?.m_pUIPartyOrForce?.MobilLider82(IDNumber()) == true);

    /// <summary>The room that name, clan and the line above them take on the screen.</summary>
    public int LabelRoom => LineRoom(m_pIDFont) + LineRoom(m_pClanFont) + InfoRoom;

    /// <summary>What the line above name and clan takes of it.</summary>
    public int InfoRoom => LineRoom(m_pInfoFont);

    /// <summary>The same with what the character says.</summary>
    public int RoomWhileSpeaking => LabelRoom + LineRoom(m_pBalloonFont);

    /// <summary>Stacks the lines upwards from a point of the screen, with the marks left of the name.</summary>
    public void RenderLabelsToView(IWorldOverlayView view, _POINT point)
    {
        if (m_pIDFont == null)
            return;
        var k = AdCarpan86;
        var name = Olcek86(m_pIDFont.m_Size, k);
        point.y -= name.cy + Scaled(LineGap, k);
        if (IsNpc || !s_bHideUserID25)
        {
            ViewLine(view, IDNumber(), NameLine, m_pIDFont, point, name, Faded(m_pIDFont.m_dwFontColor), 0, k);
            if (!IsNpc && !COffline2622MainStory.Showing)
                RenderMarks(view, (int)(point.x - name.cx * 0.5f) - Scaled(NameGap, k), point.y + (name.cy - RankMarkH86) / 2, k);
        }
        StackLine(view, ClanLine, m_pClanFont, ref point, m_InfoBase.iKnightsID, k);
        StackLine(view, InfoLine, m_pInfoFont, ref point, 0, k, StallDisplays.TitleOpacityOf(IDNumber()));
        StackLine(view, BalloonLine, m_pBalloonFont, ref point, 0, k);
    }

    public static void ViewLine(IWorldOverlayView view, int id, int line, CDFont font, _POINT point, _SIZE size, uint color, int clanId, float k)
    {
        var height = -font.GetFontHeightInLogicalUnit();
        var bold = (font.m_dwFontFlags & CDFont.D3DFONT_BOLD) != 0;
        view.Label(id, line, point.x, point.y, font.m_szText25, color, Scaled(height > 0 ? height : DefaultLabelHeight, k), bold, clanId);
    }

    private static float LabelOpacity(float distance)
    {
        var faded = Math.Clamp((distance - ClearDistance) / (FaintDistance - ClearDistance), 0, 1);
        return 1 - (1 - FaintestLabel) * MathF.Round(faded * FadeSteps) / FadeSteps;
    }

    private uint Faded(uint color, float opacity = 1) => color & 0xFFFFFF | (uint)((color >> 24) * _labelOpacity * opacity) << 24;

    private static int LineRoom(CDFont? font) => font is { m_bTextSet25: true } ? Scaled(LineGap, AdCarpan86) + Olcek86(font.m_Size, AdCarpan86).cy : 0;

    private static int Scaled(int pixels, float k) => (int)(pixels * k + 0.5f);

    private void RenderLabels()
    {
        var camera = s_CameraData;
        if (!m_InfoBase.bRenderID || m_pIDFont == null || m_bNameCulled25 || CWorldOverlay.s_View is not { } view)
            return;
        if (Distance(camera.vEye) >= s_fNameDistance25)
            return;
        _labelOpacity = s_pPlayer is { } own && IDNumber() != own.m_iIDTarget ? LabelOpacity(Distance(own.Position())) : 1;
        var anchor = Raised(HeadPosition(), Height() / 10);
        if (m_eState == PSA_SITDOWN)
            anchor.y += RootPosition().y - Height() / 2;
        var point = MathUtils._Convert3D_To_2DCoordinate(anchor, camera.mtxView, camera.mtxProjection, camera.vp.Width, camera.vp.Height);
        RenderLabelsToView(view, point);
    }

    private void RenderMarks(IWorldOverlayView view, int right, int top, float k)
    {
        var left = right - RankMarkW86;
        var step = RankMarkW86 + Scaled(MarkGap, k);
        if (m_InfoBase.iKnightsID >= 1 && view.ClanMark(IDNumber(), m_InfoBase.iKnightsID, left, top))
            left -= step;
        if (OfflineNpRankTier() is var tier and < NP_RANK_TIER_NONE)
        {
            view.RankMark(IDNumber(), m_bOfflineNpCerceve82 ? tier : tier + UnframedMarks, left, top);
            left -= step;
        }
        if (PartiLideri82())
            view.PartyMark(IDNumber(), left, top);
    }

    private void StackLine(IWorldOverlayView view, int line, CDFont? font, ref _POINT point, int clanId, float k, float opacity = 1)
    {
        if (font is not { m_bTextSet25: true })
            return;
        point.y -= LineRoom(font);
        ViewLine(view, IDNumber(), line, font, point, Olcek86(font.m_Size, k), line == BalloonLine ? font.m_dwFontColor : Faded(font.m_dwFontColor, opacity), clanId, k);
    }
}
