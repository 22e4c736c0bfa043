using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Places the windows that were drawn for the phone. In English: "mobile reference: placement".</summary>
public static partial class MobilRefYerlesim
{
    /// <summary>Whether a window was drawn for the phone, and says where on the screen it belongs.</summary>
    public static bool IsRef(UiWindow? w) => false;

    /// <summary>What the device covers, in design pixels: left, top, right, bottom.</summary>
    public static Vector4 Inset(UiSetRoot set) => default;

    /// <summary>Sizes, scales and places a window; false for one that was not drawn for the phone.</summary>
    /// <param name="w">The window.</param>
    /// <param name="keepTaller">Leaves a window higher that the game has made higher than its design.</param>
    public static bool Place(UiWindow? w, bool keepTaller) => false;

    /// <summary>The same for a window inside a window.</summary>
    public static bool PlaceSub(UiWindowRoot? root, RectNode? rect) => false;
}
