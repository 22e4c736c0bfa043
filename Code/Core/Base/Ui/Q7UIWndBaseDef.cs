/*
 * Gives icon windows, the groups of their slots and items plain compile-time numbers, so code in
 * another assembly keeps the old value until it is rebuilt.
 */
namespace Velquor.Core;

/// <summary>The numbers of icon windows: which window, and which group of its slots.</summary>
public static class Q7UIWndBaseDef
{
    /// <summary>
    /// Zero is a real window here, so a byte that was never set reads as the inventory, not as
    /// UIWND_UNKNOWN.
    /// </summary>
    public const byte UIWND_INVENTORY = 0;
    public const byte UIWND_TRANSACTION = 1;
    public const byte UIWND_DROPITEM = 2;
    public const byte UIWND_PER_TRADE = 3;
    public const byte UIWND_SKILL_TREE = 4;
    public const byte UIWND_HOTKEY = 5;
    public const byte UIWND_PER_TRADE_EDIT = 6;
    public const byte UIWND_WARE_HOUSE = 7;
    public const byte UIWND_UNKNOWN = 8;

    /// <summary>
    /// These count separately from the windows above: 2 is UIWND_DROPITEM there but
    /// UIWND_DISTRICT_TRADE_NPC here. The numbers skip 6 and 7.
    /// </summary>
    public const byte UIWND_DISTRICT_INVENTORY_SLOT = 0;
    public const byte UIWND_DISTRICT_INVENTORY_INV = 1;
    public const byte UIWND_DISTRICT_TRADE_NPC = 2;
    public const byte UIWND_DISTRICT_PER_TRADE_MY = 3;
    public const byte UIWND_DISTRICT_PER_TRADE_OTHER = 4;
    public const byte UIWND_DISTRICT_DROPITEM = 5;
    public const byte UIWND_DISTRICT_TRADE_MY = 8;
    public const byte UIWND_DISTRICT_PER_TRADE_INV = 9;
    public const byte UIWND_DISTRICT_UPGRADE_INV = 10;
    public const byte UIWND_DISTRICT_UPGRADE_SLOT = 11;
    public const byte UIWND_DISTRICT_UPGRADE_RESULT_SLOT = 12;
    public const byte UIWND_DISTRICT_UNKNOWN = 13;

    public const int UIITEM_TYPE_USABLE_ID_MIN = 450000;
    /// <summary>
    /// Compare the whole value: 3 &amp; 1 is 1, so a bit test for this one also matches
    /// UIITEM_TYPE_COUNTABLE_SMALL.
    /// </summary>
    public const int UIITEM_TYPE_COUNTABLE = 1;
    public const int UIITEM_TYPE_COUNTABLE_SMALL = 3;
    public const int UIITEM_COUNT_MANY = 9999;
    public const int UIITEM_COUNT_FEW = 500;
}
