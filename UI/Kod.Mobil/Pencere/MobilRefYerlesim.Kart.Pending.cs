namespace Velquor.UI.Mobil;

public static partial class MobilRefYerlesim
{
    /// <summary>Makes the card as high as its rows. In English: "card's size".</summary>
    private static void KartBoyu(RectNode rt)
    {
    }

    /// <summary>The card's ground, in front of all windows. In English: "card's ground".</summary>
    private static void KartZemin(RectNode rt)
    {
    }

    /// <summary>The card's buttons and prices. In English: "card's buttons".</summary>
    /// <param name="rt">The card.</param>
    /// <param name="ownerId">The window around it, empty without one.</param>
    private static void KartDugmeleri(RectNode rt, string ownerId)
    {
    }
}
