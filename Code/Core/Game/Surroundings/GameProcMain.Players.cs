/*
 * Turns the server's messages about other players into CPlayerOther objects held by s_pOPMgr, and
 * takes them out again. A single arrival and a requested list both end in MsgRecv_UserIn, the list
 * by way of UserInDevam86 and the count in m_iUserInKalan86. A region message brings ids alone;
 * MatchRegion gets them together with the players held. MsgRecv_UserIn parks the costume in
 * pending fields, builds and registers the player, and only then applies title, posture, size and
 * costume. Name colours come from NameColor25, which also serves players already in view.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Other players coming into view and leaving it.
public partial class CGameProcMain
{
    private const byte UserComes = 1, UserLeaves = 2, UserArrives = 3, UserWarpsIn = 4;
    private const byte RegionList = 1;
    private const int WornShown = 8, WornHelmet = 2;
    private const int FxArrivalDorvask = 10020, FxArrivalVantiel = 10019;
    private const uint CountrymanColor = 0xFF8080FF, ForeignerColor = 0xFFFF6060;
    private const uint FirstTeamColor = 0xFF60A0FF, SecondTeamColor = 0xFFFF5050, RivalColor = 0xFFFF4040;

    public void MsgRecv_UserInOut(Packet pkt)
    {
        // The first byte picks the path, and other values are ignored. Only UserArrives asks for
        // the arrival effect; the two other ways of coming in are silent.
        var kind = pkt.read_byte();
        if (kind is UserComes or UserArrives or UserWarpsIn)
            MsgRecv_UserIn(pkt, kind == UserArrives);
        else if (kind == UserLeaves)
            MsgRecv_UserOut(pkt);
    }

    /// <summary>The ids of all players around.</summary>
    public void MsgRecv_UserInAndRequest(Packet pkt)
    {
        // The list type is tested first, so a message of another type leaves m_SetUPCID as it was.
        if (pkt.read_byte() != RegionList || !ReadRegionList(pkt, m_SetUPCID, "영역 요청 오류 - 플레이어 갯수 {}"))
            return;
        // The own character is never added to m_UPCs by a record, so its id must leave the set
        // before the two are matched.
        m_SetUPCID.Remove(s_pPlayer!.IDNumber());
        // This test follows the removal: a list that names only the own character also means that
        // nobody else is around.
        if (m_SetUPCID.Count == 0)
            s_pOPMgr!.ReleaseUPCs();
        else
            MatchRegion(s_pOPMgr!.m_UPCs, m_SetUPCID, Packets.WIZ_REQ_USERIN);
    }

    public void MsgRecv_UserInRequested(Packet pkt)
    {
        // The count lives in a field because the reading may stop and go on in a later call, which
        // must know how many records are left.
        m_iUserInKalan86 = ReadListCount(pkt, "영역정보 받기 오류 - 플레이어 갯수 {}");
        UserInDevam86(pkt);
    }

    /// <summary>
    /// Serves both as the first call for a new list and as the continuation kept in
    /// m_fnUserInDevam86, whose type demands the bool result.
    /// </summary>
    public bool UserInDevam86(Packet pkt)
    {
        // The delegate is made once and then reused. Listed players were there already, so they
        // get no arrival effect.
        ReadRecords(pkt, ref m_iUserInKalan86, static (main, list) => main.MsgRecv_UserIn(list, false), m_fnUserInDevam86 ??= UserInDevam86);
        return true;
    }

    /// <summary>Reads a player's record; false when it adds nobody.</summary>
    public bool MsgRecv_UserIn(Packet pkt, bool bWithFX)
    {
        FrameCounters.EntityInThisFrame++;
        using var step = VelquorMarkers.Sample(VelquorMarkers.AoiUserIn);
        // This byte is not used, but it must be taken so that the id is read from the right place.
        // MsgRecv_UserOut skips one in the same way.
        pkt.read_byte();
        var id = pkt.read_int();
        // The whole record is taken before any return below. In a list the next record therefore
        // starts at the right byte even when this one adds nobody.
        var info = UserInfo.Read(pkt);
        // A server may leave out the last fields, but not the place.
        if (info.Z == 0 && IsCut(pkt))
            return false;
        // Stored ahead of the test for the own id, so the own character's record refreshes the
        // paint of its clan too. Clan ids of 0 or less are skipped.
        if (info.KnightsId > 0)
            CPlayerBase.s_OfflineClanPaint[info.KnightsId] = CPlayerBase.OfflinePaint(info.CapeR, info.CapeG, info.CapeB);
        var place = OnGround(Place(info.X, info.Y, info.Z));
        OfflineGmFxState(id, info.Authority == AUTHORITY_MANAGER);
        // From the own character's record only the clan paint and the game master effect are
        // taken; no CPlayerOther may be made for it.
        if (id == s_pPlayer!.IDNumber())
            return false;

        // The pending fields describe one player at a time: they are filled here,
        // ApplyPendingCospre25 is called for the same player below, and the next record overwrites
        // them.
        HoldCostume(info);
        // A player who is already held stays as it is, with its old place and looks; the repeated
        // record is only logged.
        if (s_pOPMgr!.UPCGetByID(id, false) != null)
        {
            CLogWriter.Write("User In - Duplicated ID ({}, {}) Pos({:.2f},{:.2f},{:.2f})", id, info.Name, place.x, place.y, place.z);
            return false;
        }
        var player = NewPlayer(id, info);
        TakeAllegiance(player, info);
        ApplyInvisibility25(player, info.Invisibility);
        PutDown(player, place);
        player.RotateTo(RandomYaw(), true);
        s_pOPMgr.UPCAdd(player);

        player.TagSet83(info.CoverTitle);
        OfflineGenieState(id, info.InGenie != 0);
        if (bWithFX && info.Authority != AUTHORITY_MANAGER)
            PlayByNation(player, FxArrivalDorvask, FxArrivalVantiel);
        // A posture of dead hands the player to the corpses through s_pOPMgr, so this stays after
        // UPCAdd.
        TakePosture(player, info.Status);
        ApplySize(player, (int)info.AbnormalType);
        ApplyPartyWish(player, info.NeedParty);
        ApplyPendingCospre25(player);
        return true;
    }

    public bool MsgRecv_UserOut(Packet pkt)
    {
        pkt.read_byte();
        if (s_pOPMgr!.UPCGetByID(pkt.read_int(), false) is not { } player)
            return false;
        // UPCDelete is for the living. A dead player is taken out of m_UPCs directly and passed on
        // to the corpses.
        if (!player.IsDead())
            return s_pOPMgr.UPCDelete(player.IDNumber());
        // The body stays, but its id is free: the player comes back under it when it rises.
        s_pOPMgr.m_UPCs.Remove(player.IDNumber());
        s_pOPMgr.CorpseAdd(player);
        return true;
    }

    public void MsgRecv_Corpse(Packet pkt)
    {
        int id = pkt.read_short();
        if (id == s_pPlayer!.IDNumber())
            return;
        s_pOPMgr!.CorpseAdd(id);
        // A target that has become a corpse is dropped; -1 stands for no target.
        if (s_pPlayer.m_iIDTarget == id)
            s_pPlayer.m_iIDTarget = -1;
    }

    /// <summary>
    /// The first arm that fits wins, so team colours go before the rival's and the rival's before
    /// the nation's. A rival with team colour 1 is shown in FirstTeamColor, not in RivalColor.
    /// </summary>
    public uint NameColor25(CPlayerBase? p) => p switch
    {
        null => CountrymanColor,
        { m_byTeamColour25: 1 } => FirstTeamColor,
        { m_byTeamColour25: 2 } => SecondTeamColor,
        _ when p.IDNumber() == m_iRivalID25 => RivalColor,
        _ => NationColor(p.Nation()),
    };

    private static uint NationColor(int nation) => nation == s_pPlayer!.Nation() ? CountrymanColor : ForeignerColor;

    // The own character or another player, dead or alive.
    private static CPlayerBase? PlayerByID(int id) => id == s_pPlayer!.IDNumber() ? s_pPlayer : s_pOPMgr!.UPCGetByID(id, false);

    private static void PlayByNation(CPlayerBase character, int dorvaskFx, int vantielFx)
    {
        // Characters of any other nation get no effect.
        if (character.Nation() is NATION_DORVASK or NATION_VANTIEL)
            PlayOn(character.IDNumber(), character.Nation() == NATION_DORVASK ? dorvaskFx : vantielFx);
    }

    private static void PlayOn(int id, int fx) => s_pFX?.TriggerBundle(id, -1, fx, id, -1, 0, -1);

    /// <summary>
    /// Whole degrees from 0 to 359, turned into radians.
    /// </summary>
    private static float RandomYaw() => MathUtils.DegreesToRadians(rand() % 360);

    private void HoldCostume(UserInfo info)
    {
        // Equipment holds the worn items in its first WornShown (8) entries and the costume from
        // index 8 on. The first part goes to NewPlayer, the rest is kept here.
        m_PendingCospre25 = Cospre25FromUserIn([.. info.Equipment.Skip(WornShown).Select(worn => worn.ItemId)], false);
        m_bPendingHideHelmet25 = info.HideHelmet != 0;
        m_bPendingHideCospre25 = info.HideCospre != 0;
        // Keeps the real helmet even when it is hidden, while NewPlayer blanks it in its own copy.
        m_dwPendingHelmet25 = info.Equipment[WornHelmet].ItemId;
        m_iPendingHelmetDur25 = info.Equipment[WornHelmet].ItemDur;
    }

    private static CPlayerOther NewPlayer(int id, UserInfo info)
    {
        var player = new CPlayerOther();
        // This colour goes by nation alone. TakeAllegiance replaces it once the team colour is
        // known.
        player.IDSet(id, info.Name, NationColor((sbyte)info.Nation));
        player.m_InfoBase.eNation = (sbyte)info.Nation;
        player.m_InfoBase.eClass = (byte)info.Class;
        player.m_InfoBase.iAuthority = info.Authority;
        player.m_InfoBase.iLevel = info.Level;

        var (items, durabilities, flags) = (new uint[WornShown], new int[WornShown], new byte[WornShown]);
        for (var i = 0; i < WornShown; i++)
        {
            items[i] = info.Equipment[i].ItemId;
            durabilities[i] = info.Equipment[i].ItemDur;
            flags[i] = info.Equipment[i].ItemFlag;
        }
        // Only the item id is blanked; durability and flag keep the values of the hidden helmet.
        if (info.HideHelmet != 0)
            items[WornHelmet] = 0;
        // Hair carries two values: the low byte goes to Init, the bits above it are the colour. A
        // Hair of 0x0203 gives 3 here and 2 for the colour below.
        player.Init((sbyte)info.Race, info.Face, (byte)info.Hair, items, durabilities, flags);
        player.OfflineHairColorSet(info.Hair >> 8);
        return player;
    }

    private void TakeAllegiance(CPlayerOther player, UserInfo info)
    {
        player.KnightsInfoSet(info.KnightsId, info.KnightsName, info.KnightsGrade, info.KnightsRank);
        // Must be stored before the next call, which asks OfflineClanFlagOf for the flag of the
        // same clan.
        if (info.KnightsId > 0)
            CPlayerBase.s_OfflineClanFlag[info.KnightsId] = info.CapeFlag;
        OfflineKnightsExtSet(player, info.AllianceId, (byte)CPlayerBase.OfflineClanFlagOf(info.KnightsId), info.MarkVersion, info.CapeId);
        player.OfflineNpRankSet(info.KnightsRankC, info.PersonalRankC);
        player.m_bPartyLeader25 = info.PartyLeader != 0;
        player.m_byTeamColour25 = info.TeamColour;
        // RecolorName reads m_byTeamColour25 through NameColor25, so the field is set first.
        // Without a team colour or rivalry the nation colour from NewPlayer already fits.
        if (info.TeamColour != 0 || player.IDNumber() == m_iRivalID25)
            RecolorName(player);
    }

    /// <summary>
    /// IDSet takes id, name and colour together, so the first two are passed back unchanged.
    /// </summary>
    private void RecolorName(CPlayerBase player) => player.IDSet(player.IDNumber(), player.IDString(), NameColor25(player));

    private static void TakePosture(CPlayerOther player, int posture)
    {
        // A posture other than dead, standing or sitting leaves the player as it was built.
        if (posture == PostureDead)
        {
            s_pOPMgr!.MoveToCorpsesForcely(player, false);
        }
        else if (posture is PostureStanding or PostureSitting)
        {
            player.Action(posture == PostureSitting ? PSA_SITDOWN : PSA_BASIC, true, null, true);
            player.ActionMove(PSM_STOP);
        }
    }
}
