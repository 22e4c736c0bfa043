/*
 * Takes calls for terrain detail and cull distances, and changes nothing on any of them.
 */
namespace Velquor.View;

public static partial class VelquorWorldRules
{
    public static void ApplyTerrainDetail(ZUZone zone)
    {
    }

    public static void ApplyTerrainDetail(int level)
    {
    }

    public static void ApplyCullDistances(Camera? camera, int viewDist, int objectDistPercent)
    {
    }
}
