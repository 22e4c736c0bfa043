/*
 * Brings NPCs and monsters into view from the server's records and takes them out again. Single
 * records and requested lists both end in MsgRecv_NPCInfo25, which names the NPC, adds it to
 * s_pOPMgr, binds it to a world object or dresses it from the looks table, and poses it last. A
 * region list holds only ids: MatchRegion drops those who left and asks for the unknown ones. Long
 * lists may go on in a later frame, with m_iNpcInKalan86 holding what is left.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// NPCs and monsters coming into view and leaving it.
public partial class CGameProcMain
{
    private const byte NpcComes = 1;
    /// <summary>
    /// A record with this nation counts as the viewer's own, except for monsters; see NewNpc.
    /// </summary>
    private const byte NationOfViewer = 3;
    private const int NpcAuthority = 3;
    private const short ProtoSiegeMaster = 521, ProtoBridge = 8110;
    private const uint NpcUpright = 0, NpcTilted = 2;
    private const float NpcTilt = 1.9198622f; // 110 degrees
    private const uint FriendlyNpcColor = 0xFFC0C0FF, ForeignNpcColor = 0xFFFF8080;

    /// <summary>Looks that stand in for those that the table may lack.</summary>
    public static readonly Dictionary<int, int> ClientModelSubstitutes25 = new() { [1626] = 1606, [28803] = 11000 };

    /// <summary>Prototypes that hold no weapon, whatever the server says.</summary>
    public static readonly HashSet<int> NpcNoHandItems25 = [8501, 8739, 8741, 8743, 9735, 9743, 9826];

    /// <summary>Whether the names in the packet in hand have a length of one byte.</summary>
    public bool m_bNpcInfoSByte25;

    /// <summary>The name of a prototype; empty when no table has it.</summary>
    public static string NpcName25(int iProto, int iKind)
    {
        // Must come before the casts below, which would turn a negative number into a large key.
        if (iProto < 1)
            return "";
        var monster = s_pTbl_MobNames25.Find((uint)iProto)?.szName;
        var person = s_pTbl_NpcNames25.Find((uint)iProto)?.szName;
        // The two tables are tried in an order that depends on the kind, so a number found in both
        // gets the fitting name.
        if (iKind == NpcRecord.KindMonster)
            return monster ?? person ?? "";
        // These two prototypes get a fixed name even when a table has one.
        return iProto switch
        {
            ProtoSiegeMaster => Q7Lang.L("[Castle Siege] Brevant", "[Kale Kuşatması] Brevant"),
            __IconItemSkill.TEST_NPC_PROTO25 => "[Test] Velquor",
            _ => person ?? monster ?? "",
        };
    }

    public void MsgRecv_NPCInOut(Packet pkt)
    {
        if (pkt.read_byte() == NpcComes)
            MsgRecv_NPCIn(pkt);
        else
            MsgRecv_NPCOut(pkt);
    }

    public bool MsgRecv_NPCIn(Packet pkt)
    {
        // Reset for each packet, because reading a record can change it.
        m_bNpcInfoSByte25 = false;
        return ReadNpc(pkt);
    }

    public bool MsgRecv_NPCOut(Packet pkt) => s_pOPMgr!.NPCDelete(pkt.read_int());

    /// <summary>The ids of all NPCs around.</summary>
    public void MsgRecv_NPCInAndRequest(Packet pkt)
    {
        // An empty or cut list changes nothing. Otherwise, with 5 and 7 known and 7 and 9 listed,
        // 5 is removed unless it is dead, and 9 is asked for.
        if (ReadRegionList(pkt, m_SetNPCID, "영역정보 요청 오류 - NPC 갯수 {}"))
            MatchRegion(s_pOPMgr!.m_NPCs, m_SetNPCID, Packets.WIZ_REQ_NPCIN);
    }

    public void MsgRecv_NPCInRequested(Packet pkt)
    {
        // Reset once for the list and not per record: what one record finds out about the names
        // holds for those after it.
        m_bNpcInfoSByte25 = false;
        // A count above 10000 is taken as 0, so no record is read.
        m_iNpcInKalan86 = ReadListCount(pkt, "영역정보 받기오류 - NPC 갯수 {}");
        NpcInDevam86(pkt);
    }

    public bool NpcInDevam86(Packet pkt)
    {
        // The delegate is made once and kept; ReadRecords stores it with the packet when the
        // frame's time is spent, and it leads back here for the rest.
        ReadRecords(pkt, ref m_iNpcInKalan86, static (main, list) => main.ReadNpc(list), m_fnNpcInDevam86 ??= NpcInDevam86);
        return true;
    }

    /// <summary>Reads an NPC's record; false when it adds nobody.</summary>
    public bool MsgRecv_NPCInfo25(Packet pkt, int id)
    {
        var record = NpcRecord.Read(pkt, ref m_bNpcInfoSByte25);
        // A server may leave out the last fields, but not the place.
        if (record.Z == 0 && IsCut(pkt))
            return false;
        // A name sent by the server goes before the tables.
        var name = record.Name.Length > 0 ? record.Name : NpcName25(record.Proto, record.Kind);
        var place = OnGround(Place(record.X, record.Y, record.Z));
        // An id that is already here is not added twice: it is stood up again, its time since
        // death is cleared, and it is put at the new place. Its name and looks stay as they were,
        // and the result is false.
        if (s_pOPMgr!.NPCGetByID(id, false) is { } known)
        {
            CLogWriter.Write("NPC In - Duplicated ID ({}, {}) Pos({:.2f},{:.2f},{:.2f})", id, name, place.x, place.y, place.z);
            known.Action(PSA_BASIC, true, null, true);
            known.m_fTimeAfterDeath = 0;
            PutDown(known, place);
            return false;
        }

        var npc = NewNpc(id, record.Proto == ProtoBridge ? Q7Lang.L("Bridge", "Köprü") : name, record);
        s_pOPMgr.NPCAdd(npc);
        COffline2622Rolling.OnNpcIn(id, record.Type);
        COffline2622NpcShout.Proto(id, record.Proto);
        // Missing looks are only logged; the NPC was added before this, and is posed all the same.
        if (!(record.IsObject ? BindObject(npc, record) : DressNpc(npc, record)))
            CLogWriter.Write("No Resource NPC In : [Name({}), ResourceID({})]", npc.IDString(), record.Picture);
        PoseNpc(npc, record, place);
        return true;
    }

    private bool ReadNpc(Packet pkt)
    {
        FrameCounters.EntityInThisFrame++;
        using var step = VelquorMarkers.Sample(VelquorMarkers.AoiNpcIn);
        return MsgRecv_NPCInfo25(pkt, pkt.read_int());
    }

    private static CPlayerNPC NewNpc(int id, string name, in NpcRecord record)
    {
        var ownNation = s_pPlayer!.Nation();
        // For a viewer of nation 1, a record with nation 3 becomes 1 and gets the friendly colour,
        // but a monster with nation 3 keeps it and gets the foreign one.
        var nation = record is { Nation: NationOfViewer, Kind: not NpcRecord.KindMonster } ? ownNation : (sbyte)record.Nation;
        var npc = new CPlayerNPC { m_iNpcType25 = record.Type, m_iNpcProto25 = record.Proto };
        // The kind is kept only when the name had to come from the tables; -1 says that the server
        // sent one.
        npc.m_iNpcKind85 = record.Name.Length > 0 ? -1 : record.Kind;
        npc.IDSet(id, name, nation == ownNation ? FriendlyNpcColor : ForeignNpcColor);
        npc.m_InfoBase.eNation = nation;
        npc.m_InfoBase.eRace = RACE_NPC;
        npc.m_InfoBase.iAuthority = NpcAuthority;
        npc.m_InfoBase.iLevel = record.Level;
        return npc;
    }

    private bool BindObject(CPlayerNPC npc, in NpcRecord record)
    {
        // A shape of the expected type becomes the NPC's body. A missing one is reported and
        // replaced by row 0 of the looks, and a shape of another type gives false.
        switch (ACT_WORLD?.ShapeGetByIDWithShape(record.Picture))
        {
            case CQ7ShapeExtra shape:
                npc.m_pShapeExtraRef = shape;
                shape.m_bVisible = true;
                // The leaves are set from the status only when Offline2622ObjectIn has not dealt
                // with the shape itself.
                if (!Offline2622ObjectIn(shape, record.Status))
                    SetLeaves(shape, record.Status);
                return true;
            case null:
                ReportMissingLooks("Object NPC In : [Name({}), ResourceID({})]", npc, record);
                return BuildNpc(npc, record, s_pTbl_NPC_Looks.Find(0));
            default:
                return false;
        }
    }

    private bool DressNpc(CPlayerNPC npc, in NpcRecord record)
    {
        // Three tries: the picture sent, its substitute (1626 leads to 1606), then row 0, which is
        // reported. If that is missing too, BuildNpc returns false.
        var looks = s_pTbl_NPC_Looks.Find(record.Picture);
        if (looks == null && ClientModelSubstitutes25.TryGetValue(record.Picture, out var substitute))
            looks = s_pTbl_NPC_Looks.Find((uint)substitute);
        if (looks == null)
        {
            ReportMissingLooks("Normal NPC In : [Name({}), ResourceID({})]", npc, record);
            looks = s_pTbl_NPC_Looks.Find(0);
        }
        if (looks != null)
            NpcGordu86(record.Picture);
        return BuildNpc(npc, record, looks);
    }

    private void ReportMissingLooks(string format, CPlayerNPC npc, in NpcRecord record)
    {
        var line = fmt.format(format, npc.IDString(), record.Picture);
        MsgOutput(line, LineColor.Diagnosis);
        CLogWriter.Write(line);
    }

    private static bool BuildNpc(CPlayerNPC npc, in NpcRecord record, __TABLE_PLAYER_LOOKS? looks)
    {
        if (looks == null)
            return false;
        using (VelquorMarkers.Sample(VelquorMarkers.NpcKur))
        {
            npc.InitChr(looks);
            // The size is a percentage: 150 makes a scale of 1.5.
            npc.ScaleSet(record.Size / 100f);
        }
        using (VelquorMarkers.Sample(VelquorMarkers.NpcParca))
            SetNpcParts(npc, looks);
        // Asked only after InitChr, since the answer depends on the character model that it sets
        // up.
        if (NpcTakesHandItems25(looks, npc.m_Chr) && !NpcNoHandItems25.Contains(record.Proto))
        {
            ArmNpc(npc, PLUG_POS_RIGHTHAND, record.RightHand);
            ArmNpc(npc, PLUG_POS_LEFTHAND, record.LeftHand);
        }
        return true;
    }

    private static void SetNpcParts(CPlayerNPC npc, __TABLE_PLAYER_LOOKS looks)
    {
        for (var part = 0; part < PART_POS_COUNT; part++)
            npc.PartSet(part, NpcPartOrDefault25(looks, part), null, null);
        NpcExtraParts25(npc, looks);
    }

    private static void ArmNpc(CPlayerNPC npc, int hand, uint item)
    {
        // Item 0 is an empty hand, and a model that brings its own weapon for this hand keeps it.
        if (item == 0 || ChrOwnWeapon25(npc.m_Chr, hand))
            return;
        using var step = VelquorMarkers.Sample(VelquorMarkers.NpcSilah);
        var basic = BasicRowOf(item);
        if (ExtensionRowOf(basic, item) is { } ext)
            npc.PlugSet(hand, ModelFileOf(basic, ext, s_pPlayer!), basic, ext);
        else
            DebugUtils.__ASSERT(false, "Invalid Item ID And Extension");
    }

    private static void PoseNpc(CPlayerNPC npc, in NpcRecord record, __Vector3 place)
    {
        using var step = VelquorMarkers.Sample(VelquorMarkers.NpcSon);
        PutDown(npc, place);
        // Objects, and statuses other than these two, leave the tilt target untouched.
        if (record is { IsObject: false, Status: NpcUpright or NpcTilted })
            npc.m_fOfflineTiltTarget = record.Status == NpcTilted ? NpcTilt : 0;
        // The direction is in steps of two degrees, so 45 is 90 degrees. 0 means none was given,
        // and the NPC gets a random one.
        if (record.Direction != 0)
            npc.RotateTo(MathUtils.DegreesToRadians(record.Direction * 2), true);
        else
            npc.RotateTo(RandomYaw(), false);
        npc.Action(PSA_BASIC, true, null, true);
        npc.ActionMove(PSM_STOP);
    }
}
