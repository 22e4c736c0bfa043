namespace Velquor.Core;

// The own pet: its record, its windows, and what is asked for it.
public partial class CGameProcMain
{
    public const byte WIZ_PET25 = Packets.WIZ_PET;
    public const byte PET_HATCHING25 = 6, PET_IMAGE25 = 10;

    // The sub-codes of WIZ_PET
    private const byte PetState = 5, PetFeed = 16, PetOwn = 1, PetSkill = 2, PetUseSkill = 3;

    /// <summary>The mode that the server last confirmed. The next pet begins with it.</summary>
    public static byte s_byPetMode25 = COffline2622Pet.MODE_DEFENCE;

    public static readonly uint[] PetFoods25 = COffline2622PetWindow.FOODS;

    /// <summary>The pet that is out, null without one.</summary>
    public __Pet25? m_Pet25;

    /// <summary>The old windows of the pet. The newer ones show it, so these stay empty.</summary>
    public CQ7UIBase? m_pUIPetHpBar25, m_pUIPetHotkey25, m_pUIPetFrame25;

    public CUIPetQuest25? m_pUIPetQuest25;

    public void InitPet25(__TABLE_UI_RESRC row) => m_pUIPetQuest25 = new CUIPetQuest25();

    /// <summary>Opens the pet's window, if it is out.</summary>
    public void OpenPetState25()
    {
        if (m_Pet25 == null)
            return;
        Pet2622Sync25();
        COffline2622PetWindow.Open2622();
    }

    public void UpdatePetHud25() => Pet2622Sync25();

    /// <summary>A pet has appeared: it is told the mode that the one before had.</summary>
    public void Pet2622Summoned25()
    {
        m_pMagicSkillMng?.OfflinePetIcon25(true);
        m_Pet25?.iMode = s_byPetMode25;
        MsgSend_PetMode25(s_byPetMode25);
    }

    public void MsgSend_PetMode25(byte mode) => Send(Request(WIZ_PET25).U8(PetOwn).U8(PetState).U8(mode));

    public void MsgSend_PetFeed25(int slot, uint food)
    {
        if (CUIInventory.InRange25(slot, CUIInventory.BagSlots))
            Send(Request(WIZ_PET25).U8(PetOwn).U8(PetFeed).U8((byte)slot).U32(food));
    }

    public void MsgSend_PetSkill25(uint skill, int target)
    {
        if (m_Pet25 is { } pet)
            Send(Request(WIZ_PET25).U8(PetSkill).U8(PetUseSkill).U32(skill).I32(pet.iNpcID).I32(target));
    }

    public void MsgSend_PetHatch25(int npc, uint egg, int slot, string name) =>
        Send(Request(Packets.WIZ_ITEM_UPGRADE).U8(PET_HATCHING25).I32(npc).U32(egg).U8((byte)slot).Text16(name));

    public void MsgSend_PetImage25(int npc, uint pet, int petSlot, uint scroll, int scrollSlot) =>
        Send(Request(Packets.WIZ_ITEM_UPGRADE).U8(PET_IMAGE25).I32(npc).U32(pet).U8((byte)petSlot).U32(scroll).U8((byte)scrollSlot)
            .U32(0).U8(0).U32(0).U8(0));

    /// <summary>Feeds the pet, or tells the player to summon it; false for an item that is no food.</summary>
    public bool UsePetFood25(uint item, int slot)
    {
        if (!COffline2622PetWindow.IsFood(item))
            return false;
        if (m_Pet25 != null)
            MsgSend_PetFeed25(slot, item);
        else
            MsgOutput(Q7Lang.L("Summon your familiar first.", "Önce evcilinizi çağırın."), LineColor.Loss);
        return true;
    }

    public void PetItemMove25(bool toPet, int from) => PetItemMove25(toPet, from, -1);

    /// <summary>Hands an item to the pet, or takes one back. A destination that is not free is replaced by one that is.</summary>
    public void PetItemMove25(bool toPet, int from, int to)
    {
        if (m_Pet25 is not { } pet)
            return;
        var isFree = toPet ? pet.ItemNum.ElementAtOrDefault(to) == 0 && CUIInventory.InRange25(to, CUIInventory.PetSlots)
            : CUIInventory.InRange25(to, CUIInventory.BagSlots) && m_pUIInventory.BagSlot(to) == null;
        if (!isFree)
            to = toPet ? Array.IndexOf(pet.ItemNum, 0u) : m_pUIInventory.FirstFreeInv();
        if (to >= 0)
            m_pUIInventory.MovePetItem(toPet, from, to);
    }

    [Reset(Lifetime.Character)]
    private static void ForgetPetMode() => s_byPetMode25 = COffline2622Pet.MODE_DEFENCE;
}
