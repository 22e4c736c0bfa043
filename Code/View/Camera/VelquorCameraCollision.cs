using System.Numerics;

namespace Velquor.View;

/// <summary>Pulls a camera in front of what hides its target: quickly in, slowly out again.</summary>
public sealed class VelquorCameraCollision
{
    /// <summary>How fast the distance follows, per second.</summary>
    public const float InRate = 12, OutRate = 4;

    /// <summary>A target that moves farther in one step was put elsewhere, and the distance jumps.</summary>
    public const float SnapJump = 8;

    private const float None = -1, Shortest = 1e-5f, Unchanged = 1e-4f;

    /// <summary>The number of frames in which a camera was pulled in.</summary>
    public static int Hits;

    public bool Collide;
    public float NearPlane = 0.7f;

    private float m_Dist = None;
    private Vector3 m_LastAt;

    /// <summary>Where the eye is after so many seconds more.</summary>
    public Vector3 Correct(Vector3 eye, Vector3 at, float seconds)
    {
        if (!Collide)
            m_Dist = None;
        var wanted = Vector3.Distance(eye, at);
        if (!Collide || CGameBase.ACT_WORLD is not { } world || wanted < Shortest)
            return eye;

        var free = eye.ToCore();
        world.CheckCollisionCameraWithTerrain(ref free, at.ToCore(), NearPlane);
        var nearer = free;
        if (world.CheckCollisionCameraWithShape(ref nearer, at.ToCore(), NearPlane) && !IsSeenPast(world, free, at.ToCore()))
            free = nearer;
        m_Dist = Math.Min(Follow(Vector3.Distance(free.ToEngine(), at), at, seconds), wanted);
        m_LastAt = at;
        if (wanted - m_Dist >= Unchanged)
        {
            Hits++;
            eye = Vector3.Lerp(at, eye, m_Dist / wanted);
        }

        // Coming nearer does not always get an eye out of a slope, or out of the ground when it looks up.
        var lifted = eye.ToCore();
        world.CheckCollisionCameraWithTerrain(ref lifted, at.ToCore(), NearPlane);
        return lifted.ToEngine();
    }

    [Reset(Lifetime.Host)]
    private static void Reset() => Hits = 0;

    // What is as narrow as a trunk or a pillar thins out before the target; the eye would jump at each one that it passes.
    private bool IsSeenPast(CQ7WorldBase world, __Vector3 eye, __Vector3 at)
    {
        var side = new __Vector3(at.z - eye.z, 0, eye.x - at.x);
        side.Normalize();
        return IsFreeBeside(world, eye, at, side) && IsFreeBeside(world, eye, at, side * -1);
    }

    // A look that began inside a wall would miss it, so the way to its beginning counts too.
    private bool IsFreeBeside(CQ7WorldBase world, __Vector3 eye, __Vector3 at, __Vector3 side)
    {
        const float beside = 1.1f;
        var beyond = eye + side * beside;
        return !world.CheckCollisionWithShape(at, side, beside) && !world.CheckCollisionCameraWithShape(ref beyond, at + side * beside, NearPlane);
    }

    private float Follow(float free, Vector3 at, float seconds)
    {
        if (m_Dist < 0 || Vector3.DistanceSquared(at, m_LastAt) > SnapJump * SnapJump)
            return free;
        var rate = free < m_Dist ? InRate : OutRate;
        return float.Lerp(m_Dist, free, Math.Clamp(1 - MathF.Exp(-rate * seconds), 0, 1));
    }
}
