namespace Velquor.Core;

/// <summary>The sub-codes that the VIP storage has beyond those of every storage.</summary>
public static class VipStorageCodes
{
    public const byte UseKey = 6, SetPassword = 8, RemovePassword = 9, ChangePassword = 10, EnterPassword = 11;
}
