/*
 * Holds two independent numberings as plain integers, so the compiler cannot tell a slot from an
 * attach point and callers must keep them apart.
 */
namespace Velquor.Core;

/// <summary>The equipment slots of the inventory, and the attach points by which an item tells where it is worn.</summary>
public static class UIInventoryDef
{
    /// <summary>
    /// Slots run from 0 to 13 without a gap.
    /// </summary>
    public const int ITEM_SLOT_POS_EAR_RIGHT = 0;
    public const int ITEM_SLOT_POS_HEAD = 1;
    public const int ITEM_SLOT_POS_EAR_LEFT = 2;
    public const int ITEM_SLOT_POS_NECK = 3;
    public const int ITEM_SLOT_POS_UPPER = 4;
    public const int ITEM_SLOT_POS_SHOULDER = 5;
    public const int ITEM_SLOT_POS_HAND_RIGHT = 6;
    public const int ITEM_SLOT_POS_BELT = 7;
    public const int ITEM_SLOT_POS_HAND_LEFT = 8;
    public const int ITEM_SLOT_POS_RING_RIGHT = 9;
    public const int ITEM_SLOT_POS_LOWER = 10;
    public const int ITEM_SLOT_POS_RING_LEFT = 11;
    public const int ITEM_SLOT_POS_GLOVES = 12;
    public const int ITEM_SLOT_POS_SHOES = 13;

    /// <summary>
    /// The same number means something else here: 4 is the upper body as a slot, but a two-handed
    /// weapon of the left hand as an attach point.
    /// </summary>
    public const int ITEM_ATTACH_POS_DUAL = 0;
    public const int ITEM_ATTACH_POS_HAND_RIGHT = 1;
    public const int ITEM_ATTACH_POS_HAND_LEFT = 2;
    public const int ITEM_ATTACH_POS_TWOHAND_RIGHT = 3;
    public const int ITEM_ATTACH_POS_TWOHAND_LEFT = 4;
    public const int ITEM_ATTACH_POS_UPPER = 5;
    public const int ITEM_ATTACH_POS_LOWER = 6;
    public const int ITEM_ATTACH_POS_HEAD = 7;
    public const int ITEM_ATTACH_POS_ARM = 8;
    public const int ITEM_ATTACH_POS_FOOT = 9;
    /// <summary>
    /// One attach point serves two slots: an earring with 10 fits slot 0 or 2.
    /// </summary>
    public const int ITEM_ATTACH_POS_EAR = 10;
    public const int ITEM_ATTACH_POS_NECK = 11;
    /// <summary>
    /// Likewise a ring with 12 fits slot 9 or 11.
    /// </summary>
    public const int ITEM_ATTACH_POS_FINGER = 12;
    public const int ITEM_ATTACH_POS_CLOAK = 13;
    public const int ITEM_ATTACH_POS_BELT = 14;
    public const int ITEM_ATTACH_POS_INVENTORY = 15;
}
