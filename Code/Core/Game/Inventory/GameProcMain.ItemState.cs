namespace Velquor.Core;

// What the player's record tells of items beyond the bag.
public partial class CGameProcMain
{
    /// <summary>The slots behind the bag: costumes, bag holders and their contents.</summary>
    public readonly __Item25[] m_aItem25Extra = new __Item25[48];

    /// <summary>The pets that items hold, by the item's number.</summary>
    public readonly Dictionary<uint, __PetItemInfo25> m_PetItems25 = [];

    /// <summary>The sealed characters that rings hold, by the item's number.</summary>
    public readonly Dictionary<uint, __CypherRingInfo25> m_CypherRings25 = [];

    /// <summary>Keeps what a message tells of the pet or the character in an item.</summary>
    public void StoreUnique25(uint num, ItemUnique unique)
    {
        const byte pet = 1, ring = 2;
        if (unique is { Id: not 0, Kind: pet })
        {
            m_PetItems25[num] = new __PetItemInfo25
            {
                nIndex = unique.Id, szName = unique.Name, byAttack = unique.Attack, byLevel = unique.Level,
                sExpPercent100 = unique.Exp, sSatisfaction = unique.Satisfaction,
            };
        }
        else if (unique is { Id: not 0, Kind: ring })
        {
            m_CypherRings25[num] = new __CypherRingInfo25
            {
                nUniqueID = unique.Id, szName = unique.Name, byClass = unique.Class, byLevel = unique.Level, byRace = unique.Race,
                sExpRate = unique.Exp,
            };
        }
    }
}
