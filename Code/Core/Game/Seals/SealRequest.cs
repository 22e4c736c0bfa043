namespace Velquor.Core;

/// <summary>What can be asked of an item's seal, and how the server answers.</summary>
internal static class SealRequest
{
    public const byte Lock = CUIItemUpgrade.SEAL_LOCK25, Unlock = CUIItemUpgrade.SEAL_UNLOCK25;
    public const byte Bind = CUIItemUpgrade.SEAL_BOUND25, Unbind = CUIItemUpgrade.SEAL_UNBOUND25;
    public const byte Done = 1, CannotPay = 3, WrongCode = 4, Lacking = 5, NoCodeYet = 20;
}
