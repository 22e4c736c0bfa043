namespace Velquor.Core;

/// <summary>Which set of windows is in use, and where its windows lie.</summary>
public static class UiSets
{
    /// <summary>The set that the start chose; null leaves the one for small screens.</summary>
    public static UiSet? Override;

    public static UiSet Current => Override ?? UiSet.Mobil;

    /// <summary>The address of a window in the set in use.</summary>
    public static string AddressFor(string? windowId) => AddressFor(windowId, Current);

    /// <summary>The address of a window in a set; without an id what the addresses of all its windows begin with.</summary>
    public static string AddressFor(string? windowId, UiSet set) =>
        (set == UiSet.PC ? "ui/pc/" : "ui/mobil/") + (windowId ?? "").ToLowerInvariant();

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Override = null;
}
