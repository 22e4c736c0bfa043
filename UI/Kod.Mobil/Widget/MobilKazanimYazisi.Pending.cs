namespace Velquor.UI.Mobil;

/// <summary>Tells for a moment what was gained. In English: "mobile: text of a gain".</summary>
public sealed partial class MobilKazanimYazisi : Component
{
    /// <summary>In English: "set up".</summary>
    public static MobilKazanimYazisi? Kur(UiSetRoot? set, FontFace? f) => null;
}
