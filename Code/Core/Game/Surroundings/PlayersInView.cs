/*
 * Keeps the list of other players in step with the server. Single comings and goings enter through
 * Take, the ids of a whole region through TakeRegion, and the records asked for after that through
 * TakeRecords and GoOn, which may spread them over several frames. Each record ends in Read, which
 * builds the character, adds it to the object manager's m_UPCs and then sets what depends on its
 * being there. A dead player who leaves or rises gives up his id but stays as a corpse, and
 * s_fallenTarget remembers him if he was the target.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>Other players coming into view and leaving it.</summary>
internal static class PlayersInView
{
    private const byte UserComes = 1, UserLeaves = 2, UserArrives = 3, UserWarpsIn = 4;
    private const byte RegionList = 1;
    /// <summary>
    /// The first eight pieces of equipment are worn visibly, with the helmet at index 2; those
    /// after them make up the costume.
    /// </summary>
    private const int WornShown = 8, WornHelmet = 2;
    private const float BesideBody = 5;
    private const uint OwnColor = 0xFF64D2FF, CountrymanColor = 0xFF8080FF, ForeignerColor = 0xFFFF6060;
    private const uint FirstTeamColor = 0xFF60A0FF, SecondTeamColor = 0xFFFF5050, RivalColor = 0xFFFF4040;

    // Who was the target when he left his body, and where that lies
    private static (string Name, __Vector3 Place)? s_fallenTarget;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [GameMessage(Packets.WIZ_USER_INOUT)]
    public static void Take(Packet pkt)
    {
        var kind = pkt.read_byte();
        // These kinds carry the same record; only UserArrives also asks for the arrival effect.
        if (kind is UserComes or UserArrives or UserWarpsIn)
            Read(pkt, kind == UserArrives);
        else if (kind == UserLeaves)
            TakeLeaving(pkt);
    }

    /// <summary>The ids of all players around.</summary>
    [GameMessage(Packets.WIZ_REGIONCHANGE)]
    public static void TakeRegion(Packet pkt)
    {
        // A list that is empty or cut short is dropped whole, so that nobody is removed on the
        // strength of it.
        if (pkt.read_byte() != RegionList || !UnknownCharacters.ReadRegionList(pkt, Main.m_SetUPCID, "영역 요청 오류 - 플레이어 갯수 {}"))
            return;
        // Read refuses the player's own id, so it must not stay in the set, where MatchRegion
        // would ask for it as unknown. If nobody else was listed, all others are released.
        Main.m_SetUPCID.Remove(s_pPlayer!.IDNumber());
        if (Main.m_SetUPCID.Count == 0)
            s_pOPMgr!.ReleaseUPCs();
        else
            UnknownCharacters.MatchRegion(s_pOPMgr!.m_UPCs, Main.m_SetUPCID, Packets.WIZ_REQ_USERIN);
    }

    [GameMessage(Packets.WIZ_REQ_USERIN)]
    public static void TakeRecords(Packet pkt)
    {
        // The count lies in Main because GoOn may need it again in a later frame to know how many
        // records are left.
        Main.m_iUserInKalan86 = UnknownCharacters.ReadListCount(pkt, "영역정보 받기 오류 - 플레이어 갯수 {}");
        GoOn(pkt);
    }

    /// <summary>Reads the listed players, as many as the frame has time for. In English: "continuation".</summary>
    public static bool GoOn(Packet pkt)
    {
        // What Read returns is ignored: a refused record still counts as read. The delegate is
        // kept in a field, so that it is created just once.
        UnknownCharacters.ReadRecords(pkt, ref Main.m_iUserInKalan86, static list => Read(list, false), Main.m_fnUserInDevam86 ??= GoOn);
        return true;
    }

    /// <summary>Reads a player's record; false when it adds nobody.</summary>
    public static bool Read(Packet pkt, bool bWithFX)
    {
        FrameCounters.EntityInThisFrame++;
        using var step = VelquorMarkers.Sample(VelquorMarkers.AoiUserIn);
        pkt.read_byte();
        var id = pkt.read_int();
        var info = UserInfo.Read(pkt);
        // A server may leave out the last fields, but not the place.
        if (info.Z == 0 && IsCut(pkt))
            return false;
        // This and the manager's state below come before the check for the own id, so the player's
        // own record brings them too.
        if (info.KnightsId > 0)
            CPlayerBase.s_OfflineClanPaint[info.KnightsId] = CPlayerBase.OfflinePaint(info.CapeR, info.CapeG, info.CapeB);
        var place = Places.OnGround(Places.OfTenths(info.X, info.Y, info.Z));
        OfflineGmFxState(id, info.Authority == AUTHORITY_MANAGER);
        if (id == s_pPlayer!.IDNumber())
            return false;

        // Must come before the new character, which picks the held values up again in
        // ApplyPendingCospre25 below.
        HoldCostume(info);
        if (s_pOPMgr!.UPCGetByID(id, false) is { } known)
        {
            // Only a known player who is dead here and not dead in the record goes on, as a new
            // character. If he lives here, or is dead in both, the record is a duplicate: it is
            // logged and changes neither his place nor his looks.
            if (!known.IsDead() || info.Status == PlayerStates.PostureDead)
            {
                CLogWriter.Write("User In - Duplicated ID ({}, {}) Pos({:.2f},{:.2f},{:.2f})", id, info.Name, place.x, place.y, place.z);
                return false;
            }
            LeaveBody(known); // he has risen
        }
        var player = NewPlayer(id, info);
        TakeAllegiance(player, info);
        PlayerStates.ApplyInvisibility(player, info.Invisibility);
        Places.PutDown(player, place);
        player.RotateTo(Places.RandomYaw(), true);
        // Name, allegiance and place are set by now. Posture follows after this, since a dead
        // player is moved on to the corpses.
        s_pOPMgr.UPCAdd(player);

        player.TagSet83(info.CoverTitle);
        OfflineGenieState(id, info.InGenie != 0);
        if (bWithFX && info.Authority != AUTHORITY_MANAGER)
            CharacterEffects.PlayByNation(player, CharacterEffects.FxArrivalDorvask, CharacterEffects.FxArrivalVantiel);
        TakePosture(player, info.Status);
        PlayerStates.ApplySize(player, (int)info.AbnormalType);
        PlayerStates.ApplyPartyWish(player, info.NeedParty);
        Main.ApplyPendingCospre25(player);
        RenamedPlayers.NoteComing(player);
        // This step and the next ask whether he is alive and how far he is from a place, so they
        // need his position and posture to be set.
        TakeBodyAway(player);
        KeepFriendWhoRises(player);
        return true;
    }

    /// <summary>
    /// Someone living is deleted, while someone dead leaves his body behind. False means that the
    /// id was unknown or that nothing was deleted.
    /// </summary>
    public static bool TakeLeaving(Packet pkt)
    {
        pkt.read_byte();
        if (s_pOPMgr!.UPCGetByID(pkt.read_int(), false) is not { } player)
            return false;
        RenamedPlayers.NoteLeaving(player);
        if (!player.IsDead())
            return s_pOPMgr.UPCDelete(player.IDNumber());
        LeaveBody(player);
        return true;
    }

    [GameMessage(Packets.WIZ_CORPSE)]
    public static void TakeCorpse(Packet pkt)
    {
        int id = pkt.read_short();
        if (id == s_pPlayer!.IDNumber())
            return;
        s_pOPMgr!.CorpseAdd(id);
        // -1 stands for no target.
        if (s_pPlayer.m_iIDTarget == id)
            s_pPlayer.m_iIDTarget = -1;
    }

    /// <summary>
    /// The order decides: a team colour hides the rival's colour, and both hide the colour of a
    /// tag. A rival in team 1 is thus shown in FirstTeamColor, and a tag colours another player's
    /// name only when he is neither in team 1 or 2 nor the rival. The own character skips the teams
    /// altogether.
    /// </summary>
    public static uint ColorOf(CPlayerBase? p) => p switch
    {
        null => CountrymanColor,
        CPlayerMySelf => COffline2622Tags.ColorOf(p.IDString(), OwnColor),
        { m_byTeamColour25: 1 } => FirstTeamColor,
        { m_byTeamColour25: 2 } => SecondTeamColor,
        _ when p.IDNumber() == Main.m_iRivalID25 => RivalColor,
        _ => COffline2622Tags.ColorOf(p.IDString(), p.Nation() == s_pPlayer!.Nation() ? CountrymanColor : ForeignerColor),
    };

    // The player's character or another player, dead or alive.
    public static CPlayerBase? Find(int id) => id == s_pPlayer!.IDNumber() ? s_pPlayer : s_pOPMgr!.UPCGetByID(id, false);

    /// <summary>
    /// Id and name are set again unchanged, as the colour goes in by the same call.
    /// </summary>
    public static void RecolorName(CPlayerBase player) => player.IDSet(player.IDNumber(), player.IDString(), ColorOf(player));

    /// <summary>Has the lines over all players follow the language.</summary>
    public static void RenewInfos()
    {
        s_pPlayer?.RenewInfo();
        foreach (var (_, other) in s_pOPMgr?.m_UPCs ?? [])
            other.RenewInfo();
    }

    // The body stays, but its id is free: the player comes back under it when it rises. Whoever has it then isn't the target.
    private static void LeaveBody(CPlayerOther player)
    {
        if (s_pPlayer!.m_iIDTarget == player.IDNumber())
            (s_pPlayer.m_iIDTarget, s_fallenTarget) = (-1, (player.IDString(), player.Position()));
        // Removed without Dispose, because the same object lies on as the corpse.
        s_pOPMgr!.m_UPCs.Remove(player.IDNumber());
        s_pOPMgr.CorpseAdd(player);
    }

    // Who rises where he fell does not stand over himself.
    private static void TakeBodyAway(CPlayerOther player)
    {
        // The id alone is not enough, as it was free in the meantime: name and place must match as
        // well.
        if (player.IsAlive() && s_pOPMgr!.CorpseGetByID(player.IDNumber()) is CPlayerOther body
            && Q7Lang.SameText(body.IDString(), player.IDString()) && player.Distance(body.Position()) < BesideBody)
            s_pOPMgr.CorpseRemove(body, true);
    }

    // Who has raised a friend goes on helping him, and the party's list still shows him chosen.
    private static void KeepFriendWhoRises(CPlayerOther player)
    {
        // Somebody else's coming leaves the memory in place for the one who fell.
        if (s_fallenTarget is not var (name, place) || !Q7Lang.SameText(player.IDString(), name))
            return;
        // Forgotten before the other conditions are tested, so a friend who rises too far away, or
        // while another target is chosen, gets no second chance.
        s_fallenTarget = null;
        if (s_pPlayer!.m_iIDTarget == -1 && !Main.AwaitsTarget && player.IsAlive() && player.Distance(place) < BesideBody && !s_pPlayer.IsHostileTarget(player))
            Main.ChooseTarget(player.IDNumber());
    }

    private static void HoldCostume(UserInfo info)
    {
        // Skips the eight visible pieces and keeps the ids of the rest.
        Main.m_PendingCospre25 = Cospre25FromUserIn([.. info.Equipment.Skip(WornShown).Select(worn => worn.ItemId)], false);
        Main.m_bPendingHideHelmet25 = info.HideHelmet != 0;
        Main.m_bPendingHideCospre25 = info.HideCospre != 0;
        // Taken from the record, so the real helmet is known here even when NewPlayer leaves it
        // out.
        Main.m_dwPendingHelmet25 = info.Equipment[WornHelmet].ItemId;
        Main.m_iPendingHelmetDur25 = info.Equipment[WornHelmet].ItemDur;
    }

    private static CPlayerOther NewPlayer(int id, UserInfo info)
    {
        var player = new CPlayerOther();
        player.IDSet(id, info.Name, default);
        // ColorOf compares nations, so this has to be set before TakeAllegiance colours the name.
        player.m_InfoBase.eNation = (sbyte)info.Nation;
        player.m_InfoBase.eClass = (byte)info.Class;
        player.m_InfoBase.iAuthority = info.Authority;
        player.m_InfoBase.iLevel = info.Level;

        var items = new uint[WornShown];
        var durabilities = new int[WornShown];
        var flags = new byte[WornShown];
        for (var i = 0; i < WornShown; i++)
        {
            items[i] = info.Equipment[i].ItemId;
            durabilities[i] = info.Equipment[i].ItemDur;
            flags[i] = info.Equipment[i].ItemFlag;
        }
        // Clears only the copy made above; the record keeps its helmet.
        if (info.HideHelmet != 0)
            items[WornHelmet] = 0;
        player.Init((sbyte)info.Race, info.Face, (byte)info.Hair, items, durabilities, flags);
        // One number holds two values: the low byte went to Init as the hair, and the bits above
        // it are the colour. 0x0302 gives hair 2 and colour 3.
        player.OfflineHairColorSet(info.Hair >> 8);
        return player;
    }

    private static void TakeAllegiance(CPlayerOther player, UserInfo info)
    {
        player.KnightsInfoSet(info.KnightsId, info.KnightsName, info.KnightsGrade, info.KnightsRank);
        // Stored before the next call looks the flag up by the same clan id.
        if (info.KnightsId > 0)
            CPlayerBase.s_OfflineClanFlag[info.KnightsId] = info.CapeFlag;
        Main.OfflineKnightsExtSet(player, info.AllianceId, (byte)CPlayerBase.OfflineClanFlagOf(info.KnightsId), info.MarkVersion, info.CapeId);
        player.OfflineNpRankSet(info.KnightsRankC, info.PersonalRankC);
        player.m_bPartyLeader25 = info.PartyLeader != 0;
        player.m_byTeamColour25 = info.TeamColour;
        // Comes last, since ColorOf reads the team colour set just above.
        RecolorName(player);
    }

    private static void TakePosture(CPlayerOther player, int posture)
    {
        if (posture == PlayerStates.PostureDead)
        {
            s_pOPMgr!.MoveToCorpsesForcely(player, false);
        }
        else if (posture is PlayerStates.PostureStanding or PlayerStates.PostureSitting)
        {
            player.Action(posture == PlayerStates.PostureSitting ? PSA_SITDOWN : PSA_BASIC, true, null, true);
            player.ActionMove(PSM_STOP);
        }
    }

    /// <summary>
    /// Otherwise the next character could be given a target that the last one had.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ForgetFallen() => s_fallenTarget = null;
}
