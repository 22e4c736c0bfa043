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
}
