namespace Velquor.View;

/// <summary>Holds what fits each set of windows to its device.</summary>
public static class PlatformUi
{
    private static IPlatformUi? s_pc, s_mobil;

    /// <summary>Takes an adapter for its set, in place of an earlier one; null is ignored.</summary>
    public static void Register(IPlatformUi? adapter)
    {
        if (adapter == null)
            return;
        if (adapter.Set == UiSet.Mobil)
            s_mobil = adapter;
        else
            s_pc = adapter;
    }

    /// <summary>The adapter of a set, null while it has none.</summary>
    public static IPlatformUi? For(UiSet set) => set == UiSet.Mobil ? s_mobil : s_pc;

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_pc = s_mobil = null;
}
