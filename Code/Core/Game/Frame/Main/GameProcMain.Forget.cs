namespace Velquor.Core;

// One procedure serves all characters of a run.
public partial class CGameProcMain
{
    // The procedure's own fields, and those of the windows that are made with it.
    private readonly FirstContent[] _firstContents;

    /// <summary>Has every class reset what it keeps of a character in static fields. A reset that fails is logged, and the others go on.</summary>
    public static void SessionReset25() => StaticState.End(Lifetime.Character, static (owner, fault) =>
    {
        Log.warn("[ui] {} reset: {}", owner.Name.Replace("COffline2622", "", StringComparison.Ordinal), fault.Message);
        Log.Fault(fault);
    });

    // All fields get back what they held at first, so only what has to be released is named here.
    private void ForgetCharacter()
    {
        ForgetStalls();
        ForgetPreloadedNpcs();
        s_pUILoading?.SetVisibleWithNoSound(true);
        Array.ForEach(_firstContents, content => content.Restore());
        SessionReset25();
    }
}
