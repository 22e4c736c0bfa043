namespace Velquor.UI.Mobil;

/// <summary>The skill slots of the ring. In English: "mobile: ring slot".</summary>
public sealed partial class MobilHalkaYuva : Component
{
    /// <summary>In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
    }
}
