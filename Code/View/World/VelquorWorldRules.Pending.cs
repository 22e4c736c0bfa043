namespace Velquor.View;

public static partial class VelquorWorldRules
{
    public static void ApplyTerrainDetail(ZUZone zone)
    {
    }
}
