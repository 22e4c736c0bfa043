namespace Velquor.View;

// What adapts the picture to the device, and the benchmark: signatures only.

public static class VelquorThermal
{
    public static int Level => Platform.Thermal;
}

public static class VelquorDynamicResolution
{
    public static void SetIdleCap(float cap)
    {
    }
}

public static class VelquorBench
{
    public static bool Busy => false;
}
