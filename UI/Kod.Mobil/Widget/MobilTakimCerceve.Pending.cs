namespace Velquor.UI.Mobil;

/// <summary>The frames around what is worn. In English: "mobile frame of the equipment".</summary>
public sealed partial class MobilTakimCerceve
{
    /// <summary>How far left the bag reaches with them, in design pixels. In English: "visible left edge".</summary>
    public static float GorunurVoz(UiWindow bag) => bag.Rect.Pos.X;
}
