/*
 * Turns a character's record into a dressed model in its slot. AddChr maps the place to a slot,
 * loads the figure for race and class, lets Dress fill the body parts from the item tables, sets
 * the model in the scene or on its chair, and lays the costume on last. Models, costume extras and
 * records are parallel arrays with the same slot index, so EmptySlot clears them together. The
 * costume has to follow the equipment, because both write to the same part positions.
 */
using static Velquor.Core.GameDef;
using static Velquor.Core.GameProcCharacterSelectDef;

namespace Velquor.Core;

// The models of the characters, dressed from their records.
public sealed partial class CGameProcCharacterSelect
{
    /// <summary>Builds the model at a place. It stays empty when its race or class has no files.</summary>
    public void AddChr(byte position, __CharacterSelectInfo info)
    {
        if (position is < POS_CENTER or > POS_OFFLINE_SLOT4)
            return;
        var slot = Offline2622Index(position);
        // An existing model object is released and filled again; a new one is made only for a slot
        // that holds null.
        m_pChrs[slot]?.Release();
        var model = m_pChrs[slot] ??= new CQ7Chr();
        // The model is already in m_pChrs here, so after this return or the next one the slot
        // still counts as taken, and ReadCharacters finds such a model by its missing Joint().
        if (s_pTbl_UPC_Looks.Find((uint)info.eRace) is not { } looks)
        {
            DebugUtils.__ASSERT(false, "failed to find the base resources in the table.");
            return;
        }
        model.PartAlloc(PART_POS_COUNT);
        model.PlugAlloc(PLUG_POS_COUNT);
        if (ChairFigure.Of(info.eRace, info.eClass) is not { } figure)
            return;
        figure.LoadInto(model);
        Dress(slot, info, looks);
        if (Offline2720Active)
        {
            Offline2720PlaceChr(slot);
            Offline2622ChrLooks(slot, info, looks);
        }
        else
        {
            Seat(slot);
        }
        AddChrCospre25(slot, info);
    }

    /// <summary>Puts an item on, as worn as it is; the bare part for none, and for one that does not load.</summary>
    public void AddChrPart(int slot, __TABLE_PLAYER_LOOKS? looks, int position, uint item, int durability)
    {
        if (looks == null || m_pChrs[slot] is not { } model)
        {
            DebugUtils.__ASSERT(false, "Invalid Chr Part");
            return;
        }
        var basic = BasicItem(item);
        // Item 0 has no row and goes on to the bare part. Another number without a row ends here,
        // and the position is left as it was.
        if (item != 0 && basic == null)
        {
            DebugUtils.__ASSERT(false, "NULL Item!!!");
            return;
        }
        MakeResrcFileNameForUPC(basic, basic == null ? null : FindItemExt25(basic, item), out var file, out _, out _, out _, (byte)looks.dwID);
        var part = model.PartSet(position, file.Length > 0 ? file : looks.szPartFNs[position]);
        // A part without skins did not load, so the bare part takes its place, and the else keeps
        // the wear texture off it. A maximum durability of 0 gets no wear either.
        if (file.Length > 0 && part?.Skins() == null)
            model.PartSet(position, looks.szPartFNs[position]);
        else if (basic is { siMaxDurability: > 0 })
            part?.TexOverlapSet(CPlayerBase.DustOf(durability, basic.siMaxDurability));
    }

    /// <summary>Lays the costume over the equipment, and colours the hair.</summary>
    public void AddChrCospre25(int slot, __CharacterSelectInfo? info)
    {
        // The old extras go first, even when info is null, so a call with null only takes them
        // off.
        m_Cos25[slot].Release();
        if (info != null && m_pChrs[slot] is { } model)
            WearCostume(model, m_Cos25[slot], info.dwCospre25, info.eRace, CGameProcMain.HairColor25((uint)info.iHair));
    }

    public void ReleaseCospre25() => Array.ForEach(m_Cos25, costume => costume.Release());

    private static __TABLE_ITEM_BASIC? BasicItem(uint item) => item == 0 ? null : BasicRowOf(item);

    private static void WearCostume(CQ7Chr model, COfflineCosChrs extras, uint[] items, sbyte race, uint hairColor)
    {
        var files = CPlayerBase.OfflineCosprePartFNs(items, race, hideAll: false, hideHelmet: false);
        for (var position = 0; position < files.Length; position++)
        {
            // The index is the part position. An empty name leaves the equipment at that position
            // in view.
            if (files[position].Length > 0)
                model.PartSet(position, files[position])?.TexOverlapSet("");
        }
        CPlayerBase.OfflineApplyHairColor(model, hairColor);
        extras.Set(items, race);
    }

    private void Dress(int slot, __CharacterSelectInfo info, __TABLE_PLAYER_LOOKS looks)
    {
        var model = m_pChrs[slot]!;
        AddChrPart(slot, looks, PART_POS_UPPER, info.dwItemUpper, info.iItemUpperDurability);
        // A robe fills the lower position with an empty part, and the record's lower item is not
        // looked at.
        if (s_pTbl_Items_Basic.Find(info.dwItemUpper) is { byIsRobeType: not 0 })
            model.PartSet(PART_POS_LOWER, "");
        else
            AddChrPart(slot, looks, PART_POS_LOWER, info.dwItemLower, info.iItemLowerDurability);
        AddChrPart(slot, looks, PART_POS_HANDS, info.dwItemGloves, info.iItemGlovesDurability);
        AddChrPart(slot, looks, PART_POS_FEET, info.dwItemShoes, info.iItemShoesDurability);
        model.PartSet(PART_POS_FACE, CPlayerBase.NumberedPartFile(looks.szPartFNs[PART_POS_FACE], info.iFace));
        // Hair and helmet share one position, so a helmet with a resource replaces the hair. The
        // cast keeps the low 8 bits of iHair as the style: 0x00112203 gives style 3, while
        // HairColor25 gets the whole value.
        if (s_pTbl_Items_Basic.Find(info.dwItemHelmet) is { dwIDResrc: not 0 })
            AddChrPart(slot, looks, PART_POS_HAIR_HELMET, info.dwItemHelmet, info.iItemHelmetDurability);
        else
            model.PartSet(PART_POS_HAIR_HELMET, CPlayerBase.NumberedPartFile(looks.szPartFNs[PART_POS_HAIR_HELMET], (byte)info.iHair));
    }

    private void EmptySlot(int slot)
    {
        // Null in m_pChrs is what marks a slot as free for the deletion and for CreateInFreeSlot.
        Free(ref m_pChrs[slot]);
        m_Cos25[slot].Release();
        m_Offline2622Cos[slot].Release();
        m_bOffline2622SelectSkel[slot] = false;
        m_InfoChrs[slot].clear();
    }
}
