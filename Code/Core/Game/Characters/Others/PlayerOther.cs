using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>Another player: moved by the server like an NPC, but built from a race, a face, hair and worn items.</summary>
public sealed partial class CPlayerOther : CPlayerNPC
{
    // The items in the order of the server: where each shows, and the slot of the equipment that it is in. The sixth is the cloak's.
    private static readonly (sbyte Part, sbyte Plug, sbyte ItemSlot)[] s_lookSlots =
    [
        (PART_POS_UPPER, PLUG_POS_UNKNOWN, ITEM_SLOT_UPPER),
        (PART_POS_LOWER, PLUG_POS_UNKNOWN, ITEM_SLOT_LOWER),
        (PART_POS_HAIR_HELMET, PLUG_POS_UNKNOWN, ITEM_SLOT_HEAD),
        (PART_POS_HANDS, PLUG_POS_UNKNOWN, ITEM_SLOT_GLOVES),
        (PART_POS_FEET, PLUG_POS_UNKNOWN, ITEM_SLOT_SHOES),
        (PART_POS_UNKNOWN, PLUG_POS_UNKNOWN, ITEM_SLOT_UNKNOWN),
        (PART_POS_UNKNOWN, PLUG_POS_RIGHTHAND, ITEM_SLOT_HAND_RIGHT),
        (PART_POS_UNKNOWN, PLUG_POS_LEFTHAND, ITEM_SLOT_HAND_LEFT),
    ];

    /// <summary>What <see cref="Init"/> was last given, and what has changed of it, to build the player again after a transformation.</summary>
    public uint[]? m_dwLook25;

    public int[]? m_iLookDur25;
    public byte[]? m_byLookFlag25;
    public __InfoPlayerOther m_InfoExt = new();
    public bool m_bSit;

    public CPlayerOther() => m_ePlayerType = PLAYER_OTHER;

    /// <summary>Builds the model from the eight items that the server tells of. One that the tables do not know is left out.</summary>
    public bool Init(sbyte eRace, int iFace, int iHair, uint[]? pdwItemIDs, int[]? piItenDurabilities, byte[]? pbyItemFlags)
    {
        if (pdwItemIDs == null || piItenDurabilities == null)
            return false;
        if (pdwItemIDs != m_dwLook25)
        {
            m_dwLook25 = [.. pdwItemIDs];
            m_iLookDur25 = [.. piItenDurabilities];
            m_byLookFlag25 = pbyItemFlags?.ToArray();
        }
        m_InfoBase.eRace = eRace;
        m_InfoExt.iFace = iFace;
        m_InfoExt.iHair = iHair;
        if (s_pTbl_UPC_Looks.Find((uint)eRace) is not { } looks)
        {
            CLogWriter.Write("CPlayerOther::Init() Basic Resource Pointer is NULL Race({})", eRace);
            return false;
        }

        using (VelquorMarkers.Sample(VelquorMarkers.OyuncuIskelet))
            InitChr(looks);
        for (var slot = 0; slot < s_lookSlots.Length; slot++)
            Dress(slot, pdwItemIDs.ElementAtOrDefault(slot), piItenDurabilities.ElementAtOrDefault(slot), looks);
        using (VelquorMarkers.Sample(VelquorMarkers.OyuncuYuz))
            InitFace();
        if (string.IsNullOrEmpty(Part(PART_POS_HAIR_HELMET)?.m_szFileName))
        {
            using (VelquorMarkers.Sample(VelquorMarkers.OyuncuSac))
                InitHair();
        }
        return true;
    }

    /// <summary>Notes what a slot of the equipment holds now.</summary>
    public void NoteWorn(int itemSlot, uint item, int durability)
    {
        var place = Array.FindIndex(s_lookSlots, look => look.ItemSlot == itemSlot);
        if (place >= 0 && place < m_dwLook25?.Length && place < m_iLookDur25?.Length)
            (m_dwLook25[place], m_iLookDur25[place]) = (item, durability);
    }

    public override void InitFace() => NumberedPartSet(PART_POS_FACE, m_InfoExt.iFace);

    public override void InitHair() => NumberedPartSet(PART_POS_HAIR_HELMET, m_InfoExt.iHair);

    public override void KnightsInfoSet(int iID, string szName, int iGrade, int iRank)
    {
        base.KnightsInfoSet(iID, szName, iGrade, iRank);
        m_InfoExt.szKnights = szName;
        m_InfoExt.iKnightsGrade = iGrade;
        m_InfoExt.iKnightsRank = iRank;
        if (szName.Length == 0 || m_pClanFont != null || s_pPlayer?.Distance(Position()) <= CPlayerOtherMgr.NearDistance)
            ClanLabelSet(szName, 0, CDFont.D3DFONT_CENTERED);
    }

    public override void SetSoundAndInitFont(uint dwFontFlag = 0)
    {
        base.SetSoundAndInitFont(0);
        ClanLabelSet(m_InfoExt.szKnights);
    }

    public override void Tick()
    {
        if (m_bSit)
            TickInPlace();
        else
            base.Tick();
    }

    private void Dress(int lookSlot, uint item, int durability, __TABLE_PLAYER_LOOKS looks)
    {
        var (part, plug, itemSlot) = s_lookSlots[lookSlot];
        using var step = VelquorMarkers.Sample(plug == PLUG_POS_UNKNOWN ? VelquorMarkers.OyuncuParca : VelquorMarkers.OyuncuSilah);
        if (item == 0)
        {
            if (part is not (PART_POS_UNKNOWN or PART_POS_HAIR_HELMET))
                PartSet(part, looks.szPartFNs[part], null, null);
            return;
        }

        var basic = BasicRowOf(item);
        if (FindItemExt25(basic, item) is not { } ext)
        {
            DebugUtils.__ASSERT(false, "NULL Item!!!");
            Dress(lookSlot, 0, 0, looks); // Bare, or the body would have a hole
            return;
        }
        MakeResrcFileNameForUPC(basic, ext, true, out var file, false, out _, out var itemPart, out _, (byte)Race());
        if (part == PART_POS_UNKNOWN)
            part = itemPart;
        if (part is not (PART_POS_UNKNOWN or PART_POS_FACE))
            PartSet(part, file, basic, ext);
        else if (plug != PLUG_POS_UNKNOWN)
            PlugSet(plug, file, basic, ext);
        DurabilitySet(itemSlot, durability);
    }
}
