namespace Velquor.UI.Mobil;

/// <summary>The auto-hunt's bar. In English: "mobile: auto-hunt bar".</summary>
public sealed partial class MobilGenieCubuk : Component
{
    /// <summary>In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
    }
}
