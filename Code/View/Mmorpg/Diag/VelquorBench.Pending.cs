/*
 * Answers that no bench is wanted or running, and starts none.
 */
namespace Velquor.View;

public static partial class VelquorBench
{
    public static bool Busy => false;

    public static bool Active => false;

    public static void Start()
    {
    }
}
