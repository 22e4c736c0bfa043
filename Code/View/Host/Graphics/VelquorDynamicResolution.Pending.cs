namespace Velquor.View;

public static partial class VelquorDynamicResolution
{
    public static void SetIdleCap(float cap)
    {
    }
}
