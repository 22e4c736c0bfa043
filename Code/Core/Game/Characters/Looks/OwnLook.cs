using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>Builds the model of the player's character: the body of its race, and over it what the character wears.</summary>
internal static class OwnLook
{
    private static __IconItemSkill?[] Worn => CGameProcedure.s_pProcMain!.m_pUIInventory.m_pMySlot;

    public static void Build(CPlayerMySelf me, __TABLE_PLAYER_LOOKS looks)
    {
        me.m_Chr.ScaleSet(1, 1, 1); // before the model for windows is made as large as this one
        me.InitChr(looks);
        foreach (var part in (ReadOnlySpan<int>)[PART_POS_UPPER, PART_POS_LOWER, PART_POS_HANDS, PART_POS_FEET])
            me.PartSet(part, looks.szPartFNs[part], null, null);
        me.InitFace();
        me.InitHair();
        for (var slot = 0; slot < ITEM_SLOT_COUNT; slot++)
        {
            if (Worn[slot] is not { pItemBasic: { } basic, pItemExt: { } ext } item)
                continue;
            if (IsHand(slot))
                Hold(me, slot, basic, ext);
            else
                Wear(me, basic, ext);
            me.DurabilitySet(slot, item.iDurability);
        }
    }

    /// <summary>Puts what the character holds into the hands of the figure whose form it has taken.</summary>
    public static void FillHands(CPlayerMySelf me)
    {
        foreach (var slot in (ReadOnlySpan<int>)[ITEM_SLOT_HAND_RIGHT, ITEM_SLOT_HAND_LEFT])
        {
            if (Worn[slot] is { pItemBasic: { } basic, pItemExt: { } ext })
                Hold(me, slot, basic, ext);
        }
    }

    private static bool IsHand(int slot) => slot is ITEM_SLOT_HAND_RIGHT or ITEM_SLOT_HAND_LEFT;

    private static void Hold(CPlayerMySelf me, int slot, __TABLE_ITEM_BASIC basic, __TABLE_ITEM_EXT ext)
    {
        if (CGameBase.MakeResrcFileNameForUPC(basic, ext, out var model, out _, out _, out _, (byte)me.Race()) == ITEM_TYPE_PLUG)
            me.PlugSet(slot == ITEM_SLOT_HAND_RIGHT ? PLUG_POS_RIGHTHAND : PLUG_POS_LEFTHAND, model, basic, ext);
    }

    // A helmet that the player hides leaves the hair.
    private static void Wear(CPlayerMySelf me, __TABLE_ITEM_BASIC basic, __TABLE_ITEM_EXT ext)
    {
        var type = CGameBase.MakeResrcFileNameForUPC(basic, ext, out var model, out _, out var part, out _, (byte)me.Race());
        if (type == ITEM_TYPE_PART && !(part == PART_POS_HAIR_HELMET && me.m_bHideHelmet25))
            me.PartSet(part, model, basic, ext);
    }
}
