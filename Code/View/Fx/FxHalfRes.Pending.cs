/*
 * Holds a static switch that is off until something sets it.
 */
namespace Velquor.View;

public static partial class FxHalfRes
{
    public static bool Enabled;
}
