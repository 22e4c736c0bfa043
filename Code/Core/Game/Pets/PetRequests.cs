using System.Globalization;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>What is asked for the player's pet, and by which of its windows.</summary>
internal static class PetRequests
{
    // The sub-codes of WIZ_PET
    public const byte PetState = 5, PetFeed = 16, PetOwn = 1;

    private const byte PetSkill = 2, PetUseSkill = 3;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static string ModeKey => "petMode_" + CHudPos25.Player;

    /// <summary>Opens the pet's window, if it is out.</summary>
    public static void Open()
    {
        if (Main.m_Pet25 == null)
            return;
        PetMessages.ShowPet();
        COffline2622PetWindow.Open2622();
    }

    /// <summary>Opens or closes the pet's window; without a pet, tells how one is called.</summary>
    public static void Toggle()
    {
        if (Main.m_Pet25 == null && COffline2622PetWindow.s_pInstance?.m_bVisible != true) // that of a pet which has gone can still be closed
        {
            Main.MsgOutput(Q7Lang.L("No pet is with you. Wear one, then blow a whistle.", "Yanında evcil hayvan yok. Birini kuşan, sonra düdük çal."), LineColor.Yellow);
            return;
        }
        PetMessages.ShowPet();
        COffline2622PetWindow.Toggle2622();
    }

    /// <summary>A pet has appeared: it is told the mode that the one before had.</summary>
    public static void Begin()
    {
        if (byte.TryParse(COption25.GetText(ModeKey, ""), CultureInfo.InvariantCulture, out var kept))
            s_byPetMode25 = kept;
        Main.m_pMagicSkillMng?.OfflinePetIcon25(true);
        Main.m_Pet25?.iMode = s_byPetMode25;
        Main.MsgSend_PetMode25(s_byPetMode25);
    }

    /// <summary>Notes the mode that the server has confirmed, for the next pet.</summary>
    public static void KeepMode(byte mode)
    {
        if (s_byPetMode25 == mode)
            return;
        s_byPetMode25 = mode;
        COption25.SetText(ModeKey, mode.ToString(CultureInfo.InvariantCulture));
    }

    public static void Feed(int slot, uint food)
    {
        if (CUIInventory.InRange25(slot, CUIInventory.BagSlots))
            Send(Main.Request(WIZ_PET25).U8(PetOwn).U8(PetFeed).U8((byte)slot).U32(food));
    }

    public static void UseSkill(uint skill, int target)
    {
        if (Main.m_Pet25 is { } pet)
            Send(Main.Request(WIZ_PET25).U8(PetSkill).U8(PetUseSkill).U32(skill).I32(pet.iNpcID).I32(target));
    }

    public static void ChangeLooks(int npc, uint pet, int petSlot, uint scroll, int scrollSlot) =>
        Send(Main.Request(Packets.WIZ_ITEM_UPGRADE).U8(PET_IMAGE25).I32(npc).U32(pet).U8((byte)petSlot).U32(scroll).U8((byte)scrollSlot)
            .U32(0).U8(0).U32(0).U8(0));

    /// <summary>Feeds the pet, or tells the player to summon it; false for an item that is no food.</summary>
    public static bool UseFood(uint item, int slot)
    {
        if (!COffline2622PetWindow.IsFood(item))
            return false;
        if (Main.m_Pet25 != null)
            Feed(slot, item);
        else
            Main.MsgOutput(Q7Lang.L("Summon your familiar first.", "Önce evcilinizi çağırın."), LineColor.Loss);
        return true;
    }

    public static void MoveItem(bool toPet, int from) => MoveItem(toPet, from, -1);

    /// <summary>Hands an item to the pet, or takes one back. A destination that is not free is replaced by one that is.</summary>
    public static void MoveItem(bool toPet, int from, int to)
    {
        if (Main.m_Pet25 is not { } pet)
            return;
        var isFree = toPet ? pet.ItemNum.ElementAtOrDefault(to) == 0 && CUIInventory.InRange25(to, CUIInventory.PetSlots)
            : Main.m_pUIInventory.IsFree(to);
        if (!isFree)
            to = toPet ? Array.IndexOf(pet.ItemNum, 0u) : Main.m_pUIInventory.FirstFreeInv();
        if (to >= 0)
            Main.m_pUIInventory.MovePetItem(toPet, from, to);
    }

    [Wiring(WiringGroup.Pets)]
    private static void Wire()
    {
        COffline2622Pet.HostMode = mode =>
        {
            if (Main.m_Pet25 != null)
                Main.MsgSend_PetMode25(mode);
        };
        COffline2622Pet.HostSkill = UseSkill;
        COffline2622Pet.HostFeed = (slot, food) =>
        {
            if (!UseFood(food, slot))
                COffline2622Window.SystemMsg(Q7Lang.Ui("The pet cannot eat this now."));
        };
        COffline2622Pet.HostItemMove = MoveItem;
        COffline2622PetUpgrade.HostHatch = (npc, slot, egg, name) => Main.MsgSend_PetHatch25(npc, egg, slot, name);
        COffline2622PetUpgrade.HostTransform = (npc, petSlot, pet, scrollSlot, scroll) => ChangeLooks(npc, pet, petSlot, scroll, scrollSlot);
    }
}
