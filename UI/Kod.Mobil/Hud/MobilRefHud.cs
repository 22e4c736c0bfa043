namespace Velquor.UI.Mobil;

/// <summary>The HUD for fingers. In English: "mobile reference: HUD".</summary>
public sealed partial class MobilRefHud : Component
{
    /// <summary>The one HUD, null without one.</summary>
    public static MobilRefHud? Instance { get; private set; }

    /// <summary>The HUD of a set, made when there is none yet.</summary>
    public static MobilRefHud? Ensure(UiSetRoot set) => Instance;

    /// <summary>Runs a step that nothing else depends on: an error becomes a warning.</summary>
    public static void Guard(Action step, string what)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.warn("MobilRefHud {}: {}", what, e.Message);
        }
    }

    /// <summary>A window has come into the set.</summary>
    public void Register(UiWindow w)
    {
    }

    public void OnWindowOpened(UiWindow w)
    {
    }

    public void OnWindowClosed(UiWindow w)
    {
    }

    /// <summary>Whether a window belongs to the HUD.</summary>
    public bool IsHudPart(UiWindow? w) => false;

    /// <summary>Has the buttons of a new object do what their marks say.</summary>
    public void WireSub(Entity? sub)
    {
    }

    /// <summary>A window was placed that was drawn for the phone. In English: "settled in its place".</summary>
    public void Yerlesti(UiWindow w)
    {
    }

    /// <summary>The player has chosen another size of texts. In English: "the text size has changed".</summary>
    public void YaziBoyuDegisti85()
    {
    }

    /// <summary>Lays out all parts. In English: "arrange".</summary>
    public void Duzenle()
    {
    }

    /// <summary>Does what a button stands for.</summary>
    public void Dispatch(MobilRefAction a)
    {
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Instance = null;
}
