/*
 * Names five separate series of numbers that describe an item: the kind of its model, the place
 * where it is worn, its grade, the slot of the equipment and its class. They are compile-time
 * constants, so there is no state and no order of calls. The series overlap and the compiler does
 * not tell them apart: 1 is ITEM_TYPE_PLUG, ITEM_POS_RIGHTHAND, ITEM_ATTRIB_MAGIC and
 * ITEM_SLOT_HEAD alike, so a number has a meaning only within its own series.
 */
namespace Velquor.Core;

public static partial class GameDef
{
    // What the file of an item's model is
    public const sbyte ITEM_TYPE_UNKNOWN = -1;
    public const sbyte ITEM_TYPE_PLUG = 1; // Held in a hand
    public const sbyte ITEM_TYPE_PART = 2; // Worn as a part of the body
    public const sbyte ITEM_TYPE_ICONONLY = 3;
    public const sbyte ITEM_TYPE_GOLD = 9;
    public const sbyte ITEM_TYPE_SONGPYUN = 10;

    // Where an item is worn
    public const byte ITEM_POS_DUAL = 0;
    /// <summary>
    /// This series has no value for unknown, and an unset byte, 0, reads as ITEM_POS_DUAL.
    /// </summary>
    public const byte ITEM_POS_RIGHTHAND = 1;
    public const byte ITEM_POS_LEFTHAND = 2;
    public const byte ITEM_POS_TWOHANDRIGHT = 3;
    public const byte ITEM_POS_TWOHANDLEFT = 4;
    public const byte ITEM_POS_UPPER = 5;
    public const byte ITEM_POS_LOWER = 6;
    public const byte ITEM_POS_HEAD = 7;
    public const byte ITEM_POS_GLOVES = 8;
    public const byte ITEM_POS_SHOES = 9;
    public const byte ITEM_POS_EAR = 10;
    public const byte ITEM_POS_NECK = 11;
    public const byte ITEM_POS_FINGER = 12;
    public const byte ITEM_POS_SHOULDER = 13;
    public const byte ITEM_POS_BELT = 14;
    public const byte ITEM_POS_INVENTORY = 15;
    public const byte ITEM_POS_GOLD = 16;
    public const byte ITEM_POS_SONGPYUN = 17;

    // The grade of an item
    public const byte ITEM_ATTRIB_GENERAL = 0;
    public const byte ITEM_ATTRIB_MAGIC = 1;
    public const byte ITEM_ATTRIB_LAIR = 2;
    public const byte ITEM_ATTRIB_CRAFT = 3;
    public const byte ITEM_ATTRIB_UNIQUE = 4;
    public const byte ITEM_ATTRIB_UPGRADE = 5;
    public const byte ITEM_ATTRIB_SET = 6;
    /// <summary>
    /// The grades jump from 6 to 11, so a range check up to the highest grade also lets through
    /// numbers without a name.
    /// </summary>
    public const byte ITEM_ATTRIB_UPGRADE_REVERSE = 11; // These two are reborn
    public const byte ITEM_ATTRIB_UNIQUE_REVERSE = 12;

    // The slots of the equipment whose items show on the character
    public const sbyte ITEM_SLOT_UNKNOWN = -1;
    /// <summary>
    /// Not the numbering of ITEM_POS: the head is 7 there and 1 here, and the single
    /// ITEM_POS_FINGER faces two ring slots, 9 and 11.
    /// </summary>
    public const sbyte ITEM_SLOT_EAR_RIGHT = 0;
    public const sbyte ITEM_SLOT_HEAD = 1;
    public const sbyte ITEM_SLOT_EAR_LEFT = 2;
    public const sbyte ITEM_SLOT_NECK = 3;
    public const sbyte ITEM_SLOT_UPPER = 4;
    public const sbyte ITEM_SLOT_SHOULDER = 5;
    public const sbyte ITEM_SLOT_HAND_RIGHT = 6;
    public const sbyte ITEM_SLOT_BELT = 7;
    public const sbyte ITEM_SLOT_HAND_LEFT = 8;
    public const sbyte ITEM_SLOT_RING_RIGHT = 9;
    public const sbyte ITEM_SLOT_LOWER = 10;
    public const sbyte ITEM_SLOT_RING_LEFT = 11;
    public const sbyte ITEM_SLOT_GLOVES = 12;
    public const sbyte ITEM_SLOT_SHOES = 13;
    /// <summary>
    /// One more than the last slot, 13, so an array of this length takes each slot as its index,
    /// but not ITEM_SLOT_UNKNOWN.
    /// </summary>
    public const sbyte ITEM_SLOT_COUNT = 14;

    // What a hand can hold
    public const int ITEM_CLASS_UNKNOWN = -1;
    public const int ITEM_CLASS_DAGGER = 11;
    public const int ITEM_CLASS_SWORD = 21;
    /// <summary>
    /// For sword, axe and mace the two-handed class is the one-handed plus 1, as 21 and 22; 51 and
    /// 52 are two kinds instead.
    /// </summary>
    public const int ITEM_CLASS_SWORD_2H = 22;
    public const int ITEM_CLASS_AXE = 31;
    public const int ITEM_CLASS_AXE_2H = 32;
    public const int ITEM_CLASS_MACE = 41;
    public const int ITEM_CLASS_MACE_2H = 42;
    public const int ITEM_CLASS_SPEAR = 51;
    public const int ITEM_CLASS_POLEARM = 52;
    public const int ITEM_CLASS_SHIELD = 60;
    public const int ITEM_CLASS_PICKAXE = 61; // The first of three tools
    public const int ITEM_CLASS_FISHING_ROD = 63;
    public const int ITEM_CLASS_BOW = 70;
    public const int ITEM_CLASS_BOW_CROSS = 71;
    public const int ITEM_CLASS_BOW_LONG = 80;
    public const int ITEM_CLASS_LAUNCHER = 100;
    public const int ITEM_CLASS_STAFF = 110;
    public const int ITEM_CLASS_JAMADAR = 140;
}
