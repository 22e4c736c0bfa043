using System.Numerics;

namespace Velquor.View;

/// <summary>The game's vectors as the engine's, and back: both count the axes alike.</summary>
public static class CoreVectors
{
    public static Vector3 ToEngine(this __Vector3 v) => new(v.x, v.y, v.z);

    public static __Vector3 ToCore(this Vector3 v) => new(v.X, v.Y, v.Z);
}
