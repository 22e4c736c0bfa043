/*
 * Keeps the multiplier at 1 until code in the assembly sets it.
 */
namespace Velquor.View;

public static partial class VelquorDynamicResolution
{
    public static float Multiplier { get; internal set; } = 1;

    public static string Metric => "";

    public static void SetIdleCap(float cap)
    {
    }
}
