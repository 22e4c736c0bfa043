namespace Velquor.Core;

/// <summary>Answers an NPC that hatches and changes pets. It has no window of its own.</summary>
public sealed class CUIPetQuest25 : CUIClanSub25
{
    /// <summary>Ibbet's Egg.</summary>
    public const uint EGG = 600001000;

    private const uint FirstPet = 610000000, LastPet = 610999999;

    /// <summary>Whether the pet is to look otherwise, and not to be named.</summary>
    public bool m_bImage;

    public int m_iNpcID;

    public static bool IsPetItem(__IconItemSkill? item) =>
        item?.pItemBasic is { } basic && (basic.byClass == COffline2622PetUpgrade.KIND_PET || item.GetItemID() is >= FirstPet and <= LastPet);

    public void Open25(bool image, int npcId)
    {
        (m_bImage, m_iNpcID) = (image, npcId);
        COffline2622PetUpgrade.Open2622(npcId);
    }
}
