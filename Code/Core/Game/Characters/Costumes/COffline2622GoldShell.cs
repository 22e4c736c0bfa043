using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>While an event of the map lasts, the player's character is shown in the golden armour of its class.</summary>
public static class COffline2622GoldShell
{
    // In the order of the pieces in the item table
    private static readonly sbyte[] s_Parts = [PART_POS_UPPER, PART_POS_LOWER, PART_POS_HAIR_HELMET, PART_POS_HANDS, PART_POS_FEET];
    private static readonly sbyte[] s_Slots = [ITEM_SLOT_UPPER, ITEM_SLOT_LOWER, ITEM_SLOT_HEAD, ITEM_SLOT_GLOVES, ITEM_SLOT_SHOES];

    public static bool Active { get; private set; }

    /// <summary>The first piece of the armour for a character; 0 when there is none for it.</summary>
    public static uint BaseID(CPlayerMySelf p) => IsLaterRace(p.Race()) ? 0 : CGameBase.GetRepresentClass(p.m_InfoBase.eClass) switch
    {
        CLASS_REPRESENT_WARRIOR => 507001001u,
        CLASS_REPRESENT_ROGUE => 547001001u,
        CLASS_REPRESENT_WIZARD => 567001001u,
        CLASS_REPRESENT_PRIEST => 587001001u,
        _ => 0,
    };

    /// <summary>Replaces what is about to be worn by its golden piece, if the tables have that.</summary>
    public static void Substitute(CPlayerMySelf? p, int ePos, ref string? szFN, ref __TABLE_ITEM_BASIC? basic, ref __TABLE_ITEM_EXT? ext)
    {
        var piece = Array.IndexOf(s_Parts, (sbyte)ePos);
        if (!Active || piece < 0 || p == null || !CanWear(p))
            return;
        var item = BaseID(p) + (uint)piece * 1000;
        if (CGameBase.BasicRowOf(item) is not { } goldBasic)
            return;
        var goldExt = CGameBase.s_pTbl_Items_Exts.ElementAtOrDefault(goldBasic.byExtIndex)?.Find(CGameBase.OfflineItemExtKey(item));
        var kind = CGameBase.MakeResrcFileNameForUPC(goldBasic, goldExt, out var file, out _, out var part, out _, (byte)p.Race());
        if (goldExt != null && kind == ITEM_TYPE_PART && part == ePos && file.Length > 0)
        {
            szFN = file;
            basic = goldBasic;
            ext = goldExt;
        }
    }

    /// <summary>Switches off without changing what is worn.</summary>
    [Reset(Lifetime.Character)]
    public static void Reset() => Active = false;

    /// <summary>Switches on or off, and dresses the character anew from its inventory.</summary>
    public static void Set(bool bOn)
    {
        Active = bOn;
        if (CGameBase.s_pPlayer is not { } player || CGameProcedure.s_pProcMain?.m_pUIInventory is not { } inventory || !CanWear(player))
            return;
        for (var piece = 0; piece < s_Parts.Length; piece++)
        {
            var isHidden = s_Parts[piece] == PART_POS_HAIR_HELMET && player.m_bHideHelmet25;
            if (isHidden || inventory.m_pMySlot[s_Slots[piece]] is not { pItemBasic: { } basic, pItemExt: { } ext } worn)
            {
                player.PartSet(s_Parts[piece], "", null, null);
                continue;
            }
            CGameBase.MakeResrcFileNameForUPC(basic, ext, out var file, out _, out _, out _, (byte)player.Race());
            player.PartSet(s_Parts[piece], file, basic, ext);
            player.DurabilitySet(s_Slots[piece], worn.iDurability);
        }
    }

    private static bool CanWear(CPlayerMySelf player) => player.m_iOfflineTransformSkill == 0 && BaseID(player) != 0;
}
