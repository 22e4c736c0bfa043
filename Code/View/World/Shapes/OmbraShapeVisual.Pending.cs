/*
 * Offers a Clear that returns at once and changes nothing.
 */
namespace Velquor.View;

public static partial class OmbraShapeVisual
{
    public static void Clear()
    {
    }
}
