namespace Velquor.Core;

/// <summary>Leads the game's windows to the host of the engine's windows.</summary>
public static class UiHostLink
{
    /// <summary>The host, null until there is one.</summary>
    public static IUiHost? Current;

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Current = null;
}
