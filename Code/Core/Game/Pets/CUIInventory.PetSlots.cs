namespace Velquor.Core;

// What the pet carries. It moves as everything else does, so a refusal or a missing answer puts it back.
public sealed partial class CUIInventory
{
    public const byte DIR_INV_TO_PET = 12, DIR_PET_TO_INV = 13;
    public const byte UIWND_DISTRICT_PET = 24;

    /// <summary>How many items a pet can carry.</summary>
    public const int PetSlots = 4;

    private readonly __IconItemSkill?[] _petItems = new __IconItemSkill?[PetSlots];

    /// <summary>Begins a move between the bag and the pet; false when it cannot begin now.</summary>
    public bool MovePetItem(bool toPet, int from, int to)
    {
        var (source, destination) = toPet ? (InBag, UIWND_DISTRICT_PET) : (UIWND_DISTRICT_PET, InBag);
        if (ItemAt(source, from) is not { } item || !MayAsk())
            return false;
        Ask(new PendingMove(toPet ? DIR_INV_TO_PET : DIR_PET_TO_INV, item, source, from, destination, to, null));
        ShowMove(true);
        return true;
    }

    /// <summary>The server tells what the pet carries in its first slots. A move that is awaited comes after that.</summary>
    public void TakePetItems(IReadOnlyList<__IconItemSkill?> told)
    {
        var wasShown = ShowMove(false);
        for (var slot = 0; slot < told.Count; slot++)
            _petItems[slot] = told[slot];
        ShowMove(wasShown);
        for (var slot = 0; slot < PetSlots; slot++)
            KeepPetSlot(slot);
    }

    /// <summary>The pet has gone, with what it carries.</summary>
    public void ForgetPetItems()
    {
        if (m_Pending is { } move && IsPetMove(move))
            GiveUpMove();
        Array.Clear(_petItems);
    }

    /// <summary>Has the worn item that stands for the pet tell how it is now, also once it has gone.</summary>
    public void TellOfPetOnItem(__Pet25 pet)
    {
        if (Array.Find(m_pMySlot, item => item?.pUnique25 is { } held && held.Id == pet.nIndex && held.Name == pet.szName)?.pUnique25 is { } told)
            (told.Level, told.Exp, told.Satisfaction, told.Attack) = ((byte)pet.iLevel, (ushort)pet.iExp100, (short)pet.iSat, (byte)Math.Min(pet.iAttack, byte.MaxValue));
    }

    private void ShowPetSlot(int slot)
    {
        _petItems[slot]?.ReleaseIcon(); // the pet's window shows copies
        KeepPetSlot(slot);
        Main?.Pet2622Sync25();
    }

    private void KeepPetSlot(int slot)
    {
        if (Main?.m_Pet25 is { } pet)
            (pet.ItemNum[slot], pet.ItemCount[slot], pet.ItemDur[slot]) =
                _petItems[slot] is { } item ? (item.GetItemID(), item.iCount, item.iDurability) : default;
    }

    private static bool IsPetMove(PendingMove move) => move.Dir is DIR_INV_TO_PET or DIR_PET_TO_INV;
}
