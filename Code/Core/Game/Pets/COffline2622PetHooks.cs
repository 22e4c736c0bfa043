namespace Velquor.Core;

/// <summary>What the auto-hunt needs to know of the pet.</summary>
public static class COffline2622PetHooks
{
    /// <summary>-1 without a pet.</summary>
    public static int PetHpPercent = -1;

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => PetHpPercent = -1;
}
