/*
 * Holds a ClearCaches25 with an empty body, which drops nothing.
 */
namespace Velquor.View;

public static partial class OmbraChrVisual
{
    public static void ClearCaches25()
    {
    }
}
