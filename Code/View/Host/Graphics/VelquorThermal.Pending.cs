/*
 * Passes on the platform's thermal value, read anew at each access and not clamped.
 */
namespace Velquor.View;

public static partial class VelquorThermal
{
    public static int Level => Platform.Thermal;
}
