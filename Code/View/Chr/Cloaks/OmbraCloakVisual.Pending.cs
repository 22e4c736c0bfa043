/*
 * Holds an Install with an empty body, which sets no hooks.
 */
namespace Velquor.View;

public static partial class OmbraCloakVisual
{
    public static void Install()
    {
    }
}
