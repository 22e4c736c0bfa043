namespace Velquor.UI.Mobil;

/// <summary>The row of buffs. In English: "mobile: buff row".</summary>
public sealed partial class MobilBufSatiri : Component
{
    /// <summary>In English: "set up".</summary>
    public static void Kur(UiWindow? hpbar)
    {
    }
}
