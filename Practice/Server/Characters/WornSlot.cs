namespace Velquor.Practice.Server;

/// <summary>Where worn items lie that others see.</summary>
internal static class WornSlot
{
    public const int Head = 1;
    public const int Upper = 4;
    public const int Cloak = 5;
    public const int RightHand = 6;
    public const int LeftHand = 8;
    public const int Lower = 10;
    public const int Gloves = 12;
    public const int Shoes = 13;

    /// <summary>The slots of worn items; the bag follows.</summary>
    public const int Count = 14;
}
