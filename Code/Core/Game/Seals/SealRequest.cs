namespace Velquor.Core;

/// <summary>What can be asked of an item's seal, and how the server answers.</summary>
internal static class SealRequest
{
    public const byte Lock = 1, Unlock = 2, Bind = 3, Unbind = 4;
    public const byte Done = 1, CannotPay = 3, WrongCode = 4, Lacking = 5, NoCodeYet = 20;
}
