namespace Velquor.Practice.Server;

/// <summary>Who may wear an item, and where.</summary>
internal sealed class WearRules(ItemTable items)
{
    private const int TwoHandedRight = 3, TwoHandedLeft = 4;

    // The attach points that each slot of the equipment and of the costume takes
    private static readonly int[][] s_worn = [[10], [7], [10], [11], [5], [13, 20], [0, 1, 3], [14], [0, 2, 4], [12], [6], [12], [8], [9]];
    private static readonly int[][] s_costumes = [[110], [107], [100, 101], [100, 101, 102], [105], [114], [], [111], [112, 127], [113]];

    // The classes that may use an item, by the class that it names, from 1 on
    private static readonly int[][] s_classes =
    [
        [1, 2, 5, 6, 7, 8, 13, 14, 15], [2, 7, 8], [3, 9, 10], [4, 11, 12], [5, 6, 7, 8, 14, 15], [6, 7, 8, 15], [7, 8], [8],
        [9, 10], [10], [11, 12], [12], [13, 14, 15], [14, 15], [15],
    ];

    public bool MayWear(Character character, uint number, int slot)
    {
        var kind = items[number];
        return s_worn[slot].Contains(kind.AttachPoint)
            && s_classes.ElementAtOrDefault(kind.Basic["byNeedClass"] - 1)?.Contains(character.Class % 100) != false
            && character.Level >= kind.Basic["cNeedLevel"] + kind.Extension["siNeedLevel"] && character.Level <= kind.Basic["cIDK2"]
            && character.Strength >= Needs("Strength") && character.Stamina >= Needs("Stamina") && character.Dexterity >= Needs("Dexterity")
            && character.Intelligence >= Needs("Inteli") && character.Magic >= Needs("MagicAttack");

        int Needs(string stat) => kind.Basic["byNeed" + stat] + kind.Extension["siNeed" + stat];
    }

    public bool IsCostumeFor(uint number, int costumeSlot) => s_costumes[costumeSlot].Contains(items[number].AttachPoint);

    /// <summary>The other hand, when it has to be emptied for an item to be held; else null.</summary>
    public int? HandInTheWay(Character character, uint number, int slot)
    {
        var other = slot == WornSlot.RightHand ? WornSlot.LeftHand : WornSlot.RightHand;
        return slot is WornSlot.RightHand or WornSlot.LeftHand && character.Items.GetValueOrDefault(other) is { } held
            && (IsTwoHanded(number) || IsTwoHanded(held.Number))
                ? other
                : null;
    }

    private bool IsTwoHanded(uint number) => items[number].AttachPoint is TwoHandedRight or TwoHandedLeft;
}
