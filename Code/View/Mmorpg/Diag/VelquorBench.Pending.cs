namespace Velquor.View;

public static partial class VelquorBench
{
    public static bool Busy => false;
}
