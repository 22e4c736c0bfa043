namespace Velquor.Protocol;

/// <summary>What answers of the mobile features begin with. The client has a text for each.</summary>
public static class MobileResult
{
    public const byte Done = 0, Closed = 1, Invalid = 2, Busy = 3, NotAtNpc = 4, NoMoney = 5, BagFull = 6, TooHeavy = 7, NotFound = 8;
    public const byte TooFast = 9, NotSaved = 10, Forbidden = 11, LimitReached = 12, Unsuitable = 13, Expired = 14;
}
