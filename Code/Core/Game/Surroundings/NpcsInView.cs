/*
 * Builds NPCs, monsters and zone objects from the server's records and keeps them in s_pOPMgr.
 * Single arrivals and listed records meet in ReadOne, which takes the id and leaves the rest to
 * Read. Read names the newcomer, registers it, then either ties it to a shape of the zone or
 * dresses it from the looks tables, and poses it last. Main holds what must outlast one record:
 * the name length flag and the count of records still to be read.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>NPCs and monsters coming into view and leaving it.</summary>
internal static class NpcsInView
{
    private const byte NpcComes = 1;
    /// <summary>
    /// A nation value that makes an NPC count as the viewer's own; monsters are excepted.
    /// </summary>
    private const byte NationOfViewer = 3;
    private const int NpcAuthority = 3;
    private const short ProtoSiegeMaster = 521, ProtoBridge = 8110;
    private const uint NpcUpright = 0, NpcTilted = 2;
    private const float NpcTilt = 1.9198622f; // 110 degrees
    private const uint FriendlyNpcColor = 0xFFC0C0FF, ForeignNpcColor = 0xFFFF8080;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>The name of a prototype; empty when no table has it.</summary>
    public static string NameOf(int iProto, int iKind)
    {
        // Prototypes start at 1; below that no table is searched.
        if (iProto < 1)
            return "";
        // Both tables are searched, and the kind only decides which one goes first. A name missing
        // from one is thus still found in the other.
        var monster = s_pTbl_MobNames25.Find((uint)iProto)?.szName;
        var person = s_pTbl_NpcNames25.Find((uint)iProto)?.szName;
        if (iKind == NpcRecord.KindMonster)
            return monster ?? person ?? "";
        // The fixed names go before the tables, but only for what is not a monster.
        return iProto switch
        {
            ProtoSiegeMaster => Q7Lang.L("[Castle Siege] Brevant", "[Kale Kuşatması] Brevant"),
            __IconItemSkill.TEST_NPC_PROTO25 => "[Test] Velquor",
            _ => person ?? monster ?? "",
        };
    }

    [GameMessage(Packets.WIZ_NPC_INOUT)]
    public static void Take(Packet pkt)
    {
        if (pkt.read_byte() == NpcComes)
            TakeArrival(pkt);
        else
            Main.MsgRecv_NPCOut(pkt);
    }

    public static bool TakeArrival(Packet pkt)
    {
        // A named monster turns the flag on for the rest of its packet, so it is cleared once per
        // packet and not between the records of a list.
        Main.m_bNpcInfoSByte25 = false;
        return ReadOne(pkt);
    }

    /// <summary>The ids of all NPCs around.</summary>
    [GameMessage(Packets.WIZ_NPC_REGION)]
    public static void TakeRegion(Packet pkt)
    {
        if (UnknownCharacters.ReadRegionList(pkt, Main.m_SetNPCID, "영역정보 요청 오류 - NPC 갯수 {}"))
            UnknownCharacters.MatchRegion(s_pOPMgr!.m_NPCs, Main.m_SetNPCID, Packets.WIZ_REQ_NPCIN);
    }

    [GameMessage(Packets.WIZ_REQ_NPCIN)]
    public static void TakeRecords(Packet pkt)
    {
        Main.m_bNpcInfoSByte25 = false;
        // Kept in a field so that GoOn can take up the list again where the last call stopped.
        Main.m_iNpcInKalan86 = UnknownCharacters.ReadListCount(pkt, "영역정보 받기오류 - NPC 갯수 {}");
        GoOn(pkt);
    }

    /// <summary>Reads the listed NPCs, as many as the frame has time for. In English: "continuation".</summary>
    public static bool GoOn(Packet pkt)
    {
        // The same method is handed over as its own continuation; the delegate is made once.
        UnknownCharacters.ReadRecords(pkt, ref Main.m_iNpcInKalan86, static list => ReadOne(list), Main.m_fnNpcInDevam86 ??= GoOn);
        return true;
    }

    /// <summary>Reads an NPC's record; false when it adds nobody.</summary>
    public static bool Read(Packet pkt, int id)
    {
        // The flag goes in by reference, so a change made by this record holds for those after it.
        var record = NpcRecord.Read(pkt, ref Main.m_bNpcInfoSByte25);
        // A server may leave out the last fields, but not the place.
        if (record.Z == 0 && IsCut(pkt))
            return false;
        // A name sent by the server wins over the tables.
        var name = record.Name.Length > 0 ? record.Name : NameOf(record.Proto, record.Kind);
        var place = Places.OnGround(Places.OfTenths(record.X, record.Y, record.Z));
        // A known id is not built again: it is set back to its basic pose, its time since death is
        // cleared and it moves to the new place. The false result says that nobody was added.
        if (s_pOPMgr!.NPCGetByID(id, false) is { } known)
        {
            CLogWriter.Write("NPC In - Duplicated ID ({}, {}) Pos({:.2f},{:.2f},{:.2f})", id, name, place.x, place.y, place.z);
            known.Action(PSA_BASIC, true, null, true);
            known.m_fTimeAfterDeath = 0;
            if (known.m_InfoBase.iHP < 1)
                known.m_InfoBase.iHPMax = 0; // its health is not known yet, and with none left nobody could hit it
            Places.PutDown(known, place);
            return false;
        }

        var npc = NewNpc(id, record.Proto == ProtoBridge ? Q7Lang.L("Bridge", "Köprü") : name, record);
        // Registered before the looks are sought, so an NPC without any looks is still held and
        // posed; the failure is only logged.
        s_pOPMgr.NPCAdd(npc);
        COffline2622Rolling.OnNpcIn(id, record.Type);
        COffline2622NpcShout.Proto(id, record.Proto);
        if (!(record.IsObject ? BindObject(npc, record) : DressNpc(npc, record)))
            CLogWriter.Write("No Resource NPC In : [Name({}), ResourceID({})]", Q7Lang.Plain(npc.IDString()), record.Picture);
        PoseNpc(npc, record, place);
        return true;
    }

    /// <summary>
    /// Each body part is set from the looks or a default first, then the extra parts are added.
    /// </summary>
    public static void SetNpcParts(CPlayerNPC npc, __TABLE_PLAYER_LOOKS looks)
    {
        for (var part = 0; part < PART_POS_COUNT; part++)
            npc.PartSet(part, NpcPartOrDefault25(looks, part), null, null);
        NpcExtraParts25(npc, looks);
    }

    private static bool ReadOne(Packet pkt)
    {
        FrameCounters.EntityInThisFrame++;
        using var step = VelquorMarkers.Sample(VelquorMarkers.AoiNpcIn);
        // The id stands ahead of the record and is read here, so Read can also serve a caller who
        // has the id already.
        return Read(pkt, pkt.read_int());
    }

    private static CPlayerNPC NewNpc(int id, string name, in NpcRecord record)
    {
        var ownNation = s_pPlayer!.Nation();
        // With an own nation of 1, an NPC sent as nation 3 becomes 1 and gets the friendly colour,
        // while a monster sent as 3 stays 3.
        var nation = record is { Nation: NationOfViewer, Kind: not NpcRecord.KindMonster } ? ownNation : (sbyte)record.Nation;
        var npc = new CPlayerNPC { m_iNpcType25 = record.Type, m_iNpcProto25 = record.Proto };
        // The kind is kept only where the name came from the tables; -1 marks a name sent by the
        // server.
        npc.m_iNpcKind85 = record.Name.Length > 0 ? -1 : record.Kind;
        npc.IDSet(id, name, nation == ownNation ? FriendlyNpcColor : ForeignNpcColor);
        npc.m_InfoBase.eNation = nation;
        npc.m_InfoBase.eRace = RACE_NPC;
        npc.m_InfoBase.iAuthority = NpcAuthority;
        npc.m_InfoBase.iLevel = record.Level;
        return npc;
    }

    private static bool BindObject(CPlayerNPC npc, in NpcRecord record)
    {
        // Three outcomes: an extra shape is tied to the NPC and shown, a missing shape is reported
        // and replaced by the looks of row 0, and a shape of another class counts as failure.
        switch (ACT_WORLD?.ShapeGetByIDWithShape(record.Picture))
        {
            case CQ7ShapeExtra shape:
                npc.m_pShapeExtraRef = shape;
                shape.m_bVisible = true;
                // The leaves are set from the status only when Offline2622ObjectIn has not dealt
                // with the object.
                if (!Main.Offline2622ObjectIn(shape, record.Status))
                    ObjectEvents.SetLeaves(shape, record.Status);
                return true;
            case null:
                ReportMissingLooks("Object NPC In : [Name({}), ResourceID({})]", npc, record);
                return BuildNpc(npc, record, s_pTbl_NPC_Looks.Find(0));
            default:
                return false;
        }
    }

    private static bool DressNpc(CPlayerNPC npc, in NpcRecord record)
    {
        var looks = s_pTbl_NPC_Looks.Find(record.Picture);
        // Tried only when the table lacks the row itself: picture 1626 then takes the looks of
        // 1606. If that fails too, row 0 is the last resort.
        if (looks == null && ClientModelSubstitutes25.TryGetValue(record.Picture, out var substitute))
            looks = s_pTbl_NPC_Looks.Find((uint)substitute);
        if (looks == null)
        {
            ReportMissingLooks("Normal NPC In : [Name({}), ResourceID({})]", npc, record);
            looks = s_pTbl_NPC_Looks.Find(0);
        }
        // Gets the picture that the server sent, even when other looks stand in for it.
        if (looks != null)
            Main.NpcGordu86(record.Picture);
        return BuildNpc(npc, record, looks);
    }

    private static void ReportMissingLooks(string format, CPlayerNPC npc, in NpcRecord record)
    {
        var line = fmt.format(format, npc.IDString(), record.Picture);
        Main.MsgOutput(line, LineColor.Diagnosis);
        CLogWriter.Write(line);
    }

    private static bool BuildNpc(CPlayerNPC npc, in NpcRecord record, __TABLE_PLAYER_LOOKS? looks)
    {
        if (looks == null)
            return false;
        using (VelquorMarkers.Sample(VelquorMarkers.NpcKur))
        {
            npc.InitChr(looks);
            // Size is in per cent, so 150 gives a scale of 1.5.
            npc.ScaleSet(record.Size / 100f);
        }
        using (VelquorMarkers.Sample(VelquorMarkers.NpcParca))
            SetNpcParts(npc, looks);
        // Asks the character that InitChr has just set up, so weapons come after it. Some
        // prototypes stay unarmed whatever the record says.
        if (NpcTakesHandItems25(looks, npc.m_Chr) && !NpcNoHandItems25.Contains(record.Proto))
        {
            ArmNpc(npc, PLUG_POS_RIGHTHAND, record.RightHand);
            ArmNpc(npc, PLUG_POS_LEFTHAND, record.LeftHand);
        }
        return true;
    }

    private static void ArmNpc(CPlayerNPC npc, int hand, uint item)
    {
        // A character whose model brings its own weapon for this hand would otherwise hold two.
        if (item == 0 || ChrOwnWeapon25(npc.m_Chr, hand))
            return;
        using var step = VelquorMarkers.Sample(VelquorMarkers.NpcSilah);
        var basic = BasicRowOf(item);
        // The model file is chosen for the own character's race, since the NPC itself has only
        // RACE_NPC.
        if (FindItemExt25(basic, item) is { } ext)
            npc.PlugSet(hand, LookChanges.ModelFileOf(basic, ext, s_pPlayer!), basic, ext);
        else
            DebugUtils.__ASSERT(false, "Invalid Item ID And Extension");
    }

    private static void PoseNpc(CPlayerNPC npc, in NpcRecord record, __Vector3 place)
    {
        using var step = VelquorMarkers.Sample(VelquorMarkers.NpcSon);
        Places.PutDown(npc, place);
        // For objects the status means something else, so only others are tilted; a status other
        // than 0 or 2 leaves the target alone.
        if (record is { IsObject: false, Status: NpcUpright or NpcTilted })
            npc.m_fOfflineTiltTarget = record.Status == NpcTilted ? NpcTilt : 0;
        // Steps of two degrees: 90 turns the NPC to 180 degrees. 0 means that no direction was
        // given, so a random one is taken.
        if (record.Direction != 0)
            npc.RotateTo(MathUtils.DegreesToRadians(record.Direction * 2), true);
        else
            npc.RotateTo(Places.RandomYaw(), false);
        npc.Action(PSA_BASIC, true, null, true);
        npc.ActionMove(PSM_STOP);
    }
}
