namespace Velquor.UI.Mobil;

/// <summary>The frames around what is worn. In English: "mobile frame of the equipment".</summary>
public sealed partial class MobilTakimCerceve
{
    /// <summary>Where the bag begins with them, from its window's left edge. In English: "visible left edge".</summary>
    public static float GorunurVoz(UiWindow bag) => 0;
}
